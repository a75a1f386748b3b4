import { appReducer } from './appReducer';
import { chatGroupReducer } from './chatGroupReducer';
import { feedReducer } from './feedReducer';
import { loginReducer } from './loginReducer';
import { notificationReducer } from './notificationReducer';
import { threadReducer } from './threadReducer';
import { userReducer } from './userReducer';
import { userTestimonialReducer } from './userTestimonialReducer';

/** All reducers of the package. The web front end must register each of them with `packageStore.addReducer`. */
export const packageReducers = {
  appReducer,
  chatGroupReducer,
  feedReducer,
  loginReducer,
  notificationReducer,
  threadReducer,
  userReducer,
  userTestimonialReducer,
};
