import type { Feature } from '../platform';
import { accounts } from './accounts/accounts';
import { legal } from './accounts/legal';
import { markets } from './accounts/markets';
import { registration } from './accounts/registration';
import { bills } from './bills/bills';
import { carevia } from './carevia/carevia';
import { contacts } from './chat/contacts';
import { groupSpaces } from './chat/groupSpaces';
import { groups } from './chat/groups';
import { inbox } from './chat/inbox';
import { messages } from './chat/messages';
import { notifications } from './chat/notifications';
import { starts } from './chat/starts';
import { cards } from './checkout/cards';
import { checkout } from './checkout/checkout';
import { samplePurchases } from './checkout/samplePurchases';
import { securityPin } from './checkout/securityPin';
import { threeDs } from './checkout/threeDs';
import { directory } from './directory/directory';
import { brochures } from './enquiries/brochures';
import { cab } from './enquiries/cab';
import { quotes } from './enquiries/quotes';
import { feed } from './feed/feed';
import { gallery } from './gallery/gallery';
import { geo } from './home/geo';
import { home } from './home/home';
import { lotto } from './lotto/lotto';
import { marketplace } from './marketplace/marketplace';
import { newListings } from './marketplace/newListings';
import { coins } from './pay/coins';
import { idCards } from './pay/idCards';
import { parking } from './pay/parking';
import { pay } from './pay/pay';
import { maps } from './places/maps';
import { places } from './places/places';
import { subscriptions } from './premium/subscriptions';
import { nextOfKin } from './profile/nextOfKin';
import { profile } from './profile/profile';
import { sos } from './profile/sos';
import { shop } from './shop/shop';
import { campaigns } from './wallet/campaigns';
import { games } from './wallet/games';
import { stampCards } from './wallet/stampCards';
import { vouchers } from './wallet/vouchers';
import { wallet } from './wallet/wallet';

/** Features are seeded in this order, so each may use the state of those above it. */
export const features: Feature[] = [
  accounts,
  registration,
  profile,
  nextOfKin,
  sos,
  markets,
  places,
  maps,
  geo,
  wallet,
  securityPin,
  threeDs,
  cards,
  checkout,
  samplePurchases,
  starts,
  contacts,
  inbox,
  notifications,
  groupSpaces,
  home,
  parking,
  pay,
  vouchers,
  stampCards,
  campaigns,
  coins,
  idCards,
  games,
  messages,
  groups,
  subscriptions,
  legal,
  gallery,
  bills,
  shop,
  lotto,
  feed,
  directory,
  marketplace,
  newListings,
  brochures,
  quotes,
  cab,
  carevia,
];
