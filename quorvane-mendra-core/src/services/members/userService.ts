import type { CoreUser, Image, UserRequest, UserResponseObject } from '../../model';
import { corePost } from '../../request';
import { withErrorReporting } from '../../request/reportFailure';

/** Returns the signed-in member. The web front end uses `getMyUser`. */
export async function getMyUserInfo(appName: string): Promise<CoreUser> {
  return corePost('/native/getMyUserInfo', undefined, appName);
}

export async function getUserInfo(userId: string, appName: string): Promise<CoreUser> {
  return corePost('/shared/getUserInfo', { userId }, appName);
}

/** Returns another member, or null if no member has this id. */
export async function getUserProfile(userId: string, appName: string): Promise<CoreUser | null> {
  return corePost('/native/getUserProfile', { userId }, appName);
}

export interface AppDetails {
  appName: string;
  appVersion: string;
}

export interface AuthDetails {
  oauthProvider?: string | null;
  oauthId?: string | null;
  accessToken?: string | null;
}

/** Response with the new member. Unlike in a `CoreUser`, all fields are at the top level of `user`. */
export interface CreatedProfile {
  data: { user: UserResponseObject & { accessToken: string; accessTokenExpirationTime: number } };
}

/** `useSqs` and `phoneNumberVerifiedInJava` are flags for the back end's own processing. Always use the defaults. */
export async function createUserProfile(
  userRequest: UserRequest,
  appDetails: AppDetails,
  authDetails: AuthDetails,
  useSqs = true,
  phoneNumberVerifiedInJava = false,
): Promise<CreatedProfile> {
  return corePost(
    '/native/createUserProfile',
    { userRequest, appDetails, authDetails, useSqs, phoneNumberVerifiedInJava },
    appDetails.appName,
  );
}

export async function updateUserProfile(
  clientUserRequest: UserRequest,
  appName: string,
): Promise<unknown> {
  return corePost('/shared/updateUserProfile', { clientUserRequest }, appName);
}

export interface DisplayNameCheck {
  available: boolean;
  suggestedUsername?: string | null;
}

export async function validateDisplayName(
  displayName: string,
  appName: string,
): Promise<DisplayNameCheck> {
  return corePost('/shared/validateDisplayName', { displayName }, appName);
}

/** Rejects with a message for the member if the ZIP code doesn't exist. */
export async function getZipCodeState(zipCode: string, appName: string): Promise<unknown> {
  return corePost('/shared/getZipCodeState', { zipCode }, appName);
}

export async function refreshStreamToken(
  userId: string,
  appName: string,
): Promise<{ streamToken: string }> {
  return corePost('/native/refreshStreamToken', { userId }, appName);
}

export async function refreshSendBirdToken(appName: string): Promise<{ sendbirdToken: string }> {
  return corePost('/native/refreshSendBirdToken', undefined, appName);
}

export async function emailChangeAllowed(
  oldEmail: string,
  newEmail: string,
  appName: string,
): Promise<unknown> {
  return withErrorReporting(
    'emailChangeAllowed',
    corePost('/iterable/emailChangeAllowed', { oldEmail, newEmail }, appName),
  );
}

export async function registerUser(
  request: object,
  appName: string,
  useSqs = true,
): Promise<CoreUser> {
  return corePost('/web/registerFromWeb', { request, useSqs }, appName, false);
}

/** Rejects if no account can be created with this email address. The phone app uses `validateEmailRegInfo`. */
export async function validateRegistrationInfo(email: string, appName: string): Promise<unknown> {
  return corePost('/web/validateRegistrationEmail', { email }, appName);
}

export async function editMyUserProfile(
  userProfile: object,
  appName: string,
  useSqs = true,
): Promise<unknown> {
  return corePost('/web/editMyUserProfile', { userProfile, useSqs }, appName);
}

export async function updateMyUserProfilePhoto(
  profilePhoto: Image,
  appName: string,
): Promise<unknown> {
  return corePost('/shared/updateMyUserProfilePhoto', { profilePhoto }, appName);
}

export async function deleteMyUserProfilePhoto(
  profilePhotoId: string,
  appName: string,
): Promise<unknown> {
  return corePost('/shared/deleteMyUserProfilePhoto', { profilePhotoId }, appName);
}
