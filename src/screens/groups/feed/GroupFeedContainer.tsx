/*
 * Resolves the group that a route points to, sets up the navigation header and mounts a feed for
 * it. The feed component connects the list with hooks for errors, real-time updates, visit
 * tracking, linked threads and hints. Two refs, `list` and `feed`, are how those hooks reach the
 * mounted list. Much of the work waits for the first page of posts, which clears a pending retry,
 * opens a linked thread and may then count today's posts and show the hint.
 */
import { useNavigation, useTheme as useNavigationTheme } from '@react-navigation/native';
import { createRef, useEffect, useLayoutEffect, useMemo, useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { SimpleButton } from '@/components/buttons/SimpleButton';
import type { FlatFeedHandle } from '@/components/feeds/FlatFeed';
import { StreamApp } from '@/components/feeds/StreamApp';
import { EmptyPage } from '@/components/states/PageNotice';
import { PictureViewer } from '@/components/images/PictureViewer';
import { GroupFeedList, type GroupFeedListHandle } from '@/components/messageList/GroupFeedList';
import { GroupChatMessageWithReactions } from '@/components/posts/GroupChatMessageWithReactions';
import { getGroupFromId, hasNewPostRestriction, isReadOnly } from '@/lib/groupRules';
import { useAppEvent } from '@/platform/eventBus';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { createStyles, useTheme } from '@/resources/createStyles';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { useImpressions } from '@/services/analytics/useImpressions';
import type { FeedActivity } from '@/services/feeds/types';
import { goTo } from '@/services/navigation/goTo';
import type { GroupFeedParams, PartialGroup } from '@/services/navigation/routeParams';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { useRetries } from '@/services/network/useRetries';
import { member } from '@/services/session/appStore';
import { canWriteInGroup, useActions, useAppSelector, type FeedSort } from '@/store';
import { createGroupCards } from './createGroupCards';
import { editPost } from './editPost';
import { GroupsNavBarTitle } from './GroupsNavBarTitle';
import { createThreadOpener } from './openGroupThread';
import { useGroupFailures } from './useGroupFailures';
import { useGroupRealtime } from './useGroupRealtime';
import { useGroupVisit } from './useGroupVisit';
import { useLinkedThread } from './useLinkedThread';
import { useMentionHint } from './useMentionHint';
import { useTodaysPosts } from './useTodaysPosts';

const { ELEMENT_CLICKED, FEED } = analyticsEvents;

interface Props {
  /**
   * Can be just an id with an empty name until the store has the group, so the name may change
   * while the page is open.
   */
  group: PartialGroup;
  params: GroupFeedParams;
  goBack: () => void;
}

function openComposer(group: PartialGroup): void {
  // If the group isn't in the store, only its id is known. The member then chooses a group in the composer.
  goTo('PostToGroupModal', { selectedGroup: group.name ? group : null });
  // A member without a role or role code is tracked as not being a guide.
  const isGuide = member().permissions.role?.code?.includes('guide') ?? false;
  QVAnalytics.event(FEED.POST_TAPPED, { location: 'Forum', isGuide });
}

function GroupFeed({ group, params, goBack }: Props) {
  const styles = useStyles();
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  const [viewedImage, setViewedImage] = useState('');
  // The initializer runs once, so the refs and `onPinned` stay the same objects for as long as the
  // feed is mounted. Calling createRef directly in the render would make a new, empty ref each
  // time. `onPinned` reads the ref when it is called, so it can exist before the list does.
  const [{ list, feed, onPinned }] = useState(() => {
    const listRef = createRef<GroupFeedListHandle>();
    return {
      list: listRef,
      feed: createRef<FlatFeedHandle>(),
      onPinned: () => listRef.current?.showPinned(),
    };
  });
  // The callbacks keep the group and params of the render in which the name last changed. The id
  // can't go stale in them, because another id remounts this component. Comparing through String
  // accepts both true and 'true' for `isFromNotifications`; undefined and 'false' don't count.
  const { cardProps, onDeleteActivity } = useMemo(
    () =>
      createGroupCards({
        group,
        openThread: createThreadOpener(group, String(params.isFromNotifications) === 'true'),
        openPicture: setViewedImage,
        edit: (post) => editPost(post, group, params.isLive),
        onPinned,
      }),
    // oxlint-disable-next-line react/exhaustive-deps -- only the name may change: it can load later
    [group.name],
  );

  const token = useAppSelector(({ user }) => user.streamToken);
  const sort = useAppSelector(({ util }) => util.forumFeedSort);
  // Either rule is enough to hide the button for new posts. Reactions depend on `canReact`
  // instead.
  const isPostingRestricted = useAppSelector(
    ({ community: { groups } }) =>
      hasNewPostRestriction(groups, group.id) || isReadOnly(groups, group.id),
  );
  const canReact = useAppSelector((state) => canWriteInGroup(state, group.id));
  const { setForumFeedSort } = useActions();
  // One instance serves both the page errors and the real-time listeners. They use different names
  // for their entries, so removing 'page' leaves the entries of the listeners alone.
  const retries = useRetries();
  const trackImpressions = useImpressions();
  const { hint, showHintIfUnseen, dismissHint } = useMentionHint();
  const { todaysPosts, countTodaysPosts, onTodayShown } = useTodaysPosts(group.id);
  const openLinkedThread = useLinkedThread(group, params);
  const failures = useGroupFailures({ group, feed, retries, goBack });
  useGroupVisit(group, params.previousScreen);
  useGroupRealtime({ groupId: group.id, list, feed, onDeleted: onDeleteActivity, retries });

  const { isFocused } = useNavigation();
  // Focus is checked when the event arrives, not when the page renders. A page that is covered by
  // another one therefore keeps its position, even if the post belongs to its group.
  useAppEvent('POST_PUBLISHED', (groupId) => {
    if (groupId === group.id && isFocused()) list.current?.showNewest();
  });

  // The linked post wins over `activityId`: 'p1' and 'p2' give 'p1', while a missing link gives
  // 'p2'. A link to the pinned post gives undefined, even if there is an `activityId`.
  const { deeplinkActivityId: linkedPostId, activityId } = params;
  // A link to the pinned post needs no id: the list starts with this post anyway.
  const initialPostId = linkedPostId === constants.PINNED ? undefined : linkedPostId || activityId;

  // The linked thread has to be handled before the early return, because a link to a post usually
  // sets `initialPostId` too. The steps after the return look at the top of the page and make
  // sense only if the newest posts can be there.
  function onFirstPage(posts: readonly FeedActivity[]) {
    failures.onFirstPage();
    openLinkedThread(posts);
    if (initialPostId) return; // the list doesn't start with the newest posts
    if (sort === 'new') countTodaysPosts(posts, group.pinnedActivityId);
    // An empty group gets no hint, and neither does a page that starts with the member's own post.
    if (posts[0] && posts[0].actor?.id !== member().oauthId) showHintIfUnseen();
  }
  // The choice goes to the store and comes back through the `sort` selector, so it applies to the
  // other groups as well.
  const changeSort = (newSort: FeedSort) => {
    setForumFeedSort(newSort);
    QVAnalytics.event(ELEMENT_CLICKED, {
      ElementType: 'Sort',
      Text: newSort,
      Location: group.name,
    });
  };

  // The rows read some values that aren't part of their post. `extraData` joins these into one
  // string, which compares by value: when `canReact` changes from true to false, the string
  // changes and the rows can update, while a render with equal values leaves it the same.
  return (
    <View style={[styles.page, { paddingBottom: bottom }]}>
      <StreamApp token={token} errorHandler={failures.streamErrorHandler}>
        <GroupFeedList
          ref={list}
          feed={feed}
          groupId={group.id}
          activityId={initialPostId}
          pinnedActivityId={group.pinnedActivityId}
          sortOption={sort}
          onSortChanged={changeSort}
          feedForceRefresh={Boolean(params.feedForceRefresh)}
          onFirstPage={onFirstPage}
          renderPost={({ activity, index, onToggleReaction, onToggleChildReaction }) => (
            <View>
              <GroupChatMessageWithReactions
                {...cardProps}
                activity={activity}
                dividerHeight={constants.FEED_DIVIDER_HEIGHT}
                userCanPostPermission={canReact}
                onToggleReaction={onToggleReaction}
                onToggleChildReaction={onToggleChildReaction}
              />
              {index === 1 && hint}
            </View>
          )}
          extraData={[theme, canReact, hint !== null, group.name].join()}
          empty={<EmptyPage title="It’s quiet here" text="Nobody has written in this forum yet." />}
          today={todaysPosts}
          onTodayBannerShown={onTodayShown}
          onScroll={dismissHint}
          onSeen={trackImpressions}
        />
      </StreamApp>
      {!isPostingRestricted && (
        <SimpleButton
          {...qvTestID(testIds.CREATE_POST)}
          text={strings.labels.createPost}
          onPress={() => openComposer(group)}
          style={styles.create}
        />
      )}
      {viewedImage ? (
        <PictureViewer source={viewedImage} onClose={() => setViewedImage('')} />
      ) : null}
    </View>
  );
}

/** Page with the posts of a group. */
export function GroupFeedContainer({ navigation, route }: ScreenProps<'GroupFeedContainer'>) {
  const params = route.params ?? {};
  // A browser reload only preserves the group's id, not its record.
  const groupParam = typeof params.group === 'object' ? params.group : undefined;
  // The record's id comes first, then the `groupId` that a reload preserves. Without either, the
  // id is empty and nothing is rendered.
  const id = groupParam?.id ?? params.groupId ?? '';
  const storedGroup = useAppSelector(({ community }) => getGroupFromId(id, community.groups));
  // The stored group comes first, so that changes in the store reach the page. The route's record
  // fills in until then, and the last fallback has an empty name, which `openComposer` checks for.
  const group = storedGroup ?? groupParam ?? { id, name: '' };
  const { name, subtitle, image } = group;
  const { card, border } = useNavigationTheme().colors;
  const { top } = useSafeAreaInsets();

  // Runs again only if one of the ids changes, and does nothing once they match. Clearing
  // `openThread` here doesn't cancel the linked thread: useLinkedThread copied the flag into a ref
  // during the first render, before this effect.
  useEffect(() => {
    // Parameters for a browser reload: the group's id, and no `openThread`, so that the linked thread doesn't open a second time.
    if (params.groupId !== id) navigation.setParams({ groupId: id, openThread: undefined });
  }, [navigation, params.groupId, id]);
  // A layout effect sets the header before the screen is painted, and sets it again when the name
  // or image loads. With a top inset of 47 the height is 47 + 64 = 111.
  useLayoutEffect(() => {
    navigation.setOptions({
      title: name,
      headerTitleAlign: 'left',
      // Space for three lines.
      headerStyle: {
        height: top + 64,
        backgroundColor: card,
        borderBottomWidth: 1,
        borderBottomColor: border,
      },
      headerTitle: () => <GroupsNavBarTitle title={name} subtitle={subtitle} image={image} />,
    });
  }, [navigation, name, subtitle, image, top, card, border]);

  // Must stay below the hooks, which React needs to run in the same order in each render.
  if (!id) return null;
  // A link to another group or post mounts a new feed.
  const key = [id, params.deeplinkActivityId, params.activityId].join();
  // Missing parts become empty strings: group 'g1' alone gives 'g1,,' and with the linked post
  // 'p5' it gives 'g1,p5,'. A new key discards the state and refs of the old feed, such as whether
  // its linked thread was opened. The key uses `id`, not `params.groupId`, so the setParams call
  // above doesn't cause a remount.
  return <GroupFeed key={key} group={group} params={params} goBack={navigation.goBack} />;
}

const useStyles = createStyles({
  page: { flex: 1, backgroundColor: '$white' },
  create: { marginVertical: 0, borderRadius: 0 },
});
