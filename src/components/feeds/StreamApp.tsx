import {
  createContext,
  useContext,
  useEffect,
  useMemo,
  useRef,
  useState,
  type PropsWithChildren,
} from 'react';
import { feedClient, type FeedClient } from '@/services/feeds/feedClient';
import type { ReadPage } from '@/services/feeds/readFeed';
import { FeedStore, type FeedErrorHandler } from '@/services/feeds/state/FeedStore';
import type { FeedItem, FeedOptions, FeedUser } from '@/services/feeds/types';
import { handleError } from './errorMessages';

/** A feed of the signed-in member, such as their notifications. All lists that show it share one store. */
interface SharedFeed {
  feedGroup: string;
  notify?: boolean;
  /** The options of a single list override these. */
  options?: FeedOptions;
  doFeedRequest?: ReadPage<FeedItem>;
}

interface StreamAppProps {
  /** The signed-in member's token for the feed service. The lists inside don't load anything without it. */
  token: string | null | undefined;
  /** Called for every error in the lists inside. By default, the member sees an alert. */
  errorHandler?: FeedErrorHandler;
  sharedFeeds?: readonly SharedFeed[];
}

interface FeedApp {
  client: FeedClient | null;
  onError: FeedErrorHandler;
  sharedFeeds: readonly SharedFeed[];
  /** Returns the store that all lists of a shared feed use. */
  getSharedStore: (feedGroup: string) => FeedStore;
}

const defaultFeedApp: FeedApp = {
  client: null,
  onError: handleError,
  sharedFeeds: [],
  getSharedStore: () => {
    throw new Error('Shared feeds need a surrounding StreamApp');
  },
};
const AppContext = createContext(defaultFeedApp);
export const useFeedApp = (): FeedApp => useContext(AppContext);

const noSharedFeeds: readonly SharedFeed[] = [];

/** Provides the feed client, error handler and shared stores to the feed lists inside. */
export function StreamApp({
  token,
  errorHandler = handleError,
  sharedFeeds = noSharedFeeds,
  children,
}: PropsWithChildren<StreamAppProps>) {
  const client = feedClient(token);
  const latestErrorHandler = useRef(errorHandler);
  useEffect(() => {
    latestErrorHandler.current = errorHandler;
  });
  const [{ onError, getSharedStore }] = useState(() => {
    const stores = new Map<string, FeedStore>();
    const reportError: FeedErrorHandler = (...args) => latestErrorHandler.current(...args);
    return {
      onError: reportError,
      getSharedStore: (feedGroup: string) => {
        const store =
          stores.get(feedGroup) ?? new FeedStore({ client: null, feedGroup, onError: reportError });
        stores.set(feedGroup, store);
        return store;
      },
    };
  });
  const app = useMemo(
    () => ({ client, onError, sharedFeeds, getSharedStore }),
    [client, onError, sharedFeeds, getSharedStore],
  );
  return <AppContext value={app}>{children}</AppContext>;
}

/** Loads the signed-in member's user record from the feed service once `isEnabled` is true. Returns null until then. */
export function useFeedUser(isEnabled: boolean): FeedUser | null {
  const { client, onError } = useFeedApp();
  const [user, setUser] = useState<FeedUser | null>(null);
  useEffect(() => {
    if (!client?.userId || !isEnabled) return undefined;
    let isCancelled = false;
    client
      .user(client.userId)
      .get()
      .then(
        ({ id, data }) => {
          if (!isCancelled) setUser({ id, data });
        },
        (failure: unknown) => onError(failure, 'get-user-info'),
      );
    return () => {
      isCancelled = true;
    };
  }, [client, isEnabled, onError]);
  return user;
}
