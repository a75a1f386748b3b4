import type { RouteName } from '@/services/navigation/routes';
import { member } from '@/services/session/appStore';

const signedOutScreens: RouteName[] = [
  'SignInContainer',
  'SignUpContainer',
  'ForgotPasswordContainer',
];

/** Whether the app can start with this screen. Signed out, most screens are steps of a flow that a restart has ended. */
export const canStartWith = (name: string | undefined): boolean =>
  member().isLoggedIn || signedOutScreens.some((screen) => screen === name);
