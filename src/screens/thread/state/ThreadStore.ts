import type { ReactionFilterConditions } from 'getstream';
import { getFailureKind } from '@/lib/failures';
import { observable } from '@/platform/observable';
import { isInSession, type FeedClient } from '@/services/feeds/feedClient';
import { readActivities, readReactions } from '@/services/feeds/readFeed';
import type { FeedActivity, FeedReaction } from '@/services/feeds/types';
import { isBlockedOrHidden } from '@/services/members/isBlocked';
import { createPageReader, type PageReader } from '@/services/paging/pageReader';
import {
  applyDeletion,
  applyReaction,
  getCurrentRecord,
  isDeleted,
} from '@/services/posts/postCache';
import { refetchPosts } from '@/services/posts/refetchPosts';
import { sortByDate } from './sortByDate';
import { getDeletedIds, withMissedReplies } from './refetchedComments';
import {
  getReplyCount,
  withNewerReplies,
  withNewestReply,
  withOlderReplies,
  withReplyAlone,
  type ReplyPage,
} from './replies';
import { ThreadReactions } from './ThreadReactions';
import {
  changeComment,
  emptyThread,
  isLoaded,
  withoutHidden,
  withComment,
  withFirstPage,
  withGap,
  withNewerPage,
  withOlderPage,
  type CommentPage,
  type FirstPage,
  type StartAt,
  type ThreadComment,
  type ThreadState,
} from './threadState';

/** An action that failed. Without an `id`, it concerns the whole thread. `kind` is the type of the reaction. */
export type FailedThreadAction =
  | { what: 'post' | 'comments' | 'older' | 'newer' }
  | { what: 'replies'; id: string }
  | { what: 'add' | 'remove'; id: string; kind: string };

interface Options {
  postId: string;
  /** The post, if the previous screen passed it. */
  post?: FeedActivity;
  /** Called for every request, because the member's token may be renewed. */
  client: () => FeedClient | null;
}

type OnFailure = (failedAction: FailedThreadAction, failure: unknown, retry: () => void) => void;

type Target = Exclude<StartAt, string>;
type Direction = 'older' | 'newer';
const statusFields = { older: 'olderStatus', newer: 'newerStatus' } as const;
const replyFields = {
  older: { bounds: 'prevOptions', isLoading: 'isLoadingPrevious' },
  newer: { bounds: 'nextOptions', isLoading: 'isLoadingNext' },
} as const;

const pageOptions = { kind: 'comment', limit: 15, withOwnChildren: true };
/** After a lost connection, at most this many pages of visible comments are refetched. */
const MAX_REFETCHED_PAGES = 10;
const isHidden = ({ id, user }: FeedReaction) => isDeleted(id) || isBlockedOrHidden(user?.id);

/** A post with its comments. Loads them page by page, and applies realtime events. */
export class ThreadStore {
  private readonly observableState = observable(emptyThread);
  /** Only the response to the latest `open` is used. */
  private lastOpenId = 0;
  /** Prefetched page of the comments before the one that the thread was opened at. */
  private prefetched?: { beforeId: string; page: CommentPage };
  private onFailure?: OnFailure;
  private readonly pages = createPageReader<Direction>({
    countRows: () => this.state.comments.length,
    hasMore: (direction) => this.state[direction] !== null,
    read: async (direction) => {
      const nextPage = await this.readPage(direction);
      return () =>
        this.update((state) =>
          (direction === 'older' ? withOlderPage : withNewerPage)(state, nextPage),
        );
    },
    onLoading: (direction) =>
      this.update((state) => ({ ...state, [statusFields[direction]]: 'loading' })),
    onFailure: (direction, failure) => {
      this.setPageFailed(direction);
      this.handleFailure({ what: direction }, failure, () => void this.pages.load(direction));
    },
  });
  /** Page readers for the replies to a comment, by the comment's id. */
  private readonly replyPages = new Map<string, PageReader<Direction>>();

  constructor(private readonly settings: Options) {
    this.observableState.set({ ...emptyThread, post: settings.post ?? null });
  }

  getState = this.observableState.get;
  subscribe = this.observableState.subscribe;

  private get state(): ThreadState {
    return this.observableState.get();
  }

  update(change: (state: ThreadState) => ThreadState): void {
    this.observableState.set(change(this.state));
  }

  get client(): FeedClient {
    const client = this.settings.client();
    if (!client) throw new Error('There is no session');
    return client;
  }

  handleFailure(failedAction: FailedThreadAction, failure: unknown, retry: () => void): void {
    const client = this.settings.client();
    // If the post was deleted, refetching it removes it everywhere, and the screen shows a notice.
    if (getFailureKind(failure) === 'gone') void refetchPosts([this.settings.postId]);
    else if (client && isInSession(client)) this.onFailure?.(failedAction, failure, retry);
  }

  /** Loads the thread. From now on, `onFailure` is called for errors. */
  enter(at: StartAt, onFailure: OnFailure): Promise<unknown> {
    this.onFailure = onFailure;
    return Promise.all([this.loadPost(), this.open(at)]);
  }

  /** Retries the initial requests that have failed. */
  retryInitialRequests = (at: StartAt): void => {
    if (this.state.postStatus === 'failed') void this.loadPost();
    if (this.state.status === 'failed') void this.open(at);
  };

  /** Ignores all pending responses. */
  leave(): void {
    this.lastOpenId++;
    this.dropPendingPages();
    this.onFailure = undefined;
  }

  private dropPendingPages(): void {
    for (const pages of [this.pages, ...this.replyPages.values()]) pages.restart();
    this.replyPages.clear();
  }

  private async readPost(): Promise<void> {
    this.update((state) => ({ ...state, postStatus: 'loading' }));
    const [post] = await readActivities(this.client, [this.settings.postId], {
      withOwnReactions: true,
      withRecentReactions: true,
      withReactionCounts: true,
      withOwnChildren: true,
    });
    this.update((state) => ({ ...state, post: post ?? state.post, postStatus: 'loaded' }));
  }

  loadPost = async (): Promise<void> => {
    try {
      await this.readPost();
    } catch (failure) {
      this.update((state) => ({ ...state, postStatus: 'failed' }));
      this.handleFailure({ what: 'post' }, failure, () => {
        if (this.state.postStatus === 'failed') void this.loadPost();
      });
    }
  };

  private setPageFailed(direction: Direction): void {
    this.update((state) => ({ ...state, [statusFields[direction]]: 'failed' }));
  }

  private async readPage(direction: Direction): Promise<CommentPage> {
    const edgeId = this.state[direction] ?? undefined;
    if (direction === 'newer') return this.readComments({ id_gt: edgeId });
    return this.prefetched && this.prefetched.beforeId === edgeId
      ? this.prefetched.page
      : this.readComments({ id_lt: edgeId });
  }

  private async readComments(bounds: Partial<ReactionFilterConditions> = {}): Promise<CommentPage> {
    const conditions = { activity_id: this.settings.postId, ...pageOptions, ...bounds };
    const { results, next } = await readReactions(this.client, conditions);
    return {
      comments: results
        .filter((comment) => !isHidden(comment))
        .map((comment) => withNewestReply(comment, isHidden)),
      next: (next && results.at(-1)?.id) || null,
    };
  }

  /**
   * Loads a page of comments from the given one on, and prefetches the page before it. Resolves with undefined if the given comment
   * was deleted or is hidden.
   */
  private async readAround(id: string): Promise<FirstPage | undefined> {
    const [{ comments, next }, before] = await Promise.all([
      this.readComments({ id_gte: id }),
      this.readComments({ id_lt: id }).catch(() => undefined), // only a prefetch, so errors are ignored
    ]);
    if (comments[0]?.id !== id) return undefined;
    this.prefetched = before && { beforeId: id, page: before };
    const isFirst = before?.comments.length === 0 && !before.next;
    return { comments, older: isFirst ? null : id, newer: next };
  }

  /** If the thread opens at a reply, shows only this reply below its comment, and buttons that load the others. */
  private async withTargetReply(
    comments: readonly ThreadComment[],
    { commentId, replyId }: Target,
  ): Promise<readonly ThreadComment[]> {
    if (!replyId) return comments;
    const conditions = { reaction_id: commentId, ...pageOptions, limit: 1 };
    const [{ results, next }, newer] = await Promise.all([
      readReactions(this.client, { ...conditions, id_lte: replyId }),
      readReactions(this.client, { ...conditions, id_gt: replyId }),
    ]);
    const [reply] = results;
    if (reply?.id !== replyId || isHidden(reply)) return comments;
    const neighbors = { hasOlder: Boolean(next), hasNewer: newer.results.length > 0 };
    return comments.map((comment) =>
      comment.id === commentId ? withReplyAlone(comment, reply, neighbors) : comment,
    );
  }

  /**
   * Loads the newest comments, or those around the target. If the target was deleted, a thread that is just opening
   * starts at the top, and one that is already open stays as it is.
   */
  open = async (at: StartAt = 'top'): Promise<void> => {
    const openId = ++this.lastOpenId;
    const target = typeof at === 'string' ? undefined : at;
    const wasLoaded = isLoaded(this.state);
    const stopLoading = () =>
      this.update((state) => ({ ...state, status: wasLoaded ? 'loaded' : 'failed' }));
    this.update((state) => ({ ...state, status: wasLoaded ? 'moving' : 'loading' }));
    try {
      const newest = await this.readComments();
      let firstPage: FirstPage = {
        comments: sortByDate(newest.comments),
        older: newest.next,
        newer: null,
      };
      if (target && !firstPage.comments.some(({ id }) => id === target.commentId)) {
        const around = await this.readAround(target.commentId);
        if (!around && wasLoaded) {
          if (openId === this.lastOpenId) stopLoading();
          return;
        }
        firstPage = around ?? firstPage;
      }
      const isTargetLoaded = target && firstPage.comments.some(({ id }) => id === target.commentId);
      const comments = isTargetLoaded
        ? await this.withTargetReply(firstPage.comments, target)
        : firstPage.comments;
      if (openId !== this.lastOpenId) return;
      this.dropPendingPages();
      this.update((state) =>
        withFirstPage(state, { ...firstPage, comments }, target && !isTargetLoaded ? 'top' : at),
      );
    } catch (failure) {
      if (openId !== this.lastOpenId) return;
      stopLoading();
      this.handleFailure({ what: 'comments' }, failure, () => {
        if (wasLoaded) void this.open(at);
        else this.retryInitialRequests(at);
      });
    }
  };

  loadOlder = (): Promise<void> => this.pages.load('older');
  loadNewer = (): Promise<void> => this.pages.load('newer');

  /**
   * After a lost connection, loads new comments and replies, and refetches the post and the visible comments. The member
   * didn't request this, so an error is only shown at the end of the list.
   */
  loadMissed = async (): Promise<void> => {
    const { comments, newer, newerStatus, postStatus } = this.state;
    if (!isLoaded(this.state) || postStatus !== 'loaded') return;
    const refetches = [
      refetchPosts([this.settings.postId]),
      this.refetchComments().catch(() => {}), // the comments stay as they are
    ];
    if (comments.length === 0) await this.open();
    else if (newer === null || newerStatus === 'failed') {
      this.update(withGap); // there may be newer comments by now
      await this.pages.load('newer', (direction) => this.setPageFailed(direction));
    }
    await Promise.all(refetches);
  };

  /** Refetches the visible comments, from newest to oldest. */
  private async refetchComments(): Promise<void> {
    const { comments, newer } = this.state;
    const [first] = comments;
    const last = comments.at(-1);
    if (!first || !last) return;
    // The responses update the cache.
    const replyCounts = new Map(
      comments.map((comment) => [comment.id, getReplyCount(getCurrentRecord(comment))]),
    );
    const fetchedComments: FeedReaction[] = [];
    let bounds: Partial<ReactionFilterConditions> | null =
      newer === null ? {} : { id_lte: last.id };
    for (let tries = 0; bounds && tries < MAX_REFETCHED_PAGES; tries++) {
      const { results, next } = await readReactions(this.client, {
        activity_id: this.settings.postId,
        ...pageOptions,
        ...bounds,
      });
      fetchedComments.push(...results);
      const oldest = results.at(-1);
      const hasMore = next && oldest && oldest.created_at >= first.created_at;
      bounds = hasMore ? { id_lt: oldest.id } : null;
    }
    if (!this.onFailure) return; // the screen was closed
    // A comment that is missing in the responses was only deleted if these cover all visible comments.
    const isAllRead =
      bounds === null && (newer === null || fetchedComments.some(({ id }) => id === last.id));
    if (isAllRead) for (const id of getDeletedIds(comments, fetchedComments)) applyDeletion(id);
    this.update((state) =>
      fetchedComments.reduce(
        (current, fetchedComment) =>
          changeComment(current, fetchedComment.id, (comment) =>
            withMissedReplies(comment, fetchedComment, replyCounts.get(comment.id) ?? 0),
          ),
        state,
      ),
    );
  }

  loadOlderReplies = ({ id }: { id: string }): Promise<void> =>
    this.getReplyPages(id).load('older');
  loadNewerReplies = ({ id }: { id: string }): Promise<void> =>
    this.getReplyPages(id).load('newer');

  private getReplyPages(id: string): PageReader<Direction> {
    const existing = this.replyPages.get(id);
    if (existing) return existing;
    const getComment = () => this.state.comments.find((candidate) => candidate.id === id);
    const change = (update: (existing: ThreadComment) => ThreadComment) =>
      this.update((state) => changeComment(state, id, update));
    const setLoading = (direction: Direction, isLoading: boolean) =>
      change((current) => ({ ...current, [replyFields[direction].isLoading]: isLoading }));
    const getBounds = (direction: Direction) => getComment()?.[replyFields[direction].bounds];
    const pages = createPageReader<Direction>({
      countRows: () => getComment()?.latest_children?.comment?.length ?? 0,
      hasMore: (direction) => getBounds(direction) !== undefined,
      read: async (direction) => {
        const conditions = { reaction_id: id, ...pageOptions, ...getBounds(direction) };
        const { results, next } = await readReactions(this.client, conditions);
        const replies: ReplyPage = { replies: results, hasMore: Boolean(next) };
        const addReplies = direction === 'older' ? withOlderReplies : withNewerReplies;
        return () => change((current) => addReplies(current, replies));
      },
      onLoading: (direction) => setLoading(direction, true),
      onFailure: (direction, failure) => {
        setLoading(direction, false);
        this.handleFailure(
          { what: 'replies', id },
          failure,
          () => void this.getReplyPages(id).load(direction),
        );
      },
    });
    this.replyPages.set(id, pages);
    return pages;
  }

  /** Adds a comment or reaction, from a realtime event or from the response to the member's own request. */
  receive = (reaction: FeedReaction): void => {
    applyReaction(reaction);
    if (reaction.kind === 'comment') this.update((state) => withComment(state, reaction));
  };

  /** Removes comments and replies that were deleted, or written by blocked or hidden members. */
  removeHidden = (): void => this.update((state) => withoutHidden(state, isHidden));

  toggleReaction = new ThreadReactions(this).toggle;
}
