import { analyticsEvents } from '@/resources/analyticsEvents';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { actions, member } from '@/services/session/appStore';
import { connectMember } from './connectMember';

/** Every sign-in ends here, after its last factor: the member's own screens take the place of these. False when it failed. */
export async function finishSignIn(): Promise<boolean> {
  if (!(await connectMember())) return false;
  const { oauthId = '', email, phoneNumber } = member();
  QVAnalytics.setUserId(oauthId);
  QVAnalytics.setStreamUserId(oauthId);
  QVAnalytics.setEmail(email);
  if (phoneNumber) QVAnalytics.setUserProperties({ [analyticsEvents.MFA_AUTH]: true });
  void QVAnalytics.trackUserProfileWithAnalytics(member());
  actions().setUserLoggedIn();
  return true;
}
