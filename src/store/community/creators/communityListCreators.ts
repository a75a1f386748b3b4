import {
  convertHydratedUserToResponseObject,
  getCommunityList,
  getOnlineUsers,
} from 'quorvane-mendra-core';
import { constants } from '@/resources/constants';
import { appName, awaitableAction } from '../../creators';
import { withErrorHandling } from '../../failures';
import type { Thunk } from '../../types';
import type { LoginData } from '../../user/types';
import type { CommunityUsersPage, OnlineUsersPage } from '../types';

// `authData` contains the option lists from `user.auth`, not credentials.

/** Appends a page to the list of members online. */
const setOnlineUsers = (data: OnlineUsersPage, authData: LoginData) =>
  awaitableAction({ type: 'SET_ONLINE_USERS', data, authData });
/** Appends a page to the list of all members. */
const setCommunityUsers = (data: CommunityUsersPage, authData: LoginData) =>
  awaitableAction({ type: 'SET_COMMUNITY_USERS', data, authData });
/** Replaces the members shown in the home feed. */
const setFeedCommunityMembers =
  (data: CommunityUsersPage): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    dispatch({ type: 'SET_FEED_COMMUNITY_MEMBERS', data, authData: getState().user.auth });
  };

/** Fetches a page of members. `forFeed` excludes members without a photo of their own, and matches of the signed-in member. */
async function fetchMembers(
  pageSize: number,
  pageToken: string,
  forFeed: boolean,
): Promise<CommunityUsersPage> {
  const page = await getCommunityList(pageSize, pageToken, forFeed, forFeed, appName());
  return {
    communityUserCount: page.count,
    communityUsers: page.items.map(convertHydratedUserToResponseObject),
    pageToken: page.pageToken ?? '',
  };
}

/** Action creators for the member lists. They ignore `_oauthId`, because the access token identifies the member. */
export const communityListCreators = {
  setOnlineUsers,
  setCommunityUsers,
  setFeedCommunityMembers,
  /** Clears both paged lists: members online, and all members. */
  clearOnlineUsers: () => awaitableAction({ type: 'CLEAR_ONLINE_USERS' }),
  /** Stores whether another member is a match, or has sent or received a match request. */
  updateUserMatchData: (
    userId: string,
    matchRequestSent: boolean,
    matchRequestReceived: boolean,
    isMatch: boolean,
  ) =>
    awaitableAction({
      type: 'UPDATE_USER_MATCH_DATA',
      userId,
      matchRequestSent,
      matchRequestReceived,
      isMatch,
    }),
  removeUserFromMemberLists: (userId: string) =>
    awaitableAction({ type: 'REMOVE_USER_FROM_MEMBER_LISTS', userId }),

  fetchOnlineUsers:
    (_oauthId: unknown, pageToken: string, authData: LoginData): Thunk<Promise<void>> =>
    (dispatch) =>
      withErrorHandling('getOnlineUsers', async () => {
        const page = await getOnlineUsers(constants.ONLINE_USER_PER_PAGE, pageToken, appName());
        const members = {
          onlineUserCount: page.count,
          onlineUsers: page.items.map(convertHydratedUserToResponseObject),
          pageToken: page.pageToken ?? '',
        };
        await dispatch(setOnlineUsers(members, authData));
      }),

  fetchCommunityUsers:
    (
      _oauthId: unknown,
      pageToken: string,
      authData: LoginData,
    ): Thunk<Promise<CommunityUsersPage | undefined>> =>
    (dispatch) =>
      withErrorHandling('getCommunityList', async () => {
        const page = await fetchMembers(constants.ONLINE_USER_PER_PAGE, pageToken, false);
        await dispatch(setCommunityUsers(page, authData));
        return page;
      }),

  /**
   * Fetches members who have a photo of their own and aren't matched with the signed-in member yet. `_authData` is ignored, because
   * the option lists are taken from the store.
   */
  fetchFeedMembers:
    (_authData?: LoginData): Thunk<Promise<CommunityUsersPage | undefined>> =>
    (dispatch) =>
      withErrorHandling('getCommunityList', async () => {
        const page = await fetchMembers(100, '', true);
        await dispatch(setFeedCommunityMembers(page));
        return page;
      }),
};
