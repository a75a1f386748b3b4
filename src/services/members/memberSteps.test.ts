/*
 * Tests what blocking a member does when the request fails, its answer is lost, or the session
 * ends meanwhile. `stored` plays the back end and `mockMember` the app's copy, so the two can
 * disagree until the profile is fetched. Each test makes one or two calls fail or act differently,
 * then compares both sides.
 */
import { constants } from '@/resources/constants';
import { deleteConversationsWith } from '@/services/chat/deleteConversationsWith';
import { ActionCreators, createAppStore } from '@/store';
import { blockMember } from './memberSteps';

const mockMember = { oauthId: 'ann', blockedUserIds: [] as string[] };
/** The back end's own record. */
let stored: string[];
const mockActions = {
  blockUser: jest.fn(async (id: string) => void stored.push(id)),
  fetchMyProfile: jest.fn(async () => {
    // A copy, so that later blocks in `stored` reach the app's side only with another fetch.
    mockMember.blockedUserIds = [...stored];
    return {};
  }),
  setUserProfile: jest.fn((change: object) => Object.assign(mockMember, change)),
  removeUserFromMemberLists: jest.fn(),
};
jest.mock('@/services/session/appStore', () => ({
  member: () => mockMember,
  actions: () => mockActions,
}));
jest.mock('@/services/chat/deleteConversationsWith', () => ({
  deleteConversationsWith: jest.fn(),
}));
jest.mock('@/services/session/logOut', () => ({ onSessionEnd: jest.fn() }));
jest.mock('@/services/links/QVDeepLinks', () => ({
  QVDeepLinks: { handleDeepLink: async () => {} },
}));

const noAnswer = () => new Error(constants.ERROR_NETWORK_REQUEST_FAILED);
beforeEach(() => {
  // The fake clock lets a test pass the five seconds of waiting at once.
  jest.useFakeTimers();
  jest.clearAllMocks();
  stored = [];
  mockMember.blockedUserIds = [];
});
afterEach(() => jest.useRealTimers());

test('a block whose answer is lost counts as done when the own record has it', async () => {
  // The block is stored before the error is thrown: it took effect, but the caller sees a failed
  // request.
  mockActions.blockUser.mockImplementationOnce(async (id) => {
    stored.push(id);
    throw noAnswer();
  });
  await blockMember({ id: 'kit' });
  expect(mockMember.blockedUserIds).toEqual(['kit']);
});

test('one that wasn’t done fails, and the next press does it once', async () => {
  // Here nothing is stored before the failure, so the second press must send the request again,
  // leaving one "kit" and not two.
  mockActions.blockUser.mockRejectedValueOnce(noAnswer());
  await expect(blockMember({ id: 'kit' })).rejects.toThrow(constants.ERROR_NETWORK_REQUEST_FAILED);
  expect(mockMember.blockedUserIds).toEqual([]);
  await blockMember({ id: 'kit' });
  expect(stored).toEqual(['kit']);
});

test('without a line the app follows as soon as the record can be read, and nothing is done twice', async () => {
  mockActions.blockUser.mockImplementationOnce(async (id) => {
    stored.push(id);
    throw noAnswer();
  });
  // The first reading of the profile fails too, so the press can't tell whether the block was
  // stored and is rejected.
  mockActions.fetchMyProfile.mockRejectedValueOnce(noAnswer());
  await expect(blockMember({ id: 'kit' })).rejects.toThrow(constants.ERROR_NETWORK_REQUEST_FAILED);
  expect(mockMember.blockedUserIds).toEqual([]);
  // Also lets pending promises run between timers, so a later reading can finish. The single
  // `blockUser` call shows that the block itself isn't sent again.
  await jest.advanceTimersByTimeAsync(5000); // the member has pressed "Cancel"
  expect(mockMember.blockedUserIds).toEqual(['kit']);
  expect(mockActions.blockUser).toHaveBeenCalledTimes(1);
});

test('an answer that comes after the log-out parts nobody from the next member', async () => {
  const { store } = createAppStore();
  await store.dispatch(ActionCreators.setUserProfile({ oauthId: 'ann' }));
  // The log-out happens while the request is under way. `mockMember` doesn't follow the real
  // store, so an empty list afterwards means that nothing was written to it.
  mockActions.blockUser.mockImplementationOnce(
    async () => void store.dispatch({ type: 'USER_LOGOUT' }),
  );
  expect(await blockMember({ id: 'kit' })).toBe('signedOut');
  expect(mockMember.blockedUserIds).toEqual([]);
  expect(deleteConversationsWith).not.toHaveBeenCalled();
});
