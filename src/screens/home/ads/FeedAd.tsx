import { Image } from '@/platform/Image';
import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { QVConfig } from '@/config/QVConfig';
import { constants } from '@/resources/constants';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { screenHeight } from '@/resources/device';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QVText } from '@/components/QVText';
import { useAdBannerStyles } from '@/components/ads/adBannerStyles';
import { AdDisclaimer } from '@/components/ads/AdDisclaimer';
import { LB } from '@/components/ads/LB';
import { MR, type AdBannerProps } from '@/components/ads/MR';

const kinds = {
  ad_300x250: { Banner: MR, testId: testIds.HOME_FEED_AD_300x250, width: 300, height: 250 },
  ad_300x50: { Banner: LB, testId: testIds.HOME_FEED_AD_300x50, width: 320, height: 50 },
} as const;

type AdItem = { type: keyof typeof kinds };

type Props = Pick<AdBannerProps, 'user' | 'isVisible' | 'onShowAdPolicies'> & {
  /** The item of the timeline. */
  activity: AdItem;
  /** Its ad is asked for once this is true. */
  show: boolean;
};

/** Items without an ad. They stay closed until the timeline is read anew. */
const closed = new WeakSet<AdItem>();

export const isFeedAd = (item: { type?: string }): item is AdItem =>
  item.type !== undefined && item.type in kinds;

/**
 * An ad between the posts. Its place is as high before it has come as after, and closes only while nobody looks: what
 * is being read never moves.
 */
export function FeedAd({ activity, user, show, isVisible, onShowAdPolicies }: Props) {
  const styles = useStyles();
  const bannerStyles = useAdBannerStyles();
  const { $lightGray } = useStyleVariables();
  const place = useRef<View>(null);
  const [state, setState] = useState<'open' | 'empty' | 'closed'>(
    closed.has(activity) ? 'closed' : 'open',
  );

  useEffect(() => {
    if (state !== 'empty') return undefined;
    const closeUnseen = () =>
      place.current?.measure((_x, _y, _width, height, _left, top) => {
        if (top + height <= 0 || top >= screenHeight) setState('closed');
      });
    const timer = setInterval(closeUnseen, 500);
    return () => clearInterval(timer);
  }, [state]);

  if (!user.auth.showAds || state === 'closed') return null;
  const { Banner, testId, ...size } = kinds[activity.type];
  return (
    <View ref={place} {...qvTestID(testId)} style={styles.slot}>
      <View aria-hidden style={[bannerStyles.center, styles.ghost]}>
        <QVText style={[bannerStyles.advertisementText, styles.unseen]}>
          {strings.ads.advertisement}
        </QVText>
        <View style={[styles.box, size]}>
          <Image source={flower} tintColor={$lightGray} style={styles.flower} />
        </View>
        <View style={styles.unseen}>
          <AdDisclaimer />
        </View>
      </View>
      <View style={styles.banner}>
        {show && (
          <Banner
            adUnitID={`${QVConfig.get('adUnitID')}/${constants.AD_UNIT_ID_HOME}`}
            user={user}
            isVisible={isVisible}
            adFailed={() => {
              closed.add(activity);
              setState('empty');
            }}
            onShowAdPolicies={onShowAdPolicies}
            style={styles.flush}
          />
        )}
      </View>
    </View>
  );
}

const flower: number = require('../../../../assets/icons/flower-lotus-duotone.svg');

const useStyles = createStyles({
  slot: {
    marginVertical: 1,
    paddingTop: 2,
    paddingBottom: 10,
    borderBottomWidth: 1,
    borderColor: '$separator',
    backgroundColor: '$white',
  },
  ghost: { paddingTop: 8, paddingBottom: 12, backgroundColor: '$white', pointerEvents: 'none' },
  unseen: { opacity: 0 },
  box: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: '$grayLightBackground',
  },
  flower: { width: 32, height: 32 },
  banner: { position: 'absolute', top: 10, left: 0, right: 0 },
  flush: { marginVertical: 0, paddingBottom: 0, backgroundColor: 'transparent' },
});
