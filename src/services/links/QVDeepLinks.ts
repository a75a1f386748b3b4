import { Linking, Platform } from 'react-native';
import { isKindrelWebUrl, isRefusedByPhones, isWebAddress, parseAddress } from '@/lib/siteAddress';
import { QVConfig } from '@/config/QVConfig';
import { notificationEventBus } from '@/platform/eventBus';
import { hasRestarted } from '@/platform/restart';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { appEvents } from '@/resources/appEvents';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { goTo } from '@/services/navigation/goTo';
import { followLink } from './followLink';
import { openExternalLink } from './openExternalLink';
import { convertToProcessableUrl } from './siteLinks';

/** A link with what its sender wants to say along with it. */
type LinkRecord = {
  deeplink?: string;
  title?: string;
  category?: string;
  source?: string;
  [detail: string]: unknown;
};

/** Runs when a link asks the member to set up a second factor. */
type OnEnrollMFA = () => void;

const opensOutside = (link: string): boolean =>
  link.startsWith('intent://') ||
  ['itunes.apple.com', 'apps.apple.com', 'play.google.com', '/appStore/'].some((store) =>
    link.includes(store),
  );

const isUrlFromIterable = (value: unknown): boolean =>
  typeof value === 'string' &&
  parseAddress(value)?.searchParams.get('utm_source')?.toLowerCase() === 'iterable';

function showPage(url: string, inModal: boolean): void {
  if (!inModal) {
    goTo('WebBrowser', { url, showCloseButton: false });
    return;
  }
  const page = { url, showCloseButton: true };
  // The page itself is asked for when the browser is open already, else the stack around it.
  goTo('DiscoverWebBrowserModal', { screen: 'DiscoverWebBrowserModal', params: page, ...page });
}

/**
 * Follows a link wherever it leads: to a web page, to another app, or to a place in the app, which the screens are told
 * as `APP_EVENT`. Fails when the back end can't say where a link to the web site leads.
 */
async function handleDeepLink(
  input: string | LinkRecord = {},
  onEnrollMFA?: OnEnrollMFA,
): Promise<void> {
  const details: LinkRecord = typeof input === 'string' ? {} : input;
  const received = typeof input === 'string' ? input : input.deeplink;
  if (!received || typeof received !== 'string') return;

  const prefix = QVConfig.get('deeplinkPrefix');
  const without = (text: string, head: string) =>
    text.startsWith(head) ? text.slice(head.length) : text;
  const afterModal = without(received, prefix + appEvents.IN_APP_BROWSER_PREFIX);
  const afterPush = without(afterModal, prefix + appEvents.IN_APP_BROWSER_PUSH_PREFIX);
  let link = without(afterPush, prefix);
  if (link === afterPush && isKindrelWebUrl(received))
    link = await convertToProcessableUrl(received);

  if (opensOutside(link) || isRefusedByPhones(link)) {
    openExternalLink(link);
    return;
  }
  if (!isWebAddress(link)) {
    const event = { deeplink: link, ...details, link };
    notificationEventBus.trigger('APP_EVENT', event);
    followLink(event);
    return;
  }
  if (isKindrelWebUrl(link) && link.includes('enableMFA')) onEnrollMFA?.();
  else showPage(link, afterPush === afterModal);
  QVAnalytics.event(analyticsEvents.DISCOVER.PAGEVIEW, {
    url: link,
    type: 'article',
    from: link.includes(appEvents.EMAIL_DIGEST_FROM) ? 'Email Digest' : 'Push',
    title: details.title,
    category: details.category,
    source: details.source,
  });
}

/** Links from outside have nobody who waits for them. */
async function handleOpenURL(url: string, onEnrollMFA?: OnEnrollMFA): Promise<void> {
  if (isUrlFromIterable(url)) {
    QVAnalytics.registerSuperProperties({
      [analyticsEvents.SESSION_SOURCE]: constants.SESSION_SOURCE_EMAIL,
    });
  }
  try {
    await handleDeepLink(url, onEnrollMFA);
  } catch (failure) {
    QVErrorTracker.notify(failure);
  }
}

const listeners = new Set<{ onEnrollMFA?: OnEnrollMFA }>();
let subscription: { remove(): void } | undefined;
let isLaunchLinkTaken = false;
/** Android calls this one, too, the link that opened the app. */
let lastUrl: string | undefined;

export const QVDeepLinks = {
  handleDeepLink,

  /**
   * Follows the links that reach the running app, until the function it gives back is called. However many listen, a
   * link is followed once, and the newest callback is the one that counts.
   */
  initDeepLinkListener(onEnrollMFA?: OnEnrollMFA): () => void {
    const listener = { onEnrollMFA };
    listeners.add(listener);
    subscription ??= Linking.addEventListener('url', ({ url }) => {
      lastUrl = url;
      void handleOpenURL(url, [...listeners].findLast((one) => one.onEnrollMFA)?.onEnrollMFA);
    });
    return () => {
      listeners.delete(listener);
      if (listeners.size > 0) return;
      subscription?.remove();
      subscription = undefined;
    };
  },

  /** Android may close the app's page and keep its code running: each page has a link of its own, or none. */
  expectLaunchLink(): void {
    isLaunchLinkTaken = false;
    lastUrl = undefined;
  },

  /** The link that opened the app, once. */
  async getInitialDeepLink(): Promise<string | undefined> {
    // In a browser it is the address of the page itself, and the navigation's.
    if (isLaunchLinkTaken || Platform.OS === 'web') return undefined;
    isLaunchLinkTaken = true;
    if (await hasRestarted()) return undefined;
    const url = await Linking.getInitialURL();
    return url && url !== lastUrl ? url : undefined;
  },
};
