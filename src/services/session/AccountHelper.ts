import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { convertNewMember } from '@/services/questions/convertUser';
import { createSignInAttemptGuard } from '@/store/signInAttempt';
import { actions, member } from './appStore';
import { connectChat } from './connectChat';

/** Names of the sign-in providers in analytics. */
const providerLabels: Record<string, string> = {
  [constants.OAUTH_PROVIDER_QUORVANE]: 'Email',
  [constants.OAUTH_PROVIDER_FACEBOOK]: 'Facebook',
  [constants.OAUTH_PROVIDER_GOOGLE]: 'Google',
  [constants.OAUTH_PROVIDER_APPLE]: 'Apple',
};

/** Steps shared by sign-in, sign-up and the restore of a session. */
export const AccountHelper = {
  /** Connects the chat after a sign-in. */
  onPressConnect: connectChat,

  /** Creates an account from the profile in the store. */
  async createUser(): Promise<void> {
    const unlessCancelled = createSignInAttemptGuard();
    const user = member();
    const { oauthProvider, oauthId, accessToken, enableSubscriptionLetter } = user;
    let createdUser;
    try {
      const userRequest = await unlessCancelled(convertNewMember(user));
      const authDetails = { oauthProvider, oauthId, accessToken };
      createdUser = await actions().createUserProfile(userRequest, authDetails);
    } catch (failure) {
      QVErrorTracker.notify(failure);
      throw failure;
    }

    const { oauthId: id = '', oauthProvider: provider = oauthProvider } = createdUser;
    const type = providerLabels[oauthProvider] ?? oauthProvider;
    const newsletter = enableSubscriptionLetter ? 'Yes' : 'No';
    const event = analyticsEvents.ONBOARDING.ACCOUNT_CREATION_COMPLETE;
    QVAnalytics.createAlias(id);
    QVAnalytics.setStreamUserId(id);
    QVAnalytics.setEmail(user.email);
    QVAnalytics.setAuthMethod(provider);
    QVAnalytics.setUserProperties({ [analyticsEvents.MFA_AUTH]: true });
    // Before the event, so that it includes the profile. `profileEffects` doesn't report it until the member is signed in.
    await QVAnalytics.trackUserProfileWithAnalytics({ ...user, oauthId: id });
    QVAnalytics.event(event, { Type: type, Newsletter: newsletter });
    QVAnalytics.trackIterableEvent(event, { Type: type, Newsletter: newsletter });
    QVAnalytics.facebookCompletedRegistrationEvent({ type, newsletter });
    await actions().setIsFirstTimeRegisteredUser(true);
  },
};
