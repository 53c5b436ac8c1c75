import Check from 'lucide-react-native/icons/check';
import X from 'lucide-react-native/icons/x';
import { StyleSheet } from 'react-native';
import { ButtonRow } from '#/components/layout/ButtonRow';
import { Footer } from '#/components/layout/Footer';
import { Screen } from '#/components/layout/Screen';
import { useDispatch } from '#/core/data/store';
import { useSubmit } from '#/core/forms/useSubmit';
import { router, type SceneParams } from '#/core/navigation/router';
import { useStillHere } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import { sameId } from '#/core/platform/read';
import { writeStart } from '../appointmentTimes';
import { getChangeRequests, updateChangeRequest } from '../requests/appointments';
import { Detail } from '../visit/Detail';
import { PersonHead } from '../visit/PersonHead';

const CLOSED = 'This request is closed. Please check the time in your appointments.';

/** Lets a patient approve or reject a consultant's request to move an appointment. */
export default function CareviaChangeRequestViewContainer({
  changeRequest,
}: SceneParams['careviaChangeRequestView']) {
  const dispatch = useDispatch();
  const isStillHere = useStillHere();
  const { id, designation, requested_date, requested_time } = changeRequest;
  /**
   * Whether the request was withdrawn or already answered. This scene then closes, and the one below shows
   * the current appointment.
   */
  const isGone = async () => {
    const requests = await dispatch(getChangeRequests());
    return requests.kind === 'ok' && !requests.data.some(request => sameId(request.id, id));
  };
  const [respond, isBusy] = useSubmit(async (status: 'accepted' | 'rejected') => {
    const outcome = await dispatch(updateChangeRequest(id, status));
    const isOver = outcome.kind === 'ok' || ('message' in outcome && (await isGone()));
    if (isOver && outcome.kind === 'failed') notify.alert('Info', CLOSED);
    if (isOver && isStillHere()) router.pop();
  });
  const ask = async (status: 'accepted' | 'rejected') => {
    if (await notify.confirm('Are you sure?', '')) await respond(status);
  };
  return (
    <Screen
      title="Change Request"
      scrolls
      contentStyle={styles.content}
      isBusy={isBusy}
      footer={
        <Footer>
          <ButtonRow
            buttons={[
              { label: 'Approve', icon: Check, color: '#007a00', onPress: () => void ask('accepted') },
              { label: 'Reject', icon: X, kind: 'outline', onPress: () => void ask('rejected') },
            ]}
          />
        </Footer>
      }
    >
      <PersonHead person={changeRequest} detail={designation} />
      <Detail title="Appointment No." text={changeRequest.appointment_number} />
      <Detail title="Current Date & Time" text={writeStart(changeRequest)} />
      <Detail
        title="Requested Date & Time"
        text={writeStart({ appointment_date: requested_date, appointment_time: requested_time })}
      />
      <Detail title="Reason" text={changeRequest.reason} />
    </Screen>
  );
}

const styles = StyleSheet.create({ content: { gap: 16, padding: 16 } });
