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

/** A list or a record that was saved as something else is left out, and loaded again. */
function legible(saved: unknown, initial: unknown): unknown {
  if (Array.isArray(initial)) return Array.isArray(saved) ? saved : initial;
  if (!isObject(initial)) return saved;
  if (!isObject(saved)) return initial;
  const fields = Object.entries(saved).map(([name, value]) => [
    name,
    legible(value, initial[name]),
  ]);
  return Object.fromEntries(fields);
}

/** Lays each saved slice over the present one, one level deep: a field it lacks keeps its value. */
function restore(state: StoreState, saved: SavedState): StoreState {
  const restored = Object.entries(state).map(([name, slice]) => {
    const fields = saved[name as keyof StoreState];
    const known = isObject(fields) ? (legible(fields, slice) as object) : {};
    return [name, isObject(slice) ? { ...slice, ...known } : slice];
  });
  return Object.fromEntries(restored) as StoreState;
}

export function reducer(state: StoreState | undefined, action: Action): StoreState {
  // Nothing of the member may be left, so every slice starts afresh.
  if (action.type === actionTypes.USER_LOGOUT) return slices(undefined, action);
  if (action.type === actionTypes.PERSIST_REHYDRATE && state) {
    return slices(restore(state, action.payload), action);
  }
  return slices(state, action);
}
