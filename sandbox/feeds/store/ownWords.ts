import type { Data, Json } from './state';

/** Set by the team, through the core service. */
export const teamFields = [
  'is_moderator_post',
  'is_pinned',
  'is_pinned_live',
  'tagged_for_email_digest',
  'was_pinned_live',
];

/**
 * What a member's own token may say in a post or comment. What the core service has told of their rights holds;
 * whatever else stands there is taken as it comes.
 */
export function ownWords(said: Data, permissions: Json | undefined): Data {
  const { permissions: claimed, ...words } = said;
  for (const field of teamFields) if (words[field] !== false) delete words[field];
  return claimed === undefined ? words : { ...words, permissions: permissions ?? claimed };
}
