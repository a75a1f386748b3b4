import { Linking, Platform } from 'react-native';
import { isKindrelWebUrl, isBlockedOnPhones, isWebPageUrl, parseUrl } from '@/lib/siteUrls';
import { QVConfig } from '@/config/QVConfig';
import { notificationEventBus } from '@/platform/eventBus';
import { hasRestarted } from '@/platform/restart';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { appEvents } from '@/resources/appEvents';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { goTo } from '@/services/navigation/goTo';
import { watchForPageChange } from '@/services/navigation/watchForPageChange';
import { member } from '@/services/session/appStore';
import { followLink } from './followLink';
import { openExternalLink } from './openExternalLink';
import { convertToProcessableUrl } from './siteLinks';

/** A link with additional data from its sender. */
type LinkRecord = {
  deeplink?: string;
  title?: string;
  category?: string;
  source?: string;
  [detail: string]: unknown;
};

/** Called when a link asks the member to set up a second factor. */
type OnEnrollMFA = () => void;

const opensOutsideApp = (link: string): boolean =>
  link.startsWith('intent://') ||
  ['itunes.apple.com', 'apps.apple.com', 'play.google.com', '/appStore/'].some((store) =>
    link.includes(store),
  );

const isUrlFromIterable = (value: unknown): boolean =>
  typeof value === 'string' &&
  parseUrl(value)?.searchParams.get('utm_source')?.toLowerCase() === 'iterable';

function showPage(url: string, inModal: boolean): void {
  if (!inModal) {
    goTo('WebBrowser', { url, showCloseButton: false });
    return;
  }
  const page = { url, showCloseButton: true };
  // The modal's stack and the page in it have the same name. The stack opens the page with `screen` and `params`. If it is already
  // open, the page receives all these parameters itself, so it needs `url` and `showCloseButton` directly.
  goTo('DiscoverWebBrowserModal', { screen: 'DiscoverWebBrowserModal', params: page, ...page });
}

/** Follows a link to a web page, another app, or a screen. Links to screens are also emitted as `APP_EVENT`. */
async function handleDeepLink(
  input: string | LinkRecord = {},
  onEnrollMFA?: OnEnrollMFA,
): Promise<void> {
  const details: LinkRecord = typeof input === 'string' ? {} : input;
  const url = typeof input === 'string' ? input : input.deeplink;
  if (!url || typeof url !== 'string') return;

  const prefix = QVConfig.get('deeplinkPrefix');
  const withoutPrefix = (text: string, prefixToRemove: string) =>
    text.startsWith(prefixToRemove) ? text.slice(prefixToRemove.length) : text;
  // "browser?URL" opens a web page in a modal, "pushBrowser?URL" as a screen on top of the current one.
  const withoutModalPrefix = withoutPrefix(url, prefix + appEvents.IN_APP_BROWSER_PREFIX);
  const withoutBrowserPrefix = withoutPrefix(
    withoutModalPrefix,
    prefix + appEvents.IN_APP_BROWSER_PUSH_PREFIX,
  );
  let link = withoutPrefix(withoutBrowserPrefix, prefix);
  // A link without any of these prefixes may be a page of the product's website for which the app has a screen.
  if (link === withoutBrowserPrefix && isKindrelWebUrl(url)) {
    const hasLeftPage = watchForPageChange();
    link = await convertToProcessableUrl(url); // may wait for the back end
    // Signed-out users aren't interrupted: for them, the link opens after the sign-in.
    if (member().isLoggedIn && hasLeftPage()) return;
  }

  if (opensOutsideApp(link) || isBlockedOnPhones(link)) {
    openExternalLink(link);
    return;
  }
  if (!isWebPageUrl(link)) {
    const event = { deeplink: link, ...details, link };
    notificationEventBus.trigger('APP_EVENT', event);
    followLink(event);
    return;
  }
  if (isKindrelWebUrl(link) && link.includes('enableMFA')) onEnrollMFA?.();
  else showPage(link, withoutBrowserPrefix === withoutModalPrefix); // in a modal unless the prefix was "pushBrowser?"
  QVAnalytics.event(analyticsEvents.DISCOVER.PAGEVIEW, {
    url: link,
    type: 'article',
    from: link.includes(appEvents.EMAIL_DIGEST_FROM) ? 'Email Digest' : 'Push',
    title: details.title,
    category: details.category,
    source: details.source,
  });
}

/** Follows a link from outside the app. Reports errors, since no caller handles them. */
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
let isLaunchLinkHandled = false;
/** The last link received while running. On Android, `getInitialURL` may return it as well, but it must be followed only once. */
let lastUrl: string | undefined;

export const QVDeepLinks = {
  handleDeepLink,

  /**
   * Follows links that are opened while the app is running. With several listeners, each link is followed only once, and
   * the newest callback is used. Returns a cleanup function.
   */
  initDeepLinkListener(onEnrollMFA?: OnEnrollMFA): () => void {
    const listener = { onEnrollMFA };
    listeners.add(listener);
    subscription ??= Linking.addEventListener('url', ({ url }) => {
      lastUrl = url;
      void handleOpenURL(
        url,
        [...listeners].findLast((registered) => registered.onEnrollMFA)?.onEnrollMFA,
      );
    });
    return () => {
      listeners.delete(listener);
      if (listeners.size > 0) return;
      subscription?.remove();
      subscription = undefined;
    };
  },

  /**
   * Runs at every app start, and forgets the links of the previous one: Android may close the activity but keep the JavaScript
   * running. The next activity then has its own link.
   */
  expectLaunchLink(): void {
    isLaunchLinkHandled = false;
    lastUrl = undefined;
  },

  /** Returns the link that opened the app, only once. */
  async getInitialDeepLink(): Promise<string | undefined> {
    // In the browser, it is the page's URL, which React Navigation handles.
    if (isLaunchLinkHandled || Platform.OS === 'web') return undefined;
    isLaunchLinkHandled = true;
    if (await hasRestarted()) return undefined; // the system would return the same link as before the restart
    const url = await Linking.getInitialURL();
    return url && url !== lastUrl ? url : undefined;
  },
};
