import { showDialog } from '@/platform/dialogs/dialog';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import type { OutgoingComment, SentComment } from './types';
import { isUnderWay, sendComment, watchSending } from './sendComment';

const mockMember = { oauthId: 'ann', blockedUserIds: ['cem'], blockedByUserIds: [] };
const mockActions = { sendMention: jest.fn(), editActivityText: jest.fn() };
const mockWrite = jest.fn();
const mockAlert = jest.fn();
const mockClear = jest.fn();
const mockKept = new Map<string, object>();
jest.mock('./writeComment', () => ({ writeComment: (...sent: unknown[]) => mockWrite(...sent) }));
jest.mock('@/platform/randomId', () => ({ randomId: () => String(Math.random()) }));
jest.mock('@/platform/dialogs/dialog', () => ({ showDialog: jest.fn() }));
jest.mock('@/platform/dialogs/QVAlerts', () => {
  const { QVAlerts } = jest.requireActual<{ QVAlerts: object }>('@/platform/dialogs/QVAlerts');
  const showAlertWithRetry = (...shown: unknown[]) => mockAlert(...shown);
  return { QVAlerts: { ...QVAlerts, showAlertWithRetry } };
});
jest.mock('@/services/session/appStore', () => ({
  member: () => mockMember,
  actions: () => mockActions,
}));
jest.mock('@/services/session/logOut', () => ({ onSessionEnd: jest.fn() }));
jest.mock('@/services/drafts/messageDrafts', () => ({
  clearMessageFromAsyncStorage: (id: string) => mockKept.delete(id) || mockClear(id),
  getMessageFromAsyncStorage: async (id: string) => mockKept.get(id),
  saveMessageInAsyncStorage: (id: string, draft: object) => mockKept.set(id, draft),
  writeDown: async () => {},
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
  jest.clearAllMocks();
  mockMember.oauthId = 'ann';
  mockActions.sendMention.mockResolvedValue({});
  sent = [];
  stop = watchSending((_, what) => what && sent.push(what));
});
afterEach(() => {
  stop();
  jest.useRealTimers();
});

const bea = { id: 'bea', data: { name: 'Bea' } };
const pass = (time: number) => jest.advanceTimersByTimeAsync(time);
let posts = 0;
const comment = (changes: Partial<OutgoingComment> = {}): OutgoingComment => ({
  activity: { id: `post ${(posts += 1)}` },
  text: ' Tea? ',
  mentionedUsers: [],
  ...changes,
});
/** How long each try takes, and whether it succeeds. */
const answers = (...tries: [time: number, succeeds: boolean][]) => {
  for (const [time, succeeds] of tries) {
    mockWrite.mockImplementationOnce(async (_, id: string) => {
      await new Promise((resolve) => setTimeout(resolve, time));
      if (!succeeds) throw new Error('No answer');
      return { id };
    });
  }
};
const idsTried = () => new Set(mockWrite.mock.calls.map(([, id]) => id));

test.each([
  ['at once', [[10, true]], 1, 0, 1],
  ['after one failure', [[10, false], [10, true]], 2, 0, 1], // prettier-ignore
  ['not after two', [[10, false], [10, false]], 2, 1, 0], // prettier-ignore
] as [string, [number, boolean][], number, number, number][])(
  'a comment is written %s',
  async (_, tries, writes, alerts, done) => {
    answers(...tries);
    const one = comment();
    sendComment(one);
    await pass(259);
    expect(mockWrite).toHaveBeenCalledTimes(1);
    expect(isUnderWay(one.activity.id)).toBe(done === 0 || writes > 1);
    await pass(1000);
    expect(mockWrite).toHaveBeenCalledTimes(writes);
    expect(mockAlert).toHaveBeenCalledTimes(alerts);
    expect(sent).toHaveLength(done);
    expect(mockClear).toHaveBeenCalledTimes(done); // the text stays until the service has it
    expect(isUnderWay(one.activity.id)).toBe(false);
  },
);

test.each([
  ['reported once another alert has closed', 'ann', 1],
  ['not reported to the next member', 'bea', 0],
])('a failure is %s', async (_, nextMember, count) => {
  void QVAlerts.showAlert('Welcome', '');
  answers([10, false], [10, false]);
  sendComment(comment());
  await pass(1000);
  expect(mockAlert).not.toHaveBeenCalled();
  const later = jest.fn();
  QVAlerts.whenFree(later);
  mockMember.oauthId = nextMember;
  jest.mocked(showDialog).mock.lastCall?.[2][0]?.onPress?.();
  expect(mockAlert).toHaveBeenCalledTimes(count);
  expect(later).toHaveBeenCalledTimes(1);
});

test('however it is sent again, it stays one comment; another text is another', async () => {
  answers([10, false], [10, false], [10, false], [10, false], [10, false], [10, false], [10, true]);
  const one = comment();
  sendComment(one);
  await pass(1000);
  const [[, , retry]] = mockAlert.mock.calls;
  retry();
  await pass(1000);
  sendComment({ ...one }); // after "Cancel"
  await pass(1000);
  expect(idsTried().size).toBe(1);
  sendComment({ ...one, text: 'Coffee?' });
  await pass(1000);
  expect(idsTried().size).toBe(2);
  expect(sent).toHaveLength(1);
});

test('what an earlier version sent is known again by the id alone', async () => {
  answers([10, true]);
  const one = comment({ text: 'Tea?' });
  const text = JSON.stringify(['Tea?', [], undefined, undefined]);
  mockKept.set(`sent in ${one.activity.id}`, { text, about: 'former id' });
  sendComment(one);
  await pass(1000);
  expect(idsTried()).toEqual(new Set(['former id']));
});

test('a second press does nothing while the first is under way, elsewhere it does', async () => {
  answers([500, true], [500, true]);
  const one = comment();
  sendComment(one);
  sendComment(one);
  sendComment(comment());
  await pass(1000);
  expect(mockWrite).toHaveBeenCalledTimes(2);
});

test('once it is written nothing sends it again, whatever fails', async () => {
  jest.mocked(mockActions.sendMention).mockRejectedValue(new Error('No answer'));
  const stopBad = watchSending((_, what) => {
    if (what) throw new Error('The screen is gone');
  });
  answers([10, true]);
  sendComment(comment({ mentionedUsers: [bea] }));
  await pass(2000);
  stopBad();
  expect(mockWrite).toHaveBeenCalledTimes(1);
  expect(mockAlert).not.toHaveBeenCalled();
});

test('nothing goes out in the name of whoever signs in next', async () => {
  answers([10, false]);
  sendComment(comment());
  await pass(100);
  mockMember.oauthId = 'bea';
  await pass(1000);
  expect(mockWrite).toHaveBeenCalledTimes(1);
  expect(mockAlert).not.toHaveBeenCalled();
});

test.each<[string, Partial<OutgoingComment>, text: string, told: string[]]>([
  ['answered', { replyTo: bea }, '@Bea Tea?', ['bea']],
  ['answered with a photo', { replyTo: bea, text: '', photo: { uri: 'a', name: 'a' } }, '@Bea', ['bea']], // prettier-ignore
  ['mentioned already', { replyTo: bea, mentionedUsers: [bea, bea] }, 'Tea?', ['bea']],
  ['the member themselves', { replyTo: { id: 'ann' } }, 'Tea?', []],
  ['blocked meanwhile', { mentionedUsers: [bea, { id: 'cem' }] }, 'Tea?', ['bea']],
])('somebody %s', async (_, changes, text, told) => {
  answers([10, true]);
  sendComment(comment({ ...changes, feedName: 'The kitchen' }));
  await pass(100);
  expect(mockWrite.mock.calls[0][0].text).toBe(text);
  expect(mockActions.sendMention.mock.calls).toEqual(told.length ? [[told, 'The kitchen']] : []);
});

test('an edit changes the text alone', async () => {
  mockActions.editActivityText.mockResolvedValueOnce(undefined).mockResolvedValueOnce({ id: 'p' });
  const editing = { activityId: 'p', activityLevel: 0 } as const;
  sendComment(comment({ editing, replyTo: bea, mentionedUsers: [bea] }));
  await pass(1000);
  expect(mockActions.editActivityText.mock.calls).toEqual([['p', 'Tea?'], ['p', 'Tea?']]); // prettier-ignore
  expect(sent).toEqual([{ kind: 'edit', activityLevel: 0, activity: { id: 'p' } }]);
  expect(mockActions.sendMention).not.toHaveBeenCalled();
  expect(mockClear.mock.calls).toEqual([[expect.stringMatching(/^edit/)]]); // an unsent comment waits below it
  expect(mockWrite).not.toHaveBeenCalled();
});

test('nothing is not sent', () => {
  sendComment(comment({ text: ' \n' }));
  expect(mockWrite).not.toHaveBeenCalled();
});
