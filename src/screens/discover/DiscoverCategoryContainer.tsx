import { useEffect, useEffectEvent, useLayoutEffect } from 'react';
import { View } from 'react-native';
import { NavBarButton } from '@/components/buttons/NavBarButton';
import { PodcastPlayerButton } from '@/components/header/PodcastPlayerButton';
import { FailedPage } from '@/components/states/PageNotice';
import { screens } from '@/config/screens';
import type { DiscoverItem } from '@/lib/discoverItems';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { QVFirebaseAnalytics } from '@/services/analytics/QVFirebaseAnalytics';
import { openArticle } from '@/services/links/openArticle';
import { goTo } from '@/services/navigation/goTo';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { useActions, useAppSelector } from '@/store';
import { DiscoverList } from './DiscoverList';

const { DISCOVER, FEED, FROM, PODCASTS } = analyticsEvents;

function open(item: DiscoverItem, autoPlay: boolean): void {
  if (item.type !== constants.PODCAST_TYPE) openArticle(item, DISCOVER.FROM.DISCOVER_CATEGORY);
  else {
    const previousComponent = PODCASTS.FROM.MORE_PODCASTS;
    goTo('PodcastDetailContainer', { autoPlay, item, previousComponent });
  }
}

const reportView = ({ categoryText }: DiscoverItem): void =>
  QVAnalytics.event(FEED.COMPONENT_VIEWED, {
    componentType: constants.DISCOVER,
    contentType: categoryText,
    feedType: 'Registered',
  });

const search = { initialIndex: constants.SEARCH_DISCOVER_INDEX, from: FROM.DISCOVER };

/** Everything that a carousel of the home page holds of its category. */
export function DiscoverCategoryContainer({
  navigation,
  route: { params = {} },
}: ScreenProps<'DiscoverCategoryContainer'>) {
  const styles = useStyles();
  const { title } = params;
  const { fetchDiscoverNewsfeed } = useActions();
  // A browser that loads the page again has lost the items, and may know them from the discover feed.
  const known = useAppSelector(({ discover }) =>
    discover.newsfeed.find(({ categoryCode }) => categoryCode === params.categoryId),
  );
  const items = params.items ?? known?.articles ?? [];

  useLayoutEffect(() => {
    navigation.setOptions({
      title,
      headerRight: () => (
        <View style={styles.buttons}>
          {screens.searchEnabled && (
            <NavBarButton
              aria-label="Search"
              icon={images.icons.magnifyingGlass}
              onPress={() => goTo('SearchContainer', search)}
            />
          )}
          <PodcastPlayerButton />
        </View>
      ),
    });
  }, [navigation, title, styles]);

  const report = useEffectEvent(() => {
    const { categoryTitle = '', categoryId, previousScreen } = params;
    QVFirebaseAnalytics.trackScreenView(categoryTitle);
    QVErrorTracker.leaveBreadcrumb(categoryTitle);
    QVAnalytics.event(DISCOVER.CATEGORY_VIEWED, { name: categoryTitle, From: previousScreen });
    const foreignId = `${constants.STREAM_DISCOVER_CATEGORY}:${categoryId}`;
    QVAnalytics.trackStreamEngagement(DISCOVER.CATEGORY_VIEWED, foreignId);
  });
  useEffect(() => report(), []);

  return (
    <DiscoverList
      items={items}
      onPress={open}
      onSeen={reportView}
      ListEmptyComponent={<FailedPage onRetry={() => void fetchDiscoverNewsfeed()} />}
    />
  );
}

const useStyles = createStyles({ buttons: { flexDirection: 'row', alignItems: 'center' } });
