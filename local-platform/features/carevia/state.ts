/*
 * Holds the data of the telehealth service, fills it with sample records, and turns the records
 * into the answers that clients get. Records refer to each other by member id, and the lookups
 * `memberOf` and `consultantOf` refuse the request when an id leads nowhere. The describing
 * functions resolve these ids and format amounts, so the stored records stay plain. Whether a
 * consultant is listed and which times are free is worked out on each call and not stored.
 */
import { timesOf } from '#/features/carevia/appointmentTimes';
import type { MedicalHistoryField } from '#/features/carevia/records';
import { freeSlots, readWeek } from '#/features/carevia/weeklySchedule';
import type { PlatformState } from '../../platform';
import { refuse } from '../../responses';
import { wallClock } from '../../wallClock';
import { type Consultant, DAY, isMedical, type Member, seedConsultants, seedPatients } from './members';

/**
 * `patient` and `consultant` are member ids. `images` has a list for each role, and `paid.amount`
 * is the price at the time of booking.
 */
export interface Booking {
  id: number;
  patient: number;
  consultant: number;
  appointment_date: string;
  appointment_time: string;
  status: 'pending' | 'completed';
  patient_name: string;
  comments: string;
  consultation_notes: string;
  /** JSON text, stored as it was sent. */
  prescription: string;
  images: Record<Member['type'], string[]>;
  paid: { at: string; amount: number };
}

/**
 * A wish to move a booking to another date and time. `booking` is the id of that booking, whose
 * own date stays the current one.
 */
export interface Move {
  id: number;
  booking: number;
  status: 'pending' | 'accepted' | 'rejected';
  requested_date: string;
  requested_time: string;
  reason: string;
}

/**
 * The `user` of a seeded consultant is the same object as the entry in `members`, so a change to
 * one shows in the other.
 */
export interface Telehealth {
  members: Member[];
  consultants: Consultant[];
  bookings: Booking[];
  moves: Move[];
  /** By the patient's id. Patients without an entry get the standard questions. */
  histories: Map<number, MedicalHistoryField[]>;
  /** Names of video rooms, by the token that opens them. */
  roomTokens: Map<string, string>;
}

/**
 * Adds the field to the platform's state for the type checker only. The value comes from
 * `platform.seed` in carevia.ts.
 */
declare module '../../platform' {
  interface PlatformState {
    carevia: Telehealth;
  }
}

export const CURRENCY = 'ZAR';

const question = (name: string, required: boolean, placeholder: string): MedicalHistoryField => ({
  name,
  required,
  type: 'text',
  answer: null,
  placeholder,
});

export const questions = [
  question('Do you have any allergies?', true, 'Penicillin, nuts ... or none'),
  question('Which medicines do you take?', true, 'Name and dose, or none'),
  question('Earlier operations (year, e.g. 2019)', false, 'None'),
  question('Chronic illnesses in your family', false, 'Diabetes, high blood pressure ...'),
  question('Do you smoke?', false, 'No'),
];

const [MINUTE, HOUR] = [60_000, 3_600_000];

/** Frieda's appointments: one running, one soon, one next week, and those of the last two months. */
function seedBookings(consultants: Consultant[], now: number): Booking[] {
  // Relies on `seedConsultants` returning at least one consultant, with Frieda first.
  const [frieda] = consultants as [Consultant];
  const at = (id: number, time: number, patient = 2001): Booking => {
    const [date = '', clock = ''] = wallClock(time).split(' ');
    // A booking stays pending until two hours after its start, so the one that began 20 minutes
    // ago is still running.
    const isPast = time < now - 2 * HOUR;
    return {
      id,
      patient,
      consultant: frieda.user.id,
      appointment_date: date,
      appointment_time: clock.slice(0, 5),
      status: isPast ? 'completed' : 'pending',
      patient_name: patient === 2001 ? 'Selma Nangolo' : 'A member of the family',
      comments: id % 3 ? '' : 'It began last week and gets worse in the evening.',
      consultation_notes: isPast
        ? 'Rest, plenty of water, and call again if it lasts longer than a week.'
        : '',
      prescription: '',
      images: { patient: [], doctor: [] },
      paid: { at: wallClock(Math.min(time, now) - HOUR), amount: frieda.price },
    };
  };
  // Seven days ahead, at 09:00 UTC whatever the time is now. `setUTCHours` returns the new time as
  // a number.
  const week = new Date(now + 7 * DAY).setUTCHours(9, 0, 0, 0);
  // Ids run from 5040 down to 5001 while the times go back from 1 day to 1 + 39 × 1.7 = 67.3 days.
  // The patients rotate through 2001 to 2007, which are exactly the seeded ones.
  const past = Array.from({ length: 40 }, (_, index) =>
    at(5040 - index, now - (1 + index * 1.7) * DAY, 2001 + (index % 7)),
  );
  return [at(5101, now - 20 * MINUTE), at(5102, now + 3 * HOUR, 2002), at(5103, week), ...past];
}

export function seedTelehealth(): Telehealth {
  // One reading of the clock serves the schedules and the bookings, so both are laid out around
  // the same moment.
  const now = Date.now();
  const consultants = seedConsultants(now);
  return {
    members: [...consultants.map(({ user }) => user), ...seedPatients()],
    consultants,
    bookings: seedBookings(consultants, now),
    moves: [],
    histories: new Map(),
    roomTokens: new Map(),
  };
}

/**
 * One more than the highest id, or 1 for an empty list. With the seeded members, whose highest id
 * is 2007, the next one is 2008.
 */
export const nextId = (rows: { id: number }[]) => Math.max(0, ...rows.map(({ id }) => id)) + 1;

/**
 * Gives undefined for an unknown token and doesn't throw, unlike the two lookups below.
 */
export const memberOfToken = ({ carevia }: PlatformState, token: string) =>
  carevia.members.find(member => member.token === token);

export function memberOf({ members }: Telehealth, id: number): Member {
  const member = members.find(one => one.id === id);
  if (!member) throw refuse(404, 'There is nobody of that number.');
  return member;
}

export function consultantOf({ consultants }: Telehealth, id: number): Consultant {
  const consultant = consultants.find(({ user }) => user.id === id);
  if (!consultant) throw refuse(404, 'There is no such consultant.');
  return consultant;
}

/**
 * Compared with the clock on each call, so a consultant appears once the waiting time is over
 * without anything having to run. Seeded ones have 0 and are listed at once.
 */
export const isListed = ({ verified }: Consultant) => verified <= Date.now();

/** The times of a day at which a consultant is still free. */
export function slotsOn({ bookings }: Telehealth, { user, schedules }: Consultant, date: string): string[] {
  // Only pending bookings occupy a time. The date is compared as text, so it must be written
  // exactly as in `appointment_date`.
  const taken = bookings.filter(
    ({ consultant, appointment_date, status }) =>
      consultant === user.id && appointment_date === date && status === 'pending',
  );
  return freeSlots(
    readWeek(schedules),
    date,
    taken.map(({ appointment_time }) => appointment_time),
  );
}

export const startOf = (booking: Booking) => timesOf(booking).start.valueOf();
export const isPast = (booking: Booking) => timesOf(booking).isOver;

const nameOf = ({ first_name, last_name, photo }: Member) => ({ first_name, last_name, photo });

export function describeMember({ id, type, first_name, last_name, photo, is_verified }: Member) {
  return { id, type, first_name, last_name, photo, is_verified };
}

/**
 * Carries two numbers: Frieda has `id` 1 and `doctor_user_id` 1001. `consultantOf` needs the
 * second one. A price of 350 becomes "350.00" and "ZAR 350.00".
 */
export function describeConsultant(consultant: Consultant) {
  const { user, designation, price, hospital, about } = consultant;
  return {
    id: user.id - 1000,
    doctor_user_id: user.id,
    ...nameOf(user),
    designation,
    price: price.toFixed(2),
    currency: CURRENCY,
    formattedPrice: `${CURRENCY} ${price.toFixed(2)}`,
    hospital,
    about,
    is_doctor: isMedical(consultant),
  };
}

/**
 * An empty list becomes null, not the text "[]".
 */
const listText = (images: string[]) => (images.length ? JSON.stringify(images) : null);
export const roomOf = ({ id }: Booking) => `room-${id}`;
const numberOfBooking = ({ id }: Booking) => `TH${id}`;

/**
 * The ids, images and payment are taken out first, so that `told` doesn't carry them into the
 * answer in raw form. Booking 5101 gets the number TH5101 and the room room-5101. It throws a 404
 * if the consultant or the patient is gone.
 */
export function describeBooking(state: Telehealth, booking: Booking) {
  const { id, patient, consultant, images, paid, ...told } = booking;
  const { user, designation, license_number, signature } = consultantOf(state, consultant);
  return {
    ...told,
    id,
    appointment_number: numberOfBooking(booking),
    room_name: roomOf(booking),
    appointment_images: listText(images.patient),
    doctor_images: listText(images.doctor),
    doctor: { user: describeMember(user), designation, license_number, signature },
    patient: { user: describeMember(memberOf(state, patient)) },
    doctor_user_id: consultant,
  };
}

/**
 * Uses the amount stored with the booking, so a consultant who changes the price later doesn't
 * change old payments.
 */
export function describePayment(state: Telehealth, booking: Booking) {
  return {
    id: booking.id,
    created_at: booking.paid.at,
    currency: CURRENCY,
    total_amount: booking.paid.amount.toFixed(2),
    appointment: {
      appointment_number: numberOfBooking(booking),
      patient: { user: describeMember(memberOf(state, booking.patient)) },
    },
  };
}

/**
 * The cast assumes that the booking of a move still exists, so bookings with moves must not be
 * removed. The answer holds both dates: the requested one from the move and the current one from
 * the booking.
 */
export function describeMove(state: Telehealth, { booking: bookingId, ...move }: Move) {
  const booking = state.bookings.find(({ id }) => id === bookingId) as Booking;
  const { user, designation } = consultantOf(state, booking.consultant);
  const { appointment_date, appointment_time } = booking;
  return {
    ...move,
    appointment_number: numberOfBooking(booking),
    appointment_date,
    appointment_time,
    ...nameOf(user),
    designation,
  };
}
