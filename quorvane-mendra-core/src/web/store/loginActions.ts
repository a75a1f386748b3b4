import { OauthProvider, type CoreUser, type SignInTokens } from '../../model';
import { getPlatform, type TokenData } from '../../platform';
import {
  canRegisterUsername,
  checkCredentials,
  login,
  passkeyRegisterFinish,
  passkeyRegisterFinishAndLogin,
  passkeySignInFinish,
  registerUser,
  requestResetPasswordEmail,
  resetPassword,
  validateRegistrationInfo,
  verifyUserIsLoggedIn,
  type LoginRequest,
} from '../../services';
import { clearStreamClient } from '../../stream';
import {
  clearStreamAnalytics,
  loginAuthError,
  loginSuccessful,
  mixpanelAlias,
  mixpanelIdentify,
  registrationComplete,
  setMixpanelAuthProvider,
  setMixpanelProperties,
  setMixpanelQuorvaneUser,
} from '../analytics';
import { closeEditedPosts, resetListeners } from '../feeds';
import type { ActionOf, Payloads } from './actions';
import { getAppName, attempt, attemptOrThrow } from './attempt';
import { clearChatGroups, loadChatGroups, setChatGroupNewAction } from './chatGroupActions';
import { clearAllFeeds } from './feedActions';
import { loadNotificationCount } from './notificationActions';
import { packageStore } from './packageStore';
import { getMemberId } from './state';

/** Lets analytics events finish in the background. Their errors are only logged. */
export const sendInBackground = (...events: Promise<unknown>[]): void => {
  for (const event of events) {
    event.catch((error: unknown) => console.warn('An event was not sent', error));
  }
};

/** Stores the tokens that the response contains. */
async function storeTokens({
  accessToken,
  accessTokenExpirationTime,
  refreshToken,
  refreshTokenExpirationTime,
  sendbirdToken,
  streamToken,
}: Partial<SignInTokens>): Promise<void> {
  const platform = getPlatform();
  const tokens: TokenData = {
    accessToken,
    accessTokenExpirationTime,
    ...(refreshToken && { refreshToken, refreshTokenExpirationTime }),
  };
  await Promise.all([
    accessToken && platform.setCoreTokenData(tokens),
    sendbirdToken && platform.setSendbirdToken(sendbirdToken),
    streamToken && platform.setStreamToken(streamToken),
  ]);
  clearStreamClient(); // it still uses the previous token
}

/**
 * Creates the action for a sign-in. `proxyLogin` is false if a second factor is still required. In that case, the action
 * must not be dispatched before the second factor is verified.
 */
export const getLoginAction = ({
  _id,
  userAccount,
  userProfile,
  proxyLogin,
}: CoreUser): ActionOf<'LOGIN'> => ({
  type: 'LOGIN',
  userId: _id,
  userAccount,
  userProfile,
  proxyLogin,
});

/** Closes everything that uses the member's tokens, and clears the feeds. */
async function endMemberSession(): Promise<void> {
  clearStreamClient();
  clearStreamAnalytics();
  closeEditedPosts();
  await resetListeners();
  packageStore.dispatch(await clearAllFeeds());
}

/** Returns the ids of members whose data is still in memory or in storage, for example after their session expired. */
async function getPreviousMemberIds(): Promise<string[]> {
  const storedUser = await getPlatform().getUserData();
  return [getMemberId(packageStore.getCurrentState()), storedUser?.userId].flatMap(
    (id) => id || [],
  );
}

/**
 * Removes the data of previous members, unless the same member signs in again. Also removes the group visits of a
 * visitor, which don't count for the new member.
 */
async function removePreviousData(memberId?: string): Promise<void> {
  const previousIds = await getPreviousMemberIds();
  if (previousIds.length > 0) {
    if (previousIds.every((id) => id === memberId)) return;
    await endMemberSession();
    packageStore.dispatch({ type: 'LOGOUT' });
  }
  packageStore.dispatch(await clearChatGroups());
}

const storeMember = ({ _id, userAccount, userProfile }: CoreUser): Promise<void> =>
  getPlatform().setUserData({ userProfile, userAccount, userId: _id });

async function loadMemberData(user: CoreUser): Promise<void> {
  const groups = await loadChatGroups(user);
  if (groups) packageStore.dispatch(groups);
  await loadNotificationCount(user._id, user.userAccount?.blockStatus ?? undefined);
}

/** Last step of every completed sign-in. */
async function completeSignIn(user: CoreUser): Promise<void> {
  await removePreviousData(user._id);
  await storeMember(user);
  await loadMemberData(user);
}

/**
 * Stores the member while the second factor is still missing. Does nothing if there is still data of another member, which
 * `completeSignIn` must remove first.
 */
async function prepareSignIn(user: CoreUser): Promise<void> {
  const previousIds = await getPreviousMemberIds();
  if (previousIds.some((id) => id !== user._id)) return;
  if (previousIds.length === 0) await getPlatform().setChatGroupData({ chatGroups: [] });
  await storeMember(user);
}

/**
 * Completes a sign-in after the second factor was verified, with the tokens that are only issued then. Omits the refresh
 * token, because the web front end never refreshes its tokens.
 */
export async function completeVerifiedSignIn(tokens: Partial<SignInTokens>): Promise<void> {
  await storeTokens({ ...tokens, refreshToken: undefined });
  const user = await verifyUserIsLoggedIn();
  await (user ? completeSignIn(user) : removePreviousData());
}

/** Whether no second factor is required. That includes responses without `proxyLogin`. */
const isFullSignIn = ({ proxyLogin }: CoreUser): boolean =>
  proxyLogin === undefined || !!proxyLogin;

/** Signs in with the given request, and sends analytics events for success and failure. */
async function signIn(
  provider: string,
  sendRequest: (appName: string) => Promise<CoreUser>,
  {
    properties,
    hasTokens = isFullSignIn,
  }: { properties?: Record<string, unknown>; hasTokens?: (user: CoreUser) => boolean } = {},
): Promise<ActionOf<'LOGIN'>> {
  try {
    return await attemptOrThrow({ log: 'loginUser - ' }, async () => {
      const user = await sendRequest(await getAppName());
      if (!user) throw new Error('Nobody was signed in');
      sendInBackground(
        loginSuccessful(provider),
        mixpanelIdentify(user._id),
        setMixpanelProperties(user._id, user.userAccount?.emailAddress, properties),
      );
      if (hasTokens(user)) {
        await storeTokens(user);
        await completeSignIn(user);
      } else await prepareSignIn(user);
      return getLoginAction(user);
    });
  } catch (error) {
    sendInBackground(loginAuthError());
    throw error;
  }
}

export const loginUser = (loginRequest: LoginRequest) =>
  signIn(loginRequest.oauthProvider ?? '', (appName) => login(loginRequest, appName), {
    properties: { MFAAuthenticated: false },
    hasTokens: (user) => Boolean(user.accessToken) || isFullSignIn(user),
  });

export const checkUserCredentials = (loginRequest: LoginRequest) =>
  signIn(loginRequest.oauthProvider ?? '', (appName) => checkCredentials(loginRequest, appName));

/** A passkey counts as both factors. */
export const passkeySignInFinishAction = (optionsId: string, emailAddress: string, data: object) =>
  signIn(
    OauthProvider.QUORVANE_PROVIDER,
    (appName) => passkeySignInFinish(optionsId, emailAddress, data, appName),
    { hasTokens: () => true },
  );

const PASSKEY_FAILURE = {
  log: "We're unable to verify the passkey at this time.  Please try again.",
  omitErrorMessage: true,
};

export const passkeyRegisterFinishAction = (
  emailAddress: string,
  data: object,
): Promise<ActionOf<'VERIFY_USER'>> =>
  attemptOrThrow(PASSKEY_FAILURE, async () => {
    const response = await passkeyRegisterFinish(emailAddress, data, await getAppName());
    return { type: 'VERIFY_USER', verified: response.verified };
  });

export async function passkeyRegisterFinishAndLoginAction(
  emailAddress: string,
  data: object,
): Promise<ActionOf<'VERIFY_USER'>> {
  const appName = await getAppName();
  return attemptOrThrow(PASSKEY_FAILURE, async () => {
    const response: CoreUser & { verified?: boolean } = await passkeyRegisterFinishAndLogin(
      emailAddress,
      data,
      appName,
    );
    if (response.verified !== false) await completeVerifiedSignIn(response);
    return {
      type: 'VERIFY_USER',
      role: response.userAccount?.role,
      userId: response._id,
      verified: response.verified,
    };
  });
}

const REGISTRATION_FAILURE: Parameters<typeof attempt>[0] = {
  log: 'Call to register a user failed - ',
  alert: (message) => ['Oops! Something went wrong.', message],
};

export async function registerUserAction(
  oauthProvider: string,
  emailAddress: string,
  password: string,
  username: string,
  countryCode: string,
  countryDialingCode: string,
  phoneNumber: string,
  identifiers: object,
  externalToken: string | null = null,
): Promise<ActionOf<'LOGIN'> | undefined> {
  const formData = packageStore.getCurrentState().registrationState;
  const loginAction = await attempt(REGISTRATION_FAILURE, async (): Promise<ActionOf<'LOGIN'>> => {
    const request = {
      emailAddress,
      password,
      username,
      countryDialingCode,
      phoneNumber,
      locationInfo: { countryCode },
      oauthProvider,
      externalToken,
      identifiers,
    };
    const user = await registerUser(request, await getAppName());
    const { _id, userAccount } = user;
    sendInBackground(
      mixpanelAlias(_id),
      setMixpanelProperties(_id, userAccount.emailAddress, { MFAAuthenticated: true }),
      registrationComplete(oauthProvider),
      setMixpanelAuthProvider(oauthProvider),
      setMixpanelQuorvaneUser(userAccount.role),
    );
    await storeTokens(user);
    await removePreviousData(_id);
    await storeMember(user);
    const { welcomeGroupId } = await getPlatform().getConfig();
    const welcome = welcomeGroupId ? await setChatGroupNewAction(welcomeGroupId) : null;
    if (welcome) packageStore.dispatch(welcome);
    await loadMemberData(user);
    return getLoginAction(user);
  });
  // If the back end rejects the registration, the request can dispatch `LOGOUT`. If the store still contains a previous
  // member, that clears the form. Restore it.
  if (!loginAction) packageStore.dispatch({ type: 'SAVE_REGISTRATION_DATA', ...formData });
  return loginAction;
}

export async function setLoggedInCookie(value: string): Promise<void> {
  const { loggedInCookie } = await getPlatform().getConfig();
  if (loggedInCookie && typeof document !== 'undefined') {
    document.cookie = `${loggedInCookie}=${value}; path=/`;
  }
}

export const logout = (): Promise<ActionOf<'LOGOUT'> | undefined> =>
  attempt({ log: 'logout - ' }, async () => {
    const platform = getPlatform();
    // Wait until the tokens are removed. Otherwise, the next request would be rejected because of them, and log out again.
    await Promise.all([
      platform.setCoreTokenData({}),
      platform.setSendbirdToken(''),
      platform.setStreamToken(''),
    ]);
    await setLoggedInCookie('0');
    await endMemberSession();
    // If the public groups can't be loaded, show none: the member's own groups must disappear.
    packageStore.dispatch((await loadChatGroups()) ?? (await clearChatGroups()));
    sendInBackground(setMixpanelProperties());
    return { type: 'LOGOUT' };
  });

export const resetPasswordAction = (token: string, newPassword: string) =>
  attempt(
    {
      log: 'Call to reset password failed - ',
      alert: ['Password could not be reset at this time'],
    },
    async () => resetPassword(token, newPassword, await getAppName()),
  );

export const requestResetPasswordEmailAction = (emailAddress: string, requestOrigin = 'kindrel') =>
  attempt(
    {
      log: 'Call to request reset password email failed - ',
      alert: ['Something went wrong when requesting to reset your password. Try again later 🤠'],
    },
    async () => requestResetPasswordEmail(emailAddress, await getAppName(), requestOrigin),
  );

type Registration = Payloads['SAVE_REGISTRATION_DATA'];
export const getSaveRegistrationDataAction = (
  oauthType: Registration['oauthType'],
  username: Registration['username'],
  country: Registration['country'],
  email: Registration['email'],
  age: Registration['age'],
  idToken: Registration['idToken'],
): ActionOf<'SAVE_REGISTRATION_DATA'> => ({
  type: 'SAVE_REGISTRATION_DATA',
  oauthType,
  username,
  country,
  email,
  idToken,
  age,
});

export const canRegisterUsernameAction = (username: string) =>
  attempt({ log: 'canRegisterUsernameAction - ' }, async () =>
    canRegisterUsername(username, await getAppName()),
  );

export const canRegisterEmailAddressAction = (email: string) =>
  attempt({ log: 'canRegisterEmailAddressAction - ' }, async () =>
    validateRegistrationInfo(email, await getAppName()),
  );
