import dayjs from 'dayjs';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { TextField } from '#/components/fields/TextField';
import { FooterButton } from '#/components/layout/FooterButton';
import { Screen } from '#/components/layout/Screen';
import { useReloadOnChange } from '#/core/data/changes';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { useForm } from '#/core/forms/useForm';
import { useSubmit } from '#/core/forms/useSubmit';
import { router, type SceneParams } from '#/core/navigation/router';
import { useStillHere } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import type { ChangeRequest, Slot } from '../records';
import { addChangeRequest, deleteChangeRequest, getAppointmentChangeRequest } from '../requests/appointments';
import { getChangeRequestTimeslot } from '../requests/consultants';
import { DayStrip } from '../slots/DayStrip';
import { PlatformClock } from '../slots/PlatformClock';
import { Detail } from '../visit/Detail';

const noReason = { reason: '' };

/** Lets a consultant request another time for an appointment, or shows the existing request. */
export default function CareviaChangeScheduleContainer({
  appointment,
}: SceneParams['careviaChangeSchedule']) {
  const dispatch = useDispatch();
  const isStillHere = useStillHere();
  const { id, doctor_user_id } = appointment;
  const request = useLoad(() => dispatch(getAppointmentChangeRequest(id)), id);
  // Reload after a lost response too: the request may have been stored.
  useReloadOnChange(['appointments'], request.reload);
  const { key, values, field, clear } = useForm(noReason, { draft: `appointment/${id}/change` });
  const { reason } = values;
  const [slot, setSlot] = useState<Slot | null>(null);

  const [send, isSending] = useSubmit(async (operation: ReturnType<typeof addChangeRequest>) => {
    const outcome = await dispatch(operation);
    if (outcome.kind !== 'ok') return;
    clear();
    if (isStillHere()) router.pop();
  }, key);
  const ask = async (operation: ReturnType<typeof addChangeRequest>) => {
    if (await notify.confirm('Are you sure?', '')) await send(operation);
  };
  const submit = () =>
    slot &&
    ask(
      addChangeRequest({ appointment_id: id, requested_date: slot.date, requested_time: slot.time, reason }),
    );

  const frame = { title: 'Change Schedule', scrolls: true, isBusy: isSending, contentStyle: styles.content };
  if (request.status === 'loading') {
    return (
      <Screen {...frame} isBusy>
        {null}
      </Screen>
    );
  }
  if (request.data) {
    const { id: requestId, status } = request.data;
    return (
      <Screen
        {...frame}
        footer={
          status === 'pending' && (
            <FooterButton label="DELETE" onPress={() => void ask(deleteChangeRequest(requestId, id))} />
          )
        }
      >
        <ExistingRequest request={request.data} />
      </Screen>
    );
  }
  return (
    <Screen
      {...frame}
      footer={<FooterButton label="SUBMIT" disabled={!slot || !reason} onPress={() => void submit()} />}
    >
      <TextField label="Reason" placeholder="Enter a reason" returnKeyType="done" {...field('reason')} />
      <DayStrip
        load={date => dispatch(getChangeRequestTimeslot(doctor_user_id, date))}
        chosen={slot}
        onChoose={setSlot}
        empty="No timeslots available"
      />
    </Screen>
  );
}

/** Consultants plan in the platform's time zone, so the times aren't converted. */
function ExistingRequest({
  request: { status, requested_date, requested_time },
}: {
  request: ChangeRequest;
}) {
  const time = dayjs(`${requested_date} ${requested_time}`);
  return (
    <>
      <Detail title="Status" text={status.toUpperCase()} />
      <Detail title="Date" text={time.format('MMM D, YYYY')} />
      <Detail title="Time" text={time.format('hh:mm a')}>
        <PlatformClock />
      </Detail>
    </>
  );
}

const styles = StyleSheet.create({ content: { gap: 16, padding: 16 } });
