import { analyticsEvents } from '@/resources/analyticsEvents';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { saveEditedProfile } from '@/services/questions/saveAnswers';
import { AccountHelper } from '@/services/session/AccountHelper';
import { actions, member } from '@/services/session/appStore';
import { forgetUnheardAccount, unheardAccount } from './unheardAccount';

/** Sends what was changed in a sign-up after its account was there. Until it is accepted, the profile editor keeps it. */
async function sendLateAnswers(): Promise<void> {
  const { changes = {} } = unheardAccount() ?? {};
  forgetUnheardAccount();
  if (Object.keys(changes).length === 0) return;
  await actions().setProfileEdits(changes);
  await saveEditedProfile();
}

/** Every sign-in ends here, after its last factor: the member's own screens take the place of these. */
export function finishSignIn(): void {
  const { oauthId = '', email, phoneNumber } = member();
  QVAnalytics.setUserId(oauthId);
  QVAnalytics.setStreamUserId(oauthId);
  QVAnalytics.setEmail(email);
  if (phoneNumber) QVAnalytics.setUserProperties({ [analyticsEvents.MFA_AUTH]: true });
  void QVAnalytics.trackUserProfileWithAnalytics(member());
  actions().setUserLoggedIn();
  void AccountHelper.onPressConnect();
  sendLateAnswers().catch((failure: unknown) => QVErrorTracker.notify(failure));
}
