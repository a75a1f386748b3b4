import { checkIfUserCanPostInGroup, getGroupTypeFromId } from '@/lib/groupRules';
import type { StoreState } from './types';

/** Whether the member may write and react in the group. Looks up the group's type if it isn't passed. */
export const canWriteInGroup = (
  { community: { groups }, user }: Pick<StoreState, 'community' | 'user'>,
  groupId: string | undefined,
  groupType = getGroupTypeFromId(groups, groupId),
): boolean => checkIfUserCanPostInGroup(groupType, user.permissions);
