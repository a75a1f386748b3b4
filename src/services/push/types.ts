import type { ChatPart, MarketingPart, PushData } from '@/platform/push';

/** What the back end puts into a push. */
export type ProductPart = PushData & {
  /** The other member. */
  userId?: string;
  /** Who asks for a match. */
  requesterId?: string;
  requesterDispName?: string;
  deeplink?: string;
  senderProfileImageUrl?: string;

  // Of a mention
  activity?: MentionActivity;
  currentThread?: { id?: string } | null;
  feedName?: string;
  senderPicUrl?: string;
  senderDispName?: string;
};

/** The post or the reaction that mentions the member. */
type MentionActivity = {
  id?: string;
  reaction?: unknown;
  object?: { id?: string };
  actor?: { data?: { name?: string; profileImage?: string } };
};

/** A push in one form, whoever sent it. */
export type PushNotification = {
  data?: {
    /** One of the three, by its sender. */
    sendbird?: ChatPart;
    itbl?: MarketingPart;
    kindrel?: ProductPart;
    type?: string;
    title?: string | null;
    message?: string | null;
  };
  foreground?: boolean;
};

export type PushSource = 'sendbird' | 'iterable' | 'kindrel' | '';

/** What the banner is asked to show. */
export type InAppNotificationPayload = {
  type?: string;
  message?: string | null;
  /** The sender's part of the push. */
  payload?: ChatPart & ProductPart;
  onNotificationPress?: () => void;
};
