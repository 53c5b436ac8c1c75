/*
 * Registers the routes for what happens to an appointment once it exists: listing, payments,
 * joining the call, photos, notes, prescriptions and moving it to another time. Handlers for a
 * single appointment find it through bookingOf, which demands that the user is a party to it, and
 * consultantsBooking narrows this to the consultant. The records live in platform.state.carevia
 * and bookings are changed in place, so later requests see the change. A move is a separate record
 * that refers to its booking by id, and the booking keeps its old time until the patient accepts.
 */
import { sum } from '#/core/formats/money';
import { timesOf } from '#/features/carevia/appointmentTimes';
import { newName } from '../../media';
import type { Feature } from '../../platform';
import { type PlatformRequest, requireOwnId } from '../../request';
import { address, paginate, refuse } from '../../responses';
import type { Member } from './members';
import {
  type Booking,
  consultantOf,
  describeBooking,
  describeMove,
  describePayment,
  isPast,
  type Move,
  memberOfToken,
  nextId,
  roomOf,
  slotsOn,
  startOf,
} from './state';

const auth = { auth: memberOfToken };
const MOST_IMAGES = 3;
/** How long before its start a call can be joined. */
const EARLY = 15 * 60_000;

const partyOf = ({ patient, consultant }: Booking, { id }: Member) => id === patient || id === consultant;

export const appointments: Feature = platform => {
  // Reads the state at each call instead of once at registration, so handlers work on whatever
  // platform.state holds at that moment.
  const service = () => platform.state.carevia;
  const respondWith = (booking: Booking) => ({ data: describeBooking(service(), booking) });

  /** The signed-in user's coming appointments, or the past ones. Those closest to today come first. */
  function ownBookings({ user }: PlatformRequest<Member>, past = false): Booking[] {
    const own = service().bookings.filter(booking => partyOf(booking, user) && isPast(booking) === past);
    // The filter has made a new array, so sorting in place leaves the stored order alone. The
    // factor -1 turns past appointments round: starts on the 1st, 5th and 9th come out as 9th,
    // 5th, 1st.
    return own.sort((one, other) => (startOf(one) - startOf(other)) * (past ? -1 : 1));
  }

  // An unknown id and somebody else's booking get the same 404, so the answer doesn't reveal which
  // of them it was. The id is read from the request only when no second argument is given.
  function bookingOf(request: PlatformRequest<Member>, id = request.number('id')): Booking {
    const booking = service().bookings.find(one => one.id === id);
    if (!booking || !partyOf(booking, request.user)) throw refuse(404, 'There is no such appointment.');
    return booking;
  }

  // An undefined id is handed on, which lets the default in bookingOf apply. The patient of the
  // booking passes that first check and gets the 403 here.
  function consultantsBooking(request: PlatformRequest<Member>, id?: number): Booking {
    const booking = bookingOf(request, id);
    if (booking.consultant !== request.user.id) throw refuse(403, 'Only the consultant can do this.');
    return booking;
  }

  platform.get('/carevia/api/users/:uid/patient_next_appointments', auth, request => {
    requireOwnId(request, 'uid');
    // The nearest appointment comes first in the list, so the first one is the next one. An empty
    // list leads to null, not to a refusal.
    const [next] = ownBookings(request);
    return { data: next ? describeBooking(service(), next) : null };
  });

  // These paths share one handler and differ only in the value of past. Rows are chosen by whether
  // the user is a party to the booking, not by the role in the path.
  for (const [list, past] of [
    ['doctor_next', false],
    ['doctor_upcoming', false],
    ['doctor_past', true],
    ['patient_upcoming', false],
    ['patient_past', true],
  ] as const) {
    platform.get(`/carevia/api/users/:uid/${list}_appointments`, auth, request => {
      requireOwnId(request, 'uid');
      const rows = ownBookings(request, past).map(booking => describeBooking(service(), booking));
      return { data: paginate(rows, request) };
    });
  }

  platform.get('/carevia/api/users/:uid/payments', auth, request => {
    requireOwnId(request, 'uid');
    const month = request.text('month');
    // The month is compared as a prefix, so '2026-03' matches only if paid.at begins with the year
    // and month. The same layout lets a plain text comparison put the newest payment first.
    const paid = service()
      .bookings.filter(({ consultant, paid }) => consultant === request.user.id && paid.at.startsWith(month))
      .sort((one, other) => other.paid.at.localeCompare(one.paid.at));
    const rows = paid.map(booking => describePayment(service(), booking));
    // The sum is taken before paginate cuts the rows, so it covers the whole month on whichever
    // page is asked for.
    return {
      data: { sum: sum(paid.map(({ paid }) => paid.amount)).toFixed(2), payments: paginate(rows, request) },
    };
  });

  platform.get('/carevia/api/appointments/:id', auth, request => respondWith(bookingOf(request)));

  platform.get('/carevia/api/appointments/:id/token', auth, request => {
    const booking = bookingOf(request);
    const { start, isOver } = timesOf(booking);
    if (isOver) throw refuse(200, 'This appointment is over.');
    // A call that starts at 09:30 can be joined from 09:15 on, that moment included. Both refusals
    // in this handler pass 200 instead of a 4xx status, and the client has to recognise them as
    // refusals all the same.
    if (start.valueOf() - EARLY > Date.now()) {
      throw refuse(200, 'You can join the call a quarter of an hour before it starts.');
    }
    const token = newName();
    // Every request stores a new token for the booking's room and leaves the earlier ones in the
    // map.
    service().roomTokens.set(token, roomOf(booking));
    return { data: token };
  });

  for (const side of ['patient', 'doctor'] as const) {
    // Being a party to the booking is not enough for photos. The type of the user must also match
    // the side in the path.
    const bookingOfSide = (request: PlatformRequest<Member>) => {
      const booking = bookingOf(request);
      if (request.user.type !== side) throw refuse(403, 'These are the photos of the other side.');
      return booking;
    };
    const path = `/carevia/api/appointments/:id/${side}image` as const;

    // The checks come before keepFile, so a refused picture is not kept. With two photos a third
    // is accepted, and with three the next is refused.
    platform.post(path, auth, request => {
      const booking = bookingOfSide(request);
      const image = request.text('image');
      if (!image.startsWith('data:image/')) throw refuse(422, 'This is no picture.');
      if (booking.images[side].length >= MOST_IMAGES) throw refuse(422, 'There are three photos already.');
      booking.images[side].push(address(`/cdn/image/upload/v1/${platform.keepFile(image)}`));
      return respondWith(booking);
    });

    // The body lists the photos to keep, not those to delete. Because the stored list is filtered
    // by it, an unknown address adds nothing and the order stays. An empty string spreads into
    // nothing, which clears this side.
    platform.put(path, auth, request => {
      const booking = bookingOfSide(request);
      const { images } = request.body;
      // The application sends "" instead of an empty list.
      if (images !== '' && !Array.isArray(images)) throw refuse(422, 'The images field is required.');
      // Compare paths only: the host in an address depends on how the caller reaches this server.
      const remaining = new Set([...images].map(url => new URL(String(url)).pathname));
      booking.images[side] = booking.images[side].filter(url => remaining.has(new URL(url).pathname));
      return respondWith(booking);
    });
  }

  platform.put('/carevia/api/appointments/:id/edit_status', auth, request => {
    const booking = consultantsBooking(request);
    if (request.text('status') !== 'completed') throw refuse(422, 'There is no such status.');
    booking.status = 'completed';
    return { message: 'The appointment is completed.' };
  });

  platform.put('/carevia/api/appointments/:id/edit_consultation', auth, request => {
    consultantsBooking(request).consultation_notes = request.text('consultation_notes', '').trim();
    return { message: 'Your notes are saved.' };
  });

  platform.put('/carevia/api/appointments/:id/edit_prescription', auth, request => {
    consultantsBooking(request).prescription = request.text('prescription');
    return { message: 'The prescription is saved.' };
  });

  const findMove = (test: (move: Move) => boolean): Move => {
    const move = service().moves.find(test);
    if (!move) throw refuse(404, 'There is no such request.');
    return move;
  };

  // Throws instead of returning a result, so callers must run it before they change any record.
  const refuseTaken = ({ consultant }: Booking, date: string, time: string) => {
    const free = slotsOn(service(), consultantOf(service(), consultant), date);
    if (!free.includes(time)) throw refuse(422, 'This time is taken.');
  };

  platform.get('/carevia/api/changerequests', auth, request => {
    const own = service().bookings.filter(({ patient }) => patient === request.user.id);
    const open = service().moves.filter(
      ({ booking, status }) => status === 'pending' && own.some(({ id }) => id === booking),
    );
    return { data: open.map(move => describeMove(service(), move)) };
  });

  // The id here belongs to an appointment, while the routes that withdraw or answer a request take
  // the id of the move. The move added last is returned whatever its status, so an answered one
  // shows up too.
  platform.get('/carevia/api/changerequests/:id', auth, request => {
    const booking = bookingOf(request);
    const last = service().moves.findLast(move => move.booking === booking.id);
    return { data: last ? describeMove(service(), last) : null };
  });

  // A booking has at most one pending move. All checks come before the push, so a refusal leaves
  // the list as it was.
  platform.post('/carevia/api/changerequests', auth, request => {
    const booking = consultantsBooking(request, request.number('appointment_id'));
    const { moves } = service();
    if (moves.some(move => move.booking === booking.id && move.status === 'pending')) {
      throw refuse(422, 'Your last request has not been answered yet.');
    }
    const [requested_date, requested_time] = [request.text('requested_date'), request.text('requested_time')];
    if (timesOf(booking).isStarted) throw refuse(422, 'This appointment has begun.');
    refuseTaken(booking, requested_date, requested_time);
    const reason = request.text('reason', '');
    const id = nextId(moves);
    moves.push({ id, booking: booking.id, status: 'pending', requested_date, requested_time, reason });
    return { message: 'We have asked your patient.' };
  });

  platform.delete('/carevia/api/changerequests/:id', auth, request => {
    const move = findMove(({ id, status }) => id === request.number('id') && status === 'pending');
    consultantsBooking(request, move.booking);
    // This replaces the array instead of changing it, so a reference to the earlier moves goes
    // stale here.
    service().moves = service().moves.filter(one => one !== move);
    return { message: 'Your request is withdrawn.' };
  });

  platform.put('/carevia/api/changerequests/:id/status', auth, request => {
    const move = findMove(({ id, status }) => id === request.number('id') && status === 'pending');
    const booking = bookingOf(request, move.booking);
    if (booking.patient !== request.user.id) throw refuse(403, 'Only the patient can answer this.');
    const status = request.text('status');
    if (status !== 'accepted' && status !== 'rejected') throw refuse(422, 'There is no such answer.');
    if (status === 'accepted') {
      // The time was free when the consultant asked, but may have been booked since. If this
      // throws, the booking keeps its time and the move stays pending.
      refuseTaken(booking, move.requested_date, move.requested_time);
      booking.appointment_date = move.requested_date;
      booking.appointment_time = move.requested_time;
    }
    move.status = status;
    return {
      message: status === 'accepted' ? 'Your appointment is moved.' : 'Your appointment stays as it was.',
    };
  });
};
