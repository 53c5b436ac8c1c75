import type { Feature } from '../platform';
import { accounts } from './accounts';
import { chat } from './chat';
import { gallery } from './gallery';
import { geo } from './geo';
import { home } from './home';
import { legal } from './legal';
import { marketChoice } from './markets';
import { places } from './places';
import { profile } from './profile';
import { registration } from './registration';
import { wallet } from './wallet';

/** In the order in which they are seeded: a feature may build on those above it. */
export const features: Feature[] = [
  accounts,
  registration,
  profile,
  marketChoice,
  places,
  geo,
  wallet,
  chat,
  home,
  legal,
  gallery,
];
