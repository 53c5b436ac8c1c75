import Ellipsis from 'lucide-react-native/icons/ellipsis';
import { StyleSheet, View } from 'react-native';
import { IconButton } from '#/components/IconButton';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { TimeText } from '#/components/TimeText';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { serverTime, timeSince } from '#/core/formats/serverTime';
import type { FeedPostData } from '../records';

/** "5 minutes ago"; empty if the time can't be parsed. */
function ago(time: string, now: number): string {
  const instant = time ? serverTime(time) : null;
  return instant?.isValid() ? timeSince(instant, now) : '';
}

interface Props {
  post: FeedPostData;
  /** Opens the whole post. */
  onOpen?: () => void;
  onMore: () => void;
}

/** The head of a post: author, title, category and time. */
export function Poster({ post, onOpen, onMore }: Props) {
  const { title, categories, posterName, posterImageName, createdAt, isBusiness } = post;
  const name = title || posterName;
  const about = (
    <>
      <Picture
        source={posterImageName}
        transformation="w_auto,q_auto"
        subject={isBusiness ? 'business' : 'profile'}
        round={56}
      />
      <View style={styles.texts}>
        {title !== '' && (
          <Text numberOfLines={1} style={styles.title}>
            {title}
          </Text>
        )}
        {onOpen && categories[0] && (
          <Text numberOfLines={1} style={styles.detail}>
            {categories[0].name}
          </Text>
        )}
        <View style={styles.line}>
          <Text numberOfLines={1} style={[styles.detail, styles.poster]}>
            {posterName}
          </Text>
          <TimeText numberOfLines={1} style={[styles.detail, styles.time]}>
            {now => ago(createdAt, now)}
          </TimeText>
        </View>
      </View>
    </>
  );
  return (
    <View style={styles.row}>
      {onOpen ? (
        <Touchable aria-label={`Open ${name}`} onPress={onOpen} style={styles.about}>
          {about}
        </Touchable>
      ) : (
        <View style={styles.about}>{about}</View>
      )}
      <IconButton icon={Ellipsis} label={`More about ${name}`} color={Colors.GREY_3} onPress={onMore} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingLeft: 12, paddingVertical: 10 },
  about: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1 },
  title: { ...CommonStyles.heeboBold, fontSize: 16 },
  line: { flexDirection: 'row', gap: 6 },
  detail: { fontSize: 13, lineHeight: 18, color: Colors.GREY_3 },
  poster: { flexShrink: 1 },
  time: { flexShrink: 0 },
});
