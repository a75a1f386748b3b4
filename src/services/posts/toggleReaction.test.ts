/*
 * Runs `toggleReaction` against an in-memory feed service while the post cache stays real. Each
 * test caches a post, toggles a reaction, then compares what the service stored with what the
 * cache shows. The service can store a reaction and still lose the response, or refuse because the
 * post is gone, which are the cases where both sides could drift apart.
 */
import { constants } from '@/resources/constants';
import type { FeedClient } from '@/services/feeds/feedClient';
import type { FeedActivity } from '@/services/feeds/types';
import { getCurrentRecord, isDeleted, cachePosts } from './postCache';
import { addReaction, removeReaction, toggleReaction } from './toggleReaction';

jest.mock('@/platform/randomId', () => ({ randomId: () => String(Math.random()) }));
jest.mock('@/services/session/appStore', () => ({ member: () => ({ oauthId: 'ann' }) }));
jest.mock('@/services/session/logOut', () => ({ onSessionEnd: jest.fn() }));
jest.mock('@/platform/dialogs/QVAlerts', () => ({ QVAlerts: { showToast: jest.fn() } }));

const httpError = (status: number, code?: number) =>
  Object.assign(new Error('Refused'), { response: { status }, error: { code } });

/** Creates a mock service that stores reactions by id. The connection is lost after `responsesLeft` responses. */
function createService() {
  const stored = new Map<string, object>();
  const state = { responsesLeft: Infinity, postExists: true };
  const respond = () => {
    // Counts down before comparing, so 0 loses the very next response (0 becomes -1). `Infinity`
    // stays `Infinity`, so nothing is lost.
    if (--state.responsesLeft < 0) throw new Error(constants.ERROR_NETWORK_REQUEST_FAILED);
  };
  const client = {
    post: async ({ body }: { body: { id: string; activity_id: string } }) => {
      if (!state.postExists) throw httpError(400, 13);
      // A retry with the same id ends here and stores nothing new. A retry with a fresh id would
      // pass and leave a second reaction.
      if (stored.has(body.id)) {
        respond();
        throw httpError(409);
      }
      // Stored before `respond`, so that a lost response still leaves the reaction in the service.
      stored.set(body.id, { ...body, user_id: 'ann', created_at: '' });
      respond();
      return stored.get(body.id);
    },
    reactions: {
      buildURL: () => '',
      get: async (id: string) => stored.get(id),
      delete: async (id: string) => {
        if (!stored.delete(id)) throw httpError(404);
      },
    },
  };
  return { stored, state, client: client as unknown as FeedClient };
}

const createPost = (id: string): FeedActivity => ({ id, verb: 'post', time: '', object: 'Tea?' });
const toggleLove = (client: FeedClient, target: FeedActivity) =>
  toggleReaction({
    kind: 'love',
    target,
    add: () => addReaction(client, 'love', target),
    remove: (id) => removeReaction(client, id),
  });
const getLoveCount = (post: FeedActivity) => getCurrentRecord(post).reaction_counts?.love;

test('does not add a like twice if the first response was lost', async () => {
  const { client, state, stored } = createService();
  const post = createPost('1');
  cachePosts([post]);
  state.responsesLeft = 0;
  await expect(toggleLove(client, post)).rejects.toThrow(constants.ERROR_NETWORK_REQUEST_FAILED);
  // The service has the reaction, but the cache doesn't count it, because `addReaction` applies it
  // only after a response.
  expect([stored.size, getLoveCount(post)]).toEqual([1, undefined]);
  state.responsesLeft = Infinity;
  await toggleLove(client, post);
  expect([stored.size, getLoveCount(post)]).toEqual([1, 1]);
  // Removes the reaction, and the next toggle adds it again, so the service's count goes 1, 0, 1.
  await toggleLove(client, post);
  await toggleLove(client, post);
  expect([stored.size, getLoveCount(post)]).toEqual([1, 1]);
});

test('marks a post as deleted if the service no longer has it', async () => {
  const { client, state } = createService();
  const post = createPost('2');
  cachePosts([post]);
  state.postExists = false;
  // `addReaction` rethrows the refusal after applying the deletion, so the caller sees the error
  // as well.
  await expect(toggleLove(client, post)).rejects.toThrow('Refused');
  expect(isDeleted('2')).toBe(true);
});
