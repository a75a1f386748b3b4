/*
 * Runs `sendComment` with fake timers and mocked requests, and checks how often it writes, which
 * ids it uses, and what it clears and shows. The code that stores attempts and chooses draft ids
 * is real, on top of a map in place of the device storage. That map, the sending state and the
 * alert queue outlive a test, so `comment` creates a new post id per call, and an opened dialog
 * has to be closed again.
 */
import { showDialog } from '@/platform/dialogs/dialog';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { strings } from '@/resources/strings';
import { TextTooLongError } from '@/services/feeds/recordSize';
import type { OutgoingComment, SentComment } from './types';
import { isThreadSending, sendComment, onSendingChange } from './sendComment';

/**
 * Variables used in the `jest.mock` factories need the prefix `mock`, because Jest moves those
 * calls above the imports and rejects other outside names. Tests change `oauthId` to sign in
 * somebody else.
 */
const mockMember = { oauthId: 'ann', blockedUserIds: ['cem'], blockedByUserIds: [] };
const mockActions = { sendMention: jest.fn(), editActivityText: jest.fn() };
const mockWrite = jest.fn();
const mockAlert = jest.fn();
const mockClear = jest.fn();
const mockDrafts = new Map<string, object>();
// The arrow function reads `mockWrite` only when it is called. The factory itself runs during the
// imports, when the constant has no value yet.
jest.mock('./writeComment', () => ({ writeComment: (...args: unknown[]) => mockWrite(...args) }));
jest.mock('@/platform/randomId', () => ({ randomId: () => String(Math.random()) }));
jest.mock('@/platform/dialogs/dialog', () => ({ showDialog: jest.fn() }));
jest.mock('@/platform/dialogs/QVAlerts', () => {
  const { QVAlerts } = jest.requireActual<{ QVAlerts: object }>('@/platform/dialogs/QVAlerts');
  const showAlertWithRetry = (...args: unknown[]) => mockAlert(...args);
  return { QVAlerts: { ...QVAlerts, showAlertWithRetry } };
});
jest.mock('@/services/session/appStore', () => ({
  member: () => mockMember,
  actions: () => mockActions,
}));
jest.mock('@/services/session/logOut', () => ({ onSessionEnd: jest.fn() }));
jest.mock('@/services/drafts/messageDrafts', () => ({
  // `delete` returns true if the map had an entry, and then `mockClear` isn't called. Attempts are
  // in the map but the comments' drafts aren't, so `mockClear` counts cleared drafts only.
  clearMessageFromAsyncStorage: (id: string) => mockDrafts.delete(id) || mockClear(id),
  getMessageFromAsyncStorage: async (id: string) => mockDrafts.get(id),
  saveMessageInAsyncStorage: (id: string, draft: object) => mockDrafts.set(id, draft),
  flushDraft: async () => {},
}));
jest.mock('@/services/analytics/QVErrorTracker', () => ({
  QVErrorTracker: { notify: jest.fn(), leaveBreadcrumb: jest.fn() },
}));
jest.mock('@/services/analytics/QVAnalytics', () => ({
  QVAnalytics: {
    event: jest.fn(),
    trackIterableEvent: jest.fn(),
    trackStreamEngagement: jest.fn(),
  },
}));

let sent: SentComment[];
let stop: () => void;
beforeEach(() => {
  jest.useFakeTimers();
  // Clears the recorded calls but keeps queued `Once` results. A test should therefore queue
  // exactly the requests it makes, or the rest would answer the next test.
  jest.clearAllMocks();
  mockMember.oauthId = 'ann';
  mockActions.sendMention.mockResolvedValue({});
  sent = [];
  // Calls without a response only mark the start or end of sending, so `sent` collects successes
  // alone.
  stop = onSendingChange((_, sentComment) => sentComment && sent.push(sentComment));
});
afterEach(() => {
  stop();
  jest.useRealTimers();
});

const bea = { id: 'bea', data: { name: 'Bea' } };
const advanceTime = (time: number) => jest.advanceTimersByTimeAsync(time);
let postCount = 0;
const comment = (changes: Partial<OutgoingComment> = {}): OutgoingComment => ({
  activity: { id: `post ${(postCount += 1)}` },
  text: ' Tea? ',
  mentionedUsers: [],
  ...changes,
});
/** Mocks how long each request takes, and whether it succeeds. */
const mockRequests = (...requests: [time: number, succeeds: boolean][]) => {
  for (const [time, succeeds] of requests) {
    mockWrite.mockImplementationOnce(async (_, id: string) => {
      await new Promise((resolve) => setTimeout(resolve, time));
      if (!succeeds) throw new Error('No answer');
      return { id };
    });
  }
};
/**
 * The second argument of `writeComment` is the comment's id, so a set of one means that the
 * attempts shared it.
 */
const getSentIds = () => new Set(mockWrite.mock.calls.map(([, id]) => id));

test.each([
  ['at the first attempt', [[10, true]], 1, 0, 1],
  ['at the second attempt', [[10, false], [10, true]], 2, 0, 1], // prettier-ignore
  ['or shows an alert after two failures', [[10, false], [10, false]], 2, 1, 0], // prettier-ignore
] as [string, [number, boolean][], number, number, number][])(
  'sends a comment %s',
  async (_, requests, writes, alerts, done) => {
    mockRequests(...requests);
    const outgoing = comment();
    sendComment(outgoing);
    // If the first request fails after 10 ms, the retry delay of 250 ms puts the second one at 260
    // ms. At 259 ms the thread is still blocked by that pause, unless the first request succeeded.
    await advanceTime(259);
    expect(mockWrite).toHaveBeenCalledTimes(1);
    expect(isThreadSending(outgoing.activity.id)).toBe(done === 0 || writes > 1);
    await advanceTime(1000);
    expect(mockWrite).toHaveBeenCalledTimes(writes);
    expect(mockAlert).toHaveBeenCalledTimes(alerts);
    expect(sent).toHaveLength(done);
    expect(mockClear).toHaveBeenCalledTimes(done); // the draft is kept until the response
    expect(isThreadSending(outgoing.activity.id)).toBe(false);
  },
);

test.each([
  ['shows the error once another alert has closed', 'ann', 1],
  ['does not show the error to the next member', 'bea', 0],
])('%s', async (_, nextMember, count) => {
  void QVAlerts.showAlert('Welcome', '');
  mockRequests([10, false], [10, false]);
  sendComment(comment());
  await advanceTime(1000);
  expect(mockAlert).not.toHaveBeenCalled();
  // Queued behind the error, to check that the queue moves on even if the error is skipped.
  const nextAlert = jest.fn();
  QVAlerts.whenFree(nextAlert);
  // The member is compared when the alert's turn comes, not when it is queued, so the change has
  // to happen before the dialog closes.
  mockMember.oauthId = nextMember;
  jest.mocked(showDialog).mock.lastCall?.[2][0]?.onPress?.();
  expect(mockAlert).toHaveBeenCalledTimes(count);
  expect(nextAlert).toHaveBeenCalledTimes(1);
});

test('keeps a comment that is too long, and says so instead of offering a retry', async () => {
  mockWrite.mockRejectedValueOnce(new TextTooLongError());
  sendComment(comment());
  await advanceTime(1000);
  expect(mockWrite).toHaveBeenCalledTimes(1);
  expect(mockAlert).not.toHaveBeenCalled();
  expect(showDialog).toHaveBeenCalledWith(
    'Your message can’t be sent',
    strings.errors.textTooLong,
    expect.anything(),
  );
  expect(mockClear).not.toHaveBeenCalled();
  // Closes the alert, because the queue is shared with the tests below and would stay blocked.
  jest.mocked(showDialog).mock.lastCall?.[2][0]?.onPress?.();
});

// A failed send uses two requests. The first send, the retry and the send after cancelling take
// six, and the changed text gets the seventh, which succeeds.
test('a retry reuses the id, but another text gets a new one', async () => {
  mockRequests(
    [10, false],
    [10, false],
    [10, false],
    [10, false],
    [10, false],
    [10, false],
    [10, true],
  );
  const outgoing = comment();
  sendComment(outgoing);
  await advanceTime(1000);
  const [[, , retry]] = mockAlert.mock.calls;
  retry();
  await advanceTime(1000);
  sendComment({ ...outgoing }); // after "Cancel"
  await advanceTime(1000);
  expect(getSentIds().size).toBe(1);
  sendComment({ ...outgoing, text: 'Coffee?' });
  await advanceTime(1000);
  expect(getSentIds().size).toBe(2);
  expect(sent).toHaveLength(1);
});

test('reuses an id that was stored by an earlier version', async () => {
  mockRequests([10, true]);
  const outgoing = comment({ text: 'Tea?' });
  // Must match the fingerprint in `saveAttempt`: text, mentioned ids, photo, and the id of the
  // comment replied to. JSON turns both undefined items into null.
  const text = JSON.stringify(['Tea?', [], undefined, undefined]);
  mockDrafts.set(`sent in ${outgoing.activity.id}`, { text, about: 'former id' });
  sendComment(outgoing);
  await advanceTime(1000);
  expect(getSentIds()).toEqual(new Set(['former id']));
});

test('ignores a second tap while sending, except in another thread', async () => {
  mockRequests([500, true], [500, true]);
  const outgoing = comment();
  sendComment(outgoing);
  sendComment(outgoing);
  sendComment(comment());
  await advanceTime(1000);
  expect(mockWrite).toHaveBeenCalledTimes(2);
});

test('never sends a comment again after it was stored, even if a later step fails', async () => {
  jest.mocked(mockActions.sendMention).mockRejectedValue(new Error('No answer'));
  const stopWatching = onSendingChange((_, sentComment) => {
    if (sentComment) throw new Error('The screen is gone');
  });
  mockRequests([10, true]);
  sendComment(comment({ mentionedUsers: [bea] }));
  await advanceTime(2000);
  stopWatching();
  expect(mockWrite).toHaveBeenCalledTimes(1);
  expect(mockAlert).not.toHaveBeenCalled();
});

test('does not retry after another member has signed in', async () => {
  mockRequests([10, false]);
  sendComment(comment());
  // The first request failed at 10 ms and the retry is due at 260 ms, so the member changes during
  // the pause. The second attempt then sends nothing and clears the failure, so no alert follows.
  await advanceTime(100);
  mockMember.oauthId = 'bea';
  await advanceTime(1000);
  expect(mockWrite).toHaveBeenCalledTimes(1);
  expect(mockAlert).not.toHaveBeenCalled();
});

test.each<[string, Partial<OutgoingComment>, text: string, notifiedIds: string[]]>([
  ['a reply', { replyTo: bea }, '@Bea Tea?', ['bea']],
  ['a reply that is only a photo', { replyTo: bea, text: '', photo: { uri: 'a', name: 'a' } }, '@Bea', ['bea']], // prettier-ignore
  ['a reply with the same mention', { replyTo: bea, mentionedUsers: [bea, bea] }, 'Tea?', ['bea']],
  ['a reply to oneself', { replyTo: { id: 'ann' } }, 'Tea?', []],
  [
    'a mention of a member blocked since',
    { mentionedUsers: [bea, { id: 'cem' }] },
    'Tea?',
    ['bea'],
  ],
])('text and notifications of %s', async (_, changes, text, notifiedIds) => {
  mockRequests([10, true]);
  sendComment(comment({ ...changes, feedName: 'The kitchen' }));
  await advanceTime(100);
  expect(mockWrite.mock.calls[0][0].text).toBe(text);
  // Without anyone to notify, `sendMention` must not be called at all, not even with an empty
  // list.
  expect(mockActions.sendMention.mock.calls).toEqual(
    notifiedIds.length ? [[notifiedIds, 'The kitchen']] : [],
  );
});

test('an edit only changes the text', async () => {
  // An empty result counts as a failure, so the first answer causes the retry and the second
  // completes the edit.
  mockActions.editActivityText.mockResolvedValueOnce(undefined).mockResolvedValueOnce({ id: 'p' });
  const editing = { activityId: 'p', activityLevel: 0 } as const;
  sendComment(comment({ editing, replyTo: bea, mentionedUsers: [bea] }));
  await advanceTime(1000);
  expect(mockActions.editActivityText.mock.calls).toEqual([['p', 'Tea?'], ['p', 'Tea?']]); // prettier-ignore
  expect(sent).toEqual([{ kind: 'edit', activityLevel: 0, activity: { id: 'p' } }]);
  expect(mockActions.sendMention).not.toHaveBeenCalled();
  expect(mockClear.mock.calls).toEqual([[expect.stringMatching(/^edit/)]]); // the draft of a new comment is kept
  expect(mockWrite).not.toHaveBeenCalled();
});

test('does not send an empty comment', () => {
  // Trimming leaves no text, and there is no photo that could be sent without one.
  sendComment(comment({ text: ' \n' }));
  expect(mockWrite).not.toHaveBeenCalled();
});
