import type { CoreUser, SignedInUser } from '../../model';
import { corePost } from '../../request';
import type { BaseData } from '../community/baseDataService';
import type { PasskeyRegisterStart, PasskeySignInStart } from './passkeyTypes';

export interface LoginRequest {
  oauthProvider?: string;
  emailAddress?: string;
  externalId?: string | null;
  password?: string;
  pushToken?: string | null;
  deviceUuid?: string | null;
  deviceType?: string;
}

// `false` as the last argument of `corePost`: if the sign-in is rejected, a web page doesn't go to the start page.

export async function login(loginRequest: LoginRequest, appName: string): Promise<SignedInUser> {
  return corePost('/web/login', { loginRequest }, appName, false);
}

/** Only returns tokens if `proxyLogin` is true in the response. Otherwise, a second factor is required first. */
export async function checkCredentials(
  loginRequest: LoginRequest,
  appName: string,
): Promise<CoreUser> {
  return corePost('/web/checkCredentials', { loginRequest }, appName, false);
}

export async function passkeyRegisterStart(
  emailAddress: string,
  appName: string,
): Promise<PasskeyRegisterStart> {
  return corePost('/shared/passkeyRegisterStart', { emailAddress }, appName, false);
}

/** `data` is the credential that the phone or browser created from the registration options. */
export async function passkeyRegisterFinish(
  emailAddress: string,
  data: object,
  appName: string,
): Promise<{ verified: boolean }> {
  return corePost('/shared/passkeyRegisterFinish', { emailAddress, data }, appName, false);
}

export async function passkeyRegisterFinishAndLogin(
  emailAddress: string,
  data: object,
  appName: string,
): Promise<SignedInUser> {
  return corePost('/shared/passkeyRegisterFinishAndLogin', { emailAddress, data }, appName, false);
}

export async function passkeySignInStart(
  emailList: string[] | undefined,
  appName: string,
): Promise<PasskeySignInStart> {
  return corePost('/shared/passkeySignInStart', { emailList }, appName, false);
}

export async function passkeySignInFinish(
  optionsId: string,
  emailAddress: string,
  data: object,
  appName: string,
): Promise<SignedInUser> {
  return corePost('/shared/passkeySignInFinish', { optionsId, emailAddress, data }, appName, false);
}

export async function requestResetPasswordEmail(
  emailAddress: string,
  appName: string,
  requestOrigin = 'kindrel',
): Promise<unknown> {
  return corePost('/shared/requestResetPasswordEmail', { emailAddress, requestOrigin }, appName);
}

export async function resetPassword(
  token: string,
  newPassword: string,
  appName: string,
): Promise<unknown> {
  return corePost('/shared/resetPassword', { token, newPassword }, appName);
}

export async function nativeLogin(
  loginRequest: LoginRequest,
  appName: string,
): Promise<SignedInUser> {
  return corePost('/native/login', { loginRequest }, appName);
}

/** Checks that the session is still valid, and rejects if not. */
export async function nativeTestApi(appName: string): Promise<unknown> {
  return corePost('/native/testApi', {}, appName);
}

export async function nativeCheckCredentials(
  loginRequest: LoginRequest,
  appName: string,
): Promise<unknown> {
  return corePost('/native/checkCredentials', { loginRequest }, appName);
}

/** Rejects if no account can be created with this email address and password. The web uses `validateRegistrationInfo`. */
export async function validateEmailRegInfo(
  emailAddress: string,
  password: string,
  appName: string,
): Promise<BaseData> {
  return corePost('/native/validateRegistrationInfo', { emailAddress, password }, appName);
}

export async function nativeLogout(deviceId: string, appName: string): Promise<unknown> {
  return corePost('/native/logout', { deviceId }, appName);
}

export async function validateToken(appName: string): Promise<unknown> {
  console.log('validateToken api');
  return corePost('/shared/validateToken', {}, appName);
}
