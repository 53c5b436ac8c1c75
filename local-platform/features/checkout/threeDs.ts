import { randomBytes, randomUUID } from 'node:crypto';
import { html } from 'hono/html';
import type { ThreeDsChallenge } from '#/features/checkout/records';
import { refuse } from '../../answers';
import { page } from '../../pages';
import type { Feature, Platform } from '../../platform';

interface Challenge {
  /** Where the outcome is published. */
  channel: string;
  /** What the cardholder is asked to confirm. */
  subject: string;
  /** Does what the cardholder has agreed to; false when that is no longer possible. */
  onSuccess: () => boolean;
}

declare module '../../platform' {
  interface PlatformState {
    /** What card issuers wait for, by token. */
    challenges: Map<string, Challenge>;
  }
}

/** The page of the card issuers, which all ask the same here. */
export const threeDs: Feature = platform => {
  platform.seed('challenges', () => new Map());

  platform.post('/api/v1/services/3dsecure/payacs', { auth: false }, request => {
    const token = request.text('token');
    return page(
      'Confirm with your bank',
      html`
        <p>${challengeOf(platform, token).subject}</p>
        <form method="post" action="outcome">
          <input type="hidden" name="token" value="${token}">
          <p><label>Code <input name="code" inputmode="numeric" placeholder="Any will do"></label></p>
          <p>
            <button name="status" value="SUCCEED">Succeed</button>
            <button name="status" value="FAILED">Fail</button>
          </p>
        </form>`,
    );
  });

  platform.post('/api/v1/services/3dsecure/outcome', { auth: false }, request => {
    const token = request.text('token');
    const { channel, onSuccess } = challengeOf(platform, token);
    platform.state.challenges.delete(token);
    const hasSucceeded = request.text('status') === 'SUCCEED' && onSuccess();
    platform.publish(channel, 'my-event', { status: hasSucceeded ? 'SUCCEED' : 'FAILED' });
    return page('Thank you', html`<p>This window closes by itself.</p>`);
  });
};

function challengeOf({ state }: Platform, token: string): Challenge {
  const challenge = state.challenges.get(token);
  if (!challenge) throw refuse(410, 'This page is no longer valid.');
  return challenge;
}

/** Asks the issuer of a card. The outcome comes on the channel of that name with the answer's `id`. */
export function askIssuer(
  { state }: Platform,
  channel: string,
  challenge: Omit<Challenge, 'channel'>,
): Required<ThreeDsChallenge> {
  const id = randomUUID();
  // Applications post it as it stands: no character of it may mean something else in a form.
  const token = randomBytes(32).toString('base64url');
  state.challenges.set(token, { ...challenge, channel: `${channel}-${id}` });
  return { require3DS: true, id, token };
}
