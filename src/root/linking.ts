import {
  findFocusedRoute,
  getPathFromState,
  getStateFromPath,
  type LinkingOptions,
} from '@react-navigation/native';
import { Platform } from 'react-native';
import { member } from '@/services/session/appStore';
import type { RouteName, Screens } from '@/services/navigation/routes';

/** Without a member the other pages are steps of something that a reload has ended. */
const startingPoints: RouteName[] = [
  'SignInContainer',
  'SignUpContainer',
  'ForgotPasswordContainer',
];

/** What a browser must not keep in its history. */
const isPrivate = (name: string) =>
  ['email', 'emailAddress', 'phoneNumber', 'countryDialingCode', 'text', 'message'].includes(name);

/** Records have no place in an address, nor has what is private. */
const withoutRecords = <State>(state: State): State =>
  JSON.parse(JSON.stringify(state), (key, value: unknown) =>
    key === 'params' && value
      ? Object.fromEntries(
          Object.entries(value).filter(
            ([name, part]) => name === 'params' || (Object(part) !== part && !isPrivate(name)),
          ),
        )
      : value,
  );

/** In a browser the address says which screen is open, and a reload comes back to it. */
export const linking: LinkingOptions<Screens> | undefined =
  Platform.OS === 'web'
    ? {
        prefixes: [],
        getPathFromState: (state, options) => getPathFromState(withoutRecords(state), options),
        getStateFromPath(path, options) {
          const state = getStateFromPath(path, options);
          const page = state && findFocusedRoute(state)?.name;
          const isThere = member().isLoggedIn || startingPoints.some((name) => name === page);
          return isThere ? state : undefined;
        },
      }
    : undefined;
