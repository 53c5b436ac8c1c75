/*
 * Keeps medical histories and takes the payment that creates a booking. The payment methods route
 * hands out the addresses of the payment pages. A page opened with GET shows the order and its
 * form posts it back, and both handlers read the order through orderOf. Only a POST with the
 * outcome "paid" for a free slot stores a booking. That booking also gives the consultant access
 * to the patient's history.
 */
import { html } from 'hono/html';
import { answersOf, withAnswers } from '#/features/carevia/medicalHistory';
import { readHistory } from '#/features/carevia/readRecords';
import { page } from '../../pages';
import type { Feature } from '../../platform';
import type { PlatformRequest } from '../../request';
import { address, refuse } from '../../responses';
import { wallClock } from '../../wallClock';
import type { Member } from './members';
import { CURRENCY, consultantOf, memberOf, memberOfToken, nextId, questions, slotsOn } from './state';

const auth = { auth: memberOfToken };

export const booking: Feature = platform => {
  // Members without a stored history get the plain questions, so callers don't have to deal with a
  // missing entry.
  const historyOf = (id: number) => platform.state.carevia.histories.get(id) ?? questions;

  /** Patients may read their own medical history, and consultants that of their patients. */
  function patientOf(request: PlatformRequest<Member>): number {
    const id = request.number('uid');
    const isTheirs = platform.state.carevia.bookings.some(
      ({ patient, consultant }) => patient === id && consultant === request.user.id,
    );
    if (id !== request.user.id && !isTheirs) throw refuse(403, 'This belongs to somebody else.');
    return id;
  }

  platform.get('/carevia/api/users/:uid/patient', auth, request => ({
    data: { medical_history: JSON.stringify(historyOf(patientOf(request))) },
  }));

  platform.put('/carevia/api/users/:uid/patient', auth, request => {
    const id = patientOf(request);
    // patientOf also lets the patient's consultants through, which is enough for reading but not
    // for writing.
    if (id !== request.user.id) throw refuse(403, 'Only patients change their history.');
    const given = answersOf(readHistory(request.text('medical_history')));
    // The answers go into the history held here, so what is stored starts from the platform's own
    // questions and not from the text that was sent.
    platform.state.carevia.histories.set(id, withAnswers(historyOf(id), given));
    return { message: 'Your medical history is saved.' };
  });

  platform.get('/carevia/api/paymentmethods', auth, () => ({
    data: ['card', 'transfer'].map(kind => ({
      image_url: address(`/cdn/image/upload/v1/cards-${kind}`),
      new_redirect_url: address(`/carevia/pay/${kind}`),
    })),
  }));

  /** The address says who books whom and when. It could be forged, so the price isn't read from it. */
  function orderOf(request: PlatformRequest) {
    const { carevia } = platform.state;
    const consultant = consultantOf(carevia, request.number('doctor_user_id'));
    const patient = memberOf(carevia, request.number('patient_user_id'));
    const [date, time] = [request.text('appointment_date'), request.text('appointment_time')];
    return { consultant, patient, date, time, isFree: slotsOn(carevia, consultant, date).includes(time) };
  }

  // Showing the page reserves nothing. The form has no action, so the browser posts to the address
  // it was loaded from, and the order in the query reaches the POST handler.
  platform.get('/carevia/pay/:kind', { auth: false }, request => {
    const { consultant, date, time, isFree } = orderOf(request);
    if (!isFree) return page('payment-failed', html`<p>This time is taken.</p>`);
    const { first_name, last_name } = consultant.user;
    return page(
      'Pay your consultation',
      html`
        <p>${first_name} ${last_name}, ${date} at ${time}</p>
        <p><strong>${CURRENCY} ${consultant.price.toFixed(2)}</strong></p>
        <form method="post">
          <button name="outcome" value="paid">Pay</button>
          <button name="outcome" value="declined">Decline</button>
        </form>`,
    );
  });

  platform.post('/carevia/pay/:kind', { auth: false }, request => {
    const { consultant, patient, date, time, isFree } = orderOf(request);
    // The slot may have gone since the page was shown, so it is checked again. A second payment
    // for the same order ends here too, because the first one took the slot.
    if (!isFree || request.text('outcome') !== 'paid') {
      return page('payment-failed', html`<p>Nothing was charged.</p>`);
    }
    const { bookings } = platform.state.carevia;
    // The amount is the consultant's price at this moment, so a later change of price leaves
    // earlier payments as they were.
    bookings.push({
      id: nextId(bookings),
      patient: patient.id,
      consultant: consultant.user.id,
      appointment_date: date,
      appointment_time: time,
      status: 'pending',
      patient_name: request.text('patient_name'),
      comments: request.text('comments', ''),
      consultation_notes: '',
      prescription: '',
      images: { patient: [], doctor: [] },
      paid: { at: wallClock(Date.now()), amount: consultant.price },
    });
    return page('payment-success', html`<p>Thank you.</p>`);
  });
};
