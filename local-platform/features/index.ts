import type { Feature } from '../platform';
import { accounts } from './accounts';

/** In the order in which they are seeded: a feature may build on those above it. */
export const features: Feature[] = [accounts];
