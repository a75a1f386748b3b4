import { useIsFocused, useRoute } from '@react-navigation/native';
import { shuffle } from 'quorvane-mendra-core';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SimpleBorderedButton } from '@/components/buttons/SimpleBorderedButton';
import { FormButton } from '@/components/forms/FormButton';
import { FormPage } from '@/components/forms/FormPage';
import { QVFormHeaderText } from '@/components/text/QVFormHeaderText';
import type { PickedImage } from '@/platform/photos/imagePicker';
import { requestPhotoPermission } from '@/platform/photos/pickPhoto';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { isSmallScreen } from '@/resources/device';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { pickPhotoForPage, useReturnedPhoto } from '@/services/drafts/reopenPhotoPage';
import { goTo } from '@/services/navigation/goTo';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { useActions, useAppSelector } from '@/store';
import { useQuestion } from '../base/useQuestion';
import { AvatarPicker } from './AvatarPicker';

const { MP_ACTIONS, ONBOARDING, PROFILE_PICTURE_SCREEN } = analyticsEvents;
const { CTA_BUTTON } = MP_ACTIONS.FROM;

const trackAction = (action: string) =>
  QVAnalytics.event(ONBOARDING.PROFILE_PIC_ACTION, { action });

/** Sign-up step for the profile picture: one of the app's avatars, or a photo. */
export function SignUpProfilePictureContainer() {
  const { setUserProfile } = useActions();
  const { params } = useRoute<ScreenProps<'SignUpProfilePictureContainer'>['route']>();
  const avatarOptions = useAppSelector(({ user }) => user.auth.avatars);
  const storedPicture = useAppSelector(({ user }) => user.photos[0]);
  // In random order, because the first avatar is the default.
  const [pictures, setPictures] = useState(() =>
    shuffle(avatarOptions?.map(({ imageUrl }) => imageUrl ?? '') ?? []),
  );
  const [photos, setPhotos] = useState(pictures.slice(0, 1));
  /** A new key makes the picker show its first picture. */
  const [pickerKey, setPickerKey] = useState(0);

  // If the member comes back to this step, the picture that they have chosen is the default.
  const offerStoredPicture = useEffectEvent(() => {
    if (!storedPicture || storedPicture === photos[0]) return;
    setPictures([storedPicture, ...pictures.filter((picture) => picture !== storedPicture)]);
    setPhotos([storedPicture]);
    setPickerKey(pickerKey + 1);
  });
  const isFocused = useIsFocused();
  useEffect(() => {
    if (isFocused) offerStoredPicture();
  }, [isFocused]);

  const { goNext } = useQuestion({
    title: strings.signup.profilePictureNavbarTitle,
    answer: { photos },
    analytics: { screenView: PROFILE_PICTURE_SCREEN, event: ONBOARDING.PROFILE_PIC },
    // The button on the page says "Add photo later".
    onAnswered: (from) => trackAction(from === CTA_BUTTON ? MP_ACTIONS.LATER : MP_ACTIONS.NEXT),
  });

  /** Opens the confirmation page of a photo. */
  const confirmPhoto = ({ path }: PickedImage) => {
    void setUserProfile({ photos: [path] });
    // The confirmation page belongs to the same step, so it has the same index.
    goTo('SignUpProfilePictureCompleteContainer', { onboardingIndex: params?.onboardingIndex });
  };
  const takePhoto = async (source: 'camera' | 'library') => {
    if (!(await requestPhotoPermission())) return;
    trackAction(source === 'camera' ? MP_ACTIONS.TAKE_PHOTO : MP_ACTIONS.PHOTO_LIBRARY);
    const photo = await pickPhotoForPage({ source, cropping: true });
    if (photo) confirmPhoto(photo);
  };
  // Android may close the app while a photo is taken or chosen. The photo then arrives after the restart.
  useReturnedPhoto(confirmPhoto);

  return (
    <FormPage
      heading={
        <QVFormHeaderText
          style={{ fontSize: isSmallScreen ? 26 : 32 }}
          {...qvTestID(testIds.PROFILE_PROFILE_PICTURE_QUESTION)}
        >
          {strings.signup.profilePictureNavTitle}
        </QVFormHeaderText>
      }
      buttons={
        <>
          <View
            {...qvTestID(testIds.PROFILE_PHOTO_BUTTON_CONTAINER)}
            accessible={false}
            style={styles.row}
          >
            <FormButton
              style={styles.button}
              text={strings.signup.profilePictureOpenGallery}
              onPress={() => void takePhoto('library')}
              {...qvTestID(testIds.PROFILE_PHOTO_LIBRARY)}
            />
            <SimpleBorderedButton
              style={styles.button}
              text={strings.signup.profilePictureUseCamera}
              onPress={() => void takePhoto('camera')}
              {...qvTestID(testIds.PROFILE_TAKE_PHOTO)}
            />
          </View>
          <FormButton
            isSecondary
            text={strings.signup.profilePictureSkipPhoto}
            onPress={() => void goNext(CTA_BUTTON)}
          />
        </>
      }
    >
      <AvatarPicker
        key={pickerKey}
        pictures={pictures}
        onChange={(picture) => setPhotos([picture])}
        onPress={() => {
          trackAction(MP_ACTIONS.PHOTO_LIBRARY);
          void takePhoto('library');
        }}
      />
    </FormPage>
  );
}

const styles = StyleSheet.create({
  // With large text, the buttons are below each other.
  row: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 12 },
  button: { flexGrow: 1 },
});
