import { QVConfig } from '@/config/QVConfig';
import type { Action } from './actionTypes';
import type { Deferred } from './types';

/** Dispatches the action; the caller gets a promise that is already resolved. */
export const setter =
  (action: Action): Deferred<Promise<void>> =>
  async (dispatch) => {
    dispatch(action);
  };

/** The app code, sent with every call of the back end. */
export const appName = (): string => QVConfig.get('appName');
