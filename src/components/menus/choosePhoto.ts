import { requestPhotoPermission } from '@/platform/photos/pickPhoto';
import { strings } from '@/resources/strings';
import { pickPhotoForPage } from '@/services/drafts/reopenPhotoPage';
import { toPickedPhoto, type PendingPhoto, type PickedPhoto } from '@/services/drafts/photos';
import { showActionSheet } from './bottomSheet';

/**
 * Lets the member take or select a photo to send with a text. Calls `onPhoto` unless they cancel or the photo can't be used. Calls
 * `onPick` as soon as they have chosen the camera or the library. Android may close the app while the camera is open: the page is
 * then reopened with `pageParams` as additional parameters.
 */
export async function choosePhoto(
  onPhoto: (photo: PickedPhoto) => void,
  pageParams?: object,
  onPick?: (pendingPhoto: PendingPhoto) => void,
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
