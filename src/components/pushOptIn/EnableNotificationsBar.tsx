/*
 * Slides a banner in and reports to analytics when it has been seen and how it was left. The page
 * calls `show` and `hide` through the ref; both go through `slide`, which animates one shared
 * height and runs its follow-up only after an uninterrupted animation. A tap on the texts closes
 * the bar and asks for push permission, then either syncs the granted permission or opens the
 * settings guide. The close button just hides the bar.
 */
import { useEffect, useImperativeHandle, useRef, useState, type Ref } from 'react';
import { Animated, Easing, Pressable, View } from 'react-native';
import { useReducedMotion } from '@/platform/reducedMotion';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { createStyles, useTheme } from '@/resources/createStyles';
import { useLimitedFontScale } from '@/resources/device';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { getEnableNotificationsBarCount } from '@/services/push/enableNotificationsBar';
import { PushNotificationService } from '@/services/push/PushNotificationService';
import type { UserState } from '@/store';
import { CloseButton } from '../buttons/CloseButton';
import { PushOptInSettingsModal } from '../overlays/PushOptInSettingsModal';
import { QVText } from '../QVText';

const { ENABLE_NOTIFICATIONS_BAR: barEvents, MP_ACTIONS } = analyticsEvents;
const { DISMISS, ENABLE } = MP_ACTIONS;
const HEIGHT = constants.ENABLE_NOTIFICATIONS_BAR_HEIGHT;
const maxFontScale = 1.25;

type Action = typeof ENABLE | typeof DISMISS;
/**
 * The page opens the bar through this handle, because no prop controls its visibility. The action
 * given to `hide` is sent with the analytics event.
 */
export type EnableNotificationsBarHandle = {
  show: () => void;
  hide: (action: Action) => void;
};

type Props = {
  ref?: Ref<EnableNotificationsBarHandle>;
  title: string;
  /** Analytics events for seeing the bar, and for enabling notifications or dismissing it. */
  analyticsConstants: (typeof barEvents)[keyof typeof barEvents];
  /** The key that was passed to `checkEnableNotificationsBar`. */
  actionID: string;
  /** Needed to explain how to enable notifications in the phone's settings. */
  user?: Pick<UserState, 'photos'>;
};

/**
 * Banner that invites the member to enable push notifications. It slides in at the top of a page and moves the content
 * down. `checkEnableNotificationsBar` tells the page when to show it.
 */
export function EnableNotificationsBar({ ref, title, analyticsConstants, actionID, user }: Props) {
  const styles = useStyles();
  const theme = useTheme();
  const isMotionReduced = useReducedMotion();
  const fullHeight = HEIGHT * useLimitedFontScale(maxFontScale);
  const [height] = useState(() => new Animated.Value(0));
  const [isShown, setIsShown] = useState(false);
  const [isGuideShown, setIsGuideShown] = useState(false);
  /** Number of calls of `checkEnableNotificationsBar` so far, for analytics. */
  const triggerCount = useRef(0);
  // Stopping ends a running slide with `finished` false, so unmounting skips its state update and
  // event.
  useEffect(() => () => height.stopAnimation(), [height]);

  // Starting a slide interrupts the previous one on the same value, whose `onEnd` is then skipped.
  // Height is a layout property, which the native driver can't animate.
  const slide = (toValue: number, delay: number, onEnd: () => Promise<void>) =>
    Animated.timing(height, {
      toValue,
      delay,
      duration: isMotionReduced ? 0 : 200,
      easing: Easing.out(Easing.poly(2)),
      useNativeDriver: false,
    }).start(({ finished }) => {
      if (finished) void onEnd();
    });

  function show() {
    // Mounts the content before the slide, so that there is something to reveal.
    setIsShown(true);
    slide(fullHeight, 500, async () => {
      // Kept for `hide`, so that both events of one showing carry the same count.
      triggerCount.current = await getEnableNotificationsBarCount(actionID);
      QVAnalytics.event(analyticsConstants.VIEWED, { triggerCount: triggerCount.current });
    });
  }

  function hide(action: Action) {
    slide(0, 0, async () => {
      // Waits for the end of the slide, so that the content stays visible while the frame closes.
      setIsShown(false);
      // Still 0 if `hide` interrupted the first opening slide, so the count is read here. A count
      // of 6 from `show` is kept without another read.
      triggerCount.current ||= await getEnableNotificationsBarCount(actionID);
      QVAnalytics.event(analyticsConstants.ACTION, { triggerCount: triggerCount.current, action });
    });
  }
  // Without a dependency list, the handle is renewed after each render and calls functions with
  // the current props.
  useImperativeHandle(ref, () => ({ show, hide }));

  async function enable() {
    // Starts closing before the permission result is known. The guide is rendered outside the
    // frame, so it can still open afterwards, provided `user` is set.
    hide(ENABLE);
    const isGranted = await PushNotificationService.promptPushPermission();
    if (isGranted) await PushNotificationService.syncOsPushPermission();
    else setIsGuideShown(true);
  }

  return (
    <>
      <Animated.View style={[styles.frame, { height }]}>
        {isShown && (
          <View style={[styles.bar, { height: fullHeight }, theme === 'dark' && styles.darkBar]}>
            <Pressable
              role="button"
              onPress={() => void enable()}
              style={({ pressed }) => [styles.texts, pressed && styles.pressed]}
            >
              <QVText numberOfLines={2} maxFontSizeMultiplier={maxFontScale} style={styles.title}>
                {title}
              </QVText>
              <QVText numberOfLines={1} maxFontSizeMultiplier={maxFontScale} style={styles.text}>
                {strings.settings.enableNotificationsBody}
              </QVText>
            </Pressable>
            <CloseButton
              tintColor="#ffffff"
              pressedColor={styles.pressed.backgroundColor}
              onPress={() => hide(DISMISS)}
              style={styles.close}
            />
          </View>
        )}
      </Animated.View>
      {user && (
        <PushOptInSettingsModal
          isVisible={isGuideShown}
          hide={() => setIsGuideShown(false)}
          user={user}
        />
      )}
    </>
  );
}

/**
 * The bar has its full height from the start and is pinned to the bottom of the clipping frame.
 * With a full height of 80 and a frame of 20, its lowest 20 points show, which makes it slide down
 * instead of stretch.
 */
const useStyles = createStyles({
  // In the dark theme, `$primary` is too light for white text.
  frame: { overflow: 'hidden', backgroundColor: constants.PRIMARY_COLOR },
  bar: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    flexDirection: 'row',
    alignItems: 'center',
  },
  darkBar: { backgroundColor: 'rgba(0, 0, 0, 0.3)' },
  texts: {
    flex: 1,
    alignSelf: 'stretch',
    justifyContent: 'center',
    paddingLeft: 16,
  },
  pressed: { backgroundColor: 'rgba(0, 0, 0, 0.12)' },
  title: {
    fontFamily: '$fontTitle',
    fontSize: 16,
    lineHeight: 20,
    textAlign: 'center',
    color: '#ffffff',
  },
  text: { marginTop: 4, fontSize: 14, lineHeight: 18, textAlign: 'center', color: '#ffffff' },
  close: { margin: 4 },
});
