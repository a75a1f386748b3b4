import type { AnyEvent, DetailsOf } from '@/resources/analyticsEvents';
import type { MatchStatus } from './util/types';
import type { UserSettings, UserState } from './user/types';

/** The newest post of a group, as returned by the feed service. */
interface NewestPost {
  actor: { id: string };
  /** ISO 8601 without a time zone: it is UTC. */
  time: string;
}

/**
 * Services that the store calls but can't import, because they depend on it. `connectServices` provides them at start-up.
 * Until then requests reject, and all other calls do nothing.
 */
export interface StorePorts {
  api: {
    /** Sends a POST request to the legacy service. Resolves with the parsed response, or rejects with the parsed error. */
    post<ResponseBody>(path: string, body?: object): Promise<ResponseBody>;
    /** Ends the session if the error says that the session is invalid. Rethrows all other errors as `ApiError`. */
    handleError(failure: unknown): unknown;
    /**
     * Returns the response if its `status` reports success, otherwise throws. But if the account no longer exists, ends the session
     * and returns undefined.
     */
    checkStatus<ResponseBody>(response: ResponseBody): ResponseBody | undefined;
  };
  analytics: {
    event<Name extends AnyEvent>(name: Name, ...details: DetailsOf<Name>): void;
    trackStreamEngagement(label: string, foreignId: string): void;
    trackUserProfileWithAnalytics(member: UserState): unknown;
    setUserPropertySettings(settings: Partial<UserSettings>): void;
    logout(): void;
  };
  errorTracker: {
    notify(error: Error, context?: Record<string, unknown>): void;
  };
  feeds: {
    /** Updates the member's data at the feed service. Reports its own errors. */
    updateUser(member: UserState, matchStatus: MatchStatus, hasPushPermission: boolean): unknown;
    /** Fetches the number of unseen notifications. Resolves with undefined if the request fails. */
    fetchNotificationCounts(
      member: UserState,
    ): Promise<{ unseen?: number } | undefined> | undefined;
    fetchNewestPost(member: UserState, groupId: string): Promise<NewestPost | undefined>;
  };
  chat: {
    updateCurrentUserInfo(nickname: string, photoUrl: string): Promise<unknown>;
    /** Enables pushes from the chat service on this device. */
    registerPushToken(token: string): Promise<unknown>;
    unregisterPushToken(token: string): Promise<unknown>;
  };
  push: {
    /** Resolves with null if the device has no token. */
    getToken(): Promise<string | null>;
    getApnsToken(): Promise<string | null>;
  };
}

const notConnected = async (): Promise<never> => {
  throw new Error('This service has not been started');
};
const noop = () => undefined;

export const ports: StorePorts = {
  api: {
    post: notConnected,
    handleError: (failure) => {
      throw failure;
    },
    checkStatus: (response) => response,
  },
  analytics: {
    event: noop,
    trackStreamEngagement: noop,
    trackUserProfileWithAnalytics: noop,
    setUserPropertySettings: noop,
    logout: noop,
  },
  errorTracker: { notify: noop },
  feeds: {
    updateUser: noop,
    fetchNotificationCounts: noop,
    fetchNewestPost: notConnected,
  },
  chat: {
    updateCurrentUserInfo: notConnected,
    registerPushToken: notConnected,
    unregisterPushToken: notConnected,
  },
  push: { getToken: async () => null, getApnsToken: async () => null },
};

export function connectServices(services: Partial<StorePorts>): void {
  Object.assign(ports, services);
}
