import type { Action } from '../actionTypes';
import { awaitableAction } from '../creators';
import type { ProfileEdits, UserState } from '../user/types';
import type { FeedSort, MatchStatus, WhatsNewPopup } from './types';

export const utilActionCreators = {
  /** Only called with "", to clear the link: nothing in this app sets one. */
  setInitialDeepLink: (data: string): Action => ({ type: 'SET_INITIAL_DEEP_LINK', data }),
  /** Not called by this app, but kept for its sister apps, which share this code. */
  setInitialPushNotification: (data: object | null): Action => ({
    type: 'SET_INITIAL_PUSH_NOTIFICATION',
    data,
  }),
  setForumFeedSort: (data: FeedSort): Action => ({ type: 'SET_FORUM_FEED_SORT', data }),
  setHomeFeedSort: (data: FeedSort): Action => ({ type: 'SET_HOME_FEED_SORT', data }),

  /** Removes all unsaved answers of questionnaires. */
  clearTemporaryMoreInfo: () => awaitableAction({ type: 'CLEAR_TMP_MORE_INFO' }),
  /** Adds unsaved answers of a questionnaire. */
  setTemporaryMoreInfo: (data: ProfileEdits) =>
    awaitableAction({ type: 'SET_TMP_MORE_INFO', data }),
  /** Like `setTemporaryMoreInfo`, for the question about symptoms. */
  setTemporarySymptoms: (data: Pick<UserState, 'selectedSymptoms'>) =>
    awaitableAction({ type: 'SET_TMP_SYMPTOMS', data }),
  /** Adds unsaved changes of the profile editor. */
  setProfileEdits: (data: ProfileEdits) => awaitableAction({ type: 'SET_PROFILE_EDITS', data }),
  /** Removes answers and changes that were saved or discarded. */
  forgetEdits: (data: ProfileEdits) => awaitableAction({ type: 'FORGET_EDITS', data }),
  /** Counts a page change. The ad tracking prompt appears after a certain number of them. */
  incrementAdTrackingModalCounter: () =>
    awaitableAction({ type: 'INCREMENT_AD_TRACKING_MODAL_COUNTER' }),
  setAdTrackingModalSeen: () => awaitableAction({ type: 'SET_AD_TRACKING_SEEN' }),
  /** Stores a sponsor whose messages the member has hidden. Ad requests exclude it. */
  addAdExclusionValue: (data: string) => awaitableAction({ type: 'ADD_AD_EXCLUSION_VALUE', data }),
  /** Shows or hides the forums tab's badge for new posts. */
  setShowGroupsBadge: (data: boolean) => awaitableAction({ type: 'SET_SHOW_GROUPS_BADGE', data }),
  /** True from the sign-up until the groups are first loaded. */
  setIsFirstTimeRegisteredUser: (data: boolean) =>
    awaitableAction({ type: 'SET_IS_FIRST_TIME_REGISTERED_USER', data }),
  setWhatsNewPopupSeen: (data: WhatsNewPopup) =>
    awaitableAction({ type: 'SET_WHATS_NEW_POPUP_SEEN', data }),
  /** Stores whether the member gets daily matches, as last reported to analytics. */
  setMatchStatus: (data: MatchStatus) => awaitableAction({ type: 'SET_MATCH_STATUS', data }),
  setPersonalizedFeedSetting: (data: boolean) =>
    awaitableAction({ type: 'SET_PERSONALIZED_FEED_SETTING', data }),
};
