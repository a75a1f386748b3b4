/*
 * Shows the list of groups and reloads it whenever the tab gets focus, when the member pulls it
 * down, or when they retry after a failure. The groups themselves come from the store; `refresh`
 * only starts the request and tracks its progress. Gaining focus also reconnects the chat if
 * needed, clears the badge of the tab and may show the bar for enabling notifications.
 */
import { useFocusEffect, useScrollToTop } from '@react-navigation/native';
import { useCallback, useRef, useState } from 'react';
import { View, type FlatList } from 'react-native';
import { FailedPage } from '@/components/states/PageNotice';
import { ProfileHint } from '@/components/hints/ProfileHint';
import { QVActivityIndicator } from '@/components/overlays/QVActivityIndicator';
import {
  EnableNotificationsBar,
  type EnableNotificationsBarHandle,
} from '@/components/pushOptIn/EnableNotificationsBar';
import { chatClient } from '@/platform/chat';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { useImpressions } from '@/services/analytics/useImpressions';
import { refreshGroups } from '@/services/groups/refreshGroups';
import { goTo } from '@/services/navigation/goTo';
import { PushNotificationService } from '@/services/push/PushNotificationService';
import { useActions, useAppSelector, useMember, type GroupRecord } from '@/store';
import { GroupsList } from './GroupsList';

const { GROUPS_PUSH_OPTIN } = constants;

/**
 * A pinned live activity is passed on to be opened, while any pinned activity forces the feed to
 * reload. With only `pinnedActivityId` set, `activityId` is undefined and `feedForceRefresh` is
 * true.
 */
function openGroup(group: GroupRecord): void {
  const { pinnedActivityId, pinnedLiveActivityId } = group;
  goTo('GroupFeedContainer', {
    group,
    activityId: pinnedLiveActivityId ?? undefined,
    feedForceRefresh: pinnedLiveActivityId || pinnedActivityId ? true : undefined,
    previousScreen: analyticsEvents.FROM.GROUP_HOME,
  });
}

/** Forums tab with the list of groups. */
export function GroupsContainerWrapper() {
  const styles = useStyles();
  const list = useRef<FlatList<GroupRecord>>(null);
  const notificationsBar = useRef<EnableNotificationsBarHandle>(null);
  const groups = useAppSelector(({ community }) => community.groups);
  const user = useMember('photos');
  const { setShowGroupsBadge } = useActions();
  // Set only by pulling, so a reload on focus doesn't show the list's own refresh indicator.
  const [isRefreshing, setIsRefreshing] = useState(false);
  /** Whether the last request has ended. If there are still no groups then, it has failed. */
  const [isRequestDone, setIsRequestDone] = useState(false);
  const trackImpressions = useImpressions();
  useScrollToTop(list);

  // Must keep its identity between renders, because the focus effect depends on it. A new function
  // per render would run that effect again, and its state changes would cause the next render and
  // another request.
  const refresh = useCallback(async () => {
    // Resetting this first replaces the failure notice with the spinner during a retry.
    setIsRequestDone(false);
    const { loaded, done } = refreshGroups();
    // The request has two stages. The page stops waiting after the first, so groups can be shown
    // before the new posts are marked.
    await loaded;
    setIsRequestDone(true);
    await done; // the groups with new posts are marked by then
  }, []);
  async function handlePullToRefresh() {
    setIsRefreshing(true);
    await refresh();
    // `refresh` waits for both stages, so the pull indicator stays until the marks are set as
    // well.
    setIsRefreshing(false);
  }

  useFocusEffect(
    useCallback(() => {
      const chat = chatClient();
      // An open connection is left alone; any other state triggers a reconnect.
      if (chat.connectionState !== 'OPEN') chat.reconnect();
      void setShowGroupsBadge(false);
      void refresh();
      // The check is asynchronous, so the bar may be unmounted when the answer comes. The ref is
      // then null and nothing is shown.
      void PushNotificationService.checkEnableNotificationsBar(GROUPS_PUSH_OPTIN).then(
        (shouldShow) => shouldShow && notificationsBar.current?.show(),
      );
    }, [refresh, setShowGroupsBadge]),
  );

  // An empty list shows the spinner while the request runs and the failure notice once it has
  // ended. Groups that are already in the store stay visible during a reload, without either of
  // them.
  const isEmpty = groups.length === 0;
  return (
    <View style={styles.page}>
      <EnableNotificationsBar
        ref={notificationsBar}
        title={strings.pushOptIn.groupsHeader}
        analyticsConstants={analyticsEvents.ENABLE_NOTIFICATIONS_BAR.GROUPS_HOME}
        actionID={GROUPS_PUSH_OPTIN}
        user={user}
      />
      <GroupsList
        ref={list}
        groups={groups}
        empty={isEmpty && isRequestDone ? <FailedPage onRetry={() => void refresh()} /> : null}
        refreshing={isRefreshing}
        onRefresh={() => void handlePullToRefresh()}
        onPressGroup={openGroup}
        onPressLearnMore={(url, title) => goTo('WebBrowser', { title, url })}
        onGroupsVisible={trackImpressions}
      />
      <QVActivityIndicator visible={isEmpty && !isRequestDone} />
      <ProfileHint />
    </View>
  );
}

const useStyles = createStyles({ page: { flex: 1, backgroundColor: '$white' } });
