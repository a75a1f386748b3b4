import { passkeyRegisterStart, passkeySignInStart } from 'quorvane-mendra-core';
import { QVConfig } from '@/config/QVConfig';
import { createPasskey, getPasskey } from '@/platform/passkeys';
import { constants } from '@/resources/constants';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { getDeviceToken } from '@/services/push/deviceToken';
import { thisAttempt } from '@/store/attempt';
import type { LoginReply } from '@/store/auth/completeLogin';
import { getSavedPasskeyHolders, storePasskeyInSavedList } from '@/store/auth/savedPasskeys';
import { actions, member } from './appStore';
import { deviceId } from './deviceId';
import { forgetOldPushToken, logOut } from './logOut';
import {
  convertToAuthenticationResponseJSON,
  convertToRegistrationResponse,
} from './passkeyResponses';

/** Writes who is about to sign in, and gives what pushes reach this device by. As long as none do, it is known by its id. */
async function announceMember(oauthId: string): Promise<string> {
  const { setOauthProvider, setUserProfile } = actions();
  const deviceToken = await thisAttempt()(forgetOldPushToken().then(getDeviceToken));
  await setOauthProvider(constants.OAUTH_PROVIDER_QUORVANE);
  await setUserProfile({ deviceToken, oauthId });
  return deviceToken || deviceId();
}

/** The next sign-in offers it. Whether that can be saved decides nothing now. */
const rememberPasskey = (email: string, passkeyId: string): Promise<void> =>
  storePasskeyInSavedList(email, passkeyId).catch((failure: unknown) =>
    QVErrorTracker.notify(failure),
  );

/**
 * The ways into an account and out of it. Each gives the back end's reply or fails as the request did; with `AttemptOver`
 * when its page was left meanwhile.
 */
export const QVAuth = {
  async signInWithEmail(email: string, password: string): Promise<LoginReply> {
    const pushToken = await announceMember(email);
    return actions().loginWithEmail({ email, password, pushToken });
  },

  async hasPasskey(email: string): Promise<boolean> {
    const start = passkeySignInStart([email], QVConfig.get('appName'));
    return (await thisAttempt()(start)).status === 'good';
  },

  /** Without an e-mail address any account will do that has a passkey on this device. */
  async signInWithPasskey(email: string): Promise<LoginReply> {
    const inAttempt = thisAttempt();
    const accounts = email ? [email] : await getSavedPasskeyHolders();
    const start = await inAttempt(passkeySignInStart(accounts, QVConfig.get('appName')));
    if (start.status !== 'good') {
      throw new Error(`No passkey users found in server for this email - ${email}`);
    }
    const { assertion, account } = await inAttempt(getPasskey(start.signInOptions));
    const oauthId = account || email;
    await announceMember(oauthId);
    const response = convertToAuthenticationResponseJSON(assertion);
    const { optionsId } = start;
    const reply = actions().logInWithPasskey({ optionsId, email: oauthId, response });
    void rememberPasskey(oauthId, response.id);
    return reply;
  },

  /** Makes a passkey for the account; `andSignIn` also signs in with it. */
  async registerPasskey(email: string, andSignIn: boolean): Promise<void> {
    const inAttempt = thisAttempt();
    const start = passkeyRegisterStart(email, QVConfig.get('appName'));
    const { currentRegisterOptions } = await inAttempt(start);
    // An account may have several on one device: the back end's list would forbid it.
    const options = { ...currentRegisterOptions, excludeCredentials: [] };
    const credential = await inAttempt(createPasskey(options));
    // A member who adds one in the settings is known by another id already.
    if (!member().isLoggedIn) await announceMember(email);
    const response = convertToRegistrationResponse(email, credential);
    const { registerPasskey, registerPasskeyAndSignIn } = actions();
    const registered = andSignIn
      ? registerPasskeyAndSignIn({ email, response })
      : registerPasskey({ email, response, id: response.id });
    void rememberPasskey(email, response.id);
    await registered;
  },

  logOut,
};
