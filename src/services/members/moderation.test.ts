import { constants } from '@/resources/constants';
import { deleteConversationsWith } from '@/services/chat/deleteConversationsWith';
import { ActionCreators, createAppStore } from '@/store';
import { blockMember, reportToTeam } from './moderation';

const mockMember = { oauthId: 'ann', blockedUserIds: [] as string[] };
/** The blocked ids in the back end's record. */
let storedIds: string[];
const mockActions = {
  blockUser: jest.fn(async (id: string) => void storedIds.push(id)),
  fetchMyProfile: jest.fn(async () => {
    mockMember.blockedUserIds = [...storedIds];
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

const createNetworkError = () => new Error(constants.ERROR_NETWORK_REQUEST_FAILED);
beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  storedIds = [];
  mockMember.blockedUserIds = [];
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

test('while offline, waits until the record can be fetched, and never repeats a block', async () => {
  mockActions.blockUser.mockImplementationOnce(async (id) => {
    storedIds.push(id);
    throw createNetworkError();
  });
  mockActions.fetchMyProfile.mockRejectedValueOnce(createNetworkError());
  await expect(blockMember({ id: 'kit' })).rejects.toThrow(constants.ERROR_NETWORK_REQUEST_FAILED);
  expect(mockMember.blockedUserIds).toEqual([]);
  await jest.advanceTimersByTimeAsync(5000); // the member has tapped "Cancel"
  expect(mockMember.blockedUserIds).toEqual(['kit']);
  expect(mockActions.blockUser).toHaveBeenCalledTimes(1);
});

test('after a lost response, sends another text but doesn’t repeat the first one', async () => {
  const send = jest.fn(async () => {});
  send.mockImplementationOnce(async () => {
    storedIds.push('eve');
    throw createNetworkError();
  });
  mockActions.fetchMyProfile.mockRejectedValueOnce(createNetworkError());
  const report = (text: string) => reportToTeam('blockedUserIds', 'eve', send, text);
  await expect(report('Help')).rejects.toThrow(constants.ERROR_NETWORK_REQUEST_FAILED);
  await report('She has the pills ready');
  expect(send).toHaveBeenCalledTimes(2);
  await jest.advanceTimersByTimeAsync(5000); // the member's record is fetched meanwhile
  await report('Help');
  expect(send).toHaveBeenCalledTimes(2);
});

test('ignores a response that arrives after sign-out', async () => {
  const { store } = createAppStore();
  await store.dispatch(ActionCreators.setUserProfile({ oauthId: 'ann' }));
  mockActions.blockUser.mockImplementationOnce(
    async () => void store.dispatch({ type: 'USER_LOGOUT' }),
  );
  expect(await blockMember({ id: 'kit' })).toBe('signedOut');
  expect(mockMember.blockedUserIds).toEqual([]);
  expect(deleteConversationsWith).not.toHaveBeenCalled();
});
