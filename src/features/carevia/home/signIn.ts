import type { Token } from '#/core/api';
import type { Dispatch, Outcome } from '#/core/operation';
import type { CareviaUser, Role } from '../records';
import { getAuthenticatedDoctor } from '../requests/consultants';
import { authCarevia, getUserInfo, saveContactInfo } from '../requests/signIn';

export interface Visit {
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
    let session = await dispatch(authCarevia(identity, platformToken));

    if (session.kind === 'ok' && !session.data.user.is_verified) {
      if (!isOpen()) return left;
      const contact = { country_code: 'NA', calling_code: cellphone_country_code, phone: cellphone } as const;
      // Whoever is still unverified then goes on all the same.
      session = await dispatch(saveContactInfo(session.data.user.id, contact));
    }
    if (session.kind !== 'ok') return session;
    if (!isOpen()) return left;

    const { user } = session.data;
    if (user.type === 'patient') return { kind: 'ok', data: { user, needsDetails: false } };
    const details = await dispatch(getAuthenticatedDoctor(user.id));
    if (details.kind !== 'ok') return details;
    return { kind: 'ok', data: { user, needsDetails: !details.data?.is_verified } };
  };
