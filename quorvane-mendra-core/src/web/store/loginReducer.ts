import { createReducer, withSlice } from './actions';
import { getInitialState } from './state';

/** Who is signed in, and a registration in progress. */
export const loginReducer = createReducer({
  LOGIN: (state, { userId, userAccount, userProfile }) =>
    withSlice(withSlice(state, 'globalState', { loggedIn: true }), 'userState', {
      userId,
      userAccount,
      userProfile,
    }),
  // The id stays. Nothing else of the member reaches the next one on the same page.
  LOGOUT: (state) => {
    const { threadState, notificationState, registrationState } = getInitialState();
    const without = { ...state, threadState, notificationState, registrationState };
    const { loggedIn, lastContentPath } = state.globalState;
    // A visitor whose sign-in was refused still wants to get there.
    const gone = { loggedIn: false, lastContentPath: loggedIn ? null : lastContentPath };
    return withSlice(
      withSlice(withSlice(without, 'globalState', gone), 'userState', {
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
