import { useDraft } from '#/core/draft';
import { notify } from '#/core/notify';
import { type Outcome, WORKED } from '#/core/operation';
import { listOf } from '#/core/read';
import { useDispatch, useSlice } from '#/core/store';
import { useSubmit } from '#/core/useSubmit';
import type { Appointment, Role } from '../records';
import { deleteAppointmentImage, getAppointment, updateAppointmentImage } from '../requests/appointments';

const noPhotos = { photos: [] as string[] };
const fieldOf = { patient: 'appointment_images', doctor: 'doctor_images' } as const;

/** The photos of both sides of an appointment, of which each changes its own; `keep` shows what is stored now. */
export function usePhotos(appointment: Appointment, keep: (change: Partial<Appointment>) => void) {
  const dispatch = useDispatch();
  const own = useSlice('carevia').auth?.user.type ?? 'patient';
  const field = fieldOf[own];
  const { id } = appointment;
  const unsent = useDraft(`appointment/${id}/photos`, noPhotos);
  const forget = (photo: string) =>
    unsent.change(({ photos }) => ({ photos: photos.filter(other => other !== photo) }));

  /** Shows what is stored now. Without an answer it may be done all the same, which the number of photos tells. */
  async function settle(answer: Outcome<Appointment>, isDone: (count: number) => boolean): Promise<boolean> {
    const isLost = answer.kind === 'failed';
    const outcome = isLost ? await dispatch(getAppointment(id)) : answer;
    if (outcome.kind !== 'ok') return false;
    const photos = outcome.data[field];
    keep({ [field]: photos });
    if (!isLost) return true;
    const hasWorked = isDone(listOf(photos).length);
    if (hasWorked) notify.toast(WORKED);
    return hasWorked;
  }

  const [add, isAdding] = useSubmit(async (photo: string) => {
    // Sent again, it is one that waits already.
    unsent.change(({ photos }) => ({ photos: [...new Set([...photos, photo])] }));
    const answer = await dispatch(updateAppointmentImage(id, own, photo));
    if (await settle(answer, count => count > listOf(appointment[field]).length)) forget(photo);
  });

  const [remove, isRemoving] = useSubmit(async (photo: string) => {
    // All that are to stay go out: some may have been added on another device.
    const newest = await dispatch(getAppointment(id));
    if (newest.kind !== 'ok') return;
    const photos = newest.data[field];
    keep({ [field]: photos });
    const place = photos?.indexOf(photo) ?? -1;
    if (!photos || place < 0) return;
    const remaining = photos.filter((_, other) => other !== place);
    const answer = await dispatch(deleteAppointmentImage(id, own, remaining));
    await settle(answer, count => count < photos.length);
  });

  const isBusy = isAdding || isRemoving;
  const change = {
    add: (photo: string) => void add(photo),
    remove: (photo: string) => void remove(photo),
    unsent: isBusy ? [] : unsent.values.photos,
    forget,
  };
  return {
    isBusy,
    of: (side: Role) => ({ photos: appointment[fieldOf[side]], own: side === own ? change : undefined }),
  };
}
