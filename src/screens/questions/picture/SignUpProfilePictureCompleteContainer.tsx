/*
 * Shows the member's photo and lets them replace it before they go on. The photo is copied from
 * the store into local state, which a new pick or a photo returned after a restart can replace.
 * That state is handed to `useQuestion` as the answer, and "Next" continues through its `goNext`.
 * Each replacement is a list with one path, and the page displays the first entry.
 */
import { Image } from '@/platform/Image';
import { useState } from 'react';
import { Pressable } from 'react-native';
import { SimpleBorderedButton } from '@/components/buttons/SimpleBorderedButton';
import { FormButton } from '@/components/forms/FormButton';
import { FormPage } from '@/components/forms/FormPage';
import { requestPhotoPermission } from '@/platform/photos/pickPhoto';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { createStyles } from '@/resources/createStyles';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { pickPhotoForPage, useReturnedPhoto } from '@/services/drafts/reopenPhotoPage';
import { useAppSelector } from '@/store';
import { useQuestion } from '../base/useQuestion';

const { MP_ACTIONS, ONBOARDING, PROFILE_PICTURE_COMPLETE_SCREEN } = analyticsEvents;

/** Confirms the photo that was just taken or chosen. Counts as the same sign-up step as `SignUpProfilePictureContainer`. */
export function SignUpProfilePictureCompleteContainer() {
  const styles = useStyles();
  const storedPhotos = useAppSelector(({ user }) => user.photos);
  // The store only supplies the starting value. Later changes there don't show up here, and a
  // replacement stays local to this page until the answer is processed.
  const [photos, setPhotos] = useState(storedPhotos);

  const { goNext } = useQuestion({
    title: strings.signup.profilePictureNavbarTitle,
    answer: { photos },
    analytics: {
      screenView: PROFILE_PICTURE_COMPLETE_SCREEN,
      breadcrumb: PROFILE_PICTURE_COMPLETE_SCREEN,
      event: ONBOARDING.PROFILE_PIC_ADDED,
      eventHasSource: false,
    },
  });

  // Shared by the photo itself and the button below it. If permission is refused or no photo comes
  // back, the current photo stays as it is.
  const changePhoto = async () => {
    if (!(await requestPhotoPermission())) return;
    const photo = await pickPhotoForPage({ source: 'library', cropping: true });
    if (photo) setPhotos([photo.path]);
  };

  // Android may close the app while a photo is taken or chosen. The photo then arrives after the restart.
  useReturnedPhoto(({ path }) => setPhotos([path]));

  return (
    <FormPage
      heading={strings.signup.profilePictureCompleteNavTitle}
      intro={strings.signup.profilePictureCompleteSubTitle}
      buttons={
        <>
          <FormButton
            text={strings.labels.next}
            onPress={() => void goNext(MP_ACTIONS.FROM.CTA_BUTTON)}
            {...qvTestID(testIds.CTA_NEXT_BUTTON)}
          />
          <SimpleBorderedButton
            text={strings.signup.profilelPictureChangePhoto}
            onPress={() => void changePhoto()}
          />
        </>
      }
    >
      <Pressable
        role="button"
        aria-label={strings.signup.profilelPictureChangePhoto}
        onPress={() => void changePhoto()}
        style={({ pressed }) => [styles.photo, pressed && styles.pressed]}
      >
        <Image source={photos[0]} contentFit="cover" accessible={false} style={styles.image} />
      </Pressable>
    </FormPage>
  );
}

/**
 * The automatic vertical margins centre the photo in the free height. The rounded corners belong
 * to the wrapper, so it needs the hidden overflow to clip the square image.
 */
const useStyles = createStyles({
  photo: { alignSelf: 'center', marginVertical: 'auto', borderRadius: 6, overflow: 'hidden' },
  pressed: { transform: [{ scale: 0.98 }] },
  image: { width: 200, height: 200 },
});
