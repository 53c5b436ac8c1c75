/*
 * Tests the client's telehealth requests against the local platform, in one process and without a
 * network. The stubbed fetch hands each call to platform.app, so client operations, routes and
 * stored records are exercised together. Tests sign people in through open, which gives each of
 * them a store of their own, and then let them act on the same platform. The platform is reset and
 * the clock set before each test, and the fixed ids and dates depend on that.
 */
import { applyMiddleware, createStore } from 'redux';
import { thunk } from 'redux-thunk';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type Dispatch, type Outcome, WORKED } from '#/core/data/operation';
import { notices } from '#/core/notices/notify';
import type { Token } from '#/core/platform/api';
import { AppConfig } from '#/core/platform/config';
import { pagePath } from '#/core/platform/path';
import type { Account } from '#/core/platform/records';
import { app } from '#/core/user/app';
import { withAnswers } from '#/features/carevia/medicalHistory';
import { paymentAddress } from '#/features/carevia/paymentAddress';
import type { BookingSceneParams, Role } from '#/features/carevia/records';
import * as appointments from '#/features/carevia/requests/appointments';
import * as booking from '#/features/carevia/requests/booking';
import * as consultants from '#/features/carevia/requests/consultants';
import { authCarevia, getUserInfo, saveContactInfo } from '#/features/carevia/requests/signIn';
import { CareviaReducer } from '#/features/carevia/slices/carevia';
import { readWeek, toStoredDay } from '#/features/carevia/weeklySchedule';
import { demoPassword, demoUsers } from '../../demoUsers';
import { Platform } from '../../platform';
import { caller } from '../../testing';
import { features } from '..';

const platform = new Platform(features);
/**
 * Stands in for fetch and records its calls, so a test can look at the last address and headers or
 * replace a single answer.
 */
const asked = vi.fn((url: string, init?: RequestInit) => platform.app.request(url, init));

/**
 * Records what is written to localStorage. The stub has setItem and nothing else, so code that
 * reads from the storage would fail in these tests.
 */
const kept = vi.fn();

beforeEach(() => {
  // A Wednesday, noon in Windhoek.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-11T10:00Z') });
  // Only Date is faked above, so real timers go on running while the clock stands still until a
  // test moves it.
  vi.stubGlobal('fetch', asked);
  vi.stubGlobal('localStorage', { setItem: kept });
  platform.reset();
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/**
 * Unwraps an outcome that has to succeed. Any other outcome is thrown as JSON, so the failed test
 * shows the reason and not just a wrong kind.
 */
async function expectOk<Data>(outcome: Promise<Outcome<Data>>): Promise<Data> {
  const ended = await outcome;
  if (ended.kind !== 'ok') throw new Error(JSON.stringify(ended));
  return ended.data;
}

/** Opens the telehealth service with this account, like the application does. */
async function open(account: Account, type: Role) {
  const { body } = await caller(platform).post('/api/v2/user/login', {
    username: account.email,
    password: demoPassword,
  });
  // This is the platform's token. It is needed to fetch the user's details and to sign in to the
  // telehealth service, which then issues a token of its own.
  const token: Token = body.token;
  const store = createStore(
    (state: { carevia?: ReturnType<typeof CareviaReducer> } | undefined, action) => ({
      carevia: CareviaReducer(state?.carevia, action),
    }),
    applyMiddleware(thunk),
  );
  const dispatch = store.dispatch as Dispatch;
  // The order is fixed: the details give the identity, the identity gives the telehealth user, and
  // only that user's id allows the contact details to be saved.
  const { id, email, name, last_name } = await expectOk(dispatch(getUserInfo(token)));
  const identity = { provider_id: id, email, first_name: name, last_name, type };
  const { user } = await expectOk(dispatch(authCarevia(identity, token)));
  if (!user.is_verified) {
    const contact = { country_code: 'NA', calling_code: '+264', phone: account.cellphone } as const;
    await expectOk(dispatch(saveContactInfo(user.id, contact)));
  }
  // The user is the one from the sign-in, taken before any contact details were saved, so tests
  // read later changes through state(). Use run where a request must succeed, and dispatch where a
  // refusal is expected and its outcome is examined.
  return {
    user,
    dispatch,
    state: () => store.getState().carevia as ReturnType<typeof CareviaReducer>,
    run: <Data>(operation: (dispatch: Dispatch) => Promise<Outcome<Data>>) => expectOk(dispatch(operation)),
  };
}

const info = {
  license_number: '',
  date_of_birth: '1991-07-25',
  price: '300',
  designation: 'Dietitian',
  about: '',
  hospital: '',
  signature: '',
  specialties: [5],
};
/**
 * These hours are stored under key 1 of the week. From 08:00 to 12:00 they leave room for the
 * three slots that the test expects.
 */
const mondays = toStoredDay({
  start_date: '2026-03-11',
  end_date: '2026-12-31',
  start_time: '08:00',
  end_time: '12:00',
  available: true,
});
/**
 * Five days after the frozen Wednesday, and within the period of the working hours above.
 */
const MONDAY = '2026-03-16';

test('a new consultant sets working hours for Mondays, and a new patient books and pays one of the slots', async () => {
  const johannes = await open(demoUsers.johannes, 'doctor');
  const { id } = johannes.user;
  // The consultant is still unverified after open has run, so contact details alone don't change
  // this. The professional details follow in the next step.
  expect(await johannes.run(consultants.getAuthenticatedDoctor(id))).toMatchObject({ is_verified: false });
  await johannes.run(consultants.updateDoctorInfo(id, info));
  await johannes.run(consultants.updateDoctorSchedule(id, readWeek({ 1: mondays })));
  vi.setSystemTime(Date.now() + 5000);

  const anil = await open(demoUsers.anil, 'patient');
  expect(anil.state()).toMatchObject({ usertype: 'patient', auth: { user: { is_verified: true } } });
  expect(kept).toHaveBeenLastCalledWith('LOGGED_USERTYPE', 'patient');
  expect(await anil.run(appointments.getNextAppointment())).toBeNull();
  const found = await anil.run(consultants.getDoctors(consultants.doctorsPath('search', 'johannes')));
  const [doctor] = found.rows;
  if (!doctor) throw new Error('Patients do not find the consultant');
  // A function rather than a value, because the slots are requested again after each attempt to
  // pay.
  const slots = () => anil.run(consultants.getTimeslots(doctor.doctor_user_id, MONDAY));
  // The slots lie ninety minutes apart. The next would start at 12:30, after the end of the
  // working hours.
  expect(await slots()).toEqual(['08:00', '09:30', '11:00']);

  const questions = await anil.run(booking.getMedicalHistory(anil.user.id));
  // Gives every question the same answer, keyed by the name of the question, so required ones are
  // covered as well.
  const answers = new Map(questions.map(({ name }) => [name, 'None']));
  await anil.run(booking.updateMedicalHistory(anil.user.id, withAnswers(questions, answers)));

  // The ampersand in the name is there to test the encoding of the address. Unencoded, it would
  // split the query and the booking would not carry the full name.
  const order: BookingSceneParams = {
    doctor,
    date: MONDAY,
    time: '09:30',
    patientName: 'A & B',
    comment: '',
  };
  const [method] = await anil.run(booking.getPaymentMethods());
  if (!method) throw new Error('There is no way to pay');
  // The address claims a price of 1, which the platform has to ignore.
  const address = paymentAddress(method, { ...order, doctor: { ...doctor, price: '1' } }, anil.user.id);
  // Posts the form like a browser would and returns the page title, which is how the platform
  // reports the outcome of a payment. It goes straight to the platform and not through the stubbed
  // fetch.
  const pay = async (outcome: string) => {
    const response = await platform.app.request(address, {
      method: 'POST',
      body: new URLSearchParams({ outcome }),
    });
    return (await response.text()).match(/<title>(.*)<\/title>/)?.[1];
  };
  // A declined payment must leave all three slots free. The first paid one takes 09:30, so the
  // same order fails when it is paid again.
  expect(await pay('declined')).toBe('payment-failed');
  expect(await slots()).toHaveLength(3);
  expect(await pay('paid')).toBe('payment-success');
  expect(await pay('paid')).toBe('payment-failed');
  expect(await slots()).toEqual(['08:00', '11:00']);

  expect(await anil.run(appointments.getNextAppointment())).toMatchObject({
    appointment_date: MONDAY,
    appointment_time: '09:30',
    patient_name: 'A & B',
    doctor: { user: { first_name: 'Johannes' } },
  });
  // The sum shows that the consultant's own price of 300 was charged and not the 1 from the
  // address.
  const earned = await johannes.run(appointments.getPayments(appointments.paymentsPath(id), '2026-03'));
  expect(earned).toMatchObject({ sum: '300.00', total: 1, next: null });
  // Johannes may read this history only because the paid booking has made Anil his patient.
  const [first] = await johannes.run(booking.getMedicalHistory(anil.user.id));
  expect(first).toMatchObject({
    answer: 'None',
    required: true,
    placeholder: expect.stringContaining('none'),
  });
});

test('consultant and patient add notes and photos, and the appointment moves once the patient agrees', async () => {
  const frieda = await open(demoUsers.frieda, 'doctor');
  const selma = await open(demoUsers.selma, 'patient');
  const list = appointments.doctorAppointmentsPath(frieda.user.id);
  const { rows } = await frieda.run(appointments.getDoctorApppointments(list));
  // The list starts with the nearest appointment. The first can be joined now, the second is
  // skipped, and the third is too far off to join and can still be moved.
  const [running, , later] = rows;
  if (!running || !later) throw new Error('Frieda has no appointments');

  const line = {
    medication: 'Tea',
    dosage: '1 cup',
    quantity: '3',
    startDate: MONDAY,
    endDate: MONDAY,
    reminder: '',
  };
  await frieda.run(appointments.updateConsultationNote(running.id, 'Rest.'));
  // The same line is sent twice to check that a prescription keeps duplicates, as the comparison
  // further down expects.
  await frieda.run(appointments.updatePrescription(running.id, [line, line]));
  expect(notices.get().toast?.text).toBe('The prescription is saved.');
  const photo = 'data:image/png;base64,iVBORw0KGgo=';
  for (let count = 0; count < 3; count++) {
    // Three uploads fill the patient's side exactly to its limit, so the fourth must be refused.
    await selma.run(appointments.updateAppointmentImage(running.id, 'patient', photo));
  }
  const fourth = await selma.dispatch(appointments.updateAppointmentImage(running.id, 'patient', photo));
  expect(fourth.kind).toBe('refused');
  expect(notices.get().toast?.text).toBe('There are three photos already.');
  const seen = await selma.run(appointments.getAppointment(running.id));
  expect(seen).toMatchObject({ consultation_notes: 'Rest.', prescription: [line, line] });
  // Leaves out the first of three photos. The request sends the two that stay, not the one to
  // delete.
  const rest = seen.appointment_images?.slice(1) ?? [];
  const left = await selma.run(appointments.deleteAppointmentImage(running.id, 'patient', rest));
  expect(left.appointment_images).toEqual(rest);
  // Removing the last photos is tested separately, because an empty list reaches the platform as
  // an empty string.
  expect(
    (await selma.run(appointments.deleteAppointmentImage(running.id, 'patient', []))).appointment_images,
  ).toEqual([]);
  expect(await selma.run(appointments.getAppointmentToken(running.id))).toBe(selma.state().token);
  // This call starts more than a quarter of an hour from now, so no token is given. The reason
  // appears in a dialog, while the refused photo above led to a toast.
  expect(await selma.dispatch(appointments.getAppointmentToken(later.id))).toMatchObject({ kind: 'refused' });
  expect(notices.get().dialogs.at(-1)).toMatchObject({
    title: 'Info',
    message: expect.stringContaining('quarter'),
  });

  const free = (date: string) => selma.run(consultants.getTimeslots(frieda.user.id, date));
  const { appointment_date: oldDate, appointment_time: oldTime } = later;
  // The old time must be taken now, or finding it free after the move would prove nothing.
  expect(await free(oldDate)).not.toContain(oldTime);
  const move = {
    appointment_id: later.id,
    requested_date: MONDAY,
    requested_time: '08:00',
    reason: 'Travel',
  };
  await frieda.run(appointments.addChangeRequest(move));
  // The same request is refused the second time because the first is still pending.
  expect((await frieda.dispatch(appointments.addChangeRequest(move))).kind).toBe('refused');
  const [request] = await selma.run(appointments.getChangeRequests());
  expect(request).toMatchObject({ appointment_date: oldDate, requested_date: MONDAY, first_name: 'Frieda' });
  // Frieda is a party to the appointment, but only the patient can answer. The move stays pending,
  // so Selma can still accept it below.
  expect((await frieda.dispatch(appointments.updateChangeRequest(request?.id ?? 0, 'accepted'))).kind).toBe(
    'refused',
  );
  await selma.run(appointments.updateChangeRequest(request?.id ?? 0, 'accepted'));
  expect(await frieda.run(appointments.getAppointment(later.id))).toMatchObject({
    appointment_date: MONDAY,
    appointment_time: '08:00',
  });
  // Accepting changes the one booking, so its old slot becomes free and the new one is taken.
  expect(await free(oldDate)).toContain(oldTime);
  expect(await free(MONDAY)).not.toContain('08:00');
});

test('a change that the service has stored counts as a success even if the response is lost', async () => {
  const frieda = await open(demoUsers.frieda, 'doctor');
  const day = { startDate: MONDAY, endDate: MONDAY };
  const line = { medication: 'Ginger tea', dosage: 'A cup', quantity: '20', ...day, reminder: '' };
  const move = { appointment_id: 5103, requested_date: MONDAY, requested_time: '08:00', reason: 'Travel' };
  const details = { license_number: 'MD 1', date_of_birth: '1970-05-14', price: '410.00', designation: 'GP' };
  const info = { ...details, about: 'Listens', hospital: '', signature: '', specialties: [1, 2] };
  // The order matters, since all changes run against the same platform. The move has to be
  // requested before it can be withdrawn, and the withdrawal counts on that move having the id 1
  // after a reset.
  const changes: ((dispatch: Dispatch) => Promise<Outcome<unknown>>)[] = [
    appointments.updateConsultationNote(5101, 'Rest'),
    appointments.updatePrescription(5101, [line]),
    appointments.updateAppointmentStatus(5101),
    appointments.addChangeRequest(move),
    appointments.deleteChangeRequest(1, 5103),
    consultants.updateDoctorSchedule(frieda.user.id, readWeek(null)),
    consultants.updateDoctorInfo(frieda.user.id, info),
  ];
  for (const change of changes) {
    // The platform handles the request completely before the error is thrown, so the change is
    // stored although the client sees a broken connection. Only one call is replaced. Further
    // calls by the same operation reach the platform again.
    asked.mockImplementationOnce(async (url, init) => {
      expect((await platform.app.request(url, init)).status).toBe(200);
      throw new TypeError('The connection is cut');
    });
    // Operations report success in one of two forms, and either will do here. A lost response that
    // counted as a failure would already throw in run.
    expect([true, WORKED]).toContain(await frieda.run(change));
  }
});

test('later pages are requested from the telehealth service, with its own token', async () => {
  const selma = await open(demoUsers.selma, 'patient');
  const first = await selma.run(consultants.getDoctors(consultants.doctorsPath('category', 1)));
  expect(first.next).toBeTruthy();
  // Puts a foreign host in front of the next page's path. The request must still go to the
  // configured service, so only the path may be taken over.
  const elsewhere = pagePath(`https://elsewhere.example${first.next?.text}`);
  const second = await selma.run(consultants.getDoctors(elsewhere));
  // Read directly after the second page was requested, because lastCall changes with every fetch.
  const [url, init] = asked.mock.lastCall ?? [];
  expect(url).toContain(new URL(AppConfig.CAREVIA_API_URL).origin);
  expect(init?.headers).toMatchObject({ authorization: `Bearer ${selma.state().auth?.token}` });
  // The store appends later pages of consultants to those it has. For payments, checked below, it
  // holds just the page fetched last.
  expect(selma.state().doctorsList).toEqual([...first.rows, ...second.rows]);

  const frieda = await open(demoUsers.frieda, 'doctor');
  const payments = appointments.paymentsPath(frieda.user.id);
  const month = await frieda.run(appointments.getPayments(payments, '2026-02'));
  const more = await frieda.run(appointments.getPayments(month.next ?? payments, '2026-02'));
  // The total counts the whole month, so the rows of two pages must add up to it.
  expect([...month.rows, ...more.rows]).toHaveLength(month.total);
  expect(frieda.state()).toMatchObject({ isGetMorePaymentsLoading: false, getPaymentsResponse: more });
});

test('nobody can read or change the records of others', async () => {
  const anil = await open(demoUsers.anil, 'patient');
  const { user } = await open(demoUsers.selma, 'patient');
  app.set({ token: 'platform' });
  // Each attempt is aimed at records that Anil has no right to. He is neither a party to
  // appointment 5101 nor Selma's consultant, so the notes and her history are closed to him.
  const tries: ((dispatch: Dispatch) => Promise<Outcome<unknown>>)[] = [
    appointments.getAppointment(5101),
    appointments.getAppointments(appointments.appointmentsPath(user, false)),
    appointments.updateConsultationNote(5101, 'x'),
    booking.getMedicalHistory(user.id),
    consultants.updateDoctorSchedule(1001, readWeek(null)),
    consultants.getDoctorInfo(anil.user.id),
  ];
  // The attempts go through Anil's own store, so they carry his identity although Selma signed in
  // after him.
  for (const attempt of tries) expect((await anil.dispatch(attempt)).kind).toBe('refused');
  // The app state is shared by the whole module and the hooks don't reset it, so the test puts the
  // token back itself.
  app.set({ token: null });
});
