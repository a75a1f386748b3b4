import type { World } from './types';

/** Whose posts and comments a member doesn't get to see: they are hidden, or one of the two has blocked the other. */
export function unseenBy({ members }: World, id: string): ReadonlySet<string> {
  const me = members[id];
  const blockedBy = Object.values(members).filter(({ blockedIds }) => blockedIds.includes(id));
  return new Set([
    ...(me?.blockedIds ?? []),
    ...(me?.hiddenIds ?? []),
    ...blockedBy.map((member) => member.id),
  ]);
}
