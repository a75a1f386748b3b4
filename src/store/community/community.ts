/*
 * Keeps the member lists, the groups and the banner dates. Members arrive as back-end records and
 * are converted to profiles on the way in, using the option lists that come with the action. The
 * two paged lists grow page by page until they are cleared, whereas the feed list and the groups
 * are replaced as a whole. Later changes to single members or groups go through `updateMembers`
 * and `updateGroup`.
 */
import type { UserResponseObject } from 'quorvane-mendra-core';
import { convertQuorvaneUserData, type MemberProfile } from '@/lib/memberRecords';
import { mergeDeep } from '@/resources/mergeDeep';
import { createReducer } from '../createReducer';
import type { LoginData } from '../user/types';
import type { CommunityState, GroupRecord, PagedMemberList } from './types';

/**
 * Both lists share this object initially and after clearing, so it must never be changed in place.
 * The handlers build new arrays instead.
 */
const emptyList: PagedMemberList = { users: [], pageToken: '', count: 0 };

const initialState: CommunityState = {
  adCount: 0,
  onlineUsers: emptyList,
  communityUsers: emptyList,
  feedMembersList: [],
  groups: [],
  todaysMessagesBanner: {},
};

/**
 * A missing page counts as empty: it adds nothing to a paged list, but empties the feed list.
 */
const toProfiles = (members: UserResponseObject[] | undefined, options: LoginData) =>
  (members ?? []).map((member) => convertQuorvaneUserData(member, options));

/** Updates the members of both paged lists. `count` is the back end's total and doesn't change. */
function updateMembers(
  state: CommunityState,
  update: (users: MemberProfile[]) => MemberProfile[],
): CommunityState {
  const updateList = (list: PagedMemberList) => ({ ...list, users: update(list.users) });
  return {
    ...state,
    onlineUsers: updateList(state.onlineUsers),
    communityUsers: updateList(state.communityUsers),
  };
}

function updateGroup(state: CommunityState, id: string, changes: Partial<GroupRecord>) {
  const group = state.groups.find((candidate) => candidate.id === id);
  // An unknown ID returns the same state object, so a pin for a group that isn't loaded has no
  // effect.
  if (!group) return state;
  return {
    ...state,
    groups: state.groups.map((candidate) =>
      candidate === group ? { ...group, ...changes } : candidate,
    ),
  };
}

/** In the actions for member lists, `authData` contains the option lists from `user.auth`, not credentials. */
export const community = createReducer(initialState, {
  RESET_COMMUNITY_DATA: (state) => ({ ...state, todaysMessagesBanner: {} }),
  // Appends without looking for duplicates, so clear the list before fetching its first page
  // again. With 20 members stored, a page of 20 makes 40, while the token and the total are taken
  // from the newest page.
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
  // Stores the list as it comes. Sorting and merging with earlier visits must happen before, as in
  // `setGroups`.
  SET_GROUPS: (state, { data }) => ({ ...state, groups: data }),
  // Merging starts from a shallow copy, so top-level writes to it can't reach the stored object.
  SET_TODAYS_MESSAGE_BANNER_DATE: (state, { data }) => ({
    ...state,
    todaysMessagesBanner: mergeDeep({ ...state.todaysMessagesBanner }, data),
  }),
  // The feed members and the groups stay.
  CLEAR_ONLINE_USERS: (state) => ({
    ...state,
    adCount: 0,
    onlineUsers: emptyList,
    communityUsers: emptyList,
  }),
  REMOVE_USER_FROM_MEMBER_LISTS: (state, { userId }) =>
    updateMembers(state, (users) => users.filter(({ oauthId }) => oauthId !== userId)),
  // The three flags are overwritten together, so callers must pass the current value of each, not
  // just the one that changed.
  UPDATE_USER_MATCH_DATA: (state, { userId, matchRequestSent, matchRequestReceived, isMatch }) =>
    updateMembers(state, (users) =>
      users.map((user) =>
        user.oauthId === userId
          ? { ...user, matchRequestSent, matchRequestReceived, isMatch }
          : user,
      ),
    ),
  // Also handles posts that are pinned as live chats. Groups have the field `pinnedLiveActivityId` for these, but it is only updated
  // when the groups are fetched.
  PIN_ACTIVITY: (state, { payload: { groupId, activityId } }) =>
    updateGroup(state, groupId, { pinnedActivityId: activityId }),
  // Clears whichever post is pinned in the group, without comparing post IDs.
  UNPIN_ACTIVITY: (state, { payload: { groupId } }) =>
    updateGroup(state, groupId, { pinnedActivityId: null }),
});
