import { StyleSheet } from 'react-native';
import { Picture } from '#/components/media/Picture';
import { Colors } from '#/components/theme';
import type { DirectoryContact } from '../records';

export function ContactPicture({ contact, size }: { contact: DirectoryContact; size: number }) {
  return (
    <Picture
      source={contact.image_name}
      transformation="c_fill,h_180,w_180"
      subject="profile"
      round={size}
      style={styles.picture}
    />
  );
}

const styles = StyleSheet.create({
  picture: { borderWidth: 2, borderColor: Colors.WHITE, backgroundColor: Colors.GREY_1 },
});
