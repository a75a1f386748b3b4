/*
 * Shows the categories as a list with pull-to-refresh, a bar for enabling notifications and a hint
 * about the profile. `useCategories` supplies the rows and the load state, and `useTabViews`
 * tracks visits to the tab. Stored rows stay on screen during a load or after a failure: the
 * spinner and the failed and empty pages are limited to an empty list.
 */
import { useFocusEffect, useScrollToTop } from '@react-navigation/native';
import { useCallback, useRef, useState } from 'react';
import { FlatList, View } from 'react-native';
import { ProfileHint } from '@/components/hints/ProfileHint';
import { QVActivityIndicator } from '@/components/overlays/QVActivityIndicator';
import { RowLine } from '@/components/RowLine';
import {
  EnableNotificationsBar,
  type EnableNotificationsBarHandle,
} from '@/components/pushOptIn/EnableNotificationsBar';
import { EmptyPage, FailedPage } from '@/components/states/PageNotice';
import { appendUrlParam } from '@/lib/urls';
import { RefreshControl } from '@/platform/browser/RefreshControl';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { goTo } from '@/services/navigation/goTo';
import { PushNotificationService } from '@/services/push/PushNotificationService';
import { useMember, type DiscoverCategory } from '@/store';
import { CategoryRow } from './CategoryRow';
import { useCategories } from './useCategories';
import { useTabViews } from './useTabViews';

const { ARTICLE_HIDE_HEADER_PARAM, DISCOVER_PUSH_OPTIN, PODCASTS_CATEGORY } = constants;

function openCategory({ code, articleListUrl }: DiscoverCategory): void {
  // Matches by prefix, so a code such as 'podcasts-live' opens the podcast page too, not only the
  // exact podcast code. `toCategories` compares the whole code instead, which is why such a
  // category keeps its own row.
  if (code.startsWith(PODCASTS_CATEGORY)) goTo('DiscoverAllPodcastsContainer');
  else {
    // The slash is added before the parameter: '/food' becomes '/food/', and the parameter is
    // appended to that.
    const url = appendUrlParam(`${articleListUrl}/`, ARTICLE_HIDE_HEADER_PARAM, '1');
    goTo('WebBrowser', { url });
  }
}

/** Discover tab with the categories of articles and podcasts. */
export function DiscoverCategoryListContainerWrapper() {
  const styles = useStyles();
  const { $refreshControl } = useStyleVariables();
  // Shared by the `FlatList` and `useScrollToTop`, which scrolls this list to its start when the
  // member taps the tab that is already active.
  const list = useRef<FlatList<DiscoverCategory>>(null);
  const notificationsBar = useRef<EnableNotificationsBarHandle>(null);
  const user = useMember('photos');
  const { categories, state, refresh, emptyText } = useCategories();
  const [isRefreshing, setIsRefreshing] = useState(false);
  useScrollToTop(list);
  useTabViews();
  useFocusEffect(
    useCallback(() => {
      // Checked again on each focus. The ref is read only after the answer has arrived, when the
      // screen may already be unmounted, hence the optional call. The callback needs no
      // dependencies because refs keep their identity.
      void PushNotificationService.checkEnableNotificationsBar(DISCOVER_PUSH_OPTIN).then(
        (shouldShow) => shouldShow && notificationsBar.current?.show(),
      );
    }, []),
  );

  // `refresh` also resolves after a failed load, so the pull indicator is taken down in both
  // cases.
  async function handleRefresh() {
    setIsRefreshing(true);
    await refresh();
    setIsRefreshing(false);
  }
  return (
    <View style={styles.page}>
      <EnableNotificationsBar
        ref={notificationsBar}
        title={strings.pushOptIn.discoverHeader}
        analyticsConstants={analyticsEvents.ENABLE_NOTIFICATIONS_BAR.DISCOVER}
        actionID={DISCOVER_PUSH_OPTIN}
        user={user}
      />
      <FlatList
        ref={list}
        data={categories}
        keyExtractor={({ _id }) => _id}
        renderItem={({ item }) => <CategoryRow category={item} onPress={openCategory} />}
        ItemSeparatorComponent={RowLine}
        ListEmptyComponent={
          <>
            {state === 'failed' && <FailedPage onRetry={() => void refresh()} />}
            {state === 'ready' && <EmptyPage text={emptyText} />}
          </>
        }
        refreshControl={
          <RefreshControl
            refreshing={isRefreshing}
            tintColor={$refreshControl}
            onRefresh={() => void handleRefresh()}
          />
        }
        style={styles.page}
      />
      <QVActivityIndicator visible={state === 'loading' && categories.length === 0} />
      <ProfileHint />
    </View>
  );
}

const useStyles = createStyles({
  page: { flex: 1, backgroundColor: '$white' },
});
