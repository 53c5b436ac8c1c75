import { Loaded } from '#/components/waiting/Loaded';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import type { Draft } from '#/core/forms/draft';
import { useSubmit } from '#/core/forms/useSubmit';
import { useApp } from '#/core/user/appContext';
import { withTimeout } from '#/core/withTimeout';
import { Caption } from '../friends/Caption';
import { FriendsPage } from '../friends/FriendsPage';
import type { MedicalAidInfo } from '../records';
import { getMedicalAidInformation, updateMedicalInfo } from '../slices/sos';
import { MedicalDetails } from './MedicalDetails';
import { toForm, toUpdate } from './medicalDetails';

interface Props {
  /** Called with false to close. */
  handleRescueFriendsModal: (show: boolean) => void;
}

/** The details for an SOS: medical information and the friends to notify. Both are saved separately. */
export function RescueFriendModal({ handleRescueFriendsModal }: Props) {
  const dispatch = useDispatch();
  const { token, account } = useApp();
  const info = useLoad(() => dispatch(getMedicalAidInformation(token)));
  const [save, isSaving] = useSubmit(async (form: Draft<MedicalAidInfo>) => {
    // If this fails, the details on the screen count as the newest ones.
    const read = await withTimeout(getMedicalAidInformation.ask(token));
    const newest = read?.kind === 'ok' ? read.data : info.data;
    if (!newest) return;
    info.change(() => newest);
    const details = form.applyTo(toForm(newest, account?.medical_aid_member_number));
    const update = toUpdate(details);
    // Another device has removed a required detail. The user now sees that and can enter it again.
    if (!update) return;
    const outcome = await dispatch(updateMedicalInfo(update, token));
    if (outcome.kind === 'failed') info.reload();
    if (outcome.kind !== 'ok') return;
    info.change(() => details);
    // Without this, a detail that the user has changed back meanwhile would count as saved.
    form.keep(details);
  }, 'medical aid');
  return (
    <FriendsPage
      title="Medical Info"
      plain
      formTitle="Rescue Friend"
      intro="Rescue Friends are people whom you want to be notified when you activate SOS."
      isSaving={isSaving}
      onClose={() => handleRescueFriendsModal(false)}
    >
      <Caption text="MEDICAL AID" />
      <Loaded record={info}>
        {loaded => <MedicalDetails info={loaded} save={save} isSaving={isSaving} />}
      </Loaded>
    </FriendsPage>
  );
}
