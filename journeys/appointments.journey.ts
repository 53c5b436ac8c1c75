import type { Browser, FileChooser, Locator } from '@playwright/test';
import { address } from '../local-platform/responses';
import { App, expect, picture, type Served, test } from './journey';

/** Opens the telehealth service, where Frieda is a consultant and Selma is a patient. */
async function enter(app: App, user: 'frieda' | 'selma') {
  await app.startAs(user);
  await app.open('careviaHome', { user_type: user === 'frieda' ? 'doctor' : 'patient' });
}

/** Does the same in a second browser, for the other user. */
async function enterElsewhere(browser: Browser, served: Served, user: 'frieda' | 'selma'): Promise<App> {
  const context = await browser.newContext({ viewport: { width: 390, height: 780 } });
  const other = new App(await context.newPage(), served);
  await other.page.clock.install();
  await enter(other, user);
  return other;
}

/** Fills in one line of a prescription. */
async function writeLine(app: App, form: Locator, medication: string) {
  const day = new Date(Date.now() + 864e5).toISOString().slice(0, 10);
  await form.getByLabel('Medication').fill(medication);
  await form.getByLabel('Dosage').fill('500 mg');
  await form.getByLabel('Quantity').fill('10');
  for (const end of ['Start', 'End']) {
    const label = `Duration (${end})`;
    await form.getByRole('button', { name: label }).click();
    await app.dialog(label).getByLabel(label).last().fill(day);
    await app.dialog(label).getByRole('button', { name: 'Confirm' }).click();
  }
}

/** Presses OK in the alert with this title. */
const confirmAlert = (app: App, title: string) =>
  app.page.getByRole('alertdialog', { name: title }).getByRole('button', { name: 'OK' }).click();

test('a consultant writes notes and a prescription and completes the visit, and the patient reads them', async ({
  app,
  served,
  browser,
}) => {
  const patient = await enterElsewhere(browser, served, 'selma');
  await patient.button(/^Ongoing.*Frieda/).click();

  await enter(app, 'frieda');
  await app.button(/^Ongoing.*Selma Nangolo/).click();
  const view = app.scene('careviaAppointmentView');
  await app.button('COMPLETE').click();
  await confirmAlert(app, 'Please enter your consultation notes');

  const [visit] = app.platform.state.carevia.bookings;
  Object.assign(visit ?? {}, { consultation_notes: 'Written on another device.' });
  // Click the lower end of the button, which overlaps the line below it.
  await app.button('Write notes').click({ position: { x: 22, y: 42 } });
  const notes = app.field('Consultation Note');
  await expect(notes).toHaveValue('Written on another device.');
  await notes.fill('Rest for three days. ');
  app.fault({ path: '/carevia/api/appointments/5101/edit_consultation', status: 503, times: 1 });
  await app.button('SAVE').click();
  await expect(app.text('Something went wrong')).toBeVisible();
  await app.back();
  await app.button('Write notes').click();
  await expect(notes).toHaveValue('Rest for three days. ');
  Object.assign(visit ?? {}, { consultation_notes: 'Written meanwhile.' });
  await app.button('SAVE').click();
  const question = app.page.getByRole('alertdialog', { name: 'Replace what was written on another device?' });
  await expect(question).toContainText('Written meanwhile.');
  await question.getByRole('button', { name: 'Replace' }).click();
  await expect(app.text('Your notes are saved.')).toBeVisible();
  // The service has trimmed the text. It still counts as the consultant's own, so saving again asks nothing.
  const saves = () =>
    app.platform.state.requests.filter(({ path }) => path.endsWith('/edit_consultation')).length;
  const before = saves();
  await app.button('SAVE').click();
  await expect.poll(saves).toBe(before + 1);
  await app.back();
  await expect(view).toContainText('Rest for three days.');

  await app.button('Write prescription').click();
  await app.button('Add a line').click();
  const form = app.dialog('Add a line');
  const add = form.getByRole('button', { name: 'ADD', exact: true });
  await add.click();
  await expect(form.getByText('This field is required')).toHaveCount(5);
  for (const medication of ['Paracetamol', 'Ginger tea']) {
    await writeLine(app, form, medication);
    app.fault({ path: '/carevia/api/appointments/5101/edit_prescription', delay: 1000, times: 1 });
    await add.click();
    // A correction would come too late for this line. So the form waits, and is then empty for the next line.
    await expect(form.getByLabel('Dosage')).not.toBeEditable();
    await expect(add).toBeEnabled();
    for (const field of ['Medication', 'Dosage']) await expect(form.getByLabel(field)).toHaveValue('');
    // Another device adds a line to the same prescription.
    const lines = JSON.parse(visit?.prescription ?? '[]');
    if (lines.length === 1) {
      const prescription = JSON.stringify([...lines, { ...lines[0], medication: 'Honey' }]);
      Object.assign(visit ?? {}, { prescription });
    }
  }
  await form.getByRole('button', { name: 'Close' }).click();
  await app.back();
  await expect(view).toContainText(/Paracetamol.*Honey.*Ginger tea/);
  await app.button('COMPLETE').click();
  await confirmAlert(app, 'Are you sure?');
  await expect(view).toContainText('COMPLETED');
  await expect(app.button('START CALL')).toHaveCount(0);

  // The patient's list was loaded before these changes, but the appointment shows them.
  await patient.back();
  await patient.button(/^Ongoing.*Frieda/).click();
  await expect(patient.scene('careviaAppointmentView')).toContainText(/Rest for three days.*Paracetamol/);
  await patient.button('View').click();
  const prescription = patient.scene('careviaPrescription');
  await expect(prescription).toContainText(/Ginger tea.*Frieda van der Merwe.*License No: \S+/);
  await expect(prescription.getByRole('img', { name: 'Signature' })).toBeVisible();
  await patient.page.context().close();
});

test('notes and prescriptions that are saved after the consultant has left the scene show on return', async ({
  app,
}) => {
  await enter(app, 'frieda');
  const visit = app.button(/^Ongoing/);
  const delayResponse = (path: string) =>
    app.fault({ path: `/carevia/api/appointments/5101/${path}`, delay: 2000, times: 1 });
  await visit.click();
  await app.button('Write notes').click();
  await app.field('Consultation Note').fill('Rest for three days.');
  delayResponse('edit_consultation');
  await app.button('SAVE').click();
  await app.back();
  await app.back();
  await visit.click();
  await expect(app.scene('careviaAppointmentView')).toContainText('Rest for three days.');

  const write = app.button('Write prescription');
  await write.click();
  await app.button('Add a line').click();
  const form = app.dialog('Add a line');
  await writeLine(app, form, 'Paracetamol');
  delayResponse('edit_prescription');
  await form.getByRole('button', { name: 'ADD', exact: true }).click();
  await app.back();
  await app.back();
  await write.click();
  await expect(app.button('Delete Paracetamol')).toBeVisible();
});

test('a patient can add up to three photos, remove one and view the others', async ({ app }) => {
  await enter(app, 'selma');
  await app.button(/^Ongoing.*Frieda/).click();
  const photos = app.button(/^Customer Photos \d$/);
  const add = app.button('Add to Customer Photos');
  // The first upload fails, so its photo waits. The second one works, but its response is lost.
  const upload = '/carevia/api/appointments/5101/patientimage';
  app.fault({ path: upload, status: 503, times: 1 });
  const unsaved = app.text("This photo isn't saved yet.");
  for (const [count, file] of ['src/assets/images/mark.png', picture, picture].entries()) {
    if (count === 1) app.fault({ path: upload, after: true, times: 1 });
    const chooser = app.page.waitForEvent('filechooser');
    await add.click();
    await (await chooser).setFiles(file);
    if (count === 0) {
      await expect(app.page.getByRole('img', { name: 'Unsent photo' })).toBeVisible();
      await app.back();
      await app.button(/^Ongoing.*Frieda/).click();
    }
    await expect(photos).toHaveCount(count);
    await expect(unsaved).toBeVisible();
  }
  await app.button('TRY AGAIN').click();
  await expect(photos).toHaveCount(3);
  await expect(unsaved).toHaveCount(0);
  await add.click();
  await expect(app.text("You're only allowed to upload up to 3 images")).toBeVisible();
  await app.button('OK').click();
  // The last photo is replaced on another device.
  const kept = app.platform.state.carevia.bookings[0]?.images.patient ?? [];
  kept[2] = address('/cdn/image/upload/v1/people-selma');
  await app.button('Remove Customer Photos 2').click();
  await expect(photos).toHaveCount(2);
  expect(app.platform.state.carevia.bookings[0]?.images.patient).toEqual([kept[0], kept[2]]);
  await expect(app.button('Add to Consultant Photos')).toHaveCount(0);
  await photos.last().click();
  await expect(app.dialog('Gallery')).toBeVisible();
  await app.back();
  await expect(app.dialog('Gallery')).toHaveCount(0);
});

test('a photo is added only once if the response to its upload is lost, and another photo is added too', async ({
  app,
  page,
}) => {
  await enter(app, 'selma');
  await app.button(/^Ongoing.*Frieda/).click();
  const visit = '/carevia/api/appointments/5101';
  const upload = `${visit}/patientimage`;
  const photos = app.button(/^Customer Photos \d$/);
  const add = async (file: Parameters<FileChooser['setFiles']>[0]) => {
    const chooser = page.waitForEvent('filechooser');
    await app.button('Add to Customer Photos').click();
    await (await chooser).setFiles(file);
  };
  app.fault({ path: upload, after: true, delay: 500, times: 1 });
  const sending = page.waitForRequest(request => request.url().endsWith(upload));
  await add('src/assets/images/mark.png');
  await sending;
  // Reading the appointment, to see whether the photo has arrived, fails too.
  app.fault({ path: visit, status: 503, times: 1 });
  const unsaved = app.text("This photo isn't saved yet.");
  await expect(unsaved).toBeVisible();
  await expect(photos).toHaveCount(0);

  app.fault({ path: upload, status: 503, times: 1 });
  await add(picture);
  await expect(photos).toHaveCount(1);
  await expect(unsaved).toHaveCount(1);
  await app.button('TRY AGAIN').click();
  await expect(photos).toHaveCount(2);
  await expect(unsaved).toHaveCount(0);
  // Two different pictures, and not the first one twice.
  const files = await Promise.all(
    (await photos.locator('img').all()).map(async image => {
      const file = await page.request.get((await image.getAttribute('src')) ?? '');
      return file.text();
    }),
  );
  expect(new Set(files).size).toBe(2);
});

test("a photo that is still being uploaded when the user returns shows once and can't be sent again", async ({
  app,
  page,
}) => {
  await enter(app, 'selma');
  const visit = app.button(/^Ongoing.*Frieda/);
  await visit.click();
  const upload = '/carevia/api/appointments/5101/patientimage';
  app.fault({ path: upload, delay: 2000 });
  const sending = page.waitForRequest(request => request.url().endsWith(upload));
  const chooser = page.waitForEvent('filechooser');
  await app.button('Add to Customer Photos').click();
  await (await chooser).setFiles(picture);
  await sending;
  await app.back();
  await visit.click();
  await expect(page.getByRole('img', { name: 'Unsent photo' })).toBeVisible();
  await expect(app.button('TRY AGAIN')).toHaveCount(0);
  await expect(app.button(/^Customer Photos \d$/)).toHaveCount(1);
  await expect(page.getByRole('img', { name: 'Unsent photo' })).toHaveCount(0);
});

test('a consultant proposes another time, and the appointment moves once the patient agrees', async ({
  app,
  served,
  browser,
}) => {
  await enter(app, 'frieda');
  const later = app.button(/Appt #TH5103/);
  await later.click();
  const requests = '/carevia/api/changerequests';
  // If it is unknown whether there is a change request, the form shows.
  app.fault({ path: `${requests}/5103`, status: 503, times: 1 });
  await app.button('Change').click();
  const submit = app.button('SUBMIT');
  await app.field('Reason').fill('I am travelling');
  const days = app.scene('careviaChangeSchedule').getByRole('button', { name: /, \d{4}$/ });
  const slots = app.scene('careviaChangeSchedule').getByRole('button', { name: /^\d\d:\d\d$/ });
  // Some days have no free slots.
  await expect(async () => {
    await days.nth(3 + Math.floor(Math.random() * 3)).click();
    await expect(slots.first()).toBeVisible({ timeout: 1000 });
  }).toPass();
  await expect(submit).toBeDisabled();
  const time = await slots.last().innerText();
  await slots.last().click();
  // After a refusal the application checks whether a change request exists. The chosen time stays selected.
  app.fault({ path: requests, method: 'POST', status: 422, times: 1 });
  const responsePromise = app.page.waitForResponse(response => response.url().endsWith(`${requests}/5103`));
  await submit.click();
  await confirmAlert(app, 'Are you sure?');
  await responsePromise;
  await expect(slots.last()).toHaveAttribute('aria-pressed', 'true');
  await submit.click();
  await confirmAlert(app, 'Are you sure?');
  await confirmAlert(app, 'Info');
  await app.button('Change').click();
  await expect(app.scene('careviaChangeSchedule')).toContainText('PENDING');
  await expect(app.button('DELETE')).toBeVisible();

  const patient = await enterElsewhere(browser, served, 'selma');
  await patient.button(/Appt #TH5103/).click();
  await expect(patient.scene('careviaChangeRequestView')).toContainText('I am travelling');
  const told = await patient
    .scene('careviaChangeRequestView')
    .getByText(/day, .* [AP]M$/)
    .last()
    .innerText();
  await patient.button('Approve').click();
  await confirmAlert(patient, 'Are you sure?');
  await confirmAlert(patient, 'Info');
  await expect(patient.scene('careviaHome')).not.toContainText('Change Request');
  await patient.page.context().close();
  expect(app.platform.state.carevia.bookings.find(({ id }) => id === 5103)).toMatchObject({
    appointment_time: time,
  });
  await app.back();
  await app.back();
  await later.click();
  await expect(app.scene('careviaAppointmentView')).toContainText(told);
});

test('an appointment that ends while it is open can be completed, even if it fails to load, but no call can be started', async ({
  app,
}) => {
  const [visit] = app.platform.state.carevia.bookings;
  Object.assign(visit ?? {}, { consultation_notes: 'Rest for three days.' });
  app.fault({ method: 'GET', path: '/carevia/api/appointments/5101', status: 503 });
  await enter(app, 'frieda');
  await app.button(/^Ongoing.*Selma Nangolo/).click();
  await expect(app.button('START CALL')).toBeVisible();
  await app.page.clock.fastForward('01:11:00');
  await expect(app.button('START CALL')).toHaveCount(0);
  await app.button('COMPLETE').click();
  await confirmAlert(app, 'Are you sure?');
  await expect(app.scene('careviaAppointmentView')).toContainText('COMPLETED');
  await expect(app.button('COMPLETE')).toHaveCount(0);
});

test("questions that the patient hasn't answered are marked as not answered", async ({ app }) => {
  await enter(app, 'frieda');
  await app.button(/^Ongoing.*Selma Nangolo/).click();
  await app.button('History').click();
  await expect(app.field(/^Earlier operations/)).toHaveAttribute('placeholder', 'Not answered');
});
