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
  /** It covers the screen, for the first time. */
  onOpened?: () => void;
  onFailed?: (failure: unknown) => void;
};

/** Asks for one full-screen ad when it is first drawn, and shows it as soon as it has come. */
export function InterstitialAd({ onOpened, onFailed, ...wanted }: Props) {
  const styles = useStyles();
  const { top, bottom } = useSafeAreaInsets();
  const { $grayIcon } = useStyleVariables();
  const [isClosed, setIsClosed] = useState(false);
  const creative = useAd({ ...wanted, size: 'INTERSTITIAL' }, { onFailed });
  const wasSeen = useRef(false);

  const close = () => setIsClosed(true);
  const onShow = () => {
    if (!wasSeen.current) onOpened?.();
    wasSeen.current = true;
  };
  if (!creative || isClosed) return null;
  return (
    <Modal
      label="Advertisement"
      visible
      transparent
      // A tap during the fade may close it or open another screen. UIKit can't dismiss a view that it is still presenting:
      // it would stay, invisible, and swallow all touches.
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
            <Image source={cross} tintColor={$grayIcon} style={styles.cross} />
          </Pressable>
          <CreativeView creative={creative} style={styles.creative} />
        </View>
      </View>
    </Modal>
  );
}

const cross: number = require('../../../assets/icons/x.svg');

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
