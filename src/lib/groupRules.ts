import type { GroupStateValue } from 'quorvane-mendra-core';
import { constants } from '@/resources/constants';

/** What the rules read of a group. The back end sends no type so far: every group then counts as public. */
interface Group {
  id: string;
  state?: GroupStateValue;
  canUserPost?: boolean;
  canUserPostNew?: boolean;
  type?: string;
}

/** The back end names these rights only where it settles them. */
interface PostingRights {
  canPostInQuorvaneGroups?: unknown;
  canPostInAmbassadorGroups?: unknown;
  canPostInPublicGroups?: unknown;
  [right: string]: unknown;
}

/** Nothing when there is no such group. */
export const getGroupFromId = <G extends Group>(
  groupId: string | null | undefined,
  groups: readonly G[] | null | undefined,
): G | undefined => groups?.find(({ id }) => id === groupId);

/** The member may reply, but not write posts of their own. */
export const hasNewPostRestriction = (groups: readonly Group[], groupId?: string): boolean =>
  getGroupFromId(groupId, groups)?.canUserPostNew === false;

export const getGroupTypeFromId = (
  groups: readonly Group[],
  groupId?: string,
): string | undefined => getGroupFromId(groupId, groups)?.type;

/** Whether the member may write and react in groups of that type. A right that isn't named is given in public groups only. */
export function checkIfUserCanPostInGroup(
  groupType: string | undefined,
  permissions: PostingRights | null | undefined,
): boolean {
  switch (groupType) {
    case constants.GROUP_TYPE_QUORVANE:
      return permissions?.canPostInQuorvaneGroups === true;
    case constants.GROUP_TYPE_AMBASSADOR:
      return permissions?.canPostInAmbassadorGroups === true;
    default:
      return permissions?.canPostInPublicGroups !== false;
  }
}

const isArchived = ({ state }: Group) => state === 'ARCHIVED';

export const activeForums = <G extends Group>(groups: readonly G[]): G[] =>
  groups.filter((group) => !isArchived(group));

export const activeForumsForNewPosts = <G extends Group>(groups: readonly G[]): G[] =>
  activeForums(groups).filter(({ canUserPost, canUserPostNew }) => canUserPost && canUserPostNew);

/** An archived group can still be read. */
export function isReadOnly(groups: readonly Group[], groupId?: string): boolean {
  const group = getGroupFromId(groupId, groups);
  return group !== undefined && isArchived(group);
}
