/*
 * Checks that a block or a call for help counts as done only if the back end has it, even when a
 * request or its response is lost. `storedIds` plays the back end's record: mocked requests change
 * it, and `fetchMyProfile` copies it into `mockMember`, where the code under test looks for the
 * id. A lost response is a function that throws after changing `storedIds`, a lost request one
 * that throws without doing so.
 */
import { constants } from '@/resources/constants';
import { deleteConversationsWith } from '@/services/chat/deleteConversationsWith';
import { ActionCreators, createAppStore } from '@/store';
import { blockMember, reportToTeam } from './moderation';

const mockMember = {
  oauthId: 'ann',
  blockedUserIds: [] as string[],
  supportedPostIds: [] as string[],
};
/** The blocked or supported ids in the back end's record. */
let storedIds: string[];
const mockActions = {
  blockUser: jest.fn(async (id: string) => void storedIds.push(id)),
  fetchMyProfile: jest.fn(async () => {
    // Copies, so that an id pushed later stays unknown to the member until the next fetch. One
    // array can fill both lists because each test uses only one of them.
    mockMember.blockedUserIds = [...storedIds];
    mockMember.supportedPostIds = [...storedIds];
    return {};
  }),
  setUserProfile: jest.fn((change: object) => Object.assign(mockMember, change)),
  removeUserFromMemberLists: jest.fn(),
};
// Jest moves these calls above the imports, so the factory may run before `mockMember` and
// `mockActions` are set. Reading them inside functions delays that until the first call.
jest.mock('@/services/session/appStore', () => ({
  member: () => mockMember,
  actions: () => mockActions,
}));
jest.mock('@/services/chat/deleteConversationsWith', () => ({
  deleteConversationsWith: jest.fn(),
}));
// The callback that clears the sent requests never runs here, so what was sent about an id is
// remembered from test to test.
jest.mock('@/services/session/logOut', () => ({ onSessionEnd: jest.fn() }));
jest.mock('@/services/links/QVDeepLinks', () => ({
  QVDeepLinks: { handleDeepLink: async () => {} },
}));

const createNetworkError = () => new Error(constants.ERROR_NETWORK_REQUEST_FAILED);
beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  storedIds = [];
  mockMember.blockedUserIds = [];
  mockMember.supportedPostIds = [];
});
afterEach(() => jest.useRealTimers());

test('a block without a response succeeds if the member’s record contains it', async () => {
  mockActions.blockUser.mockImplementationOnce(async (id) => {
    storedIds.push(id);
    throw createNetworkError();
  });
  await blockMember({ id: 'kit' });
  expect(mockMember.blockedUserIds).toEqual(['kit']);
});

test('throws if the block was not processed, and sends it again at the next attempt', async () => {
  mockActions.blockUser.mockRejectedValueOnce(createNetworkError());
  await expect(blockMember({ id: 'kit' })).rejects.toThrow(constants.ERROR_NETWORK_REQUEST_FAILED);
  expect(mockMember.blockedUserIds).toEqual([]);
  await blockMember({ id: 'kit' });
  expect(storedIds).toEqual(['kit']);
});

// Needs an id that no earlier test has sent. For 'kit', an earlier request is on file, so
// `submitOnce` would not consult the record at all.
test('while offline, waits until the record can be fetched, and never repeats a block', async () => {
  mockActions.blockUser.mockImplementationOnce(async (id) => {
    storedIds.push(id);
    throw createNetworkError();
  });
  mockActions.fetchMyProfile.mockRejectedValueOnce(createNetworkError());
  await expect(blockMember({ id: 'nell' })).rejects.toThrow(constants.ERROR_NETWORK_REQUEST_FAILED);
  expect(mockMember.blockedUserIds).toEqual([]);
  await jest.advanceTimersByTimeAsync(5000); // the member has tapped "Cancel"
  expect(mockMember.blockedUserIds).toEqual(['nell']);
  expect(mockActions.blockUser).toHaveBeenCalledTimes(1);
});

test.each<[string, ...[text: string, outcome: 'done' | 'response lost' | 'request lost'][]]>([
  ['another text is lost', ['Help', 'response lost'], ['Hurry', 'request lost']],
  ['another text arrives', ['Help', 'request lost'], ['Hurry', 'done'], ['Help', 'done']],
  ['the same text is needed again', ['Help', 'done'], ['Help', 'done']],
])('a call for help only counts as sent if it has arrived: %s', async (_, ...calls) => {
  // Gives each row its own id, so that no row finds requests of another.
  const postId = calls.join();
  const received: string[] = [];
  const sent: string[] = [];
  for (const [text, outcome] of calls) {
    const send = async () => {
      if (outcome !== 'request lost') {
        received.push(text);
        storedIds = [postId];
      }
      if (outcome !== 'done') throw createNetworkError();
    };
    const isOffline = outcome === 'response lost';
    // If the record could be read, it would confirm the request at once, and the call would count
    // as sent.
    if (isOffline) mockActions.fetchMyProfile.mockRejectedValueOnce(createNetworkError());
    await reportToTeam('supportedPostIds', postId, send, text).then(
      () => sent.push(text),
      () => {},
    );
  }
  // `arrayContaining` ignores how often a text occurs: one received 'Help' would match two sent
  // ones. The comparison of lengths below covers that.
  expect(received).toEqual(expect.arrayContaining(sent));
  expect(sent).toEqual(calls.flatMap(([text, outcome]) => (outcome === 'done' ? [text] : [])));
  expect(received.length).toBeGreaterThanOrEqual(sent.length); // an intentional repetition is sent, too
});

test('ignores a response that arrives after sign-out', async () => {
  const { store } = createAppStore();
  await store.dispatch(ActionCreators.setUserProfile({ oauthId: 'ann' }));
  // Signs out while the request is under way, so the session differs once `submitOnce` compares it
  // again.
  mockActions.blockUser.mockImplementationOnce(
    async () => void store.dispatch({ type: 'USER_LOGOUT' }),
  );
  expect(await blockMember({ id: 'kit' })).toBe('signedOut');
  expect(mockMember.blockedUserIds).toEqual([]);
  expect(deleteConversationsWith).not.toHaveBeenCalled();
});
