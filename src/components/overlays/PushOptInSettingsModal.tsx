/*
 * Lists three illustrated steps in a NoticeModal, with pictures chosen for the platform. The texts
 * and pictures are picked once, when the module loads; only the avatar depends on the member.
 * Where the settings can be opened, the main button opens them and a second button just closes; on
 * the web a single button closes. Each of these paths ends in the parent's `hide`.
 */
import { Image } from '@/platform/Image';
import { Platform, View, type ViewProps } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { isAndroid } from '@/resources/device';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { PushNotificationService } from '@/services/push/PushNotificationService';
import type { UserState } from '@/store';
import { AvatarImage } from '../images/AvatarImage';
import { QVText } from '../QVText';
import { NoticeModal } from './NoticeModal';

type Props = {
  isVisible: boolean;
  hide: () => void;
  /**
   * `photos` may be empty. AvatarImage then gets `undefined` as its source.
   */
  user: Pick<UserState, 'photos'>;
  onLayout?: ViewProps['onLayout'];
};

const texts = strings.pushOptIn;
const stepImages = images.pushOptIn;
/**
 * Shown in this order. Anything but Android gets the iOS pictures, so the web does too. Each text
 * must be unique, because it is also the React key of its step.
 */
const steps = [
  {
    text: texts.settingsStep,
    image: isAndroid ? stepImages.androidSettings : stepImages.iosSettings,
  },
  {
    text: texts.notificationsStep,
    image: isAndroid ? stepImages.androidNotifications : stepImages.iosNotifications,
  },
  {
    text: texts.toggleStep,
    image: isAndroid ? stepImages.androidToggle : stepImages.iosToggle,
  },
];

/**
 * Web pages can't open the settings of their browser. There, `texts.openSettings` is "Got it", and the main button only closes
 * the modal.
 */
const canOpenSettings = Platform.OS !== 'web';

/** Explains how to allow notifications in the phone's settings. A refused permission can only be granted there. */
export function PushOptInSettingsModal({ isVisible, hide, user, onLayout }: Props) {
  const styles = useStyles();
  const openSettings = () => {
    if (canOpenSettings) {
      // Nothing waits for this promise, so a failure has to be caught here, or it would become an
      // unhandled rejection.
      PushNotificationService.openSettings().catch((error: unknown) =>
        console.warn('The settings did not open', error),
      );
    }
    // Runs at once, whether or not the settings open, so the notice is gone when the member
    // returns to the app.
    hide();
  };
  // `hide` is passed as `onBack` and not as `hide`, so that a tap on the steps doesn't close them
  // while they are being read.
  return (
    <NoticeModal
      isVisible={isVisible}
      onBack={hide}
      image={<AvatarImage source={user.photos[0]} style={styles.avatar} />}
      title={texts.modalTitle}
      mainButton={{ text: texts.openSettings, onPress: openSettings }}
      secondaryButton={canOpenSettings ? { text: strings.labels.close, onPress: hide } : undefined}
      onLayout={onLayout}
    >
      {steps.map(({ text, image }) => (
        <View key={text} style={styles.step}>
          <Image source={image} style={styles.image} contentFit="contain" />
          <QVText style={styles.text}>{text}</QVText>
        </View>
      ))}
    </NoticeModal>
  );
}

const useStyles = createStyles({
  avatar: { width: 68, height: 68 },
  step: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  image: { width: 48, height: 48 },
  text: { flex: 1, lineHeight: 22 },
});
