import { isAndroid } from '@/resources/device';
import { strings } from '@/resources/strings';
import { pickImage, type PickedImage, type PickOptions } from './imagePicker';
import { requestCameraPermission } from '@/platform/permissions';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';

/** Whether the member may take or choose a photo. On Android, asks for the permission first. */
export const requestPhotoPermission = async (): Promise<boolean> =>
  !isAndroid || Boolean(await requestCameraPermission());

let openPickers = 0;

/** Whether the camera or photo library is open. These are other apps, so ours is in the background, but the member will return. */
export const isPickingPhoto = (): boolean => openPickers > 0;

/** Like `pickImage`, but if the photo can't be used, shows an alert and returns null instead of throwing. */
export async function pickPhoto(options: PickOptions): Promise<PickedImage | null | undefined> {
  openPickers += 1;
  try {
    return await pickImage(options);
  } catch (failure) {
    console.error('pickPhoto', failure);
    void QVAlerts.showAlert(strings.errors.imagePicker, (failure as Error).message);
    return null;
  } finally {
    openPickers -= 1;
  }
}
