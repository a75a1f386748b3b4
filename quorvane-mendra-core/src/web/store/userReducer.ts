/*
 * Applies the member's account, profile and photo changes to `userState`. Handlers copy the old
 * values and lay the new ones over them, without mutating the state. When there is nothing to
 * apply, such as a failed hide, they return the same state object.
 */
import { createReducer, withSlice } from './actions';
import type { PackageState, StoredAccount } from './state';

/**
 * Merges one level deep, so callers must merge nested objects such as `settings` themselves.
 */
const withAccount = (state: PackageState, fields: StoredAccount): PackageState =>
  withSlice(state, 'userState', { userAccount: { ...state.userState.userAccount, ...fields } });

/** Handles the member's own account and profile. */
export const userReducer = createReducer({
  // Settings are merged separately: `{ a: 1 }` over a stored `{ a: 0, b: 2 }` gives `{ a: 1, b: 2
  // }` and doesn't lose `b`.
  EDIT_ACCOUNT: (state, { userAccount }) =>
    withAccount(state, {
      ...userAccount,
      settings: { ...state.userState.userAccount?.settings, ...userAccount.settings },
    }),
  EDIT_PROFILE: (state, { userProfile }) =>
    withSlice(state, 'userState', {
      userProfile: { ...state.userState.userProfile, ...userProfile },
    }),
  EDIT_PROFILE_PHOTO: (state, { profilePhoto }) => {
    const { userProfile } = state.userState;
    // With photos [A, B], a new photo C gives [C, B]. With none, it gives [C].
    const [, ...others] = userProfile?.profilePhotos ?? []; // the first photo is the current one
    return withSlice(state, 'userState', {
      userProfile: { ...userProfile, profilePhotos: [profilePhoto, ...others] },
    });
  },
  HIDE_USER_POSTS: (state, { success, userId }) => {
    const hiddenUserIds = state.userState.userAccount?.hiddenUserIds ?? [];
    return success ? withAccount(state, { hiddenUserIds: [...hiddenUserIds, userId] }) : state;
  },
  UNHIDE_USER_POSTS: (state, { success, userId }) => {
    const hiddenUserIds = state.userState.userAccount?.hiddenUserIds;
    return success && hiddenUserIds
      ? withAccount(state, { hiddenUserIds: hiddenUserIds.filter((id) => id !== userId) })
      : state;
  },
  REPORT_USER: (state, { postId }) => {
    const reportStatus = state.userState.userAccount?.reportStatus;
    const reportedPosts = [...(reportStatus?.reportedPosts ?? []), postId];
    return withAccount(state, { reportStatus: { ...reportStatus, reportedPosts } });
  },
  VERIFY_USER: (state, { role }) => (role ? withAccount(state, { role }) : state),
});
