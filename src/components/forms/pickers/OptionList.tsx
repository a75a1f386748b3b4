/*
 * Renders options as radio buttons in a scroll view and highlights the one whose code equals
 * `selectedCode`. It holds no selection itself: a press passes the whole option to `onSelect`, and
 * the highlight moves only when the parent passes a new code. The position of the selected option
 * is known only after layout, so its layout event triggers the initial scrolling.
 */
import { Image } from '@/platform/Image';
import { useRef } from 'react';
import {
  Pressable,
  ScrollView,
  type StyleProp,
  type ViewStyle,
  type ScrollViewInstance,
} from 'react-native';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { QVText } from '../../QVText';

/**
 * `String(code)` is the React key, so codes must differ as text too: `true` and `'true'` would
 * clash, as would two options without a code.
 */
export type Option = { code?: string | boolean | null; text: string };

type Props<Item> = {
  options?: readonly Item[];
  selectedCode?: Option['code'];
  onSelect: (option: Item) => void;
  /** Vertical padding of each option. */
  optionPadding?: number;
  style?: StyleProp<ViewStyle>;
  testID?: string;
};

/** Single-choice list. Opens scrolled to the selected option. */
export function OptionList<Item extends Option>({
  options = [],
  selectedCode,
  onSelect,
  optionPadding = 12,
  style,
  testID,
}: Props<Item>) {
  const styles = useStyles();
  const { $primary } = useStyleVariables();
  const scrollView = useRef<ScrollViewInstance>(null);
  // A ref rather than state, because a change needs no new render. Once true, later layout events,
  // such as that of a newly pressed option, no longer move the list under the user's finger.
  const hasScrolled = useRef(false);

  // `y` is the top of the option within the content. At 146 the list scrolls to 146 - 88 = 58; at
  // 54 the result would be negative, so it stays at 0.
  const scrollToSelected = (y: number) => {
    // Leaves two options visible above the selected one.
    if (!hasScrolled.current)
      scrollView.current?.scrollTo({ y: Math.max(0, y - 88), animated: false });
    hasScrolled.current = true;
  };
  return (
    <ScrollView
      ref={scrollView}
      role="radiogroup"
      testID={testID}
      style={style}
      contentContainerStyle={styles.list}
    >
      {options.map((option) => {
        // Without a `selectedCode` nothing is highlighted, not even an option that has no code.
        // The comparison is strict: `false` and `null` are different answers.
        const isSelected = selectedCode !== undefined && option.code === selectedCode;
        return (
          <Pressable
            key={String(option.code)}
            role="radio"
            aria-checked={isSelected}
            onPress={() => onSelect(option)}
            onLayout={
              isSelected ? ({ nativeEvent }) => scrollToSelected(nativeEvent.layout.y) : undefined
            }
            style={({ pressed }) => [
              styles.option,
              { paddingVertical: optionPadding },
              pressed && styles.pressed,
            ]}
          >
            <QVText style={[styles.text, isSelected && styles.selected]}>{option.text}</QVText>
            {isSelected && (
              <Image source={images.checkmark} tintColor={$primary} style={styles.check} />
            )}
          </Pressable>
        );
      })}
    </ScrollView>
  );
}

const useStyles = createStyles({
  list: { paddingVertical: 8 },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 44,
    paddingHorizontal: 16,
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  text: { flex: 1, fontSize: 16, lineHeight: 22 },
  selected: { fontFamily: '$fontPrimaryMedium', color: '$primary' },
  check: { width: 20, height: 20 },
});
