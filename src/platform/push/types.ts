/** The conversation and the sender of a chat message. */
export type ChatPart = {
  channel?: { channel_url?: string; name?: string };
  sender?: ChatSender;
  _sender?: ChatSender;
};
type ChatSender = { name?: string; profile_url?: string };

export type MarketingPart = { campaignId?: number; templateId?: number; messageId?: string };

/** Payload of a push. The chat service uses the field `sendbird`, the marketing service `itbl`, and the back end all others. */
export type PushData = {
  sendbird?: ChatPart;
  itbl?: MarketingPart;
  type?: string;
  title?: string;
  message?: string;
  [field: string]: unknown;
};

/** A push as received from the phone. The fields depend on the platform. */
export type PushEnvelope = {
  /** The same push may arrive several times, for example as a listener's event and as the initial push. This ID stays the same. */
  id?: string;
  data?: PushData;
  title?: string | null;
  /** The text of the notification. */
  message?: string | null;
  /** Same as `data`. Only on iOS and in browsers. */
  _data?: PushData;
  /** Contains the same text as `message`. Only on iOS and in browsers. */
  _alert?: string | { body?: string | null } | null;
  /** From senders that put their data at the top level. */
  sendbird?: ChatPart;
  /** Whether the app was in the foreground, so the phone didn't show the push. */
  foreground?: boolean;
  /** Whether the member tapped the notification. */
  userInteraction?: boolean;
  /** Treated like `foreground`. Nothing in this app sets it. */
  fromListener?: boolean;
};

/** Removes the listener. */
type Unsubscribe = () => void;

export interface PushPlatform {
  /** False where notifications aren't available, such as in browsers on iOS. */
  isSupported: boolean;
  /** Returns this phone's Firebase token, or null if pushes can't reach it. */
  getToken(): Promise<string | null>;
  /** Returns the token for Apple's push service, which the chat service uses. Null on Android. */
  getApnsToken(): Promise<string | null>;
  /** Deletes the token on sign-out, so that services that don't know about the sign-out can't send pushes to it anymore. */
  forgetToken(): Promise<void>;
  onNewToken(listener: (token: string) => void): Unsubscribe;
  isPermitted(): Promise<boolean>;
  /** Shows the system's permission prompt, if there is one. */
  requestPermission(): Promise<boolean>;
  /** Listens to pushes that arrive in the foreground, and to those that the member taps. */
  onPush(listener: (push: PushEnvelope) => void): Unsubscribe;
  /** Returns the push that opened the app when tapped. It may also be passed to a listener. */
  getInitialPush(): Promise<PushEnvelope | null>;
  /** Android groups pushes into channels, which members can switch off separately. */
  createChannel(id: string, name: string): Promise<void>;
  /** Sets the number on the app icon. On Android, 0 removes the notifications of chat messages instead. */
  setBadgeCount(count: number): Promise<void>;
  /** Removes the number on the app icon, and all notifications that the phone still shows. */
  clearNotifications(): Promise<void>;
}
