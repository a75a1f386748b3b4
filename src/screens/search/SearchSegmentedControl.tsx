/*
 * Draws a scrollable row of chips from plain strings or from objects with an id and an optional
 * icon. The presence of `selectedIndex` decides whether they are announced as tabs or as toggle
 * buttons. It holds no selection itself: a press is reported to the parent, which passes the new
 * selection back in the props.
 */
import { useImperativeHandle, useRef, type Ref } from 'react';
import {
  Platform,
  Pressable,
  ScrollView,
  View,
  type StyleProp,
  type ViewStyle,
  type ScrollViewInstance,
} from 'react-native';
import { headerMaxFontScale } from '@/components/buttons/buttonStyles';
import { QVText } from '@/components/QVText';
import { Image, type ImageProps } from '@/platform/Image';
import { createStyles, useStyleVariables } from '@/resources/createStyles';

/**
 * The `id` identifies the chip in `selectedValues` and as React key, so it must be unique within
 * the row.
 */
export interface FilterSegment {
  id: string;
  text: string;
  icon?: ImageProps['source'];
}

/**
 * What a parent can do through the ref. The scroll view itself isn't exposed.
 */
export interface SegmentedControlHandle {
  scrollTo: (position: { x: number; y: number }) => void;
}

interface Props<Value extends string | FilterSegment> {
  ref?: Ref<SegmentedControlHandle>;
  values: readonly Value[];
  /** Index of the selected tab. Without it, the chips are toggle buttons. */
  selectedIndex?: number;
  /** Ids of the selected toggle buttons. */
  selectedValues?: readonly string[];
  /**
   * Both callbacks run on a press if both are given, first the one with the index and then the one
   * with the value.
   */
  onTabPress?: (index: number) => void;
  onTabPressWithValue?: (value: Value) => void;
  /** Style of each chip. The background of selected chips overrides it. */
  controlStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
}

/** Browsers distinguish selected tabs from pressed toggle buttons. Phones only support "selected". */
const getSelectionProps = (isTab: boolean, isSelected: boolean) =>
  isTab || Platform.OS !== 'web' ? { 'aria-selected': isSelected } : { 'aria-pressed': isSelected };

/** Horizontal row of chips that act as tabs or as toggle buttons. The parent component controls which are selected. */
export function SearchSegmentedControl<Value extends string | FilterSegment>({
  ref,
  values,
  selectedIndex,
  selectedValues = [],
  onTabPress,
  onTabPressWithValue,
  controlStyle,
  style,
  contentContainerStyle,
}: Props<Value>) {
  const styles = useStyles();
  const { $defaultText } = useStyleVariables();
  const scrollView = useRef<ScrollViewInstance>(null);
  useImperativeHandle(ref, () => ({
    // Jumps without animation, and does nothing while the scroll view isn't mounted.
    scrollTo: (position) => scrollView.current?.scrollTo({ ...position, animated: false }),
  }));
  // Compared with `undefined` because 0 selects the first tab. A plain truth check would turn the
  // row into toggle buttons whenever that tab is selected.
  const isTabs = selectedIndex !== undefined;
  return (
    <ScrollView
      ref={scrollView}
      horizontal
      bounces={false}
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="always"
      role={isTabs ? 'tablist' : undefined}
      style={[styles.row, style]}
      contentContainerStyle={[styles.content, contentContainerStyle]}
    >
      {values.map((value, index) => {
        // A string becomes a segment with just a text. Having no id, it uses its index as key and
        // can't be selected through `selectedValues`.
        const { id, text, icon }: Partial<FilterSegment> =
          typeof value === 'string' ? { text: value } : value;
        // Either way of selecting is enough. The check for `undefined` keeps chips without an id
        // out of the lookup by id.
        const isSelected =
          index === selectedIndex || (id !== undefined && selectedValues.includes(id));
        return (
          <Pressable
            // Not the index: a filter chip that moves to the front must keep the focus.
            key={id ?? index}
            role={isTabs ? 'tab' : 'button'}
            {...getSelectionProps(isTabs, isSelected)}
            onPress={() => {
              onTabPress?.(index);
              onTabPressWithValue?.(value);
            }}
            style={styles.touchArea}
          >
            {({ pressed }) => (
              <View
                style={[
                  styles.chip,
                  controlStyle,
                  isSelected && styles.selected,
                  pressed && styles.pressed,
                ]}
              >
                <QVText
                  maxFontSizeMultiplier={headerMaxFontScale}
                  style={[styles.text, isSelected && styles.selectedText]}
                >
                  {text}
                </QVText>
                {icon ? (
                  <Image
                    source={icon}
                    tintColor={isSelected ? '#ffffff' : $defaultText}
                    style={styles.icon}
                  />
                ) : null}
              </View>
            )}
          </Pressable>
        );
      })}
    </ScrollView>
  );
}

/**
 * The touch area is 44 high around a chip of at least 34, which leaves up to 5 above and below it
 * that still react to a press. The radius of 17 is half of 34 and gives round ends. The horizontal
 * paddings of 12 and 4 put the first chip 16 from the edge, and neighbouring chips are at least 8
 * apart.
 */
const useStyles = createStyles({
  row: { flexGrow: 0 },
  content: { flexDirection: 'row', justifyContent: 'space-between', paddingHorizontal: 12 },
  touchArea: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 4 },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    minHeight: 34,
    paddingHorizontal: 14,
    paddingVertical: 6,
    borderRadius: 17,
  },
  selected: { backgroundColor: '$primary' },
  pressed: { opacity: 0.9 },
  text: { fontFamily: '$fontPrimaryMedium', fontSize: 14, lineHeight: 20, color: '$searchTabText' },
  selectedText: { color: '#ffffff' },
  icon: { width: 14, height: 14 },
});
