import type { Action } from '../actionTypes';
import { awaitableAction } from '../creators';
import type { ProfileEdits, UserState } from '../user/types';
import type { FeedSort, MatchStatus, WhatsNewPopup } from './types';

export const utilActionCreators = {
  setInitialDeepLink: (data: string): Action => ({ type: 'SET_INITIAL_DEEP_LINK', data }),
  setInitialPushNotification: (data: object | null): Action => ({
    type: 'SET_INITIAL_PUSH_NOTIFICATION',
    data,
  }),
  setForumFeedSort: (data: FeedSort): Action => ({ type: 'SET_FORUM_FEED_SORT', data }),
  setHomeFeedSort: (data: FeedSort): Action => ({ type: 'SET_HOME_FEED_SORT', data }),

  clearTemporaryMoreInfo: () => awaitableAction({ type: 'CLEAR_TMP_MORE_INFO' }),
  setTemporaryMoreInfo: (data: ProfileEdits) =>
    awaitableAction({ type: 'SET_TMP_MORE_INFO', data }),
  setTemporarySymptoms: (data: Pick<UserState, 'selectedSymptoms'>) =>
    awaitableAction({ type: 'SET_TMP_SYMPTOMS', data }),
  setProfileEdits: (data: ProfileEdits) => awaitableAction({ type: 'SET_PROFILE_EDITS', data }),
  forgetEdits: (data: ProfileEdits) => awaitableAction({ type: 'FORGET_EDITS', data }),
  incrementAdTrackingModalCounter: () =>
    awaitableAction({ type: 'INCREMENT_AD_TRACKING_MODAL_COUNTER' }),
  setAdTrackingModalSeen: () => awaitableAction({ type: 'SET_AD_TRACKING_SEEN' }),
  addAdExclusionValue: (data: string) => awaitableAction({ type: 'ADD_AD_EXCLUSION_VALUE', data }),
  setShowGroupsBadge: (data: boolean) => awaitableAction({ type: 'SET_SHOW_GROUPS_BADGE', data }),
  setIsFirstTimeRegisteredUser: (data: boolean) =>
    awaitableAction({ type: 'SET_IS_FIRST_TIME_REGISTERED_USER', data }),
  setWhatsNewPopupSeen: (data: WhatsNewPopup) =>
    awaitableAction({ type: 'SET_WHATS_NEW_POPUP_SEEN', data }),
  setMatchStatus: (data: MatchStatus) => awaitableAction({ type: 'SET_MATCH_STATUS', data }),
  setPersonalizedFeedSetting: (data: boolean) =>
    awaitableAction({ type: 'SET_PERSONALIZED_FEED_SETTING', data }),
};
