import type { JsonObject, Json } from './state';

/** Fields that only the team can set, through the core service. */
export const teamFields = [
  'is_moderator_post',
  'is_pinned',
  'is_pinned_live',
  'tagged_for_email_digest',
  'was_pinned_live',
];

/**
 * Cleans the fields of a post or comment sent by a member: removes those reserved for the team, unless they are
 * false, as in the app's new posts. Replaces the permissions by those that the core service has set.
 */
export function removeTeamFields(fields: JsonObject, permissions: Json | undefined): JsonObject {
  const { permissions: sentPermissions, ...allowed } = fields;
  for (const field of teamFields) if (allowed[field] !== false) delete allowed[field];
  return sentPermissions === undefined
    ? allowed
    : { ...allowed, permissions: permissions ?? sentPermissions };
}
