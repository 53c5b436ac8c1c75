import { setImmediate as settle } from 'node:timers/promises';
import { beforeEach, expect, test, vi } from 'vitest';
import { notices } from '#/core/notices/notify';
import type { Account } from '#/core/platform/records';
import { app } from '#/core/user/app';
import { PaymentAttempts } from './paymentAttempts';
import { type CheckoutSceneParams, getPurchaseKey } from './productTypes';

/** Runs one task after another, like the lock that all windows of a browser share. */
const turns = vi.hoisted(() => ({ last: Promise.resolve() }));
const others = vi.hoisted(() => ({ tell: (_paid: object) => {} }));
vi.mock('#/device/windows', () => ({
  runExclusively(_: string, work: () => Promise<void>) {
    turns.last = turns.last.then(work);
    return turns.last;
  },
  joinWindows(_: string, hear: (paid: object) => void) {
    others.tell = hear;
    return () => {};
  },
}));
const phone = vi.hoisted(() => ({ untilInFront: vi.fn(async () => {}) }));
vi.mock('#/device/useInFront', () => phone);

const purchase = (id: number, amount: number | string = 50, name = 'Bakery') =>
  new PaymentAttempts(
    getPurchaseKey({
      title: `Scanned or listed ${id}`,
      productType: 'merchant_payment',
      product: { id },
      cart: [
        { type: 'ITEM', name, amount },
        { type: 'TOTAL', amount },
      ],
    } as CheckoutSceneParams),
  );

/** Answers "yes" if a question is shown. */
async function agree<Answer>(deciding: Promise<Answer>) {
  let isDecided = false;
  deciding.then(() => {
    isDecided = true;
  });
  await vi.waitFor(() => expect(isDecided || notices.get().dialogs.length > 0).toBe(true));
  const [question] = notices.get().dialogs;
  question?.close('yes');
  return { answer: await deciding, isAsked: Boolean(question), question: question?.message };
}

const isAsked = async (attempts: PaymentAttempts) => (await agree(attempts.askToPayAgain())).isAsked;

async function begin(attempts: PaymentAttempts) {
  const { answer } = await agree(attempts.begin());
  if (!answer) throw new Error('It was not begun');
  return answer;
}

beforeEach(() => {
  const held = new Map<string, string>();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => held.get(key) ?? null,
    setItem: (key: string, text: string) => held.set(key, text),
  });
  app.set({ account: { id: 7 } as Account });
});

test('asks before paying again what may already be paid, even if it was priced again', async () => {
  await purchase(1).begin();
  expect(await isAsked(purchase(2, '50.00'))).toBe(true);
  expect(await isAsked(purchase(1, 51))).toBe(false);
  expect(await isAsked(purchase(1, 50, 'Butchery'))).toBe(false);
  app.set({ account: { id: 8 } as Account });
  expect(await isAsked(purchase(1))).toBe(false);
});

test('a top-up for another phone number is another purchase', async () => {
  const topUp = (phoneNumber: string) =>
    new PaymentAttempts(getPurchaseKey({ title: '', productType: 'airtimetopup', phoneNumber, cart: [] }));
  await topUp('0811234567').begin();
  expect(await isAsked(topUp('0817654321'))).toBe(false);
  expect(await isAsked(topUp('0811234567'))).toBe(true);
});

test('an attempt is open until its own outcome is known or the same purchase is paid', async () => {
  await purchase(1).begin();
  const other = purchase(1, 50, 'Butchery');
  await other.end(await begin(other), true);
  const again = purchase(1);
  await again.end(await begin(again), false);
  expect(await isAsked(purchase(1))).toBe(true);
  await again.end(await begin(again), true);
  expect(await isAsked(purchase(1))).toBe(false);
});

test.each(['before', 'after'])(
  'when a receipt is seen, a payment that began in another checkout %s that success stays open',
  async moment => {
    const covered = purchase(1);
    const attempt = await begin(covered);
    if (moment === 'after') covered.tellPaid(attempt);
    const other = purchase(1);
    const last = await begin(other);
    if (moment === 'before') covered.tellPaid(attempt);
    await covered.end(attempt, true);
    expect(await isAsked(purchase(1))).toBe(true);
    await other.end(last, true);
    expect(await isAsked(purchase(1))).toBe(false);
  },
);

test('a checkout that was opened before the user saw the receipt of the last payment asks', async () => {
  const payer = purchase(1);
  const attempt = await begin(payer);
  payer.tellPaid(attempt);
  const openedEarly = purchase(1);
  await payer.end(attempt, true);
  expect(await isAsked(openedEarly)).toBe(true);
  expect(await isAsked(purchase(1))).toBe(false);
});

test('once a checkout has paid, none of its other attempts is open', async () => {
  const attempts = purchase(1);
  const first = await begin(attempts);
  await begin(attempts);
  await attempts.end(first, true);
  expect(await isAsked(purchase(1))).toBe(false);
});

test('a payment that succeeds in the background stays open until the user returns', async () => {
  const attempts = purchase(1);
  const attempt = await begin(attempts);
  let comeBack = () => {};
  phone.untilInFront.mockReturnValueOnce(
    new Promise(resolve => {
      comeBack = resolve;
    }),
  );
  const ending = attempts.end(attempt, true);
  await settle();
  expect(await isAsked(purchase(1))).toBe(true);
  comeBack();
  await ending;
  expect(await isAsked(purchase(1))).toBe(false);
});

const DAY = 24 * 60 * 60 * 1000;

test.each([
  ['a day later', [DAY], false],
  ['an hour later', [DAY / 24], true],
  ['after the clock was put back by a year', [-365 * DAY], true],
  ['a day after that clock change was noticed', [-365 * DAY, -364 * DAY], false],
])('asks about a payment with an unknown outcome %s (after %s ms): %s', async (_, passed, isStillAsked) => {
  vi.useFakeTimers({ toFake: ['Date'] });
  const begun = Date.now();
  await purchase(1).begin();
  let isAskedLast = false;
  for (const time of passed) {
    vi.setSystemTime(begun + time);
    isAskedLast = await isAsked(purchase(1));
  }
  vi.useRealTimers();
  expect(isAskedLast).toBe(isStillAsked);
});

test.each([
  ['account', 'Namibia', '"Querl$" in your wallet'],
  ['card', 'Namibia', '"History" in your wallet'],
  ['card', 'Mauritius', 'your bank account'],
  // Without a known method both places are named.
  [undefined, 'Namibia', '"Querl$" and "History" in your wallet'],
] as const)(
  'for a payment by %s in %s the question names %s, even after a restart',
  async (method, market, place) => {
    app.set({ account: { id: 7, app_country: { name: market } } as Account });
    await purchase(1).begin(method);
    const { question } = await agree(purchase(1).askToPayAgain());
    expect(question).toBe(
      `Your last payment may have gone through. Please check ${place} before you pay again.`,
    );
  },
);

test('after the user has agreed, only newer attempts cause another question', async () => {
  const attempts = purchase(1);
  await purchase(1).begin();
  expect(await isAsked(attempts)).toBe(true);
  await attempts.end(await begin(attempts), false);
  expect((await agree(attempts.begin())).isAsked).toBe(false);
  await begin(purchase(1));
  expect((await agree(attempts.begin())).isAsked).toBe(true);
});

test('if two windows pay at once, one asks first, and stops if the purchase is paid meanwhile', async () => {
  const [one, other] = [purchase(1), purchase(1)];
  const beginnings = [one.begin(), other.begin()];
  expect(await beginnings[0]).toMatchObject({ userId: 7 });
  await vi.waitFor(() => expect(notices.get().dialogs).toHaveLength(1));
  other.isPaid = true;
  notices.get().dialogs[0]?.close('yes');
  expect(await beginnings[1]).toBe(null);
});

test.each(['another window', 'another checkout in this window'])(
  'asks before paying a purchase that %s has paid meanwhile',
  async payer => {
    const [shown, butchery] = [purchase(1), purchase(1, 50, 'Butchery')];
    const elsewhere = purchase(1);
    const attempt = await begin(elsewhere);
    const isThisWindow = payer !== 'another window';
    await elsewhere.end(attempt, isThisWindow);
    if (!isThisWindow) others.tell(attempt);
    const isOld = () => [shown, butchery, purchase(1)].map(checkout => checkout.isPaidElsewhere());
    expect(isOld()).toEqual([true, false, false]);
    expect((await agree(shown.askToPayAgain())).question).toMatch(/^Your last payment has gone through/);
    expect(isOld()).toEqual([false, false, false]);
    expect(await isAsked(butchery)).toBe(false);
    expect(await isAsked(purchase(1))).toBe(false);
  },
);
