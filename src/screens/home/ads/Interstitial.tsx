import { useState } from 'react';
import { QVConfig } from '@/config/QVConfig';
import { InterstitialAd } from '@/platform/ads/InterstitialAd';
import type { UserState } from '@/store';
import { reportAd, reportSeenAd } from '@/components/ads/reportAd';
import { useAdTargeting } from '@/components/ads/useAdTargeting';

type Props = {
  user: Pick<UserState, 'isAutoLoggedIn' | 'auth' | 'diseaseTypeCode' | 'severity'>;
  /** Without one the system's look. */
  theme?: string;
};

/** One ad over the whole screen for a member who comes back. Whoever has just signed in is left in peace. */
export function Interstitial({ user, theme }: Props) {
  const targeting = useAdTargeting(user, theme);
  const [isDue] = useState(user.isAutoLoggedIn && user.auth.showAds);
  if (!isDue) return null;

  const unit = QVConfig.get('adUnitID');
  return (
    <InterstitialAd
      unit={unit}
      requestNonPersonalizedAdsOnly
      targeting={user.diseaseTypeCode ? targeting : undefined}
      onOpened={() => {
        reportAd(unit);
        reportSeenAd(unit);
      }}
      onFailed={(failure) => console.debug('Interstitial failed to load', failure)}
    />
  );
}
