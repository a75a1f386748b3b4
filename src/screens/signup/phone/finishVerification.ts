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

/** Each of the two verification pages has several routes. */
export type VerificationRoute = RouteProp<Record<string, PhoneVerificationRouteParams | undefined>>;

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
 * Whether to treat the phone as verified although the response was lost. During sign-up: yes, because the back end checks it again
 * when it creates the account. During sign-in: no, the user has to start again.
 */
export async function isPhoneVerified(params: PhoneVerificationRouteParams): Promise<boolean> {
  if (!params.forUnverifiedUser) return !params.isSignInFlow;
  await reloadPermissions();
  return member().permissions.roleName !== constants.ROLE_NAME_UNVERIFIED_USER;
}

type Navigation = Pick<NavigationProp<ParamListBase>, 'dispatch' | 'isFocused'> & {
  getState: () => { routes: { name: string }[] } | undefined;
};

/** Returns to the screen that required the verification. It keeps its parameters. */
export function returnToCaller(path: string | undefined, navigation: Navigation): void {
  const callerRoute = callerRoutes[path ?? ''];
  // After a browser reload, the profile may be missing in the stack, and its member is unknown.
  const isLost =
    callerRoute === 'ProfileContainer' &&
    navigation.getState()?.routes.every(({ name }) => name !== callerRoute);
  navigation.dispatch(
    callerRoute && !isLost
      ? CommonActions.navigate(callerRoute, undefined, { merge: true })
      : StackActions.popToTop(),
  );
}

/** Reloads the member, who is verified now, and returns to the previous screen. Returns false after an error. */
async function reloadAndReturn(path: string | undefined, navigation: Navigation): Promise<boolean> {
  try {
    await reloadPermissions();
  } catch (failure) {
    QVErrorTracker.notify(failure);
    if (navigation.isFocused()) showFailure(strings.errors.general, failure);
    return false;
  }
  if (navigation.isFocused()) returnToCaller(path, navigation);
  return true;
}

/**
 * Continues with what the phone was verified for. Returns false after an error, which it shows. The step can be repeated without
 * another code.
 */
export async function finishVerification(
  params: PhoneVerificationRouteParams,
  navigation: Navigation,
): Promise<boolean> {
  const { onboardingIndex, isSignInFlow, forUnverifiedUser, modal, phoneVerificationPath } = params;
  if (isSignInFlow) {
    finishSignIn();
    return true;
  }
  // `modal`: the account couldn't be created without verifying the phone again.
  if (modal || getQuestionStep({ onboardingIndex }).isFinal) return finishSignUp();
  if (forUnverifiedUser) return reloadAndReturn(phoneVerificationPath, navigation);
  goToNext({ onboardingIndex }, analyticsEvents.MP_ACTIONS.FROM.FORM_COMPLETED);
  return true;
}
