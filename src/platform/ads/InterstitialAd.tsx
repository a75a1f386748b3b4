import { Image } from '@/platform/Image';
import { useRef, useState } from 'react';
import { Pressable, View } from 'react-native';
import { Modal } from '@/platform/Modal';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { isIPhone, phoneColumnWidth } from '@/resources/device';
import { CreativeView } from './CreativeView';
import type { AdRequest } from './requestAd';
import { useAd } from './useAd';

type Props = Omit<AdRequest, 'size'> & {
  /** Called when the ad is shown for the first time. */
  onOpened?: () => void;
  onFailed?: (failure: unknown) => void;
};

/** Full-screen ad. It's requested on mount, and shown once it has loaded. */
export function InterstitialAd({ onOpened, onFailed, ...adRequest }: Props) {
  const styles = useStyles();
  const { top, bottom } = useSafeAreaInsets();
  const { $grayIcon } = useStyleVariables();
  const [isClosed, setIsClosed] = useState(false);
  const creative = useAd({ ...adRequest, size: 'INTERSTITIAL' }, { onFailed });
  const hasOpened = useRef(false);

  const close = () => setIsClosed(true);
  const onShow = () => {
    if (!hasOpened.current) onOpened?.();
    hasOpened.current = true;
  };
  if (!creative || isClosed) return null;
  return (
    <Modal
      label="Advertisement"
      visible
      transparent
      // No animation on iPhones: a tap during it could close the ad or open another screen. UIKit can't dismiss a view that it is
      // still presenting, so the ad would stay, invisible, and block all touches.
      animationType={isIPhone ? 'none' : 'fade'}
      onShow={onShow}
      onRequestClose={close}
    >
      <View style={styles.page}>
        <View style={[styles.column, { paddingTop: top, paddingBottom: 16 + bottom }]}>
          <Pressable
            role="button"
            aria-label="Close"
            onPress={close}
            style={({ pressed }) => [styles.close, pressed && styles.pressed]}
          >
            <Image source={closeIcon} tintColor={$grayIcon} style={styles.cross} />
          </Pressable>
          <CreativeView creative={creative} style={styles.creative} />
        </View>
      </View>
    </Modal>
  );
}

const closeIcon: number = require('../../../assets/icons/x.svg');

const useStyles = createStyles({
  page: { flex: 1, alignItems: 'center', backgroundColor: '$modalContent' },
  column: { flex: 1, width: '100%', maxWidth: phoneColumnWidth, paddingHorizontal: 16 },
  close: {
    width: 44,
    height: 44,
    marginVertical: 8,
    alignSelf: 'flex-end',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  cross: { width: 20, height: 20 },
  creative: { flex: 1 },
});
