import { type App, expect, test } from './journey';

// Two hours ahead of the clock that slots are named by.
test.use({ timezoneId: 'Indian/Mauritius' });

/** Next week's, so that none of its slots has begun. */
const chooseDay = (app: App, day: string) =>
  app
    .scene('careviaProfessionalView')
    .getByRole('button', { name: new RegExp(`^${day}, `) })
    .nth(1)
    .click();

test('a patient books a slot on the own clock, and pays at the second try', async ({ app }) => {
  await app.startAs('anil');
  await app.open('careviaHome', { user_type: 'patient' });
  await app.button(/^Ndapandula Haufiku/).click();
  const consultant = app.scene('careviaProfessionalView');
  await expect(consultant).toContainText('No date selected');
  await expect(app.button('BOOK NOW')).toBeDisabled();

  app.fault({ path: '/carevia/api/doctors/schedule/*', delay: 600, times: 1 });
  await chooseDay(app, 'Monday');
  const late = app.page.waitForResponse(/doctors\/schedule/);
  await chooseDay(app, 'Sunday');
  await late;
  await app.page.waitForTimeout(700);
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
  await app.button('CONTINUE').click();

  const history = app.scene('careviaMedicalHistory');
  await app.button('PROCEED TO PAYMENT').click();
  await expect(history.getByText('This field is required')).toHaveCount(2);
  await app.field('Do you have any allergies? (Required)').fill('Nuts');
  await app.field('Which medicines do you take? (Required)').fill('None');
  await expect(history.getByText('This field is required')).toHaveCount(0);
  await app.button('PROCEED TO PAYMENT').click();

  const page = app.page.frameLocator('iframe');
  await app.button('Payment method 1').click();
  await page.getByRole('button', { name: 'Decline' }).click();
  await expect(app.text('Payment failed, please try again')).toBeVisible();
  await app.button('OK').click();
  await app.button('Payment method 2').click();
  await page.getByRole('button', { name: 'Pay' }).click();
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
});

test('who books somebody else than a medical doctor goes straight to the payment', async ({ app }) => {
  await app.startAs('selma');
  await app.open('careviaHome', { user_type: 'patient' });
  await app.button(/^Hileni Shaanika/).click();
  await chooseDay(app, 'Tuesday');
  const slot = app.button('10:00 AM');
  await expect(slot).toBeVisible();
  await app.button('Later days').focus();
  for (let stop = 0; stop < 6; stop += 1) await app.page.keyboard.press('Tab');
  await expect(slot).toBeFocused();
  await slot.press('Enter');
  await app.button('BOOK NOW').click();
  await app.button('CONTINUE').click();
  await expect(app.scene('consultPaymentContainer')).toContainText('Video Consultation');
  await app.button('Payment method 1').click();
  await app.button('CLOSE').click();
  await app.button('Yes').click();
  await expect(app.button('Payment method 2')).toBeVisible();
});
