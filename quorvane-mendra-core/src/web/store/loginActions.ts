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
  type LoginRequest,
} from '../../services';
import { clearStreamClient } from '../../stream';
import {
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
import { appCode, attempt, tellFailure } from './attempt';
import { clearChatGroups, loadChatGroups, setChatGroupNewAction } from './chatGroupActions';
import { clearAllFeeds } from './feedActions';
import { loadNotificationCount } from './notificationActions';
import { packageStore } from './packageStore';

/** Nobody waits for analytics, and its failures change nothing. */
export const inPassing = (...reports: Promise<unknown>[]): void => {
  for (const report of reports) {
    report.catch((error: unknown) => console.warn('An event was not sent', error));
  }
};

/** Keeps those tokens that came. */
export async function storeTokens({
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
}

/**
 * `proxyLogin` is false after a check of credentials that still asks for a second factor. The host then holds the action
 * back until that has passed.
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

/** A session that ran out has left the groups as the former member saw them. */
async function forgetVisitsOfOthers(userId: string): Promise<void> {
  const platform = getPlatform();
  const former = await platform.getUserData();
  if (former?.userId !== userId) await platform.setChatGroupData({ chatGroups: [] });
}

/** What every sign-in ends with. */
async function loginInternal(user: CoreUser, hasTokens = true): Promise<ActionOf<'LOGIN'>> {
  const { _id, userAccount, userProfile } = user;
  clearStreamClient(); // it would read with the former member's token
  await Promise.all([
    hasTokens && storeTokens(user),
    getPlatform().setUserData({ userProfile, userAccount, userId: _id }),
  ]);
  const groups = await loadChatGroups(user);
  if (groups) packageStore.dispatch(groups);
  await loadNotificationCount(_id, userAccount?.blockStatus ?? undefined);
  return getLoginAction(user);
}

/** Signs in by one of the ways, and reports it. */
async function signIn(
  provider: string,
  ask: (appName: string) => Promise<CoreUser>,
  {
    properties,
    hasTokens = () => true,
  }: { properties?: Record<string, unknown>; hasTokens?: (user: CoreUser) => boolean } = {},
): Promise<ActionOf<'LOGIN'>> {
  try {
    const user = await ask(await appCode());
    if (!user) throw new Error('Nobody was signed in');
    inPassing(
      loginSuccessful(provider),
      mixpanelIdentify(user._id),
      setMixpanelProperties(user._id, user.userAccount?.emailAddress, properties),
    );
    await forgetVisitsOfOthers(user._id);
    return await loginInternal(user, hasTokens(user));
  } catch (error) {
    inPassing(loginAuthError());
    tellFailure(error, { log: 'loginUser - ' });
    throw error;
  }
}

export const loginUser = (loginRequest: LoginRequest) =>
  signIn(loginRequest.oauthProvider ?? '', (appName) => login(loginRequest, appName), {
    properties: { MFAAuthenticated: false },
  });

/** Without `proxyLogin` in the answer the tokens are there; false or null holds them back. */
export const checkUserCredentials = (loginRequest: LoginRequest) =>
  signIn(loginRequest.oauthProvider ?? '', (appName) => checkCredentials(loginRequest, appName), {
    hasTokens: ({ proxyLogin }) => proxyLogin === undefined || Boolean(proxyLogin),
  });

export const passkeySignInFinishAction = (optionsId: string, emailAddress: string, data: object) =>
  signIn(OauthProvider.QUORVANE_PROVIDER, (appName) =>
    passkeySignInFinish(optionsId, emailAddress, data, appName),
  );

const NOT_VERIFIED = "We're unable to verify the passkey at this time.  Please try again.";

async function verified<Result>(run: () => Promise<Result>): Promise<Result> {
  try {
    return await run();
  } catch (error) {
    tellFailure(error, { log: NOT_VERIFIED, isWhole: true });
    throw error;
  }
}

export const passkeyRegisterFinishAction = (
  emailAddress: string,
  data: object,
): Promise<ActionOf<'VERIFY_USER'>> =>
  verified(async () => {
    const answer = await passkeyRegisterFinish(emailAddress, data, await appCode());
    return { type: 'VERIFY_USER', verified: answer.verified };
  });

export async function passkeyRegisterFinishAndLoginAction(
  emailAddress: string,
  data: object,
): Promise<ActionOf<'VERIFY_USER'>> {
  const appName = await appCode();
  return verified(async () => {
    const answer: CoreUser & { verified?: boolean } = await passkeyRegisterFinishAndLogin(
      emailAddress,
      data,
      appName,
    );
    if (answer.verified !== false) await storeTokens({ ...answer, refreshToken: undefined });
    return {
      type: 'VERIFY_USER',
      role: answer.userAccount?.role,
      userId: answer._id,
      verified: answer.verified,
    };
  });
}

const NOT_REGISTERED: Parameters<typeof attempt>[0] = {
  log: 'Call to register a user failed - ',
  alert: (message) => ['Oops! Something went wrong.', message],
};

export const registerUserAction = (
  oauthProvider: string,
  emailAddress: string,
  password: string,
  username: string,
  countryCode: string,
  countryDialingCode: string,
  phoneNumber: string,
  identifiers: object,
  externalToken: string | null = null,
): Promise<ActionOf<'LOGIN'> | undefined> =>
  attempt(NOT_REGISTERED, async () => {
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
    const user = await registerUser(request, await appCode());
    const { _id, userAccount } = user;
    inPassing(
      mixpanelAlias(_id),
      setMixpanelProperties(_id, userAccount.emailAddress, { MFAAuthenticated: true }),
      registrationComplete(oauthProvider),
      setMixpanelAuthProvider(oauthProvider),
      setMixpanelQuorvaneUser(userAccount.role),
    );
    packageStore.dispatch(await clearChatGroups());
    const { welcomeGroupId } = await getPlatform().getConfig();
    const welcome = welcomeGroupId ? await setChatGroupNewAction(welcomeGroupId) : null;
    if (welcome) packageStore.dispatch(welcome);
    return loginInternal(user);
  });

export async function setLoggedInCookie(value: string): Promise<void> {
  const { loggedInCookie } = await getPlatform().getConfig();
  if (loggedInCookie && typeof document !== 'undefined') {
    document.cookie = `${loggedInCookie}=${value}; path=/`;
  }
}

export const logout = (): Promise<ActionOf<'LOGOUT'> | undefined> =>
  attempt({ log: 'logout - ' }, async () => {
    const platform = getPlatform();
    // Waited for: what asks next must not be refused for an old token, and sign out once more.
    await Promise.all([
      platform.setCoreTokenData({}),
      platform.setSendbirdToken(''),
      platform.setStreamToken(''),
    ]);
    await setLoggedInCookie('0');
    clearStreamClient();
    closeEditedPosts();
    await resetListeners(); // they hear what is meant for the member
    packageStore.dispatch(await clearAllFeeds());
    // Without those that visitors see, there are none: not the member's own.
    packageStore.dispatch((await loadChatGroups()) ?? (await clearChatGroups()));
    inPassing(setMixpanelProperties());
    return { type: 'LOGOUT' };
  });

export const resetPasswordAction = (token: string, newPassword: string) =>
  attempt(
    {
      log: 'Call to reset password failed - ',
      alert: ['Password could not be reset at this time'],
    },
    async () => resetPassword(token, newPassword, await appCode()),
  );

export const requestResetPasswordEmailAction = (emailAddress: string, requestOrigin = 'kindrel') =>
  attempt(
    {
      log: 'Call to request reset password email failed - ',
      alert: ['Something went wrong when requesting to reset your password. Try again later 🤠'],
    },
    async () => requestResetPasswordEmail(emailAddress, await appCode(), requestOrigin),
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
    canRegisterUsername(username, await appCode()),
  );

export const canRegisterEmailAddressAction = (email: string) =>
  attempt({ log: 'canRegisterEmailAddressAction - ' }, async () =>
    validateRegistrationInfo(email, await appCode()),
  );
