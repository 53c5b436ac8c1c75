import { type ReactNode, useState } from 'react';
import { ActionSheet } from '#/components/dialogs/ActionSheet';
import { MediaViewer } from '#/components/media/MediaViewer';
import { reloadChanged } from '#/core/data/changes';
import { useDispatch } from '#/core/data/store';
import { useRemoteToggle } from '#/core/forms/useRemoteToggle';
import { useSubmit } from '#/core/forms/useSubmit';
import { router } from '#/core/navigation/router';
import { useStillOpen } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import { AppConfig } from '#/core/platform/config';
import { textOf } from '#/core/platform/read';
import { useLatest } from '#/core/useLatest';
import { useApp } from '#/core/user/appContext';
import { READ_TIMEOUT } from '#/core/withTimeout';
import { share } from '#/device/share';
import { type ChatTarget, CreateChatComponent } from '#/features/inbox';
import { CommentModal } from '../comments/CommentModal';
import type { FeedPost, FeedPostData } from '../records';
import { toggleMark } from '../requests/posts';
import { reportFeed } from '../slices/feed';
import type { PostActions } from './actions';
import { type PostChange, withComments, withMark } from './changes';
import { FeedInfoModal } from './FeedInfoModal';
import { LikeModal } from './LikeModal';

interface Shown {
  what: 'likers' | 'comments' | 'media' | 'report' | 'chat';
  post: FeedPost;
  position?: number;
}

interface Feed {
  appId: number | string;
  posts: FeedPost[];
  change: (change: (posts: FeedPost[]) => FeedPost[]) => void;
}

/** A business can be contacted even if its post has no chat channel. */
const chatTarget = ({ chatChannelId, chatChannelType, businessId }: FeedPostData): ChatTarget | undefined => {
  if (chatChannelId) return { type: chatChannelType || 'CHANNEL_ID', id: chatChannelId };
  if (businessId) return { type: 'BUSINESS_ID', id: businessId };
};

/** Handles all actions on posts, and renders the modals that they open. */
export function usePostActions({ appId, posts, change }: Feed): {
  actions: PostActions;
  isMarking: boolean;
  modals: ReactNode;
} {
  const dispatch = useDispatch();
  const { account, token } = useApp();
  /** The post itself, not its index: after a reload the list may contain other posts. */
  const [opened, setOpened] = useState<FeedPost | null>(null);
  const [shown, setShown] = useState<Shown | null>(null);
  const close = () => setShown(null);

  const changePost = (id: number, next: PostChange) => {
    const changed = (post: FeedPost) => (post.id === id ? next(post) : post);
    change(rows => rows.map(changed));
    setOpened(post => post && changed(post));
  };

  const held = useLatest(posts);
  const isStillOpen = useStillOpen();
  const [mark, isMarking] = useRemoteToggle<FeedPost>({
    name: 'posts',
    isOn: ({ data }) => data.hasQuerld,
    async toggle({ id }) {
      const outcome = await dispatch(toggleMark(id, appId, token));
      if (outcome.kind === 'ok') changePost(outcome.data.id, withMark(outcome.data.hasQuerld));
      // If the user has left and reopened the feed in the meantime, the new list has to reload.
      if (!isStillOpen()) await dispatch(reloadChanged(['feed'], READ_TIMEOUT));
      return outcome;
    },
    // There is no request for a single post, so reload the list and look there.
    async readIsOn(post) {
      await dispatch(reloadChanged(['feed'], READ_TIMEOUT));
      const found = held.current.find(({ id }) => id === post.id);
      // The same object means that the list wasn't reloaded.
      return found === post ? undefined : found?.data.hasQuerld;
    },
  });

  const [sendReport] = useSubmit(async ({ id }: FeedPost) => {
    const report = { app_id: appId, feed_id: id, app_name: AppConfig.APP_NAME };
    const outcome = await dispatch(reportFeed(report, token));
    if (outcome.kind === 'ok') notify.toast(textOf(outcome.data.message));
  });

  const showToUser = (what: Shown['what']) => (post: FeedPost) =>
    account ? setShown({ what, post }) : router.open('login');

  const actions: PostActions = {
    open: setOpened,
    mark,
    showLikers: showToUser('likers'),
    showComments: showToUser('comments'),
    view: (post, position) => setShown({ what: 'media', post, position }),
    share: ({ data: { shareLink, detail, title } }) => share({ url: shareLink, message: detail, title }),
    report: post => setShown({ what: 'report', post }),
    chat: showToUser('chat'),
    shop: ({ data: { businessId } }) => router.open('shopProduct', { selectedBusinessId: businessId }),
    answer: survey => router.open('TakeSurvey', { data: survey }),
  };

  const nowOf = (post: FeedPost) => posts.find(({ id }) => id === post.id) ?? post;
  const { what, post } = shown ?? {};
  const modals = (
    <>
      {opened && <FeedInfoModal post={nowOf(opened)} actions={actions} onClose={() => setOpened(null)} />}
      {what === 'likers' && post && <LikeModal postId={post.id} onClose={close} />}
      {what === 'comments' && post && (
        <CommentModal
          postId={post.id}
          appId={appId}
          onCommented={() => changePost(post.id, withComments(nowOf(post).data.commentsSum + 1))}
          onClose={close}
        />
      )}
      {what === 'chat' && post && (
        <CreateChatComponent target={chatTarget(post.data)} chatInfo={post.data} onClose={close} />
      )}
      <MediaViewer
        visible={what === 'media'}
        media={(post?.data.media ?? []).map(({ type, url }) => ({ type, source: url }))}
        start={shown?.position}
        isPlaying
        onClose={close}
      />
      <ActionSheet
        visible={what === 'report'}
        label="Report"
        actions={[{ label: 'Report feed', destructive: true, onPress: () => post && sendReport(post) }]}
        onClose={close}
      />
    </>
  );
  return { actions, isMarking, modals };
}
