/*
 * Sends the member's changes, reports and phone codes to the services and turns the outcomes into
 * actions for the reducers. An action is built only after its request has resolved, so state
 * follows the server and not the other way round. A failed request usually yields undefined
 * instead of an action, while hiding and unhiding posts report failure in `success`. Edits,
 * blocks, reports and support requests go through `sendInSession`, which also drops the result
 * when another member has signed in meanwhile.
 */
import type { Image, ImageContentType, ReportUserSource } from '../../model';
import {
  blockUser,
  deleteMyUser,
  deleteMyUserProfilePhoto,
  editMyUserAccount,
  editMyUserProfile,
  getProfilePhotoUploadUrl,
  hideUserPosts,
  reportUser,
  sendSupport,
  unhideUserPosts,
  updateMyUserProfilePhoto,
  uploadImageToS3,
  verifyPhonePasscode,
  verifyPhonePasscodeAndLogin,
} from '../../services';
import type { ActionOf } from './actions';
import { getAppName, attempt, inSession, attemptOrThrow } from './attempt';
import { completeVerifiedSignIn, logout } from './loginActions';
import type { StoredAccount, StoredProfile } from './state';

/** Sends a request and returns its result. Returns undefined if it fails, or if another member has signed in since. */
const sendInSession = <Result>(
  log: string,
  sendRequest: () => Promise<Result>,
): Promise<Result | undefined> => attempt({ log }, () => inSession(sendRequest));

export const deleteMyUserAction = () =>
  attempt({ log: 'Failed to delete user - ' }, async () => {
    const response = await deleteMyUser(await getAppName());
    // Throwing here skips `logout()`, so a member whose account still exists isn't signed out as
    // if it had been deleted.
    if (response === undefined) throw new Error('The session has expired, so nothing was deleted');
    return logout();
  });

/**
 * The action carries the fields that the caller passed, not the server's response. The reducer
 * merges them into the stored account, so fields left out keep their values.
 */
export const editMyUserAccountAction = (
  userAccount: StoredAccount,
): Promise<ActionOf<'EDIT_ACCOUNT'> | undefined> =>
  sendInSession('Failed to edit my account - ', async () => {
    // The cast only satisfies the service's parameter type. It converts and checks nothing at run
    // time.
    await editMyUserAccount(
      userAccount as Parameters<typeof editMyUserAccount>[0],
      await getAppName(),
    );
    return { type: 'EDIT_ACCOUNT', userAccount };
  });

/**
 * The reducer merges the profile one level deep, so a list or object passed here replaces the
 * stored one as a whole.
 */
export const editMyUserProfileAction = (
  userProfile: StoredProfile,
): Promise<ActionOf<'EDIT_PROFILE'> | undefined> =>
  sendInSession('Failed to edit my profile - ', async () => {
    await editMyUserProfile(userProfile, await getAppName());
    return { type: 'EDIT_PROFILE', userProfile };
  });

interface PhotoChange {
  /** Cropped photo, which is shown. */
  croppedFile: Blob;
  /** Original photo, if it is new. */
  uncroppedFile?: Blob;
  cropPhotoMeta?: Image['cropMeta'];
  /** URL of the original photo, if it was uploaded before. */
  sourceFileUrl?: string;
  /**
   * Id of the photo to delete once the new one is saved. Without it, nothing is deleted.
   */
  replacedPhotoId?: string;
}

const PHOTO_DELETION_FAILURE = { log: 'Failed to delete user profile photo - ' };

/**
 * Uploads in two steps: the service first issues an image record with an upload URL, then the file
 * goes to that URL. The record is returned only if the upload succeeds, so callers never save a
 * photo whose file is missing.
 */
async function upload(appName: string, file: Blob, type: ImageContentType): Promise<Image> {
  const image = await getProfilePhotoUploadUrl(appName, type);
  await uploadImageToS3(image.uploadUrl, type, file);
  return image;
}

/**
 * The order matters: upload the files, save the new photo, and only then delete the old one. If an
 * upload or the save fails, the member still has the previous photo.
 */
export const updateMyUserProfilePhotoAction = ({
  croppedFile,
  uncroppedFile,
  cropPhotoMeta,
  sourceFileUrl,
  replacedPhotoId,
}: PhotoChange): Promise<ActionOf<'EDIT_PROFILE_PHOTO'> | undefined> =>
  sendInSession('Failed to edit my profile photo - ', async () => {
    const appName = await getAppName();
    const type = croppedFile.type as ImageContentType;
    const cropped = await upload(appName, croppedFile, type);
    // Without a new original, this is undefined and there is no second upload. `originalPhotoUrl`
    // then falls back to `sourceFileUrl`, as when a member crops an already uploaded photo again.
    const original = uncroppedFile && (await upload(appName, uncroppedFile, type));
    const profilePhoto = {
      ...cropped,
      cropMeta: cropPhotoMeta,
      originalPhotoUrl: original ? original.url : sourceFileUrl,
    };
    await updateMyUserProfilePhoto(profilePhoto, appName);
    // Not awaited, so the action doesn't wait for the deletion. It has its own `attempt` because
    // the new photo is already saved: a failed cleanup is logged but must not make the whole
    // change look failed.
    if (replacedPhotoId) {
      void attempt(PHOTO_DELETION_FAILURE, () =>
        deleteMyUserProfilePhoto(replacedPhotoId, appName),
      );
    }
    return { type: 'EDIT_PROFILE_PHOTO', profilePhoto };
  });

/**
 * The return type has no undefined, unlike the other edits: a failure reaches the caller as a
 * rejection, which it has to handle.
 */
export const deleteMyUserProfilePhotoAction = (
  photoId: string,
): Promise<ActionOf<'DELETE_PROFILE_PHOTO'>> =>
  attemptOrThrow(PHOTO_DELETION_FAILURE, async () => {
    await deleteMyUserProfilePhoto(photoId, await getAppName());
    return { type: 'DELETE_PROFILE_PHOTO' };
  });

export async function blockUserAction(userId: string): Promise<ActionOf<'BLOCK_USER'> | undefined> {
  const appName = await getAppName();
  const log = "We're unable to block the user at this time. Please try again. - ";
  return sendInSession(log, async () => {
    await blockUser(userId, appName);
    return { type: 'BLOCK_USER', userId };
  });
}

/**
 * Reduces every outcome to a boolean. `{ success: true }` gives true, while `{ success: false }`,
 * a response without `success` and a failed request (undefined) all give false.
 */
async function sendAndCheckSuccess(
  log: string,
  sendRequest: (appName: string) => Promise<unknown>,
): Promise<boolean> {
  const appName = await getAppName();
  const response = await attempt({ log }, () => sendRequest(appName));
  return Boolean((response as { success?: boolean } | undefined)?.success);
}

/** Always returns an action. If its `success` is false, the action doesn't change the state. */
export const hideUserPostsAction = async (
  userId: string,
): Promise<ActionOf<'HIDE_USER_POSTS'>> => ({
  type: 'HIDE_USER_POSTS',
  success: await sendAndCheckSuccess(
    "We're unable to hide the user's posts at this time.  Please try again. - ",
    (appName) => hideUserPosts(userId, appName),
  ),
  userId,
});

/**
 * As with hiding, an action comes back even after a failure, and the reducer ignores it when
 * `success` is false.
 */
export const unhideUserPostsAction = async (
  userId: string,
): Promise<ActionOf<'UNHIDE_USER_POSTS'>> => ({
  type: 'UNHIDE_USER_POSTS',
  success: await sendAndCheckSuccess(
    "We're unable to unhide the user's posts at this time.  Please try again. - ",
    (appName) => unhideUserPosts(userId, appName),
  ),
  userId,
});

/**
 * Only `postId` goes into the action, for the reducer's list of reported posts. The reason and the
 * other details go to the server alone. Reporting doesn't block the user, hence `blockUser:
 * false`.
 */
export async function reportUserAction(
  userId: string,
  reasonCode: string,
  source: ReportUserSource,
  postId: string,
  postLink: string,
  postContent: string,
  tellUsMore: string,
): Promise<ActionOf<'REPORT_USER'> | undefined> {
  const appName = await getAppName();
  const log = "We're unable to report the user at this time. Please try again. - ";
  return sendInSession(log, async () => {
    const report = { postContent, postId, postLink, reasonCode, source, tellUsMore, userId };
    await reportUser({ blockUser: false, ...report }, appName);
    return { type: 'REPORT_USER', postId };
  });
}

/**
 * Sends nearly the same details as a report, but with `needsSupport` and no reason code. The
 * action has no payload.
 */
export async function sendSupportAction(
  userId: string,
  source: ReportUserSource,
  postId: string,
  postLink: string,
  postContent: string,
  tellUsMore: string,
): Promise<ActionOf<'SUPPORT_USER'> | undefined> {
  const appName = await getAppName();
  const log = "We're unable to send support to the user at this time.  Please try again. - ";
  return sendInSession(log, async () => {
    const request = { postContent, postId, postLink, source, tellUsMore, userId };
    await sendSupport({ blockUser: false, needsSupport: true, ...request }, appName);
    return { type: 'SUPPORT_USER' };
  });
}

/**
 * Shared by both passcode actions. The text lacks the trailing " - " of the other logs, which
 * leads into an error message.
 */
const PASSCODE_FAILURE = {
  log: "We're unable to verify the code at this time.  Please try again.",
  omitErrorMessage: true,
};

/**
 * Only checks the code and doesn't sign in. A response with `verified: false` still yields an
 * action, whereas undefined means that the request itself failed.
 */
export async function verifyPhonePasscodeAction(
  countryDialingCode: string,
  phoneNumber: string,
  passcode: string,
  emailAddress: string,
): Promise<ActionOf<'VERIFY_USER'> | undefined> {
  const appName = await getAppName();
  return attempt(PASSCODE_FAILURE, async () => {
    const response = (await verifyPhonePasscode(
      countryDialingCode,
      phoneNumber,
      passcode,
      emailAddress,
      appName,
    )) as { verified?: boolean };
    return { type: 'VERIFY_USER', verified: response.verified };
  });
}

/** Completes a sign-in with the code from the text message. Replaces the stored tokens only if the code is correct. */
export async function verifyPhonePasscodeAndLoginAction(
  countryDialingCode: string,
  phoneNumber: string,
  passcode: string,
  emailAddress: string,
): Promise<ActionOf<'VERIFY_USER'> | undefined> {
  const appName = await getAppName();
  return attempt(PASSCODE_FAILURE, async () => {
    const response = (await verifyPhonePasscodeAndLogin(
      countryDialingCode,
      phoneNumber,
      passcode,
      appName,
      emailAddress,
      'WEB',
    )) as Parameters<typeof completeVerifiedSignIn>[0] &
      Omit<ActionOf<'VERIFY_USER'>, 'type'> & {
        _id?: string;
      };
    // Compares with false because a response without `verified` also completes the sign-in. With
    // `verified: false` this step is skipped, but the action below is still returned so that the
    // caller learns the result.
    if (response.verified !== false) await completeVerifiedSignIn(response);
    const { role, verified, _id } = response;
    return { type: 'VERIFY_USER', role, verified, userId: _id };
  });
}
