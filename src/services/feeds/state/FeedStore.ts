import { observable } from '@/platform/observable';
import { createPageReader } from '@/services/paging/pageReader';
import { getVisibleItems } from '@/services/posts/visibleItems';
import {
  changePost,
  changeText,
  applyDeletion,
  applyReaction,
  cachePosts,
  timestampRequest,
  OLDEST_TIMESTAMP,
} from '@/services/posts/postCache';
import { refetchPosts } from '@/services/posts/refetchPosts';
import { isInSession, type FeedClient } from '../feedClient';
import { readFeed, type ReadPage } from '../readFeed';
import type {
  FeedActivity,
  FeedEvent,
  FeedItem,
  FeedOptions,
  FeedPage,
  FeedReaction,
} from '../types';
import {
  emptyFeed,
  getActivityPath,
  olderPageFailed,
  olderPageStarted,
  refreshFailed,
  refreshStarted,
  filterRows,
  withActivities,
  withFirstPage,
  withNewerCursor,
  withNewerPage,
  withAnnouncedChanges,
  withOlderPage,
  withoutActivity,
  withoutRow,
  type FeedRow,
  type FeedState,
} from './feedState';
import { parseCursor, withCursor, type PageCursor } from './pageCursor';

/** Called for every error, with the name of the failed operation ("get-feed", "add-reaction" ...). */
export type FeedErrorHandler = (
  failure: unknown,
  operation: string,
  detail?: { kind?: string; [field: string]: unknown },
) => void;

interface FeedSettings {
  /** Null until the member has a token. Until then, nothing is loaded. */
  client: FeedClient | null;
  feedGroup: string;
  /** If undefined, the signed-in member's own feed in this feed group. */
  feedId?: string;
  options?: FeedOptions;
  /** Fetches the pages instead of `readFeed`. */
  doFeedRequest?: ReadPage<FeedItem>;
  onError: FeedErrorHandler;
}

const getId = (activity: { id: string } | string): string =>
  typeof activity === 'string' ? activity : activity.id;

/** Limit of the service. */
const MAX_PAGE_SIZE = 100;

/** Increases the page size, so that many rows need few requests. */
const withPageSizeFor = (options: FeedOptions, rowCount: number): FeedOptions =>
  rowCount > (options.limit ?? 0)
    ? { ...options, limit: Math.min(rowCount, MAX_PAGE_SIZE) }
    : options;

/**
 * The rows of a list and their order. A row is a post, another activity such as a notification, a group of activities, or an ad.
 * Loads pages and applies realtime changes. The state contains posts as they were received. Their current version, which rows render,
 * is in the cache of `services/posts`.
 */
export class FeedStore {
  private readonly observableState = observable(emptyFeed);
  /** Incremented by every refresh, to ignore responses to earlier ones. */
  private refreshId = 0;
  /** Options of the latest refresh, also used for the pages that follow. */
  private options: FeedOptions = {};
  private readonly pageReader = createPageReader<'older' | 'newer'>({
    countRows: () => this.state.activityOrder.length,
    hasMore: (direction) =>
      Boolean(this.settings.client && this.getCursor(direction)) && !this.state.refreshing,
    read: async (direction) => {
      const { client } = this.settings;
      const cursor = this.getCursor(direction);
      if (!client || !cursor) return () => {};
      const page = await this.fetchPage(client, withCursor(this.options, cursor));
      return () =>
        this.update((state) =>
          (direction === 'older' ? withOlderPage : withNewerPage)(state, page),
        );
    },
    onLoading: (direction) => {
      if (direction === 'older') this.update(olderPageStarted);
    },
    onFailure: (direction, failure) => {
      if (direction === 'older') this.update(olderPageFailed);
      this.reportError(failure, 'get-feed-next-page');
    },
  });

  constructor(public settings: FeedSettings) {}

  /** Takes effect with the next request. */
  configure(settings: FeedSettings): void {
    this.settings = settings;
  }

  getState = this.observableState.get;
  subscribe = this.observableState.subscribe;

  private get state(): FeedState {
    return this.observableState.get();
  }

  update(change: (state: FeedState) => FeedState): void {
    this.observableState.set(change(this.state));
  }

  /** Ignores errors after the session has ended. */
  reportError: FeedErrorHandler = (failure, operation, detail) => {
    const { client, onError } = this.settings;
    if (client && isInSession(client)) onError(failure, operation, detail);
  };

  /** Ignores pending responses. */
  ignorePending(): void {
    this.refreshId++;
    this.pageReader.restart();
  }

  /** Reloads the list. Never rejects. Loads further pages until there are at least `minRows` rows. */
  refresh = async (options = this.settings.options ?? {}, minRows = 0): Promise<void> => {
    if (!this.settings.client) return;
    const refreshId = ++this.refreshId;
    this.options = options;
    this.pageReader.restart();
    this.update(refreshStarted);
    try {
      const page = await this.fetchPage(this.settings.client, withPageSizeFor(options, minRows));
      const nextPages = await this.fetchNextPages(this.settings.client, page, minRows);
      if (refreshId !== this.refreshId) return;
      this.update((state) => nextPages.reduce(withOlderPage, withFirstPage(state, page, options)));
    } catch (failure) {
      if (refreshId !== this.refreshId) return;
      this.update(refreshFailed);
      this.reportError(failure, 'get-feed');
      return;
    }
    // All posts of the first page may be hidden, for example because they are by blocked members.
    if (this.state.activityOrder.length === 0) await this.loadNextPage();
  };

  /** Reloads as many rows as are listed, to keep the scroll position. The row with the id `deletedId` disappears immediately. */
  refreshInPlace = (deletedId?: string): Promise<void> => {
    if (deletedId) this.update((state) => withoutRow(state, deletedId));
    return this.refresh(undefined, this.state.activityOrder.length);
  };

  loadNextPage = (): Promise<void> => this.pageReader.load('older');
  loadReverseNextPage = (): Promise<void> => this.pageReader.load('newer');

  /**
   * Loads new rows after realtime events were lost. Only for lists sorted from newest to oldest. Loads a single page: the list
   * loads the next ones when the member scrolls up. Errors are ignored, since the member didn't request this. `pinnedCount` is the
   * number of pinned rows, which stay at the top.
   */
  loadMissed = (pinnedCount?: number): Promise<void> => {
    this.update((state) => withNewerCursor(state, pinnedCount));
    return this.pageReader.load('newer', () => {});
  };

  /** Whether there may be newer rows that aren't loaded yet. */
  hasNewerRows = (): boolean => this.state.newer !== null;

  /**
   * Updates the listed rows after realtime events were lost. Posts are refetched by id. Lists with grouped activities are
   * reloaded.
   */
  refetchRows = async (): Promise<void> => {
    const { activities, status } = this.state;
    const rows = Object.values(activities);
    if (status !== 'loaded') return;
    if (rows.some((row) => 'activities' in row)) await this.refreshInPlace();
    else await refetchPosts(rows.filter(({ type }) => !type).map(({ id }) => id)); // rows with a type, such as ads, aren't posts
  };

  /** Fetches the pages after the first one, until there are enough rows. */
  private async fetchNextPages(client: FeedClient, firstPage: FeedPage<FeedItem>, minRows: number) {
    const pages = [];
    let rowCount = firstPage.results.length;
    for (let cursor = parseCursor(firstPage.next); cursor && rowCount < minRows;) {
      const options = withPageSizeFor(this.options, minRows - rowCount);
      const page = await this.fetchPage(client, withCursor(options, cursor));
      pages.push(page);
      rowCount += page.results.length;
      cursor = parseCursor(page.next);
    }
    return pages;
  }

  private async fetchPage(client: FeedClient, options: FeedOptions) {
    const { doFeedRequest = readFeed, feedGroup, feedId } = this.settings;
    const requestedAt = timestampRequest();
    const page = await doFeedRequest(client, feedGroup, feedId, { ...options });
    cachePosts(page.results, requestedAt); // `readFeed` has already done this, but a screen's own `doFeedRequest` may not have
    return page;
  }

  private getCursor = (direction: 'older' | 'newer'): PageCursor | null =>
    direction === 'older' ? this.state.older : (this.state.newer?.cursor ?? null);

  /** Fetches the counts without marking anything as seen. */
  refreshUnreadUnseen = async (): Promise<void> => {
    const { client, feedGroup, feedId } = this.settings;
    if (!client) return;
    try {
      const { unseen = 0, unread = 0 } = await readFeed(client, feedGroup, feedId, {
        limit: 0,
        mark_seen: false,
      });
      this.update((state) => ({ ...state, unseen, unread }));
    } catch (failure) {
      this.reportError(failure, 'get-notification-counts');
    }
  };

  /** Applies a realtime event in a single update. */
  applyEvent = (event: FeedEvent): void => {
    cachePosts(event.new, OLDEST_TIMESTAMP);
    this.update((state) =>
      event.deleted.reduce(withoutActivity, withActivities(state, getVisibleItems(event.new))),
    );
  };

  /** Adds a realtime event to the notice above the list. The list itself doesn't change until it is refreshed. */
  announceEvent = (event: FeedEvent): void =>
    this.update((state) => withAnnouncedChanges(state, event));

  /** Adds activities to the list, without a request. By default at the top. */
  onInsertActivities = (activities: readonly FeedRow[], index?: number): void => {
    cachePosts(activities, OLDEST_TIMESTAMP);
    this.update((state) => withActivities(state, activities, index));
  };

  /** Removes an activity from the list, without a request. */
  onDeleteActivity = (activity: { id: string } | string): void =>
    this.update((state) => withoutActivity(state, getId(activity)));

  /** Removes rows that were deleted, and rows by blocked or hidden members. */
  removeHidden = (): void => this.update((state) => filterRows(state, getVisibleItems));

  private readonly createPostUpdater =
    (fields: Partial<FeedActivity>) =>
    ({ id }: { id: string }): void =>
      changePost(id, fields);

  // The following methods send no requests: they update the cached post after an action has succeeded.
  onPinActivity = this.createPostUpdater({ is_pinned: true });
  onUnpinActivity = this.createPostUpdater({ is_pinned: false });
  onPinLiveActivity = this.createPostUpdater({ is_pinned_live: true });
  onUnpinLiveActivity = this.createPostUpdater({ is_pinned_live: false, was_pinned_live: true });
  onPromoteActivity = this.createPostUpdater({ tagged_for_email_digest: true });
  onUnpromoteActivity = this.createPostUpdater({ tagged_for_email_digest: false });
  onEditActivity = ({ id, object }: Pick<FeedActivity, 'id' | 'object'>): void =>
    changeText(id, object);

  // The first two parameters are the reaction's kind and parent, as in `onAddReaction` and `onRemoveReaction`, which send requests.
  // They are unused here: the cache finds both itself.
  onInsertReaction = (
    _verb: string,
    _target: { id: string } | string,
    reaction: FeedReaction,
  ): void => applyReaction(reaction);

  onDeleteReaction = (_verb: string, _target: { id: string } | string, reactionId: string): void =>
    void applyDeletion(reactionId);

  getActivityPath = (activityId: string) => getActivityPath(this.state, activityId);
}
