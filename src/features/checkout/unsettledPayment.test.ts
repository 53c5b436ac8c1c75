import { beforeEach, expect, test, vi } from 'vitest';
import { app } from '#/core/app';
import { notices } from '#/core/notify';
import type { Account } from '#/core/records';
import { type CheckoutSceneParams, nameOf } from './productTypes';
import { PaymentAttempts } from './unsettledPayment';

const purchase = (id: number, amount: number | string = 50, name = 'Bakery') =>
  new PaymentAttempts(
    nameOf({
      title: `Scanned or listed ${id}`,
      productType: 'merchant_payment',
      product: { id },
      cart: [
        { type: 'ITEM', name, amount },
        { type: 'TOTAL', amount },
      ],
    } as CheckoutSceneParams),
  );

/** Whether the user is asked before paying; they agree. */
async function isAsked(attempts: PaymentAttempts, ask: 'allowAnother' | 'allowNewer' = 'allowAnother') {
  const allowing = attempts[ask]();
  await vi.waitFor(async () => {
    const isDecided = await Promise.race([allowing, null]);
    expect(isDecided !== null || notices.get().dialogs.length > 0).toBe(true);
  });
  const [question] = notices.get().dialogs;
  question?.close('yes');
  expect(await allowing).toBe(true);
  return Boolean(question);
}

beforeEach(() => {
  const held = new Map<string, string>();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => held.get(key) ?? null,
    setItem: (key: string, text: string) => held.set(key, text),
  });
  app.set({ account: { id: 7 } as Account });
});

test('a purchase whose payment may have gone through is known again, priced anew as well', async () => {
  await purchase(1).begin();
  expect(await isAsked(purchase(2, '50.00'))).toBe(true);
  expect(await isAsked(purchase(1, 51))).toBe(false);
  expect(await isAsked(purchase(1, 50, 'Butchery'))).toBe(false);
  app.set({ account: { id: 8 } as Account });
  expect(await isAsked(purchase(1))).toBe(false);
});

test('the same amount for another number is another purchase', async () => {
  const topUp = (phoneNumber: string) =>
    new PaymentAttempts(nameOf({ title: '', productType: 'airtimetopup', phoneNumber, cart: [] }));
  await topUp('0811234567').begin();
  expect(await isAsked(topUp('0817654321'))).toBe(false);
  expect(await isAsked(topUp('0811234567'))).toBe(true);
});

test('an attempt is settled by its own outcome, or once the same purchase is paid', async () => {
  await purchase(1).begin();
  const other = purchase(1, 50, 'Butchery');
  await other.end(await other.begin(), true);
  const again = purchase(1);
  await again.end(await again.begin(), false);
  expect(await isAsked(purchase(1))).toBe(true);
  await again.end(await again.begin(), true);
  expect(await isAsked(purchase(1))).toBe(false);
});

test('who has agreed is asked again only about what has been begun since', async () => {
  const attempts = purchase(1);
  await purchase(1).begin();
  expect(await isAsked(attempts)).toBe(true);
  expect(await isAsked(attempts, 'allowNewer')).toBe(false);
  await purchase(1).begin();
  expect(await isAsked(attempts, 'allowNewer')).toBe(true);
  expect(await isAsked(attempts)).toBe(true);
});
