import { goTo } from '@/services/navigation/goTo';

/** Leaves whatever somebody signed out has opened, and shows the sign-in. */
export function popToRootThenGoToSignIn(): void {
  goTo('WelcomeScreenContainer');
  goTo('SignInContainer');
}
