import type { Feature } from '../platform';
import { accounts } from './accounts';
import { cards } from './cards';
import { chat } from './chat';
import { checkout } from './checkout';
import { gallery } from './gallery';
import { geo } from './geo';
import { home } from './home';
import { legal } from './legal';
import { markets } from './markets';
import { parking } from './parking';
import { pay } from './pay';
import { places } from './places';
import { profile } from './profile';
import { registration } from './registration';
import { samplePurchases } from './samplePurchases';
import { securityPin } from './securityPin';
import { threeDs } from './threeDs';
import { userSubscriptions } from './userSubscriptions';
import { wallet } from './wallet';

/** In the order in which they are seeded: a feature may build on those above it. */
export const features: Feature[] = [
  accounts,
  registration,
  profile,
  markets,
  places,
  geo,
  wallet,
  securityPin,
  threeDs,
  cards,
  checkout,
  samplePurchases,
  chat,
  home,
  parking,
  pay,
  userSubscriptions,
  legal,
  gallery,
];
