/*
 * Opens an article in the in-app browser and reports reading progress. The injected script posts
 * scroll positions, the tracker turns them into newly passed marks, and each mark becomes one
 * engagement event for the article.
 */
import { useRoute, type RouteProp } from '@react-navigation/native';
import { useState } from 'react';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import type { Screens } from '@/services/navigation/routes';
import { createReadDepthTracker, readDepthScript } from './readDepth';
import { WebBrowser } from './WebBrowser';

const { ARTICLE_READ_25, ARTICLE_READ_50, ARTICLE_READ_75, ARTICLE_READ_100 } =
  analyticsEvents.DISCOVER;
const events = {
  25: ARTICLE_READ_25,
  50: ARTICLE_READ_50,
  75: ARTICLE_READ_75,
  100: ARTICLE_READ_100,
};

/** In-app browser for articles. Tracks how far the member reads. */
export function DiscoverWebBrowserContainer() {
  const { params } = useRoute<RouteProp<Screens, 'DiscoverWebBrowserContainer'>>();
  // React calls the factory once and keeps the function it returns, so marks already reported are
  // remembered across renders.
  const [getPassedMarks] = useState(createReadDepthTracker);
  const id = params?.item?.id;

  function onMessage(message: string) {
    if (!id) return; // opened without an article record
    try {
      // One message can pass several marks: a jump from 0 to 80 percent reports 25, 50 and 75.
      for (const mark of getPassedMarks(message)) {
        QVAnalytics.trackStreamEngagement(events[mark], `${constants.STREAM_ARTICLE}:${id}`);
      }
    } catch (failure) {
      console.warn('Unexpected message from the page', failure);
    }
  }

  return <WebBrowser injectedJavaScript={readDepthScript} onMessage={onMessage} />;
}
