/*
 * Follows a new post from the service's response to the listeners, with the member and the session
 * hook mocked.
 */
import { onOwnPost, notifyOwnPost } from './ownPosts';
import { applyDeletion } from './postCache';

jest.mock('@/services/session/appStore', () => ({
  member: () => ({ oauthId: 'ann', displayName: 'Ann', photos: [] }),
}));
jest.mock('@/services/session/logOut', () => ({ onSessionEnd: jest.fn() }));

test('a new post reaches the lists with its author, unless it was deleted before the response arrived', () => {
  const listener = jest.fn();
  onOwnPost(listener);
  applyDeletion('deleted');
  for (const id of ['deleted', 'new'])
    notifyOwnPost({ id, actor: 'SU:ann', verb: 'post', object: 'Tea?' });
  // Exactly one call: the deleted post is dropped, and the string 'SU:ann' gives way to the
  // member's id and public data.
  expect(listener.mock.calls).toEqual([
    [
      expect.objectContaining({
        id: 'new',
        actor: { id: 'ann', data: expect.objectContaining({ name: 'Ann' }) },
      }),
    ],
  ]);
});
