import { observable } from '@/platform/observable';
import { pageReader } from '@/services/paging/pageReader';
import { inSight } from '@/services/posts/inSight';
import {
  changePost,
  changeText,
  noteDeletion,
  noteReaction,
  takeInPosts,
  timeOfAsking,
  WHEN_WRITTEN,
} from '@/services/posts/posts';
import { readAgain } from '@/services/posts/readAgain';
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
  olderFailed,
  olderStarted,
  refreshFailed,
  refreshStarted,
  sifted,
  withActivities,
  withFirstPage,
  withMissed,
  withNewerPage,
  withNotice,
  withOlderPage,
  withoutActivity,
  withoutRow,
  type FeedEntry,
  type FeedState,
} from './feedState';
import { markIn, optionsAt, type PageMark } from './paging';

/** Told of everything that failed, with the name of the operation ("get-feed", "add-reaction" ...). */
export type FeedErrorHandler = (
  failure: unknown,
  operation: string,
  detail?: { kind?: string; [field: string]: unknown },
) => void;

interface FeedSettings {
  /** Null until the member has a token: nothing is read before. */
  client: FeedClient | null;
  feedGroup: string;
  /** Without one it is the member's own feed of the group. */
  feedId?: string;
  options?: FeedOptions;
  doFeedRequest?: ReadPage<FeedItem>;
  onError: FeedErrorHandler;
}

const idOf = (activity: { id: string } | string): string =>
  typeof activity === 'string' ? activity : activity.id;

/** The service gives no more at once. */
const LARGEST_PAGE = 100;

/** Many rows come in a few large pages. */
const forRows = (options: FeedOptions, rows: number): FeedOptions =>
  rows > (options.limit ?? 0) ? { ...options, limit: Math.min(rows, LARGEST_PAGE) } : options;

/** Which rows a list shows, in which order: reads its pages and takes in what comes and goes. The posts themselves are in `services/posts`. */
export class FeedStore {
  private readonly held = observable(emptyFeed);
  /** Goes up with every refresh: a page that was asked for earlier is dropped. */
  private turn = 0;
  /** Of the last refresh. The pages that follow ask for the same. */
  private options: FeedOptions = {};
  private readonly pages = pageReader<'older' | 'newer'>({
    rows: () => this.state.activityOrder.length,
    hasMore: (way) => Boolean(this.settings.client && this.markOf(way)) && !this.state.refreshing,
    read: async (way) => {
      const { client } = this.settings;
      const mark = this.markOf(way);
      if (!client || !mark) return () => {};
      const page = await this.read(client, optionsAt(this.options, mark));
      return () =>
        this.update((state) => (way === 'older' ? withOlderPage : withNewerPage)(state, page));
    },
    onLoading: (way) => {
      if (way === 'older') this.update(olderStarted);
    },
    onFailure: (way, failure) => {
      if (way === 'older') this.update(olderFailed);
      this.report(failure, 'get-feed-next-page');
    },
  });

  constructor(public settings: FeedSettings) {}

  /** Takes effect with the next request; what is shown stays. */
  configure(settings: FeedSettings): void {
    this.settings = settings;
  }

  getState = this.held.get;
  subscribe = this.held.subscribe;

  private get state(): FeedState {
    return this.held.get();
  }

  update(change: (state: FeedState) => FeedState): void {
    this.held.set(change(this.state));
  }

  /** Nobody is told of what a session that is over has left behind. */
  report: FeedErrorHandler = (failure, operation, detail) => {
    const { client, onError } = this.settings;
    if (client && isInSession(client)) onError(failure, operation, detail);
  };

  /** What is still on its way comes too late. */
  leave(): void {
    this.turn++;
    this.pages.restart();
  }

  /** Ends when the service has answered or failed. More than the first page comes for who wants so many rows. */
  refresh = async (options = this.settings.options ?? {}, leastRows = 0): Promise<void> => {
    if (!this.settings.client) return;
    const turn = ++this.turn;
    this.options = options;
    this.pages.restart();
    this.update(refreshStarted);
    try {
      const page = await this.read(this.settings.client, forRows(options, leastRows));
      const more = await this.readOn(this.settings.client, page, leastRows);
      if (turn !== this.turn) return;
      this.update((state) => more.reduce(withOlderPage, withFirstPage(state, page, options)));
    } catch (failure) {
      if (turn !== this.turn) return;
      this.update(refreshFailed);
      this.report(failure, 'get-feed');
      return;
    }
    if (this.state.activityOrder.length === 0) await this.loadNextPage();
  };

  /** For a reader who stays where they are: a shorter list would lose their place. A row that is deleted goes at once. */
  refreshInPlace = (deletedId?: string): Promise<void> => {
    if (deletedId) this.update((state) => withoutRow(state, deletedId));
    return this.refresh(undefined, this.state.activityOrder.length);
  };

  loadNextPage = (): Promise<void> => this.pages.load('older');
  loadReverseNextPage = (): Promise<void> => this.pages.load('newer');

  /**
   * For a list from new to old that wasn't told of everything. More than a page of it comes near the top, and so does what
   * fails: nobody asked for it. Resolves with whether there are more newer posts.
   */
  loadMissed = async (): Promise<boolean> => {
    this.update(withMissed);
    await this.pages.load('newer', () => {});
    return this.state.newer !== null;
  };

  /**
   * For a list that wasn't told of everything for a while: how its posts are now, and which are still there. Lines that sum
   * up several activities are read anew.
   */
  catchUp = async (): Promise<void> => {
    const { activities, status } = this.state;
    const rows = Object.values(activities);
    if (status !== 'loaded') return;
    if (rows.some((row) => 'activities' in row)) await this.refreshInPlace();
    else await readAgain(rows.filter(({ type }) => !type).map(({ id }) => id));
  };

  /** The pages that follow the first one, until there are so many rows. */
  private async readOn(client: FeedClient, first: FeedPage<FeedItem>, leastRows: number) {
    const pages = [];
    let rows = first.results.length;
    for (let mark = markIn(first.next); mark && rows < leastRows;) {
      const options = forRows(this.options, leastRows - rows);
      const page = await this.read(client, optionsAt(options, mark));
      pages.push(page);
      rows += page.results.length;
      mark = markIn(page.next);
    }
    return pages;
  }

  private async read(client: FeedClient, options: FeedOptions) {
    const { doFeedRequest = readFeed, feedGroup, feedId } = this.settings;
    const asked = timeOfAsking();
    const page = await doFeedRequest(client, feedGroup, feedId, { ...options });
    takeInPosts(page.results, asked);
    return page;
  }

  private markOf = (way: 'older' | 'newer'): PageMark | null =>
    way === 'older' ? this.state.older : (this.state.newer?.mark ?? null);

  /** The counts without marking anything as seen. */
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
      this.report(failure, 'get-notification-counts');
    }
  };

  /** All of an event at once. */
  applyEvent = (event: FeedEvent): void => {
    takeInPosts(event.new, WHEN_WRITTEN);
    this.update((state) =>
      event.deleted.reduce(withoutActivity, withActivities(state, inSight(event.new))),
    );
  };

  announceEvent = (event: FeedEvent): void => this.update((state) => withNotice(state, event));

  onInsertActivities = (activities: readonly FeedEntry[], position?: number): void => {
    takeInPosts(activities, WHEN_WRITTEN);
    this.update((state) => withActivities(state, activities, position));
  };

  onDeleteActivity = (activity: { id: string } | string): void =>
    this.update((state) => withoutActivity(state, idOf(activity)));

  /** Drops what is deleted, and what blocked or hidden members wrote. */
  sift = (): void => this.update((state) => sifted(state, inSight));

  private readonly setting =
    (fields: Partial<FeedActivity>) =>
    ({ id }: { id: string }): void =>
      changePost(id, fields);

  onPinActivity = this.setting({ is_pinned: true });
  onUnpinActivity = this.setting({ is_pinned: false });
  onPinLiveActivity = this.setting({ is_pinned_live: true });
  onUnpinLiveActivity = this.setting({ is_pinned_live: false, was_pinned_live: true });
  onPromoteActivity = this.setting({ tagged_for_email_digest: true });
  onUnpromoteActivity = this.setting({ tagged_for_email_digest: false });
  onEditActivity = ({ id, object }: Pick<FeedActivity, 'id' | 'object'>): void =>
    changeText(id, object);

  onInsertReaction = (
    _verb: string,
    _target: { id: string } | string,
    reaction: FeedReaction,
  ): void => noteReaction(reaction);

  onDeleteReaction = (_verb: string, _target: { id: string } | string, reactionId: string): void =>
    void noteDeletion(reactionId);

  getActivityPath = (activityId: string) => getActivityPath(this.state, activityId);
}
