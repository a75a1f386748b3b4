import type { RouteName } from '@/services/navigation/routes';
import { member } from '@/services/session/appStore';

const startingPoints: RouteName[] = [
  'SignInContainer',
  'SignUpContainer',
  'ForgotPasswordContainer',
];

/** Whether the app can start with the page. Without a member all but these are steps of something that a restart has ended. */
export const mayOpen = (name: string | undefined): boolean =>
  member().isLoggedIn || startingPoints.some((point) => point === name);
