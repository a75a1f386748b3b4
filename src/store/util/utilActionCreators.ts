import type { Action } from '../actionTypes';
import { setter } from '../creators';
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

  clearTemporaryMoreInfo: () => setter({ type: 'CLEAR_TMP_MORE_INFO' }),
  setTemporaryMoreInfo: (data: ProfileEdits) => setter({ type: 'SET_TMP_MORE_INFO', data }),
  setTemporarySymptoms: (data: Pick<UserState, 'selectedSymptoms'>) =>
    setter({ type: 'SET_TMP_SYMPTOMS', data }),
  setProfileEdits: (data: ProfileEdits) => setter({ type: 'SET_PROFILE_EDITS', data }),
  forgetEdits: (data: ProfileEdits) => setter({ type: 'FORGET_EDITS', data }),
  incrementAdTrackingModalCounter: () => setter({ type: 'INCREMENT_AD_TRACKING_MODAL_COUNTER' }),
  setAdTrackingModalSeen: () => setter({ type: 'SET_AD_TRACKING_SEEN' }),
  addAdExclusionValue: (data: string) => setter({ type: 'ADD_AD_EXCLUSION_VALUE', data }),
  setShowGroupsBadge: (data: boolean) => setter({ type: 'SET_SHOW_GROUPS_BADGE', data }),
  setIsFirstTimeRegisteredUser: (data: boolean) =>
    setter({ type: 'SET_IS_FIRST_TIME_REGISTERED_USER', data }),
  setWhatsNewPopupSeen: (data: WhatsNewPopup) => setter({ type: 'SET_WHATS_NEW_POPUP_SEEN', data }),
  setMatchStatus: (data: MatchStatus) => setter({ type: 'SET_MATCH_STATUS', data }),
  setPersonalizedFeedSetting: (data: boolean) =>
    setter({ type: 'SET_PERSONALIZED_FEED_SETTING', data }),
};
