import { AppState } from 'react-native';
// Redux marks `createStore` as deprecated only to promote Redux Toolkit.
import { applyMiddleware, legacy_createStore as createStore } from 'redux';
import { deviceStore } from '@/platform/stores/deviceStore';
import { claimStore, isStoreShared } from '@/platform/stores/ownership';
import { isObject } from '@/resources/mergeDeep';
import { logFailure } from './failures';
import { reducer } from './reducer';
import { thunkMiddleware } from './session';
import type { SavedState, StoreState } from './types';
import { initialState } from './user/initialState';
import { profileEffects } from './user/profileEffects';
import { removeSession, readSession, writeSession } from './user/savedSession';
import { toSavedUser } from './user/toSavedUser';
import type { UserState } from './user/types';
import { applyChanges } from './applyChanges';

type Slice = keyof StoreState;

const savedSlices = {
  newsletterOptIn: true,
  auth: true,
  user: true,
  chat: false, // belongs to the open conversation, and contains message texts
  discover: true,
  util: true,
  community: true,
} satisfies Record<Slice, boolean>;

const savedSliceNames = Object.entries(savedSlices).flatMap(([name, isSaved]) =>
  isSaved ? [name as Slice] : [],
);

const sliceKey = (name: Slice) => `store.${name}` as const;

/** Returns the part of a slice that may be saved on the device. */
const toSavedSlice = (name: Slice, state: Partial<StoreState>): unknown =>
  name === 'user' && state.user ? toSavedUser(state.user) : state[name];

/** Short enough for the last changes to be saved before the app restarts itself, such as after a change of consent. */
const WRITE_DELAY_MS = 250;

/** Returns undefined if the slice can't be read, so that a corrupt slice doesn't affect the others. */
async function readSlice(name: Slice): Promise<object | undefined> {
  try {
    const saved: unknown = JSON.parse((await deviceStore.getItem(sliceKey(name))) ?? 'null');
    return isObject(saved) ? saved : undefined;
  } catch (failure) {
    logFailure(`restore ${name}`, failure);
    return undefined;
  }
}

/**
 * Whether the app was just installed. The secure store may survive an uninstall, but the device store doesn't. Queued records
 * for analytics and similar vendors don't count, because this launch may already have saved some.
 */
const checkNewInstall = async (): Promise<boolean> => {
  const keys = await deviceStore.getAllKeys();
  return keys.every((key) => key.startsWith('unsent-'));
};

async function readSavedState(): Promise<SavedState> {
  const isNewInstall = checkNewInstall().catch(() => false);
  const slices = await Promise.all(
    savedSliceNames.map(async (name) => [name, await readSlice(name)]),
  );
  const saved: SavedState = Object.fromEntries(slices.filter(([, slice]) => slice));
  if (await isNewInstall) removeSession();
  else saved.user = { ...saved.user, ...readSession() };
  return saved;
}

/**
 * Creates the app's store. `restored` resolves when the saved slices are loaded; nothing may be dispatched before. `save`
 * writes pending changes immediately.
 */
export function createAppStore() {
  const store = createStore(reducer, applyMiddleware(thunkMiddleware, profileEffects));

  /** The member's record after the last change. Undefined until the saved slices are restored. */
  let currentUser: UserState | undefined;
  /** Each slice as last written to the device. */
  const lastWritten: Partial<StoreState> = {};
  let timer: ReturnType<typeof setTimeout> | undefined;

  async function writeSlice(name: Slice, state: StoreState, previous: Partial<StoreState>) {
    try {
      const slice = toSavedSlice(name, state);
      // Another browser tab may have written since, so apply only our own changes.
      const saved = isStoreShared
        ? applyChanges(await readSlice(name), toSavedSlice(name, previous), slice)
        : slice;
      await deviceStore.setItem(sliceKey(name), JSON.stringify(saved));
    } catch (failure) {
      logFailure(`save ${name}`, failure);
      delete lastWritten[name]; // retried with the next change
    }
  }

  async function save(): Promise<void> {
    clearTimeout(timer);
    timer = undefined;
    if (!currentUser) return;
    const state = store.getState();
    const previous = { ...lastWritten };
    const changed = savedSliceNames.filter((name) => state[name] !== previous[name]);
    Object.assign(lastWritten, state);
    await Promise.all(changed.map((name) => writeSlice(name, state, previous)));
  }

  /**
   * Makes a member who has just signed in the owner of the stored data. If the storage belonged to another member or to nobody,
   * slices that were saved before may have been deleted, so all are written again.
   */
  function setStorageOwner(member: UserState): void {
    const mustRewriteAll = claimStore(member.oauthId ?? '');
    if (mustRewriteAll) for (const name of savedSliceNames) delete lastWritten[name];
    writeSession(member, initialState);
  }

  // This listener subscribes first, so it sees the restored slices before anything changes them.
  store.subscribe(() => {
    const state = store.getState();
    const previousUser = currentUser;
    currentUser = state.user;
    if (!previousUser) Object.assign(lastWritten, state);
    if (currentUser.isLoggedIn && !previousUser?.isLoggedIn) setStorageOwner(currentUser);
    if (!previousUser) return;
    writeSession(currentUser, previousUser);
    // Phones suspend timers while podcasts play in the background, so playback progress is saved immediately.
    const { discover } = lastWritten; // undefined after a failed write: the retry can wait for the timer
    const hasPlaybackChanged =
      discover && state.discover.podcasts.played !== discover.podcasts.played;
    if (hasPlaybackChanged || currentUser.isLoggedIn !== previousUser.isLoggedIn) void save();
    else timer ??= setTimeout(save, WRITE_DELAY_MS);
  });
  AppState.addEventListener('change', (appState) => {
    if (appState !== 'active') void save();
  });

  const restored = readSavedState().then((payload) => {
    store.dispatch({ type: 'persist/REHYDRATE', payload });
  });
  return { store, restored, save };
}

export type AppStore = ReturnType<typeof createAppStore>['store'];
