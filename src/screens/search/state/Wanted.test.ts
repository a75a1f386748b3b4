/*
 * Takes a Wanted through typing, leaving the box and choosing, and compares its query with the
 * content that contentFor returns for the same state. Fake timers make the pauses exact, and the
 * settled mock records the queries passed to onSettled. beforeEach begins with a focused instance
 * in the forums segment.
 */
import { contentFor, Wanted } from './Wanted';

const settled = jest.fn();
let wanted: Wanted;
const FORUMS = 0;
const MEMBERS = 1;
const begin = (segment = FORUMS) => {
  wanted = new Wanted(segment, settled);
  wanted.focus();
  // Completes the focus pause. The hasFocus flag is set without delay, and blur settles nothing
  // unless it is set.
  jest.advanceTimersByTime(100);
};
const content = (recent: string[] = []) => contentFor(wanted.state.get(), recent);
const query = () => wanted.state.get().query;

beforeEach(() => {
  jest.useFakeTimers();
  settled.mockClear();
  begin();
});
afterEach(() => jest.useRealTimers());

const typeOut = (text: string) => {
  for (let length = 1; length <= text.length; length++) {
    wanted.type(text.slice(0, length));
    jest.advanceTimersByTime(60);
  }
};

test('one query for a text that is typed quickly, once the typing stops', () => {
  const queries: string[] = [];
  wanted.state.subscribe(() => {
    // Text changes notify the subscriber too, so a query is noted when it differs from the last
    // one. The first letter thus records the initial ''.
    if (query() !== queries.at(-1)) queries.push(query());
  });
  typeOut(' hair loss ');
  expect([queries, content()]).toEqual([[''], 'hint']);
  jest.advanceTimersByTime(100);
  expect([queries, content()]).toEqual([['', 'hair loss'], 'suggestions']);

  // A shorter text finds too much: the query stays until there is none.
  wanted.type('hai');
  // 'hai' starts no timer in this segment, so 'hair loss' stays the query however long this waits.
  jest.advanceTimersByTime(100);
  expect([query(), content()]).toEqual(['hair loss', 'hint']);
  wanted.type('  ');
  jest.advanceTimersByTime(100);
  expect([query(), content(), content(['soup'])]).toEqual(['', 'hint', 'recent']);
});

test.each([
  ['leaving the box', () => wanted.blur()],
  [
    'the search key',
    () => {
      wanted.submit();
      wanted.blur();
    },
  ],
  ['another segment', () => wanted.select(MEMBERS)],
])('%s searches for what stands there, however short', (_case, leave) => {
  wanted.type('Ann ');
  expect(content()).toBe('hint');
  leave();
  expect([query(), content()]).toEqual(['Ann', 'results']);
  // 'Ann' is searched for, but it is too short to be passed to onSettled.
  expect(settled).not.toHaveBeenCalled();
});

test('a chosen suggestion is one search, though letters still wait and the box is left', () => {
  typeOut('hair');
  // The typing pause has 40 ms left here. choose cancels that timer, which would otherwise set the
  // query back to 'hair'.
  wanted.choose('hair grown back ');
  wanted.blur();
  jest.runAllTimers();
  expect(wanted.state.get()).toMatchObject({ text: 'hair grown back ', query: 'hair grown back' });
  expect(settled.mock.calls).toEqual([['hair grown back']]);
  expect(content()).toBe('results');
});

test('whoever looks through the suggestions hasn’t searched yet', () => {
  typeOut('hair');
  jest.advanceTimersByTime(100);
  // Resets hasFocus, so the blur settles nothing: isWriting stays true and the suggestions remain.
  wanted.browse();
  wanted.blur();
  expect([content(), settled.mock.calls]).toEqual(['suggestions', []]);
  wanted.choose('hair');
  expect([content(), settled.mock.calls]).toEqual(['results', [['hair']]]);
});

test('a focus that moves on at once brings no suggestions back', () => {
  typeOut('hair');
  wanted.blur();
  // Starts a 100 ms timer that would turn isWriting on again and bring back the suggestions.
  // choose comes first and cancels it.
  wanted.focus();
  wanted.choose('hair');
  jest.runAllTimers();
  expect(content()).toBe('results');
});

test('members are there before anything is typed, and found by a short name', () => {
  begin(MEMBERS);
  // The recent search doesn't show, because contentFor checks for the members segment first.
  expect(content(['soup'])).toBe('results');
  typeOut('Jo');
  jest.advanceTimersByTime(1000);
  expect([query(), content()]).toEqual(['Jo', 'results']);
});
