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

/** How a group of feeds is read wherever the member's own feed of that group is shown. */
interface SharedFeed {
  feedGroup: string;
  notify?: boolean;
  /** A list's own options come on top. */
  options?: FeedOptions;
  doFeedRequest?: ReadPage<FeedItem>;
}

interface StreamAppProps {
  /** The member's token at the feed service. Until there is one, the lists inside wait. */
  token: string | null | undefined;
  /** Told of every failure of the lists inside. Without it the member is told. */
  errorHandler?: FeedErrorHandler;
  sharedFeeds?: readonly SharedFeed[];
}

interface FeedApp {
  client: FeedClient | null;
  onError: FeedErrorHandler;
  sharedFeeds: readonly SharedFeed[];
  /** The one store that all lists of a shared feed show. */
  sharedStore: (feedGroup: string) => FeedStore;
}

const outside: FeedApp = {
  client: null,
  onError: handleError,
  sharedFeeds: [],
  sharedStore: () => {
    throw new Error('Feeds are shown inside a StreamApp');
  },
};
const AppContext = createContext(outside);
export const useFeedApp = (): FeedApp => useContext(AppContext);

const none: readonly SharedFeed[] = [];

/** Lists of feeds stand inside one of these. */
export function StreamApp({
  token,
  errorHandler = handleError,
  sharedFeeds = none,
  children,
}: PropsWithChildren<StreamAppProps>) {
  const client = feedClient(token);
  const latest = useRef(errorHandler);
  useEffect(() => {
    latest.current = errorHandler;
  });
  const [{ onError, sharedStore }] = useState(() => {
    const stores = new Map<string, FeedStore>();
    const tell: FeedErrorHandler = (...failure) => latest.current(...failure);
    return {
      onError: tell,
      sharedStore: (feedGroup: string) => {
        const store =
          stores.get(feedGroup) ?? new FeedStore({ client: null, feedGroup, onError: tell });
        stores.set(feedGroup, store);
        return store;
      },
    };
  });
  const app = useMemo(
    () => ({ client, onError, sharedFeeds, sharedStore }),
    [client, onError, sharedFeeds, sharedStore],
  );
  return <AppContext value={app}>{children}</AppContext>;
}

/** The member as the feed service knows them, read when it is first asked for. */
export function useFeedUser(isWanted: boolean): FeedUser | null {
  const { client, onError } = useFeedApp();
  const [user, setUser] = useState<FeedUser | null>(null);
  useEffect(() => {
    if (!client?.userId || !isWanted) return undefined;
    let isLeft = false;
    client
      .user(client.userId)
      .get()
      .then(
        ({ id, data }) => {
          if (!isLeft) setUser({ id, data });
        },
        (failure: unknown) => onError(failure, 'get-user-info'),
      );
    return () => {
      isLeft = true;
    };
  }, [client, isWanted, onError]);
  return user;
}
