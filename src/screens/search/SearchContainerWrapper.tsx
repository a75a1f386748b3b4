/*
 * Connects the search page to navigation and analytics, so that `SearchScreen` itself needs
 * neither. It adds the top safe area and offers a way back just when the navigation has a previous
 * screen.
 */
import { useEffect, useEffectEvent } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { createStyles } from '@/resources/createStyles';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { SearchScreen, segmentNames } from './SearchScreen';

const { TAPPED, TOPIC_SELECTED } = analyticsEvents.SEARCH;

/**
 * An index without a name is reported with an empty topic.
 */
const trackSegmentChange = (segment: number): void =>
  QVAnalytics.event(TOPIC_SELECTED, { Topic: segmentNames[segment] ?? '' });

/** Search page as a navigation screen: reads the route's parameters and tracks the opening. */
export function SearchContainerWrapper({ navigation, route }: ScreenProps<'SearchContainer'>) {
  const styles = useStyles();
  const { top } = useSafeAreaInsets();
  // The screen can be opened without any parameters. A missing index then becomes NaN and falls
  // back to 0, while "2" becomes 2.
  const { initialIndex, from, groupFeedId } = route.params ?? {};
  // As an effect event it reads `from` without being a dependency, so a later change of the
  // parameters doesn't count as another opening.
  const trackOpening = useEffectEvent(() => QVAnalytics.event(TAPPED, { From: from }));
  useEffect(() => trackOpening(), []);
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <SearchScreen
        // After a browser reload, the index is a string.
        initialIndex={Number(initialIndex) || 0}
        groupFeedId={groupFeedId}
        goBack={navigation.canGoBack() ? () => navigation.goBack() : undefined}
        trackSegmentChange={trackSegmentChange}
      />
    </View>
  );
}

const useStyles = createStyles({ page: { flex: 1, backgroundColor: '$white' } });
