import { Image } from '@/platform/Image';
import { useState, type ReactNode } from 'react';
import { Pressable, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { isSmallScreen, useLineShift } from '@/resources/device';
import { images } from '@/resources/images';
import { qvTestID } from '@/resources/qvTestID';
import { QVText } from '../../QVText';

type Props<Value, Label> = {
  value: Value;
  /** A text, or a block of the form's own. */
  children: Label;
  selected?: boolean;
  onPress?: (value: Value, label: Label, userPropertyKey?: string) => void;
  style?: StyleProp<ViewStyle>;
  buttonTextStyle?: StyleProp<TextStyle>;
  /** A second line while the row is selected. Its place is kept. */
  selectedSubtext?: string;
  userPropertyKey?: string;
  testId?: string;
  testID?: string;
  accessible?: boolean;
  accessibilityLabel?: string;
};

const SUBTEXT_HEIGHT = 20;
const LINE = 24;

/** One answer of several. The form around it knows which one is chosen. */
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
  const besideLine = { marginTop: useLineShift(LINE) };
  const isText = typeof children === 'string';
  // Phones would also read out the line that can't be seen.
  const spokenLine = selected ? selectedSubtext?.trim() : '';
  // While nothing shows below the label, that place is shared out above and below it.
  const middle = { transform: [{ translateY: subtextHeight / 2 }] };
  const place = selectedSubtext && !spokenLine ? middle : null;
  const spokenName = isText && spokenLine ? `${children}, ${spokenLine}` : children;
  return (
    <Pressable
      role="radio"
      aria-checked={selected}
      {...qvTestID(testId)}
      {...testProps}
      aria-label={typeof spokenName === 'string' ? spokenName : undefined}
      onPress={() => onPress?.(value, children, userPropertyKey)}
      style={({ pressed }) => [
        styles.row,
        selectedSubtext ? styles.withSubtext : null,
        pressed && styles.pressed,
        style,
      ]}
    >
      <View style={[styles.marker, besideLine, selected && styles.selectedMarker, place]}>
        {selected && <Image source={images.checkmark} tintColor="#ffffff" style={styles.check} />}
      </View>
      <View style={[styles.label, place]}>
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
            style={[styles.subtext, !selected && styles.unseen]}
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
  text: { fontSize: isSmallScreen ? 16 : 18, lineHeight: LINE },
  bold: { fontFamily: '$fontTitle' },
  subtext: {
    fontFamily: '$fontTitle',
    fontSize: 14,
    lineHeight: SUBTEXT_HEIGHT,
  },
  unseen: { color: 'transparent' },
});
