import { Image } from '@/platform/Image';
import { useState, type ReactNode } from 'react';
import { Pressable, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { isSmallScreen, useFirstLineOffset } from '@/resources/device';
import { images } from '@/resources/images';
import { qvTestID } from '@/resources/qvTestID';
import { QVText } from '../../QVText';

type Props<Value, Label> = {
  value: Value;
  /** The label: a string, or a custom element. */
  children: Label;
  selected?: boolean;
  onPress?: (value: Value, label: Label, userPropertyKey?: string) => void;
  style?: StyleProp<ViewStyle>;
  buttonTextStyle?: StyleProp<TextStyle>;
  /** Second line, only visible while the option is selected. Its height is always reserved: " " reserves it without a text. */
  selectedSubtext?: string;
  /** Only passed back to `onPress`. */
  userPropertyKey?: string;
  /** Id for `qvTestID`. Callers can pass the result of `qvTestID` instead, which consists of the props below. */
  testId?: string;
  testID?: string;
  accessible?: boolean;
  accessibilityLabel?: string;
};

const SUBTEXT_HEIGHT = 20;
const LINE_HEIGHT = 24;

/** One option of a single-choice question. The parent stores which one is selected. */
export function RadioButtonFormOption<Value, Label extends ReactNode>({
  value,
  children,
  selected = false,
  onPress,
  style,
  buttonTextStyle,
  selectedSubtext,
  userPropertyKey,
  testId,
  ...testProps
}: Props<Value, Label>) {
  const styles = useStyles();
  const [subtextHeight, setSubtextHeight] = useState(SUBTEXT_HEIGHT);
  const firstLineOffset = { marginTop: useFirstLineOffset(LINE_HEIGHT) };
  const isText = typeof children === 'string';
  // Without an explicit accessible name, phones would also read out the invisible subtext.
  const spokenSubtext = selected ? selectedSubtext?.trim() : '';
  // While the subtext is invisible, the label moves down to the middle of the row.
  const centered = { transform: [{ translateY: subtextHeight / 2 }] };
  const labelOffset = selectedSubtext && !spokenSubtext ? centered : null;
  const accessibleName = isText && spokenSubtext ? `${children}, ${spokenSubtext}` : children;
  return (
    <Pressable
      role="radio"
      aria-checked={selected}
      {...qvTestID(testId)}
      {...testProps}
      aria-label={typeof accessibleName === 'string' ? accessibleName : undefined}
      onPress={() => onPress?.(value, children, userPropertyKey)}
      style={({ pressed }) => [
        styles.row,
        selectedSubtext ? styles.withSubtext : null,
        pressed && styles.pressed,
        style,
      ]}
    >
      <View
        style={[styles.marker, firstLineOffset, selected && styles.selectedMarker, labelOffset]}
      >
        {selected && <Image source={images.checkmark} tintColor="#ffffff" style={styles.check} />}
      </View>
      <View style={[styles.label, labelOffset]}>
        {isText ? (
          <QVText style={[styles.text, selected && styles.bold, buttonTextStyle]}>
            {children}
          </QVText>
        ) : (
          children
        )}
        {selectedSubtext ? (
          <QVText
            onLayout={({ nativeEvent }) => setSubtextHeight(nativeEvent.layout.height)}
            style={[styles.subtext, !selected && styles.invisible]}
          >
            {selectedSubtext}
          </QVText>
        ) : null}
      </View>
    </Pressable>
  );
}

const useStyles = createStyles({
  row: {
    flexDirection: 'row',
    gap: 12,
    marginVertical: 4,
    padding: 14,
    borderRadius: 12,
    backgroundColor: '$welcomeCardColor1',
  },
  withSubtext: { paddingVertical: 8 },
  pressed: { backgroundColor: '$messagesChatBubbleUser' },
  marker: {
    width: 24,
    height: 24,
    borderRadius: 12,
    borderWidth: 2,
    borderColor: '$borderGray',
    alignItems: 'center',
    justifyContent: 'center',
  },
  selectedMarker: { borderColor: '$inputRadioSelected', backgroundColor: '$inputRadioSelected' },
  check: { width: 14, height: 14 },
  label: { flex: 1 },
  text: { fontSize: isSmallScreen ? 16 : 18, lineHeight: LINE_HEIGHT },
  bold: { fontFamily: '$fontTitle' },
  subtext: {
    fontFamily: '$fontTitle',
    fontSize: 14,
    lineHeight: SUBTEXT_HEIGHT,
  },
  invisible: { color: 'transparent' },
});
