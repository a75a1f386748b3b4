import type { GroupStateValue } from 'quorvane-mendra-core';
import { constants } from '@/resources/constants';

/** The fields of a group that the rules use. The back end doesn't send `type` yet, so every group counts as public. */
interface Group {
  id: string;
  state?: GroupStateValue;
  canUserPost?: boolean;
  canUserPostNew?: boolean;
  type?: string;
}

/** A permission is only present if the back end has set it. */
interface PostingPermissions {
  canPostInQuorvaneGroups?: unknown;
  canPostInAmbassadorGroups?: unknown;
  canPostInPublicGroups?: unknown;
  [right: string]: unknown;
}

/** Returns undefined if there is no such group. */
export const getGroupFromId = <G extends Group>(
  groupId: string | null | undefined,
  groups: readonly G[] | null | undefined,
): G | undefined => groups?.find(({ id }) => id === groupId);

/** Whether the member must not write new posts in the group. Replying may still be allowed. */
export const hasNewPostRestriction = (groups: readonly Group[], groupId?: string): boolean =>
  getGroupFromId(groupId, groups)?.canUserPostNew === false;

export const getGroupTypeFromId = (
  groups: readonly Group[],
  groupId?: string,
): string | undefined => getGroupFromId(groupId, groups)?.type;

/** Whether the member may write and react in groups of this type. Without an explicit permission, only public groups allow it. */
export function checkIfUserCanPostInGroup(
  groupType: string | undefined,
  permissions: PostingPermissions | null | undefined,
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

/** Returns the groups of any type that aren't archived. */
export const activeForums = <G extends Group>(groups: readonly G[]): G[] =>
  groups.filter((group) => !isArchived(group));

/** Returns the groups in which the member may write new posts. */
export const activeForumsForNewPosts = <G extends Group>(groups: readonly G[]): G[] =>
  activeForums(groups).filter(({ canUserPost, canUserPostNew }) => canUserPost && canUserPostNew);

/** Whether the group is archived, so that members can only read it. */
export function isReadOnly(groups: readonly Group[], groupId?: string): boolean {
  const group = getGroupFromId(groupId, groups);
  return group !== undefined && isArchived(group);
}
