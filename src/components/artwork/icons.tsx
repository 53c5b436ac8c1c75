import Award from 'lucide-react-native/icons/award';
import CirclePlay from 'lucide-react-native/icons/circle-play';
import Gavel from 'lucide-react-native/icons/gavel';
import Heart from 'lucide-react-native/icons/heart';
import Navigation from 'lucide-react-native/icons/navigation';
import Tags from 'lucide-react-native/icons/tags';
import Ticket from 'lucide-react-native/icons/ticket';
import type { Icon } from '../IconButton';
import { PremiumShield } from './PremiumShield';

const FilledHeart: Icon = props => <Heart {...props} fill={props.color} />;

/** One picture for one thing, whichever feature shows it. */
export const icons = {
  directions: Navigation,
  tags: Tags,
  featured: Award,
  favorite: FilledHeart,
  unfavorite: Heart,
  videoPlay: CirclePlay,
  raffle: Ticket,
  auction: Gavel,
  premium: PremiumShield,
} satisfies Record<string, Icon>;
