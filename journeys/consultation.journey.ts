import type { Route } from '@playwright/test';
import { type App, expect, test } from './journey';

// Two hours ahead of the time zone of the slots.
test.use({ timezoneId: 'Indian/Mauritius' });

/** Chooses this day in the next week, so that none of its slots is over. */
const chooseDay = (app: App, day: string) =>
  app
    .scene('careviaProfessionalView')
    .getByRole('button', { name: new RegExp(`^${day}, `) })
    .nth(1)
    .click();

test("a patient books a slot in the device's time zone, and can pay after a declined payment", async ({
  app,
}) => {
  await app.startAs('anil');
  await app.open('careviaHome', { user_type: 'patient' });
  await app.button(/^Ndapandula Haufiku/).click();
  const consultant = app.scene('careviaProfessionalView');
  await expect(consultant).toContainText('No date selected');
  await expect(app.button('BOOK NOW')).toBeDisabled();

  // The slots of Monday arrive after the user has chosen Sunday, and must not show there.
  const requested = new Promise<Route>(resolve =>
    app.page.route('**/doctors/schedule/**', resolve, { times: 1 }),
  );
  await chooseDay(app, 'Monday');
  const monday = await requested;
  await chooseDay(app, 'Sunday');
  await expect(consultant).toContainText('No timeslot available');
  await monday.continue();
  await (await monday.request().response())?.finished();
  await app.page.clock.runFor(1000);
  await expect(consultant).toContainText('No timeslot available');
  await chooseDay(app, 'Monday');
  await app.button('10:00 AM').click();
  await app.button('BOOK NOW').click();

  const details = app.scene('careviaAppointmentDetails');
  await expect(details).toContainText(/Monday, .* 10:00 AM/);
  await expect(app.field("Customer's name")).toHaveValue(/^Anil /);
  await app.field("Customer's name").fill('');
  await expect(app.button('CONTINUE')).toBeDisabled();
  await app.field("Customer's name").fill('Anil & Son');
  await app.field('Comment').fill('Room #4');
  await app.field('Comment').press('Enter');
  await app.back();
  await app.button('BOOK NOW').click();
  await expect(app.field('Comment')).toHaveValue('Room #4');
  await app.button('CONTINUE').click();

  const history = app.scene('careviaMedicalHistory');
  await app.button('PROCEED TO PAYMENT').click();
  await expect(history.getByText('This field is required')).toHaveCount(2);
  await app.field('Do you have any allergies? (Required)').fill('Nuts');
  await app.field('Which medicines do you take? (Required)').fill('None');
  await expect(history.getByText('This field is required')).toHaveCount(0);
  await app.back();
  await app.button('CONTINUE').click();
  await expect(app.field('Do you have any allergies? (Required)')).toHaveValue('Nuts');
  await app.button('PROCEED TO PAYMENT').click();

  await app.button('Payment method 1').click();
  await app.pressInPage('Decline');
  await expect(app.text('Payment failed, please try again')).toBeVisible();
  await app.button('OK').click();
  await app.button('Payment method 2').click();
  await app.pressInPage('Pay');
  await expect(app.text(/^We are already processing your appointment/)).toBeVisible();
  await app.button('OK').click();
  expect(app.platform.state.carevia.bookings.at(-1)).toMatchObject({
    appointment_time: '08:00',
    patient_name: 'Anil & Son',
    comments: 'Room #4',
  });

  await app.button('Refresh').press('Enter');
  await expect(app.scene('careviaHome')).toContainText('Next Appointment');

  await app.button(/^Ndapandula Haufiku/).click();
  await chooseDay(app, 'Monday');
  await expect(app.button('11:30 AM')).toBeVisible();
  await expect(app.button('10:00 AM')).toHaveCount(0);
  await app.button('11:30 AM').click();
  await app.button('BOOK NOW').click();
  await expect(app.field('Comment')).toHaveValue('');
});

/** Goes to the payment. There are no medical questions, because this consultant isn't a medical doctor. */
async function toPayment(app: App) {
  await app.startAs('selma');
  await app.open('careviaHome', { user_type: 'patient' });
  await app.button(/^Hileni Shaanika/).click();
  await chooseDay(app, 'Tuesday');
  const slot = app.button('10:00 AM');
  await expect(slot).toBeVisible();
  // The row of days is endless, but the Tab key stops only at the five visible ones and then reaches the slot.
  await app.button('Later days').focus();
  for (let stop = 0; stop < 6; stop += 1) await app.page.keyboard.press('Tab');
  await expect(slot).toBeFocused();
  await slot.press('Enter');
  await app.button('BOOK NOW').click();
  await app.button('CONTINUE').click();
  await expect(app.scene('consultPaymentContainer')).toContainText('Video Consultation');
  await app.button('Payment method 1').click();
}

const paid = /^Your payment has gone through, and your appointment is booked: Tuesday/;

test('a patient who closes the payment page too early is told the result, and is asked before paying again', async ({
  app,
}) => {
  await toPayment(app);
  await app.page.locator('iframe').waitFor();
  await app.open('main');
  await expect(app.text('Go back to finish your payment.')).toBeVisible();
  await app.back();
  app.fault({ method: 'POST', path: '/carevia/pay/card', delay: 2000 });
  await app.pressInPage('Pay');
  await app.button('CLOSE').click();
  await app.button('Yes').click();
  await expect(app.text(/^Your payment may have gone through/)).toBeVisible();
  await app.button('OK').click();
  await app.button('Payment method 2').click();
  await expect(app.text(/^Your last payment may have gone through/)).toBeVisible();
  await app.button('Cancel').click();
  await expect(app.page.locator('iframe')).toHaveCount(0);

  await expect.poll(() => app.platform.state.carevia.bookings.at(-1)?.appointment_time).toBe('08:00');
  await app.page.clock.fastForward(10_000);
  await expect(app.text(paid)).toBeVisible();
  await app.button('OK').click();
  await expect(app.scene('careviaHome')).toContainText('Next Appointment');
  await app.button('Appointments').click();
  const appointments = app.scene('careviaAppointments').getByRole('button', { name: /Hileni/ });
  await expect(appointments).toHaveCount(1);
});

test('a patient who has read that the appointment is booked is not asked to check the payment', async ({
  app,
}) => {
  await toPayment(app);
  app.fault({ method: 'POST', path: '/carevia/pay/card', after: true });
  await app.pressInPage('Pay');
  await expect.poll(() => app.platform.state.carevia.bookings.at(-1)?.appointment_time).toBe('08:00');
  // The check after closing the page hangs, and meanwhile the regular one finds the appointment.
  await app.page.clock.fastForward(6000);
  app.fault({ path: '/carevia/api/users/*', delay: 60_000, times: 1 });
  await app.button('CLOSE').click();
  await app.button('Yes').click();
  await expect(app.text(paid)).toBeVisible();
  await app.page.clock.fastForward(5000);
  await app.button('OK').click();
  await expect(app.page.getByRole('alertdialog')).toHaveCount(0);
});

test("if the payment page doesn't report its result, the application reads it from the appointments", async ({
  app,
}) => {
  await app.page.route('**/carevia/pay/*', async route => {
    const response = await route.fetch();
    await route.fulfill({ response, body: (await response.text()).replace('parent.postMessage', 'void ') });
  });
  await toPayment(app);
  const page = app.page.frameLocator('iframe');
  await app.pressInPage('Pay');
  await expect(page.getByText('Thank you.')).toBeVisible();
  await app.page.clock.fastForward(10_000);
  await expect(app.text(paid)).toBeVisible();
  await expect(app.scene('consultPaymentContainer')).toHaveCount(0);
});

test("a slot that is taken or over can't be booked, and a slot after midnight shows its day", async ({
  app,
}) => {
  const { carevia } = app.platform.state;
  const hileni = carevia.consultants.find(({ user }) => user.first_name === 'Hileni');
  const everyDay = {
    start_date: '2020-01-01',
    end_date: '2099-12-31',
    slots: ['20:30', '22:00'],
    available: true,
  };
  if (hileni) hileni.schedules = JSON.stringify({ ...Array(7).fill(everyDay) });
  await app.startAs('selma');
  await app.open('careviaHome', { user_type: 'patient' });
  await app.button(/^Hileni Shaanika/).click();
  await chooseDay(app, 'Tuesday');
  await expect(app.button(/^12:00 AM\sWednesday, /)).toBeVisible();
  const evening = app.button('10:30 PM');
  await evening.click();
  if (hileni) hileni.schedules = JSON.stringify({ ...Array(7).fill({ ...everyDay, slots: ['22:00'] }) });
  await chooseDay(app, 'Tuesday');
  await expect(evening).toHaveCount(0);
  await expect(app.button('BOOK NOW')).toBeDisabled();

  // A day that has passed while the phone slept can't be booked.
  await app.button(/^12:00 AM/).click();
  await expect(app.button('BOOK NOW')).toBeEnabled();
  await app.page.clock.fastForward(14 * 86_400_000);
  await app.sendToBackground();
  await expect(app.scene('careviaProfessionalView')).toContainText('No date selected');
  await expect(app.button('BOOK NOW')).toBeDisabled();
});

test('a consultant sees working hours and slots in Namibian time, and is told so', async ({ app }) => {
  await app.startAs('frieda');
  await app.open('careviaHome', { user_type: 'doctor' });
  await app.open('careviaDoctorSchedule');
  const monday = app.scene('careviaDoctorSchedule').getByRole('group', { name: 'Monday' });
  await expect(monday.getByRole('button', { name: /^Start Time/ })).toContainText('08:00');
  await expect(app.text('Namibian time')).toBeVisible();
  await app.back();
  await app.button(/TH5103/).click();
  await app.button('Change').click();
  const change = app.scene('careviaChangeSchedule');
  await change
    .getByRole('button', { name: /^Tuesday, / })
    .nth(1)
    .click();
  await expect(change.getByRole('button', { name: '08:00' })).toBeVisible();
  await expect(change.getByText('Namibian time')).toBeVisible();
});
