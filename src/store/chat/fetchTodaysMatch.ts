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
import { orHandleError } from '../failures';
import type { Deferred } from '../types';
import { conversationCreators } from '../user/creators/conversationCreators';
import type { LoginData, MatchedMember } from '../user/types';

/** The first entry of the history belongs to today's match. */
function toMatch(reply: Partial<TodaysMatch>, options: LoginData): MatchedMember | null {
  const member = reply.todays_match?.[0];
  if (!member) return null;
  const dateMatched = reply.history?.[0]?.matchData?.dateMatched;
  const record = convertToUserResponseObject(member, false, appName());
  return convertQuorvaneUserData({ ...record, dateMatched }, options);
}

/** Today's match, or an empty record. Its history and, if wanted, the members online come along. */
export const fetchTodaysMatch =
  (
    _oauthId: unknown,
    authData: LoginData,
    withOnlineUsers = true,
  ): Deferred<Promise<Partial<MatchedMember> | undefined>> =>
  (dispatch) =>
    orHandleError('todaysMatch', async () => {
      const reply: Partial<TodaysMatch> = await todaysMatch(
        constants.ONLINE_USER_PER_PAGE,
        appName(),
      );
      const match = toMatch(reply, authData);
      dispatch({ type: 'SET_TODAYS_MATCH', data: match });

      if (reply.history) {
        const history = reply.history.map(({ matchData, userInfo }) => ({
          matchData,
          userInfo: convertToUserResponseObject(userInfo, false, appName()),
        }));
        dispatch(conversationCreators.setMatchHistory(history));
      }
      if (withOnlineUsers) {
        const page = {
          onlineUserCount: reply.onlineUsers?.count ?? 0,
          onlineUsers: reply.items?.map(convertHydratedUserToResponseObject),
          pageToken: reply.onlineUsers?.pageToken ?? '',
        };
        await dispatch(communityListCreators.setOnlineUsers(page, authData));
      }
      return match ?? {};
    });
