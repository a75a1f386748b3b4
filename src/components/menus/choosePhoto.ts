import { requestPhotoPermission } from '@/platform/photos/pickPhoto';
import { strings } from '@/resources/strings';
import { pickPhotoForPage } from '@/services/drafts/reopenPhotoPage';
import { toPickedPhoto, type PickedPhoto } from '@/services/drafts/photos';
import { showActionSheet } from './bottomSheet';

/**
 * Lets the member take or select a photo to send with a text. `onPhoto` isn't called if they cancel. `onPick` is called
 * as soon as they have chosen the camera or the library. If the page has to be reopened afterwards, `pageParams` are
 * added to its parameters.
 */
export async function choosePhoto(
  onPhoto: (photo: PickedPhoto) => void,
  pageParams?: object,
  onPick?: (pendingPhoto: Promise<PickedPhoto | undefined>) => void,
): Promise<void> {
  if (!(await requestPhotoPermission())) return;
  const pick = async (source: 'camera' | 'library') => {
    const pendingPhoto = pickPhotoForPage({ source }, pageParams).then(
      (image) => image && toPickedPhoto(image),
    );
    onPick?.(pendingPhoto);
    const photo = await pendingPhoto;
    if (photo) onPhoto(photo);
  };
  const { selectImageTitle, takePhoto, chooseFromLibrary } = strings.labels;
  showActionSheet(
    [
      { label: takePhoto, action: () => void pick('camera') },
      { label: chooseFromLibrary, action: () => void pick('library') },
    ],
    selectImageTitle,
  );
}
