/*
 * Runs the newest-post lookup against a test feed service, with the blocking check mocked so that
 * only `eve` is hidden.
 */
import { initialState } from '@/store/user/initialState';
import { feedPorts } from './feedPorts';
import { startTestFeeds } from './testFeeds';

jest.mock('@/services/session/logOut', () => ({ onSessionEnd: jest.fn() }));
jest.mock('@/services/members/isBlocked', () => ({
  isBlockedOrHidden: (id: string) => id === 'eve',
}));

test('newestPost skips posts by blocked and hidden members', async () => {
  const service = await startTestFeeds('ann', 'bea', 'eve');
  const group = { id: 'tea', name: 'Tea' };
  const reader = { ...initialState, streamToken: service.store.token('ann') };
  const visiblePost = service.store.addPost({ by: 'bea', group, text: 'Hello' });
  // These 30 posts are newer than the visible one, so the lookup's first request, with a limit of
  // 1, can't find it and larger pages are needed.
  for (let count = 0; count < 30; count++) service.store.addPost({ by: 'eve', group, text: 'No' });
  expect(await feedPorts.fetchNewestPost(reader, 'tea')).toMatchObject({
    actor: { id: 'bea' },
    time: visiblePost.time,
  });
  expect(await feedPorts.fetchNewestPost(reader, 'empty')).toBeUndefined();
  await service.stop();
});
