import { useRoute, type RouteProp } from '@react-navigation/native';
import { useState } from 'react';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import type { Screens } from '@/services/navigation/routes';
import { createReadDepth, readDepthScript } from './readDepth';
import { WebBrowser } from './WebBrowser';

const { ARTICLE_READ_25, ARTICLE_READ_50, ARTICLE_READ_75, ARTICLE_READ_100 } =
  analyticsEvents.DISCOVER;
const events = {
  25: ARTICLE_READ_25,
  50: ARTICLE_READ_50,
  75: ARTICLE_READ_75,
  100: ARTICLE_READ_100,
};

/** The browser for articles. It tells how far one was read. */
export function DiscoverWebBrowserContainer() {
  const { params } = useRoute<RouteProp<Screens, 'DiscoverWebBrowserContainer'>>();
  const [marksPassed] = useState(createReadDepth);
  const id = params?.item?.id;

  function onMessage(message: string) {
    if (!id) return; // opened without an article to name
    try {
      for (const mark of marksPassed(message)) {
        QVAnalytics.trackStreamEngagement(events[mark], `${constants.STREAM_ARTICLE}:${id}`);
      }
    } catch (failure) {
      console.warn('The page posted something else', failure);
    }
  }

  return <WebBrowser injectedJavaScript={readDepthScript} onMessage={onMessage} />;
}
