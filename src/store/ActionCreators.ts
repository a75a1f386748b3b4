import { authActionCreators } from './auth/authActionCreators';
import { chatActionCreators } from './chat/chatActionCreators';
import { communityActionCreators } from './community/communityActionCreators';
import { discoverActionCreators } from './discover/discoverActionCreators';
import { userActionCreators } from './user/userActionCreators';
import { utilActionCreators } from './util/utilActionCreators';

/**
 * All action creators. Components get them from `useActions()`. Whether one sends a request can't be told from a "set" or "update" in
 * its name: `setUserProfile` only changes the store, `updateUserProfile` only the back end.
 */
export const ActionCreators = {
  ...userActionCreators,
  ...authActionCreators,
  ...chatActionCreators,
  ...discoverActionCreators,
  ...utilActionCreators,
  ...communityActionCreators,
};
