/*
 * Latches the decision to show the ad at mount, then hands the ad unit and targeting to the
 * platform's ad component, whose open event drives the tracking.
 */
import { useState } from 'react';
import { QVConfig } from '@/config/QVConfig';
import { InterstitialAd } from '@/platform/ads/InterstitialAd';
import type { UserState } from '@/store';
import { trackAdLoaded, trackAdViewed } from '@/components/ads/trackAd';
import { useAdTargeting } from '@/components/ads/useAdTargeting';

type Props = {
  user: Pick<UserState, 'isAutoLoggedIn' | 'auth' | 'diseaseTypeCode' | 'severity'>;
  /** Defaults to the system's theme. */
  theme?: string;
};

/** Full-screen ad for members whose session was restored. It doesn't show right after signing in. */
export function Interstitial({ user, theme }: Props) {
  const targeting = useAdTargeting(user, theme);
  // The state keeps its first value, so a sign-in or a change to `showAds` while this is mounted
  // neither opens nor removes the ad.
  const [shouldShow] = useState(user.isAutoLoggedIn && user.auth.showAds);
  if (!shouldShow) return null;

  const unit = QVConfig.get('adUnitID');
  return (
    <InterstitialAd
      unit={unit}
      requestNonPersonalizedAdsOnly
      targeting={user.diseaseTypeCode ? targeting : undefined}
      onOpened={() => {
        trackAdLoaded(unit);
        trackAdViewed(unit);
      }}
      onFailed={(failure) => console.debug('Interstitial failed to load', failure)}
    />
  );
}
