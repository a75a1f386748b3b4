import type { PropsWithChildren } from 'react';
import { View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { QVText } from '../../QVText';
import { FormMessage } from '../FormMessage';
import { useFieldStyles } from './fieldStyles';

export type FrameProps = {
  /** Of the label's area, with the space above it. */
  labelHeight?: number;
  /** Of what is written into the field, and of its label. */
  style?: StyleProp<TextStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  /** The line under the field. */
  help?: string;
  /** Takes the place of `help`. */
  error?: string | null;
  errorFontSize?: number;
  titleTextStyle?: StyleProp<TextStyle>;
};

type Props = PropsWithChildren<
  FrameProps & {
    /** Above the field. */
    label?: string;
    messageId?: string;
    isFocused?: boolean;
    isFilled?: boolean;
    isDisabled?: boolean;
    isPressed?: boolean;
  }
>;

/** The line under the field before keeps this much free. */
const messageHeight = 20;

/** Label, box and message of a field, with anything in the box. */
export function FieldFrame({
  label,
  labelHeight = 44,
  style,
  containerStyle,
  help,
  error,
  errorFontSize,
  titleTextStyle,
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
        // The field itself says its label.
        <View
          aria-hidden
          importantForAccessibility="no-hide-descendants"
          style={[styles.labelArea, { minHeight: labelHeight - messageHeight }]}
        >
          <QVText style={[styles.label, isFilled && styles.filledLabel, style, styles.labelSize]}>
            {/* The blank keeps it apart from the answer where both are taken for one text. */}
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
