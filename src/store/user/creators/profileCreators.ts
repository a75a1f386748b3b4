import {
  convertToUserResponseObject,
  createUserProfile,
  getBaseData,
  getMyUserInfo,
  getPlatform,
  getUserProfile,
  PlatformOrigin,
  updateUserProfile,
  type AuthDetails,
  type UserRequest,
  type UserResponseObject,
} from 'quorvane-mendra-core';
import { QVConfig } from '@/config/QVConfig';
import { askTwice } from '@/lib/lostAnswers';
import { convertQuorvaneUserData, type MemberProfile } from '@/lib/memberRecords';
import { constants } from '@/resources/constants';
import { communityListCreators } from '../../community/creators/communityListCreators';
import { thisAttempt } from '../../attempt';
import { appName } from '../../creators';
import { logFailure, orHandleError } from '../../failures';
import type { Deferred } from '../../types';
import { switchedSince } from '../settings';
import type { UserState } from '../types';
import { withUntold } from '../withUntold';
import { recordCreators } from './recordCreators';

const { setLoginData, setShowAds, setUserProfile, setUserQuorvaneProfile } = recordCreators;

/** How often the member's own profile was accepted by the back end. A reading that was asked for before doesn't know of it. */
let saves = 0;

/** Creators that fetch, create and change profiles at the back end. */
export const profileCreators = {
  fetchBaseData: (): Deferred<Promise<void>> => (dispatch) =>
    orHandleError('getBaseData', async () => {
      await dispatch(setLoginData(await getBaseData(appName(), PlatformOrigin.NATIVE)));
    }),

  createUserProfile:
    (
      userRequest: UserRequest,
      authDetails: AuthDetails = {},
    ): Deferred<Promise<UserResponseObject>> =>
    async (dispatch) => {
      try {
        const request = createUserProfile(
          { ...userRequest, dailyMatch: true, bonusMatch: true, openToCommunity: true },
          { appName: appName(), appVersion: QVConfig.get('appVersion') },
          authDetails,
        );
        const { data } = await thisAttempt()(request);
        const { accessToken, accessTokenExpirationTime } = data.user;
        const tokens = { accessToken, accessTokenExpirationTime };
        await dispatch(() => getPlatform().setCoreTokenData(tokens));
        await dispatch(setUserQuorvaneProfile(data.user));
        await dispatch(setUserProfile({ oauthProvider: constants.OAUTH_PROVIDER_QUORVANE }));
        return data.user;
      } catch (failure) {
        logFailure('createUserProfile', failure);
        throw failure;
      }
    },

  updateUserProfile:
    (clientUserRequest: UserRequest): Deferred<Promise<unknown>> =>
    async () => {
      try {
        const answer = await askTwice(() => updateUserProfile({ ...clientUserRequest }, appName()));
        saves += 1;
        return answer;
      } catch (failure) {
        logFailure('updateUserProfile', failure);
        throw failure;
      }
    },

  /** The member's own profile. Gives nothing when the session has ended instead. */
  fetchMyProfile:
    (_oauthId?: string): Deferred<Promise<UserResponseObject | undefined>> =>
    (dispatch, getState) =>
      orHandleError('getMyUserInfo', async () => {
        /** What the member has done so far: saved, blocked, hidden. */
        const done = () => {
          const { blockedUserIds, hiddenUserIds } = getState().user;
          return [saves, blockedUserIds.length, hiddenUserIds.length].join();
        };
        const asked = done();
        const userBefore = getState().user;
        let reply = await getMyUserInfo(appName());
        if (asked !== done()) reply = await getMyUserInfo(appName());
        const member = {
          ...convertToUserResponseObject(reply, true, appName()),
          ...switchedSince(userBefore, getState().user),
        };
        await dispatch(setUserQuorvaneProfile(member));
        if (reply.adsEnabled != null) await dispatch(setShowAds(reply.adsEnabled));
        return member;
      }),

  /** The member's record with what the back end holds now. The store's own stays as it is. */
  readMyRecord: (): Deferred<Promise<UserState | undefined>> => (_dispatch, getState) =>
    orHandleError('getMyUserInfo', async () => {
      const reply = convertToUserResponseObject(await getMyUserInfo(appName()), true, appName());
      const { user } = getState();
      return withUntold(convertQuorvaneUserData(reply, user.auth), user);
    }),

  /** Another member's profile; an empty record when the back end knows nobody of that id. */
  fetchUserProfile:
    (userId: string): Deferred<Promise<Partial<MemberProfile> | undefined>> =>
    (dispatch, getState) =>
      orHandleError('getUserProfile', async () => {
        const reply = await getUserProfile(userId, appName());
        if (!reply || Object.keys(reply).length === 0) return {};
        const profile = convertQuorvaneUserData(
          convertToUserResponseObject(reply, false, appName()),
          getState().user.auth,
        );
        const { oauthId = userId, matchRequestSent, matchRequestReceived, isMatch } = profile;
        await dispatch(
          communityListCreators.updateUserMatchData(
            oauthId,
            Boolean(matchRequestSent),
            Boolean(matchRequestReceived),
            Boolean(isMatch),
          ),
        );
        return profile;
      }),
};
