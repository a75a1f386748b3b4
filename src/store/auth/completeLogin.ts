import {
  convertToUserResponseObject,
  getPlatform,
  type BaseData,
  type SignedInUser,
  type SignInTokens,
} from 'quorvane-mendra-core';
import { appName } from '../creators';
import type { Deferred } from '../types';
import { recordCreators } from '../user/creators/recordCreators';
import { withStoredLists } from '../user/loginData';
import type { UserFields } from '../user/types';

const { setLoginData, setShowAds, setUserProfile, setUserQuorvaneProfile } = recordCreators;

/** A sign-in may bring the option lists along. */
export type LoginReply = SignedInUser & Partial<BaseData>;

export const keepTokens =
  (tokens: SignInTokens): Deferred<Promise<void>> =>
  () =>
    getPlatform().setCoreTokenData({
      accessToken: tokens.accessToken,
      accessTokenExpirationTime: tokens.accessTokenExpirationTime,
      refreshToken: tokens.refreshToken,
      refreshTokenExpirationTime: tokens.refreshTokenExpirationTime,
    });

/** Stores the lists that the reply has; all others stay. */
export const takeOverLists =
  (reply: Partial<BaseData>): Deferred<Promise<void>> =>
  (dispatch, getState) =>
    dispatch(setLoginData(withStoredLists(reply, getState().user.auth)));

/** What every sign-in leaves in the store. The member counts as logged in only once the chat is connected. */
export const completeLogin =
  (reply: LoginReply, identity: UserFields): Deferred<Promise<void>> =>
  async (dispatch) => {
    await dispatch(keepTokens(reply));
    await dispatch(takeOverLists(reply));
    await dispatch(setUserProfile({ ...identity, accessToken: reply.accessToken }));
    const member = convertToUserResponseObject(reply, true, appName());
    await dispatch(setUserQuorvaneProfile(member));
    if (reply.adsEnabled != null) await dispatch(setShowAds(reply.adsEnabled));
  };
