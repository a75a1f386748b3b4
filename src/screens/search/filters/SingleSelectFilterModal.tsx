/*
 * Shows a filter's options as radio buttons, at first only a few of them, with a "More" row that
 * reveals the rest. A tap changes just the local `selectedCode`. The button looks up the matching
 * option and passes it to the parent whole, not only its code.
 */
import { useState } from 'react';
import { Pressable, View } from 'react-native';
import { RadioButtonFormOption } from '@/components/forms/choices/RadioButtonFormOption';
import { QVText } from '@/components/QVText';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { FilterOptions, useScrollToOption } from './FilterOptions';
import type { FilterOption } from './MultiSelectFilterModal';
import { SearchFilterModal, type FilterModalProps } from './SearchFilterModal';

interface Props extends FilterModalProps {
  title: string;
  options: readonly FilterOption[];
  /**
   * May be a code that isn't in `options`; no radio button is selected then.
   */
  selectedOptionCode: string;
  /** Number of options that are shown before the member taps "More". */
  initialItemCount?: number;
  onPressShowResults: (option: FilterOption) => void;
}

/** Filter with one selected option. */
export function SingleSelectFilterModal({
  title,
  options,
  selectedOptionCode,
  initialItemCount = 3,
  onPressShowResults,
  ...sheetProps
}: Props) {
  const styles = useStyles();
  const [selectedCode, setSelectedCode] = useState(selectedOptionCode);
  // Only ever goes from false to true. With the default of 3, three options show no "More" row,
  // while five show three options and the row. If the fourth is selected, it becomes visible after
  // expanding, and the list scrolls to it.
  const [isExpanded, setIsExpanded] = useState(false);
  // The handler scrolls only once, so rows get it only after expanding. On the short list it would
  // be used up too early.
  const { scrollView, scrollToOption } = useScrollToOption();
  // If no option matches the selected code, there is nothing to apply, and the sheet is dismissed
  // like with the close button.
  const showResults = () => {
    const option = options.find(({ code }) => code === selectedCode);
    if (option) onPressShowResults(option);
    else sheetProps.onPressDismiss();
  };
  return (
    <SearchFilterModal {...sheetProps} title={title} onPressDone={showResults}>
      <FilterOptions scrollView={scrollView} role="radiogroup" aria-label={title}>
        {(isExpanded ? options : options.slice(0, initialItemCount)).map(({ code, text }) => (
          <View
            key={code}
            onLayout={isExpanded && code === selectedCode ? scrollToOption : undefined}
          >
            <RadioButtonFormOption
              value={code}
              selected={code === selectedCode}
              onPress={setSelectedCode}
            >
              {text}
            </RadioButtonFormOption>
          </View>
        ))}
        {!isExpanded && options.length > initialItemCount && (
          <Pressable
            role="button"
            onPress={() => setIsExpanded(true)}
            style={({ pressed }) => [styles.more, pressed && styles.pressed]}
          >
            <QVText style={styles.moreText}>{strings.search.more}</QVText>
          </Pressable>
        )}
      </FilterOptions>
    </SearchFilterModal>
  );
}

/**
 * Covers just the "More" row, as the radio buttons come with their own look.
 */
const useStyles = createStyles({
  /** Aligned with the labels above. */
  more: { minHeight: 44, justifyContent: 'center', paddingLeft: 50, borderRadius: 12 },
  pressed: { backgroundColor: '$grayLightBackground' },
  moreText: { fontFamily: '$fontPrimaryMedium', fontSize: 18, lineHeight: 24, color: '$primary' },
});
