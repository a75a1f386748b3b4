import { observable } from '@/platform/observable';
import { constants } from '@/resources/constants';

const { MINIMUM_CHARS_TO_SHOW_SUGGESTIONS, SEARCH_MEMBERS_INDEX } = constants;

/** Typing must pause for this long before the query changes. */
const QUERY_DELAY_MS = 100;
/** Members are also found by names that are too short for other searches. A longer pause shows that the name is complete. */
const SHORT_NAME_DELAY_MS = 1000;
/** A focus that is lost again within this time is ignored. */
const FOCUS_DELAY_MS = 100;

export interface SearchInputState {
  /** Index of the selected tab: posts, members, or articles and podcasts. */
  segment: number;
  /** Content of the search box. */
  text: string;
  /** What is searched for: the trimmed text, updated with a delay. */
  query: string;
  /** Whether the member is using the search box, so that suggestions are shown. */
  isEditing: boolean;
}

/** Whether a text is long enough for suggestions and recent searches. Shorter ones are too vague. */
const isLongEnough = (text: string) => text.length >= MINIMUM_CHARS_TO_SHOW_SUGGESTIONS;

/** State of the search box. Derives the query from the text while the member types. */
export class SearchInput {
  readonly state;
  private queryTimer?: ReturnType<typeof setTimeout>;
  private focusTimer?: ReturnType<typeof setTimeout>;
  private hasFocus = false;

  constructor(
    segment: number,
    /** Called with each query that the member has finished. */
    private readonly onCommit: (query: string) => void,
  ) {
    this.state = observable<SearchInputState>({ segment, text: '', query: '', isEditing: true });
  }

  private set(change: Partial<SearchInputState>): void {
    this.state.set({ ...this.state.get(), ...change });
  }

  private scheduleQuery(query: string, delayMs = QUERY_DELAY_MS): void {
    clearTimeout(this.queryTimer);
    this.queryTimer = setTimeout(() => this.set({ query }), delayMs);
  }

  /** Selecting another segment searches there for the current text. */
  readonly selectSegment = (segment: number): void => {
    const { segment: previousSegment, text, isEditing } = this.state.get();
    this.set({ segment });
    if (segment !== previousSegment && isEditing && text.trim()) this.commit(text);
  };

  readonly changeText = (text: string): void => {
    this.set({ text });
    const query = text.trim();
    const isMemberSearch = this.state.get().segment === SEARCH_MEMBERS_INDEX;
    if (!query || isLongEnough(query)) this.scheduleQuery(query);
    else if (isMemberSearch) this.scheduleQuery(query, SHORT_NAME_DELAY_MS);
    else clearTimeout(this.queryTimer);
  };

  /** Handles the keyboard's search key, which also searches for short texts. */
  readonly submit = (): void => {
    const query = this.state.get().text.trim();
    this.set({ text: query });
    this.scheduleQuery(query);
  };

  readonly focus = (): void => {
    this.hasFocus = true;
    clearTimeout(this.focusTimer);
    this.focusTimer = setTimeout(() => this.set({ isEditing: true }), FOCUS_DELAY_MS);
  };

  private commit(text: string): void {
    const query = text.trim();
    this.hasFocus = false;
    this.cancelTimers();
    this.set({ query, isEditing: false });
    if (isLongEnough(query)) this.onCommit(query);
  }

  /** Searches for the current text when the search box loses the focus. */
  readonly blur = (): void => {
    if (this.hasFocus) this.commit(this.state.get().text);
  };

  /** Call this before the member scrolls or tabs to the suggestions, which blurs the search box: that must not start a search. */
  readonly ignoreNextBlur = (): void => {
    this.hasFocus = false;
  };

  /** Searches for a suggestion or recent search. The blur that follows doesn't search again. */
  readonly choose = (query: string): void => {
    this.set({ text: query });
    this.commit(query);
  };

  readonly cancelTimers = (): void => {
    clearTimeout(this.queryTimer);
    clearTimeout(this.focusTimer);
  };
}

export type VisibleContent = 'suggestions' | 'recent' | 'hint' | 'results';

/** Returns what to show below the search box. */
export function getVisibleContent(
  { segment, text, query, isEditing }: SearchInputState,
  recentSearches: readonly string[],
): VisibleContent {
  const trimmedText = text.trim();
  if (isEditing && isLongEnough(trimmedText) && query) return 'suggestions';
  if (segment === SEARCH_MEMBERS_INDEX) return 'results';
  if (!trimmedText && recentSearches.length > 0) return 'recent';
  return !trimmedText || !query || (isEditing && !isLongEnough(trimmedText)) ? 'hint' : 'results';
}
