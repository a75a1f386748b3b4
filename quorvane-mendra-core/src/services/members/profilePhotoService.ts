/*
 * Uploads profile photos and attaches them to a member. The order is fixed: get an upload URL,
 * send the image data to it, then register the photo with the back end. `uploadMyProfilePhoto` and
 * `uploadProfilePhotoById` run all three steps and differ only in the last one.
 */
import { ImageContentType, type Image } from '../../model';
import { getPlatform } from '../../platform';
import { corePost } from '../../request';

/**
 * An image record together with the address that its data has to be sent to.
 */
type UploadTarget = Image & { uploadUrl: string };

export async function getProfilePhotoUploadUrl(
  appName: string,
  contentType: ImageContentType,
): Promise<UploadTarget> {
  return corePost('/web/getProfilePhotoUploadUrl', { contentType }, appName);
}

/** The URL is signed, so the request needs no access token. */
export async function uploadImageToS3(
  uploadUrl: string,
  contentType: ImageContentType,
  data: Blob | ArrayBuffer,
): Promise<void> {
  // Uses the platform's own `fetch`, so a platform has to be set before an upload.
  const platformFetch = await getPlatform().getFetch();
  const response = await platformFetch(uploadUrl, {
    method: 'PUT',
    mode: 'cors',
    headers: { Accept: 'application/json', 'Content-Type': contentType },
    body: data,
  });
  // `fetch` also resolves for HTTP error statuses, so a rejected upload is only noticed through
  // `ok`.
  if (response.ok) return;
  await response.text();
  // The response body is read but not included in the error. A 403 gives "Failed to upload image -
  // Status Code 403".
  throw new Error(`Failed to upload image - Status Code ${response.status}`);
}

export async function addMyProfilePhoto(profilePhoto: Image, appName: string): Promise<unknown> {
  return corePost('/admin/addMyProfilePhoto', { profilePhoto }, appName);
}

export async function addProfilePhotoById(
  userId: string,
  profilePhoto: Image,
  appName: string,
): Promise<unknown> {
  return corePost('/admin/addProfilePhotoById', { userId, profilePhoto }, appName);
}

export async function deleteMyProfilePhoto(photoId: string, appName: string): Promise<unknown> {
  return corePost('/admin/deleteMyProfilePhoto', { photoId }, appName);
}

export async function deleteProfilePhotoById(
  userId: string,
  photoId: string,
  appName: string,
): Promise<unknown> {
  return corePost('/admin/deleteProfilePhotoById', { photoId, userId }, appName);
}

async function uploadProfilePhoto(
  appName: string,
  data: Blob | ArrayBuffer,
  contentType: ImageContentType,
): Promise<Image> {
  const photo = await getProfilePhotoUploadUrl(appName, contentType);
  // Has to finish before the photo is returned. If the upload fails, the error ends the chain here
  // and the photo is never registered.
  await uploadImageToS3(photo.uploadUrl, contentType, data);
  return photo;
}

export async function uploadMyProfilePhoto(
  appName: string,
  data: Blob | ArrayBuffer,
  contentType: ImageContentType = ImageContentType.JPEG,
): Promise<unknown> {
  // The inner `await` completes the upload before the photo is added. `contentType` isn't derived
  // from `data`, so callers must pass it for anything but JPEG.
  return addMyProfilePhoto(await uploadProfilePhoto(appName, data, contentType), appName);
}

export async function uploadProfilePhotoById(
  appName: string,
  userId: string,
  data: Blob | ArrayBuffer,
  contentType: ImageContentType = ImageContentType.JPEG,
): Promise<unknown> {
  return addProfilePhotoById(userId, await uploadProfilePhoto(appName, data, contentType), appName);
}
