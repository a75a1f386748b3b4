import type { ReactionFilterConditions } from 'getstream';
import { kindOf } from '@/lib/failures';
import { observable } from '@/platform/observable';
import { isInSession, type FeedClient } from '@/services/feeds/feedClient';
import { readActivities, readReactions } from '@/services/feeds/readFeed';
import type { FeedActivity, FeedReaction } from '@/services/feeds/types';
import { isOutOfSight } from '@/services/members/isBlocked';
import { pageReader, type PageReader } from '@/services/paging/pageReader';
import { isGone, noteDeletion, noteReaction } from '@/services/posts/posts';
import { readAgain } from '@/services/posts/readAgain';
import { inOrder } from './inOrder';
import { missingIn, withMissedReplies } from './missed';
import {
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
  isOpen,
  sifted,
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

/** What could not be done. Without an `id` it concerns the whole thread. `kind` is that of a reaction. */
export type ThreadFailure =
  | { what: 'post' | 'comments' | 'older' | 'newer' }
  | { what: 'replies'; id: string }
  | { what: 'add' | 'remove'; id: string; kind: string };

interface Settings {
  postId: string;
  /** As far as the screen that led here knows it. */
  post?: FeedActivity;
  /** Asked for each time: the member's token may be renewed. */
  client: () => FeedClient | null;
}

type OnFailure = (about: ThreadFailure, failure: unknown, retry: () => void) => void;

type Target = Exclude<StartAt, string>;
type Way = 'older' | 'newer';
const statusOf = { older: 'olderStatus', newer: 'newerStatus' } as const;
const replyFields = {
  older: { bounds: 'prevOptions', isLoading: 'isLoadingPrevious' },
  newer: { bounds: 'nextOptions', isLoading: 'isLoadingNext' },
} as const;

const page = { kind: 'comment', limit: 15, withOwnChildren: true };
/** So many pages of what is shown are read again at most. */
const MOST_PAGES_AGAIN = 10;
const isHidden = ({ id, user }: FeedReaction) => isGone(id) || isOutOfSight(user?.id);

/** One post with what is said about it: reads its pages and takes in what happens meanwhile. */
export class ThreadStore {
  private readonly held = observable(emptyThread);
  /** Only the response to the latest `open` is used. */
  private opening = 0;
  /** The page above the comment that the thread was opened at. */
  private ahead?: { before: string; page: CommentPage };
  private onFailure?: OnFailure;
  private readonly pages = pageReader<Way>({
    rows: () => this.state.comments.length,
    hasMore: (way) => this.state[way] !== null,
    read: async (way) => {
      const more = await this.readPage(way);
      return () =>
        this.update((state) => (way === 'older' ? withOlderPage : withNewerPage)(state, more));
    },
    onLoading: (way) => this.update((state) => ({ ...state, [statusOf[way]]: 'loading' })),
    onFailure: (way, failure) => {
      this.pageFailed(way);
      this.fail({ what: way }, failure, () => void this.pages.load(way));
    },
  });
  /** For each comment whose replies were loaded. */
  private readonly replyPages = new Map<string, PageReader<Way>>();

  constructor(private readonly settings: Settings) {
    this.held.set({ ...emptyThread, post: settings.post ?? null });
  }

  getState = this.held.get;
  subscribe = this.held.subscribe;

  private get state(): ThreadState {
    return this.held.get();
  }

  update(change: (state: ThreadState) => ThreadState): void {
    this.held.set(change(this.state));
  }

  get client(): FeedClient {
    const client = this.settings.client();
    if (!client) throw new Error('There is no session');
    return client;
  }

  fail(about: ThreadFailure, failure: unknown, retry: () => void): void {
    const client = this.settings.client();
    // What is gone is gone everywhere, and the page says so.
    if (kindOf(failure) === 'gone') void readAgain([this.settings.postId]);
    else if (client && isInSession(client)) this.onFailure?.(about, failure, retry);
  }

  /** Begins to read, and tells of what fails. */
  enter(at: StartAt, onFailure: OnFailure): Promise<unknown> {
    this.onFailure = onFailure;
    return Promise.all([this.loadPost(), this.open(at)]);
  }

  /** Reads what is missing for a first look at the thread. */
  again = (at: StartAt): void => {
    if (this.state.postStatus === 'failed') void this.loadPost();
    if (this.state.status === 'failed') void this.open(at);
  };

  /** Ignores all pending responses. */
  leave(): void {
    this.opening++;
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
      this.fail({ what: 'post' }, failure, () => {
        if (this.state.postStatus === 'failed') void this.loadPost();
      });
    }
  };

  private pageFailed(way: Way): void {
    this.update((state) => ({ ...state, [statusOf[way]]: 'failed' }));
  }

  private async readPage(way: Way): Promise<CommentPage> {
    const edge = this.state[way] ?? undefined;
    if (way === 'newer') return this.read({ id_gt: edge });
    return this.ahead && this.ahead.before === edge ? this.ahead.page : this.read({ id_lt: edge });
  }

  private async read(bounds: Partial<ReactionFilterConditions> = {}): Promise<CommentPage> {
    const conditions = { activity_id: this.settings.postId, ...page, ...bounds };
    const { results, next } = await readReactions(this.client, conditions);
    return {
      comments: results
        .filter((comment) => !isHidden(comment))
        .map((comment) => withNewestReply(comment, isHidden)),
      next: (next && results.at(-1)?.id) || null,
    };
  }

  /** Begins at the comment; the ones before it are had ahead. Nothing when the comment is gone. */
  private async readAround(id: string): Promise<FirstPage | undefined> {
    const [{ comments, next }, before] = await Promise.all([
      this.read({ id_gte: id }),
      this.read({ id_lt: id }).catch(() => undefined), // they can be asked for again
    ]);
    if (comments[0]?.id !== id) return undefined;
    this.ahead = before && { before: id, page: before };
    const isFirst = before?.comments.length === 0 && !before.next;
    return { comments, older: isFirst ? null : id, newer: next };
  }

  /** Of the replies to the comment, the one that is looked for shows alone. */
  private async withReply(
    comments: readonly ThreadComment[],
    { commentId, replyId }: Target,
  ): Promise<readonly ThreadComment[]> {
    if (!replyId) return comments;
    const conditions = { reaction_id: commentId, ...page, limit: 1, id_lte: replyId };
    const { results, next } = await readReactions(this.client, conditions);
    const [reply] = results;
    if (reply?.id !== replyId || isHidden(reply)) return comments;
    return comments.map((comment) =>
      comment.id === commentId ? withReplyAlone(comment, reply, Boolean(next)) : comment,
    );
  }

  /**
   * Reads the newest comments, or those around the one to start at. When that one is gone a new thread opens as usual, and
   * one that is open stays as it is.
   */
  open = async (at: StartAt = 'top'): Promise<void> => {
    const opening = ++this.opening;
    const target = typeof at === 'string' ? undefined : at;
    const wasOpen = isOpen(this.state);
    const end = () => this.update((state) => ({ ...state, status: wasOpen ? 'loaded' : 'failed' }));
    this.update((state) => ({ ...state, status: wasOpen ? 'moving' : 'loading' }));
    try {
      const newest = await this.read();
      let first: FirstPage = {
        comments: inOrder(newest.comments),
        older: newest.next,
        newer: null,
      };
      if (target && !first.comments.some(({ id }) => id === target.commentId)) {
        const around = await this.readAround(target.commentId);
        if (!around && wasOpen) {
          if (opening === this.opening) end();
          return;
        }
        first = around ?? first;
      }
      const isThere = target && first.comments.some(({ id }) => id === target.commentId);
      const comments = isThere ? await this.withReply(first.comments, target) : first.comments;
      if (opening !== this.opening) return;
      this.dropPendingPages();
      this.update((state) =>
        withFirstPage(state, { ...first, comments }, target && !isThere ? 'top' : at),
      );
    } catch (failure) {
      if (opening !== this.opening) return;
      end();
      this.fail({ what: 'comments' }, failure, () => {
        if (wasOpen) void this.open(at);
        else this.again(at);
      });
    }
  };

  loadOlder = (): Promise<void> => this.pages.load('older');
  loadNewer = (): Promise<void> => this.pages.load('newer');

  /**
   * Reads what nobody told of: comments and replies, what became of those that are shown, and of the post. What fails is told
   * at the end of the thread alone: nobody asked for it.
   */
  loadMissed = async (): Promise<void> => {
    const { comments, newer, newerStatus, postStatus } = this.state;
    if (!isOpen(this.state) || postStatus !== 'loaded') return;
    const others = [
      readAgain([this.settings.postId]),
      this.readShown().catch(() => {}), // they stay as they are
    ];
    if (comments.length === 0) await this.open();
    else if (newer === null || newerStatus === 'failed') {
      this.update(withGap);
      await this.pages.load('newer', (way) => this.pageFailed(way));
    }
    await Promise.all(others);
  };

  /** Reads the comments that are shown once more, from the newest to the oldest. */
  private async readShown(): Promise<void> {
    const { comments, newer } = this.state;
    const [first] = comments;
    const last = comments.at(-1);
    if (!first || !last) return;
    const found: FeedReaction[] = [];
    let bounds: Partial<ReactionFilterConditions> | null =
      newer === null ? {} : { id_lte: last.id };
    for (let tries = 0; bounds && tries < MOST_PAGES_AGAIN; tries++) {
      const { results, next } = await readReactions(this.client, {
        activity_id: this.settings.postId,
        ...page,
        ...bounds,
      });
      found.push(...results);
      const oldest = results.at(-1);
      const goesOn = next && oldest && oldest.created_at >= first.created_at;
      bounds = goesOn ? { id_lt: oldest.id } : null;
    }
    if (!this.onFailure) return; // the thread was left
    const isAllRead = bounds === null && (newer === null || found.some(({ id }) => id === last.id));
    if (isAllRead) for (const id of missingIn(comments, found)) noteDeletion(id);
    this.update((state) =>
      found.reduce(
        (rest, fresh) =>
          changeComment(rest, fresh.id, (comment) => withMissedReplies(comment, fresh)),
        state,
      ),
    );
  }

  loadOlderReplies = ({ id }: { id: string }): Promise<void> => this.repliesTo(id).load('older');
  loadNewerReplies = ({ id }: { id: string }): Promise<void> => this.repliesTo(id).load('newer');

  private repliesTo(id: string): PageReader<Way> {
    const known = this.replyPages.get(id);
    if (known) return known;
    const comment = () => this.state.comments.find((other) => other.id === id);
    const change = (update: (known: ThreadComment) => ThreadComment) =>
      this.update((state) => changeComment(state, id, update));
    const setLoading = (way: Way, isLoading: boolean) =>
      change((shown) => ({ ...shown, [replyFields[way].isLoading]: isLoading }));
    const boundsOf = (way: Way) => comment()?.[replyFields[way].bounds];
    const pages = pageReader<Way>({
      rows: () => comment()?.latest_children?.comment?.length ?? 0,
      hasMore: (way) => boundsOf(way) !== undefined,
      read: async (way) => {
        const conditions = { reaction_id: id, ...page, ...boundsOf(way) };
        const { results, next } = await readReactions(this.client, conditions);
        const replies: ReplyPage = { replies: results, hasMore: Boolean(next) };
        const join = way === 'older' ? withOlderReplies : withNewerReplies;
        return () => change((shown) => join(shown, replies));
      },
      onLoading: (way) => setLoading(way, true),
      onFailure: (way, failure) => {
        setLoading(way, false);
        this.fail({ what: 'replies', id }, failure, () => void this.repliesTo(id).load(way));
      },
    });
    this.replyPages.set(id, pages);
    return pages;
  }

  /** Somebody wrote or reacted: as the realtime channel tells, or the service has taken it from the member. */
  receive = (reaction: FeedReaction): void => {
    noteReaction(reaction);
    if (reaction.kind === 'comment') this.update((state) => withComment(state, reaction));
  };

  /** Drops what is deleted, and what blocked or hidden members wrote. */
  sift = (): void => this.update((state) => sifted(state, isHidden));

  toggle = new ThreadReactions(this).toggle;
}
