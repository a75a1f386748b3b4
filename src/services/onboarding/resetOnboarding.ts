import { actions, member } from '@/services/session/appStore';
import { cancelSignInAttempt } from '@/store/signInAttempt';
import { initialState } from '@/store/user/initialState';

/** Option lists (`auth`) and device ids belong to no particular member. */
const fieldsToKeep = ['auth', 'deviceUuid', 'mixpanelDistinctId'];

/** Runs before each sign-in or sign-up, so that data from an earlier attempt doesn't end up in this member's profile. */
export function resetOnboarding(): void {
  cancelSignInAttempt();
  const initialValues: Partial<Record<string, unknown>> = { ...initialState };
  const fieldsToReset = Object.keys(member()).filter((field) => !fieldsToKeep.includes(field));
  void actions().setUserProfile(
    Object.fromEntries(fieldsToReset.map((field) => [field, initialValues[field]])),
  );
}
