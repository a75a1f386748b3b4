import { chatClient, type ChatMessage } from '@/platform/chat';
import { observable } from '@/platform/observable';
import { createPageReader } from '@/services/paging/pageReader';
import {
  emptyConversation,
  isContiguous,
  withNewest,
  withOlder,
  withReceived,
  withSent,
  type ConversationState,
} from './conversation';

type OnFailure = (failure: unknown) => void;

/** Messages of a conversation. Loads them page by page, and adds new ones. */
export class ConversationStore {
  private readonly observableState = observable(emptyConversation);
  /** Whether messages may have been missed during a lost connection. */
  private mayHaveMissed = false;

  private onFailure?: OnFailure;

  constructor(private readonly url: string) {}

  getState = this.observableState.get;
  subscribe = this.observableState.subscribe;

  private update(change: (state: ConversationState) => ConversationState): void {
    this.observableState.set(change(this.observableState.get()));
  }

  private readonly pages = createPageReader<'older' | 'newest'>({
    hasMore: (direction) => (direction === 'older' ? this.getState().hasOlder : this.mayHaveMissed),
    countRows: () => this.getState().messages.length,
    read: async (direction) => {
      if (direction === 'older') {
        const page = await chatClient().getMessages(this.url, this.getState().messages[0]);
        return () => this.update((state) => withOlder(state, page));
      }
      const page = await chatClient().getMessages(this.url);
      return () => {
        this.mayHaveMissed = false;
        // If there may be a gap between the known messages and this page, `withNewest` replaces all known messages. A pending page of
        // older ones would then no longer fit.
        if (!isContiguous(this.getState(), page)) this.pages.restart();
        this.update((state) => withNewest(state, page));
      };
    },
    onLoading: (direction) => {
      if (direction === 'older') this.setStatus('loading');
    },
    onFailure: (direction, failure) => {
      if (direction === 'older') this.setStatus('failed');
      this.onFailure?.(failure);
    },
  });

  /** Sets the status of the first page or, once that is loaded, of the older ones. */
  private setStatus(status: 'loading' | 'failed'): void {
    this.update((state) =>
      state.status === 'loaded' ? { ...state, olderStatus: status } : { ...state, status },
    );
  }

  /** The first call loads the newest messages, each further call the ones before. */
  loadOlder = (): Promise<void> => this.pages.load('older');

  /** Loads missed messages. The member didn't request this, so errors are ignored: the next connection or message retries. */
  loadMissed = (): void => {
    if (this.getState().status !== 'loaded') {
      void this.loadOlder();
      return;
    }
    const wasPending = this.mayHaveMissed;
    this.mayHaveMissed = true;
    const loadNewest = () => this.pages.load('newest', () => {});
    // If a request was pending already, its response may be older than the latest disconnection. Then load again.
    void loadNewest().then(() => {
      if (!wasPending || !this.onFailure) return; // `onFailure` is undefined after `leave`
      this.mayHaveMissed = true;
      void loadNewest();
    });
  };

  /** Loads the newest messages. From now on, `onFailure` is called for errors. */
  enter(onFailure: OnFailure): void {
    this.onFailure = onFailure;
    void this.loadOlder();
  }

  /** Ignores pending responses. */
  leave(): void {
    this.onFailure = undefined;
    this.pages.restart();
  }

  receive = (message: ChatMessage): void => {
    this.update((state) => withReceived(state, message));
    if (this.mayHaveMissed) this.loadMissed();
  };
  addSent = (message: ChatMessage): void => this.update((state) => withSent(state, message));
  setTyping = (isOtherTyping: boolean): void =>
    this.update((state) => ({ ...state, isOtherTyping }));
}
