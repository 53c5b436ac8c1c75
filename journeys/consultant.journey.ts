import { consultantOf, slotsOn } from '../local-platform/features/carevia/state';
import { type App, expect, picture, test } from './journey';

const DAY = 86_400_000;
const dayOf = (time: number) => new Date(time).toISOString().slice(0, 10);

async function pickDay(app: App, field: RegExp, day: string) {
  await app.button(field).click();
  await app.page.locator('input[type=date]').fill(day);
  await app.button('Confirm').click();
}

test('a new consultant fills in the details and sets the working hours for Mondays', async ({ app }) => {
  await app.startAs('anil');
  await app.open('careviaHome', { user_type: 'doctor' });
  const info = app.scene('careviaDoctorInfo');
  await app.button('SUBMIT').click();
  await expect(info.getByText('This field is required')).toHaveCount(3);

  await pickDay(app, /^Date Of Birth/, '1980-02-29');
  await app.field(/^Professional Fee/).fill('480');
  await app.field(/^Designation/).fill('Dermatologist');
  await app.back();
  await app.button('Profile').click();
  await app.button(/^Consultant Info/).click();
  await expect(app.field(/^Professional Fee/)).toHaveValue('480');
  await app.button('SUBMIT').click();
  await expect(app.text('Please select specialties')).toBeVisible();
  await app.button('OK').click();

  await app.button(/Select a specialty$/).click();
  await app.button('Dermatology').click();
  await app.button('Add').click();
  await expect(app.button('Remove Dermatology')).toBeVisible();

  await app.button('Upload').click();
  const chooser = app.page.waitForEvent('filechooser');
  await app.button('Library').click();
  await (await chooser).setFiles(picture);
  await expect(info.getByText('me.png')).toBeVisible();
  await app.button('SUBMIT').click();
  await expect(app.text(/^Dear Consultant, welcome/)).toBeVisible();
  await app.button('OK').click();

  const { carevia } = app.platform.state;
  const record = carevia.consultants.find(({ user }) => user.first_name === 'Anil');
  expect(record).toMatchObject({ price: 480, specialties: [3], signature: expect.stringContaining('url') });
  const id = record?.user.id ?? 0;
  await app.back();
  await app.back();

  // If the stored week can't be loaded, there is no SAVE button that could overwrite it.
  app.fault({ path: `/carevia/api/doctors/${id}`, status: 503, times: 1 });
  await app.button('Profile').click();
  await app.button(/^Schedule/).click();
  await expect(app.button('TRY AGAIN')).toBeVisible();
  await expect(app.button('SAVE')).toHaveCount(0);
  await app.button('TRY AGAIN').click();

  const monday = app.scene('careviaDoctorSchedule').getByRole('group', { name: 'Monday' });
  const nextMonday = Array.from({ length: 7 }, (_, days) => Date.now() + (days + 1) * DAY).find(
    time => new Date(time).getUTCDay() === 1,
  ) as number;
  await monday.getByRole('checkbox').click();
  await app.button('SAVE').click();
  await expect(monday.getByRole('button', { name: /^Start Date/ })).toBeFocused();
  for (const [label, day] of [
    ['Start Date', Date.now()],
    ['End Date', nextMonday + DAY],
  ] as const) {
    await monday.getByRole('button', { name: label }).click();
    await app.page.locator('input[type=date]').fill(dayOf(day));
    await app.button('Confirm').click();
  }
  for (const [label, hour] of [
    ['Start Time', '08'],
    ['End Time', '12'],
  ] as const) {
    await monday.getByRole('button', { name: label }).click();
    await app.page.getByRole('radio', { name: hour }).click();
    await app.back();
  }
  await app.button('SAVE').click();
  await expect(app.text('Your schedule is saved.')).toBeVisible();
  expect(slotsOn(carevia, consultantOf(carevia, id), dayOf(nextMonday))).toEqual(['08:00', '09:30', '11:00']);
});

test('a consultant sees past appointments and the earnings of each month', async ({ app }) => {
  await app.startAs('frieda');
  await app.open('careviaHome', { user_type: 'doctor' });
  await app.button('Appointments').click();
  const list = app.scene('careviaAppointments');
  const cards = list.getByRole('button', { name: /Appt #/ });
  await expect(cards).toHaveCount(3);
  await app.tab('Past').click();
  await expect(cards.first()).toContainText('TH5040');
  await app.back();

  await app.button('Earnigs').click();
  const earnings = app.scene('careviaDoctorEarnings');
  await expect(earnings).toContainText(/ZAR \d+\.00/);
  app.fault({ path: '/carevia/api/users/1001/payments', delay: 300, times: 1 });
  for (let month = 0; month < 12; month += 1) await app.button('Earlier month').click();
  await expect(earnings).toContainText('ZAR 0');
  await expect(earnings).toContainText("No payments's found");
  for (let month = 0; month < 12; month += 1) await app.button('Later month').click();
  await expect(earnings).toContainText('This month');
  await expect(earnings).toContainText(/ZAR [1-9]\d*\.00/);
  await expect(app.button('Later month')).toBeDisabled();

  // The earnings of one month must not appear under the next one.
  app.fault({ path: '/carevia/api/users/1001/payments', delay: 2000, times: 1 });
  await app.page.clock.fastForward(31 * 86_400_000);
  await expect(earnings).toContainText('ZAR 0 Consultations');
  await expect(earnings).toContainText('ZAR 0.00');

  app.fault({ path: '/carevia/api/users/1001/payments', status: 500, times: 1 });
  await app.button('Earlier month').click();
  await expect(earnings).toContainText('Not known');
  await expect(earnings).not.toContainText('ZAR');
  await app.button('TRY AGAIN').click();
  await expect(earnings).toContainText(/ZAR \d/);
});
