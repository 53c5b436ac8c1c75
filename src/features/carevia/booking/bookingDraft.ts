import type { Doctor } from '../records';

/** Where the details of a booking are kept until it is paid. */
export const bookingDraft = ({ doctor_user_id }: Doctor): string => `booking/${doctor_user_id}`;
