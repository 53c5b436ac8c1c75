import Award from 'lucide-react-native/icons/award';
import CirclePlay from 'lucide-react-native/icons/circle-play';
import Gavel from 'lucide-react-native/icons/gavel';
import Heart from 'lucide-react-native/icons/heart';
import Navigation from 'lucide-react-native/icons/navigation';
import Tags from 'lucide-react-native/icons/tags';
import Ticket from 'lucide-react-native/icons/ticket';
import { StyleSheet, View } from 'react-native';
import type { Icon } from '../IconButton';
import { PremiumShield } from './PremiumShield';

const FilledHeart: Icon = props => <Heart {...props} fill={props.color} />;

/** The dark disc keeps the icon readable on any picture. Draw no placeholder below: it would show through. */
const VideoMark: Icon = props => (
  <View style={styles.disc}>
    <CirclePlay {...props} />
  </View>
);

/** Icons that several features use, so that the same thing has the same icon everywhere. */
export const icons = {
  directions: Navigation,
  tags: Tags,
  featured: Award,
  favorite: FilledHeart,
  unfavorite: Heart,
  videoPlay: VideoMark,
  raffle: Ticket,
  auction: Gavel,
  premium: PremiumShield,
} satisfies Record<string, Icon>;

const styles = StyleSheet.create({ disc: { borderRadius: 30, backgroundColor: '#00000080' } });
