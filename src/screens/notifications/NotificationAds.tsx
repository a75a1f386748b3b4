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
import { useMember } from '@/store';

const { AD_POLICY_PROPS, AD_UNIT_ID_NOTIFICATIONS } = constants;

/** The group that the ad stands above. */
const AdPlace = createContext<string | undefined>(undefined);

const useAd = () => ({
  adUnitID: `${QVConfig.get('adUnitID')}/${AD_UNIT_ID_NOTIFICATIONS}`,
  user: useMember('auth', 'diseaseTypeCode', 'severity'),
  isVisible: true,
  onShowAdPolicies: () => goTo('WebBrowser', AD_POLICY_PROPS),
});

/** Stands above every group, and is empty above all but one. */
export function InlineAd({ groupId }: { groupId: string }) {
  const styles = useStyles();
  const ad = useAd();
  const [hasLoaded, setHasLoaded] = useState(false);
  if (useContext(AdPlace) !== groupId) return null;
  return (
    <View style={hasLoaded && styles.line}>
      <MR {...ad} adLoaded={() => setHasLoaded(true)} />
    </View>
  );
}

/** In a long list the ad stands above this one. */
const PLACE = 2;

type Props = PropsWithChildren<{
  /** Null until they have been read. */
  groupIds: readonly string[] | null;
}>;

/** One ad goes with the list: a strip below it or, failing that, a larger one between the groups. */
export function NotificationAds({ groupIds, children }: Props) {
  const styles = useStyles();
  const ad = useAd();
  const [isAllowed, setIsAllowed] = useState(false);
  const [strip, setStrip] = useState<'waiting' | 'shown' | 'closed' | 'failed'>('waiting');
  useEffect(() => {
    QVConsent.getConsentStatus().then(
      (isGiven) => setIsAllowed(isGiven === true),
      (failure: unknown) => QVErrorTracker.notify(failure),
    );
  }, []);

  const isDue = isAllowed && groupIds !== null;
  const place = isDue && strip === 'failed' ? groupIds[PLACE] : undefined;
  return (
    <View style={[styles.area, strip === 'shown' && styles.aboveStrip]}>
      <AdPlace value={place}>{children}</AdPlace>
      {isDue && strip !== 'failed' && (
        <View style={styles.overlay}>
          <LB
            {...ad}
            stickyLB
            showCloseButton
            adLoaded={() => setStrip('shown')}
            removeAdditionalPaddingForLB={() => setStrip('closed')}
            adFailed={() => setStrip('failed')}
          />
        </View>
      )}
      {isDue && strip === 'failed' && !place && (
        <View style={styles.overlay}>
          <MR {...ad} />
        </View>
      )}
    </View>
  );
}

const useStyles = createStyles({
  area: { flex: 1 },
  aboveStrip: { paddingBottom: 120 },
  overlay: { position: 'absolute', right: 0, bottom: 30, left: 0, pointerEvents: 'box-none' },
  line: { borderBottomWidth: 1, borderBottomColor: '$separator' },
});
