/*
 * Drives SearchInput with fake timers and checks the query it derives from the typed text, along
 * with the content that getVisibleContent picks for that state. Before each test, beforeEach
 * builds a focused input and clears the onCommit mock, which records finished queries. The texts
 * rely on 'hair' being long enough for suggestions, and on 'hai' and 'Ann' being too short.
 */
import { getVisibleContent, SearchInput } from './SearchInput';

const onCommit = jest.fn();
let searchInput: SearchInput;
const FORUMS = 0;
const MEMBERS = 1;
const createInput = (segment = FORUMS) => {
  searchInput = new SearchInput(segment, onCommit);
  searchInput.focus();
  // Lets the focus timer fire now, so that it can't set isEditing in the middle of a test.
  jest.advanceTimersByTime(100);
};
const content = (recent: string[] = []) => getVisibleContent(searchInput.state.get(), recent);
const query = () => searchInput.state.get().query;

beforeEach(() => {
  jest.useFakeTimers();
  onCommit.mockClear();
  createInput();
});
afterEach(() => jest.useRealTimers());

const typeText = (text: string) => {
  for (let length = 1; length <= text.length; length++) {
    searchInput.changeText(text.slice(0, length));
    // Shorter than the 100 ms query delay, so each letter cancels the timer of the one before.
    // After the last letter, 40 ms are left.
    jest.advanceTimersByTime(60);
  }
};

test('changes the query once after quick typing, when the typing pauses', () => {
  const queries: string[] = [];
  searchInput.state.subscribe(() => {
    if (query() !== queries.at(-1)) queries.push(query());
  });
  typeText(' hair loss ');
  // The text is long enough by now, but the query is still empty, which rules out suggestions.
  expect([queries, content()]).toEqual([[''], 'hint']);
  jest.advanceTimersByTime(100);
  expect([queries, content()]).toEqual([['', 'hair loss'], 'suggestions']);

  // Too short for a new query: the previous one stays until the text is empty.
  searchInput.changeText('hai');
  jest.advanceTimersByTime(100);
  expect([query(), content()]).toEqual(['hair loss', 'hint']);
  searchInput.changeText('  ');
  jest.advanceTimersByTime(100);
  expect([query(), content(), content(['soup'])]).toEqual(['', 'hint', 'recent']);
});

test.each([
  ['leaving the search box', () => searchInput.blur()],
  [
    'the search key',
    () => {
      searchInput.submit();
      // The blur commits at once and cancels the timer that submit started, so the query can be
      // checked without advancing the clock.
      searchInput.blur();
    },
  ],
  ['selecting another segment', () => searchInput.selectSegment(MEMBERS)],
])('%s searches for the current text, even if it is short', (_case, finishInput) => {
  searchInput.changeText('Ann ');
  expect(content()).toBe('hint');
  finishInput();
  expect([query(), content()]).toEqual(['Ann', 'results']);
  expect(onCommit).not.toHaveBeenCalled();
});

test('searches once for a chosen suggestion, despite a pending query and the blur', () => {
  typeText('hair');
  searchInput.choose('hair grown back ');
  // choose has already reset hasFocus, so this blur commits nothing and onCommit keeps its single
  // call.
  searchInput.blur();
  jest.runAllTimers();
  expect(searchInput.state.get()).toMatchObject({
    text: 'hair grown back ',
    query: 'hair grown back',
  });
  expect(onCommit.mock.calls).toEqual([['hair grown back']]);
  expect(content()).toBe('results');
});

test('doesn’t search when the keyboard closes while the member scrolls through suggestions', () => {
  typeText('hair');
  jest.advanceTimersByTime(100);
  searchInput.ignoreNextBlur();
  searchInput.blur();
  expect([content(), onCommit.mock.calls]).toEqual(['suggestions', []]);
  searchInput.choose('hair');
  expect([content(), onCommit.mock.calls]).toEqual(['results', [['hair']]]);
});

test('shows results if a suggestion is chosen right after the search box got the focus', () => {
  typeText('hair');
  searchInput.blur();
  searchInput.focus();
  searchInput.choose('hair');
  jest.runAllTimers();
  expect(content()).toBe('results');
});

test('shows members without a query, and searches for short names after a longer pause', () => {
  createInput(MEMBERS);
  expect(content(['soup'])).toBe('results');
  typeText('Jo');
  // After 'Jo', 940 ms of the longer delay for short names remain, so this is enough for the query
  // to change.
  jest.advanceTimersByTime(1000);
  expect([query(), content()]).toEqual(['Jo', 'results']);
});
