import type { Feature } from '../platform';
import { accounts } from './accounts';
import { geo } from './geo';
import { home } from './home';
import { legal } from './legal';
import { marketChoice } from './markets';
import { places } from './places';
import { profile } from './profile';
import { registration } from './registration';

/** In the order in which they are seeded: a feature may build on those above it. */
export const features: Feature[] = [accounts, registration, profile, marketChoice, places, geo, home, legal];
