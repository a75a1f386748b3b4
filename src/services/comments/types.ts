import type { PickedPhoto } from '@/services/drafts/photos';
import type { FeedActivity, FeedMention, FeedReaction, FeedUser } from '@/services/feeds/types';

/** What a member wrote in a thread, as it was when they pressed the button. */
export interface OutgoingComment {
  /** The post of the thread, or as much of it as is known. */
  activity: Pick<FeedActivity, 'id'> & Partial<FeedActivity>;
  /** The group's. */
  feedId?: string;
  feedName?: string;
  text: string;
  mentionedUsers: readonly FeedMention[];
  photo?: PickedPhoto | null;
  /** Who is answered. */
  replyTo?: Pick<FeedUser, 'id' | 'data'> | null;
  /** The comment that the reply belongs under, or as much of it as is known. */
  replyToActivity?: (Pick<FeedReaction, 'id'> & Partial<FeedReaction>) | null;
  /** The post, comment or reply whose text this replaces. */
  editing?: { activityId: string; activityLevel: 0 | 1 | 2 } | null;
}

/** What the service has now. */
export type SentComment =
  | { kind: 'comment' | 'reply'; reaction: FeedReaction }
  | { kind: 'edit'; activityLevel: 0; activity: FeedActivity }
  | { kind: 'edit'; activityLevel: 1 | 2; reaction: FeedReaction };
