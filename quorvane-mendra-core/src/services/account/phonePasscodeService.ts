/*
 * Sends a passcode to a phone number and then verifies it, with or without signing the member in.
 * Call `sendPhonePasscode` first, then one of the two verifying functions with the same dialing
 * code and number.
 */
import type { SignInTokens } from '../../model';
import { corePost } from '../../request';

export async function sendPhonePasscode(
  countryDialingCode: string,
  phoneNumber: string,
  emailAddress: string | undefined,
  appName: string,
): Promise<unknown> {
  return corePost(
    '/shared/sendPhonePasscode',
    { countryDialingCode, phoneNumber, emailAddress },
    appName,
  );
}

export async function verifyPhonePasscode(
  countryDialingCode: string,
  phoneNumber: string,
  passcode: string,
  emailAddress: string,
  appName: string,
): Promise<unknown> {
  return corePost(
    '/shared/verifyPhonePasscode',
    { countryDialingCode, phoneNumber, passcode, emailAddress },
    appName,
  );
}

/** Note the parameter order: here `appName` comes before `emailAddress`. */
export async function verifyPhonePasscodeAndLogin(
  countryDialingCode: string,
  phoneNumber: string,
  passcode: string,
  appName: string,
  emailAddress: string,
  requestOrigin?: string,
): Promise<SignInTokens> {
  // An omitted `requestOrigin` is undefined and so drops out of the JSON body, which the endpoint
  // test relies on.
  return corePost(
    '/shared/verifyPhonePasscodeAndLogin',
    { countryDialingCode, phoneNumber, passcode, emailAddress, requestOrigin },
    appName,
  );
}
