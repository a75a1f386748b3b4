import type { UserAccount, UserProfile } from '../model';
import type { PlatformOrigin } from './PlatformOrigin';

/** The sign-in tokens of one service. An empty record means that none are held. */
export interface TokenData {
  accessToken?: string;
  /** Epoch milliseconds. */
  accessTokenExpirationTime?: number;
  refreshToken?: string;
  /** Epoch milliseconds. */
  refreshTokenExpirationTime?: number;
  tokenOrigin?: PlatformOrigin;
}

export interface StreamConfig {
  apiKey: string;
  appId: string;
  analyticsToken: string;
  homeFeedEndpoint?: string;
  /** Where the service is reached, when not at the vendor's own address. Ends in "/". */
  apiUrl?: string;
  realtimeUrl?: string;
}

export interface PlatformConfig {
  /** Without a trailing "/", like `corvelleAdminUrl`. */
  corvelleCoreUrl: string;
  corvelleAdminUrl: string;
  streamConfig: StreamConfig;
  /** Only web hosts have one; the others name the app with every call. */
  appName?: string;
  analytics?: {
    mixpanel?: { enabled: boolean };
    googleAnalytics?: { enabled: boolean; defaultCategory?: string; propertyId?: string };
    /** Without the publisher's id no page view is told to comScore. */
    comScore?: { clientId?: string };
  };
  ads?: { enabled: boolean; adArticleTargetingValue?: string };
  welcomeGroupId?: string;
  /** The cookie that tells the web front end's server that somebody is signed in. */
  loggedInCookie?: string;
  /** The socket that tells of edited posts. */
  editNotificationsUrl?: string;
}

export interface PlatformUserData {
  userId?: string | null;
  userAccount?: UserAccount | null;
  userProfile?: UserProfile | null;
}

export interface PlatformChatGroupData {
  chatGroups: { _id: string; lastViewed?: number | string; hasNew?: boolean }[];
}

export interface FetchOptions {
  method?: 'POST' | 'DELETE' | 'PUT';
  mode?: 'cors';
  headers?: Record<string, string>;
  body?: string | Blob | ArrayBuffer;
  signal?: AbortSignal;
}

export interface FetchResponse {
  ok: boolean;
  status: number;
  statusText: string;
  json(): Promise<unknown>;
  text(): Promise<string>;
}

export type PlatformFetch = (address: string, options?: FetchOptions) => Promise<FetchResponse>;

/** Everything that the package needs of its host: the phone app or the web front end. */
export interface Platform {
  getConfig(): Promise<PlatformConfig>;
  getFetch(): Promise<PlatformFetch>;
  getPlatformOrigin(): PlatformOrigin;
  getAppVersion(): string;
  /** For whom the team acts. Empty for oneself. */
  getAsUser(): string;
  /** What is to be aborted is sent with a signal of it. */
  getAbortController?(): AbortController;

  // What a host keeps from one start to the next. It reads back what it was last given.
  getCoreTokenData(): Promise<TokenData>;
  setCoreTokenData(tokenData: TokenData): Promise<void>;
  getAdminTokenData(): Promise<TokenData>;
  setAdminTokenData(tokenData: TokenData): Promise<void>;
  wipeAdminTokenData(): Promise<void>;
  getStreamToken(): Promise<string | undefined>;
  setStreamToken(token: string): Promise<void>;
  setSendbirdToken(token: string): Promise<void>;
  getUserData(): Promise<PlatformUserData | undefined>;
  /** Each host keeps the member record of its own store. */
  setUserData(userData: unknown): Promise<void>;
  getChatGroupData(): Promise<PlatformChatGroupData | undefined>;
  setChatGroupData(chatGroupData: PlatformChatGroupData): Promise<void>;

  captureError(error: unknown): Promise<void>;
  showErrorMessage(title: string, message?: string, buttonText?: string): Promise<void>;
  mixpanelTrack(eventName: string, properties?: Record<string, unknown>): Promise<void>;
  setMixpanelPeopleProperties(
    userId: string,
    emailAddress: string,
    properties: Record<string, unknown>,
  ): Promise<void>;
  mixpanelAlias?(userId: string): void;
  mixpanelIdentify?(userId: string): void;
  mixpanelTrackOnce?(name: string, value: unknown): void;

  // The package calls none of these. Hosts that have them use them among themselves.
  getSendbirdToken?(): Promise<string | undefined>;
  initializePlatform?(): Promise<void>;
  initializeErrorTracking?(): Promise<void>;
  initializeMixpanel?(): Promise<void>;
  waitForIdle?(): Promise<void>;
  setData?(key: string, value: unknown): Promise<void>;
  getData?(key: string): Promise<unknown>;
  macrotask?(): Promise<void>;
  getKeyPrefix?(key: string): Promise<string>;
  deleteData?(): Promise<void>;
  wipeCoreTokenData?(): Promise<void>;
  setAsUser?(userId: string): void;
  setAppVersion?(appVersion: string): void;
}
