/*
 * Keeps app-wide flags, the sorting of the feeds and the member's unsaved edits. The edits lie in
 * two groups, `moreInfo` and `profileEdits`; writing a field to one through SET_TMP_MORE_INFO or
 * SET_PROFILE_EDITS takes it out of the other. FORGET_EDITS later clears both of what was saved or
 * discarded. The small filters above the reducer decide which fields stay.
 */
import { createReducer } from '../createReducer';
import { orderedAnswers } from '../user/orderedAnswers';
import type { ProfileEdits } from '../user/types';
import type { UtilState } from './types';

const initialState: UtilState = {
  adTrackingModalCounter: 0,
  hasSeenAdTrackingModal: false,
  deeplink: '',
  showGroupsBadge: false,
  pushNotification: null,
  adExclusionValues: [],
  isFirstTimeRegisteredUser: false,
  whatsNewPopupSeen: { communityMatching: false, groups: false, podcasts: false },
  matchStatus: null,
  personalizedFeed: true,
  homeFeedSort: 'new',
  forumFeedSort: 'new',
};

type Edit = [field: string, value: unknown];

/**
 * Returns a new object and leaves `edits` untouched. Missing edits count as none, so the result is
 * then {}.
 */
const filterEdits = (
  edits: ProfileEdits | undefined,
  shouldKeep: (edit: Edit) => boolean,
): ProfileEdits => Object.fromEntries(Object.entries(edits ?? {}).filter(shouldKeep));

/**
 * Only the presence of the field counts: a newer edit whose value is undefined still displaces the
 * older one.
 */
const isNotIn =
  (newer: object) =>
  ([field]: Edit) =>
    !(field in newer);

/**
 * Compares with `!==`, so a list or object counts as the same only if it's the same instance; an
 * equal copy stays as an unsaved edit. Example: if "A" was sent and the member has since typed
 * "B", "B" stays.
 */
const differsFrom =
  (saved: Record<string, unknown>) =>
  ([field, value]: Edit) =>
    saved[field] !== value;

export const utilReducer = createReducer(initialState, {
  // `state` already contains the saved slice. Both feeds always start sorted by newest posts.
  'persist/REHYDRATE': (state): UtilState => ({
    ...state,
    homeFeedSort: 'new',
    forumFeedSort: 'new',
  }),
  INCREMENT_AD_TRACKING_MODAL_COUNTER: (state) => ({
    ...state,
    adTrackingModalCounter: state.adTrackingModalCounter + 1,
  }),
  SET_AD_TRACKING_SEEN: (state) => ({ ...state, hasSeenAdTrackingModal: true }),
  SET_INITIAL_DEEP_LINK: (state, { data }) => ({ ...state, deeplink: data }),
  SET_INITIAL_PUSH_NOTIFICATION: (state, { data }) => ({ ...state, pushNotification: data }),
  // Empties only the questionnaire's answers; `profileEdits` stays.
  CLEAR_TMP_MORE_INFO: (state) => ({ ...state, moreInfo: {} }),
  SET_SHOW_GROUPS_BADGE: (state, { data }) => ({ ...state, showGroupsBadge: data }),
  // An unsaved answer is either in `moreInfo` or in `profileEdits`. An outdated copy in the other would overwrite it later.
  SET_TMP_MORE_INFO: (state, { data }) => ({
    ...state,
    moreInfo: { ...state.moreInfo, ...data },
    profileEdits: filterEdits(state.profileEdits, isNotIn(data)),
  }),
  SET_PROFILE_EDITS: (state, { data }) => ({
    ...state,
    profileEdits: { ...state.profileEdits, ...data },
    moreInfo: filterEdits(state.moreInfo, isNotIn(data)),
  }),
  // Removes edits that were saved or discarded, but keeps those that have changed since.
  FORGET_EDITS: (state, { data }) => ({
    ...state,
    profileEdits: filterEdits(state.profileEdits, differsFrom(data)),
    moreInfo: filterEdits(state.moreInfo, differsFrom(data)),
  }),
  // Stores the same pair of fields as SET_USER_SYMPTOMS does for the member's record, so the
  // unsaved answers have the same form.
  SET_TMP_SYMPTOMS: (state, { data }) => {
    const [selectedSymptoms, symptoms] = orderedAnswers(data.selectedSymptoms);
    return { ...state, moreInfo: { ...state.moreInfo, selectedSymptoms, symptoms } };
  },
  // The Set makes hiding the same sponsor twice harmless: the value stays in the list once.
  ADD_AD_EXCLUSION_VALUE: (state, { data }) => ({
    ...state,
    adExclusionValues: [...new Set([...state.adExclusionValues, data])],
  }),
  SET_WHATS_NEW_POPUP_SEEN: (state, { data }) => ({
    ...state,
    whatsNewPopupSeen: { ...state.whatsNewPopupSeen, [data]: true },
  }),
  SET_IS_FIRST_TIME_REGISTERED_USER: (state, { data }) => ({
    ...state,
    isFirstTimeRegisteredUser: data,
  }),
  SET_MATCH_STATUS: (state, { data }) => ({ ...state, matchStatus: data }),
  SET_PERSONALIZED_FEED_SETTING: (state, { data }) => ({ ...state, personalizedFeed: data }),
  SET_FORUM_FEED_SORT: (state, { data }) => ({ ...state, forumFeedSort: data }),
  SET_HOME_FEED_SORT: (state, { data }) => ({ ...state, homeFeedSort: data }),
});
