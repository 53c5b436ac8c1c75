import { useRef, useState } from 'react';
import { reloadChanged } from '#/core/data/changes';
import { useDispatch } from '#/core/data/store';
import { clearDraft } from '#/core/forms/draft';
import { useSubmit } from '#/core/forms/useSubmit';
import { router } from '#/core/navigation/router';
import { useReturn } from '#/core/navigation/useReturn';
import { useStillHere } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import type { PaymentAttempt } from '#/core/storage/storage';
import { session } from '#/core/user/session';
import { withTimeout } from '#/core/withTimeout';
import { checkFirstText, PaymentAttempts } from '#/features/checkout';
import { writeStart } from '../appointmentTimes';
import { paymentAddress } from '../paymentAddress';
import type { BookingSceneParams, CareviaPaymentMethod } from '../records';
import { findBooking } from '../requests/appointments';
import { useMember } from '../useMember';
import { bookingDraft } from './bookingDraft';

const PROCESSING =
  'We are already processing your appointment, you will receive a notification and SMS once it was successfully created';
const FAILED = 'Payment failed, please try again';
const place = 'your appointments';
const UNSURE = `Your payment may have gone through. ${checkFirstText(place)}`;

/** The delay of the final message in milliseconds, so that the home scene appears first. */
const TOLD_AFTER = 500;
/** How long the user waits for the check of the appointments, in milliseconds. */
const PATIENCE = 5000;
/** While a payment may still succeed, the appointments are checked every 10 seconds for 10 minutes. */
const EVERY = 10_000;
const TURNS = 60;

const pause = (time: number) => new Promise<void>(resolve => setTimeout(resolve, time));

/**
 * Pays a booking only once. The payment page may report no outcome, since browsers can't always read its
 * title and users may close it early. Then the patient's appointments show whether the payment has worked.
 * This check continues after the user has left the scene.
 */
export function useBookingPayment(booking: BookingSceneParams) {
  const dispatch = useDispatch();
  const patient = useMember();
  const isStillHere = useStillHere();
  const [attempts] = useState(
    () => new PaymentAttempts(`consultation ${booking.doctor.doctor_user_id}`, place),
  );
  const [page, setPage] = useState<{ url: string; attempt: PaymentAttempt } | null>(null);
  const unsettled = useRef(new Set<PaymentAttempt>());

  const start = writeStart({ appointment_date: booking.date, appointment_time: booking.time });
  /** Adds the appointment to messages that appear after the user has left the scene. */
  const named = (text: string) => (isStillHere() ? text : `${start}\n${text}`);
  const booked = `Your payment has gone through, and your appointment is booked: ${start}.`;

  const finish = (attempt: PaymentAttempt, text: string) => {
    if (attempts.isPaid) return;
    attempts.end(attempt, true);
    unsettled.current.clear();
    clearDraft(bookingDraft(booking.doctor));
    setPage(null);
    if (isStillHere()) router.popTo('careviaHome');
    dispatch(reloadChanged(['appointments']));
    setTimeout(() => void notify.alert('Info', text), TOLD_AFTER);
  };
  // If the booking was paid while another scene was on top, nothing is left to do here.
  useReturn(() => {
    if (attempts.isPaid) router.popTo('careviaHome');
  });

  const isBooked = () => dispatch(findBooking(patient, booking));

  const watch = async (attempt: PaymentAttempt) => {
    const { number } = session;
    for (let turn = 0; turn < TURNS; turn += 1) {
      await pause(EVERY);
      if (!unsettled.current.has(attempt) || session.number !== number) return;
      if (await isBooked()) return finish(attempt, booked);
    }
  };

  const [pay] = useSubmit(async (method: CareviaPaymentMethod) => {
    // While `askToPayAgain` waits for the user's reply, an earlier payment may succeed and close this scene.
    if (!(await attempts.askToPayAgain()) || !isStillHere()) return;
    const attempt = await attempts.begin();
    if (!attempt) return;
    unsettled.current.add(attempt);
    setPage({ url: paymentAddress(method, booking, patient.id), attempt });
    watch(attempt);
  });

  /** Ends a payment. `hasSucceeded` is null if the user closed the page before it reported an outcome. */
  const [end, isEnding] = useSubmit(async (hasSucceeded: boolean | null, hasLoaded = true) => {
    if (!page) return;
    const { attempt } = page;
    const { number } = session;
    if (hasSucceeded) return finish(attempt, named(PROCESSING));
    setPage(null);
    if (!hasLoaded) {
      unsettled.current.delete(attempt);
      return attempts.end(attempt, false);
    }
    // The page also reports a failure if an earlier payment has already booked this time.
    if (await withTimeout(isBooked(), PATIENCE)) return finish(attempt, booked);
    // While this check hung, `watch` may have found the appointment.
    if (attempts.isPaid || session.number !== number) return;
    if (hasSucceeded === false) {
      unsettled.current.delete(attempt);
      attempts.end(attempt, false);
      return void notify.alert('Info', named(FAILED));
    }
    notify.alert('Info', named(UNSURE));
  });

  return { url: page?.url, pay, end, isEnding };
}
