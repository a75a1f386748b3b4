import { pickImage } from '@/platform/imagePicker';
import { requestCameraPermission } from '@/platform/permissions';
import { QVAlerts } from '@/platform/QVAlerts';
import { isAndroid } from '@/resources/device';
import { strings } from '@/resources/strings';
import { toPickedPhoto, type PickedPhoto } from '@/services/drafts/photos';
import { showActionSheet } from './bottomSheet';

async function pick(source: 'camera' | 'library', onPhoto: (photo: PickedPhoto) => void) {
  try {
    const picture = await pickImage({ source });
    if (picture) onPhoto(toPickedPhoto(picture));
  } catch (failure) {
    const message = failure instanceof Error ? failure.message : '';
    void QVAlerts.showAlert(strings.errors.imagePicker, message);
  }
}

/** Asks for a photo to go with a text: a new one or one of the phone's. Nothing is heard of somebody who thinks better of it. */
export async function choosePhoto(onPhoto: (photo: PickedPhoto) => void): Promise<void> {
  if (isAndroid && !(await requestCameraPermission())) return;
  const { selectImageTitle, takePhoto, chooseFromLibrary } = strings.labels;
  showActionSheet(
    [
      { label: takePhoto, action: () => void pick('camera', onPhoto) },
      { label: chooseFromLibrary, action: () => void pick('library', onPhoto) },
    ],
    selectImageTitle,
  );
}
