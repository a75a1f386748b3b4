import { setWebStore } from '../../platform';
import { loadRegisteredData } from './appActions';
import { loadFeed } from './feedActions';
import { logout } from './loginActions';
import { packageStore } from './packageStore';

export * from './actionType';
export type * from './actions';
export * from './appActions';
export * from './appReducer';
export * from './chatGroupActions';
export * from './chatGroupReducer';
export {
  addCommentToFeedPost,
  addCommentToGroupPost,
  addItemToFeed,
  addItemToGroup,
  addSecondLevelCommentToFeedPost,
  addSecondLevelCommentToGroupPost,
  clearAllFeeds,
  editGroupMessageInStream,
  editItemInGroup,
  editPostInHomeFeed,
  loadFeed,
  loadGroupFeed,
  removeFeedReactionFromStreamAction,
  removeReactionFromStreamAction,
  sendFeedReactionToStreamAction,
  sendGroupMessageToStream,
  sendReactionToStreamAction,
  setForumFeedSort,
  setHomeFeedSort,
} from './feedActions';
export { blockHelper, feedReducer } from './feedReducer';
export {
  canRegisterEmailAddressAction,
  canRegisterUsernameAction,
  checkUserCredentials,
  getLoginAction,
  getSaveRegistrationDataAction,
  loginUser,
  logout,
  passkeyRegisterFinishAction,
  passkeyRegisterFinishAndLoginAction,
  passkeySignInFinishAction,
  registerUserAction,
  requestResetPasswordEmailAction,
  resetPasswordAction,
  setLoggedInCookie,
} from './loginActions';
export * from './loginReducer';
export * from './notificationActions';
export * from './notificationReducer';
export * from './packageReducers';
export * from './packageStore';
export * from './pinActions';
export type * from './state';
export * from './threadActions';
export * from './threadReducer';
export * from './userActions';
export * from './userReducer';
export * from './userTestimonialReducer';
export * from './visitorActions';

// Makes the store available to the request layer and to session checks.
setWebStore({
  dispatch: (action) =>
    packageStore.dispatch(action as Parameters<typeof packageStore.dispatch>[0]),
  getCurrentState: packageStore.getCurrentState,
  loadRegisteredData,
  logout,
  loadFeed,
});
