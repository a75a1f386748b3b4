import { authActionCreators } from './auth/authActionCreators';
import { chatActionCreators } from './chat/chatActionCreators';
import { communityActionCreators } from './community/communityActionCreators';
import { discoverActionCreators } from './discover/discoverActionCreators';
import { userActionCreators } from './user/userActionCreators';
import { utilActionCreators } from './util/utilActionCreators';

export const ActionCreators = {
  ...userActionCreators,
  ...authActionCreators,
  ...chatActionCreators,
  ...discoverActionCreators,
  ...utilActionCreators,
  ...communityActionCreators,
};
