import type { Token } from '#/core/api';
import { inTime } from '#/core/inTime';
import type { Dispatch, Outcome } from '#/core/operation';
import type { CareviaUser, Role } from '../records';
import { getAuthenticatedDoctor } from '../requests/consultants';
import { authCarevia, getUserInfo, saveContactInfo } from '../requests/signIn';

interface Visit {
  user: CareviaUser;
  /** Patients can't find a consultant whose details the service hasn't verified. */
  needsDetails: boolean;
}

/** Nobody waits for what comes after this. */
const left = { kind: 'failed', message: '' } as const;

/** Signs the platform's user in to the telehealth service, step by step for as long as the visit lasts. */
export const signIn =
  (role: Role, platformToken: Token, isOpen: () => boolean) =>
  async (dispatch: Dispatch): Promise<Outcome<Visit>> => {
    const account = await dispatch(getUserInfo(platformToken));
    if (account.kind !== 'ok') return account;
    if (!isOpen()) return left;
    const { id, email, name, last_name, cellphone_country_code, cellphone } = account.data;
    const identity = { provider_id: id, email, first_name: name, last_name, type: role };
    const session = await dispatch(authCarevia(identity, platformToken));
    if (session.kind !== 'ok') return session;
    if (!isOpen()) return left;

    let { user } = session.data;
    if (!user.is_verified) {
      const contact = { country_code: 'NA', calling_code: cellphone_country_code, phone: cellphone } as const;
      const saved = await dispatch(saveContactInfo(user.id, contact));
      // With a token that isn't taken, the next request would end the whole session.
      if (saved.kind === 'refused' && saved.status === 401) return saved;
      // Whoever is still unverified goes on all the same, also with a number that the service refuses.
      if (saved.kind === 'ok') user = saved.data.user;
      if (!isOpen()) return left;
    }
    if (user.type === 'patient') return { kind: 'ok', data: { user, needsDetails: false } };
    // Details that can't be had keep nobody from the appointments.
    const details = await inTime(dispatch(getAuthenticatedDoctor(user.id)));
    return { kind: 'ok', data: { user, needsDetails: details?.kind === 'ok' && !details.data?.is_verified } };
  };
