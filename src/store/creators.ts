import { QVConfig } from '@/config/QVConfig';
import type { Action } from './actionTypes';
import type { Thunk } from './types';

/** Lets callers await an action: wraps it in a thunk that dispatches it and returns a resolved promise. */
export const awaitableAction =
  (action: Action): Thunk<Promise<void>> =>
  async (dispatch) => {
    dispatch(action);
  };

/** Identifies this edition of the app in requests to the back end. */
export const appName = (): string => QVConfig.get('appName');
