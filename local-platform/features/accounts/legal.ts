/*
 * Serves the terms and the privacy notice as pages that can be read without signing in. The texts
 * are built once, when the module loads, and `page` wraps them at each request. `contests` is made
 * from `terms` plus one more section, so a change to `terms` shows on three pages.
 */
import { html } from 'hono/html';
import { page } from '../../pages';
import type { Feature } from '../../platform';

const terms = html`
  <p>These terms apply when you use the application and the services in it.</p>
  <h2>Your account</h2>
  <p>Keep your password and your security PIN to yourself. Tell us at once when you think that somebody else knows them.</p>
  <h2>Payments</h2>
  <p>You see the full price before you pay. A payment is final once you have confirmed it, unless the law or the seller gives you the right to return what you bought.</p>
  <h2>Fair use</h2>
  <p>Write to others as you would speak to them. We may remove what is unlawful or hurts people.</p>`;

/**
 * `terms` goes in as markup: `html` doesn't escape the result of another `html` template, as it
 * would a plain string. The id below makes the section reachable as `/terms#contests`.
 */
const contests = html`${terms}
  <h2 id="contests">Contests and games</h2>
  <p>Whoever has an account and is 18 or older may play. Each game can be played once; the daily one once a day.</p>
  <p>Prizes are paid in Querl$ as soon as a game is played. They can't be exchanged for cash.</p>
  <p>A raffle is drawn on the day after its last ticket was sold. Where too few are sold in time, everybody gets back what they have paid.</p>`;

const privacy = html`
  <p>This notice says what we keep about you, why, and what you can do about it.</p>
  <h2>What we keep</h2>
  <p>Your name, your phone number and e-mail address, what you buy, and your position while you use a service that needs it.</p>
  <h2>Who sees it</h2>
  <p>The businesses you buy from see what they need to serve you. We sell your data to nobody.</p>
  <h2>Your rights</h2>
  <p>You can see, correct and delete your data in your profile at any time.</p>`;

export const legal: Feature = platform => {
  // `as const` keeps each entry a tuple of path, title and text. Without it, the loop would get a
  // mix of string and markup for all three.
  const documents = [
    ['/services/terms-conditions', 'Terms and conditions', terms],
    ['/services/privacy-notice', 'Privacy notice', privacy],
    ['/terms', 'Terms and conditions', contests],
    ['/page/5971', 'Terms and conditions: Mauritius', terms],
    ['/page/5972', 'Privacy notice: Mauritius', privacy],
  ] as const;
  for (const [path, title, text] of documents) {
    platform.get(path, { auth: false }, () => page(title, text));
  }
};
