import { useSlice } from '#/core/store';
import type { CareviaUser } from './records';

const nobody: CareviaUser = { id: '', type: 'patient', first_name: '', last_name: '', is_verified: false };

/** Whoever is signed in to the telehealth service. What is asked for nobody is refused, and says what to do. */
export const useMember = (): CareviaUser => useSlice('carevia').auth?.user ?? nobody;
