import type { Dispatch, Outcome } from '#/core/data/operation';
import { readWhile } from '#/core/data/readWhile';
import type { Token } from '#/core/platform/api';
import type { CareviaUser, Role } from '../records';
import { authCarevia, getUserInfo, saveContactInfo } from '../requests/signIn';

/** The result if the user has left during the sign-in. Nothing reads it. */
const left = { kind: 'failed', message: '' } as const;

/** Signs the user in to the telehealth service. Stops after a request if `isOpen` returns false. */
export const signIn =
  (role: Role, platformToken: Token, isOpen: () => boolean) =>
  async (dispatch: Dispatch): Promise<Outcome<CareviaUser>> => {
    const account = await dispatch(getUserInfo(platformToken));
    if (account.kind !== 'ok') return account;
    if (!isOpen()) return left;
    const { id, email, name, last_name, cellphone_country_code, cellphone } = account.data;
    const identity = { provider_id: id, email, first_name: name, last_name, type: role };
    const session = await readWhile(isOpen, () => dispatch(authCarevia(identity, platformToken)));
    if (session.kind !== 'ok') return session;
    if (!isOpen()) return left;

    let { user } = session.data;
    if (!user.is_verified) {
      const contact = { country_code: 'NA', calling_code: cellphone_country_code, phone: cellphone } as const;
      const saved = await dispatch(saveContactInfo(user.id, contact));
      // The service rejects the new token, so the next request would get a 401 and end the whole session.
      if (saved.kind === 'refused' && saved.status === 401) return saved;
      // If the service refuses the phone number, the user goes on unverified.
      if (saved.kind === 'ok') user = saved.data.user;
      if (!isOpen()) return left;
    }
    return { kind: 'ok', data: user };
  };
