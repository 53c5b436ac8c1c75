import { demoPin } from '../local-platform/demoUsers';
import { samplePurchase } from '../local-platform/features/checkout/samplePurchases';
import { type App, demoPassword, demoUsers, expect, newCard, test } from './journey';

const { selma } = demoUsers;

/** No finger and no mouse: what can't be reached by Tab isn't there. */
function keyboard({ page }: App) {
  const { keyboard } = page;
  const focused = () =>
    page.evaluate(() => document.activeElement?.ariaLabel || document.activeElement?.textContent || '');
  return {
    async press(name: string | RegExp, key = 'Enter', way = 'Tab') {
      const step = async () => {
        await keyboard.press(way);
        return focused();
      };
      await expect.poll(step, { message: `${name}`, intervals: [0] }).toMatch(name);
      await keyboard.press(key);
    },
    /** Each entry ends with Return, which leads on to the next field and at last sends the form. */
    async enter(...entries: string[]) {
      for (const entry of entries) {
        await expect(page.locator('input:focus')).toHaveValue('');
        await keyboard.type(entry);
        await keyboard.press('Enter');
      }
    },
  };
}

test('a user signs in, redeems a code and pays by keyboard alone', async ({ app, page }) => {
  const { press, enter } = keyboard(app);
  await app.start();
  await press('SIGN IN');
  await expect(page.getByPlaceholder('Your number')).toBeFocused();
  await press('Sign in with email', ' ', 'Shift+Tab');
  await enter(selma.email, demoPassword);
  await press('Close');
  await press('DONE');

  await press('My badge');
  await press('Redeem');
  await enter('WELCOME');
  await expect(app.text('25 Querl$ are yours!')).toBeVisible();
  await press('DONE');
  await page.keyboard.press('Escape');

  await app.open('checkout', samplePurchase(app.platform.state, selma, 'parking'));
  await press(/^NO CARD SELECTED/);
  await press('My Querl$');
  await press(/^PAY/);
  await app.dialog('Security pin').waitFor();
  await page.keyboard.type(`9${demoPin}`);
  await page.keyboard.press('Backspace');
  await expect(page.getByRole('status', { name: '4 digits entered' })).toBeVisible();
  for (const _digit of demoPin) await page.keyboard.press('Backspace');
  await page.keyboard.type(demoPin);
  await page.keyboard.press('Enter');
  await press('DONE');
  await expect(app.text('1,237.90')).toBeVisible();
});

test('a card is filled in and sent by keyboard alone, and what is missing gets the focus', async ({
  app,
  page,
}) => {
  const { press, enter } = keyboard(app);
  await app.startAs('selma');
  await app.open('addCreditCard', {}, 'reset');
  const [number = '', month = '', ...others] = Object.values(newCard);
  await enter(number, month);
  for (const _field of others) await page.keyboard.press('Enter');
  await expect(app.text('Please complete all fields')).toBeVisible();
  await press('OK');

  const year = app.field('EXPIRY YEAR');
  await expect(year).toBeFocused();
  await expect(year).toHaveAccessibleDescription('Required');
  await press('Is this a Business Card?', ' ');
  await expect(app.field('BUSINESS NAME')).toBeVisible();
  await page.keyboard.press(' ');
  await expect(app.field('BUSINESS NAME')).toHaveCount(0);
  await year.focus();
  await enter(...others);
  await expect(app.dialog('Confirm with your bank')).toBeVisible();
});
