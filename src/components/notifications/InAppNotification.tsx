import { useEffect, useState } from 'react';
import {
  AccessibilityInfo,
  Animated,
  PanResponder,
  Platform,
  Pressable,
  StyleSheet,
  View,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { CloseButton } from '@/components/buttons/CloseButton';
import { AvatarImage } from '@/components/images/AvatarImage';
import { QVText } from '@/components/QVText';
import { observable, useObservable } from '@/platform/observable';
import { useReducedMotion } from '@/platform/reducedMotion';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { isIOS } from '@/resources/device';
import type { InAppNotificationPayload } from '@/services/push/types';
import { getBannerContent, type BannerContent } from './bannerContent';

const visibleContent = observable<BannerContent | null>(null);
/** Called when the banner is tapped. Each push brings its own handler (see `handleForegroundNotification`). */
let pressHandler: (() => void) | undefined;
const close = () => visibleContent.set(null);

/** Shows a push notification at the top of the screen, in place of the previous one. Shows nothing if it has no text. */
export function showInAppNotification(notification: InAppNotificationPayload): void {
  pressHandler = notification.onNotificationPress ?? pressHandler;
  const content = getBannerContent(notification);
  // Without an observer, the banner isn't mounted.
  if (!visibleContent.isObserved() || !content) return;
  visibleContent.set(content);
  AccessibilityInfo.announceForAccessibility(content.message);
}

function handleNotificationTap() {
  close();
  pressHandler?.();
}

/** Taller than the banner can get. */
const MAX_HEIGHT = 200;

/** Slides the banner in and out. Returns the last content until the banner has left the screen. */
function useSlideAnimation(content: BannerContent | null) {
  const prefersReducedMotion = useReducedMotion();
  const [offsetY] = useState(() => new Animated.Value(-MAX_HEIGHT));
  const [lastContent, setLastContent] = useState(content);
  if (content && content !== lastContent) setLastContent(content);
  const isVisible = content !== null;
  useEffect(() => {
    const slide = Animated.timing(offsetY, {
      toValue: isVisible ? 0 : -MAX_HEIGHT,
      duration: prefersReducedMotion ? 0 : isVisible ? 200 : 150,
      useNativeDriver: Platform.OS !== 'web',
    });
    slide.start(({ finished }) => {
      if (finished && !isVisible) setLastContent(null);
    });
    return () => slide.stop();
  }, [isVisible, prefersReducedMotion, offsetY]);
  return { renderedContent: content ?? lastContent, offsetY };
}

/** Banner for push notifications that arrive while the app is open. It is rendered once, above all screens. */
export function InAppNotification() {
  const styles = useStyles();
  const { top } = useSafeAreaInsets();
  const content = useObservable(visibleContent);
  const { renderedContent, offsetY } = useSlideAnimation(content);
  const [swipe] = useState(() =>
    PanResponder.create({
      onMoveShouldSetPanResponder: (_event, { dy }) => dy < -8,
      onPanResponderGrant: close,
    }),
  );
  useEffect(() => {
    if (!content) return undefined;
    const timer = setTimeout(close, constants.IN_APP_NOTIFICATION_AUTOHIDE);
    return () => clearTimeout(timer);
  }, [content]);

  return (
    <View pointerEvents="box-none" style={styles.container}>
      {renderedContent && (
        <Animated.View
          role="alert"
          pointerEvents={content ? 'auto' : 'none'}
          style={[
            styles.strip,
            { paddingTop: Math.max(top, isIOS ? 25 : 10), transform: [{ translateY: offsetY }] },
          ]}
          {...swipe.panHandlers}
        >
          <Pressable
            role="button"
            onPress={handleNotificationTap}
            style={({ pressed }) => [styles.message, pressed && styles.pressed]}
          >
            <AvatarImage source={renderedContent.imageUrl} style={styles.avatar} />
            <QVText numberOfLines={3} style={styles.text}>
              {renderedContent.message}
            </QVText>
          </Pressable>
          <CloseButton onPress={close} />
        </Animated.View>
      )}
    </View>
  );
}

const useStyles = createStyles({
  container: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    overflow: 'hidden',
    paddingBottom: 8,
  },
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 12,
    borderBottomLeftRadius: 12,
    borderBottomRightRadius: 12,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: '$separatorAlt',
    backgroundColor: '$white',
    boxShadow: '0 0 3px rgba(0, 0, 0, 0.75)',
  },
  message: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 48,
    paddingVertical: 8,
    borderRadius: 8,
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  avatar: { width: 25, height: 25 },
  text: { flex: 1, fontSize: 14, lineHeight: 20, textAlign: 'left' },
});
