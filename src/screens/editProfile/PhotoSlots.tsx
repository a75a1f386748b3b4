/*
 * Shows five photo slots and lets the member add, replace or delete the photo in each. A press
 * leads either straight to the picker or to a menu, depending on whether the slot holds a real
 * photo. Every change builds a new list from the current edits and passes it to `editProfile`; the
 * component then gets the list back through `useEditedProfile`. A photo that was chosen before the
 * app was closed arrives through `useReturnedPhoto` instead.
 */
import { View } from 'react-native';
import { ProfileImageButton } from '@/components/forms/profile/ProfileImageButton';
import { showActionSheet } from '@/components/menus/bottomSheet';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import type { PickedImage } from '@/platform/photos/imagePicker';
import { useIsMounted } from '@/platform/useIsMounted';
import { createStyles } from '@/resources/createStyles';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { pickPhotoForPage, useReturnedPhoto } from '@/services/drafts/reopenPhotoPage';
import { getEditedProfile, editProfile, useEditedProfile } from '@/services/questions/profileEdits';
import { useAppSelector } from '@/store';
import { isPhoto, withPhoto } from './photos';

/**
 * Reads the list when the photo arrives, not when the slot was pressed, because it may have
 * changed in between. With two photos, slot 1 is replaced, while a photo for slot 4 is appended at
 * index 2.
 */
const setPhoto = (slot: number, { path }: PickedImage) =>
  editProfile({ photos: withPhoto(getEditedProfile().photos, slot, path) });

type IsMounted = ReturnType<typeof useIsMounted>;

async function pickPhoto(slot: number, isMounted: IsMounted): Promise<void> {
  // The slot is handed over as well, so that the photo can still be assigned if the system closes
  // the app during the choice.
  const photo = await pickPhotoForPage({ source: 'library', cropping: true }, { photoSlot: slot });
  // Without a photo nothing changes. One that arrives after the page was left is dropped, or it
  // would become an edit that no open page shows.
  if (photo && isMounted()) await setPhoto(slot, photo);
}

/**
 * `toSpliced` copies the list, so the stored one stays untouched. Later photos move up: without
 * slot 0, `[a, b, c]` becomes `[b, c]`, and b is the new profile picture.
 */
const removePhoto = (slot: number) =>
  void editProfile({ photos: getEditedProfile().photos.toSpliced(slot, 1) });

const confirmRemoval = (slot: number) =>
  void QVAlerts.showAlertWithCancel(
    '',
    strings.profile.deleteThisPhoto,
    () => removePhoto(slot),
    strings.labels.delete,
  );

function handlePress(slot: number, photo: string | undefined, isMounted: IsMounted): void {
  // Avatars count as empty slots here. They can be replaced, but there is nothing to delete.
  if (!isPhoto(photo)) {
    void pickPhoto(slot, isMounted);
    return;
  }
  showActionSheet([
    { label: 'Edit Photo', action: () => void pickPhoto(slot, isMounted) },
    { label: 'Delete Photo', action: () => confirmRemoval(slot) },
  ]);
}

/**
 * The profile picture, with the member's other photos next to it. If the system closed the app while the member was choosing a
 * photo, `pendingSlot` is the slot for this photo.
 */
export function PhotoSlots({ pendingSlot }: { pendingSlot?: number }) {
  const styles = useStyles();
  const isMounted = useIsMounted();
  const photos = useEditedProfile((profile) => profile.photos);
  // Every change replaces the whole list. Before the profile is loaded, a new photo would delete all others.
  const isProfileLoaded = useAppSelector(({ user }) => Boolean(user.id));
  // `??` keeps a pending slot 0, which `||` would turn into the end of the list. Without a pending
  // slot the photo is appended.
  useReturnedPhoto((photo) => void setPhoto(pendingSlot ?? photos.length, photo));
  // Index 0 is the profile picture and gets the default size. An index beyond the end of the list
  // gives an undefined source.
  const renderSlot = (index: number, testId?: string) => (
    <ProfileImageButton
      source={photos[index]}
      imageSize={index === 0 ? undefined : 'small'}
      onPress={() => handlePress(index, photos[index], isMounted)}
      disabled={!isProfileLoaded}
      {...qvTestID(testId)}
    />
  );
  return (
    <View style={styles.photos} {...qvTestID(testIds.EDIT_PROFILE_PHOTOS_CONTAINER)}>
      <View style={styles.half}>{renderSlot(0, testIds.EDIT_AVATAR_PHOTO_BUTTON)}</View>
      <View style={styles.half} {...qvTestID(testIds.EDIT_PROFILE_ALL_PHOTOS_CONTAINER)}>
        <View style={styles.column}>
          {renderSlot(1, testIds.EDIT_PROFILE_PHOTO)}
          {renderSlot(2)}
        </View>
        <View style={styles.column}>
          {renderSlot(3)}
          {renderSlot(4)}
        </View>
      </View>
    </View>
  );
}

/**
 * The ratio of 2 makes both halves almost square: at a width of 328 the row is 164 high, and each
 * half is (328 - 8) / 2 = 160 wide.
 */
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
