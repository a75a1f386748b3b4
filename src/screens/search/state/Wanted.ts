import { observable } from '@/platform/observable';
import { constants } from '@/resources/constants';

const { MINIMUM_CHARS_TO_SHOW_SUGGESTIONS, SEARCH_MEMBERS_INDEX } = constants;

/** Nothing is searched until the member has stopped typing for so long. */
const TYPING_PAUSE = 100;
/** A name may be shorter than what is searched for otherwise. Whoever stops for so long has written it. */
const NAME_PAUSE = 1000;
/** A focus that moves on at once is none. */
const FOCUS_PAUSE = 100;

export interface WantedState {
  segment: number;
  /** As it stands in the box. */
  text: string;
  /** What is searched for. It follows the text. */
  query: string;
  /** The member is in the box, where suggestions help. */
  isWriting: boolean;
}

/** Shorter texts are too vague to suggest something, or to be remembered. */
const isTelling = (text: string) => text.length >= MINIMUM_CHARS_TO_SHOW_SUGGESTIONS;

/** What the member looks for, from the first letter to the query. */
export class Wanted {
  readonly state;
  private typing?: ReturnType<typeof setTimeout>;
  private focusing?: ReturnType<typeof setTimeout>;
  private hasFocus = false;

  constructor(
    segment: number,
    /** Told of every query that the member has settled on. */
    private readonly onSettled: (query: string) => void,
  ) {
    this.state = observable<WantedState>({ segment, text: '', query: '', isWriting: true });
  }

  private set(change: Partial<WantedState>): void {
    this.state.set({ ...this.state.get(), ...change });
  }

  private searchSoon(query: string, pause = TYPING_PAUSE): void {
    clearTimeout(this.typing);
    this.typing = setTimeout(() => this.set({ query }), pause);
  }

  /** Whoever turns to another segment wants to find there what they have written. */
  readonly select = (segment: number): void => {
    const { segment: former, text, isWriting } = this.state.get();
    this.set({ segment });
    if (segment !== former && isWriting && text.trim()) this.settle(text);
  };

  readonly type = (text: string): void => {
    this.set({ text });
    const query = text.trim();
    const isForMembers = this.state.get().segment === SEARCH_MEMBERS_INDEX;
    if (!query || isTelling(query)) this.searchSoon(query);
    else if (isForMembers) this.searchSoon(query, NAME_PAUSE);
    else clearTimeout(this.typing);
  };

  /** The keyboard's search key also takes a short text. */
  readonly submit = (): void => {
    const query = this.state.get().text.trim();
    this.set({ text: query });
    this.searchSoon(query);
  };

  readonly focus = (): void => {
    this.hasFocus = true;
    clearTimeout(this.focusing);
    this.focusing = setTimeout(() => this.set({ isWriting: true }), FOCUS_PAUSE);
  };

  private settle(text: string): void {
    const query = text.trim();
    this.hasFocus = false;
    this.close();
    this.set({ query, isWriting: false });
    if (isTelling(query)) this.onSettled(query);
  }

  /** Whoever leaves the box wants to see what they have written there. */
  readonly blur = (): void => {
    if (this.hasFocus) this.settle(this.state.get().text);
  };

  /** The keyboard goes, but the member isn't done: they are looking through the suggestions. */
  readonly browse = (): void => {
    this.hasFocus = false;
  };

  /** Takes a suggestion or an earlier search. The box loses the focus after that, which is no second search. */
  readonly choose = (query: string): void => {
    this.set({ text: query });
    this.settle(query);
  };

  readonly close = (): void => {
    clearTimeout(this.typing);
    clearTimeout(this.focusing);
  };
}

export type Content = 'suggestions' | 'recent' | 'hint' | 'results';

/** What fills the page under the box. */
export function contentFor(
  { segment, text, query, isWriting }: WantedState,
  recentSearches: readonly string[],
): Content {
  const typed = text.trim();
  if (isWriting && isTelling(typed) && query) return 'suggestions';
  if (segment === SEARCH_MEMBERS_INDEX) return 'results';
  if (!typed && recentSearches.length > 0) return 'recent';
  return !typed || !query || (isWriting && !isTelling(typed)) ? 'hint' : 'results';
}
