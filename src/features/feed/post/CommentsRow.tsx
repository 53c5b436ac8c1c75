import { StyleSheet } from 'react-native';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { useApp } from '#/core/user/appContext';
import type { FeedPostData } from '../records';

interface Props {
  post: FeedPostData;
  onPress: () => void;
}

/** The number of comments with a link to them; hidden if there are none. */
export function CommentsRow({ post: { title, posterName, commentsSum }, onPress }: Props) {
  const { color_main_hex } = useApp().business;
  if (commentsSum <= 0) return null;
  return (
    <Touchable aria-label={`View comments on ${title || posterName}`} onPress={onPress} style={styles.row}>
      <Text style={styles.count}>{`${commentsSum} COMMENTS`}</Text>
      <Text style={[styles.view, { color: color_main_hex }]}>VIEW COMMENTS</Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 12,
    borderTopWidth: 1,
    borderTopColor: Colors.GREY_1,
  },
  count: { fontSize: 14, color: Colors.GREY_3 },
  view: { ...CommonStyles.heeboMedium, fontSize: 13 },
});
