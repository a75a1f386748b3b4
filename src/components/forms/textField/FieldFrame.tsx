import type { PropsWithChildren } from 'react';
import { View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { QVText } from '../../QVText';
import { FormMessage } from '../FormMessage';
import { useFieldStyles } from './fieldStyles';

export type FrameProps = {
  /** Height of the label, including the space above it. */
  labelHeight?: number;
  /** Style of both the field's text and its label. */
  style?: StyleProp<TextStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  /** Message below the field. */
  help?: string;
  /** Shown instead of `help`. */
  error?: string | null;
  errorFontSize?: number;
  /** Style of the message below the field. */
  titleTextStyle?: StyleProp<TextStyle>;
};

type Props = PropsWithChildren<
  FrameProps & {
    /** Shown above the field. */
    label?: string;
    /** See `useLabelId`. */
    labelId?: string;
    /** ID of the message, for the `aria-describedby` of the field. */
    messageId?: string;
    isFocused?: boolean;
    isFilled?: boolean;
    isDisabled?: boolean;
    isPressed?: boolean;
  }
>;

/** Height of the message line below a field. The `labelHeight` of the next field includes it. */
const messageHeight = 20;

/** Label, border and message of a field. The children are the content inside the border. */
export function FieldFrame({
  label,
  labelHeight = 44,
  style,
  containerStyle,
  help,
  error,
  errorFontSize,
  titleTextStyle,
  labelId,
  messageId,
  isFocused,
  isFilled,
  isDisabled,
  isPressed,
  children,
}: Props) {
  const styles = useFieldStyles();
  return (
    <View style={containerStyle}>
      {label ? (
        // Hidden from screen readers, because the field has the label as its accessible name. With `labelId`, TalkBack needs it.
        <View
          aria-hidden={!labelId}
          importantForAccessibility={labelId ? 'auto' : 'no-hide-descendants'}
          style={[styles.labelArea, { minHeight: labelHeight - messageHeight }]}
        >
          <QVText
            nativeID={labelId}
            style={[styles.label, isFilled && styles.filledLabel, style, styles.labelSize]}
          >
            {/* The space separates the label from the value if both are read as one text. */}
            {`${label} `}
          </QVText>
        </View>
      ) : null}
      <View
        style={[
          styles.box,
          isFilled && styles.filledBox,
          isDisabled && styles.disabledBox,
          isPressed && styles.pressedBox,
          isFocused && styles.focusedBox,
          error ? styles.errorBox : null,
        ]}
      >
        {children}
      </View>
      <FormMessage
        id={messageId}
        error={error}
        help={help}
        style={[titleTextStyle, error && errorFontSize ? { fontSize: errorFontSize } : null]}
      />
    </View>
  );
}
