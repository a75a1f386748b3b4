/*
 * Shows the stored podcast episodes in a `DiscoverList` and fetches them again whenever the screen
 * gains focus. The rows come from the store, while the local `state` only decides what an empty
 * list shows: a spinner or a page with a retry button. Focus, pull-to-refresh and retry all go
 * through `refresh`, which handles a failed fetch itself, so its callers can discard the promise.
 * Taps on rows go to `openItem`, which chooses the screen.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useLayoutEffect, useState } from 'react';
import { View } from 'react-native';
import { PodcastPlayerButton } from '@/components/header/PodcastPlayerButton';
import { QVText } from '@/components/QVText';
import { QVActivityIndicator } from '@/components/overlays/QVActivityIndicator';
import { FailedPage } from '@/components/states/PageNotice';
import type { DiscoverItem } from '@/lib/discoverItems';
import { RefreshControl } from '@/platform/browser/RefreshControl';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { goTo, push } from '@/services/navigation/goTo';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { useActions, useAppSelector } from '@/store';
import { DiscoverList } from './DiscoverList';

const { ALL_PODCASTS_VIEWED, FROM } = analyticsEvents.PODCASTS;
const { allPodcastsScreenTitle } = strings.podcasts;

const playerParams = { currentScreen: constants.ALL_PODCASTS_SCREEN };
const podcastRowProps = {
  roundImage: true,
  showRightPlayButton: true,
  showProgressBar: true,
  showRemainingTime: true,
};

function openItem(item: DiscoverItem, autoPlay: boolean): void {
  const { link: url, title, type } = item;
  // An item that isn't a podcast opens in the web browser screen, and without a link its tap does
  // nothing. For a podcast, `autoPlay` chooses between the player (true) and the detail page
  // (false).
  if (type !== constants.PODCAST_TYPE) {
    if (url) goTo('DiscoverWebBrowserContainer', { url, title });
  } else if (autoPlay) {
    push('NowPlayingModal', { autoPlay, item, previousComponent: FROM.DESCRIPTION });
  } else {
    push('PodcastDetailContainer', { autoPlay, item, previousComponent: FROM.ALL_PODCASTS });
  }
}

/** List of all podcast episodes. */
export function DiscoverAllPodcastsContainer({
  navigation,
}: ScreenProps<'DiscoverAllPodcastsContainer'>) {
  const styles = useStyles();
  const { $refreshControl } = useStyleVariables();
  const { fetchPodcasts } = useActions();
  const podcasts = useAppSelector(({ discover }) => discover.podcasts.articles);
  const [state, setState] = useState<'loading' | 'failed' | 'ready'>('loading');
  const [isRefreshing, setIsRefreshing] = useState(false);

  useLayoutEffect(() => {
    navigation.setOptions({
      title: allPodcastsScreenTitle,
      headerRight: () => <PodcastPlayerButton params={playerParams} />,
    });
  }, [navigation]);
  useEffect(() => QVAnalytics.event(ALL_PODCASTS_VIEWED), []);

  // A failed fetch doesn't reject: it is logged and kept in `state`. Setting 'loading' first
  // replaces the failed page with the spinner during a retry. Episodes that are already stored
  // stay visible, because only the empty component reads `state`.
  const refresh = useCallback(async () => {
    setState('loading');
    try {
      await fetchPodcasts();
      setState('ready');
    } catch (failure) {
      console.warn('The podcasts couldn’t be loaded', failure);
      setState('failed');
    }
  }, [fetchPodcasts]);
  // The inner `useCallback` is needed because `useFocusEffect` runs again when its function
  // changes. Without it, the state changes in `refresh` would start one fetch after another.
  // `void` keeps the promise from being returned as a cleanup function.
  useFocusEffect(useCallback(() => void refresh(), [refresh]));

  // Kept apart from `state`, so that the pull indicator appears only after a pull and not for the
  // fetch on focus.
  async function handleRefresh() {
    setIsRefreshing(true);
    await refresh();
    setIsRefreshing(false);
  }
  return (
    <DiscoverList
      items={podcasts}
      onPress={openItem}
      rowProps={podcastRowProps}
      isAdVisible
      ListHeaderComponent={
        <QVText role="heading" style={styles.heading}>
          {`${strings.labels.all} ${allPodcastsScreenTitle}`}
        </QVText>
      }
      ListEmptyComponent={
        state === 'failed' ? (
          <FailedPage onRetry={() => void refresh()} />
        ) : (
          <View style={styles.spinner}>
            <QVActivityIndicator visible={state === 'loading'} />
          </View>
        )
      }
      refreshControl={
        <RefreshControl
          refreshing={isRefreshing}
          tintColor={$refreshControl}
          onRefresh={() => void handleRefresh()}
        />
      }
    />
  );
}

const useStyles = createStyles({
  spinner: { height: 240 },
  heading: {
    paddingTop: 20,
    paddingHorizontal: 16,
    paddingBottom: 8,
    fontFamily: '$fontTitle',
    fontSize: 24,
    lineHeight: 30,
  },
});
