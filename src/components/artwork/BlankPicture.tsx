import Image from 'lucide-react-native/icons/image';
import Store from 'lucide-react-native/icons/store';
import UserRound from 'lucide-react-native/icons/user-round';
import UsersRound from 'lucide-react-native/icons/users-round';
import { StyleSheet } from 'react-native';
import { Colors } from '../theme';

const subjects = { profile: UserRound, business: Store, group: UsersRound, listing: Image };

export type Subject = keyof typeof subjects;

/** The placeholder for a missing picture of a person, business, group or listing. */
export function BlankPicture({ subject }: { subject: Subject }) {
  const Drawing = subjects[subject];
  return <Drawing size="50%" color={Colors.GREY_2} strokeWidth={1.5} style={styles.subject} />;
}

const styles = StyleSheet.create({ subject: { maxWidth: 64, maxHeight: 64 } });
