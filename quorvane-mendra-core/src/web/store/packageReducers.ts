import { appReducer } from './appReducer';
import { chatGroupReducer } from './chatGroupReducer';
import { feedReducer } from './feedReducer';
import { loginReducer } from './loginReducer';
import { notificationReducer } from './notificationReducer';
import { threadReducer } from './threadReducer';
import { userReducer } from './userReducer';
import { userTestimonialReducer } from './userTestimonialReducer';

/** All that a host registers. Each keeps its part of the state. */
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
