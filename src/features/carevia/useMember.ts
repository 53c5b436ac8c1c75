import { useSlice } from '#/core/data/store';
import type { CareviaUser } from './records';

const nobody: CareviaUser = { id: '', type: 'patient', first_name: '', last_name: '', is_verified: false };

/**
 * The user who is signed in to the telehealth service. Without one, requests are refused with a message that
 * says what to do.
 */
export const useMember = (): CareviaUser => useSlice('carevia').auth?.user ?? nobody;
