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
import { appendUrlParam } from '@/lib/addresses';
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

function open({ code, articleListUrl }: DiscoverCategory): void {
  if (code.startsWith(PODCASTS_CATEGORY)) goTo('DiscoverAllPodcastsContainer');
  else {
    const url = appendUrlParam(`${articleListUrl}/`, ARTICLE_HIDE_HEADER_PARAM, '1');
    goTo('WebBrowser', { url });
  }
}

/** The discover tab: what there is to read and to listen to. */
export function DiscoverCategoryListContainerWrapper() {
  const styles = useStyles();
  const { $refreshControl } = useStyleVariables();
  const list = useRef<FlatList<DiscoverCategory>>(null);
  const bar = useRef<EnableNotificationsBarHandle>(null);
  const user = useMember('photos');
  const { categories, state, refresh, emptyText } = useCategories();
  const [isPulled, setIsPulled] = useState(false);
  useScrollToTop(list);
  useTabViews();
  useFocusEffect(
    useCallback(() => {
      void PushNotificationService.checkEnableNotificationsBar(DISCOVER_PUSH_OPTIN).then(
        (isDue) => isDue && bar.current?.show(),
      );
    }, []),
  );

  async function pull() {
    setIsPulled(true);
    await refresh();
    setIsPulled(false);
  }
  return (
    <View style={styles.page}>
      <EnableNotificationsBar
        ref={bar}
        title={strings.pushOptIn.discoverHeader}
        analyticsConstants={analyticsEvents.ENABLE_NOTIFICATIONS_BAR.DISCOVER}
        actionID={DISCOVER_PUSH_OPTIN}
        user={user}
      />
      <FlatList
        ref={list}
        data={categories}
        keyExtractor={({ _id }) => _id}
        renderItem={({ item }) => <CategoryRow category={item} onPress={open} />}
        ItemSeparatorComponent={RowLine}
        ListEmptyComponent={
          <>
            {state === 'failed' && <FailedPage onRetry={() => void refresh()} />}
            {state === 'ready' && <EmptyPage text={emptyText} />}
          </>
        }
        refreshControl={
          <RefreshControl
            refreshing={isPulled}
            tintColor={$refreshControl}
            onRefresh={() => void pull()}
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
