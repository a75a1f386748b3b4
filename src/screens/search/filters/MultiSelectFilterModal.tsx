/*
 * Shows a filter's options as chips that can be switched on and off. Taps change only the local
 * `selectedCodes`; the parent hears of them when the button is pressed, and dismissing the sheet
 * discards them. An exclusive option can't be combined with others, a rule that `toggle` keeps.
 */
import { useState } from 'react';
import { Pressable } from 'react-native';
import { MissingOptions } from '@/components/forms/choices/MissingOptions';
import { QVText } from '@/components/QVText';
import { createStyles } from '@/resources/createStyles';
import { FilterOptions, useScrollToOption } from './FilterOptions';
import { SearchFilterModal, type FilterModalProps } from './SearchFilterModal';

/**
 * `code` identifies the option in the filter and must be unique within a list, as it is also the
 * React key. `text` is only displayed.
 */
export interface FilterOption {
  code: string;
  text: string;
  /** Whether selecting this option deselects all others. */
  isExclusive?: boolean;
}

interface Props extends FilterModalProps {
  title: string;
  options: readonly FilterOption[];
  /** Codes of the applied options. */
  appliedCodes: readonly string[];
  /**
   * Gets the codes in the order of `options`, not of the taps. Codes without an option are
   * dropped, and the array is empty if nothing is selected.
   */
  onPressShowResults: (selected: string[]) => void;
}

/** Filter with any number of selected options. */
export function MultiSelectFilterModal({
  title,
  options,
  appliedCodes,
  onPressShowResults,
  ...sheetProps
}: Props) {
  const styles = useStyles();
  // `appliedCodes` is just the initial value: later changes of the prop don't affect the
  // selection.
  const [selectedCodes, setSelectedCodes] = useState(appliedCodes);
  const { scrollView, scrollToOption } = useScrollToOption();
  // First in the order of `options`. It depends on the applied codes, not on the current
  // selection, so tapping chips doesn't change which one the list scrolls to.
  const firstApplied = options.find(({ code }) => appliedCodes.includes(code));

  const toggle = ({ code, isExclusive }: FilterOption) => {
    // Tapping a selected chip only removes it, even if it is exclusive; nothing is selected in its
    // place.
    if (selectedCodes.includes(code)) {
      setSelectedCodes(selectedCodes.filter((selectedCode) => selectedCode !== code));
      return;
    }
    // Works in both directions. With an exclusive x and the normal a and b, tapping x turns [a, b]
    // into [x], and tapping a then turns [x] into [a].
    const canStaySelected = (selectedCode: string) =>
      !isExclusive && !options.find((option) => option.code === selectedCode)?.isExclusive;
    setSelectedCodes([...selectedCodes.filter(canStaySelected), code]);
  };

  return (
    <SearchFilterModal
      {...sheetProps}
      title={title}
      onPressDone={() =>
        onPressShowResults(
          options.map(({ code }) => code).filter((code) => selectedCodes.includes(code)),
        )
      }
    >
      <FilterOptions
        scrollView={scrollView}
        role="group"
        aria-label={title}
        contentContainerStyle={styles.options}
      >
        {options.length === 0 && <MissingOptions />}
        {options.map((option) => {
          const isSelected = selectedCodes.includes(option.code);
          return (
            <Pressable
              key={option.code}
              role="checkbox"
              aria-checked={isSelected}
              onPress={() => toggle(option)}
              onLayout={option === firstApplied ? scrollToOption : undefined}
              style={[styles.chip, isSelected && styles.selectedChip]}
            >
              <QVText style={[styles.text, isSelected && styles.whiteText]}>{option.text}</QVText>
            </Pressable>
          );
        })}
      </FilterOptions>
    </SearchFilterModal>
  );
}

const useStyles = createStyles({
  options: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  chip: {
    maxWidth: '100%',
    minHeight: 44,
    justifyContent: 'center',
    paddingVertical: 8,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderRadius: 22,
    borderColor: '$borderGray',
  },
  selectedChip: { borderColor: '$primary', backgroundColor: '$primary' },
  text: { fontSize: 16, lineHeight: 22 },
  whiteText: { color: '#ffffff' },
});
