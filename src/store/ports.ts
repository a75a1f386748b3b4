import type { AnyEvent, DetailsOf } from '@/resources/analyticsEvents';
import type { MatchStatus } from './util/types';
import type { UserSettings, UserState } from './user/types';

/** The newest post of a group, as the feed service has it. */
interface NewestPost {
  actor: { id: string };
  /** ISO 8601 without a zone: it is UTC. */
  time: string;
}

/**
 * What the store asks of the services above it. They hand themselves in at start-up; until then
 * requests fail and everything else does nothing.
 */
export interface StorePorts {
  api: {
    /** A POST to the legacy service; gives the parsed answer, or fails with the parsed refusal. */
    post<Answer>(path: string, body?: object): Promise<Answer>;
    /** Ends the session when the failure says so. Raises every other failure as an `ApiError`. */
    handleError(failure: unknown): unknown;
    /** Passes an accepted answer on; judges it by its `status`. */
    checkStatus<Answer>(answer: Answer): Answer | undefined;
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
    /** Brings the member's data at the feed service up to date. Reports its failures itself. */
    updateUser(member: UserState, matchStatus: MatchStatus, hasPushPermission: boolean): unknown;
    /** Nothing when the read failed. */
    updateUnreadNotificationCount(
      member: UserState,
    ): Promise<{ unseen?: number } | undefined> | undefined;
    newestPost(member: UserState, groupId: string): Promise<NewestPost | undefined>;
  };
  chat: {
    updateCurrentUserInfo(nickname: string, pictureAddress: string): Promise<unknown>;
    /** Lets the chat service send pushes to this phone. */
    registerPushToken(token: string): Promise<unknown>;
    unregisterPushToken(token: string): Promise<unknown>;
  };
  push: {
    /** Null when the phone has none. */
    getToken(): Promise<string | null>;
    getApnsToken(): Promise<string | null>;
  };
}

const notConnected = async (): Promise<never> => {
  throw new Error('This service has not been started');
};
const ignore = () => undefined;

export const ports: StorePorts = {
  api: {
    post: notConnected,
    handleError: (failure) => {
      throw failure;
    },
    checkStatus: (answer) => answer,
  },
  analytics: {
    event: ignore,
    trackStreamEngagement: ignore,
    trackUserProfileWithAnalytics: ignore,
    setUserPropertySettings: ignore,
    logout: ignore,
  },
  errorTracker: { notify: ignore },
  feeds: {
    updateUser: ignore,
    updateUnreadNotificationCount: ignore,
    newestPost: notConnected,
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
