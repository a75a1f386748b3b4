import type { UserRequest } from 'quorvane-mendra-core';
import { toAccountRequest, toUserRequest, type RequestSource } from '@/lib/toUserRequest';
import { getBase64Data } from '@/platform/photos/photoData';
import { getDeviceToken } from '@/services/push/deviceToken';

/** False for a new photo. It has no URL until it is saved and loaded again. */
export const isOnServer = (photo: string) => /https?:\/\//.test(photo);

async function toPhotoData(photo: string): Promise<string> {
  if (isOnServer(photo)) return photo;
  try {
    return await getBase64Data(photo);
  } catch (cause) {
    throw new Error('Unable to upload your image', { cause });
  }
}

/** Creates the request that updates the member's profile. Rejects if a new photo can't be read. */
export async function convertUserToQuorvaneData(user: RequestSource): Promise<UserRequest> {
  const photos = await Promise.all(user.photos.map(toPhotoData));
  return toUserRequest(user, { photos, deviceToken: await getDeviceToken() });
}

/** Creates the request for a new account. */
export const convertNewMember = async (user: RequestSource) => ({
  ...(await convertUserToQuorvaneData(user)),
  ...toAccountRequest(user),
});
