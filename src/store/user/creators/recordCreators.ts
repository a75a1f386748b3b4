import type { BaseData, TokenData, UserResponseObject } from 'quorvane-mendra-core';
import { deviceStore } from '@/platform/stores/deviceStore';
import { constants } from '@/resources/constants';
import type { Action } from '../../actionTypes';
import { awaitableAction } from '../../creators';
import { logFailure } from '../../failures';
import type { Thunk } from '../../types';
import type { SettingName } from '../settings';
import type {
  BasicProfile,
  Diagnosis,
  EmailAndPassword,
  IcebreakerQuestion,
  SocialProfile,
  UserFields,
  UserSettings,
  UserState,
} from '../types';

/** Action creators that only change the signed-in member's record. They send no requests. */
export const recordCreators = {
  /** Marks the member as signed in, which opens their screens. */
  setUserLoggedIn(): Action {
    deviceStore
      .setItem(constants.USER_IS_LOGGED_IN, 'true')
      .catch((failure: unknown) => logFailure('setUserLoggedIn', failure));
    return { type: 'SET_USER_LOGGED_IN' };
  },
  /** Stores whether the app has restored the session at start-up, without a sign-in by the member. */
  setUserAutoLoggedIn: (data: boolean): Action => ({ type: 'SET_AUTO_LOGGED_IN', data }),
  setOauthProvider: (data: string) => awaitableAction({ type: 'SET_OAUTH_PROVIDER', data }),
  toggleNewsletterOptIn: (): Action => ({ type: 'TOGGLE_NEWSLETTER_OPT_IN' }),

  /** Stores the back end's option lists as `user.auth`. */
  setLoginData: (data: Partial<BaseData>) => awaitableAction({ type: 'SET_LOGIN_DATA', data }),
  setShowAds: (data: boolean) => awaitableAction({ type: 'SET_SHOW_ADS', data }),

  /** Merges any fields into the member's record. */
  setUserProfile: (data: UserFields) => awaitableAction({ type: 'SET_USER_PROFILE', data }),
  /** Converts the member's profile as received from the back end, and merges it into their record. */
  setUserQuorvaneProfile:
    (data: UserResponseObject): Thunk<Promise<void>> =>
    async (dispatch, getState) => {
      const { user, util } = getState();
      dispatch({
        type: 'SET_USER_QV_PROFILE',
        data,
        matchStatus: util.matchStatus,
        hasPushPermission: user.settings.osPushPermissions,
      });
    },
  setUserEmailAndPassword: (data: EmailAndPassword): Action => ({
    type: 'SET_USER_EMAIL_AND_PASSWORD',
    data,
  }),
  /** Only stores the id and email address of the Facebook account. */
  setUserFacebookProfile: (data: SocialProfile): Action => ({
    type: 'SET_USER_FACEBOOK_PROFILE',
    data,
  }),
  /** Only stores the id and email address of the Google account. */
  setUserGoogleProfile: (data: SocialProfile): Action => ({
    type: 'SET_USER_GOOGLE_PROFILE',
    data,
  }),
  setUserBasicProfile: (data: BasicProfile): Action => ({ type: 'SET_USER_BASIC_PROFILE', data }),
  setUserDiagnosis: (data: Diagnosis): Action => ({ type: 'SET_USER_DIAGNOSIS', data }),
  /** Only clears medications, topics and personality type. Not called by this app, whose `logout` resets the whole store. */
  resetUserData: () => awaitableAction({ type: 'RESET_USER_DATA' }),
  setUserMedications: (data: Pick<UserState, 'selectedMedications'>) =>
    awaitableAction({ type: 'SET_USER_MEDICATIONS', data }),
  setUserSymptoms: (data: Pick<UserState, 'selectedSymptoms'>) =>
    awaitableAction({ type: 'SET_USER_SYMPTOMS', data }),
  /** Stores the question that the member has chosen for their profile. */
  setIcebreakerQuestion: (data: IcebreakerQuestion) =>
    awaitableAction({ type: 'SET_USER_ICEBREAKER_QUESTION', data }),
  /** Kept for sister apps, which share this code: no reducer of this app handles the action. */
  setMutualInterests: (data: unknown[]): Action => ({ type: 'SET_USER_MUTUAL_INTERESTS', data }),
  /** Does the same as `setUserProfile`. Not called by this app, but kept for its sister apps. */
  setUserMoreInfo: (data: UserFields) => awaitableAction({ type: 'SET_USER_MORE_INFO', data }),
  /** Shows or hides the profile's button for the "more info" questionnaire. */
  setShowMoreInfoButton: (data: boolean): Action => ({ type: 'SET_SHOW_MORE_INFO_BUTTON', data }),

  /** Merges any number of settings. */
  setUserSettings: (data: Partial<UserSettings>) =>
    awaitableAction({ type: 'SET_USER_SETTINGS', data }),
  /** Only changes the store. `updateUserSetting` also saves the value at the back end. */
  setUserSetting: (setting: SettingName, value: boolean) =>
    awaitableAction({ type: 'UPDATE_USER_SETTING', data: { setting, value } }),

  /** Stores this device's push token. */
  setUserDeviceToken: (data: string) => awaitableAction({ type: 'SET_USER_DEVICE_TOKEN', data }),
  /** Stores the token for the legacy service, and uses it for the core service as well. */
  setUserAccessToken: (data: string) => awaitableAction({ type: 'SET_USER_ACCESS_TOKEN', data }),
  /** Stores the tokens for the core service, with their expiration times. */
  setUserCoreTokenData: (data: TokenData) =>
    awaitableAction({ type: 'SET_USER_CORE_TOKEN_DATA', data }),
  /** Stores the token for the chat service. */
  setSendbirdToken: (data: string) => awaitableAction({ type: 'SET_USER_SENDBIRD_TOKEN', data }),

  addRecentSearch: (search: string) => awaitableAction({ type: 'ADD_RECENT_SEARCH', search }),
  clearRecentSearches: () => awaitableAction({ type: 'CLEAR_RECENT_SEARCHES' }),
};
