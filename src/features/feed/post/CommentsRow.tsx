import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme';
import type { FeedPostData } from '../records';

interface Props {
  post: FeedPostData;
  onPress: () => void;
}

/** How much has been said about a post, once something has. */
export function CommentsRow({ post: { title, posterName, commentsSum }, onPress }: Props) {
  if (commentsSum <= 0) return null;
  return (
    <View style={styles.row}>
      <Text style={styles.count}>{`${commentsSum} COMMENTS`}</Text>
      <Button
        label="VIEW COMMENTS"
        aria-label={`View comments on ${title || posterName}`}
        kind="plain"
        small
        onPress={onPress}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingLeft: 12,
    borderTopWidth: 1,
    borderTopColor: Colors.GREY_1,
  },
  count: { fontSize: 14, color: Colors.GREY_3 },
});
