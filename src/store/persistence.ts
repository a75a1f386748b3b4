import { AppState } from 'react-native';
// Nothing here is out of date: Redux calls it so to lead everybody to its toolkit.
import { applyMiddleware, legacy_createStore as createStore } from 'redux';
import { deviceStore } from '@/platform/stores/deviceStore';
import { claim, isShared } from '@/platform/stores/ownership';
import { isObject } from '@/resources/mergeDeep';
import { logFailure } from './failures';
import { reducer } from './reducer';
import { runDeferred } from './session';
import type { SavedState, StoreState } from './types';
import { initialState } from './user/initialState';
import { profileEffects } from './user/profileEffects';
import { forgetSession, readSession, writeSession } from './user/savedSession';
import { toSavedUser } from './user/toSavedUser';
import type { UserState } from './user/types';
import { withChanges } from './withChanges';

type Slice = keyof StoreState;

const savedSlices = {
  newsletterOptIn: true,
  auth: true,
  user: true,
  chat: false, // live objects of the chat client
  discover: true,
  util: true,
  community: true,
} satisfies Record<Slice, boolean>;

const names = Object.entries(savedSlices).flatMap(([name, isSaved]) =>
  isSaved ? [name as Slice] : [],
);

const sliceKey = (name: Slice) => `store.${name}` as const;

/** What the device gets to keep of a slice. */
const toSaved = (name: Slice, state: Partial<StoreState>): unknown =>
  name === 'user' && state.user ? toSavedUser(state.user) : state[name];

/** Often enough that a restart of the app's own loses nothing. */
const WRITE_DELAY = 250;

/** What can't be read is left out: one broken slice must not cost the others. */
async function readSlice(name: Slice): Promise<object | undefined> {
  try {
    const saved: unknown = JSON.parse((await deviceStore.getItem(sliceKey(name))) ?? 'null');
    return isObject(saved) ? saved : undefined;
  } catch (failure) {
    logFailure(`restore ${name}`, failure);
    return undefined;
  }
}

/** A phone may keep its secure store longer than the app. Where the app has left nothing else, it was installed anew. */
const isNewHere = async (): Promise<boolean> => {
  const keys = await deviceStore.getAllKeys();
  return keys.every((key) => key.startsWith('unsent-')); // these may have come since the start
};

async function readSaved(): Promise<SavedState> {
  const isNew = isNewHere().catch(() => false);
  const slices = await Promise.all(names.map(async (name) => [name, await readSlice(name)]));
  const saved: SavedState = Object.fromEntries(slices.filter(([, slice]) => slice));
  if (await isNew) forgetSession();
  else saved.user = { ...saved.user, ...readSession() };
  return saved;
}

/**
 * The app's store. `restored` resolves when the saved slices are back; before that nothing is dispatched.
 * `save` writes at once what is still waiting to be written.
 */
export function createAppStore() {
  const store = createStore(reducer, applyMiddleware(runDeferred, profileEffects));

  /** The member's record of the last change; nothing until the saved slices are back. */
  let user: UserState | undefined;
  /** Each slice as it was last written. */
  const written: Partial<StoreState> = {};
  let timer: ReturnType<typeof setTimeout> | undefined;

  async function writeSlice(name: Slice, state: StoreState, former: Partial<StoreState>) {
    try {
      const slice = toSaved(name, state);
      // Another tab of the browser may have written since: only what has changed here is this one's to say.
      const saved = isShared
        ? withChanges(await readSlice(name), toSaved(name, former), slice)
        : slice;
      await deviceStore.setItem(sliceKey(name), JSON.stringify(saved));
    } catch (failure) {
      logFailure(`save ${name}`, failure);
      delete written[name]; // tried again with the next change
    }
  }

  async function save(): Promise<void> {
    clearTimeout(timer);
    timer = undefined;
    if (!user) return;
    const state = store.getState();
    const former = { ...written };
    const changed = names.filter((name) => state[name] !== former[name]);
    Object.assign(written, state);
    await Promise.all(changed.map((name) => writeSlice(name, state, former)));
  }

  /** Whoever has just got in has everything here to themselves. */
  function takeOver(member: UserState): void {
    const isAllNew = claim(member.oauthId ?? '');
    if (isAllNew) for (const name of names) delete written[name];
    writeSession(member, initialState);
  }

  // The first to listen, so that this sees the restored slices before anybody changes them.
  store.subscribe(() => {
    const state = store.getState();
    const former = user;
    user = state.user;
    if (!former) Object.assign(written, state);
    if (user.isLoggedIn && !former?.isLoggedIn) takeOver(user);
    if (!former) return;
    writeSession(user, former);
    // Episodes are heard in the background, where a phone lets no timer run out.
    const { discover } = written; // missing when there was no room for it: that needn't be tried with every change
    const wasHeard = discover && state.discover.podcasts.played !== discover.podcasts.played;
    if (wasHeard || user.isLoggedIn !== former.isLoggedIn) void save();
    else timer ??= setTimeout(save, WRITE_DELAY);
  });
  AppState.addEventListener('change', (appState) => {
    if (appState !== 'active') void save();
  });

  const restored = readSaved().then((payload) => {
    store.dispatch({ type: 'persist/REHYDRATE', payload });
  });
  return { store, restored, save };
}

export type AppStore = ReturnType<typeof createAppStore>['store'];
