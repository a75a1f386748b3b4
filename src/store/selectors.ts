import { checkIfUserCanPostInGroup, getGroupTypeFromId } from '@/lib/groupRules';
import type { StoreState } from './types';

/** Whether the member may write and react in the group. Its type is looked up unless it is known. */
export const mayWriteIn = (
  { community: { groups }, user }: Pick<StoreState, 'community' | 'user'>,
  groupId: string | undefined,
  groupType = getGroupTypeFromId(groups, groupId),
): boolean => checkIfUserCanPostInGroup(groupType, user.permissions);
