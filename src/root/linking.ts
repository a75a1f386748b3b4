import {
  findFocusedRoute,
  getPathFromState,
  getStateFromPath,
  type LinkingOptions,
} from '@react-navigation/native';
import { Platform } from 'react-native';
import { QVConfig } from '@/config/QVConfig';
import { withoutDiagnosis } from '@/lib/siteUrls';
import { linkTargets } from '@/services/links/linkTargets';
import { QVDeepLinks } from '@/services/links/QVDeepLinks';
import { navigateOnceSignedIn, openScreen } from '@/services/navigation/goTo';
import type { Screens } from '@/services/navigation/routes';
import { member } from '@/services/session/appStore';
import { canStartWith } from './canStartWith';

/** Route parameters that must not end up in the URL and the browser history. */
const privateParams = [
  ...['displayName', 'email', 'emailAddress', 'phoneNumber', 'countryDialingCode'], // personal data
  ...['text', 'message'], // what members write
];
const isPrivate = (name: string) => privateParams.includes(name);

/**
 * Removes objects, private data and the member's diagnosis from the parameters of all routes. The in-app browser adds the diagnosis
 * to its URL again. Keeps `params`, the parameters for a nested screen.
 */
const withoutPrivateData = <State>(state: State): State =>
  JSON.parse(JSON.stringify(state), (key, value: unknown) =>
    key === 'params' && value
      ? Object.fromEntries(
          Object.entries(value)
            .filter(
              ([name, param]) => name === 'params' || (Object(param) !== param && !isPrivate(name)),
            )
            .map(([name, param]) => [
              name,
              typeof param === 'string' ? withoutDiagnosis(param) : param,
            ]),
        )
      : value,
  );

type State = ReturnType<typeof getStateFromPath>;

/** Removes texts for the composer and titles of chats from the parameters, because anybody could have crafted the URL. */
const withoutUntrustedText = (state: State): State =>
  state &&
  JSON.parse(JSON.stringify(state), (key, value: { name?: string; params?: object } | null) => {
    if (key === 'text') return undefined;
    const isChat = value?.params && value.name?.startsWith('ChatContainer');
    return isChat ? { ...value, params: { ...value.params, title: undefined } } : value;
  });

/**
 * Converts a path that the browser app was opened with to a deep link. It may have the format of the product's website
 * (`/thread?id=42`) or of the app's own links (`/thread/42`). Returns undefined for all other paths, such as those of screens.
 */
function toDeepLink(path: string): string | undefined {
  const [page = '', query] = path.split('?');
  const [, target = '', id] = page.split('/');
  if (target !== 'group' && !linkTargets[target]) return undefined;
  // The website's URLs have the id in the query (`/thread?id=1`), the app's own in the path (`/thread/1`). The query of the app's own
  // URLs is dropped, because it may contain tracking parameters of an email.
  const params = new URLSearchParams(query);
  const isWebsiteUrl =
    target === 'group' || (!id && ['id', 'groupId', 'view'].some((name) => params.has(name)));
  return isWebsiteUrl ? QVConfig.get('kindrelWebUrl') + path : page.slice(1);
}

/** If the initial URL needs screens of signed-in members, opens it once these screens are mounted, such as after sign-in. */
function openOnceSignedIn(path: string, state: State): void {
  const link = toDeepLink(path);
  if (link) {
    navigateOnceSignedIn(() => void QVDeepLinks.handleDeepLink(link).catch(console.warn));
  } else if (state?.routes[0]?.name === 'Tabs' && !member().isLoggedIn) {
    const { name, params } = findFocusedRoute(state) ?? {};
    if (name) navigateOnceSignedIn(() => openScreen(name, params));
  }
}

let isInitialUrlHandled = false;

/** Browser only: keeps the URL in sync with the open screen, so that a reload returns to it. */
export const linking: LinkingOptions<Screens> | undefined =
  Platform.OS === 'web'
    ? {
        prefixes: [],
        getPathFromState: (state, options) => getPathFromState(withoutPrivateData(state), options),
        getStateFromPath(path, options) {
          const state = withoutUntrustedText(getStateFromPath(path, options));
          if (!isInitialUrlHandled) openOnceSignedIn(path, state);
          isInitialUrlHandled = true;
          // Only the initial URL can be a deep link, and `openOnceSignedIn` has already handled it.
          if (toDeepLink(path)) return undefined;
          const screen = state && findFocusedRoute(state)?.name;
          return canStartWith(screen) ? state : undefined;
        },
      }
    : undefined;
