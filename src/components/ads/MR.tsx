import { useState } from 'react';
import { View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { QVConfig } from '@/config/QVConfig';
import { AdView } from '@/platform/ads/AdView';
import { strings } from '@/resources/strings';
import type { UserState } from '@/store';
import { QVText } from '../QVText';
import { useAdBannerStyles } from './adBannerStyles';
import { AdDisclaimer } from './AdDisclaimer';
import { useAdReports } from './useAdReports';
import { useAdTargeting } from './useAdTargeting';

export type AdBannerProps = {
  /** Without one the app's general unit. */
  adUnitID?: string;
  user: Pick<UserState, 'diseaseTypeCode' | 'severity' | 'auth'>;
  /** Without one the system's look. */
  theme?: string;
  show?: boolean;
  /** The caller counts the place as seen. */
  isVisible?: boolean;
  style?: StyleProp<ViewStyle>;
  adLoaded?: () => void;
  adFailed?: () => void;
  onShowAdPolicies?: () => void;
};

type Props = AdBannerProps & { textStyle?: StyleProp<TextStyle> };

/**
 * An ad of 300 by 250 between other things. While `show` is off its ad isn't asked for. It keeps the height it once had,
 * so that the page below doesn't jump.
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
  const { state, onLoaded, onFailed } = useAdReports(adUnitID, isVisible, { adLoaded, adFailed });
  if (!user.auth.showAds || state === 'failed') return null;

  const isLoaded = state === 'loaded';
  return (
    <View
      onLayout={({ nativeEvent }) =>
        setMinHeight((known) => Math.max(known, nativeEvent.layout.height))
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
