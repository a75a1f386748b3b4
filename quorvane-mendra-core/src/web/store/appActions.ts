import { getPlatform, type PlatformChatGroupData, type PlatformUserData } from '../../platform';
import { getFeatureFlags, isLoggedIn, verifyUserIsLoggedIn } from '../../services';
import { mixpanelIdentify } from '../analytics';
import type { ActionOf, Payloads } from './actions';
import { getAppName, attempt, inSession } from './attempt';
import { loadChatGroups, withVisit } from './chatGroupActions';
import type { KnownChatGroup, PackageState } from './state';

export const loadFeatureFlags = (): Promise<ActionOf<'LOAD_FEATURE_FLAGS'> | undefined> =>
  attempt({ log: 'loadFeatureFlags - ' }, async () => {
    const appName = await getAppName();
    const { items } = await getFeatureFlags();
    const featureFlagsConfig = items?.find((flags) => flags.appName === appName);
    return { type: 'LOAD_FEATURE_FLAGS', featureFlagsConfig };
  });

/** Restores the session from the stored tokens. Returns null if there is no valid session. */
export async function initAppAction(): Promise<ActionOf<'INIT'> | null> {
  const platform = getPlatform();
  const isSignedIn = await isLoggedIn();
  const storedGroups = (await platform.getChatGroupData())?.chatGroups;
  if (!isSignedIn) {
    // The core service rejects every request with an expired token, also the code of the next sign-in.
    await Promise.all([platform.wipeAdminTokenData(), platform.setCoreTokenData({})]);
    return null;
  }
  const restored = await inSession(async () => {
    const user = await verifyUserIsLoggedIn();
    if (!user) return undefined;
    // There are no stored groups if another action was dispatched first: each dispatch saves the store's groups.
    const chatGroups = storedGroups?.length
      ? storedGroups.map((group) => withVisit(group, user.userAccount?.chatGroupActivities ?? []))
      : ((await loadChatGroups(user))?.chatGroups ?? []);
    return { user, chatGroups };
  });
  if (!restored) return null;
  const { user, chatGroups } = restored;
  void mixpanelIdentify(user._id).catch(() => {});
  return {
    type: 'INIT',
    userId: user._id,
    userAccount: user.userAccount,
    userProfile: user.userProfile,
    chatGroups,
    isLoggedIn: true,
  };
}

/** Creates the action that restores the member's data from storage, see `isLoggedIn`. */
export const loadRegisteredData = async (
  { userAccount, userProfile, userId }: PlatformUserData,
  chatGroups: PlatformChatGroupData['chatGroups'],
): Promise<ActionOf<'LOAD_USER_DATA'>> => ({
  type: 'LOAD_USER_DATA',
  userAccount: userAccount as PackageState['userState']['userAccount'],
  userProfile: userProfile as PackageState['userState']['userProfile'],
  userId,
  chatGroups: chatGroups as KnownChatGroup[],
});

/** Creates the action that remembers which page to open after the sign-in. */
export const getSaveFromPathAction = (path: string): ActionOf<'SAVE_FROM_PATH'> => ({
  type: 'SAVE_FROM_PATH',
  path,
});

export const setHideHeaderAction = async (
  hideHeader: boolean,
): Promise<ActionOf<'SET_HIDE_HEADER'>> => ({ type: 'SET_HIDE_HEADER', hideHeader });

export const setLoadingAction = async (loading: boolean): Promise<ActionOf<'SET_LOADING'>> => ({
  type: 'SET_LOADING',
  loading,
});

type Toast = Payloads['SET_TOAST'];
export const setToastAction = (
  show: Toast['show'],
  title?: Toast['title'],
  description?: Toast['description'],
  titleCallback?: Toast['titleCallback'],
  cancelText?: Toast['cancelText'],
  cancelCallback?: Toast['cancelCallback'],
  timeout: Toast['timeout'] = 3000,
  theme: Toast['theme'] = 'original',
): ActionOf<'SET_TOAST'> => ({
  type: 'SET_TOAST',
  show,
  title,
  description,
  titleCallback,
  cancelText,
  cancelCallback,
  timeout,
  theme,
});

/** Without arguments, closes the dialog. */
export const setErrorModalAction = async (
  title?: string,
  message?: string,
  buttonString?: string,
): Promise<ActionOf<'SET_ERROR_MODAL'>> => ({
  type: 'SET_ERROR_MODAL',
  title,
  message,
  buttonString,
});

/** Doesn't verify the token, only sets whether the web front end is checking it. */
export const verifyTokenAction = async (
  checking: boolean,
): Promise<ActionOf<'VERIFYING_TOKEN'>> => ({ type: 'VERIFYING_TOKEN', checking });
