import { goTo } from '@/services/navigation/goTo';

/** Closes everything that a signed-out user has opened, and shows the sign-in screen. */
export function popToRootThenGoToSignIn(): void {
  goTo('WelcomeScreenContainer');
  goTo('SignInContainer');
}
