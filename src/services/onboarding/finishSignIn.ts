import { analyticsEvents } from '@/resources/analyticsEvents';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { AccountHelper } from '@/services/session/AccountHelper';
import { actions, member } from '@/services/session/appStore';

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
}
