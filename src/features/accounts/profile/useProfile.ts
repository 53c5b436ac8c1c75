/*
 * Connects the profile forms with the photo picker and the platform. A chosen photo goes back to
 * the caller, which keeps it and later passes it to savePhoto. After a successful save, the
 * account in the response goes to keepAccount, so that the app shows the new details.
 */
import { useDispatch } from '#/core/data/store';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import { keepAccount } from '#/core/user/session';
import { usePickers } from '#/device/media';
import type { Person, ProfilePicture } from '../records';
import { submitAdditionalInformation, submitPhotoInformation } from '../requests/person';

/** Lets the user choose a profile photo. */
export function usePhotoChoice() {
  const { pickPhoto } = usePickers();
  return async (): Promise<ProfilePicture | undefined> => {
    const picked = await pickPhoto({ fit: { width: 300, height: 300 }, format: 'png', base64: true });
    if (picked.kind === 'ok') return { uri: picked.data.uri, data: picked.data.base64 ?? '' };
    // Any other outcome, such as a cancelled choice, returns undefined without a message.
    if (picked.kind === 'failed') notify.toast('Something went wrong, please try again');
  };
}

/** Saves the signed-in user's photo and personal details. Both functions resolve with whether that worked. */
export function useProfile() {
  const dispatch = useDispatch();
  const { account, token } = useApp();
  const user_id = account?.id ?? 0;
  return {
    async savePhoto({ data: image_name }: ProfilePicture): Promise<boolean> {
      const outcome = await dispatch(submitPhotoInformation({ user_id, image_name }, token));
      // The response is laid over the current account, so fields it lacks are kept.
      if (outcome.kind === 'ok' && account) await keepAccount({ ...account, ...outcome.data });
      return outcome.kind === 'ok';
    },

    async savePerson({ gender, dateofbirth, country, town, suburb }: Person): Promise<boolean> {
      // Takes the most exact place, as empty strings fall through: with country 1, town 12 and no
      // suburb, location_id is 12.
      const place = suburb || town || country;
      const update = {
        user_id,
        date_of_birth: dateofbirth,
        gender: gender === 'male' ? 'M' : 'F',
        location_id: place ? place.id : '',
      };
      const outcome = await dispatch(submitAdditionalInformation(update, token));
      if (outcome.kind === 'ok') await keepAccount(outcome.data);
      return outcome.kind === 'ok';
    },
  };
}
