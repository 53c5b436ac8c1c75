import { NoticeCard } from '#/components/dialogs/NoticeCard';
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
      buttons={[{ label: 'UPDATE NOW', kind: 'accent', onPress: update }]}
    />
  );
}
