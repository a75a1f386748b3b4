import { randomId } from '@/platform/randomId';
import type { ReactionAddOptions } from 'getstream';
import { kindOf } from '@/lib/failures';
import { askTwice } from '@/lib/lostAnswers';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { strings } from '@/resources/strings';
import type { FeedClient } from '@/services/feeds/feedClient';
import type { FeedReaction } from '@/services/feeds/types';
import { isComment, type PostOrComment } from '@/services/members/authors';
import { onSessionEnd } from '@/services/session/logOut';
import { currentRecord, noteDeletion, noteReaction } from './posts';
import { putReaction } from './putReaction';
import { readAgain } from './readAgain';
import { ownReaction } from './reactions';

type Data = Record<string, unknown>;

/** What is on its way. */
const running = new Set<string>();
/** Reactions whose answer didn't come. They may be stored: sent again, each is still the same one. */
const unanswered = new Map<string, string>();
onSessionEnd(() => unanswered.clear());

const keyOf = (kind: string, { id }: PostOrComment) => `${kind} ${id}`;

/** Adds the member's reaction. It shows everywhere once the service has answered. */
export async function addReaction(
  client: FeedClient,
  kind: string,
  target: PostOrComment,
  data: Data = {},
  { targetFeeds }: ReactionAddOptions = {},
): Promise<FeedReaction> {
  const key = keyOf(kind, target);
  const id = unanswered.get(key) ?? randomId();
  unanswered.set(key, id);
  let added: FeedReaction;
  try {
    added = await putReaction(client, id, {
      ...(isComment(target) ? { parent: target.id } : { activity_id: target.id }),
      kind,
      data,
      target_feeds: targetFeeds as string[] | undefined,
    });
  } catch (failure) {
    if (kindOf(failure) === 'gone') {
      QVAlerts.showToast(strings.errors.postIsGone);
      noteDeletion(target.id);
    }
    throw failure;
  }
  unanswered.delete(key);
  noteReaction(added);
  return added;
}

export async function removeReaction(client: FeedClient, reactionId: string): Promise<void> {
  try {
    await askTwice(() => client.reactions.delete(reactionId));
  } catch (failure) {
    // It may have been taken away on another device, or by a press whose answer was lost.
    if (kindOf(failure) !== 'gone') throw failure;
  }
  noteDeletion(reactionId);
}

interface Press {
  kind: string;
  target: PostOrComment;
  /** What the member saw when they pressed. Without it what is known now counts. */
  wasActive?: boolean;
  add: () => Promise<FeedReaction>;
  remove: (reactionId: string) => Promise<void>;
}

/**
 * Adds the member's reaction, or takes it away when there is one. Gives the added reaction, and nothing after taking one
 * away. Fails when the service does, and when an earlier press on the same is still on its way.
 */
export async function toggleReaction(press: Press): Promise<FeedReaction | undefined> {
  const { kind, target, add } = press;
  const key = keyOf(kind, target);
  if (running.has(key)) throw new Error('An earlier press is still on its way');
  running.add(key);
  try {
    // A post may come without the member's own reactions: from a notification, say.
    if (!isComment(target) && !currentRecord(target).own_reactions) await readAgain([target.id]);
    // The press may come from an older record, and there is one reaction of a kind at most.
    const known = ownReaction(currentRecord(target), kind);
    if (!(press.wasActive ?? known)) return known ?? (await add());
    if (!known) throw new Error('The reaction to take away is not known');
    await press.remove(known.id);
    unanswered.delete(key);
    return undefined;
  } finally {
    running.delete(key);
  }
}
