import { randomBytes, randomUUID } from 'node:crypto';
import { html } from 'hono/html';
import type { ThreeDsChallenge } from '#/features/checkout/records';
import { page } from '../../pages';
import type { Feature, Platform } from '../../platform';
import { refuse } from '../../responses';

interface Challenge {
  /** The realtime channel on which the outcome is published. */
  channel: string;
  /** What the cardholder is asked to confirm. */
  subject: string;
  /** Does what the cardholder has confirmed. Returns false if it isn't possible any more. */
  onSuccess: () => boolean;
}

declare module '../../platform' {
  interface PlatformState {
    /** Confirmations that are still open, by token. */
    challenges: Map<string, Challenge>;
  }
}

/** The card issuer's confirmation page. It is the same for all cards. */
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

/** Asks the card issuer for a confirmation. The outcome is published on the channel `<channel>-<id>`. */
export function askIssuer(
  { state }: Platform,
  channel: string,
  challenge: Omit<Challenge, 'channel'>,
): Required<ThreeDsChallenge> {
  const id = randomUUID();
  // base64url, because the application posts the token in a form without encoding it.
  const token = randomBytes(32).toString('base64url');
  state.challenges.set(token, { ...challenge, channel: `${channel}-${id}` });
  return { require3DS: true, id, token };
}
