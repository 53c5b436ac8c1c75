import Image from 'lucide-react-native/icons/image';
import Store from 'lucide-react-native/icons/store';
import UserRound from 'lucide-react-native/icons/user-round';
import UsersRound from 'lucide-react-native/icons/users-round';
import { StyleSheet } from 'react-native';
import { Colors } from '../theme';

const subjects = { profile: UserRound, business: Store, group: UsersRound, listing: Image };

/** The `fallback` of a `Picture`: what it would show, if there were one. */
export function BlankPicture({ subject }: { subject: keyof typeof subjects }) {
  const Subject = subjects[subject];
  return <Subject size="50%" color={Colors.GREY_2} strokeWidth={1.5} style={styles.subject} />;
}

const styles = StyleSheet.create({ subject: { maxWidth: 64, maxHeight: 64 } });
