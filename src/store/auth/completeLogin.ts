import {
  convertToUserResponseObject,
  getPlatform,
  type BaseData,
  type SignedInUser,
  type SignInTokens,
} from 'quorvane-mendra-core';
import { appName } from '../creators';
import type { Thunk } from '../types';
import { recordCreators } from '../user/creators/recordCreators';
import { withStoredLists } from '../user/loginData';
import type { UserFields } from '../user/types';

const { setLoginData, setShowAds, setUserProfile, setUserQuorvaneProfile } = recordCreators;

/** Response to a sign-in. It may include option lists. */
export type LoginResponse = SignedInUser & Partial<BaseData>;

export const saveTokens =
  (tokens: SignInTokens): Thunk<Promise<void>> =>
  () =>
    getPlatform().setCoreTokenData({
      accessToken: tokens.accessToken,
      accessTokenExpirationTime: tokens.accessTokenExpirationTime,
      refreshToken: tokens.refreshToken,
      refreshTokenExpirationTime: tokens.refreshTokenExpirationTime,
    });

/** Stores the option lists that the response includes, and keeps the others. */
export const saveOptionLists =
  (baseData: Partial<BaseData>): Thunk<Promise<void>> =>
  (dispatch, getState) =>
    dispatch(setLoginData(withStoredLists(baseData, getState().user.auth)));

/** Stores the response to a successful sign-in. The member's screens only open when `setUserLoggedIn` is called afterwards. */
export const completeLogin =
  (loginResponse: LoginResponse, identity: UserFields): Thunk<Promise<void>> =>
  async (dispatch) => {
    await dispatch(saveTokens(loginResponse));
    await dispatch(saveOptionLists(loginResponse));
    await dispatch(setUserProfile({ ...identity, accessToken: loginResponse.accessToken }));
    const member = convertToUserResponseObject(loginResponse, true, appName());
    await dispatch(setUserQuorvaneProfile(member));
    if (loginResponse.adsEnabled != null) await dispatch(setShowAds(loginResponse.adsEnabled));
  };
