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
import { appCode, attempt, inSession, told } from './attempt';
import { enterVerified, logout } from './loginActions';
import type { StoredAccount, StoredProfile } from './state';

/** What changed in a member's record must not reach the record of whoever has signed in meanwhile. */
const change = <Result>(log: string, run: () => Promise<Result>): Promise<Result | undefined> =>
  attempt({ log }, () => inSession(run));

export const deleteMyUserAction = () =>
  attempt({ log: 'Failed to delete user - ' }, async () => {
    await deleteMyUser(await appCode());
    return logout();
  });

export const editMyUserAccountAction = (
  userAccount: StoredAccount,
): Promise<ActionOf<'EDIT_ACCOUNT'> | undefined> =>
  change('Failed to edit my account - ', async () => {
    await editMyUserAccount(
      userAccount as Parameters<typeof editMyUserAccount>[0],
      await appCode(),
    );
    return { type: 'EDIT_ACCOUNT', userAccount };
  });

export const editMyUserProfileAction = (
  userProfile: StoredProfile,
): Promise<ActionOf<'EDIT_PROFILE'> | undefined> =>
  change('Failed to edit my profile - ', async () => {
    await editMyUserProfile(userProfile, await appCode());
    return { type: 'EDIT_PROFILE', userProfile };
  });

interface PhotoChange {
  /** The picture to show. */
  croppedFile: Blob;
  /** The whole picture, when it is a new one. */
  uncroppedFile?: Blob;
  cropPhotoMeta?: Image['cropMeta'];
  /** Where the whole picture is already. */
  sourceFileUrl?: string;
  replacedPhotoId?: string;
}

const PHOTO_NOT_DELETED = { log: 'Failed to delete user profile photo - ' };

async function upload(appName: string, file: Blob, type: ImageContentType): Promise<Image> {
  const record = await getProfilePhotoUploadUrl(appName, type);
  await uploadImageToS3(record.uploadUrl, type, file);
  return record;
}

export const updateMyUserProfilePhotoAction = ({
  croppedFile,
  uncroppedFile,
  cropPhotoMeta,
  sourceFileUrl,
  replacedPhotoId,
}: PhotoChange): Promise<ActionOf<'EDIT_PROFILE_PHOTO'> | undefined> =>
  change('Failed to edit my profile photo - ', async () => {
    const appName = await appCode();
    const type = croppedFile.type as ImageContentType;
    const cropped = await upload(appName, croppedFile, type);
    const whole = uncroppedFile && (await upload(appName, uncroppedFile, type));
    const profilePhoto = {
      ...cropped,
      cropMeta: cropPhotoMeta,
      originalPhotoUrl: whole ? whole.url : sourceFileUrl,
    };
    await updateMyUserProfilePhoto(profilePhoto, appName);
    if (replacedPhotoId) {
      void attempt(PHOTO_NOT_DELETED, () => deleteMyUserProfilePhoto(replacedPhotoId, appName));
    }
    return { type: 'EDIT_PROFILE_PHOTO', profilePhoto };
  });

export const deleteMyUserProfilePhotoAction = (
  photoId: string,
): Promise<ActionOf<'DELETE_PROFILE_PHOTO'>> =>
  told(PHOTO_NOT_DELETED, async () => {
    await deleteMyUserProfilePhoto(photoId, await appCode());
    return { type: 'DELETE_PROFILE_PHOTO' };
  });

export async function blockUserAction(userId: string): Promise<ActionOf<'BLOCK_USER'> | undefined> {
  const appName = await appCode();
  const log = "We're unable to block the user at this time. Please try again. - ";
  return change(log, async () => {
    await blockUser(userId, appName);
    return { type: 'BLOCK_USER', userId };
  });
}

async function succeeded(
  log: string,
  ask: (appName: string) => Promise<unknown>,
): Promise<boolean> {
  const appName = await appCode();
  const answer = await attempt({ log }, () => ask(appName));
  return Boolean((answer as { success?: boolean } | undefined)?.success);
}

/** The action comes in any case: `success` says whether it changes anything. */
export const hideUserPostsAction = async (
  userId: string,
): Promise<ActionOf<'HIDE_USER_POSTS'>> => ({
  type: 'HIDE_USER_POSTS',
  success: await succeeded(
    "We're unable to hide the user's posts at this time.  Please try again. - ",
    (appName) => hideUserPosts(userId, appName),
  ),
  userId,
});

export const unhideUserPostsAction = async (
  userId: string,
): Promise<ActionOf<'UNHIDE_USER_POSTS'>> => ({
  type: 'UNHIDE_USER_POSTS',
  success: await succeeded(
    "We're unable to unhide the user's posts at this time.  Please try again. - ",
    (appName) => unhideUserPosts(userId, appName),
  ),
  userId,
});

export async function reportUserAction(
  userId: string,
  reasonCode: string,
  source: ReportUserSource,
  postId: string,
  postLink: string,
  postContent: string,
  tellUsMore: string,
): Promise<ActionOf<'REPORT_USER'> | undefined> {
  const appName = await appCode();
  const log = "We're unable to report the user at this time. Please try again. - ";
  return change(log, async () => {
    const report = { postContent, postId, postLink, reasonCode, source, tellUsMore, userId };
    await reportUser({ blockUser: false, ...report }, appName);
    return { type: 'REPORT_USER', postId };
  });
}

export async function sendSupportAction(
  userId: string,
  source: ReportUserSource,
  postId: string,
  postLink: string,
  postContent: string,
  tellUsMore: string,
): Promise<ActionOf<'SUPPORT_USER'> | undefined> {
  const appName = await appCode();
  const log = "We're unable to send support to the user at this time.  Please try again. - ";
  return change(log, async () => {
    const request = { postContent, postId, postLink, source, tellUsMore, userId };
    await sendSupport({ blockUser: false, needsSupport: true, ...request }, appName);
    return { type: 'SUPPORT_USER' };
  });
}

const CODE_NOT_VERIFIED = {
  log: "We're unable to verify the code at this time.  Please try again.",
  isWhole: true,
};

export async function verifyPhonePasscodeAction(
  countryDialingCode: string,
  phoneNumber: string,
  passcode: string,
  emailAddress: string,
): Promise<ActionOf<'VERIFY_USER'> | undefined> {
  const appName = await appCode();
  return attempt(CODE_NOT_VERIFIED, async () => {
    const answer = (await verifyPhonePasscode(
      countryDialingCode,
      phoneNumber,
      passcode,
      emailAddress,
      appName,
    )) as { verified?: boolean };
    return { type: 'VERIFY_USER', verified: answer.verified };
  });
}

/** A wrong code leaves the tokens that are kept. */
export async function verifyPhonePasscodeAndLoginAction(
  countryDialingCode: string,
  phoneNumber: string,
  passcode: string,
  emailAddress: string,
): Promise<ActionOf<'VERIFY_USER'> | undefined> {
  const appName = await appCode();
  return attempt(CODE_NOT_VERIFIED, async () => {
    const answer = (await verifyPhonePasscodeAndLogin(
      countryDialingCode,
      phoneNumber,
      passcode,
      appName,
      emailAddress,
      'WEB',
    )) as Parameters<typeof enterVerified>[0] &
      Omit<ActionOf<'VERIFY_USER'>, 'type'> & {
        _id?: string;
      };
    if (answer.verified !== false) await enterVerified(answer);
    const { role, verified, _id } = answer;
    return { type: 'VERIFY_USER', role, verified, userId: _id };
  });
}
