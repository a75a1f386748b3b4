/*
 * Connects the home feed to its data: it starts the first requests, listens for realtime and app
 * events, and passes the results to `HomeFeedScreen`. The hooks share two long-lived objects, the
 * feed's ref and the row tools, and report failed requests to one `retries` object. The feed is
 * mounted only once there is a stream token, but the hooks run before that. After a page of posts
 * has arrived, the live chats are awaited before the screen counts as loaded, and that in turn
 * enables the group badge update.
 */
import { createRef, useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import { Interstitial } from './ads/Interstitial';
import type { FlatFeedHandle } from '@/components/feeds/FlatFeed';
import { ProfileHint } from '@/components/hints/ProfileHint';
import { PictureViewer } from '@/components/images/PictureViewer';
import { showActionSheet } from '@/components/menus/bottomSheet';
import { QVActivityIndicator } from '@/components/overlays/QVActivityIndicator';
import { notificationEventBus } from '@/platform/eventBus';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { createStyles } from '@/resources/createStyles';
import { isIOS } from '@/resources/device';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { updateNewPostMarks } from '@/services/groups/refreshGroups';
import { feedMemberActions } from '@/services/members/memberActions';
import { useRetries } from '@/services/network/useRetries';
import { useActions, useAppSelector, useMember } from '@/store';
import { AdSlots } from './ads/AdSlots';
import { useAdConsent } from './ads/useAdConsent';
import { createCategoryPicker } from './carousels/createCategoryPicker';
import { createMemberPicker } from './carousels/createMemberPicker';
import type { RowTools } from './HomeFeedRow';
import { HomeFeedScreen } from './HomeFeedScreen';
import { useFeedFailures } from './realtime/useFeedFailures';
import { useHomeRealtime } from './realtime/useHomeRealtime';
import { useHomeEvents } from './useHomeEvents';
import { useLiveChats } from './useLiveChats';
import { getHomeFeedSort } from './views/homeAnalytics';
import { useScreenViews } from './views/useScreenViews';
import { useViewedItems } from './views/useViewedItems';

/** Home tab: the feed with realtime updates. An image viewer, a hint or an ad may cover it. */
export function HomeFeedContainerWrapper() {
  const styles = useStyles();
  // URL of the image in the viewer. An empty string means that the viewer is closed.
  const [viewedImage, setViewedImage] = useState('');
  const [hasLoaded, setHasLoaded] = useState(false);
  // Created in a state initializer, so both objects stay the same for as long as the screen is
  // mounted. Rows receive `tools` as a prop, and `adSlots` remembers which ads have been seen; new
  // objects on each render would lose that memory.
  const [{ feed, tools }] = useState(() => {
    const feedRef = createRef<FlatFeedHandle>();
    const rowTools: RowTools = {
      adSlots: new AdSlots(),
      pickMembers: createMemberPicker(),
      pickCategory: createCategoryPicker(),
      memberActions: feedMemberActions({ sortOrder: getHomeFeedSort }),
      // A post may offer no menu entries for its author. No sheet opens then, instead of one with
      // only a title.
      openSheet: (title, entries) => {
        if (entries.length > 0) showActionSheet(entries, title);
      },
      openImage: setViewedImage,
    };
    return { feed: feedRef, tools: rowTools };
  });

  const { fetchBaseData, fetchFeedMembers, updateUnseenNotificationCount } = useActions();
  const hasToken = useAppSelector(({ user }) => Boolean(user.streamToken));
  const user = useMember('auth', 'diseaseTypeCode', 'isAutoLoggedIn', 'severity');
  // Both lists start to matter together: until the groups and their activities are each non-empty,
  // the badge update below has to wait.
  const areGroupVisitsLoaded = useAppSelector(
    ({ community, user }) => community.groups.length > 0 && user.chatGroupActivities.length > 0,
  );
  const hasSeenAdTrackingModal = useAppSelector(({ util }) => util.hasSeenAdTrackingModal);
  const retries = useRetries();
  const { onFeedLoaded, streamErrorHandler } = useFeedFailures(feed, retries);
  const { onViewableItemsChanged, isLivePostInView } = useViewedItems(tools.adSlots);
  const { countView } = useScreenViews();
  const { liveChats, reload: reloadLiveChats, waitForFirstLoad } = useLiveChats(retries);
  const areAdsAllowed = useAdConsent();

  // If a request fails, the previous data stays, and `retries` repeats the request when the connection is restored.
  const loadBaseData = () => fetchBaseData().catch(() => retries.add('base data', loadBaseData));
  // The repeated request is this same function, so if it fails again, it registers itself again.
  const loadMembers = () =>
    fetchFeedMembers(user.auth).catch(() => retries.add('members', loadMembers));
  // Reloads posts, live chats and members side by side, without waiting for any of them. The
  // feed's ref is empty while the activity indicator is shown, hence the `?.`.
  const refresh = () => {
    void feed.current?.refresh();
    void reloadLiveChats();
    void loadMembers();
  };

  // As an effect event, this can use values of the current render without being a dependency, so
  // the effect below runs on mount and not after each render.
  const start = useEffectEvent(() => {
    QVErrorTracker.leaveBreadcrumb(analyticsEvents.TODAYS_MATCH_SCREEN);
    countView();
    void loadBaseData();
    void loadMembers();
    void updateUnseenNotificationCount();
  });
  useEffect(() => start(), []);
  useHomeRealtime({ list: feed, isLivePostInView, retries });
  useHomeEvents({
    refresh,
    countView,
    // The ref is read when the event arrives, not when the hook is called, because the feed may be
    // mounted later or remounted.
    scrollToTop: () => feed.current?.scrollToTop(),
    reloadLiveChats: () => void reloadLiveChats(),
  });
  // Updates the badge of the groups tab before the member opens it.
  const canMarkNewGroups = hasLoaded && areGroupVisitsLoaded;
  // Runs when both conditions have become true, not on each loaded page. It would run again only
  // if one of them turned false in between.
  useEffect(() => {
    if (canMarkNewGroups) void updateNewPostMarks();
  }, [canMarkNewGroups]);
  // `allow` updates an observable that the ad rows are subscribed to, so it belongs in an effect
  // and not in the render itself.
  useEffect(() => {
    if (areAdsAllowed) tools.adSlots.allow();
  }, [areAdsAllowed, tools]);

  // This return has to stay below all hooks, since React needs the same hooks in the same order on
  // each render.
  if (!hasToken) return <QVActivityIndicator visible />;
  // The full-page ad needs consent and the tracking modal to have been seen. On iOS it may then
  // mount before the posts have loaded; on other platforms it waits for them.
  return (
    <View style={styles.page}>
      <HomeFeedScreen
        ref={feed}
        liveChats={liveChats}
        tools={tools}
        hasLoaded={hasLoaded}
        onFeedLoaded={async () => {
          // `HomeFeedScreen` awaits this function before it hands over the page. Waiting for the
          // live chats here therefore holds back the posts too, so the chats above them don't push
          // them down later. It runs for each loaded page; setting `hasLoaded` again then changes
          // nothing.
          onFeedLoaded();
          await waitForFirstLoad();
          setHasLoaded(true);
          notificationEventBus.trigger('HOME_FEED_SHOWN');
        }}
        onRefresh={refresh}
        onViewableItemsChanged={onViewableItemsChanged}
        streamErrorHandler={streamErrorHandler}
      />
      <ProfileHint />
      {viewedImage ? (
        <PictureViewer source={viewedImage} onClose={() => setViewedImage('')} />
      ) : null}
      {areAdsAllowed && hasSeenAdTrackingModal && (isIOS || hasLoaded) && (
        <Interstitial user={user} />
      )}
    </View>
  );
}

const useStyles = createStyles({
  page: { flex: 1 },
});
