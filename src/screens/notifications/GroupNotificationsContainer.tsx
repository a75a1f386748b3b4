/*
 * Shows the member's notifications in a paged feed, with a close button and a menu in the header,
 * and opens the matching thread when a row is pressed. The feed gets its pages through `readPage`,
 * which turns them into rows and passes the unseen count to the store and to the event bus, and
 * the row ids to the ads. Marking as read and deleting go to the server first; the list is then
 * reloaded through the `list` ref, so rows aren't edited locally.
 */
import { useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { NavBarButton } from '@/components/buttons/NavBarButton';
import {
  NotificationFeed,
  type NotificationFeedHandle,
  type NotificationRow,
} from '@/components/feeds/NotificationFeed';
import { StreamApp } from '@/components/feeds/StreamApp';
import { showActionSheet } from '@/components/menus/bottomSheet';
import { notificationEventBus } from '@/platform/eventBus';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { useImpressions } from '@/services/analytics/useImpressions';
import { readFeed, type ReadPage } from '@/services/feeds/readFeed';
import { StreamHelper } from '@/services/feeds/StreamHelper';
import type { FeedErrorHandler } from '@/services/feeds/state/FeedStore';
import type { ActivityGroup } from '@/services/feeds/types';
import { openFAQ } from '@/services/links/openFAQ';
import { goTo } from '@/services/navigation/goTo';
import type { Screens } from '@/services/navigation/routes';
import { member } from '@/services/session/appStore';
import { useActions, useAppSelector } from '@/store';
import { InlineAd, NotificationAds } from './NotificationAds';
import { NotificationsEmptyState } from './NotificationsEmptyState';
import { NotificationsListRow } from './NotificationsListRow';
import { notificationTarget } from './notificationTarget';
import { toNotificationGroups, type NotificationGroup } from './toNotificationGroups';

const { FROM, GROUPS_NOTIFICATIONS } = analyticsEvents;
const { errors, feed, labels, notifications } = strings;

const options = { limit: 20, withOwnReactions: false, withReactionCounts: false };
/**
 * A function, because the member is read at the moment of the call. A constant would keep the id
 * from when the module was loaded.
 */
const getFeedName = () => `${constants.STREAM_NOTIFICATION}:${member().oauthId}`;

/** Opens the thread at the comment that the notification is about. */
function openThread(group: NotificationGroup): void {
  const target = notificationTarget(group);
  // A notification without activities has no target: no thread opens and nothing is tracked.
  if (!target) return;
  // What remains in `threadParams` is `commentId` and `secondLevelReaction`, as far as they are
  // set. For a mention it is empty, so the thread opens without a comment to go to.
  const { post, level, type, ...threadParams } = target;
  goTo('GroupThreadContainer', {
    ...threadParams,
    homeOrForum: 'forum',
    activity: post,
    feedId: post.feedId,
    feedName: post.feedName,
    isFromNotifications: true,
    previousScreen: FROM.NOTIFICATIONS,
    title: feed.threadNavTitle,
  });
  const { OPENED } = GROUPS_NOTIFICATIONS;
  // Mentions skip the engagement tracking and only send the general event below.
  if (type !== 'Mention') QVAnalytics.trackStreamEngagement(OPENED, post.id, getFeedName());
  QVAnalytics.event(OPENED, {
    From: GROUPS_NOTIFICATIONS.FROM.GROUPS_NOTIFICATIONS,
    Type: type,
    Level: level,
  });
}

/** List of mentions, replies and reactions that concern the member. */
export function GroupNotificationsContainer() {
  const styles = useStyles();
  const navigation = useNavigation();
  const { params } = useRoute<RouteProp<Screens, 'GroupNotificationsModal'>>();
  const { $grayIcon } = useStyleVariables();
  const list = useRef<NotificationFeedHandle>(null);
  // Null means that no page has been read yet, and an empty array that there are no notifications.
  // The ads wait while it is null, and the background for an empty list needs a length of 0.
  const [notificationIds, setNotificationIds] = useState<readonly string[] | null>(null);
  const { setNotificationUnreadCount, updateUnseenNotificationCount } = useActions();
  const token = useAppSelector(({ user }) => user.streamToken);
  const trackImpressions = useImpressions();

  // A layout effect sets the header before the screen is painted, so the title and buttons don't
  // appear late.
  useLayoutEffect(() => {
    const markAllAsRead = async () => {
      await StreamHelper.markAllNotificationsAsRead(member());
      list.current?.refresh();
    };
    const entries = [{ label: notifications.markAllAsRead, action: () => void markAllAsRead() }];
    navigation.setOptions({
      title: labels.notifications,
      // Goes back in the parent navigator, which closes the navigator around this screen rather
      // than a page inside it.
      headerLeft: () => (
        <NavBarButton
          aria-label={labels.close}
          icon={images.icons.crossClose}
          tintColor={$grayIcon}
          onPress={() => navigation.getParent()?.goBack()}
        />
      ),
      headerRight: () => (
        <NavBarButton
          aria-label="More"
          icon={images.icons.kebabMenu}
          onPress={() => showActionSheet(entries)}
        />
      ),
    });
  }, [navigation, $grayIcon]);

  // An effect event reads the current `params` without making them a dependency, so that changed
  // parameters don't count as another view.
  const trackView = useEffectEvent(() => {
    const { VIEWED } = GROUPS_NOTIFICATIONS;
    const { from } = (params ?? {}) as { from?: string };
    QVAnalytics.event(VIEWED, { From: from, Unread: member().notificationsUnreadCount });
    QVAnalytics.trackStreamEngagement(VIEWED, getFeedName());
  });
  useEffect(() => {
    trackView();
    // Runs when the screen is left, to update the count after notifications may have been seen.
    return () => void updateUnseenNotificationCount();
  }, [updateUnseenNotificationCount]);

  const readPage: ReadPage<ActivityGroup> = async (client, feedGroup, feedId, requestOptions) => {
    const page = await readFeed<ActivityGroup>(client, feedGroup, feedId, requestOptions);
    // The ids must come from these converted groups, because the inline ad finds its place by
    // comparing them with the ids of the rows.
    const groups = toNotificationGroups(page.results);
    const ids = groups.map(({ id }) => id);
    // A request without a cursor or offset starts from the top, also on a refresh, so its ids
    // replace the old ones. For example, a first page with a and b and a next page with c give a,
    // b, c; a refresh that returns d and a then gives d, a.
    const isFirst = !requestOptions.id_lt && !requestOptions.offset;
    setNotificationIds((previousIds) => (isFirst || !previousIds ? ids : [...previousIds, ...ids]));
    // A page without an unseen count is taken as 0, which also resets both counters below.
    const unseenCount = page.unseen ?? 0;
    notificationEventBus.trigger('EVENT_UPDATE_NAV_BAR_BUTTON_UNREAD_COUNT', unseenCount);
    setNotificationUnreadCount(unseenCount);
    return { ...page, results: groups };
  };

  const onFailure: FeedErrorHandler = (failure, operation) => {
    QVErrorTracker.notify(failure);
    // The retry repeats what failed: only the next page, or else the whole list. The last callback
    // leaves the screen only if there are no rows to go back to, which covers both null and an
    // empty array.
    const isNextPage = operation === 'get-feed-next-page';
    QVAlerts.showAlertWithRetry(
      errors.bummerPageIsntLoading,
      errors.itsBeingShyTryAgain,
      () => (isNextPage ? void list.current?.loadNextPage() : list.current?.refresh()),
      () => !notificationIds?.length && navigation.getParent()?.goBack(),
    );
  };

  const openNotification = async (group: NotificationGroup) => {
    // The thread opens before the request, so the member doesn't wait for the network. A
    // notification that was already read needs neither the request nor the refresh.
    openThread(group);
    if (group.is_read) return;
    await StreamHelper.markNotificationsAsRead(member(), group.id);
    list.current?.refreshWithoutScroll();
  };
  const deleteNotification = async (group: NotificationGroup): Promise<boolean> => {
    try {
      await StreamHelper.deleteNotificationGroup(member(), group);
    } catch {
      // The failure is reported here and returned as `false` instead of thrown, because the row
      // uses the result to become usable again.
      void QVAlerts.showAlert(errors.deleteNotification, labels.tryAgain);
      return false;
    }
    list.current?.refreshWithoutScroll(group.id);
    return true;
  };

  return (
    <NotificationAds notificationIds={notificationIds}>
      <StreamApp token={token} errorHandler={onFailure}>
        <NotificationFeed
          ref={list}
          options={options}
          doFeedRequest={readPage}
          Group={({ activityGroup }: NotificationRow) => (
            <>
              <InlineAd notificationId={activityGroup.id} />
              <NotificationsListRow
                activityGroup={activityGroup as NotificationGroup}
                onPressNotification={(group) => void openNotification(group)}
                onPressDelete={deleteNotification}
              />
            </>
          )}
          Empty={
            <NotificationsEmptyState onOpenFAQ={() => openFAQ(FROM.NOTIFICATIONS, 'WebBrowser')} />
          }
          flatListProps={{
            ItemSeparatorComponent: Separator,
            viewabilityConfig: constants.VIEWABILITY_CONFIG,
            onViewableItemsChanged: ({ viewableItems }) =>
              trackImpressions(viewableItems.map(({ item }) => item.id)),
            style: notificationIds?.length === 0 ? styles.emptyList : styles.list,
          }}
        />
      </StreamApp>
    </NotificationAds>
  );
}

const Separator = () => <View style={useStyles().line} />;

const useStyles = createStyles({
  list: { flex: 1, backgroundColor: '$white' },
  emptyList: { flex: 1, backgroundColor: '$pageBackground' },
  line: { height: 1, backgroundColor: '$separator' },
});
