import { combineReducers } from 'redux';
import { isObject } from '@/resources/mergeDeep';
import { actionTypes, type Action } from './actionTypes';
import { chat } from './chat/chat';
import { community } from './community/community';
import { createReducer } from './createReducer';
import { discover } from './discover/discover';
import type { SavedState, StoreState } from './types';
import { user } from './user/user';
import { utilReducer } from './util/utilReducer';

const slices = combineReducers({
  newsletterOptIn: createReducer<StoreState['newsletterOptIn']>(null, {}),
  auth: createReducer<StoreState['auth']>({}, {}),
  user,
  chat,
  discover,
  util: utilReducer,
  community,
});

/** If a saved list or object has the wrong type, returns its initial value instead. The app loads the data again. */
function replaceInvalid(saved: unknown, initial: unknown): unknown {
  if (Array.isArray(initial)) return Array.isArray(saved) ? saved : initial;
  if (!isObject(initial)) return saved;
  if (!isObject(saved)) return initial;
  const fields = Object.entries(saved).map(([name, value]) => [
    name,
    replaceInvalid(value, initial[name]),
  ]);
  return Object.fromEntries(fields);
}

/** Merges each saved slice into the current one, one level deep. Fields missing in the saved slice keep their value. */
function restore(state: StoreState, saved: SavedState): StoreState {
  const restored = Object.entries(state).map(([name, slice]) => {
    const savedSlice = saved[name as keyof StoreState];
    const validFields = isObject(savedSlice) ? (replaceInvalid(savedSlice, slice) as object) : {};
    return [name, isObject(slice) ? { ...slice, ...validFields } : slice];
  });
  return Object.fromEntries(restored) as StoreState;
}

export function reducer(state: StoreState | undefined, action: Action): StoreState {
  // Reset all slices, so that no member data remains.
  if (action.type === actionTypes.USER_LOGOUT) return slices(undefined, action);
  if (action.type === actionTypes.PERSIST_REHYDRATE && state) {
    return slices(restore(state, action.payload), action);
  }
  return slices(state, action);
}
