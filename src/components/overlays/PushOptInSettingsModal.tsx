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
  user: Pick<UserState, 'photos'>;
  onLayout?: ViewProps['onLayout'];
};

const texts = strings.pushOptIn;
const pictures = images.pushOptIn;
const steps = [
  {
    text: texts.settingsStep,
    picture: isAndroid ? pictures.androidSettings : pictures.iosSettings,
  },
  {
    text: texts.notificationsStep,
    picture: isAndroid ? pictures.androidNotifications : pictures.iosNotifications,
  },
  {
    text: texts.toggleStep,
    picture: isAndroid ? pictures.androidToggle : pictures.iosToggle,
  },
];

/** No page can open the settings of its browser. */
const leadsThere = Platform.OS !== 'web';

/** Leads through the phone's settings, where alone a refused permission can be given. */
export function PushOptInSettingsModal({ isVisible, hide, user, onLayout }: Props) {
  const styles = useStyles();
  const openSettings = () => {
    PushNotificationService.openSettings().catch((error: unknown) =>
      console.warn('The settings did not open', error),
    );
    hide();
  };
  return (
    <NoticeModal
      isVisible={isVisible}
      onBack={hide}
      picture={<AvatarImage source={user.photos[0]} style={styles.avatar} />}
      title={texts.modalTitle}
      mainButton={{ text: texts.openSettings, onPress: openSettings }}
      otherButton={leadsThere ? { text: strings.labels.close, onPress: hide } : undefined}
      onLayout={onLayout}
    >
      {steps.map(({ text, picture }) => (
        <View key={text} style={styles.step}>
          <Image source={picture} style={styles.picture} contentFit="contain" />
          <QVText style={styles.text}>{text}</QVText>
        </View>
      ))}
    </NoticeModal>
  );
}

const useStyles = createStyles({
  avatar: { width: 68, height: 68 },
  step: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  picture: { width: 48, height: 48 },
  text: { flex: 1, lineHeight: 22 },
});
