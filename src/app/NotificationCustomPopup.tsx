import { StyleSheet, View } from 'react-native';
import { Logo } from '#/components/Logo';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import type { MessageBanner } from '#/core/notices/notify';

/** The content of the banner for a chat message. */
export function NotificationCustomPopup({ userName, userImageName, message }: MessageBanner) {
  return (
    <View style={styles.card}>
      <View style={styles.header}>
        <Logo name="velmo" width={20} height={20} />
        <Text style={[styles.line, styles.title]}>New Message</Text>
      </View>
      <View style={styles.body}>
        <Picture source={userImageName} transformation="c_fill,h_100,w_100" version="" round={40} />
        <View style={styles.texts}>
          <Text numberOfLines={1} style={styles.line}>
            {userName}
          </Text>
          <Text numberOfLines={1}>{message}</Text>
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: 5, boxShadow: '3px 3px 6px grey', backgroundColor: Colors.WHITE },
  header: {
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    borderTopLeftRadius: 5,
    borderTopRightRadius: 5,
    backgroundColor: Colors.PRIMARY_COLOR,
  },
  body: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: 12 },
  texts: { flex: 1 },
  line: { ...CommonStyles.heeboMedium, fontSize: 14 },
  title: { color: Colors.WHITE },
});
