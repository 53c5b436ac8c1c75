import { Fragment, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { EmptyPage } from '#/components/lists/EmptyList';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { Loaded } from '#/components/waiting/Loaded';
import { reloadChanged, useReloadOnChange } from '#/core/data/changes';
import { withAdvice } from '#/core/data/showFailure';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { useStillOpen } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import { READ_TIMEOUT } from '#/core/withTimeout';
import type { FeedComment } from '../records';
import { addComment, getComments } from '../requests/posts';
import { Discussion, Remark } from './Discussion';

interface Props {
  postId: number;
  appId: number | string;
  onCommented: () => void;
  onClose: () => void;
}

/** Adds a comment, or replaces it if a reload has already added it in the meantime. */
const withNew = (comments: FeedComment[], comment: FeedComment): FeedComment[] => [
  ...comments.filter(({ id }) => id !== comment.id),
  comment,
];

/** The comments on a post, and the replies to each. */
export function CommentModal({ postId, appId, onCommented, onClose }: Props) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const comments = useLoad(() => dispatch(getComments(postId, token)), postId);
  useReloadOnChange(['feed'], comments.reload);
  const isStillOpen = useStillOpen();
  const [openCommentId, setOpenCommentId] = useState<number | null>(null);
  const openComment = comments.data?.find(({ id }) => id === openCommentId);

  async function write(message: string, comment_id?: number) {
    const outcome = await dispatch(addComment(postId, { message, comment_id }, appId, token));
    const isLost = outcome.kind === 'failed';
    // After a lost response the comment may exist, so reload the list. Also reload if the user has closed and
    // reopened the comments in the meantime: that list may have been loaded before this comment existed.
    if (isLost || (outcome.kind === 'ok' && !isStillOpen()))
      await dispatch(reloadChanged(['feed'], READ_TIMEOUT));
    if (isLost)
      notify.alert(
        'Error',
        withAdvice(outcome, 'Your comment may have been sent. Please check before you send it again.'),
      );
    return outcome;
  }

  const comment = async (text: string) => {
    const outcome = await write(text);
    if (outcome.kind !== 'ok') return outcome;
    comments.change(list => withNew(list, outcome.data));
    onCommented();
    return outcome;
  };

  const reply = (above: number) => async (text: string) => {
    const outcome = await write(text, above);
    if (outcome.kind !== 'ok') return outcome;
    comments.change(list =>
      list.map(one => (one.id === above ? { ...one, replies: withNew(one.replies, outcome.data) } : one)),
    );
    return outcome;
  };

  return (
    <>
      <Discussion title="Comments" draft={`comment/${postId}`} send={comment} onClose={onClose}>
        <Loaded record={comments}>
          {list =>
            list.length ? (
              <View role="list">
                {list.map(({ id, userImageName, userName, comment, sub_comments }) => (
                  <Fragment key={id}>
                    <Remark image={userImageName} name={userName} text={comment}>
                      <Touchable
                        aria-label={`Reply to ${userName}`}
                        hitSlop={8}
                        onPress={() => setOpenCommentId(id)}
                        style={styles.reply}
                      >
                        <Text style={styles.label}>REPLY</Text>
                      </Touchable>
                    </Remark>
                    {sub_comments.map(sub => (
                      <Remark
                        key={sub.id}
                        isBelow
                        image={sub.image_name}
                        name={sub.name}
                        text={sub.comment}
                      />
                    ))}
                  </Fragment>
                ))}
              </View>
            ) : (
              <EmptyPage text="No comments found" />
            )
          }
        </Loaded>
      </Discussion>
      {openComment && (
        <Discussion
          title="Replies"
          draft={`reply/${openComment.id}`}
          send={reply(openComment.id)}
          onClose={() => setOpenCommentId(null)}
        >
          {openComment.replies.length ? (
            <View role="list">
              {openComment.replies.map(({ id, userImageName, userName, comment }) => (
                <Remark key={id} isNameWhole image={userImageName} name={userName} text={comment} />
              ))}
            </View>
          ) : (
            <EmptyPage text="No replies found" />
          )}
        </Discussion>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  reply: { alignSelf: 'flex-start', minHeight: 28, justifyContent: 'center' },
  label: { ...CommonStyles.heeboMedium, fontSize: 12, color: Colors.GREY_3 },
});
