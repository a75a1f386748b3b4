import { createReducer, withSlice } from './actions';

/** Handles the global UI state, and the member data that was restored from storage. */
export const appReducer = createReducer({
  LOAD_FEATURE_FLAGS: (state, { featureFlagsConfig }) =>
    withSlice(state, 'globalState', { featureFlagsConfig }),
  // Data that is already in the state is newer than the stored data.
  LOAD_USER_DATA: (state, { userId, userAccount, userProfile, chatGroups }) => {
    const { userState, chatGroupState } = state;
    const withUser = withSlice(state, 'userState', {
      userAccount: userState.userAccount ?? userAccount ?? null,
      userProfile: userState.userProfile ?? userProfile ?? null,
      userId: userState.userId ?? userId ?? null,
    });
    const isEmpty = chatGroupState.chatGroups.length === 0;
    return withSlice(withUser, 'chatGroupState', isEmpty && chatGroups ? { chatGroups } : {});
  },
  BLOCK_USER: (state, { userId }) => {
    const { userAccount } = state.userState;
    const existing = userAccount?.blockStatus ?? {
      blockedMe: [],
      blockedByMe: [],
      numBlockedMe: 0,
    };
    const blockedByMe = existing.blockedByMe ?? []; // in spite of its type, the back end can omit it
    const blockStatus = {
      ...existing,
      blockedByMe: [...blockedByMe, userId],
      numBlockedByMe: (existing.numBlockedByMe ?? blockedByMe.length) + 1,
    };
    return withSlice(state, 'userState', { userAccount: { ...userAccount, blockStatus } });
  },
  INIT: (state, { userId, userAccount, userProfile, isLoggedIn, chatGroups }) =>
    withSlice(
      withSlice(
        withSlice(state, 'userState', { userId, userAccount, userProfile }),
        'globalState',
        { loggedIn: isLoggedIn },
      ),
      'chatGroupState',
      { chatGroups },
    ),
  // The path is the page to open after the sign-in.
  SAVE_FROM_PATH: (state, { path }) => withSlice(state, 'globalState', { lastContentPath: path }),
  SET_HIDE_HEADER: (state, { hideHeader }) => withSlice(state, 'globalState', { hideHeader }),
  VERIFYING_TOKEN: (state, { checking }) =>
    withSlice(state, 'globalState', { checkToken: checking }),
  SET_LOADING: (state, { loading }) => withSlice(state, 'globalState', { loading }),
  SET_TOAST: (state, { type: _, ...toast }) => withSlice(state, 'globalState', { toast }),
  SET_ERROR_MODAL: (state, { title, message, buttonString }) => {
    const isSet = title || message || buttonString;
    const errorModal = isSet ? { title, message, buttonString } : null;
    return withSlice(state, 'globalState', { errorModal });
  },
});
