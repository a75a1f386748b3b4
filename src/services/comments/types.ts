import type { PickedPhoto } from '@/services/drafts/photos';
import type { FeedActivity, FeedMention, FeedReaction, FeedUser } from '@/services/feeds/types';

/** A comment, reply or edit, as it was when the member tapped the send button. */
export interface OutgoingComment {
  /** The thread's post. Only its id is always known. */
  activity: Pick<FeedActivity, 'id'> & Partial<FeedActivity>;
  /** Id of the group. */
  feedId?: string;
  feedName?: string;
  text: string;
  mentionedUsers: readonly FeedMention[];
  photo?: PickedPhoto | null;
  /** Author of the post, comment or reply that this replies to. */
  replyTo?: Pick<FeedUser, 'id' | 'data'> | null;
  /** The comment that the reply belongs to. Only its id is always known. Null if the member replies to the post itself. */
  replyToActivity?: (Pick<FeedReaction, 'id'> & Partial<FeedReaction>) | null;
  /** The post (level 0), comment (1) or reply (2) whose text this replaces. */
  editing?: { activityId: string; activityLevel: 0 | 1 | 2 } | null;
}

/** The service's response to a comment, reply or edit. */
export type SentComment =
  | { kind: 'comment' | 'reply'; reaction: FeedReaction }
  | { kind: 'edit'; activityLevel: 0; activity: FeedActivity }
  | { kind: 'edit'; activityLevel: 1 | 2; reaction: FeedReaction };
