/*
 * Shows the gender options in a card over the screen, at a position given by the form. The parent
 * opens it by calling `show` on the ref. A choice, a tap on the backdrop or a close request from
 * the system hides it again. The card measures its own height and uses it to stay within the
 * window.
 */
import { useImperativeHandle, useState, type Ref } from 'react';
import { useWindowDimensions, View, type StyleProp, type ViewStyle } from 'react-native';
import type { ProfileOption } from 'quorvane-mendra-core';
import type { InputSelectHandle } from '@/components/forms/pickers/FullScreenInputSelect';
import { OptionList } from '@/components/forms/pickers/OptionList';
import { Backdrop } from '@/components/overlays/Backdrop';
import { Modal } from '@/platform/Modal';
import { createStyles } from '@/resources/createStyles';
import { phoneColumnWidth } from '@/resources/device';
import { strings } from '@/resources/strings';
import { useAppSelector } from '@/store';

type Props = {
  ref?: Ref<InputSelectHandle>;
  /** Sets the width and the horizontal position. */
  style?: StyleProp<ViewStyle>;
  /** Vertical position of the gender field. The list moves up if it would leave the screen. */
  top?: number;
  onSelect?: (option: ProfileOption) => void;
};

/**
 * Smallest distance in pixels between the card and the top or bottom of the window.
 */
const margin = 16;

/** List of genders next to the form field that opens it. */
export function GenderSelectPopover({ ref, style, top = margin, onSelect }: Props) {
  const styles = useStyles();
  const window = useWindowDimensions();
  const { auth, genderCode } = useAppSelector((state) => state.user);
  const [isShown, setIsShown] = useState(false);
  // Stays 0 until the first layout. Until then the position is calculated as if the card had no
  // height.
  const [height, setHeight] = useState(0);
  // The handle has just `show`. Hiding is left to the popover itself.
  useImperativeHandle(ref, () => ({ show: () => setIsShown(true) }));
  const hide = () => setIsShown(false);
  // Has to come after all the hooks, because React needs the same hooks on every render, shown or
  // not.
  if (!isShown) return null;

  // In a window of 800 with a card of 300, `maxTop` is 484, so a field at 600 gets its card at
  // 484. If the card is too tall for the window, `maxTop` falls below the margin and the outer
  // `Math.max` keeps the top at 16.
  const maxTop = window.height - height - margin;
  return (
    <Modal
      label={strings.search.gender}
      transparent
      animationType="fade"
      statusBarTranslucent
      onRequestClose={hide}
    >
      <Backdrop onPress={hide} />
      <View style={styles.column}>
        <View
          onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
          style={[styles.card, style, { top: Math.max(margin, Math.min(top, maxTop)) }]}
        >
          <OptionList
            options={auth.genderOptions}
            selectedCode={genderCode}
            onSelect={(option) => {
              // Closes first, so the popover is already on its way out when the parent handles the
              // option.
              hide();
              onSelect?.(option);
            }}
          />
        </View>
      </View>
    </Modal>
  );
}

const useStyles = createStyles({
  // Taps outside of the card pass through to the backdrop, which closes it.
  column: {
    flex: 1,
    width: '100%',
    maxWidth: phoneColumnWidth,
    alignSelf: 'center',
    pointerEvents: 'box-none',
  },
  card: {
    position: 'absolute',
    right: 18,
    width: '50%',
    maxHeight: '60%',
    borderRadius: 12,
    overflow: 'hidden',
    backgroundColor: '$modalContent',
    boxShadow: '0 4px 16px rgba(35, 31, 32, 0.24)',
  },
});
