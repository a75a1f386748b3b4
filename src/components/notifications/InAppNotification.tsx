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
import { bannerContent, type BannerContent } from './bannerContent';

const shown = observable<BannerContent | null>(null);
let follow: (() => void) | undefined;
const close = () => shown.set(null);

/** Shows a push at the top of the screen, in place of the one before. */
export function showInAppNotification(request: InAppNotificationPayload): void {
  follow = request.onNotificationPress ?? follow;
  const content = bannerContent(request);
  if (!shown.isObserved() || !content) return;
  shown.set(content);
  AccessibilityInfo.announceForAccessibility(content.message);
}

function handleNotificationTap() {
  close();
  follow?.();
}

/** Higher than the strip ever gets. */
const HEIGHT = 200;

/** Slides in from the top edge, and out again: what it showed stays with it until it is gone. */
function useSliding(content: BannerContent | null) {
  const isCalm = useReducedMotion();
  const [place] = useState(() => new Animated.Value(-HEIGHT));
  const [last, setLast] = useState(content);
  if (content && content !== last) setLast(content);
  const isShown = content !== null;
  useEffect(() => {
    const slide = Animated.timing(place, {
      toValue: isShown ? 0 : -HEIGHT,
      duration: isCalm ? 0 : isShown ? 200 : 150,
      useNativeDriver: Platform.OS !== 'web',
    });
    slide.start(({ finished }) => {
      if (finished && !isShown) setLast(null);
    });
    return () => slide.stop();
  }, [isShown, isCalm, place]);
  return { shownContent: content ?? last, place };
}

/** The strip for pushes that arrive while the app is in front. The app has one, above all screens. */
export function InAppNotification() {
  const styles = useStyles();
  const { top } = useSafeAreaInsets();
  const content = useObservable(shown);
  const { shownContent, place } = useSliding(content);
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
    <View pointerEvents="box-none" style={styles.place}>
      {shownContent && (
        <Animated.View
          role="alert"
          pointerEvents={content ? 'auto' : 'none'}
          style={[
            styles.strip,
            { paddingTop: Math.max(top, isIOS ? 25 : 10), transform: [{ translateY: place }] },
          ]}
          {...swipe.panHandlers}
        >
          <Pressable
            role="button"
            onPress={handleNotificationTap}
            style={({ pressed }) => [styles.message, pressed && styles.pressed]}
          >
            <AvatarImage source={shownContent.picture} style={styles.picture} />
            <QVText numberOfLines={3} style={styles.text}>
              {shownContent.message}
            </QVText>
          </Pressable>
          <CloseButton onPress={close} />
        </Animated.View>
      )}
    </View>
  );
}

const useStyles = createStyles({
  place: { position: 'absolute', top: 0, left: 0, right: 0, overflow: 'hidden', paddingBottom: 8 },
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
  picture: { width: 25, height: 25 },
  text: { flex: 1, fontSize: 14, lineHeight: 20, textAlign: 'left' },
});
