import type { Middleware } from 'redux';
import type { Action } from './actionTypes';
import type { ChatState } from './chat/types';
import type { CommunityState } from './community/types';
import type { DiscoverState } from './discover/types';
import type { UserState } from './user/types';
import type { UtilState } from './util/types';

/** State shared by several screens. */
export interface StoreState {
  newsletterOptIn: null; // unused: the member's choice is `user.enableSubscriptionLetter`
  auth: Record<string, never>; // unused: tokens and option lists are in `user`
  user: UserState;
  chat: ChatState;
  discover: DiscoverState;
  util: UtilState;
  community: CommunityState;
}

/** The slices as read from the device. An older app version may have saved fewer fields. */
export type SavedState = { [Slice in keyof StoreState]?: Partial<StoreState[Slice]> };

/** A function that the store runs when it is dispatched. `dispatch` returns its result. */
export type Thunk<Result> = (dispatch: Dispatch, getState: () => StoreState) => Result;

export interface Dispatch {
  <Result>(thunk: Thunk<Result>): Result;
  <DispatchedAction extends Action>(action: DispatchedAction): DispatchedAction;
}

export type ThunkMiddleware = Middleware<
  <Result>(thunk: Thunk<Result>) => Result,
  StoreState,
  Dispatch
>;
