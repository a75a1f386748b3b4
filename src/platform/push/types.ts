/** Names a conversation and who wrote in it. */
export type ChatPart = {
  channel?: { channel_url?: string; name?: string };
  sender?: ChatSender;
  _sender?: ChatSender;
};
type ChatSender = { name?: string; profile_url?: string };

export type MarketingPart = { campaignId?: number; templateId?: number; messageId?: string };

/** What a sender puts into a push: the chat and the marketing service a part of their own, the back end its fields. */
export type PushData = {
  sendbird?: ChatPart;
  itbl?: MarketingPart;
  type?: string;
  title?: string;
  message?: string;
  [field: string]: unknown;
};

/** A push as the phone hands it over. Which fields it has depends on the phone. */
export type PushEnvelope = {
  /** The same on every road on which one push arrives. */
  id?: string;
  data?: PushData;
  title?: string | null;
  /** The text that the phone shows. */
  message?: string | null;
  /** On iOS once more, apart from each other. */
  _data?: PushData;
  _alert?: string | { body?: string | null } | null;
  /** From senders that wrap nothing. */
  sendbird?: ChatPart;
  /** Arrived while the app was in front, so the phone showed nothing. */
  foreground?: boolean;
  /** The member tapped it. */
  userInteraction?: boolean;
  fromListener?: boolean;
};

/** Ends a subscription. */
type Stop = () => void;

export interface PushPlatform {
  /** False where nobody can be notified: in an iPhone's browsers. */
  isSupported: boolean;
  /** Firebase's token for this phone. Null when it can't be reached by pushes. */
  getToken(): Promise<string | null>;
  /** An iPhone's token at Apple's own service, which the chat sends through. Null on Android. */
  getApnsToken(): Promise<string | null>;
  /** Services that were never told of a log-out reach nobody by the old one. */
  forgetToken(): Promise<void>;
  onNewToken(listener: (token: string) => void): Stop;
  isPermitted(): Promise<boolean>;
  /** Asks the member, where the system lets the app ask. */
  requestPermission(): Promise<boolean>;
  /** Pushes that arrive while the app is in front, and those that the member taps. */
  onPush(listener: (push: PushEnvelope) => void): Stop;
  /** The push whose tap opened the app. It may also reach a listener. */
  getInitialPush(): Promise<PushEnvelope | null>;
  /** Android sorts pushes into channels, which members can switch off one by one. */
  createChannel(id: string, name: string): Promise<void>;
  setBadgeCount(count: number): Promise<void>;
}
