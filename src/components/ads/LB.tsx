import { useState } from 'react';
import { Animated } from 'react-native';
import { QVConfig } from '@/config/QVConfig';
import { AdView } from '@/platform/ads/AdView';
import { strings } from '@/resources/strings';
import { CloseButton } from '../buttons/CloseButton';
import { QVText } from '../QVText';
import { useAdBannerStyles } from './adBannerStyles';
import { AdDisclaimer } from './AdDisclaimer';
import type { AdBannerProps } from './MR';
import { useAdTracking } from './useAdTracking';
import { useAdTargeting } from './useAdTargeting';

type Props = AdBannerProps & {
  /** Places the banner over the bottom of the screen. */
  stickyLB?: boolean;
  showCloseButton?: boolean;
  /** Called when the banner is closed or can't be loaded. The caller then removes the space reserved for it. */
  removeAdditionalPaddingForLB?: () => void;
};

/** The value of `bottom` that moves the banner off the screen. */
const OFFSCREEN_BOTTOM = -120;

/** Leaderboard ad of 320 × 50 points. Doesn't check whether the member sees ads: callers use `show` for that. */
export function LB({
  adUnitID = QVConfig.get('adUnitID'),
  user,
  theme,
  show = true,
  isVisible = false,
  stickyLB = false,
  showCloseButton = false,
  style,
  adLoaded,
  adFailed,
  onShowAdPolicies,
  removeAdditionalPaddingForLB,
}: Props) {
  const styles = useAdBannerStyles();
  const targeting = useAdTargeting(user, theme);
  const [bottom] = useState(() => new Animated.Value(0));
  const { state, onLoaded, onFailed } = useAdTracking(adUnitID, isVisible, {
    adLoaded,
    adFailed() {
      removeAdditionalPaddingForLB?.();
      adFailed?.();
    },
  });
  const [isClosed, setIsClosed] = useState(false);
  if (!show || isClosed || state === 'failed') return null;

  const isLoaded = state === 'loaded';
  const close = () => {
    removeAdditionalPaddingForLB?.();
    if (!stickyLB) return; // other banners are removed by their parent
    const slideOut = { toValue: OFFSCREEN_BOTTOM, duration: 500, useNativeDriver: false };
    Animated.timing(bottom, slideOut).start(() => setIsClosed(true));
  };
  return (
    <Animated.View style={[styles.lb, style, stickyLB && [styles.lbSticky, { bottom }]]}>
      {isLoaded && <QVText style={styles.advertisementText}>{strings.ads.advertisement}</QVText>}
      <AdView
        unit={adUnitID}
        size="BANNER"
        targeting={targeting}
        onLoaded={onLoaded}
        onFailed={onFailed}
      />
      {isLoaded && <AdDisclaimer onShowAdPolicies={onShowAdPolicies} />}
      {isLoaded && showCloseButton && (
        <CloseButton size={12} onPress={close} style={styles.closeButton} />
      )}
    </Animated.View>
  );
}
