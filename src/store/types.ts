import type { ThunkDispatch, ThunkMiddleware } from '@reduxjs/toolkit';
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

export type Dispatch = ThunkDispatch<StoreState, undefined, Action>;
export type DeferredMiddleware = ThunkMiddleware<StoreState, Action>;

/** Work that the store runs when it is dispatched; its result goes back to the caller. */
export type Deferred<Result> = (dispatch: Dispatch, getState: () => StoreState) => Result;
