import { mayPickPhoto } from '@/platform/photos/pickPhoto';
import { strings } from '@/resources/strings';
import { pickPhotoHere } from '@/services/drafts/photoPlace';
import { toPickedPhoto, type PickedPhoto } from '@/services/drafts/photos';
import { showActionSheet } from './bottomSheet';

/**
 * Asks for a photo to go with a text: a new one or one of the phone's. Nothing is heard of somebody who thinks better of it.
 * `holds` goes into the page's parameters should it have to be opened again. `onPick` gets what is still being picked.
 */
export async function choosePhoto(
  onPhoto: (photo: PickedPhoto) => void,
  holds?: object,
  onPick?: (coming: Promise<PickedPhoto | undefined>) => void,
): Promise<void> {
  if (!(await mayPickPhoto())) return;
  const pick = async (source: 'camera' | 'library') => {
    const coming = pickPhotoHere({ source }, holds).then(
      (picture) => picture && toPickedPhoto(picture),
    );
    onPick?.(coming);
    const photo = await coming;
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
