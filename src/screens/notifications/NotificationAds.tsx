import { createContext, useContext, useEffect, useState, type PropsWithChildren } from 'react';
import { View } from 'react-native';
import { LB } from '@/components/ads/LB';
import { MR } from '@/components/ads/MR';
import { QVConfig } from '@/config/QVConfig';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { QVConsent } from '@/services/consent/QVConsent';
import { goTo } from '@/services/navigation/goTo';
import { useBottomInset } from '@/services/navigation/useBottomInset';
import { useMember } from '@/store';

const { AD_POLICY_PROPS, AD_UNIT_ID_NOTIFICATIONS } = constants;

/** Id of the notification above which the inline ad is shown. */
const InlineAdContext = createContext<string | undefined>(undefined);

const useAdProps = () => ({
  adUnitID: `${QVConfig.get('adUnitID')}/${AD_UNIT_ID_NOTIFICATIONS}`,
  user: useMember('auth', 'diseaseTypeCode', 'severity'),
  isVisible: true,
  onShowAdPolicies: () => goTo('WebBrowser', AD_POLICY_PROPS),
});

/** Rendered above each notification, but only shows an ad above one of them. */
export function InlineAd({ notificationId }: { notificationId: string }) {
  const styles = useStyles();
  const adProps = useAdProps();
  const [hasLoaded, setHasLoaded] = useState(false);
  if (useContext(InlineAdContext) !== notificationId) return null;
  return (
    <View style={hasLoaded && styles.line}>
      <MR {...adProps} adLoaded={() => setHasLoaded(true)} />
    </View>
  );
}

/** The inline ad is shown above the notification with this index. */
const INLINE_AD_INDEX = 2;

type Props = PropsWithChildren<{
  /** Null until they are loaded. */
  notificationIds: readonly string[] | null;
}>;

/** Shows a banner below the list. If no banner is available, shows a larger ad: inside the list or, if that is short, below it. */
export function NotificationAds({ notificationIds, children }: Props) {
  const styles = useStyles();
  const adProps = useAdProps();
  const overlayStyle = [styles.overlay, { bottom: Math.max(30, useBottomInset()) }];
  const [isAllowed, setIsAllowed] = useState(false);
  const [banner, setBanner] = useState<'waiting' | 'shown' | 'closed' | 'failed'>('waiting');
  useEffect(() => {
    QVConsent.getConsentStatus().then(
      (isGiven) => setIsAllowed(isGiven === true),
      (failure: unknown) => QVErrorTracker.notify(failure),
    );
  }, []);

  const canShowAds = isAllowed && adProps.user.auth.showAds && notificationIds !== null;
  const notificationIdBelowAd =
    canShowAds && banner === 'failed' ? notificationIds[INLINE_AD_INDEX] : undefined;
  return (
    <View style={[styles.container, banner === 'shown' && styles.aboveBanner]}>
      <InlineAdContext value={notificationIdBelowAd}>{children}</InlineAdContext>
      {canShowAds && banner !== 'failed' && (
        <View style={overlayStyle}>
          <LB
            {...adProps}
            stickyLB
            showCloseButton
            adLoaded={() => setBanner('shown')}
            removeAdditionalPaddingForLB={() => setBanner('closed')} // called when the member closes the banner
            adFailed={() => setBanner('failed')}
          />
        </View>
      )}
      {canShowAds && banner === 'failed' && !notificationIdBelowAd && (
        <View style={overlayStyle}>
          <MR {...adProps} />
        </View>
      )}
    </View>
  );
}

const useStyles = createStyles({
  container: { flex: 1 },
  aboveBanner: { paddingBottom: 120 },
  overlay: { position: 'absolute', right: 0, left: 0, pointerEvents: 'box-none' },
  line: { borderBottomWidth: 1, borderBottomColor: '$separator' },
});
