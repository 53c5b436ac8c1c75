import { announce } from '#/core/changes';
import { useDraft } from '#/core/draft';
import { inTime } from '#/core/inTime';
import { ERROR_MESSAGE, notify } from '#/core/notify';
import { WORKED } from '#/core/operation';
import { useDispatch, useSlice } from '#/core/store';
import { useStillOpen } from '#/core/useStillHere';
import { useSubmit } from '#/core/useSubmit';
import type { Appointment, Role } from '../records';
import { deleteAppointmentImage, getAppointment, updateAppointmentImage } from '../requests/appointments';

interface Sent {
  photo: string;
  /** How many were stored before. */
  count: number;
}

const nothing = {
  photos: [] as string[],
  /** The one of which nobody knows yet whether it has arrived. */
  lost: null as Sent | null,
};
const hasArrived = ({ count }: Sent, stored: string[]) => stored.length > count;
const fieldOf = { patient: 'appointment_images', doctor: 'doctor_images' } as const;

/** The photos of both sides of an appointment, of which each changes its own; `keep` shows what is stored now. */
export function usePhotos(appointment: Appointment, keep: (change: Partial<Appointment>) => void) {
  const dispatch = useDispatch();
  const own = useSlice('carevia').auth?.user.type ?? 'patient';
  const field = fieldOf[own];
  const { id } = appointment;
  const unsent = useDraft(`appointment/${id}/photos`, nothing);
  const forget = (photo: string) =>
    unsent.change(({ photos }) => ({ photos: photos.filter(other => other !== photo) }));

  /**
   * What is stored now, unless it can't be had: some may have been added on another device. Among them may be the one
   * that was sent without an answer, which their number tells. As long as it doesn't, it is asked again.
   */
  async function look(lost = unsent.values.lost): Promise<string[] | undefined> {
    const newest = await inTime(dispatch(getAppointment(id)));
    if (!newest) notify.toast(ERROR_MESSAGE);
    const stored = newest?.kind === 'ok' && newest.data[field];
    unsent.change({ lost: stored ? null : lost });
    if (!stored) return;
    keep({ [field]: stored });
    if (lost && hasArrived(lost, stored)) {
      forget(lost.photo);
      notify.toast(WORKED);
    }
    return stored;
  }

  /** One at a time, also where an earlier visit has begun. */
  const [send, isSending] = useSubmit(async (photo: string) => {
    const { lost } = unsent.values;
    const stored = await look();
    if (!stored || (lost?.photo === photo && hasArrived(lost, stored))) return;
    const answer = await dispatch(updateAppointmentImage(id, own, photo));
    if (answer.kind === 'failed') await look({ photo, count: stored.length });
    if (answer.kind !== 'ok') return;
    keep({ [field]: answer.data[field] });
    forget(photo);
  }, unsent.key);

  const isStillOpen = useStillOpen();
  const [sendOne, isAdding] = useSubmit(async (photo: string) => {
    await send(photo);
    // Whoever has come back meanwhile looks at what was stored before.
    if (!isStillOpen()) await dispatch(announce(['appointments']));
  });

  const [remove, isRemoving] = useSubmit(async (photo: string) => {
    const stored = await look();
    const place = stored?.indexOf(photo) ?? -1;
    if (!stored || place < 0) return;
    // All that are to stay go out.
    const remaining = stored.filter((_, other) => other !== place);
    const answer = await dispatch(deleteAppointmentImage(id, own, remaining));
    if (answer.kind === 'ok') keep({ [field]: answer.data[field] });
    if (answer.kind !== 'failed') return;
    const left = await look(null);
    if (left && left.length < stored.length) notify.toast(WORKED);
  });

  const change = {
    isAdding: isSending,
    add(photo: string) {
      // From now on it waits, also while another one is under way. Sent again, it is one that waits already.
      unsent.change(({ photos }) => ({ photos: [...new Set([...photos, photo])] }));
      void sendOne(photo);
    },
    remove: (photo: string) => void remove(photo),
    unsent: unsent.values.photos,
    forget,
  };
  return {
    isBusy: isAdding || isRemoving,
    of: (side: Role) => ({ photos: appointment[fieldOf[side]], own: side === own ? change : undefined }),
  };
}
