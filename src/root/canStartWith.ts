import type { RouteName } from '@/services/navigation/routes';
import { member } from '@/services/session/appStore';

const signedOutScreens: RouteName[] = [
  'SignInContainer',
  'SignUpContainer',
  'ForgotPasswordContainer',
];

/**
 * Whether the app can start with this screen. Signed-out users can only start with the screens above: all others are steps of a
 * flow, which ends when the app restarts.
 */
export const canStartWith = (name: string | undefined): boolean =>
  member().isLoggedIn || signedOutScreens.some((screen) => screen === name);
