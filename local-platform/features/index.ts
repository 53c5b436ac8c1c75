import type { Feature } from '../platform';
import { accounts } from './accounts';
import { geo } from './geo';
import { home } from './home';
import { legal } from './legal';

/** In the order in which they are seeded: a feature may build on those above it. */
export const features: Feature[] = [accounts, geo, home, legal];
