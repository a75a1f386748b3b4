/*
 * Acts on a normalized push according to its sender: chat and back-end pushes lead to a deep link,
 * marketing pushes are only tracked. `routeNotification` picks the handler from `routes` and
 * awaits it. Handlers may simply throw, since their failures are caught and reported there.
 */
import { analyticsEvents } from '@/resources/analyticsEvents';
import { appEvents } from '@/resources/appEvents';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { QVDeepLinks } from '@/services/links/QVDeepLinks';
import type { ChatParams } from '@/services/navigation/routeParams';
import { appStore } from '@/services/session/appStore';
import { getNotificationSource, parsePushPart } from './normalizeNotification';
import type { PushNotification } from './types';

/**
 * Returns the promise so that callers can await it and a failed navigation reaches the `catch` in
 * `routeNotification`.
 */
const openChat = (payload: ChatParams) =>
  QVDeepLinks.handleDeepLink({ deeplink: appEvents.CHATS, payload });

async function processSendbirdNotification({ data }: PushNotification): Promise<void> {
  const { channel_url: url, name } = data?.sendbird?.channel ?? {};
  if (!url) {
    // Without a URL, there is nothing to open. While a conversation is open, that isn't reported as an error.
    if (appStore().getState().chat.currentChannel) return;
    throw new Error('The chat push contains no channel URL');
  }
  await openChat({ channelUrl: url, channelName: name });
}

/**
 * Opens no screen. Without a `campaignId`, nothing is tracked and a warning is logged instead.
 */
function processIterableNotification({ data, foreground = false }: PushNotification): void {
  const { campaignId, templateId, messageId } = parsePushPart(data?.itbl) ?? {};
  if (campaignId) {
    QVAnalytics.trackPushOpen(campaignId, templateId, messageId, foreground);
    return;
  }
  console.warn(
    `Failed to tracking Iterable push open => CampaignId Missing for TemplateID: ${templateId} MessageID: ${messageId} AppAlreadyRunning: ${foreground}`,
  );
}

async function processKindrelNotification({ data }: PushNotification): Promise<void> {
  const payload = parsePushPart(data?.kindrel);
  if (!payload) return;
  const { requesterDispName: displayName, type, userId } = payload;
  // `||` also skips an empty string: with `requesterId` '' and `userId` 'u7', the result is 'u7',
  // whereas `??` would keep ''.
  const requesterId = payload.requesterId || userId;
  // Runs before the switch, so the properties are registered before a screen opens, and also for
  // types that no case handles.
  QVAnalytics.registerSuperProperties({
    [analyticsEvents.SESSION_SOURCE]: constants.SESSION_SOURCE_PUSH,
    [analyticsEvents.PUSH_TYPE]: type,
  });

  switch (type) {
    case constants.NEW_MATCH_NOTIFICATION:
    case constants.BONUS_MATCH_NOTIFICATION:
      // Looks at `userId` alone, without falling back to `requesterId`. If it is missing, no chat
      // opens, but this isn't reported as an error.
      if (userId) await openChat({ chatUser: { oauthId: userId } });
      else {
        console.warn(
          '[PushNotificationService] no user id, taking no action during new match notification',
        );
      }
      return;
    case constants.MATCH_REQUEST_NOTIFICATION:
      await openChat({ chatUser: { oauthId: requesterId, displayName } });
      return;
    case constants.DEEPLINK_NOTIFICATION:
      // Passes the whole payload, as the link is one of its fields.
      await QVDeepLinks.handleDeepLink(payload);
      return;
    case constants.MENTION_MESSAGE_NOTIFICATION:
    case constants.MENTIONS_NOTIFICATION:
      await QVDeepLinks.handleDeepLink(appEvents.GROUP_NOTIFICATIONS);
      return;
    default:
      console.warn(`[PushNotificationService] Unhandled Kindrel notification type: ${type}`);
  }
}

/**
 * The keys are the values that `getNotificationSource` can return. The empty one has a handler
 * that does nothing, so the lookup always finds a function.
 */
const routes = {
  sendbird: processSendbirdNotification,
  iterable: processIterableNotification,
  kindrel: processKindrelNotification,
  '': () => {},
};

/** Opens the screen that a push is about. */
export async function routeNotification(push: PushNotification): Promise<void> {
  const source = getNotificationSource(push);
  try {
    // The `await` is needed for the `catch`: without it, a rejection from an async handler would
    // escape unreported.
    await routes[source](push);
  } catch (failure) {
    QVErrorTracker.notify(failure, { notificationType: push.data?.type ?? source });
  }
}
