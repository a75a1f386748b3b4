import { createReducer, withSlice } from './actions';
import type { PackageState, StoredAccount } from './state';

const withAccount = (state: PackageState, fields: StoredAccount): PackageState =>
  withSlice(state, 'userState', { userAccount: { ...state.userState.userAccount, ...fields } });

/** The member's own account and profile. */
export const userReducer = createReducer({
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
    const [, ...others] = userProfile?.profilePhotos ?? [];
    return withSlice(state, 'userState', {
      userProfile: { ...userProfile, profilePhotos: [profilePhoto, ...others] },
    });
  },
  HIDE_USER_POSTS: (state, { success, userId }) => {
    const known = state.userState.userAccount?.hiddenUserIds ?? [];
    return success ? withAccount(state, { hiddenUserIds: [...known, userId] }) : state;
  },
  UNHIDE_USER_POSTS: (state, { success, userId }) => {
    const hidden = state.userState.userAccount?.hiddenUserIds;
    return success && hidden
      ? withAccount(state, { hiddenUserIds: hidden.filter((id) => id !== userId) })
      : state;
  },
  REPORT_USER: (state, { postId }) => {
    const known = state.userState.userAccount?.reportStatus;
    const reportedPosts = [...(known?.reportedPosts ?? []), postId];
    return withAccount(state, { reportStatus: { ...known, reportedPosts } });
  },
  VERIFY_USER: (state, { role }) => (role ? withAccount(state, { role }) : state),
});
