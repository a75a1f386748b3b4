import type { World } from './types';

/** Whom a member doesn't get to see, nor what they write: they are hidden, or one of the two has blocked the other. */
export function unseenBy({ members }: World, id: string): ReadonlySet<string> {
  const me = members[id];
  const blockedBy = Object.values(members).filter(({ blockedIds }) => blockedIds.includes(id));
  return new Set([
    ...(me?.blockedIds ?? []),
    ...(me?.hiddenIds ?? []),
    ...blockedBy.map((member) => member.id),
  ]);
}
