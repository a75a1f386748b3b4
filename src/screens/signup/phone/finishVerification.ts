import {
  CommonActions,
  StackActions,
  type NavigationProp,
  type ParamListBase,
  type RouteProp,
} from '@react-navigation/native';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { refreshGroups } from '@/services/groups/refreshGroups';
import type { PhoneVerificationRouteParams } from '@/services/navigation/routeParams';
import type { RouteName } from '@/services/navigation/routes';
import { finishSignIn } from '@/services/onboarding/finishSignIn';
import { finishSignUp } from '@/services/onboarding/finishSignUp';
import { goToNext, getQuestionStep } from '@/services/questions/questionnaire';
import { showFailure } from '@/services/onboarding/showFailure';
import { actions, member } from '@/services/session/appStore';

/** Route of either verification page. Each page has several routes. */
export type VerificationRoute = RouteProp<Record<string, PhoneVerificationRouteParams | undefined>>;

/** The pages on which a signed-in member verifies their phone. */
const verificationRoutes = [
  'PhoneVerificationCodeInputForUnverified',
  'PhoneVerificationCodeVerifyForUnverified',
];

/**
 * By `phoneVerificationPath`: the screen that asked a signed-in member to verify their phone. Without a path, it is the one below the
 * verification.
 */
const callerRoutes: Record<string, RouteName> = {
  [constants.FROM_PROFILE_PAGE]: 'ProfileContainer',
  [constants.FROM_YOUR_PROFILE_MODAL]: 'YourProfileModal',
  [constants.FROM_MESSAGE_PAGE]: 'MessagesContainer',
};

/** Reloads what depends on the verification: the permissions in the member's record, and the groups. */
async function reloadPermissions(): Promise<void> {
  await actions().fetchMyProfile(member().oauthId);
  if (member().permissions.roleName !== constants.ROLE_NAME_UNVERIFIED_USER) void refreshGroups();
}

/**
 * Finds out whether to treat the phone as verified although the response was lost. During sign-up: yes, because the back end checks
 * it again when it creates the account. During sign-in: no, the user has to start again. For a signed-in member: reloads their
 * permissions, which show it.
 */
export async function checkIfPhoneVerified(params: PhoneVerificationRouteParams): Promise<boolean> {
  if (!params.forUnverifiedUser) return !params.isSignInFlow;
  await reloadPermissions();
  return member().permissions.roleName !== constants.ROLE_NAME_UNVERIFIED_USER;
}

type Navigation = Pick<NavigationProp<ParamListBase>, 'dispatch' | 'isFocused'> & {
  getState: () => { routes: { name: string }[] } | undefined;
};

/** Returns to the screen that required the verification. That screen keeps its parameters. */
export function returnToCaller(callerKey: string | undefined, navigation: Navigation): void {
  const callerRoute = callerRoutes[callerKey ?? ''];
  const routes = navigation.getState()?.routes ?? [];
  // After a browser reload, the profile may be missing in the stack. It can't be opened again, because its member is unknown.
  const isProfileMissing =
    callerRoute === 'ProfileContainer' && routes.every(({ name }) => name !== callerRoute);
  const callerIndex = routes.findLastIndex(({ name }) => !verificationRoutes.includes(name));
  navigation.dispatch(
    callerRoute && !isProfileMissing
      ? CommonActions.navigate(callerRoute, undefined, { merge: true })
      : StackActions.pop(routes.length - 1 - callerIndex),
  );
}

/** Reloads the permissions of a member who is now verified, and returns to the calling screen. Returns false after an error. */
async function reloadAndReturn(
  callerKey: string | undefined,
  navigation: Navigation,
): Promise<boolean> {
  try {
    await reloadPermissions();
  } catch (failure) {
    QVErrorTracker.notify(failure);
    if (navigation.isFocused()) showFailure(strings.errors.general, failure);
    return false;
  }
  if (navigation.isFocused()) returnToCaller(callerKey, navigation);
  return true;
}

/**
 * Continues after the phone was verified: completes the sign-in or sign-up, or returns to the calling screen. Shows errors itself,
 * and returns false after one. It can then be called again without a new code.
 */
export async function finishVerification(
  params: PhoneVerificationRouteParams,
  navigation: Navigation,
): Promise<boolean> {
  const {
    onboardingIndex,
    isSignInFlow,
    forUnverifiedUser: isSignedIn,
    modal: isRepeated,
    phoneVerificationPath: callerKey,
  } = params;
  if (isSignInFlow) {
    finishSignIn();
    return true;
  }
  // After a repeated verification, only the account still has to be created.
  if (isRepeated || getQuestionStep({ onboardingIndex }).isFinal) return finishSignUp();
  if (isSignedIn) return reloadAndReturn(callerKey, navigation);
  goToNext({ onboardingIndex }, analyticsEvents.MP_ACTIONS.FROM.FORM_COMPLETED);
  return true;
}
