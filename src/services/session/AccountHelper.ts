import { chatClient, chatErrorCodes, ChatError } from '@/platform/chat';
import { notificationEventBus } from '@/platform/eventBus';
import { isNetworkFailure } from '@/platform/request';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { SendBirdHelper } from '@/services/chat/SendBirdHelper';
import { convertNewMember } from '@/services/questions/userRequest';
import { actions, member } from './appStore';

const typeLabels: Record<string, string> = {
  [constants.OAUTH_PROVIDER_QUORVANE]: 'Email',
  [constants.OAUTH_PROVIDER_FACEBOOK]: 'Facebook',
  [constants.OAUTH_PROVIDER_GOOGLE]: 'Google',
  [constants.OAUTH_PROVIDER_APPLE]: 'Apple',
};

/** Only a text is a token: the back end may answer without one. */
function tokenIn(reply: unknown): string {
  if (typeof reply !== 'string' || !reply) throw new Error('Unable to refresh token');
  return reply;
}

async function connect(token: string): Promise<void> {
  const { oauthId = '', displayName = '', photos } = member();
  await SendBirdHelper.connect(oauthId, token, displayName, photos[0] ?? '');
  actions().setSendbirdConnectionStatus(true);
  notificationEventBus.trigger('SENDBIRD_RECONNECT_SUCCEEDED');
  actions().followMessageSetting();
  chatClient().addConnectionHandler('EXPIRED_TOKEN', { onReconnectFailed: connectAnew });
}

/** An app that has slept for weeks wakes up with a token that is too old. */
function connectAnew(): void {
  if (chatClient().currentUser || !member().isLoggedIn) return;
  AccountHelper.onPressConnect().catch((failure: unknown) => QVErrorTracker.notify(failure));
}

const isTokenRefused = (failure: unknown): boolean =>
  failure instanceof ChatError && failure.code === chatErrorCodes.tokenRefused;

/** Steps that signing in, signing up and starting with a known member share. */
export const AccountHelper = {
  /**
   * Connects the chat as the member of the store, with a new token when theirs is missing or refused. Answers whether
   * it is connected: without it the member can still use everything else.
   */
  async onPressConnect(): Promise<boolean> {
    const { refreshSendbirdToken } = actions();
    const { sendBirdAccessToken } = member();
    if (sendBirdAccessToken) {
      try {
        await connect(sendBirdAccessToken);
      } catch (failure) {
        if (!isTokenRefused(failure)) throw failure;
        await connect(tokenIn(await refreshSendbirdToken()));
      }
      return true;
    }

    let reply: unknown;
    try {
      reply = await refreshSendbirdToken();
    } catch (failure) {
      if (isNetworkFailure(failure)) throw failure;
      QVErrorTracker.notify(failure);
      return false;
    }
    await connect(tokenIn(reply));
    return true;
  },

  /** Makes the account of the person in the store. */
  async createUser(): Promise<void> {
    const user = member();
    const { oauthProvider, oauthId, accessToken, enableSubscriptionLetter } = user;
    let created;
    try {
      const userRequest = await convertNewMember(user);
      const authDetails = { oauthProvider, oauthId, accessToken };
      created = await actions().createUserProfile(userRequest, authDetails);
    } catch (failure) {
      QVErrorTracker.notify(failure);
      throw failure;
    }

    const { oauthId: id = '', oauthProvider: provider = oauthProvider } = created;
    const type = typeLabels[oauthProvider] ?? oauthProvider;
    const newsletter = enableSubscriptionLetter ? 'Yes' : 'No';
    const event = analyticsEvents.ONBOARDING.ACCOUNT_CREATION_COMPLETE;
    QVAnalytics.createAlias(id);
    QVAnalytics.setStreamUserId(id);
    QVAnalytics.setEmail(user.email);
    QVAnalytics.setAuthMethod(provider);
    QVAnalytics.setUserProperties({ [analyticsEvents.MFA_AUTH]: true });
    QVAnalytics.event(event, { Type: type, Newsletter: newsletter });
    QVAnalytics.trackIterableEvent(event, { Type: type, Newsletter: newsletter });
    QVAnalytics.facebookCompletedRegistrationEvent({ type, newsletter });
    void QVAnalytics.trackUserProfileWithAnalytics(user);
    await actions().setIsFirstTimeRegisteredUser(true);
  },
};
