// No scene opens this modal: only the gallery shows it.
import { FriendsPage } from './FriendsPage';

/** Only the friends, without medical details. New friends are entered with name and surname. */
export const NextOfKinModal = ({
  handleNextOfKinModal,
}: {
  /** Called with false to close. */
  handleNextOfKinModal: (show: boolean) => void;
}) => (
  <FriendsPage
    title="Next OfKin"
    intro="Rescue Friends are people whom you want to be noticed when you activated SOS."
    asksSurname
    onClose={() => handleNextOfKinModal(false)}
  />
);
