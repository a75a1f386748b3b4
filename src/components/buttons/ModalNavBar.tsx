/*
 * Lays out a close button and a text button in a row, each shown only if its flag is set. The bar
 * keeps no state: presses go straight to the callbacks of the page, which also decides whether the
 * text looks disabled. Platform and safe area determine the space above the buttons.
 */
import { Pressable, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { createStyles } from '@/resources/createStyles';
import { isIOS } from '@/resources/device';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QVText } from '../QVText';
import { headerMaxFontScale, useButtonStyles } from './buttonStyles';
import { CloseButton } from './CloseButton';

type Props = {
  showBackButton?: boolean;
  /** Aligns all buttons to the right. */
  showRightBackButton?: boolean;
  showRightButton?: boolean;
  /**
   * Also serves as the accessible name of the button.
   */
  rightButtonText?: string;
  /** Greys out the text. The button can still be pressed: the page decides what happens. */
  rightButtonDisabled?: boolean;
  onPressBack?: () => void;
  /** Called when the right button is pressed. */
  onPressSave?: () => void;
};

/** Header bar of simple modal pages. */
export function ModalNavBar({
  showBackButton = false,
  showRightBackButton = false,
  showRightButton = true,
  rightButtonText = strings.labels.done,
  rightButtonDisabled = false,
  onPressBack,
  onPressSave,
}: Props) {
  const styles = useStyles();
  const { navBarPressed } = useButtonStyles();
  const { top } = useSafeAreaInsets();
  // On iOS the top margin is fixed at 20, so a larger inset is made up for by a taller bar: an
  // inset of 47 gives a minimum height of 88, an inset of 20 leaves it at 44. Elsewhere the margin
  // is the inset itself.
  const hasNotch = isIOS && top > 20;
  // With `space-between`, a single button would sit on the left, so the text button needs right
  // alignment when there is no back button.
  const isRightAligned = showRightBackButton || !showBackButton;
  return (
    <View
      style={[
        styles.bar,
        { marginTop: isIOS ? 20 : top },
        hasNotch && styles.belowNotch,
        isRightAligned && styles.rightAligned,
      ]}
    >
      {showBackButton && (
        <CloseButton {...qvTestID(testIds.MODAL_BACK_BUTTON)} size={24} onPress={onPressBack} />
      )}
      {showRightButton && (
        <Pressable
          role="button"
          aria-label={rightButtonText}
          {...qvTestID(testIds.MODAL_SAVE_BUTTON)}
          onPress={onPressSave}
          style={({ pressed }) => [styles.textButton, pressed && navBarPressed]}
        >
          <QVText
            numberOfLines={1}
            maxFontSizeMultiplier={headerMaxFontScale}
            style={[styles.text, rightButtonDisabled && styles.disabled]}
          >
            {rightButtonText}
          </QVText>
        </Pressable>
      )}
    </View>
  );
}

/**
 * `flex-end` on the cross axis keeps the buttons at the bottom of the taller bar, below the notch.
 * `belowNotch` and `rightAligned` override values of `bar`, so they must come after it in the
 * style list.
 */
const useStyles = createStyles({
  bar: {
    minHeight: 44,
    paddingHorizontal: 2,
    flexDirection: 'row',
    alignItems: 'flex-end',
    justifyContent: 'space-between',
    backgroundColor: '$white',
  },
  belowNotch: { minHeight: 88 },
  rightAligned: { justifyContent: 'flex-end' },
  textButton: { minWidth: 64, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  text: {
    fontFamily: '$fontPrimarySemiBold',
    fontSize: '$navBarButtonFontSize',
    color: '$primary',
  },
  disabled: { color: '$lightGray' },
});
