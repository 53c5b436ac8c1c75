import type { Doctor } from '../records';

/** The draft key of a booking's details, which are kept until the booking is paid. */
export const bookingDraft = ({ doctor_user_id }: Doctor): string => `booking/${doctor_user_id}`;
