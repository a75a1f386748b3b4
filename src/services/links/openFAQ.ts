/*
 * Reports a view of the FAQ through two analytics calls that carry the same name and properties,
 * then goes to the browser route the caller chose. The page's address is built from the configured
 * base address.
 */
import { QVConfig } from '@/config/QVConfig';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { goTo } from '@/services/navigation/goTo';

const { VIEWED } = analyticsEvents.FAQ;

/** `from` is the screen that opens the FAQ, for analytics. */
export function openFAQ(from: string, route: 'WebBrowser' | 'WebBrowserModal'): void {
  QVAnalytics.event(VIEWED, { From: from });
  QVAnalytics.trackIterableEvent(VIEWED, { From: from });
  goTo(route, {
    title: strings.settings.learnMoreFAQ,
    url: `${QVConfig.get('kindrelWebUrl')}/faq/?hideHeader=1`,
  });
}
