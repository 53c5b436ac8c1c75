import { useApp } from '#/core/appContext';
import { notify } from '#/core/notify';
import { keepAccount } from '#/core/session';
import { useDispatch } from '#/core/store';
import { type PickedFile, pickPhoto } from '#/device/media';
import { submitAdditionalInformation, submitPhotoInformation } from '../slices/signup';
import type { Person } from './PersonFields';

export async function choosePhoto(): Promise<PickedFile | undefined> {
  const picked = await pickPhoto({ fit: { width: 300, height: 300 }, format: 'png', base64: true });
  if (picked.kind === 'ok') return picked.data;
  if (picked.kind === 'failed') notify.toast('Something went wrong, please try again');
}

/** Saves what the signed-in user adds about themselves. Each resolves with whether it is saved. */
export function useProfile() {
  const dispatch = useDispatch();
  const { account, token } = useApp();
  const user_id = account?.id ?? 0;
  return {
    async savePhoto({ base64 = '' }: PickedFile): Promise<boolean> {
      const outcome = await dispatch(submitPhotoInformation({ user_id, image_name: base64 }, token));
      if (outcome.kind === 'ok' && account) await keepAccount({ ...account, ...outcome.data });
      return outcome.kind === 'ok';
    },

    async savePerson({ gender, dateofbirth, country, town, suburb }: Person): Promise<boolean> {
      const update = {
        user_id,
        date_of_birth: dateofbirth,
        gender: gender === 'male' ? 'M' : 'F',
        location_id: (suburb ?? town ?? country)?.id ?? '',
      };
      const outcome = await dispatch(submitAdditionalInformation(update, token));
      if (outcome.kind === 'ok') await keepAccount(outcome.data);
      return outcome.kind === 'ok';
    },
  };
}
