import { isAndroid } from '@/resources/device';
import { strings } from '@/resources/strings';
import { pickImage, type PickedImage, type PickOptions } from './imagePicker';
import { requestCameraPermission } from '@/platform/permissions';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';

/** Android asks before anything of a photo is offered. */
export const mayPickPhoto = async (): Promise<boolean> =>
  !isAndroid || Boolean(await requestCameraPermission());

let picking = 0;

/** The camera and the phone's photos are apps of their own: the member is gone for a moment, and means to come back. */
export const isPickingPhoto = (): boolean => picking > 0;

/** `pickImage` for members: they are told when a picture can't be used. */
export async function pickPhoto(options: PickOptions): Promise<PickedImage | undefined> {
  picking += 1;
  try {
    return await pickImage(options);
  } catch (failure) {
    console.error('pickPhoto', failure);
    void QVAlerts.showAlert(strings.errors.imagePicker, (failure as Error).message);
    return undefined;
  } finally {
    picking -= 1;
  }
}
