import { findFocusedRoute, getStateFromPath, type LinkingOptions } from '@react-navigation/native';
import { Platform } from 'react-native';
import { member } from '@/services/session/appStore';
import type { RouteName, Screens } from '@/services/navigation/routes';

/** Without a member the other pages are steps of something that a reload has ended. */
const startingPoints: RouteName[] = [
  'SignInContainer',
  'SignUpContainer',
  'ForgotPasswordContainer',
];

/** In a browser the address says which screen is open, and a reload comes back to it. */
export const linking: LinkingOptions<Screens> | undefined =
  Platform.OS === 'web'
    ? {
        prefixes: [],
        getStateFromPath(path, options) {
          const state = getStateFromPath(path, options);
          const page = state && findFocusedRoute(state)?.name;
          const isThere = member().isLoggedIn || startingPoints.some((name) => name === page);
          return isThere ? state : undefined;
        },
      }
    : undefined;
