import type { Page } from '@playwright/test';
import type { Fault } from '../local-platform/faults';
import { type App, demoPassword, demoUsers, expect, test } from './journey';

const { selma, anil } = demoUsers;

async function chooseNamibia(app: App, page: Page) {
  await app.button(/^Dial code/).click();
  await page.getByRole('searchbox').fill('nami');
  await page.getByRole('dialog').getByText('Namibia').click();
}

/** Returns a function that skips the animation of a step and presses NEXT. */
const createNextStep = (app: App, page: Page) => async () => {
  await page.clock.runFor(3000);
  await app.button('NEXT').click();
};

/** Lets an attempt fail once. What was entered has to stay for the next attempt. */
async function expectFailure(
  app: App,
  fault: Fault,
  attempt: () => Promise<void>,
  message = 'Something went wrong',
) {
  app.fault({ ...fault, times: 1 });
  await attempt();
  await expect(app.text(message)).toBeVisible();
  const close = app.button('OK');
  if (await close.isVisible()) await close.click();
}

const stored = (page: Page) => page.evaluate(() => JSON.stringify({ ...localStorage }));

test('a user signs in by number or e-mail address and stays signed in', async ({ app, page }) => {
  await app.start();
  await page.evaluate(() => {
    const old = { phoneNumber: '81 234 5678', cellphone_country_code: '+264', password: 'Old12345' };
    localStorage.setItem('lastLoginInfo', JSON.stringify(old));
  });
  await app.button('SIGN IN').click();
  await expect(page.getByPlaceholder('Your number')).toHaveValue('812345678');
  await expect(app.button('Dial code +264')).toBeVisible();
  expect(await stored(page)).not.toContain('Old12345');
  await app.button('Dial code +264').click();
  await page.getByRole('searchbox').fill("cote d'iv");
  await expect(app.text('Côte d’Ivoire')).toBeVisible();
  await app.button('CANCEL').click();
  await page.getByRole('link', { name: 'Terms of Service' }).press('Enter');
  await expect(page.locator('iframe')).toHaveAttribute('src', /terms-conditions$/);
  await page.goBack();

  await app.signIn('081 123 4567', 'Wrong1234');
  await expect(page.getByRole('alertdialog')).toContainText('Wrong phone number');
  await app.button('OK').click();
  await expect(page.getByPlaceholder('Your password')).toHaveValue('');
  await expect(page.getByPlaceholder('Your password')).toBeFocused();
  const number = page.getByPlaceholder('Your number');
  await expect(number).toHaveValue('811234567');
  await number.clear();
  await number.pressSequentially('264811234567');
  await expect(number).toHaveValue('811234567');
  await page.getByPlaceholder('Your password').fill(demoPassword);
  await expectFailure(app, { path: '/api/v2/user/login', delay: 5000 }, async () => {
    await app.button('SIGN IN').click();
    await expect(page.getByRole('progressbar')).toBeVisible();
    await page.clock.fastForward(200_000);
  });
  // Right after the tap that closed the alert, the Return key is ignored.
  await page.clock.fastForward(1000);
  await page.getByPlaceholder('Your password').press('Enter');
  await expect(app.scene('main')).toBeVisible();

  await app.start();
  await expect(app.scene('main')).toBeVisible();
  expect(await stored(page)).not.toContain(demoPassword);

  await app.open('login', {}, 'reset');
  await expect(page.getByPlaceholder('Your number')).toHaveValue('811234567');
  await expect(app.button('Dial code +264')).toBeVisible();
  await app.signIn(` ${anil.email} `);
  await expect(app.scene('main')).toBeVisible();
  expect(await stored(page)).toContain(anil.last_name);
});

test('a user who forgot the password sets a new one with the code that was sent', async ({ app, page }) => {
  const next = createNextStep(app, page);
  await app.start();
  await app.open('login');
  await app.button('FORGOT YOUR PASSWORD?').click();
  await page.getByRole('radio', { name: 'Sign in with email' }).last().click();
  await page.getByPlaceholder('Email', { exact: true }).fill(selma.email);
  await expectFailure(app, { path: '/api/user/forgotpassword/otp/*', status: 502, body: '' }, next);
  await next();
  await expect(page.getByText('We just sent you')).toBeVisible();

  // The platform checks the code only together with the new password.
  await page.keyboard.type('00');
  await page.keyboard.press('Backspace');
  await expect(page.getByLabel('Digit 2')).toBeFocused();
  await page.keyboard.type('000');
  const code = app.code();
  await next();
  await page.getByPlaceholder('Password', { exact: true }).fill('Better1234');
  await next();
  await expect(page.getByRole('alertdialog')).toContainText('This code is wrong');
  await app.button('OK').click();
  // The second tap doesn't go back another step.
  await app.button('Back').last().dblclick();
  await page.getByLabel('Digit 1').fill(code);
  await next();
  await page.getByPlaceholder('Password', { exact: true }).fill('Better1234');
  // The password is changed and the code is used up, but the response is lost.
  app.fault({ path: '/api/user/forgotpassword/otp/validate', after: true, times: 1 });
  await next();

  await expect(app.text(/it has worked/)).toBeVisible();
  await app.signIn(selma.email);
  await app.button('OK').click();
  await app.signIn(selma.email, 'Better1234');
  await expect(app.scene('main')).toBeVisible();
});

test('a response that arrives after the user went back opens no other scene', async ({ app, page }) => {
  const next = createNextStep(app, page);
  const leaveDuring = async (path: string, submit: () => Promise<void>) => {
    app.fault({ path, delay: 300, times: 1 });
    const response = page.waitForResponse(`**${path}`);
    await submit();
    await page.goBack();
    await (await response).finished();
    await page.clock.runFor(1000);
  };
  await app.start();
  await app.button('SIGN IN').click();
  await app.button('FORGOT YOUR PASSWORD?').click();
  await page.getByPlaceholder('E.g. 81 234 5678').fill(selma.cellphone);
  await next();
  await page.getByLabel('Digit 1').waitFor();
  await page.getByLabel('Digit 1').fill(app.code());
  await next();
  await page.getByPlaceholder('Password', { exact: true }).fill('Better1234');
  await leaveDuring('/api/user/forgotpassword/otp/validate', next);
  await expect(app.text('Your password is changed.')).toBeVisible();
  await expect(app.scene('login')).toBeVisible();

  await leaveDuring('/api/v2/user/login', () => app.signIn(selma.cellphone, 'Better1234'));
  await expect(app.scene('InitialScreen')).toBeVisible();
  expect(await stored(page)).not.toContain('token');
});

test('a new user answers six questions and is then signed in', async ({ app, page }) => {
  const next = createNextStep(app, page);
  await app.start();
  await app.button('JOIN ORVAN').click();
  await page.getByPlaceholder('Name', { exact: true }).fill('Ndapewa');
  await expect(app.button('NEXT')).toBeDisabled();
  await page.getByPlaceholder('Surname').fill('Amutenya');
  await next();
  await chooseNamibia(app, page);
  await page.getByPlaceholder('E.g. 81 234 5678').fill('+264 81 765-4321');
  await expectFailure(
    app,
    { path: '/api/v2/user/otp/send', broken: true },
    next,
    'There was an error when sending your request',
  );
  await next();
  await app.button('OK').click();
  // The user sees a wrong digit and goes back to correct it.
  await app.button('Back').click();
  await expect(page.getByPlaceholder('E.g. 81 234 5678')).toHaveValue('817654321');
  await next();
  await app.button('OK').click();

  const code = app.code();
  const boxes = page.getByLabel(/^Digit/);
  await page.keyboard.type(code === '1234' ? '4321' : '1234');
  await next();
  await expect(page.getByRole('alertdialog', { name: 'Error' })).toBeVisible();
  await app.button('OK').click();
  await boxes.first().fill(code);
  for (const [index, digit] of [...code].entries()) await expect(boxes.nth(index)).toHaveValue(digit);
  await next();
  await app.button('OK').click();

  await page.getByPlaceholder('Email').fill('ndapewa@example.com');
  await next();
  await page.getByPlaceholder('Password').fill('better1234');
  await expect(app.button('NEXT')).toBeDisabled();
  await page.getByPlaceholder('Password').fill('Better1234');
  await expectFailure(app, { path: '/api/v2/user/register', drop: true }, next);
  // The user is registered but the response is lost, and a second try would be refused.
  app.fault({ path: '/api/v2/user/register', after: true, times: 1 });
  await next();

  await expect(app.text(/have a referral code$/)).toBeVisible();
  await expect(app.button('Back')).toBeHidden();
  await page.getByPlaceholder('Referral code').fill('nobody');
  await app.button('VERIFY').click();
  await app.button('OK').click();
  await expect(app.text(/^Unrecognized code/)).toBeVisible();
  await app.button("I DON 'T HAVE A REFERRAL CODE").click();
  await expect(app.scene('main')).toBeVisible();
  await app.start();
  await expect(app.scene('main')).toBeVisible();
});

test('a deleted account can no longer sign in, and the next user sees none of its data', async ({
  app,
  page,
}) => {
  await app.withKeyboard();
  await app.startAs('selma');
  await expect(app.scene('main')).toBeVisible();
  await app.open('DeleteAccount');
  await page.getByPlaceholder(/^Help us get better/).fill('I am moving abroad.');
  await page.getByPlaceholder('Enter your password to delete').fill('Wrong1234');
  await app.button('DELETE MY ACCOUNT').click();
  await expect(page.getByRole('alertdialog')).toContainText('The password is wrong.');
  await app.button('OK').click();
  await page.getByPlaceholder('Enter your password to delete').fill(demoPassword);
  // The Return key alone doesn't delete the account.
  await page.getByPlaceholder('Enter your password to delete').press('Enter');
  const deleteAccount = () => app.button('DELETE MY ACCOUNT').click();
  const broken = { path: '/api/user/delete', status: 502, body: '' };
  await expectFailure(app, broken, deleteAccount);
  app.fault({ ...broken, after: true, times: 1 });
  await deleteAccount();
  await expect(app.text('Your account is deleted.')).toBeVisible();
  expect(await stored(page)).not.toContain(selma.last_name);

  // The sign-in still offers the country of the last user.
  await expect(app.button('Dial code +264')).toBeVisible();
  await app.signIn(selma.email);
  await expect(page.getByRole('alertdialog')).toBeVisible();
  await app.button('OK').click();
  await app.signIn(anil.email);
  await expect(app.scene('main')).toBeVisible();
  await expect(page.getByText(selma.name)).toHaveCount(0);
});

test('switching the country changes the tiles and the currency', async ({ app, page }) => {
  await app.startAs('selma');
  await expect(app.button('Water')).toBeVisible();
  await expect(app.text(/^N\$/).first()).toBeVisible();

  await app.open('editHomeScreen');
  app.fault({ path: '/api/app/countries', status: 500, times: 1 });
  await app.button('Switch your country').click();
  await app.button('OK').click();
  await expect(app.button('SWITCH')).toBeDisabled();
  await app.button('TRY AGAIN').click();
  await page.getByRole('radio', { name: 'South Africa' }).click();
  await expect(app.text('Coming soon!')).toBeVisible();
  await app.button('DONE').click();
  await expect(page.getByRole('radio', { name: 'Namibia' })).toBeChecked();

  await page.getByRole('radio', { name: 'Mauritius' }).click();
  // The country is switched, but the response is lost.
  app.fault({ path: '/api/app/*', method: 'POST', after: true, times: 1 });
  await app.button('SWITCH').click();
  const home = app.scene('main');
  await expect(home.getByText(/^Rs/).first()).toBeVisible();
  await expect(home.getByRole('button', { name: 'Water' })).toHaveCount(0);

  // The country is switched, but the account can't be loaded. Coming back to Home loads it and its currency.
  await app.open('chooseCountry');
  await page.getByRole('radio', { name: 'Namibia' }).click();
  app.fault({ path: '/api/user', drop: true, times: 1 });
  await app.button('SWITCH').click();
  await expect(home.getByRole('button', { name: 'Water' })).toBeVisible();
  await expect(home.getByText('1,500.00')).toHaveText('1,500.00');
  await expect(app.text('Something went wrong')).toHaveCount(0);
  await app.tab('Feed').click();
  await app.tab('Home').click();
  await expect(home.getByText(/^N\$/).first()).toBeVisible();
});
