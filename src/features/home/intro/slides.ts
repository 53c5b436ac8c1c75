import Coins from 'lucide-react-native/icons/coins';
import Gift from 'lucide-react-native/icons/gift';
import Inbox from 'lucide-react-native/icons/inbox';
import ScanLine from 'lucide-react-native/icons/scan-line';
import ShoppingBasket from 'lucide-react-native/icons/shopping-basket';
import Stamp from 'lucide-react-native/icons/stamp';
import Ticket from 'lucide-react-native/icons/ticket';
import WalletCards from 'lucide-react-native/icons/wallet-cards';
import type { Icon } from '#/components/IconButton';

export interface Slide {
  key: number;
  image?: Icon;
  image2?: Icon;
  title: string;
  text: string;
}

/** A slide that consists of one picture. */
interface PictureSlide {
  key: number;
  picture: number;
  /** Read aloud by screen readers. */
  label: string;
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

export const mauritianSlides: PictureSlide[] = [
  {
    key: 10,
    picture: require('#/assets/images/intro/shopping.svg'),
    label: 'Shop near you, and pay less with vouchers',
  },
  {
    key: 11,
    picture: require('#/assets/images/intro/loyalty.svg'),
    label: 'Collect loyalty stamps and get rewards',
  },
  {
    key: 12,
    picture: require('#/assets/images/intro/places.svg'),
    label: 'Find places and businesses on the island',
  },
  {
    key: 13,
    picture: require('#/assets/images/intro/messages.svg'),
    label: 'Write to businesses and friends, and hear of gifts',
  },
];
