import { strings } from '@/resources/strings';
import { QVText } from '../QVText';
import { useAdBannerStyles } from './adBannerStyles';

/** Explains what the ads pay for, with a link to the ad policy. */
export function AdDisclaimer({ onShowAdPolicies }: { onShowAdPolicies?: () => void }) {
  const styles = useAdBannerStyles();
  return (
    <QVText style={styles.adRevenueDisclaimerText}>
      <QVText role="link" onPress={onShowAdPolicies} style={styles.adRevenueText}>
        {strings.ads.adRevenue}
      </QVText>{' '}
      {strings.ads.keepsFree}
    </QVText>
  );
}
