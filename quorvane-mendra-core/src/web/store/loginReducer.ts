import { createReducer, withSlice } from './actions';
import { getInitialState, getMemberId } from './state';

/** Handles the session, and the data of a registration in progress. */
export const loginReducer = createReducer({
  LOGIN: (state, { userId, userAccount, userProfile }) =>
    withSlice(withSlice(state, 'globalState', { loggedIn: true }), 'userState', {
      userId,
      userAccount,
      userProfile,
    }),
  // Removes the member's data, so that the next member on this page can't see it. The user id stays, see `getMemberId`. Feeds
  // and groups are replaced by other actions, see `clearAllFeeds` and `loadChatGroups`.
  LOGOUT: (state) => {
    const { threadState, notificationState, registrationState } = getInitialState();
    // Visitors also get here, after a rejected sign-in. They keep the open thread with its draft, the registration form, and
    // the path that they want to open.
    const clearedState = {
      ...state,
      notificationState,
      ...(getMemberId(state) && { threadState, registrationState }),
    };
    const { loggedIn, lastContentPath } = state.globalState;
    const globalFields = { loggedIn: false, lastContentPath: loggedIn ? null : lastContentPath };
    return withSlice(
      withSlice(withSlice(clearedState, 'globalState', globalFields), 'userState', {
        userAccount: {},
        userProfile: {},
      }),
      'chatGroupState',
      { selectedChatGroup: null },
    );
  },
  SAVE_REGISTRATION_DATA: (state, { oauthType, username, country, email, idToken, age }) =>
    withSlice(state, 'registrationState', { oauthType, username, country, email, idToken, age }),
});
