import {
  convertHydratedUserToResponseObject,
  convertToUserResponseObject,
  todaysMatch,
  type TodaysMatch,
} from 'quorvane-mendra-core';
import { convertQuorvaneUserData } from '@/lib/memberRecords';
import { constants } from '@/resources/constants';
import { communityListCreators } from '../community/creators/communityListCreators';
import { appName } from '../creators';
import { withErrorHandling } from '../failures';
import type { Thunk } from '../types';
import { conversationCreators } from '../user/creators/conversationCreators';
import type { LoginData, MatchedMember } from '../user/types';

/** Converts the response, or returns null if there is no match today. The first history entry belongs to today's match. */
function toMatch(response: Partial<TodaysMatch>, options: LoginData): MatchedMember | null {
  const member = response.todays_match?.[0];
  if (!member) return null;
  const dateMatched = response.history?.[0]?.matchData?.dateMatched;
  const record = convertToUserResponseObject(member, false, appName());
  return convertQuorvaneUserData({ ...record, dateMatched }, options);
}

/**
 * Resolves with today's match, or with an empty object if there is none. Also stores the match history and, if requested, the
 * members online. `_oauthId` is ignored, because the access token identifies the member.
 */
export const fetchTodaysMatch =
  (
    _oauthId: unknown,
    authData: LoginData,
    withOnlineUsers = true,
  ): Thunk<Promise<Partial<MatchedMember> | undefined>> =>
  (dispatch) =>
    withErrorHandling('todaysMatch', async () => {
      const response: Partial<TodaysMatch> = await todaysMatch(
        constants.ONLINE_USER_PER_PAGE,
        appName(),
      );
      const match = toMatch(response, authData);
      dispatch({ type: 'SET_TODAYS_MATCH', data: match });

      if (response.history) {
        const history = response.history.map(({ matchData, userInfo }) => ({
          matchData,
          userInfo: convertToUserResponseObject(userInfo, false, appName()),
        }));
        dispatch(conversationCreators.setMatchHistory(history));
      }
      if (withOnlineUsers) {
        const page = {
          onlineUserCount: response.onlineUsers?.count ?? 0,
          onlineUsers: response.items?.map(convertHydratedUserToResponseObject),
          pageToken: response.onlineUsers?.pageToken ?? '',
        };
        await dispatch(communityListCreators.setOnlineUsers(page, authData));
      }
      return match ?? {};
    });
