import type { Middleware } from 'redux';
import type { Action } from './actionTypes';
import type { ChatState } from './chat/types';
import type { CommunityState } from './community/types';
import type { DiscoverState } from './discover/types';
import type { UserState } from './user/types';
import type { UtilState } from './util/types';

/** Everything that more than one screen shares. */
export interface StoreState {
  newsletterOptIn: null;
  auth: Record<string, never>;
  user: UserState;
  chat: ChatState;
  discover: DiscoverState;
  util: UtilState;
  community: CommunityState;
}

/** The slices as they were read back from the device: an older version may have saved fewer fields. */
export type SavedState = { [Slice in keyof StoreState]?: Partial<StoreState[Slice]> };

/** Work that the store runs when it is dispatched; its result goes back to the caller. */
export type Deferred<Result> = (dispatch: Dispatch, getState: () => StoreState) => Result;

export interface Dispatch {
  <Result>(work: Deferred<Result>): Result;
  <Sent extends Action>(action: Sent): Sent;
}

export type DeferredMiddleware = Middleware<
  <Result>(work: Deferred<Result>) => Result,
  StoreState,
  Dispatch
>;
