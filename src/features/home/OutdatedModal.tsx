import { StyleSheet } from 'react-native';
import { Button } from '#/components/Button';
import { Logo } from '#/components/Logo';
import { NoticeCard } from '#/components/NoticeCard';
import { openStorePage } from '#/device/storePage';

/** Leads to a newer version of the application. */
export function OutdatedModal({ onClose }: { onClose: () => void }) {
  const update = () => {
    onClose();
    openStorePage();
  };
  return (
    <NoticeCard
      visible
      onClose={onClose}
      heading="VAVEDA VELMO"
      message={
        'This app seems to be out of date.\nPlease update to the latest version to get the best Velmo experience.'
      }
      emphasis="heading"
      badge={<Logo name="velmo" width={44} height={48} />}
      buttons={<Button label="UPDATE NOW" kind="accent" onPress={update} style={styles.button} />}
    />
  );
}

const styles = StyleSheet.create({ button: { flex: 1 } });
