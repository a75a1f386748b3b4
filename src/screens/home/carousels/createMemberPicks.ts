import { shuffle } from 'quorvane-mendra-core';
import type { MemberProfile } from '@/lib/memberRecords';

const SIZE = 10;

/** Gives each carousel members of its own, and the same ones for as long as the list of members is the same. */
export function createMemberPicks() {
  const picks = new Map<string, MemberProfile[]>();
  let source: readonly MemberProfile[] = [];
  let next = 0;

  return function membersFor(itemId: string, members: readonly MemberProfile[]): MemberProfile[] {
    if (members !== source && members.length > 0) {
      source = members;
      next = 0;
      picks.clear();
    }
    const known = picks.get(itemId);
    if (known || members.length === 0) return known ?? [];
    const start = next + SIZE > members.length - 1 ? 0 : next;
    next = start + SIZE;
    const picked = shuffle(members.slice(start, next));
    picks.set(itemId, picked);
    return picked;
  };
}
