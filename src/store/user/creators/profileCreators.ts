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
import { retryOnce } from '@/lib/lostResponses';
import { convertQuorvaneUserData, type MemberProfile } from '@/lib/memberRecords';
import { constants } from '@/resources/constants';
import { communityListCreators } from '../../community/creators/communityListCreators';
import { createSignInAttemptGuard } from '../../signInAttempt';
import { appName } from '../../creators';
import { logFailure, withErrorHandling } from '../../failures';
import type { Thunk } from '../../types';
import { getChangedSettings } from '../settings';
import type { UserState } from '../types';
import { mergeProfile } from '../mergeProfile';
import { recordCreators } from './recordCreators';

const { setLoginData, setShowAds, setUserProfile, setUserQuorvaneProfile } = recordCreators;

/** Number of profile updates that the back end has accepted. */
let updateCount = 0;

/** Action creators that fetch, create and update profiles at the back end. */
export const profileCreators = {
  /** Fetches the option lists of the profile questions, and stores them as `user.auth`. */
  fetchBaseData: (): Thunk<Promise<void>> => (dispatch) =>
    withErrorHandling('getBaseData', async () => {
      await dispatch(setLoginData(await getBaseData(appName(), PlatformOrigin.NATIVE)));
    }),

  /** Creates the account of a new member, and stores its tokens and profile. */
  createUserProfile:
    (userRequest: UserRequest, authDetails: AuthDetails = {}): Thunk<Promise<UserResponseObject>> =>
    async (dispatch) => {
      try {
        const request = createUserProfile(
          { ...userRequest, dailyMatch: true, bonusMatch: true, openToCommunity: true },
          { appName: appName(), appVersion: QVConfig.get('appVersion') },
          authDetails,
        );
        const { data } = await createSignInAttemptGuard()(request);
        const { accessToken, accessTokenExpirationTime } = data.user;
        const tokens = { accessToken, accessTokenExpirationTime };
        // Dispatched as a thunk, because `thunkMiddleware` drops it if the session has ended.
        await dispatch(() => getPlatform().setCoreTokenData(tokens));
        await dispatch(setUserQuorvaneProfile(data.user));
        await dispatch(setUserProfile({ oauthProvider: constants.OAUTH_PROVIDER_QUORVANE }));
        return data.user;
      } catch (failure) {
        logFailure('createUserProfile', failure);
        throw failure;
      }
    },

  /** Saves the signed-in member's profile at the back end. Doesn't change the store: `setUserProfile` does. */
  updateUserProfile:
    (clientUserRequest: UserRequest): Thunk<Promise<unknown>> =>
    async () => {
      try {
        const response = await retryOnce(() =>
          updateUserProfile({ ...clientUserRequest }, appName()),
        );
        updateCount += 1;
        return response;
      } catch (failure) {
        logFailure('updateUserProfile', failure);
        throw failure;
      }
    },

  /** Fetches and stores the signed-in member's profile. Resolves with undefined if the session has ended. */
  fetchMyProfile:
    (_oauthId?: string): Thunk<Promise<UserResponseObject | undefined>> =>
    (dispatch, getState) =>
      withErrorHandling('getMyUserInfo', async () => {
        /** Changes whenever the member updates the profile, or blocks or hides another member. */
        const getProfileVersion = () => {
          const { blockedUserIds, hiddenUserIds } = getState().user;
          return [updateCount, blockedUserIds.length, hiddenUserIds.length].join();
        };
        const versionBefore = getProfileVersion();
        const userBefore = getState().user;
        let response = await getMyUserInfo(appName());
        // A change while the request was pending may be missing in the response.
        if (versionBefore !== getProfileVersion()) response = await getMyUserInfo(appName());
        const member = {
          ...convertToUserResponseObject(response, true, appName()),
          ...getChangedSettings(userBefore, getState().user),
        };
        await dispatch(setUserQuorvaneProfile(member));
        if (response.adsEnabled != null) await dispatch(setShowAds(response.adsEnabled));
        return member;
      }),

  /** Fetches the signed-in member's profile and merges it into a copy of their record. Doesn't change the store. */
  fetchMyRecord: (): Thunk<Promise<UserState | undefined>> => (_dispatch, getState) =>
    withErrorHandling('getMyUserInfo', async () => {
      const profile = convertToUserResponseObject(await getMyUserInfo(appName()), true, appName());
      const { user } = getState();
      return mergeProfile(convertQuorvaneUserData(profile, user.auth), user);
    }),

  /** Fetches another member's profile. Resolves with an empty object if the back end doesn't know the ID. */
  fetchUserProfile:
    (userId: string): Thunk<Promise<Partial<MemberProfile> | undefined>> =>
    (dispatch, getState) =>
      withErrorHandling('getUserProfile', async () => {
        const response = await getUserProfile(userId, appName());
        if (!response || Object.keys(response).length === 0) return {};
        const profile = convertQuorvaneUserData(
          convertToUserResponseObject(response, false, appName()),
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
