import type { ChatPart, MarketingPart, PushData } from '@/platform/push';

/** The back end's data in a push. */
export type BackEndPart = PushData & {
  /** The other member. */
  userId?: string;
  /** The member who requests a match. */
  requesterId?: string;
  requesterDispName?: string;
  deeplink?: string;
  senderProfileImageUrl?: string;

  // Only for mentions
  activity?: MentionActivity;
  currentThread?: { id?: string } | null;
  feedName?: string;
  senderPicUrl?: string;
  senderDispName?: string;
};

/** The post or reaction that mentions the signed-in member. */
type MentionActivity = {
  id?: string;
  reaction?: unknown;
  object?: { id?: string };
  actor?: { data?: { name?: string; profileImage?: string } };
};

/** A normalized push. */
export type PushNotification = {
  data?: {
    /** Only one of `sendbird`, `itbl` and `kindrel` is set, depending on the sender. */
    sendbird?: ChatPart;
    itbl?: MarketingPart;
    kindrel?: BackEndPart;
    type?: string;
    title?: string | null;
    message?: string | null;
  };
  foreground?: boolean;
};

export type PushSource = 'sendbird' | 'iterable' | 'kindrel' | '';

/** Content of the in-app banner. */
export type InAppNotificationPayload = {
  type?: string;
  message?: string | null;
  /** The sender's data from the push. */
  payload?: ChatPart & BackEndPart;
  onNotificationPress?: () => void;
};
