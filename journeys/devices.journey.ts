import { readWeek, writeWeek } from '#/features/carevia/weeklySchedule';
import { questions } from '../local-platform/features/carevia/state';
import { expect, test } from './journey';
import { sceneSamples } from './sceneSamples';

// These forms save a whole record. That must not undo what another device has saved since the record was loaded.

test("a rescue friend's new number stays when another device changes the name", async ({ app }) => {
  await app.startAs('selma');
  await app.open('sos');
  await app.button('ADD MEDICAL INFO').click();
  await app.button('Edit Ndapewa Amutenya').click();
  const [friend] = app.platform.state.nextOfKin;
  Object.assign(friend ?? {}, { contact_number: '0817776655' });
  await app.field('NAME').fill('Ndapewa Iyambo');
  await app.button('SAVE').last().click();
  await expect(app.text('Ndapewa Iyambo')).toBeVisible();
  await expect(app.text('081 777 6655')).toBeVisible();
  expect(friend).toMatchObject({ name: 'Ndapewa Iyambo', contact_number: '0817776655' });
});

test("a patient's new allergy stays when another device changes the medicines", async ({ app }) => {
  await app.startAs('selma');
  await app.open('careviaHome', { user_type: 'patient' });
  await expect(app.text('Top Consultants')).toBeVisible();
  await app.open('careviaMedicalHistory', sceneSamples.careviaMedicalHistory);
  await app.field(/allergies/).fill('None');
  await app.field(/medicines/).fill('None');
  await app.button('PROCEED TO PAYMENT').click();
  await expect(app.scene('consultPaymentContainer')).toBeVisible();
  await app.back();

  const { histories } = app.platform.state.carevia;
  const [patient = 0] = histories.keys();
  histories.set(
    patient,
    questions.map(question => ({ ...question, answer: 'Penicillin' })),
  );
  await app.field(/medicines/).fill('Iron');
  await app.button('PROCEED TO PAYMENT').click();
  await expect(app.scene('consultPaymentContainer')).toBeVisible();
  const answers = histories.get(patient)?.map(({ answer }) => answer);
  expect(answers?.slice(0, 2)).toEqual(['Penicillin', 'Iron']);
});

test("a consultant's new hours and price stay when another device changes other days and details", async ({
  app,
}) => {
  await app.startAs('frieda');
  await app.open('careviaHome', { user_type: 'doctor' });
  const [record] = app.platform.state.carevia.consultants;
  if (!record) throw new Error('There is no consultant');
  const isOpenOn = (day: number) => readWeek(record.schedules)[day]?.available;
  await app.button('Profile').click();
  await app.button(/^Schedule/).click();
  const tuesday = app.scene('careviaDoctorSchedule').getByRole('group', { name: 'Tuesday' });
  await tuesday.getByRole('checkbox').click();
  record.schedules = writeWeek(
    readWeek(record.schedules).map((day, number) => ({ ...day, available: day.available && number !== 1 })),
  );
  await app.button('SAVE').click();
  await expect(app.text('Your schedule is saved.')).toBeVisible();
  expect([1, 2, 3].map(isOpenOn)).toEqual([false, false, true]);
  await app.back();

  await app.button(/^Consultant Info/).click();
  await app.field(/^Workspace/).fill('Clinic at the Harbour');
  record.price = 999;
  await app.button('SUBMIT').click();
  await expect(app.text('Your information was successfully updated')).toBeVisible();
  expect(record).toMatchObject({ hospital: 'Clinic at the Harbour', price: 999 });
});
