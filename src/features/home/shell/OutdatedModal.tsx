import { NoticeCard } from '#/components/dialogs/NoticeCard';
import { openStorePage } from '#/device/storePage';

/** Asks the user to update the app, and opens the store. */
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
