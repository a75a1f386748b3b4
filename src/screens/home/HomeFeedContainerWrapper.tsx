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
import { markNewGroups } from '@/services/groups/refreshGroups';
import { feedMemberActions } from '@/services/members/memberActions';
import { useRetries } from '@/services/network/useRetries';
import { useActions, useAppSelector, useMember } from '@/store';
import { AdSlots } from './ads/AdSlots';
import { useAdConsent } from './ads/useAdConsent';
import { createCategoryPicks } from './carousels/createCategoryPicks';
import { createMemberPicks } from './carousels/createMemberPicks';
import type { RowTools } from './HomeFeedRow';
import { HomeFeedScreen } from './HomeFeedScreen';
import { useFeedFailures } from './realtime/useFeedFailures';
import { useHomeRealtime } from './realtime/useHomeRealtime';
import { useHomeEvents } from './useHomeEvents';
import { useLiveChats } from './useLiveChats';
import { homeSort } from './views/reports';
import { useScreenViews } from './views/useScreenViews';
import { useViewedItems } from './views/useViewedItems';

/** The home tab: the member's timeline, kept up to date, and what opens over it. */
export function HomeFeedContainerWrapper() {
  const styles = useStyles();
  const [picture, setPicture] = useState('');
  const [hasLoaded, setHasLoaded] = useState(false);
  const [{ list, tools }] = useState(() => {
    const feed = createRef<FlatFeedHandle>();
    const shared: RowTools = {
      adSlots: new AdSlots(),
      membersFor: createMemberPicks(),
      categoryFor: createCategoryPicks(),
      memberActions: feedMemberActions({ sortOrder: homeSort }),
      openSheet: (title, entries) => {
        if (entries.length > 0) showActionSheet(entries, title);
      },
      openPicture: setPicture,
    };
    return { list: feed, tools: shared };
  });

  const { fetchBaseData, fetchFeedMembers, updateUnseenNotificationCount } = useActions();
  const hasToken = useAppSelector(({ user }) => Boolean(user.streamToken));
  const user = useMember('auth', 'diseaseTypeCode', 'isAutoLoggedIn', 'severity');
  const areVisitsKnown = useAppSelector(
    ({ community, user }) => community.groups.length > 0 && user.chatGroupActivities.length > 0,
  );
  const hasSeenAdTracking = useAppSelector(({ util }) => util.hasSeenAdTrackingModal);
  const retries = useRetries();
  const { onFeedLoaded, streamErrorHandler } = useFeedFailures(list, retries);
  const { onViewableItemsChanged, isLivePostInView } = useViewedItems(tools.adSlots);
  const { countView } = useScreenViews();
  const { liveChats, reload: reloadLiveChats, untilKnown } = useLiveChats(retries);
  const areAdsAllowed = useAdConsent();

  // A failure is logged where it happens, and what was there stays.
  const loadBaseData = () => fetchBaseData().catch(() => retries.keep('base data', loadBaseData));
  const loadMembers = () =>
    fetchFeedMembers(user.auth).catch(() => retries.keep('members', loadMembers));
  const refresh = () => {
    void list.current?.refresh();
    void reloadLiveChats();
    void loadMembers();
  };

  const start = useEffectEvent(() => {
    QVErrorTracker.leaveBreadcrumb(analyticsEvents.TODAYS_MATCH_SCREEN);
    countView();
    void loadBaseData();
    void loadMembers();
    void updateUnseenNotificationCount();
  });
  useEffect(() => start(), []);
  useHomeRealtime({ list, isLivePostInView, retries });
  useHomeEvents({
    refresh,
    countView,
    scrollToTop: () => list.current?.scrollToTop(),
    reloadLiveChats: () => void reloadLiveChats(),
  });
  // Their tab shows before it is opened that there are some.
  const canMarkNews = hasLoaded && areVisitsKnown;
  useEffect(() => {
    if (canMarkNews) void markNewGroups();
  }, [canMarkNews]);
  useEffect(() => {
    if (areAdsAllowed) tools.adSlots.allow();
  }, [areAdsAllowed, tools]);

  if (!hasToken) return <QVActivityIndicator visible />;
  return (
    <View style={styles.page}>
      <HomeFeedScreen
        ref={list}
        liveChats={liveChats}
        tools={tools}
        hasLoaded={hasLoaded}
        onFeedLoaded={async () => {
          onFeedLoaded();
          await untilKnown();
          setHasLoaded(true);
          notificationEventBus.trigger('HOME_FEED_SHOWN');
        }}
        onRefresh={refresh}
        onViewableItemsChanged={onViewableItemsChanged}
        streamErrorHandler={streamErrorHandler}
      />
      <ProfileHint />
      {picture ? <PictureViewer source={picture} onClose={() => setPicture('')} /> : null}
      {areAdsAllowed && hasSeenAdTracking && (isIOS || hasLoaded) && <Interstitial user={user} />}
    </View>
  );
}

const useStyles = createStyles({
  page: { flex: 1 },
});
