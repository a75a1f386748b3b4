import { getPlatform, type PlatformChatGroupData } from '../../platform';
import type { PackageAction, Reducer } from './actions';
import { packageReducers } from './packageReducers';
import { getInitialState, getMemberId, type PackageState } from './state';

type Listener = (state: PackageState) => unknown;

let currentState = getInitialState();
// These lists are replaced, never mutated, so that changes during a dispatch only apply to the next one.
let reducers: readonly Reducer[] = [];
let listeners: readonly Listener[] = [];

/** Runs a function that stores a part of the state persistently. Its errors are only logged. */
async function saveToPlatform(save: () => Promise<void>): Promise<void> {
  try {
    await save();
  } catch (error) {
    console.error('The host did not keep its copy of the state', error);
  }
}

let hasCheckedReducers = false;

/** Logs a warning once if reducers are missing, because their actions would be ignored silently. */
function warnAboutMissingReducers(): void {
  if (hasCheckedReducers) return;
  hasCheckedReducers = true;
  const missing = Object.entries(packageReducers).filter(
    ([, reducer]) => !reducers.includes(reducer),
  );
  if (missing.length === 0) return;
  const names = missing.map(([name]) => name).join(', ');
  console.warn(`Not registered with packageStore.addReducer, so that nothing changes: ${names}`);
}

function notifySubscribers(state: PackageState): void {
  for (const listener of listeners) listener(state);
}

/** Store of the web front end, which registers the reducers and dispatches the actions that the action functions return. */
export const packageStore = {
  getInitialState,
  getCurrentState: (): PackageState => currentState,
  dispatch(action: PackageAction): void {
    warnAboutMissingReducers();
    for (const reduce of reducers) currentState = reduce(action, currentState);
    notifySubscribers(currentState);
    const platform = getPlatform();
    const { userState, chatGroupState } = currentState;
    void saveToPlatform(() =>
      platform.setUserData({ ...userState, userId: getMemberId(currentState) }),
    );
    void saveToPlatform(() =>
      platform.setChatGroupData(chatGroupState as unknown as PlatformChatGroupData),
    );
  },
  subscribe(listener: Listener): void {
    listeners = [...listeners, listener];
  },
  unsubscribe(listener: Listener): void {
    listeners = listeners.filter((existing) => existing !== listener);
  },
  notifySubscribers,
  addReducer(reducer: Reducer): void {
    if (!reducers.includes(reducer)) reducers = [...reducers, reducer];
  },
  removeReducer(reducer: Reducer): void {
    reducers = reducers.filter((existing) => existing !== reducer);
  },
};
