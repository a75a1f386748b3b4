/*
 * Asks the member to turn on push notifications and closes its stack after either choice. Both
 * ways out report an action to analytics first. Enabling also waits for the system's permission
 * prompt and, where needed, starts a sync of the permission before closing. As the prompt can
 * outlast the page, closing goes through a check that the page is still mounted.
 */
import { useNavigation } from '@react-navigation/native';
import { Image } from '@/platform/Image';
import { useEffect } from 'react';
import { ScrollView, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { CloseButton } from '@/components/buttons/CloseButton';
import { SimpleButton } from '@/components/buttons/SimpleButton';
import { QVText } from '@/components/QVText';
import { useIsMounted } from '@/platform/useIsMounted';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { screenWidth } from '@/resources/device';
import { images } from '@/resources/images';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { closeStack } from '@/services/navigation/closePage';
import { PushNotificationService } from '@/services/push/PushNotificationService';
import { member } from '@/services/session/appStore';

const { MP_ACTIONS, PUSH_OPT_IN } = analyticsEvents;
const texts = strings.pushOptIn;
/** Reserved for the texts and buttons. In a short window, the image shrinks instead of pushing the texts out of view. */
const TEXTS_AND_BUTTONS_HEIGHT = 320;

/** Asks members who don't get push notifications to enable them. */
export function PushOptInContainer() {
  const styles = useStyles();
  const insets = useSafeAreaInsets();
  const { height } = useWindowDimensions();
  const { $white, $feedHeaderSecondaryText } = useStyleVariables();
  const navigation = useNavigation();
  const isMounted = useIsMounted();
  /** The system may take long to respond. Meanwhile, the page may have been closed, or a link may have opened another one. */
  const close = () => {
    if (isMounted()) closeStack(navigation);
  };

  useEffect(() => QVAnalytics.event(PUSH_OPT_IN.VIEWED), []);

  // Serves both the close button and the "not now" button, so analytics receives the same action
  // for the two.
  function dismiss() {
    QVAnalytics.event(PUSH_OPT_IN.ACTION, { action: MP_ACTIONS.DISMISS });
    close();
  }

  async function enablePush() {
    QVAnalytics.event(PUSH_OPT_IN.ACTION, { action: MP_ACTIONS.ENABLE });
    // Stays false if the prompt throws, so a failure is treated like a refusal. Whether a sync
    // follows then depends on the stored setting alone: stored true leads to a sync, stored false
    // doesn't.
    let isGranted = false;
    try {
      isGranted = await PushNotificationService.promptPushPermission();
    } catch (failure) {
      console.warn('The push permission request failed', failure);
    }
    // After a refusal, the stored setting may still say that pushes are allowed. Syncing corrects it.
    if (isGranted || member().settings.osPushPermissions)
      void PushNotificationService.syncOsPushPermission();
    // The sync above isn't awaited, so the page closes without waiting for it. This line is
    // reached after a grant, a refusal and a failure alike.
    close();
  }

  // The close button and the two choices are outside the `ScrollView`, so they don't scroll away
  // with long or enlarged texts. The image's height limit follows the window: 700 gives 700 - 320
  // = 380, while 360 would give 40 and is raised to 80.
  return (
    <View style={[styles.page, { paddingTop: insets.top, paddingBottom: insets.bottom }]}>
      <View {...qvTestID(testIds.PUSH_OPTIN_MODAL_DISMISS_CONTAINER)} style={styles.top}>
        <CloseButton {...qvTestID(testIds.PUSH_OPTIN_MODAL_DISMISS)} size={24} onPress={dismiss} />
      </View>
      <ScrollView contentContainerStyle={styles.content}>
        <Image
          source={images.graphics.pushOptIn}
          style={[styles.image, { maxHeight: Math.max(height - TEXTS_AND_BUTTONS_HEIGHT, 80) }]}
          contentFit="contain"
        />
        <QVText role="heading" aria-level={1} maxFontSizeMultiplier={2} style={styles.title}>
          {texts.headerText}
        </QVText>
        <QVText style={styles.message}>{texts.messageText}</QVText>
      </ScrollView>
      <View style={styles.buttons}>
        <SimpleButton
          {...qvTestID(testIds.PUSH_OPTIN_MODAL_ENABLE)}
          text={texts.yesEnable}
          onPress={() => void enablePush()}
        />
        <SimpleButton
          text={texts.notNow}
          buttonColor={$white}
          textColor={$feedHeaderSecondaryText}
          onPress={dismiss}
        />
      </View>
    </View>
  );
}

/**
 * The image's height is computed once, when the module loads: a screen width of 390 gives
 * Math.round(390 / 1.2931) = 302. The `maxHeight` set in the component still caps it, for example
 * at 180 in a window 500 high.
 */
const useStyles = createStyles({
  page: { flex: 1, backgroundColor: '$white' },
  top: { alignItems: 'flex-end', padding: 4 },
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingBottom: 16 },
  image: { width: '100%', height: Math.round(screenWidth / 1.2931) },
  title: {
    paddingHorizontal: 8,
    fontFamily: '$fontTitle',
    fontSize: 22,
    lineHeight: 30,
    textAlign: 'center',
  },
  message: {
    width: '70%',
    marginTop: 12,
    lineHeight: 22,
    textAlign: 'center',
    color: '$feedHeaderSecondaryText',
  },
  buttons: { paddingHorizontal: 16, paddingVertical: 8 },
});
