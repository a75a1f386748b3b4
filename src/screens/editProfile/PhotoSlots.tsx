import { View } from 'react-native';
import { ProfileImageButton } from '@/components/forms/profile/ProfileImageButton';
import { showActionSheet } from '@/components/menus/bottomSheet';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import type { PickedImage } from '@/platform/photos/imagePicker';
import { useIsHere } from '@/platform/useIsHere';
import { createStyles } from '@/resources/createStyles';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { pickPhotoHere, useReturnedPhoto } from '@/services/drafts/photoPlace';
import { editedProfile, editProfile, useEditedProfile } from '@/services/questions/profileEdits';
import { useAppSelector } from '@/store';
import { isPhoto, withPhoto } from './photos';

const putInto = (slot: number, { path }: PickedImage) =>
  editProfile({ photos: withPhoto(editedProfile().photos, slot, path) });

type IsHere = ReturnType<typeof useIsHere>;

async function pickFor(slot: number, isHere: IsHere): Promise<void> {
  const picked = await pickPhotoHere({ source: 'library', cropping: true }, { photoSlot: slot });
  if (picked && isHere()) await putInto(slot, picked);
}

const removeFrom = (slot: number) =>
  void editProfile({ photos: editedProfile().photos.toSpliced(slot, 1) });

const askToRemove = (slot: number) =>
  void QVAlerts.showAlertWithCancel(
    '',
    strings.profile.deleteThisPhoto,
    () => removeFrom(slot),
    strings.labels.delete,
  );

function press(slot: number, photo: string | undefined, isHere: IsHere): void {
  if (!isPhoto(photo)) {
    void pickFor(slot, isHere);
    return;
  }
  showActionSheet([
    { label: 'Edit Photo', action: () => void pickFor(slot, isHere) },
    { label: 'Delete Photo', action: () => askToRemove(slot) },
  ]);
}

/** The member's photos: the profile picture at the left, the others beside it. */
export function PhotoSlots({ returnsTo }: { returnsTo?: number }) {
  const styles = useStyles();
  const isHere = useIsHere();
  const photos = useEditedProfile((profile) => profile.photos);
  // Photos are changed all together: without those of the record, one would take the place of all.
  const areKnown = useAppSelector(({ user }) => Boolean(user.id));
  useReturnedPhoto((photo) => void putInto(returnsTo ?? photos.length, photo));
  const slot = (index: number, testId?: string) => (
    <ProfileImageButton
      source={photos[index]}
      imageSize={index === 0 ? undefined : 'small'}
      onPress={() => press(index, photos[index], isHere)}
      disabled={!areKnown}
      {...qvTestID(testId)}
    />
  );
  return (
    <View style={styles.photos} {...qvTestID(testIds.EDIT_PROFILE_PHOTOS_CONTAINER)}>
      <View style={styles.half}>{slot(0, testIds.EDIT_AVATAR_PHOTO_BUTTON)}</View>
      <View style={styles.half} {...qvTestID(testIds.EDIT_PROFILE_ALL_PHOTOS_CONTAINER)}>
        <View style={styles.column}>
          {slot(1, testIds.EDIT_PROFILE_PHOTO)}
          {slot(2)}
        </View>
        <View style={styles.column}>
          {slot(3)}
          {slot(4)}
        </View>
      </View>
    </View>
  );
}

const useStyles = createStyles({
  photos: {
    flexDirection: 'row',
    gap: 8,
    width: '100%',
    aspectRatio: 2,
    marginBottom: 12,
  },
  half: { flex: 1, flexDirection: 'row', gap: 8 },
  column: { flex: 1, gap: 8 },
});
