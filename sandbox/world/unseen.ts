import type { World } from './types';

/** With whom a member has nothing to do any more: one of the two has blocked the other. */
export function partedFrom({ members }: World, id: string): ReadonlySet<string> {
  const blockedBy = Object.values(members).filter(({ blockedIds }) => blockedIds.includes(id));
  return new Set([...(members[id]?.blockedIds ?? []), ...blockedBy.map((member) => member.id)]);
}

/** Whom lists and feeds leave out for a member: these, and whom the member hides. */
export const unseenBy = (world: World, id: string): ReadonlySet<string> =>
  new Set([...partedFrom(world, id), ...(world.members[id]?.hiddenIds ?? [])]);
