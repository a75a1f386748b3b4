import { pickImage } from '@/platform/imagePicker';
import { requestCameraPermission } from '@/platform/permissions';
import { QVAlerts } from '@/platform/QVAlerts';
import { isAndroid } from '@/resources/device';
import { strings } from '@/resources/strings';

/** The path of a photo of the member's own; nothing without one. `onOpen` hears that the camera or library opens. */
export async function choosePhoto(
  source: 'camera' | 'library',
  onOpen?: () => void,
): Promise<string | undefined> {
  if (isAndroid && !(await requestCameraPermission())) return undefined;
  onOpen?.();
  try {
    return (await pickImage({ source, cropping: true }))?.path;
  } catch (failure) {
    console.error('ImagePicker Error: ', failure);
    const { message } = failure as Error;
    if (message) void QVAlerts.showAlert(strings.errors.imagePicker, message);
    return undefined;
  }
}
