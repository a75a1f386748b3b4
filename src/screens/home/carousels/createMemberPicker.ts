import { shuffle } from 'quorvane-mendra-core';
import type { MemberProfile } from '@/lib/memberRecords';

const CAROUSEL_SIZE = 10;

/**
 * Picks the next members of the list for each carousel, and starts again at the end of the list. A carousel keeps its members
 * until the list changes.
 */
export function createMemberPicker() {
  const picks = new Map<string, MemberProfile[]>();
  let currentMembers: readonly MemberProfile[] = [];
  let nextIndex = 0;

  return function pickMembers(itemId: string, members: readonly MemberProfile[]): MemberProfile[] {
    if (members !== currentMembers && members.length > 0) {
      currentMembers = members;
      nextIndex = 0;
      picks.clear();
    }
    const existingPick = picks.get(itemId);
    if (existingPick || members.length === 0) return existingPick ?? [];
    const start = nextIndex + CAROUSEL_SIZE > members.length - 1 ? 0 : nextIndex;
    nextIndex = start + CAROUSEL_SIZE;
    const pickedMembers = shuffle(members.slice(start, nextIndex));
    picks.set(itemId, pickedMembers);
    return pickedMembers;
  };
}
