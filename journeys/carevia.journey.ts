import { demoUsers, expect, test } from './journey';

test('a new patient chooses the role once, and finds the consultants of a specialty', async ({ app }) => {
  await app.startAs('anil');
  await app.open('careviaHome');
  const message = 'You are registered as a customer.';
  app.fault({ path: '/carevia/api/login/velmo', status: 422, body: { message }, times: 1 });
  await app.button('Consultant').click();
  await app.button('OK').click();
  await expect(app.text(message)).toBeVisible();
  await app.button('OK').click();
  // The sign-in also works if the service refuses the user's phone number.
  app.fault({ path: '/carevia/api/quenzo/user/*', status: 422, times: 1 });
  await app.button('Customer').click();
  await app.button('OK').click();
  const home = app.scene('careviaHome');
  await expect(home).toContainText('Anil!');
  await expect(app.button(/^Ndapandula Haufiku/)).toBeVisible();
  await expect(home).not.toContainText('Next Appointment');

  await app.button('General practice').click();
  const list = app.scene('careviaDoctors');
  await expect(list.getByRole('button', { name: /^Frieda van der Merwe/ })).toBeVisible();
  await list
    .getByRole('button', { name: /General practitioner|Specialist/ })
    .last()
    .scrollIntoViewIfNeeded();
  await expect(list.getByRole('button', { name: /General practitioner|Specialist/ })).toHaveCount(7);
  await app.back();

  app.fault({ path: '/carevia/api/login/velmo', status: 503, times: 1 });
  expect(await app.page.evaluate(() => localStorage.getItem('LOGGED_USERTYPE'))).toBe('patient');
  await app.open('careviaHome', { user_type: 'patient' });
  await app.button('TRY AGAIN').click();
  await expect(app.scene('careviaHome')).toContainText('Top Consultants');
});

test("a consultant sees the next appointment even if the consultant's own details fail to load", async ({
  app,
  page,
}) => {
  await app.startAs('frieda');
  const next = app.button(/^Ongoing.*Selma Nangolo/);
  const details = '/carevia/api/doctors/1001';
  app.fault({ path: details, status: 503, times: 1 });
  await app.open('careviaHome', { user_type: 'doctor' });
  await expect(next).toBeVisible();
  await app.back();
  await expect(next).toHaveCount(0);

  app.fault({ path: details, delay: 60_000, times: 1 });
  const requestPromise = page.waitForRequest(request => request.url().endsWith(details));
  await app.open('careviaHome', { user_type: 'doctor' });
  await requestPromise;
  await page.clock.runFor(15_000);
  await expect(next).toBeVisible();
});

test('the next user of a device sees no telehealth data of the previous one', async ({ app }) => {
  await app.startAs('selma');
  await app.open('careviaHome', { user_type: 'patient' });
  const home = app.scene('careviaHome');
  await expect(home).toContainText('Selma!');
  await expect(home).toContainText('Next Appointment');
  await app.back();

  for (const name of ['My badge', 'Settings', 'Signout', 'SIGN ME OUT']) await app.button(name).click();
  await app.signIn(demoUsers.johannes.email);
  await expect(app.text('Hello Johannes')).toBeVisible();
  await app.open('careviaHome');
  await expect(app.button('Customer')).toBeVisible();
  await expect(home).not.toContainText('Selma');
  await expect(home).not.toContainText('Next Appointment');
});
