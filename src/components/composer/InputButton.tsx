import { Pressable } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { QVText } from '../QVText';

type Props = {
  label: string;
  onPress?: () => void;
  disabled?: boolean;
  /** Looks disabled, but can still be tapped. */
  'aria-disabled'?: boolean;
  /** Whether it is less important than the button next to it. */
  isQuiet?: boolean;
  testID?: string;
};

/** Text button of a composer, such as the send button. */
export function InputButton({ label, disabled = false, isQuiet = false, ...props }: Props) {
  const styles = useStyles();
  const looksDisabled = disabled || props['aria-disabled'];
  return (
    <Pressable
      role="button"
      aria-label={label}
      disabled={disabled || undefined} // on phones, `false` would override `aria-disabled`
      {...props}
      style={({ pressed }) => [
        styles.button,
        disabled && styles.disabled,
        pressed && !looksDisabled && styles.pressed,
      ]}
    >
      <QVText
        maxFontSizeMultiplier={1.5}
        style={[styles.label, (looksDisabled || isQuiet) && styles.quietLabel]}
      >
        {label}
      </QVText>
    </Pressable>
  );
}

const useStyles = createStyles({
  button: {
    minWidth: 44,
    minHeight: 44,
    paddingHorizontal: 8,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
  },
  /**
   * Lets taps reach the surrounding `keepFocus` element, so that the text field keeps the focus. Browsers emit no events for taps
   * on a disabled button.
   */
  disabled: { pointerEvents: 'none' },
  pressed: { backgroundColor: '$grayLightBackground' },
  label: { fontFamily: '$fontPrimarySemiBold', fontSize: 16, lineHeight: 22, color: '$primary' },
  quietLabel: { color: '$feedHeaderSecondaryText' },
});
