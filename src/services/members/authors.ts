import { constants } from '@/resources/constants';
import type {
  ActivityPermissions,
  FeedActivity,
  FeedReaction,
  FeedUser,
  FeedUserData,
} from '@/services/feeds/types';

export type PostOrComment = FeedActivity | FeedReaction;

/** A post, or a comment with the fields of its `data` at the top level. */
export type FlatRecord = Pick<FeedActivity, 'id'> &
  Partial<Omit<FeedActivity, 'id'>> &
  Partial<Omit<FeedReaction, 'id'>>;

/** An author with the fields of `data` at the top level. Screens about a member get it as a parameter. */
export type Author = FeedUser & FeedUserData;

export const isComment = (record: PostOrComment): record is FeedReaction => 'activity_id' in record;

/**
 * Moves the fields of a comment's `data` to the top level. `data` was written by the author's phone, so it doesn't overwrite
 * fields that the service sets, such as the comment's id and author.
 */
export const flattenRecord = (record: PostOrComment): FlatRecord =>
  isComment(record) ? ({ ...record.data, ...record } as FlatRecord) : record;

export function getAuthor(record: PostOrComment): Author | undefined {
  const author = isComment(record) ? record.user : record.actor;
  return author && { ...author.data, ...author };
}

/** False for deleted accounts. */
const exists = (author: Author | undefined): author is Author =>
  Boolean(author?.id) && author?.error !== constants.STREAM_REFERENCE_NOT_FOUND;

/** False for deleted and disabled accounts. */
export const isActive = (author: Author | undefined): author is Author =>
  exists(author) && !author.disabled;

/**
 * Returns the author's permissions. They are in the author's user record. A comment that was just sent from this device also has
 * them in its `data`, and these come first.
 */
export const getAuthorPermissions = (record: PostOrComment): ActivityPermissions | undefined =>
  flattenRecord(record).permissions ?? getAuthor(record)?.permissions ?? undefined;
