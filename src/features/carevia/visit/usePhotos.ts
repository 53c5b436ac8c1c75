import { reloadChanged } from '#/core/data/changes';
import { loadNewest } from '#/core/data/loadNewest';
import { WORKED } from '#/core/data/operation';
import { useDispatch, useSlice } from '#/core/data/store';
import { useDraft } from '#/core/forms/draft';
import { useSubmit } from '#/core/forms/useSubmit';
import { useStillOpen } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import type { Appointment, Role } from '../records';
import { deleteAppointmentImage, getAppointment, updateAppointmentImage } from '../requests/appointments';

interface Sent {
  photo: string;
  /** The number of stored photos before this upload. */
  count: number;
}

const nothing = {
  photos: [] as string[],
  /** An upload without a response: it may have worked. */
  lost: null as Sent | null,
};
const hasArrived = ({ count }: Sent, stored: string[]) => stored.length > count;
const fieldOf = { patient: 'appointment_images', doctor: 'doctor_images' } as const;

/** The photos of both participants, who can each change only their own. `keep` receives the stored ones. */
export function usePhotos(appointment: Appointment, keep: (change: Partial<Appointment>) => void) {
  const dispatch = useDispatch();
  const own = useSlice('carevia').auth?.user.type ?? 'patient';
  const field = fieldOf[own];
  const { id } = appointment;
  const unsent = useDraft(`appointment/${id}/photos`, nothing);
  const forget = (photo: string) =>
    unsent.change(({ photos }) => ({ photos: photos.filter(other => other !== photo) }));

  /**
   * Loads the stored photos, since some may have been added on another device; undefined if that fails. After
   * a lost response, a higher number of photos proves that the upload worked. `lost` is kept if loading fails.
   */
  async function loadStored(lost = unsent.values.lost): Promise<string[] | undefined> {
    const stored = (await loadNewest(() => dispatch(getAppointment(id))))?.[field];
    unsent.change({ lost: stored ? null : lost });
    if (!stored) return;
    keep({ [field]: stored });
    if (lost && hasArrived(lost, stored)) {
      forget(lost.photo);
      notify.toast(WORKED);
    }
    return stored;
  }

  /** Only one upload runs at a time, even if it was started before the user left the scene and came back. */
  const [send, isSending] = useSubmit(async (photo: string) => {
    const { lost } = unsent.values;
    const stored = await loadStored();
    if (!stored) return;
    const isAlreadyUploaded = lost?.photo === photo && hasArrived(lost, stored);
    if (isAlreadyUploaded) return;
    const outcome = await dispatch(updateAppointmentImage(id, own, photo));
    if (outcome.kind === 'failed') await loadStored({ photo, count: stored.length });
    if (outcome.kind !== 'ok') return;
    keep({ [field]: outcome.data[field] });
    forget(photo);
  }, unsent.key);

  const isStillOpen = useStillOpen();
  const [sendOne, isAdding] = useSubmit(async (photo: string) => {
    await send(photo);
    // If the user has left and opened the appointment again, that scene has to load the new photo.
    if (!isStillOpen()) await dispatch(reloadChanged(['appointments']));
  });

  const [remove, isRemoving] = useSubmit(async (photo: string) => {
    const stored = await loadStored();
    const place = stored?.indexOf(photo) ?? -1;
    if (!stored || place < 0) return;
    // The request contains all photos that stay.
    const remaining = stored.filter((_, other) => other !== place);
    const outcome = await dispatch(deleteAppointmentImage(id, own, remaining));
    if (outcome.kind === 'ok') keep({ [field]: outcome.data[field] });
    if (outcome.kind !== 'failed') return;
    const left = await loadStored(null);
    if (left && left.length < stored.length) notify.toast(WORKED);
  });

  const change = {
    isAdding: isSending,
    add(photo: string) {
      // Shows the photo as unsent, also while another upload is under way. A retry doesn't add it twice.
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
