import type { World } from './types';

/** Returns the ids of the members who have blocked this member or are blocked by them. */
export function getBlockedMemberIds({ members }: World, id: string): ReadonlySet<string> {
  const blockedBy = Object.values(members).filter(({ blockedIds }) => blockedIds.includes(id));
  return new Set([...(members[id]?.blockedIds ?? []), ...blockedBy.map((member) => member.id)]);
}

/** Returns the ids of the members left out of this member's lists and feeds, because of a block or hidden posts. */
export const getExcludedMemberIds = (world: World, id: string): ReadonlySet<string> =>
  new Set([...getBlockedMemberIds(world, id), ...(world.members[id]?.hiddenIds ?? [])]);
