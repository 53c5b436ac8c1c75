import BriefcaseBusiness from 'lucide-react-native/icons/briefcase-business';
import Coins from 'lucide-react-native/icons/coins';
import Gift from 'lucide-react-native/icons/gift';
import HandHeart from 'lucide-react-native/icons/hand-heart';
import Inbox from 'lucide-react-native/icons/inbox';
import MapPinned from 'lucide-react-native/icons/map-pinned';
import ScanLine from 'lucide-react-native/icons/scan-line';
import ShoppingBasket from 'lucide-react-native/icons/shopping-basket';
import ShoppingCart from 'lucide-react-native/icons/shopping-cart';
import Stamp from 'lucide-react-native/icons/stamp';
import Ticket from 'lucide-react-native/icons/ticket';
import WalletCards from 'lucide-react-native/icons/wallet-cards';
import type { Icon } from '#/components/IconButton';

export interface Slide {
  key: number;
  image?: Icon;
  image2?: Icon;
  title?: string;
  text?: string;
}

export const namibianSlides: Slide[] = [
  {
    key: 1,
    title: 'Welcome to Orvan App',
    text: 'Orvan bringing you convenience at your fingertips !',
  },
  {
    key: 2,
    image: ShoppingBasket,
    title: 'Buy',
    text: 'Buy Airtime + Electricity + DStv +\nPrepaid water. You always get\nQuerl$ Rewards + a free\nRubgems when you buy\nwith Quenzo.',
  },
  {
    key: 3,
    image: Coins,
    title: 'Querl$ Rewards',
    text: 'Collect Querl$ (cashback) from\nparticipating Orvan Sites; &\nliterally, each time you buy or pay \nwith the Orvan APP.',
  },
  {
    key: 4,
    image: ScanLine,
    image2: WalletCards,
    title: 'Scan & Pay',
    text: 'Conveniently pay Orvan sites by\nscanning the Orvan Site QR code\nat participating businesses.\nTap the QR-scanner or Pay\nbuttons to engage.',
  },
  {
    key: 5,
    image: Gift,
    title: 'Win',
    text: 'Scratch & Spin for prizes with\nLucktide once a day, or each\ntime you buy or pay. Do yourself\na favour and try your luck with\nLucktide every day!',
  },
  {
    key: 6,
    image: Ticket,
    title: 'Vouchers',
    text: 'Grab or Gift Vouchers @ Great\nRates & Great Deals! Vouchers\nare grabbed and paid for with\nyour bank card and redeemed\nusing the QR-scanner or Pay\nbuttons.',
  },
  {
    key: 7,
    image: Stamp,
    title: 'Loyalty',
    text: 'Collect Orvan Loyalty Badges\nfrom participating Orvan Sites.\nScan the instore Loyalty-QR from\na participating Orvan or get\nyour OrvanBadge scanned to\ncollect a badge.',
  },
  {
    key: 9,
    image: Inbox,
    title: 'Inbox',
    text: 'Watch your inbox for\nnotifications on great deals,\nweekly specials and generally\ninteresting stuff!',
  },
];

/** Pictures alone. */
export const mauritianSlides: Slide[] = [
  { key: 10, image: ShoppingCart, image2: Ticket },
  { key: 11, image: Stamp, image2: HandHeart },
  { key: 12, image: MapPinned, image2: BriefcaseBusiness },
  { key: 13, image: Inbox, image2: Gift },
];
