import {
  findFocusedRoute,
  getPathFromState,
  getStateFromPath,
  type LinkingOptions,
} from '@react-navigation/native';
import { Platform } from 'react-native';
import { QVConfig } from '@/config/QVConfig';
import { constants } from '@/resources/constants';
import { linkTargets } from '@/services/links/linkTargets';
import { QVDeepLinks } from '@/services/links/QVDeepLinks';
import { goOnceSignedIn, open } from '@/services/navigation/goTo';
import type { Screens } from '@/services/navigation/routes';
import { member } from '@/services/session/appStore';
import { mayOpen } from './mayOpen';

/** What a browser must not keep in its history. */
const privateParams = [
  ...['displayName', 'email', 'emailAddress', 'phoneNumber', 'countryDialingCode'],
  ...['text', 'message'],
];
const isPrivate = (name: string) => privateParams.includes(name);

/** An article's address tells the member's diagnosis to the product web site. The page adds it anew. */
const diagnosis = new RegExp(`([?&])${constants.AD_DFP_TEST_PARAMETER}=[^&#]*&?`);
const withoutDiagnosis = (part: unknown): unknown =>
  typeof part === 'string' ? part.replace(diagnosis, '$1').replace(/[?&](?=#|$)/, '') : part;

/** Records have no place in an address, nor has what is private. */
const withoutRecords = <State>(state: State): State =>
  JSON.parse(JSON.stringify(state), (key, value: unknown) =>
    key === 'params' && value
      ? Object.fromEntries(
          Object.entries(value)
            .filter(
              ([name, part]) => name === 'params' || (Object(part) !== part && !isPrivate(name)),
            )
            .map(([name, part]) => [name, withoutDiagnosis(part)]),
        )
      : value,
  );

type State = ReturnType<typeof getStateFromPath>;

/** Anybody can make up an address: no text for the composer comes from there, and no name for a chat. */
const withoutWords = (state: State): State =>
  state &&
  JSON.parse(JSON.stringify(state), (key, value: { name?: string; params?: object } | null) => {
    if (key === 'text') return undefined;
    const isChat = value?.params && value.name?.startsWith('ChatContainer');
    return isChat ? { ...value, params: { ...value.params, title: undefined } } : value;
  });

/** The app's own links are addresses too, in the form that the product web site gives them or as a path. */
function linkIn(path: string): string | undefined {
  const [page = '', query] = path.split('?');
  const [, target = ''] = page.split('/');
  if (target !== 'group' && !linkTargets[target]) return undefined;
  // Only the web site's links name their target in the query. Others may carry parameters of a mail or a campaign.
  const params = new URLSearchParams(query);
  const isOfSite = target === 'group' || ['id', 'groupId', 'view'].some((name) => params.has(name));
  return isOfSite ? QVConfig.get('kindrelWebUrl') + path : page.slice(1);
}

/** What the browser was opened at, if that can't be shown at once: it waits for the sign-in, or for the page to stand. */
function openLater(path: string, state: State): void {
  const link = linkIn(path);
  if (link) {
    goOnceSignedIn(() => void QVDeepLinks.handleDeepLink(link).catch(console.warn));
  } else if (state?.routes[0]?.name === 'Tabs' && !member().isLoggedIn) {
    const { name, params } = findFocusedRoute(state) ?? {};
    if (name) goOnceSignedIn(() => open(name, params));
  }
}

let hasStarted = false;

/** In a browser the address says which screen is open, and a reload comes back to it. */
export const linking: LinkingOptions<Screens> | undefined =
  Platform.OS === 'web'
    ? {
        prefixes: [],
        getPathFromState: (state, options) => getPathFromState(withoutRecords(state), options),
        getStateFromPath(path, options) {
          const state = withoutWords(getStateFromPath(path, options));
          if (!hasStarted) openLater(path, state);
          hasStarted = true;
          if (linkIn(path)) return undefined;
          const page = state && findFocusedRoute(state)?.name;
          return mayOpen(page) ? state : undefined;
        },
      }
    : undefined;
