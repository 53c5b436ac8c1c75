import MessageCircle from 'lucide-react-native/icons/message-circle';
import MessagesSquare from 'lucide-react-native/icons/messages-square';
import Share2 from 'lucide-react-native/icons/share-2';
import { ScrollView, StyleSheet, View } from 'react-native';
import { icons } from '#/components/artwork/icons';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import type { Icon } from '#/components/IconButton';
import { LinkedText } from '#/components/LinkedText';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import type { FeedMedia, FeedPost } from '../records';
import { openWeb, type PostActions } from './actions';
import { CoinMark } from './CoinMark';
import { CommentsRow } from './CommentsRow';
import { coverOf } from './MediaGrid';
import { Poster } from './Poster';

interface Props {
  post: FeedPost;
  actions: PostActions;
  onClose: () => void;
}

const PlayMark = icons.videoPlay;

/** Shows a whole post: the full text, and each photo and video at full width. */
export function FeedInfoModal({ post, actions, onClose }: Props) {
  const { data } = post;
  const { detail, media, querlsSum, isBusiness } = data;
  const comment = () => actions.showComments(post);
  const openLink = (url: string) => {
    onClose();
    openWeb(url);
  };
  return (
    <ModalScreen
      visible
      onClose={onClose}
      title=""
      label={data.title || data.posterName}
      background="#f6f6f6"
    >
      <ScrollView>
        <View style={styles.block}>
          <Poster post={data} onMore={() => actions.report(post)} />
          {detail !== '' && <LinkedText text={detail} onLink={openLink} style={styles.text} />}
          <View style={styles.actions}>
            <View style={styles.mark}>
              <CoinMark post={post} onPress={() => actions.mark(post)} />
              <Touchable onPress={() => actions.showLikers(post)} style={styles.action}>
                <Text style={styles.label}>{`${querlsSum} Querls`}</Text>
              </Touchable>
            </View>
            <Action icon={MessageCircle} label="Comment" onPress={comment} />
            <Action icon={Share2} label="Share" onPress={() => actions.share(post)} />
            {isBusiness && <Action icon={MessagesSquare} label="Chat" onPress={() => actions.chat(post)} />}
          </View>
          <CommentsRow post={data} onPress={comment} />
        </View>
        {media.map((item, position) => (
          <Medium
            // biome-ignore lint/suspicious/noArrayIndexKey: a post may contain the same photo twice
            key={position}
            item={item}
            label={`${item.type === 'IMAGE' ? 'Photo' : 'Video'} ${position + 1} of ${media.length}`}
            onPress={() => actions.view(post, position)}
          />
        ))}
      </ScrollView>
    </ModalScreen>
  );
}

function Action({ icon: Drawing, label, onPress }: { icon: Icon; label: string; onPress: () => void }) {
  return (
    <Touchable onPress={onPress} style={[styles.action, styles.tall]}>
      <Drawing size={22} color={Colors.GREY_3} />
      <Text style={styles.label}>{label}</Text>
    </Touchable>
  );
}

function Medium({ item, label, onPress }: { item: FeedMedia; label: string; onPress: () => void }) {
  const isPhoto = item.type === 'IMAGE';
  return (
    <Touchable aria-label={label} onPress={onPress} style={styles.medium}>
      <Picture
        source={isPhoto && item.name ? item.name : coverOf(item)}
        transformation="w_auto,q_auto"
        fit={isPhoto ? 'cover' : 'contain'}
        subject={isPhoto ? 'listing' : undefined}
        style={[styles.picture, !isPhoto && styles.video]}
      />
      {!isPhoto && (
        <View style={styles.over}>
          <PlayMark size={60} color={Colors.WHITE} />
        </View>
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  block: { marginBottom: 10, backgroundColor: Colors.WHITE },
  text: { paddingHorizontal: 12, paddingBottom: 12, fontSize: 15, lineHeight: 22 },
  actions: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 8,
  },
  mark: { flexDirection: 'row', alignItems: 'center' },
  action: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: 4 },
  tall: { minWidth: 44, flexDirection: 'column', justifyContent: 'center', gap: 2, paddingVertical: 6 },
  label: { ...CommonStyles.heeboMedium, fontSize: 13, color: Colors.GREY_3 },
  medium: { height: 400, marginBottom: 10 },
  picture: { flex: 1 },
  video: { backgroundColor: Colors.BLACK },
  over: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
