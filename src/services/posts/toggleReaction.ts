import { randomId } from '@/platform/randomId';
import type { ReactionAddOptions } from 'getstream';
import { getFailureKind } from '@/lib/failures';
import { retryOnce } from '@/lib/lostResponses';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { strings } from '@/resources/strings';
import type { FeedClient } from '@/services/feeds/feedClient';
import type { FeedReaction } from '@/services/feeds/types';
import { isComment, type PostOrComment } from '@/services/members/authors';
import { onSessionEnd } from '@/services/session/logOut';
import { getCurrentRecord, applyDeletion, applyReaction } from './postCache';
import { putReaction } from './putReaction';
import { refetchPosts } from './refetchPosts';
import { getOwnReaction } from './reactions';

type Data = Record<string, unknown>;

const pendingToggles = new Set<string>();
/** Ids of reactions that were sent without a response, by `getKey`. The service may have stored them, so a retry reuses the id. */
const unconfirmedIds = new Map<string, string>();
onSessionEnd(() => unconfirmedIds.clear());

const getKey = (kind: string, { id }: PostOrComment) => `${kind} ${id}`;

/** Adds the member's reaction. It isn't optimistic: the reaction appears after the response. */
export async function addReaction(
  client: FeedClient,
  kind: string,
  target: PostOrComment,
  data: Data = {},
  { targetFeeds }: ReactionAddOptions = {},
): Promise<FeedReaction> {
  const key = getKey(kind, target);
  const id = unconfirmedIds.get(key) ?? randomId();
  unconfirmedIds.set(key, id);
  let addedReaction: FeedReaction;
  try {
    addedReaction = await putReaction(client, id, {
      ...(isComment(target) ? { parent: target.id } : { activity_id: target.id }),
      kind,
      data,
      target_feeds: targetFeeds as string[] | undefined,
    });
  } catch (failure) {
    if (getFailureKind(failure) === 'gone') {
      QVAlerts.showToast(strings.errors.postIsGone);
      applyDeletion(target.id);
    }
    throw failure;
  }
  unconfirmedIds.delete(key);
  applyReaction(addedReaction);
  return addedReaction;
}

export async function removeReaction(client: FeedClient, reactionId: string): Promise<void> {
  try {
    await retryOnce(() => client.reactions.delete(reactionId));
  } catch (failure) {
    // It may have been removed on another device, or by a request whose response was lost.
    if (getFailureKind(failure) !== 'gone') throw failure;
  }
  applyDeletion(reactionId);
}

interface ToggleOptions {
  kind: string;
  target: PostOrComment;
  /** Whether the button was active when the member tapped it. By default, the cached record decides. */
  wasActive?: boolean;
  add: () => Promise<FeedReaction>;
  remove: (reactionId: string) => Promise<void>;
}

/**
 * Adds the member's reaction, or removes it if there is one. Resolves with the added reaction, or with undefined after removing
 * one. Rejects if the request fails, or if an earlier toggle is still pending.
 */
export async function toggleReaction(options: ToggleOptions): Promise<FeedReaction | undefined> {
  const { kind, target, add } = options;
  const key = getKey(kind, target);
  if (pendingToggles.has(key)) throw new Error('An earlier press is still on its way');
  pendingToggles.add(key);
  try {
    // Some posts come without the member's own reactions, for example from notifications.
    if (!isComment(target) && !getCurrentRecord(target).own_reactions)
      await refetchPosts([target.id]);
    // Read from the cache, since `target` may be outdated. A member has at most one reaction of each kind.
    const ownReaction = getOwnReaction(getCurrentRecord(target), kind);
    // If the button was inactive, but the member has already reacted on another device, nothing is added.
    if (!(options.wasActive ?? ownReaction)) return ownReaction ?? (await add());
    if (!ownReaction) throw new Error('The reaction to take away is not known');
    await options.remove(ownReaction.id);
    unconfirmedIds.delete(key);
    return undefined;
  } finally {
    pendingToggles.delete(key);
  }
}
