import { chatClient, type ChatMessage } from '@/platform/chat';
import { observable } from '@/platform/observable';
import { pageReader } from '@/services/paging/pageReader';
import {
  emptyConversation,
  isConnectedTo,
  withNewest,
  withOlder,
  withReceived,
  withSent,
  type Conversation,
} from './conversation';

type OnFailure = (failure: unknown) => void;

/** What two members have said to each other: reads its pages and takes in what comes meanwhile. */
export class ConversationStore {
  private readonly held = observable(emptyConversation);
  /** Messages may have come while the line was lost. */
  private isBehind = false;

  private onFailure?: OnFailure;

  constructor(private readonly url: string) {}

  getState = this.held.get;
  subscribe = this.held.subscribe;

  private update(change: (state: Conversation) => Conversation): void {
    this.held.set(change(this.held.get()));
  }

  private readonly pages = pageReader<'older' | 'newest'>({
    hasMore: (way) => (way === 'older' ? this.getState().hasOlder : this.isBehind),
    rows: () => this.getState().messages.length,
    read: async (way) => {
      if (way === 'older') {
        const page = await chatClient().getMessages(this.url, this.getState().messages[0]);
        return () => this.update((state) => withOlder(state, page));
      }
      const page = await chatClient().getMessages(this.url);
      return () => {
        this.isBehind = false;
        if (!isConnectedTo(this.getState(), page)) this.pages.restart();
        this.update((state) => withNewest(state, page));
      };
    },
    onLoading: (way) => {
      if (way === 'older') this.mark('loading');
    },
    onFailure: (way, failure) => {
      if (way === 'older') this.mark('failed');
      this.onFailure?.(failure);
    },
  });

  private mark(status: 'loading' | 'failed'): void {
    this.update((state) =>
      state.status === 'loaded' ? { ...state, olderStatus: status } : { ...state, status },
    );
  }

  /** The newest messages first, then those before them. */
  loadOlder = (): Promise<void> => this.pages.load('older');

  /** Reads what nobody told of. Nobody asked for it either, so a failure waits for the next connection or message. */
  catchUp = (): void => {
    if (this.getState().status !== 'loaded') {
      void this.loadOlder();
      return;
    }
    const isAsked = this.isBehind;
    this.isBehind = true;
    const read = () => this.pages.load('newest', () => {});
    // An answer still on its way may be from before the line was lost once more.
    void read().then(() => {
      if (!isAsked || !this.onFailure) return;
      this.isBehind = true;
      void read();
    });
  };

  /** Begins to read, and tells of what fails. */
  enter(onFailure: OnFailure): void {
    this.onFailure = onFailure;
    void this.loadOlder();
  }

  /** What is still on its way comes too late. */
  leave(): void {
    this.onFailure = undefined;
    this.pages.restart();
  }

  receive = (message: ChatMessage): void => {
    this.update((state) => withReceived(state, message));
    if (this.isBehind) this.catchUp();
  };
  addSent = (message: ChatMessage): void => this.update((state) => withSent(state, message));
  setTyping = (isOtherTyping: boolean): void =>
    this.update((state) => ({ ...state, isOtherTyping }));
}
