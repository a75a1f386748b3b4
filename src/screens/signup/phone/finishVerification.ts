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
import { goToNext, questionStep } from '@/services/questions/questionRun';
import { showFailure } from '@/services/onboarding/showFailure';
import { actions, member } from '@/services/session/appStore';

/** The pages of the phone and of its code have several routes each. */
export type VerificationRoute = RouteProp<Record<string, PhoneVerificationRouteParams | undefined>>;

const callers: Record<string, RouteName> = {
  [constants.FROM_PROFILE_PAGE]: 'ProfileContainer',
  [constants.FROM_YOUR_PROFILE_MODAL]: 'YourProfileModal',
  [constants.FROM_MESSAGE_PAGE]: 'MessagesContainer',
};

/** What a verified member may do stands in their record, and in the groups. */
async function readVerified(): Promise<void> {
  await actions().fetchMyProfile(member().oauthId);
  if (member().permissions.roleName !== constants.ROLE_NAME_UNVERIFIED_USER) void refreshGroups();
}

/**
 * Whether the phone was verified, as far as that can be known after an answer was lost. In a sign-up the back end checks it
 * once more when it makes the account; a sign-in begins anew.
 */
export async function isProven(params: PhoneVerificationRouteParams): Promise<boolean> {
  if (!params.forUnverifiedUser) return !params.isSignInFlow;
  await readVerified();
  return member().permissions.roleName !== constants.ROLE_NAME_UNVERIFIED_USER;
}

type Navigation = Pick<NavigationProp<ParamListBase>, 'dispatch' | 'isFocused'> & {
  getState: () => { routes: { name: string }[] } | undefined;
};

/** To the page that asked for the proof. It keeps what it was opened with. */
export function returnToCaller(path: string | undefined, navigation: Navigation): void {
  const caller = callers[path ?? ''];
  // After a reload in a browser nobody knows whose profile it was.
  const isLost =
    caller === 'ProfileContainer' &&
    navigation.getState()?.routes.every(({ name }) => name !== caller);
  navigation.dispatch(
    caller && !isLost
      ? CommonActions.navigate(caller, undefined, { merge: true })
      : StackActions.popToTop(),
  );
}

/** The member is a verified one now, and the screen that asked for it shows that. */
async function showVerified(path: string | undefined, navigation: Navigation): Promise<boolean> {
  try {
    await readVerified();
  } catch (failure) {
    QVErrorTracker.notify(failure);
    if (navigation.isFocused()) showFailure(strings.errors.general, failure);
    return false;
  }
  if (navigation.isFocused()) returnToCaller(path, navigation);
  return true;
}

/**
 * Goes on with what the phone was verified for. False when that failed: the person has been told why, and it can be
 * repeated without another code.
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
  // The proof is asked for a second time only because the account couldn't be made without it.
  if (modal || questionStep({ onboardingIndex }).isFinal) return finishSignUp();
  if (forUnverifiedUser) return showVerified(phoneVerificationPath, navigation);
  goToNext({ onboardingIndex }, analyticsEvents.MP_ACTIONS.FROM.FORM_COMPLETED);
  return true;
}
