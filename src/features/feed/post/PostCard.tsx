import MessageCircle from 'lucide-react-native/icons/message-circle';
import MessagesSquare from 'lucide-react-native/icons/messages-square';
import Share2 from 'lucide-react-native/icons/share-2';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { FoldedText } from '#/components/FoldedText';
import { IconButton } from '#/components/IconButton';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors } from '#/components/theme';
import { useApp } from '#/core/user/appContext';
import type { FeedPost } from '../records';
import { openWeb, type PostActions } from './actions';
import { CoinMark } from './CoinMark';
import { CommentsRow } from './CommentsRow';
import { MediaGrid } from './MediaGrid';
import { Poster } from './Poster';
import { PremiumStrip, SurveyBanner } from './SurveyBanner';

interface Props {
  post: FeedPost;
  actions: PostActions;
}

/** A post in the list. */
export function PostCard({ post, actions }: Props) {
  const { business } = useApp();
  const { data, business_feed_recognition_id: isRecommended } = post;
  const { survey, media, detail, commentsSum } = data;
  const open = () => actions.open(post);
  return (
    <View
      role="article"
      aria-label={data.title || data.posterName}
      style={[
        styles.card,
        Boolean(isRecommended) && { borderWidth: 5, borderColor: business.color_main_hex },
      ]}
    >
      {survey && <SurveyBanner survey={survey} isEasy={data.hasEasyQuerlSurvey} />}
      <Poster post={data} onOpen={open} onMore={() => actions.report(post)} />
      {detail !== '' && (
        <View style={styles.body}>
          <FoldedText text={detail} lines={2} size={15} onLink={openWeb} onPress={open} />
        </View>
      )}
      {media.length > 0 && <MediaGrid media={media} onOpen={position => actions.view(post, position)} />}
      {survey && (
        <View style={media.length > 0 ? styles.over : styles.strip}>
          <PremiumStrip survey={survey} />
        </View>
      )}
      <View style={styles.actions}>
        <View style={styles.mark}>
          <CoinMark post={post} onPress={() => actions.mark(post)} />
          <Touchable
            aria-label={`${data.querlsSum} Querls`}
            onPress={() => actions.showLikers(post)}
            style={styles.count}
          >
            <Text style={styles.number}>{data.querlsSum}</Text>
          </Touchable>
        </View>
        <Touchable
          aria-label={`Comment, ${commentsSum} so far`}
          onPress={() => actions.showComments(post)}
          style={styles.comments}
        >
          <MessageCircle size={24} color={Colors.GREY_3} />
          <Text style={styles.number}>{commentsSum}</Text>
        </Touchable>
        <IconButton icon={Share2} label="Share" color={Colors.GREY_3} onPress={() => actions.share(post)} />
        {data.isBusiness && (
          <IconButton
            icon={MessagesSquare}
            label={`Chat with ${data.posterName}`}
            color={Colors.GREY_3}
            onPress={() => actions.chat(post)}
          />
        )}
        {data.hasShop && (
          <Button
            label="SHOP"
            aria-label={`Shop at ${data.posterName}`}
            small
            kind="accent"
            onPress={() => actions.shop(post)}
          />
        )}
        {survey && (
          <Button
            label={survey.buttonName}
            kind="primary"
            onPress={() => actions.answer(survey)}
            style={styles.answer}
          />
        )}
      </View>
      <CommentsRow post={data} onPress={() => actions.showComments(post)} />
    </View>
  );
}

const styles = StyleSheet.create({
  card: { marginTop: 5, backgroundColor: Colors.WHITE },
  body: { paddingHorizontal: 12, paddingBottom: 10 },
  strip: { marginTop: 8, marginBottom: 10 },
  // Overlaps only the bottom of the pictures, so that they can still be pressed.
  over: { marginTop: -36, marginBottom: 4 },
  actions: {
    minHeight: 52,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 8,
    paddingVertical: 4,
  },
  mark: { flexDirection: 'row', alignItems: 'center' },
  count: { minWidth: 44, minHeight: 44, justifyContent: 'center', paddingLeft: 2 },
  comments: { minWidth: 44, minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 6 },
  number: { fontSize: 14, color: Colors.GREY_3 },
  // Wraps onto a line of its own if the row is too narrow.
  answer: { minWidth: 135, marginLeft: 'auto' },
});
