import { demoPin } from '../local-platform/demoUsers';
import { samplePurchase } from '../local-platform/features/checkout/samplePurchases';
import { type App, demoPassword, demoUsers, expect, newCard, stopClock, test } from './journey';

const { selma } = demoUsers;

test.use({ hasTouch: false });

/** Uses only the keyboard. */
function keyboard({ page }: App) {
  const { keyboard } = page;
  const focused = () =>
    page.evaluate(() => {
      const { activeElement: element, body } = document;
      return element === body ? '' : element?.ariaLabel || element?.textContent || '';
    });
  return {
    /** Presses `moveKey` until the control has the focus, and then `key`. */
    async press(name: string | RegExp, key = 'Enter', moveKey = 'Tab') {
      const moveFocus = async () => {
        await keyboard.press(moveKey);
        return focused();
      };
      await expect.poll(moveFocus, { message: `${name}`, intervals: [0] }).toMatch(name);
      await keyboard.press(key);
    },
    /** Ends each entry with Return, which moves to the next field and finally sends the form. */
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
  // The right arrow key moves the focus to the other option, and the left one moves it back.
  await press('Sign in with email', 'ArrowRight', 'Shift+Tab');
  await press('Sign in with email', ' ', 'ArrowLeft');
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
  await page.keyboard.type('9999');
  await press('PAY');
  await app.button('OK').waitFor();
  await press('OK');
  await page.keyboard.type(demoPin);
  await page.keyboard.press('Enter');
  await press('DONE');
  await expect(app.text('1,237.90')).toBeVisible();
});

test('a new password is set by keyboard alone', async ({ app, page }) => {
  const { press, enter } = keyboard(app);
  await app.start();
  await press('SIGN IN');
  await expect(page.getByPlaceholder('Your number')).toBeFocused();
  await press('FORGOT YOUR PASSWORD?');
  await expect(page.getByPlaceholder('E.g. 81 234 5678')).toBeFocused();
  await press('Sign in with email', ' ', 'Shift+Tab');
  await enter(selma.email);
  await expect(page.getByLabel('Digit 1')).toBeFocused();
  await page.keyboard.type(app.code());
  await page.keyboard.press('Enter');
  await enter('Better1234');
  await expect(app.text('Your password is changed.')).toBeVisible();
});

test('a card can be entered and saved by keyboard alone, and a missing entry gets the focus', async ({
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

test('Return only closes an alert once the user has stopped typing', async ({ app, page }) => {
  const ok = app.button('OK');
  await app.start();
  await app.button('SIGN IN').click();
  const number = page.getByPlaceholder('Your number');
  await number.fill('81');
  await stopClock(page);
  await app.alert('Good news');
  await ok.waitFor();
  for (const key of ['2', 'Enter', '3', 'Enter']) {
    await page.clock.runFor(300);
    await page.keyboard.press(key);
  }
  await page.clock.runFor(500);
  await expect(ok).toBeFocused();
  await page.keyboard.press('Tab');
  await expect(ok).toBeFocused();
  await page.keyboard.press('4');
  await page.keyboard.press('Enter');
  await page.clock.runFor(500);
  await page.keyboard.press('Enter');
  await expect(ok).toHaveCount(0);
  await expect(number).toBeFocused();
  await expect(number).toHaveValue('81');
});

test("holding the Return key presses a button once, and doesn't answer a question", async ({ app, page }) => {
  const { press } = keyboard(app);
  const hold = async () => {
    for (let turn = 0; turn < 20; turn += 1) {
      await page.keyboard.down('Enter');
      await page.clock.runFor(100);
    }
    await page.keyboard.up('Enter');
    await page.clock.runFor(500);
  };
  await app.openGallery('notices');
  const alert = page.getByRole('alertdialog');
  // The Shift key does nothing, so the button only gets the focus.
  await press('ALERT', 'Shift');
  await stopClock(page);
  await hold();
  await expect(alert).toHaveAccessibleName('Error');
  await hold();
  await expect(alert).toHaveCount(0);
  await press('QUESTION');
  await hold();
  await expect(alert).toHaveAccessibleName('Leave?');
});

test('a scene that was opened from a dialog gets the focus, and gives it back when it closes', async ({
  app,
  page,
}) => {
  const { press } = keyboard(app);
  await app.startAs('selma');
  await press('My badge');
  await expect(app.dialog('My badge')).toBeFocused();
  await press('Edit profile');
  await expect(app.scene('editProfile')).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(app.button('My badge')).toBeFocused();
});

test('the introduction can be read by keyboard alone', async ({ app, page }) => {
  const { press } = keyboard(app);
  await app.startAs('selma');
  await page.evaluate(() => localStorage.removeItem('firstLaunch'));
  await app.start();
  await expect(app.dialog('Introduction')).toBeFocused();
  await press('Next');
  await press('Next');
  await expect(page.getByRole('heading', { name: 'Querl$ Rewards' })).toBeInViewport({ ratio: 1 });
});

test('the Tab key reaches the buttons above the feed before its endless posts', async ({ app }) => {
  const { press } = keyboard(app);
  await app.startAs('selma');
  await press('Feed');
  await app.scene('main').getByRole('article').first().waitFor();
  await press('Create a post', 'Tab');
  // The focus moves on to the first control of the list.
  await expect(app.button('Refresh')).toBeFocused();
});
