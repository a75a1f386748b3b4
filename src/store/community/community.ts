import type { UserResponseObject } from 'quorvane-mendra-core';
import { convertQuorvaneUserData, type MemberProfile } from '@/lib/memberRecords';
import { mergeDeep } from '@/resources/mergeDeep';
import { createReducer } from '../createReducer';
import type { LoginData } from '../user/types';
import type { CommunityState, GroupRecord, PagedMemberList } from './types';

const emptyList: PagedMemberList = { users: [], pageToken: '', count: 0 };

const initialState: CommunityState = {
  adCount: 0,
  onlineUsers: emptyList,
  communityUsers: emptyList,
  feedMembersList: [],
  groups: [],
  todaysMessagesBanner: {},
};

const toProfiles = (members: UserResponseObject[] | undefined, options: LoginData) =>
  (members ?? []).map((member) => convertQuorvaneUserData(member, options));

/** Both paged lists with their members changed. Their counts are the back end's. */
function changeMembers(
  state: CommunityState,
  change: (users: MemberProfile[]) => MemberProfile[],
): CommunityState {
  const changed = (list: PagedMemberList) => ({ ...list, users: change(list.users) });
  return {
    ...state,
    onlineUsers: changed(state.onlineUsers),
    communityUsers: changed(state.communityUsers),
  };
}

function changeGroup(state: CommunityState, id: string, changes: Partial<GroupRecord>) {
  const group = state.groups.find((candidate) => candidate.id === id);
  if (!group) return state;
  return {
    ...state,
    groups: state.groups.map((other) => (other === group ? { ...group, ...changes } : other)),
  };
}

export const community = createReducer(initialState, {
  RESET_COMMUNITY_DATA: (state) => ({ ...state, todaysMessagesBanner: {} }),
  SET_ONLINE_USERS: (state, { data, authData }) => ({
    ...state,
    onlineUsers: {
      users: [...state.onlineUsers.users, ...toProfiles(data.onlineUsers, authData)],
      pageToken: data.pageToken,
      count: data.onlineUserCount,
    },
  }),
  SET_COMMUNITY_USERS: (state, { data, authData }) => ({
    ...state,
    communityUsers: {
      users: [...state.communityUsers.users, ...toProfiles(data.communityUsers, authData)],
      pageToken: data.pageToken,
      count: data.communityUserCount,
    },
  }),
  SET_FEED_COMMUNITY_MEMBERS: (state, { data, authData }) => ({
    ...state,
    feedMembersList: toProfiles(data.communityUsers, authData),
  }),
  SET_GROUPS: (state, { data }) => ({ ...state, groups: data }),
  SET_TODAYS_MESSAGE_BANNER_DATE: (state, { data }) => ({
    ...state,
    todaysMessagesBanner: mergeDeep({ ...state.todaysMessagesBanner }, data),
  }),
  CLEAR_ONLINE_USERS: (state) => ({
    ...state,
    adCount: 0,
    onlineUsers: emptyList,
    communityUsers: emptyList,
  }),
  REMOVE_USER_FROM_MEMBER_LISTS: (state, { userId }) =>
    changeMembers(state, (users) => users.filter(({ oauthId }) => oauthId !== userId)),
  UPDATE_USER_MATCH_DATA: (state, { userId, matchRequestSent, matchRequestReceived, isMatch }) =>
    changeMembers(state, (users) =>
      users.map((user) =>
        user.oauthId === userId
          ? { ...user, matchRequestSent, matchRequestReceived, isMatch }
          : user,
      ),
    ),
  // Live posts are pinned in the same field; the other one comes with the group list only.
  PIN_ACTIVITY: (state, { payload: { groupId, activityId } }) =>
    changeGroup(state, groupId, { pinnedActivityId: activityId }),
  UNPIN_ACTIVITY: (state, { payload: { groupId } }) =>
    changeGroup(state, groupId, { pinnedActivityId: null }),
});
