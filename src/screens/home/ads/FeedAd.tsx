import { Image } from '@/platform/Image';
import { useEffect, useRef, useState } from 'react';
import { View, type ViewInstance } from 'react-native';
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

const adTypes = {
  ad_300x250: { Banner: MR, testId: testIds.HOME_FEED_AD_300x250, width: 300, height: 250 },
  ad_300x50: { Banner: LB, testId: testIds.HOME_FEED_AD_300x50, width: 320, height: 50 }, // 320 wide, despite its name
} as const;

type AdItem = { type: keyof typeof adTypes };

type Props = Pick<AdBannerProps, 'user' | 'isVisible' | 'onShowAdPolicies'> & {
  /** The ad's item in the home feed. */
  activity: AdItem;
  /** Whether to request the ad. */
  show: boolean;
};

/** Items for which no ad was available. Their slots stay hidden until the feed is reloaded. */
const itemsWithoutAd = new WeakSet<AdItem>();

export const isFeedAd = (item: { type?: string }): item is AdItem =>
  item.type !== undefined && item.type in adTypes;

/**
 * Ad between the posts of the home feed. Its slot has the same height before and after the ad has loaded. If no ad is
 * available, the slot is removed while it is off-screen, so that visible posts never move.
 */
export function FeedAd({ activity, user, show, isVisible, onShowAdPolicies }: Props) {
  const styles = useStyles();
  const bannerStyles = useAdBannerStyles();
  const { $lightGray } = useStyleVariables();
  const slotRef = useRef<ViewInstance>(null);
  /** "empty" means that no ad is available, but the slot is still on screen. */
  const [state, setState] = useState<'open' | 'empty' | 'closed'>(
    itemsWithoutAd.has(activity) ? 'closed' : 'open',
  );

  useEffect(() => {
    if (state !== 'empty') return undefined;
    const closeIfOffScreen = () =>
      slotRef.current?.measure((_x, _y, _width, height, _left, top) => {
        if (top + height <= 0 || top >= screenHeight) setState('closed');
      });
    const timer = setInterval(closeIfOffScreen, 500);
    return () => clearInterval(timer);
  }, [state]);

  if (!user.auth.showAds || state === 'closed') return null;
  const { Banner, testId, ...size } = adTypes[activity.type];
  return (
    <View ref={slotRef} {...qvTestID(testId)} style={styles.slot}>
      <View aria-hidden style={[bannerStyles.center, styles.placeholder]}>
        <QVText style={[bannerStyles.advertisementText, styles.invisible]}>
          {strings.ads.advertisement}
        </QVText>
        <View style={[styles.box, size]}>
          <Image source={placeholderIcon} tintColor={$lightGray} style={styles.icon} />
        </View>
        <View style={styles.invisible}>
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
              itemsWithoutAd.add(activity);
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

const placeholderIcon: number = require('../../../../assets/icons/flower-lotus-duotone.svg');

const useStyles = createStyles({
  slot: {
    marginVertical: 1,
    paddingTop: 2,
    paddingBottom: 10,
    borderBottomWidth: 1,
    borderColor: '$separator',
    backgroundColor: '$white',
  },
  placeholder: {
    paddingTop: 8,
    paddingBottom: 12,
    backgroundColor: '$white',
    pointerEvents: 'none',
  },
  invisible: { opacity: 0 },
  box: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: '$grayLightBackground',
  },
  icon: { width: 32, height: 32 },
  banner: { position: 'absolute', top: 10, left: 0, right: 0 },
  flush: { marginVertical: 0, paddingBottom: 0, backgroundColor: 'transparent' },
});
