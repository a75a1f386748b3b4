import { analyticsEvents } from '@/resources/analyticsEvents';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { saveEditedProfile } from '@/services/questions/saveAnswers';
import { AccountHelper } from '@/services/session/AccountHelper';
import { actions, member } from '@/services/session/appStore';
import { clearRequestedAccount, getRequestedAccount } from './requestedAccount';

/**
 * If the response to a sign-up was lost, the account may exist although the user is still answering questions. Saves the answers
 * that they changed since then. If that fails, the profile editor keeps them.
 */
async function saveLateAnswers(): Promise<void> {
  const { changes = {} } = getRequestedAccount() ?? {};
  clearRequestedAccount();
  if (Object.keys(changes).length === 0) return;
  await actions().setProfileEdits(changes);
  await saveEditedProfile();
}

/** Completes every sign-in after its last factor. The app then shows the member's screens. */
export function finishSignIn(): void {
  const { oauthId = '', email, phoneNumber } = member();
  QVAnalytics.setUserId(oauthId);
  QVAnalytics.setStreamUserId(oauthId);
  QVAnalytics.setEmail(email);
  if (phoneNumber) QVAnalytics.setUserProperties({ [analyticsEvents.MFA_AUTH]: true });
  void QVAnalytics.trackUserProfileWithAnalytics(member());
  actions().setUserLoggedIn();
  void AccountHelper.onPressConnect(); // connects the chat
  saveLateAnswers().catch((failure: unknown) => QVErrorTracker.notify(failure));
}
