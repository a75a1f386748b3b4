import { getForums } from 'quorvane-mendra-core';
import { sortByDisplayOrder } from '@/lib/lists';
import { appName } from '../../creators';
import type { Thunk } from '../../types';
import { getLastVisit, groupsHaveNewPosts, legacyChatGroups } from '../groupUtils';
import type { GroupRecord } from '../types';

/** Action creators for the group list and its marks for new posts. */
export const groupCreators = {
  /**
   * Stores the groups in display order. Adds the time of the member's last visit to each group, and keeps the stored `hasNew` if
   * a group comes without one. Does nothing without a list.
   */
  setGroups:
    (groups?: GroupRecord[]): Thunk<Promise<void>> =>
    async (dispatch, getState) => {
      if (!groups) return;
      const { community, user } = getState();
      const mergedGroups = groups.map((group) => {
        const storedGroup = community.groups.find(({ id }) => id === group.id);
        return {
          ...group,
          lastViewed:
            getLastVisit(user.chatGroupActivities, group.id) ??
            storedGroup?.lastViewed ??
            Date.now(),
          hasNew: group.hasNew ?? storedGroup?.hasNew,
        };
      });
      dispatch({ type: 'SET_GROUPS', data: sortByDisplayOrder(mergedGroups) });
    },

  setGroupHasNewPosts:
    (groupId: string): Thunk<Promise<void>> =>
    async (dispatch, getState) => {
      const data = getState().community.groups.map((group) =>
        group.id === groupId ? { ...group, hasNew: true } : group,
      );
      dispatch({ type: 'SET_GROUPS', data });
    },

  /** Marks the group as visited now. If no other group has new posts, the tab's badge disappears. */
  updateGroupLastViewed:
    (chatGroupId: string): Thunk<Promise<void>> =>
    async (dispatch, getState) => {
      const { community, user } = getState();
      if (!community.groups.some(({ id }) => id === chatGroupId)) return;
      const lastViewed = Date.now();
      const visit = { chatGroupId, lastViewed };
      const activities = user.chatGroupActivities ?? [];
      const wasVisited = activities.some((activity) => activity.chatGroupId === chatGroupId);
      dispatch({
        type: 'SET_USER_CHAT_GROUP_ACTIVITIES',
        data: wasVisited
          ? activities.map((activity) => (activity.chatGroupId === chatGroupId ? visit : activity))
          : [...activities, visit],
      });
      const groups = community.groups.map((group) =>
        group.id === chatGroupId ? { ...group, hasNew: false, lastViewed } : group,
      );
      dispatch({ type: 'SET_GROUPS', data: groups });
      if (!groupsHaveNewPosts(groups)) dispatch({ type: 'SET_SHOW_GROUPS_BADGE', data: false });
    },

  /** Resolves with the groups, but doesn't store them. Arguments are ignored, because the access token identifies the member. */
  fetchGroups:
    (..._ignored: unknown[]): Thunk<Promise<GroupRecord[]>> =>
    async () =>
      legacyChatGroups(await getForums(appName())),
};
