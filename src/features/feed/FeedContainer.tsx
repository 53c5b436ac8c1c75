import { useEffect, useState } from 'react';
import { useSearch } from '#/components/fields/useSearch';
import { CollapsingHeader } from '#/components/layout/CollapsingHeader';
import { Header } from '#/components/layout/Header';
import { Screen } from '#/components/layout/Screen';
import { PagedList } from '#/components/lists/PagedList';
import { Colors } from '#/components/theme';
import { useReloadOnChange } from '#/core/data/changes';
import { usePager } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import { useLoad, withRetry } from '#/core/data/useLoad';
import { AppConfig } from '#/core/platform/config';
import { useApp } from '#/core/user/appContext';
import { session } from '#/core/user/session';
import { ALL, FeedTabs } from './FeedTabs';
import { MarkingContext } from './post/CoinMark';
import { PostCard } from './post/PostCard';
import { usePostActions } from './post/usePostActions';
import { CreateButton } from './publish/CreateButton';
import { PostingBand } from './publish/PostingBand';
import { PostModal } from './publish/PostModal';
import type { FeedCategory } from './records';
import { getPosts, searchPosts } from './requests/posts';
import { getCategories, postCategoriesOf } from './slices/feed';

interface FeedContainerProps {
  /** The id of the business whose feed is shown, or the text of a link to a post, such as "id/12". */
  app_id_value?: number | string;
  /** The post to open. */
  feedID?: number;
}

/** The marketplace type of the posts. */
const POSTS = 4;

/** The last known tabs by business id: shown until the new ones are loaded. */
const lastTabs = new Map<string, FeedCategory[]>();
session.whenEnded(() => lastTabs.clear());

/** The feed of posts by people and businesses. */
export function FeedContainer({ app_id_value, feedID }: FeedContainerProps) {
  const dispatch = useDispatch();
  const { account, business, token, selectedLocation } = useApp();
  const [category, setCategory] = useState(ALL);
  const { search: text, clear, button, field } = useSearch();
  const [isWriting, setWriting] = useState(false);

  /** Link text is sent unchanged: the platform then returns the linked post on the first page. */
  const appId = app_id_value || AppConfig.APP_ID;
  /** The business id at the start of the link text; empty if the link contains only a post id. */
  const [ownerId = ''] = /^\d+/.exec(String(app_id_value ?? '')) ?? [];
  const towns = selectedLocation.map(({ id }) => id);

  // Kept in this component, not in the store: another business's feed may be open beneath this scene.
  const tree = useLoad(async () => {
    const outcome = await dispatch(getCategories({ account, token }, ownerId));
    if (outcome.kind === 'ok') lastTabs.set(ownerId, postCategoriesOf(outcome.data));
    return outcome;
  }, ownerId);
  const pager = usePager(
    1,
    page =>
      text
        ? dispatch(
            searchPosts(
              {
                app_id: appId,
                categories: category === ALL ? [] : [category],
                keyword_tags: [],
                location: towns,
                search: text,
              },
              token,
            ),
          )
        : dispatch(
            getPosts(
              // No filter by town if a link names a post: it may be from any town.
              { app_id: appId, category: POSTS, subcategory: category, location: feedID ? null : towns[0] },
              page,
              token,
            ),
          ),
    [appId, category, towns, text].join(' | '),
  );
  const { rows, status, change } = pager;
  const { actions, isMarking, modals } = usePostActions({ appId, posts: rows, change });
  useReloadOnChange(['feed'], pager.refresh);

  /** The linked post that was already searched for. Only the first page is searched. */
  const [followed, setFollowed] = useState<number>();
  const isToFollow = feedID !== followed && status === 'ready';
  useEffect(() => {
    if (!isToFollow) return;
    setFollowed(feedID);
    const linked = rows.find(({ id }) => id === feedID);
    if (linked) actions.open(linked);
  }, [isToFollow, feedID, rows, actions]);

  return (
    <Screen header={null} background={Colors.GROUND}>
      <CollapsingHeader
        title={<Header title="My Feed" plain onBack={null} action={button} />}
        bars={
          <>
            {field}
            <FeedTabs
              categories={tree.data ? postCategoriesOf(tree.data) : (lastTabs.get(ownerId) ?? [])}
              selectedId={category}
              onSelect={id => {
                setCategory(id);
                clear();
              }}
            />
            <PostingBand />
          </>
        }
      >
        <MarkingContext value={isMarking}>
          <PagedList
            pager={withRetry(pager, tree)}
            empty="No feeds found"
            renderRow={post => <PostCard post={post} actions={actions} />}
            button={<CreateButton label="Create a post" onPress={() => setWriting(true)} />}
          />
        </MarkingContext>
      </CollapsingHeader>
      <MarkingContext value={isMarking}>{modals}</MarkingContext>
      {isWriting && <PostModal appId={ownerId || business.id} onClose={() => setWriting(false)} />}
    </Screen>
  );
}
