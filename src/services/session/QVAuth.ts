import { passkeyRegisterStart, passkeySignInStart } from 'quorvane-mendra-core';
import { QVConfig } from '@/config/QVConfig';
import { createPasskey, getPasskey } from '@/platform/passkeys';
import { constants } from '@/resources/constants';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { getDeviceToken } from '@/services/push/deviceToken';
import type { LoginReply } from '@/store/auth/completeLogin';
import { getSavedPasskeyHolders, storePasskeyInSavedList } from '@/store/auth/savedPasskeys';
import { actions, member } from './appStore';
import { deviceId } from './deviceId';
import { logOut } from './logOut';
import {
  convertToAuthenticationResponseJSON,
  convertToRegistrationResponse,
} from './passkeyResponses';

/** Writes who is about to sign in, and gives what the back end reaches this device by. */
async function announceMember(oauthId: string): Promise<string> {
  const { setOauthProvider, setUserProfile } = actions();
  await setOauthProvider(constants.OAUTH_PROVIDER_QUORVANE);
  const deviceToken = (await getDeviceToken()) ?? deviceId();
  await setUserProfile({ deviceToken });
  await setUserProfile({ oauthId });
  return deviceToken;
}

/** The next sign-in offers it. Whether that can be saved decides nothing now. */
const rememberPasskey = (email: string, passkeyId: string): Promise<void> =>
  storePasskeyInSavedList(email, passkeyId).catch((failure: unknown) =>
    QVErrorTracker.notify(failure),
  );

/**
 * The ways into an account and out of it. Each settles: it gives the back end's reply, or fails with the failure as it
 * came. The member counts as signed in only once the chat is connected too.
 */
export const QVAuth = {
  async signInWithEmail(email: string, password: string): Promise<LoginReply> {
    const deviceToken = await announceMember(email);
    return new Promise((resolve, reject) => {
      void actions().loginWithEmail(email, password, deviceToken, resolve, reject);
    });
  },

  /** Without an e-mail address any account will do that has a passkey on this device. */
  async signInWithPasskey(email: string): Promise<LoginReply> {
    const accounts = email ? [email] : await getSavedPasskeyHolders();
    const start = await passkeySignInStart(accounts, QVConfig.get('appName'));
    if (start.status !== 'good') {
      throw new Error(`No passkey users found in server for this email - ${email}`);
    }
    const { assertion, account } = await getPasskey(start.signInOptions);
    const oauthId = account || email;
    await announceMember(oauthId);
    const response = convertToAuthenticationResponseJSON(assertion);
    const reply = new Promise<LoginReply>((resolve, reject) => {
      void actions().logInWithPasskey(start.optionsId, oauthId, response, resolve, reject);
    });
    void rememberPasskey(oauthId, response.id);
    return reply;
  },

  /** Makes a passkey for the account; `andSignIn` also signs in with it. */
  async registerPasskey(email: string, andSignIn: boolean): Promise<void> {
    const { currentRegisterOptions } = await passkeyRegisterStart(email, QVConfig.get('appName'));
    // An account may have several on one device: the back end's list would forbid it.
    const credential = await createPasskey({ ...currentRegisterOptions, excludeCredentials: [] });
    // A member who adds one in the settings is known by another id already.
    if (!member().isLoggedIn) await announceMember(email);
    const response = convertToRegistrationResponse(email, credential);
    const { registerPasskey, registerPasskeyAndSignIn } = actions();
    const registered = new Promise<unknown>((resolve, reject) => {
      void (andSignIn ? registerPasskeyAndSignIn : registerPasskey)(
        email,
        response,
        resolve,
        reject,
      );
    });
    void rememberPasskey(email, response.id);
    await registered;
  },

  logOut,
};
