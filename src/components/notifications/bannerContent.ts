import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import type { InAppNotificationPayload } from '@/services/push/types';

type Payload = NonNullable<InAppNotificationPayload['payload']>;

export type BannerContent = {
  message: string;
  /** The address of the sender's picture; without one the drawn avatar shows. */
  picture?: string;
};

function mention(payload: Payload, message: string): BannerContent {
  const { activity, currentThread, feedName, senderDispName, senderPicUrl } = payload;
  if (!activity) return { message, picture: senderPicUrl };
  const { name, profileImage } = activity.actor?.data ?? {
    name: senderDispName,
    profileImage: senderPicUrl,
  };
  const postId = activity.reaction ? activity.object?.id : activity.id;
  const { checkItOut, mentionedYou, mentionedYouIn } = strings.notifications;
  const text =
    postId && currentThread?.id === postId
      ? `${name}${mentionedYou}!`
      : `${name}${mentionedYouIn}${feedName}! ${checkItOut}`;
  return { message: text, picture: profileImage };
}

/** The text and the picture for a push. Nothing when it has no text: an empty banner tells nobody anything. */
export function bannerContent({
  type,
  message,
  payload = {},
}: InAppNotificationPayload): BannerContent | null {
  const picture = payload.senderProfileImageUrl;
  if (type === constants.NEW_MESSAGE_NOTIFICATION) {
    const sender = payload.sender ?? payload._sender;
    return sender
      ? { message: `New message from ${sender.name}`, picture: sender.profile_url || picture }
      : null;
  }
  const isMention =
    type === constants.MENTION_MESSAGE_NOTIFICATION || type === constants.MENTIONS_NOTIFICATION;
  const content = isMention ? mention(payload, message ?? '') : { message: message ?? '', picture };
  return content.message ? content : null;
}
