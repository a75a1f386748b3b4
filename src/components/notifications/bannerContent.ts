import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { parsePushPart } from '@/services/push/normalizeNotification';
import type { InAppNotificationPayload } from '@/services/push/types';

type Payload = NonNullable<InAppNotificationPayload['payload']>;

export type BannerContent = {
  message: string;
  /** URL of the sender's photo. Without it, the default avatar is shown. */
  imageUrl?: string;
};

function getMentionContent(payload: Payload, message: string): BannerContent {
  const { currentThread, feedName, senderDispName, senderPicUrl } = payload;
  const activity = parsePushPart(payload.activity);
  if (!activity) return { message, imageUrl: senderPicUrl };
  const { name, profileImage } = activity.actor?.data ?? {
    name: senderDispName,
    profileImage: senderPicUrl,
  };
  // If the mention is in a comment, `object` is the post.
  const postId = activity.reaction ? activity.object?.id : activity.id;
  const { checkItOut, mentionedYou, mentionedYouIn } = strings.notifications;
  // If the thread with the mention is already open, the text doesn't name its group.
  const text =
    postId && currentThread?.id === postId
      ? `${name}${mentionedYou}!`
      : `${name}${mentionedYouIn}${feedName}! ${checkItOut}`;
  return { message: text, imageUrl: profileImage };
}

/** Returns the text and image for a push notification, or null if there is no text to show. */
export function getBannerContent({
  type,
  message,
  payload = {},
}: InAppNotificationPayload): BannerContent | null {
  const imageUrl = payload.senderProfileImageUrl;
  if (type === constants.NEW_MESSAGE_NOTIFICATION) {
    const sender = payload.sender ?? payload._sender;
    return sender
      ? { message: `New message from ${sender.name}`, imageUrl: sender.profile_url || imageUrl }
      : null;
  }
  const isMention =
    type === constants.MENTION_MESSAGE_NOTIFICATION || type === constants.MENTIONS_NOTIFICATION;
  const content = isMention
    ? getMentionContent(payload, message ?? '')
    : { message: message ?? '', imageUrl };
  return content.message ? content : null;
}
