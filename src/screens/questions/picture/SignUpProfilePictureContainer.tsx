import { useRoute } from '@react-navigation/native';
import { shuffle } from 'quorvane-mendra-core';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SimpleBorderedButton } from '@/components/buttons/SimpleBorderedButton';
import { FormButton } from '@/components/forms/FormButton';
import { FormPage } from '@/components/forms/FormPage';
import { QVFormHeaderText } from '@/components/text/QVFormHeaderText';
import type { PickedImage } from '@/platform/photos/imagePicker';
import { mayPickPhoto } from '@/platform/photos/pickPhoto';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { isSmallScreen } from '@/resources/device';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { pickPhotoHere, useReturnedPhoto } from '@/services/drafts/photoPlace';
import { goTo } from '@/services/navigation/goTo';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { useActions, useAppSelector } from '@/store';
import { useQuestion } from '../base/useQuestion';
import { AvatarPicker } from './AvatarPicker';

const { MP_ACTIONS, ONBOARDING, PROFILE_PICTURE_SCREEN } = analyticsEvents;
const { CTA_BUTTON } = MP_ACTIONS.FROM;

const report = (action: string) => QVAnalytics.event(ONBOARDING.PROFILE_PIC_ACTION, { action });

/** One of the app's avatars, or a photo. */
export function SignUpProfilePictureContainer() {
  const { setUserProfile } = useActions();
  const { params } = useRoute<ScreenProps<'SignUpProfilePictureContainer'>['route']>();
  const offered = useAppSelector(({ user }) => user.auth.avatars);
  // Nobody gets the same face just because it comes first.
  const [avatars] = useState(() => shuffle(offered?.map(({ imageUrl }) => imageUrl ?? '') ?? []));
  const [photos, setPhotos] = useState(avatars.slice(0, 1));

  const { goOn } = useQuestion({
    title: strings.signup.profilePictureNavbarTitle,
    answer: { photos },
    reports: { screenView: PROFILE_PICTURE_SCREEN, event: ONBOARDING.PROFILE_PIC },
    onAnswered: (from) => report(from === CTA_BUTTON ? MP_ACTIONS.LATER : MP_ACTIONS.NEXT),
  });

  /** Whoever comes back from there has thought better of it: what this page shows is what they get. */
  const show = ({ path }: PickedImage) => {
    void setUserProfile({ photos: [path] });
    // That page stands in the place of this one.
    goTo('SignUpProfilePictureCompleteContainer', { onboardingIndex: params?.onboardingIndex });
  };
  const takePhoto = async (source: 'camera' | 'library') => {
    if (!(await mayPickPhoto())) return;
    report(source === 'camera' ? MP_ACTIONS.TAKE_PHOTO : MP_ACTIONS.PHOTO_LIBRARY);
    const photo = await pickPhotoHere({ source, cropping: true });
    if (photo) show(photo);
  };
  useReturnedPhoto(show);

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
            isQuiet
            text={strings.signup.profilePictureSkipPhoto}
            onPress={() => void goOn(CTA_BUTTON)}
          />
        </>
      }
    >
      <AvatarPicker
        avatars={avatars}
        onChange={(avatar) => setPhotos([avatar])}
        onPress={() => {
          report(MP_ACTIONS.PHOTO_LIBRARY);
          void takePhoto('library');
        }}
      />
    </FormPage>
  );
}

const styles = StyleSheet.create({
  // One below the other with large type.
  row: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 12 },
  button: { flexGrow: 1 },
});
