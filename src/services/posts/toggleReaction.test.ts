import { constants } from '@/resources/constants';
import type { FeedClient } from '@/services/feeds/feedClient';
import type { FeedActivity } from '@/services/feeds/types';
import { currentRecord, isGone, takeInPosts } from './posts';
import { addReaction, removeReaction, toggleReaction } from './toggleReaction';

jest.mock('@/platform/randomId', () => ({ randomId: () => String(Math.random()) }));
jest.mock('@/services/session/appStore', () => ({ member: () => ({ oauthId: 'ann' }) }));
jest.mock('@/services/session/logOut', () => ({ onSessionEnd: jest.fn() }));
jest.mock('@/platform/dialogs/QVAlerts', () => ({ QVAlerts: { showToast: jest.fn() } }));

const refusal = (status: number) => Object.assign(new Error('Refused'), { response: { status } });

/** A service that knows reactions by their ids, over a line that can do so much more before it breaks. */
function serviceOf() {
  const stored = new Map<string, object>();
  const state = { answers: Infinity, isPostThere: true };
  const answer = () => {
    if (--state.answers < 0) throw new Error(constants.ERROR_NETWORK_REQUEST_FAILED);
  };
  const client = {
    post: async ({ body }: { body: { id: string; activity_id: string } }) => {
      if (!state.isPostThere) throw refusal(404);
      if (stored.has(body.id)) {
        answer();
        throw refusal(409);
      }
      stored.set(body.id, { ...body, user_id: 'ann', created_at: '' });
      answer();
      return stored.get(body.id);
    },
    reactions: {
      buildURL: () => '',
      get: async (id: string) => stored.get(id),
      delete: async (id: string) => {
        if (!stored.delete(id)) throw refusal(404);
      },
    },
  };
  return { stored, state, client: client as unknown as FeedClient };
}

const postOf = (id: string): FeedActivity => ({ id, verb: 'post', time: '', object: 'Tea?' });
const press = (client: FeedClient, target: FeedActivity) =>
  toggleReaction({
    kind: 'love',
    target,
    add: () => addReaction(client, 'love', target),
    remove: (id) => removeReaction(client, id),
  });
const loves = (post: FeedActivity) => currentRecord(post).reaction_counts?.love;

test('a love whose answer was lost is the same one when it is pressed again', async () => {
  const { client, state, stored } = serviceOf();
  const post = postOf('1');
  takeInPosts([post]);
  state.answers = 0;
  await expect(press(client, post)).rejects.toThrow(constants.ERROR_NETWORK_REQUEST_FAILED);
  expect([stored.size, loves(post)]).toEqual([1, undefined]);
  state.answers = Infinity;
  await press(client, post);
  expect([stored.size, loves(post)]).toEqual([1, 1]);
  await press(client, post);
  await press(client, post);
  expect([stored.size, loves(post)]).toEqual([1, 1]);
});

test('what can’t be loved because it is deleted goes everywhere', async () => {
  const { client, state } = serviceOf();
  const post = postOf('2');
  takeInPosts([post]);
  state.isPostThere = false;
  await expect(press(client, post)).rejects.toThrow('Refused');
  expect(isGone('2')).toBe(true);
});
