import type { LiveDiscussion } from 'quorvane-mendra-core';
import type { Ref } from 'react';
import { View } from 'react-native';
import { FlatFeed, type FlatFeedHandle } from '@/components/feeds/FlatFeed';
import { StreamApp } from '@/components/feeds/StreamApp';
import { EmptyPage } from '@/components/states/PageNotice';
import { LiveChatCalendar } from './liveChats/LiveChatCalendar';
import { FeedHeader } from '@/components/messageList/FeedHeader';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { createStyles, useTheme } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import type { FeedErrorHandler } from '@/services/feeds/state/FeedStore';
import { goTo } from '@/services/navigation/goTo';
import { useActions, useAppSelector, useMember, type FeedSort } from '@/store';
import { HomeFeedRow, type RowTools } from './HomeFeedRow';
import type { HomeFeedItem } from './homeItems';
import { homeOptions, readHomePage } from './readHomePage';
import type { useViewedItems } from './views/useViewedItems';

interface Props {
  ref: Ref<FlatFeedHandle>;
  /** Undefined while they are loading. A placeholder then reserves the space for them. */
  liveChats?: LiveDiscussion[];
  tools: RowTools;
  /** Whether the first posts have loaded. The sort menu is hidden before that. */
  hasLoaded: boolean;
  /** Called when a page has loaded. Its posts are shown once the promise resolves. */
  onFeedLoaded: () => Promise<void>;
  onRefresh: () => void;
  onViewableItemsChanged: ReturnType<typeof useViewedItems>['onViewableItemsChanged'];
  streamErrorHandler: FeedErrorHandler;
}

/** The home feed, with upcoming live chats above it. */
export function HomeFeedScreen({
  ref,
  liveChats,
  tools,
  hasLoaded,
  onFeedLoaded,
  onRefresh,
  onViewableItemsChanged,
  streamErrorHandler,
}: Props) {
  const styles = useStyles();
  const theme = useTheme();
  const user = useMember('settings', 'streamToken');
  const sort = useAppSelector(({ util }) => util.homeFeedSort);
  const isPersonalized = useAppSelector(({ util }) => util.personalizedFeed);
  // `setUserSetting` only changes the store, `updateUserSetting` also saves the value at the back end.
  const { setHomeFeedSort, setUserSetting, updateUserSetting } = useActions();

  const changeSort = (newSort: FeedSort) => {
    setHomeFeedSort(newSort);
    QVAnalytics.event(analyticsEvents.ELEMENT_CLICKED, {
      ElementType: 'Sort',
      Text: newSort,
      Location: 'Feed',
    });
  };
  const readPage = readHomePage({ isPersonalized, sort });
  return (
    // Another theme or sort order changes a key. This remounts the feed, which then reloads its posts.
    <StreamApp key={`stream-${theme}`} token={user.streamToken} errorHandler={streamErrorHandler}>
      <FlatFeed<HomeFeedItem>
        key={sort}
        ref={ref}
        feedGroup="timeline"
        options={homeOptions}
        doFeedRequest={async (...request) => {
          const page = await readPage(...request);
          await onFeedLoaded();
          return page;
        }}
        Activity={(row) => <HomeFeedRow row={row} tools={tools} />}
        Empty={
          <EmptyPage
            title="It’s quiet here"
            text="As soon as somebody writes in the forums, you’ll read it here."
            action={strings.labels.createPost}
            onPress={() => goTo('PostToGroupModal')}
          />
        }
        maintainVisibleContentPosition={{ autoscrollToTopThreshold: 30 }}
        flatListProps={{
          onRefresh,
          onViewableItemsChanged,
          viewabilityConfig: constants.VIEWABILITY_CONFIG,
          style: styles.list,
        }}
      >
        <View style={styles.header}>
          <LiveChatCalendar
            calendarData={liveChats}
            isLoading={hasLoaded && !liveChats}
            user={user}
            sortOrder={sort}
            setUserSetting={setUserSetting}
            updateUserSetting={updateUserSetting}
          />
          {hasLoaded && <FeedHeader selectedSortOption={sort} onSortChanged={changeSort} />}
        </View>
      </FlatFeed>
    </StreamApp>
  );
}

const useStyles = createStyles({
  list: { flex: 1, backgroundColor: '$white' },
  header: { borderBottomWidth: 1, borderColor: '$separator' },
});
