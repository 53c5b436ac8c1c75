import { Loaded } from '#/components/waiting/Loaded';
import { useApp } from '#/core/appContext';
import { useDispatch } from '#/core/store';
import { useLoad } from '#/core/useLoad';
import { useSubmit } from '#/core/useSubmit';
import { Caption } from '../friends/Caption';
import { FriendsPage } from '../friends/FriendsPage';
import type { MedicalAidUpdate } from '../records';
import { getMedicalAidInformation, updateMedicalInfo } from '../slices/sos';
import { MedicalDetails } from './MedicalDetails';

interface Props {
  /** Called with false to close. */
  handleRescueFriendsModal: (show: boolean) => void;
}

/** What an SOS relies on: the medical details, and the friends who are told. Each is saved by itself. */
export function RescueFriendModal({ handleRescueFriendsModal }: Props) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const info = useLoad(() => dispatch(getMedicalAidInformation(token)));
  const [save, isSaving] = useSubmit(async (details: MedicalAidUpdate) => {
    const outcome = await dispatch(updateMedicalInfo(details, token));
    return outcome.kind === 'ok';
  });
  return (
    <FriendsPage
      title="Medical Info"
      plain
      formTitle="Rescue Friend"
      intro="Rescue Friends are people whom you want to be notified when you activate SOS."
      isBusy={isSaving}
      onClose={() => handleRescueFriendsModal(false)}
    >
      <Caption text="MEDICAL AID" />
      <Loaded record={info}>{loaded => <MedicalDetails info={loaded} save={save} />}</Loaded>
    </FriendsPage>
  );
}
