import type { UserAccount, UserProfile } from '../model';
import type { PlatformOrigin } from './PlatformOrigin';

/** Sign-in tokens of one service. `{}` if no tokens are stored. */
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
  /** Base URL if the service isn't at the vendor's default URL. Ends with "/". */
  apiUrl?: string;
  realtimeUrl?: string;
}

export interface PlatformConfig {
  /** Base URL of the core service, without a trailing "/". */
  corvelleCoreUrl: string;
  /** Base URL of the admin service, without a trailing "/". */
  corvelleAdminUrl: string;
  streamConfig: StreamConfig;
  /** Only set by the web front end. The phone app passes the app name with each call. */
  appName?: string;
  analytics?: {
    mixpanel?: { enabled: boolean };
    googleAnalytics?: { enabled: boolean; defaultCategory?: string; propertyId?: string };
    /** `clientId` is the publisher id. Without it, comScore gets no page views. */
    comScore?: { clientId?: string };
  };
  ads?: { enabled: boolean; adArticleTargetingValue?: string };
  welcomeGroupId?: string;
  /** Name of the cookie that tells the web server whether a member is signed in. */
  loggedInCookie?: string;
  /** WebSocket URL for notifications about edited posts. */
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

export type PlatformFetch = (url: string, options?: FetchOptions) => Promise<FetchResponse>;

/** Everything that the package needs from the app that uses it: the phone app or the web front end. */
export interface Platform {
  getConfig(): Promise<PlatformConfig>;
  getFetch(): Promise<PlatformFetch>;
  getPlatformOrigin(): PlatformOrigin;
  getAppVersion(): string;
  /** Id of the member on whose behalf an admin sends requests, or "" if requests are for the signed-in user. */
  getAsUser(): string;
  /** Creates the controller that aborts requests. If a platform lacks this function, `abortRequest` throws. */
  getAbortController?(): AbortController;

  // Persistent storage. Each getter returns what was last passed to its setter.
  getCoreTokenData(): Promise<TokenData>;
  setCoreTokenData(tokenData: TokenData): Promise<void>;
  getAdminTokenData(): Promise<TokenData>;
  setAdminTokenData(tokenData: TokenData): Promise<void>;
  wipeAdminTokenData(): Promise<void>;
  getStreamToken(): Promise<string | undefined>;
  setStreamToken(token: string): Promise<void>;
  setSendbirdToken(token: string): Promise<void>;
  getUserData(): Promise<PlatformUserData | undefined>;
  /** `unknown`, because the phone app and the web front end store different types of member records. */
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

  // Not called by the package, only by the apps that use it.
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
