import { useState } from 'react';
import { View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { QVConfig } from '@/config/QVConfig';
import { AdView } from '@/platform/ads/AdView';
import { strings } from '@/resources/strings';
import type { UserState } from '@/store';
import { QVText } from '../QVText';
import { useAdBannerStyles } from './adBannerStyles';
import { AdDisclaimer } from './AdDisclaimer';
import { useAdTracking } from './useAdTracking';
import { useAdTargeting } from './useAdTargeting';

export type AdBannerProps = {
  /** Defaults to the app's general ad unit. */
  adUnitID?: string;
  user: Pick<UserState, 'diseaseTypeCode' | 'severity' | 'auth'>;
  /** Defaults to the system's colour scheme. */
  theme?: string;
  show?: boolean;
  /** Whether the ad is currently in view. The caller tracks this. */
  isVisible?: boolean;
  style?: StyleProp<ViewStyle>;
  adLoaded?: () => void;
  adFailed?: () => void;
  onShowAdPolicies?: () => void;
};

type Props = AdBannerProps & { textStyle?: StyleProp<TextStyle> };

/**
 * Medium rectangle: an ad of 300 × 250 points between other content. Loads its ad only while `show` is true. Its height
 * never shrinks, so that the content below doesn't jump.
 */
export function MR({
  adUnitID = QVConfig.get('adUnitID'),
  user,
  theme,
  show = true,
  isVisible = false,
  style,
  textStyle,
  adLoaded,
  adFailed,
  onShowAdPolicies,
}: Props) {
  const styles = useAdBannerStyles();
  const targeting = useAdTargeting(user, theme);
  const [minHeight, setMinHeight] = useState(0);
  const { state, onLoaded, onFailed } = useAdTracking(adUnitID, isVisible, { adLoaded, adFailed });
  if (!user.auth.showAds || state === 'failed') return null;

  const isLoaded = state === 'loaded';
  return (
    <View
      onLayout={({ nativeEvent }) =>
        setMinHeight((previous) => Math.max(previous, nativeEvent.layout.height))
      }
      style={[styles.center, isLoaded && [styles.mr, style, { minHeight }]]}
    >
      {isLoaded && (
        <QVText style={[styles.advertisementText, textStyle]}>{strings.ads.advertisement}</QVText>
      )}
      {show && (
        <AdView
          unit={adUnitID}
          size="MEDIUM_RECTANGLE"
          targeting={targeting}
          onLoaded={onLoaded}
          onFailed={onFailed}
        />
      )}
      {isLoaded && <AdDisclaimer onShowAdPolicies={onShowAdPolicies} />}
    </View>
  );
}
