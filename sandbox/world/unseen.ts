import type { World } from './types';

/** Returns the ids of the members who have blocked this member or are blocked by them. */
export function partedFrom({ members }: World, id: string): ReadonlySet<string> {
  const blockedBy = Object.values(members).filter(({ blockedIds }) => blockedIds.includes(id));
  return new Set([...(members[id]?.blockedIds ?? []), ...blockedBy.map((member) => member.id)]);
}

/** Returns the ids of the members left out of this member's lists and feeds, because of a block or hidden posts. */
export const unseenBy = (world: World, id: string): ReadonlySet<string> =>
  new Set([...partedFrom(world, id), ...(world.members[id]?.hiddenIds ?? [])]);
