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
import { getGroupFromId, hasNewPostRestriction } from '@/lib/groupRules';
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
import type { GroupFeedParams, KnownGroup } from '@/services/navigation/routeParams';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { useRetries } from '@/services/network/useRetries';
import { member } from '@/services/session/appStore';
import { mayWriteIn, useActions, useAppSelector, type FeedSort } from '@/store';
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
  group: KnownGroup;
  params: GroupFeedParams;
  leave: () => void;
}

function createPost(group: KnownGroup): void {
  // Of a group that isn't among the member's only the id is known: then they choose another.
  goTo('PostToGroupModal', { selectedGroup: group.name ? group : null });
  const isGuide = member().permissions.role?.code?.includes('guide') ?? false;
  QVAnalytics.event(FEED.POST_TAPPED, { location: 'Forum', isGuide });
}

function GroupFeed({ group, params, leave }: Props) {
  const styles = useStyles();
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  const [picture, setPicture] = useState('');
  const [{ list, feed, onPinned }] = useState(() => {
    const posts = createRef<GroupFeedListHandle>();
    return {
      list: posts,
      feed: createRef<FlatFeedHandle>(),
      onPinned: () => posts.current?.showPinned(),
    };
  });
  const { cardProps, onDeleteActivity } = useMemo(
    () =>
      createGroupCards({
        group,
        openThread: createThreadOpener(group, String(params.isFromNotifications) === 'true'),
        openPicture: setPicture,
        edit: (post) => editPost(post, group, params.isLive),
        onPinned,
      }),
    // oxlint-disable-next-line react/exhaustive-deps -- the name may come later, the rest stays
    [group.name],
  );

  const token = useAppSelector(({ user }) => user.streamToken);
  const sort = useAppSelector(({ util }) => util.forumFeedSort);
  const isClosed = useAppSelector(({ community }) =>
    hasNewPostRestriction(community.groups, group.id),
  );
  const canReact = useAppSelector((state) => mayWriteIn(state, group.id));
  const { setForumFeedSort } = useActions();
  const retries = useRetries();
  const see = useImpressions();
  const { hint, consider: considerHint, dismiss: dismissHint } = useMentionHint();
  const { todaysPosts, count: countTodaysPosts, onShown: onTodayShown } = useTodaysPosts(group.id);
  const openLinked = useLinkedThread(group, params);
  const failures = useGroupFailures({ group, feed, retries, leave });
  useGroupVisit(group, params.previousScreen);
  useGroupRealtime({ groupId: group.id, list, feed, onDeleted: onDeleteActivity, retries });

  const { isFocused } = useNavigation();
  useAppEvent('POST_PUBLISHED', (groupId) => {
    if (groupId === group.id && isFocused()) list.current?.showNewest();
  });

  const { deeplinkActivityId: linked, activityId } = params;
  // The pinned post is the first one anyway.
  const start = linked === constants.PINNED ? undefined : linked || activityId;

  function onFirstPage(posts: readonly FeedActivity[]) {
    failures.onFirstPage();
    openLinked(posts);
    if (start) return;
    if (sort === 'new') countTodaysPosts(posts, group.pinnedActivityId);
    if (posts[0] && posts[0].actor?.id !== member().oauthId) considerHint();
  }
  const changeSort = (chosen: FeedSort) => {
    setForumFeedSort(chosen);
    QVAnalytics.event(ELEMENT_CLICKED, { ElementType: 'Sort', Text: chosen, Location: group.name });
  };

  return (
    <View style={[styles.page, { paddingBottom: bottom }]}>
      <StreamApp token={token} errorHandler={failures.streamErrorHandler}>
        <GroupFeedList
          ref={list}
          feed={feed}
          groupId={group.id}
          activityId={start}
          pinnedActivityId={group.pinnedActivityId}
          sortOption={sort}
          onSortChanged={changeSort}
          feedForceRefresh={Boolean(params.feedForceRefresh)}
          onFirstPage={onFirstPage}
          drawPost={({ activity, index, onToggleReaction, onToggleChildReaction }) => (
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
          onTodayShown={onTodayShown}
          onScroll={dismissHint}
          onSeen={see}
        />
      </StreamApp>
      {!isClosed && (
        <SimpleButton
          {...qvTestID(testIds.CREATE_POST)}
          text={strings.labels.createPost}
          onPress={() => createPost(group)}
          style={styles.create}
        />
      )}
      {picture ? <PictureViewer source={picture} onClose={() => setPicture('')} /> : null}
    </View>
  );
}

/** The posts of one group. */
export function GroupFeedContainer({ navigation, route }: ScreenProps<'GroupFeedContainer'>) {
  const params = route.params ?? {};
  // After a reload in a browser nothing is left of the record.
  const given = typeof params.group === 'object' ? params.group : undefined;
  const id = given?.id ?? params.groupId ?? '';
  const known = useAppSelector(({ community }) => getGroupFromId(id, community.groups));
  const group = known ?? given ?? { id, name: '' };
  const { name, subtitle, image } = group;
  const { card, border } = useNavigationTheme().colors;
  const { top } = useSafeAreaInsets();

  useEffect(() => {
    // A reload comes back to the group, not to the thread that a link once led to.
    if (params.groupId !== id) navigation.setParams({ groupId: id, openThread: undefined });
  }, [navigation, params.groupId, id]);
  useLayoutEffect(() => {
    navigation.setOptions({
      title: name,
      headerTitleAlign: 'left',
      // Room for three lines.
      headerStyle: {
        height: top + 64,
        backgroundColor: card,
        borderBottomWidth: 1,
        borderBottomColor: border,
      },
      headerTitle: () => <GroupsNavBarTitle title={name} subtitle={subtitle} image={image} />,
    });
  }, [navigation, name, subtitle, image, top, card, border]);

  if (!id) return null;
  // Who is led here from another group gets this one, not the other with new parameters.
  const key = [id, params.deeplinkActivityId, params.activityId].join();
  return <GroupFeed key={key} group={group} params={params} leave={navigation.goBack} />;
}

const useStyles = createStyles({
  page: { flex: 1, backgroundColor: '$white' },
  create: { marginVertical: 0, borderRadius: 0 },
});
