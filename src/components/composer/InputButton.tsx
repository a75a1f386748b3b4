import { Pressable } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { QVText } from '../QVText';

type Props = {
  label: string;
  onPress?: () => void;
  disabled?: boolean;
  /** Looks disabled, and still hears presses. */
  'aria-disabled'?: boolean;
  /** Of lesser weight than its neighbour. */
  isQuiet?: boolean;
  testID?: string;
};

/** A text button of the composers: the one that publishes, and its neighbours. */
export function InputButton({ label, disabled = false, isQuiet = false, ...props }: Props) {
  const styles = useStyles();
  const isOff = disabled || props['aria-disabled'];
  return (
    <Pressable
      role="button"
      aria-label={label}
      disabled={disabled || undefined}
      {...props}
      style={({ pressed }) => [
        styles.button,
        disabled && styles.disabled,
        pressed && !isOff && styles.pressed,
      ]}
    >
      <QVText
        maxFontSizeMultiplier={1.5}
        style={[styles.label, (isOff || isQuiet) && styles.quietLabel]}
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
  /** Browsers send no events for a tap on a disabled button, so `keepFocus` around it would miss the tap. */
  disabled: { pointerEvents: 'none' },
  pressed: { backgroundColor: '$grayLightBackground' },
  label: { fontFamily: '$fontPrimarySemiBold', fontSize: 16, lineHeight: 22, color: '$primary' },
  quietLabel: { color: '$feedHeaderSecondaryText' },
});
