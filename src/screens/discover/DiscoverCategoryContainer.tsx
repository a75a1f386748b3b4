/*
 * Lists the items of one category, tracks the visit and builds a header with search and player
 * buttons. The items come from the route parameters or, if these have none, from the category with
 * the same code in the stored newsfeed. `DiscoverList` renders them, passes taps to `openItem` and
 * reports visible items to `trackItemView`. An empty list shows a page whose retry button fetches
 * the newsfeed.
 */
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

function openItem(item: DiscoverItem, autoPlay: boolean): void {
  // Articles and podcasts take separate paths, each with its own analytics origin. A podcast opens
  // its detail page whether or not `autoPlay` is set; the flag is only passed on.
  if (item.type !== constants.PODCAST_TYPE) openArticle(item, DISCOVER.FROM.DISCOVER_CATEGORY);
  else {
    const previousComponent = PODCASTS.FROM.MORE_PODCASTS;
    goTo('PodcastDetailContainer', { autoPlay, item, previousComponent });
  }
}

const trackItemView = ({ categoryText }: DiscoverItem): void =>
  QVAnalytics.event(FEED.COMPONENT_VIEWED, {
    componentType: constants.DISCOVER,
    contentType: categoryText,
    feedType: 'Registered',
  });

const searchParams = { initialIndex: constants.SEARCH_DISCOVER_INDEX, from: FROM.DISCOVER };

/** All items of a category. On the home page, a carousel shows some of them. */
export function DiscoverCategoryContainer({
  navigation,
  route: { params = {} },
}: ScreenProps<'DiscoverCategoryContainer'>) {
  const styles = useStyles();
  const { title } = params;
  const { fetchDiscoverNewsfeed } = useActions();
  // After a browser reload, the parameters no longer contain the items. The discover feed may contain them.
  const categoryInFeed = useAppSelector(({ discover }) =>
    discover.newsfeed.find(({ categoryCode }) => categoryCode === params.categoryId),
  );
  // `??` falls through only on null or undefined, so an empty array in the parameters counts as
  // given and the feed isn't consulted. The last fallback lets the list render while neither
  // source has the category.
  const items = params.items ?? categoryInFeed?.articles ?? [];

  // A layout effect sets the header before the screen is painted, so the title and buttons don't
  // appear a moment late. `styles` is a dependency because the header function uses it.
  useLayoutEffect(() => {
    navigation.setOptions({
      title,
      headerRight: () => (
        <View style={styles.buttons}>
          {screens.searchEnabled && (
            <NavBarButton
              aria-label="Search"
              icon={images.icons.magnifyingGlass}
              onPress={() => goTo('SearchContainer', searchParams)}
            />
          )}
          <PodcastPlayerButton />
        </View>
      ),
    });
  }, [navigation, title, styles]);

  // An effect event reads the current `params` without making them a dependency, so the effect
  // below can run on mount alone. Listing `params` there instead would count another view whenever
  // they change.
  const trackCategoryView = useEffectEvent(() => {
    // `categoryTitle` is the category's name for analytics. The header shows `title`.
    const { categoryTitle = '', categoryId, previousScreen } = params;
    QVFirebaseAnalytics.trackScreenView(categoryTitle);
    QVErrorTracker.leaveBreadcrumb(categoryTitle);
    QVAnalytics.event(DISCOVER.CATEGORY_VIEWED, { name: categoryTitle, From: previousScreen });
    // The id joins the stream's name and the category with a colon: for the category 'food', it
    // ends in ':food'.
    const foreignId = `${constants.STREAM_DISCOVER_CATEGORY}:${categoryId}`;
    QVAnalytics.trackStreamEngagement(DISCOVER.CATEGORY_VIEWED, foreignId);
  });
  useEffect(() => trackCategoryView(), []);

  return (
    <DiscoverList
      items={items}
      onPress={openItem}
      onSeen={trackItemView}
      ListEmptyComponent={<FailedPage onRetry={() => void fetchDiscoverNewsfeed()} />}
    />
  );
}

const useStyles = createStyles({ buttons: { flexDirection: 'row', alignItems: 'center' } });
