import { useState } from 'react';
import { Pressable } from 'react-native';
import { MissingOptions } from '@/components/forms/choices/MissingOptions';
import { QVText } from '@/components/QVText';
import { createStyles } from '@/resources/createStyles';
import { FilterOptions, useScrollToOption } from './FilterOptions';
import { SearchFilterModal, type FilterSheetProps } from './SearchFilterModal';

export interface FilterOption {
  code: string;
  text: string;
  /** It can't be chosen together with others. */
  isAlone?: boolean;
}

interface Props extends FilterSheetProps {
  title: string;
  options: readonly FilterOption[];
  /** The codes that are applied. */
  selected: readonly string[];
  onPressShowResults: (selected: string[]) => void;
}

/** A filter for any number of options. */
export function MultiSelectFilterModal({
  title,
  options,
  selected,
  onPressShowResults,
  ...sheet
}: Props) {
  const styles = useStyles();
  const [chosen, setChosen] = useState(selected);
  const { scroller, showOption } = useScrollToOption();
  const first = options.find(({ code }) => selected.includes(code));

  const press = ({ code, isAlone }: FilterOption) => {
    if (chosen.includes(code)) {
      setChosen(chosen.filter((other) => other !== code));
      return;
    }
    const staysBeside = (other: string) =>
      !isAlone && !options.find((option) => option.code === other)?.isAlone;
    setChosen([...chosen.filter(staysBeside), code]);
  };

  return (
    <SearchFilterModal
      {...sheet}
      title={title}
      onPressDone={() =>
        onPressShowResults(options.map(({ code }) => code).filter((code) => chosen.includes(code)))
      }
    >
      <FilterOptions
        scroller={scroller}
        role="group"
        aria-label={title}
        contentContainerStyle={styles.options}
      >
        {options.length === 0 && <MissingOptions />}
        {options.map((option) => {
          const isChosen = chosen.includes(option.code);
          return (
            <Pressable
              key={option.code}
              role="checkbox"
              aria-checked={isChosen}
              onPress={() => press(option)}
              onLayout={option === first ? showOption : undefined}
              style={[styles.chip, isChosen && styles.chosen]}
            >
              <QVText style={[styles.text, isChosen && styles.chosenText]}>{option.text}</QVText>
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
  chosen: { borderColor: '$primary', backgroundColor: '$primary' },
  text: { fontSize: 16, lineHeight: 22 },
  chosenText: { color: '#ffffff' },
});
