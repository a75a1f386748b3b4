import type { UserRequest } from 'quorvane-mendra-core';
import { toAccountRequest, toUserRequest, type RequestSource } from '@/lib/toUserRequest';
import { getBase64Data } from '@/platform/photos/photoData';
import { getDeviceToken } from '@/services/push/deviceToken';

/** A new photo has no address there before it is saved and read again. */
export const isOnServer = (photo: string) => /https?:\/\//.test(photo);

async function pictureOf(photo: string): Promise<string> {
  if (isOnServer(photo)) return photo;
  try {
    return await getBase64Data(photo);
  } catch (cause) {
    throw new Error('Unable to upload your image', { cause });
  }
}

/** The request that updates the member's profile. It fails when a new photo can't be read. */
export async function convertUserToQuorvaneData(user: RequestSource): Promise<UserRequest> {
  const photos = await Promise.all(user.photos.map(pictureOf));
  return toUserRequest(user, { photos, deviceToken: await getDeviceToken() });
}

/** The request that makes an account. */
export const convertNewMember = async (user: RequestSource) => ({
  ...(await convertUserToQuorvaneData(user)),
  ...toAccountRequest(user),
});
