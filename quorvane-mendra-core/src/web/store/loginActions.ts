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
import { appCode, attempt, told } from './attempt';
import { clearChatGroups, loadChatGroups, setChatGroupNewAction } from './chatGroupActions';
import { clearAllFeeds } from './feedActions';
import { loadNotificationCount } from './notificationActions';
import { packageStore } from './packageStore';
import { memberOf } from './state';

/** Nobody waits for analytics, and its failures change nothing. */
export const inPassing = (...reports: Promise<unknown>[]): void => {
  for (const report of reports) {
    report.catch((error: unknown) => console.warn('An event was not sent', error));
  }
};

/** Keeps those tokens that came. */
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
  clearStreamClient(); // it would go on with the former token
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

/** Ends what reads, listens and reports for a member, and what was shown to them. */
async function forgetMember(): Promise<void> {
  clearStreamClient();
  clearStreamAnalytics();
  closeEditedPosts();
  await resetListeners();
  packageStore.dispatch(await clearAllFeeds());
}

/** Whose things are here, in the store and at the host: a session may run out without a log-out. */
async function membersBefore(): Promise<string[]> {
  const kept = await getPlatform().getUserData();
  return [memberOf(packageStore.getCurrentState()), kept?.userId].flatMap((id) => id || []);
}

/** Nobody finds what another member left, nor do a visitor's looks at the groups count as theirs. */
async function makeRoomFor(memberId?: string): Promise<void> {
  const before = await membersBefore();
  if (before.length > 0) {
    if (before.every((id) => id === memberId)) return;
    await forgetMember();
    packageStore.dispatch({ type: 'LOGOUT' });
  }
  packageStore.dispatch(await clearChatGroups());
}

const keepRecord = ({ _id, userAccount, userProfile }: CoreUser): Promise<void> =>
  getPlatform().setUserData({ userProfile, userAccount, userId: _id });

async function loadWhatIsTheirs(user: CoreUser): Promise<void> {
  const groups = await loadChatGroups(user);
  if (groups) packageStore.dispatch(groups);
  await loadNotificationCount(user._id, user.userAccount?.blockStatus ?? undefined);
}

/** The end of every whole sign-in. */
async function enter(user: CoreUser): Promise<void> {
  await makeRoomFor(user._id);
  await keepRecord(user);
  await loadWhatIsTheirs(user);
}

/** Before the second factor nothing is asked for, and whoever was here before loses nothing. */
async function enterHalfway(user: CoreUser): Promise<void> {
  const before = await membersBefore();
  if (before.some((id) => id !== user._id)) return;
  if (before.length === 0) await getPlatform().setChatGroupData({ chatGroups: [] });
  await keepRecord(user);
}

/** The second factor was right: only now are there tokens, and what they open. */
export async function enterVerified(tokens: Partial<SignInTokens>): Promise<void> {
  await storeTokens({ ...tokens, refreshToken: undefined });
  const user = await verifyUserIsLoggedIn();
  await (user ? enter(user) : makeRoomFor());
}

/** Where the answer doesn't say that a second factor is to come, there is none. */
const isWhole = ({ proxyLogin }: CoreUser): boolean => proxyLogin === undefined || !!proxyLogin;

/** Signs in by one of the ways, and reports it. */
async function signIn(
  provider: string,
  ask: (appName: string) => Promise<CoreUser>,
  {
    properties,
    hasTokens = isWhole,
  }: { properties?: Record<string, unknown>; hasTokens?: (user: CoreUser) => boolean } = {},
): Promise<ActionOf<'LOGIN'>> {
  try {
    return await told({ log: 'loginUser - ' }, async () => {
      const user = await ask(await appCode());
      if (!user) throw new Error('Nobody was signed in');
      inPassing(
        loginSuccessful(provider),
        mixpanelIdentify(user._id),
        setMixpanelProperties(user._id, user.userAccount?.emailAddress, properties),
      );
      if (hasTokens(user)) {
        await storeTokens(user);
        await enter(user);
      } else await enterHalfway(user);
      return getLoginAction(user);
    });
  } catch (error) {
    inPassing(loginAuthError());
    throw error;
  }
}

export const loginUser = (loginRequest: LoginRequest) =>
  signIn(loginRequest.oauthProvider ?? '', (appName) => login(loginRequest, appName), {
    properties: { MFAAuthenticated: false },
    hasTokens: (user) => Boolean(user.accessToken) || isWhole(user),
  });

export const checkUserCredentials = (loginRequest: LoginRequest) =>
  signIn(loginRequest.oauthProvider ?? '', (appName) => checkCredentials(loginRequest, appName));

/** A passkey is both factors. */
export const passkeySignInFinishAction = (optionsId: string, emailAddress: string, data: object) =>
  signIn(
    OauthProvider.QUORVANE_PROVIDER,
    (appName) => passkeySignInFinish(optionsId, emailAddress, data, appName),
    { hasTokens: () => true },
  );

const NOT_VERIFIED = {
  log: "We're unable to verify the passkey at this time.  Please try again.",
  isWhole: true,
};

export const passkeyRegisterFinishAction = (
  emailAddress: string,
  data: object,
): Promise<ActionOf<'VERIFY_USER'>> =>
  told(NOT_VERIFIED, async () => {
    const answer = await passkeyRegisterFinish(emailAddress, data, await appCode());
    return { type: 'VERIFY_USER', verified: answer.verified };
  });

export async function passkeyRegisterFinishAndLoginAction(
  emailAddress: string,
  data: object,
): Promise<ActionOf<'VERIFY_USER'>> {
  const appName = await appCode();
  return told(NOT_VERIFIED, async () => {
    const answer: CoreUser & { verified?: boolean } = await passkeyRegisterFinishAndLogin(
      emailAddress,
      data,
      appName,
    );
    if (answer.verified !== false) await enterVerified(answer);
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
  const typed = packageStore.getCurrentState().registrationState;
  const login = await attempt(NOT_REGISTERED, async (): Promise<ActionOf<'LOGIN'>> => {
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
    await storeTokens(user);
    await makeRoomFor(_id);
    await keepRecord(user);
    const { welcomeGroupId } = await getPlatform().getConfig();
    const welcome = welcomeGroupId ? await setChatGroupNewAction(welcomeGroupId) : null;
    if (welcome) packageStore.dispatch(welcome);
    await loadWhatIsTheirs(user);
    return getLoginAction(user);
  });
  // A refusal may log out. Nobody should have to type it all again.
  if (!login) packageStore.dispatch({ type: 'SAVE_REGISTRATION_DATA', ...typed });
  return login;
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
    // Waited for: what asks next must not be refused for an old token, and sign out once more.
    await Promise.all([
      platform.setCoreTokenData({}),
      platform.setSendbirdToken(''),
      platform.setStreamToken(''),
    ]);
    await setLoggedInCookie('0');
    await forgetMember();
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
