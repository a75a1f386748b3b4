import { getPlatform, type PlatformChatGroupData } from '../../platform';
import type { PackageAction, Reducer } from './actions';
import { packageReducers } from './packageReducers';
import { getInitialState, memberOf, type PackageState } from './state';

type Listener = (state: PackageState) => unknown;

let current = getInitialState();
// Replaced, never changed in place: a dispatch that is under way goes on over the list that it began with.
let reducers: readonly Reducer[] = [];
let listeners: readonly Listener[] = [];

/** What a host does with its copies is its own affair. */
async function mirror(keep: () => Promise<void>): Promise<void> {
  try {
    await keep();
  } catch (error) {
    console.error('The host did not keep its copy of the state', error);
  }
}

let isChecked = false;

/** Without its reducer, what an action says is lost in silence. */
function tellOfMissingReducers(): void {
  if (isChecked) return;
  isChecked = true;
  const missing = Object.entries(packageReducers).filter(([, known]) => !reducers.includes(known));
  if (missing.length === 0) return;
  const names = missing.map(([name]) => name).join(', ');
  console.warn(`Not registered with packageStore.addReducer, so that nothing changes: ${names}`);
}

function notifySubscribers(state: PackageState): void {
  for (const listener of listeners) listener(state);
}

/** The state of a web front end. The host registers the reducers, and dispatches what the action functions yield. */
export const packageStore = {
  getInitialState,
  getCurrentState: (): PackageState => current,
  dispatch(action: PackageAction): void {
    tellOfMissingReducers();
    for (const reduce of reducers) current = reduce(action, current);
    notifySubscribers(current);
    const platform = getPlatform();
    const { userState, chatGroupState } = current;
    void mirror(() => platform.setUserData({ ...userState, userId: memberOf(current) }));
    void mirror(() =>
      platform.setChatGroupData(chatGroupState as unknown as PlatformChatGroupData),
    );
  },
  subscribe(listener: Listener): void {
    listeners = [...listeners, listener];
  },
  unsubscribe(listener: Listener): void {
    listeners = listeners.filter((known) => known !== listener);
  },
  notifySubscribers,
  addReducer(reducer: Reducer): void {
    if (!reducers.includes(reducer)) reducers = [...reducers, reducer];
  },
  removeReducer(reducer: Reducer): void {
    reducers = reducers.filter((known) => known !== reducer);
  },
};
