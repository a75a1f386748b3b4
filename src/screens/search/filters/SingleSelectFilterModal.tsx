import { useState } from 'react';
import { Pressable, View } from 'react-native';
import { RadioButtonFormOption } from '@/components/forms/choices/RadioButtonFormOption';
import { QVText } from '@/components/QVText';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { FilterOptions, useScrollToOption } from './FilterOptions';
import type { FilterOption } from './MultiSelectFilterModal';
import { SearchFilterModal, type FilterSheetProps } from './SearchFilterModal';

interface Props extends FilterSheetProps {
  title: string;
  options: readonly FilterOption[];
  selectedOptionCode: string;
  /** So many are there from the start; "More" brings the others. */
  initialItemCount?: number;
  onPressShowResults: (option: FilterOption) => void;
}

/** A filter for one of several options. */
export function SingleSelectFilterModal({
  title,
  options,
  selectedOptionCode,
  initialItemCount = 3,
  onPressShowResults,
  ...sheet
}: Props) {
  const styles = useStyles();
  const [chosen, setChosen] = useState(selectedOptionCode);
  const [showMore, setShowMore] = useState(false);
  const { scroller, showOption } = useScrollToOption();
  const confirm = () => {
    const option = options.find(({ code }) => code === chosen);
    if (option) onPressShowResults(option);
    else sheet.onPressDismiss();
  };
  return (
    <SearchFilterModal {...sheet} title={title} onPressDone={confirm}>
      <FilterOptions scroller={scroller} role="radiogroup" aria-label={title}>
        {(showMore ? options : options.slice(0, initialItemCount)).map(({ code, text }) => (
          <View key={code} onLayout={showMore && code === chosen ? showOption : undefined}>
            <RadioButtonFormOption value={code} selected={code === chosen} onPress={setChosen}>
              {text}
            </RadioButtonFormOption>
          </View>
        ))}
        {!showMore && options.length > initialItemCount && (
          <Pressable
            role="button"
            onPress={() => setShowMore(true)}
            style={({ pressed }) => [styles.more, pressed && styles.pressed]}
          >
            <QVText style={styles.moreText}>{strings.search.more}</QVText>
          </Pressable>
        )}
      </FilterOptions>
    </SearchFilterModal>
  );
}

const useStyles = createStyles({
  /** In line with the labels above. */
  more: { minHeight: 44, justifyContent: 'center', paddingLeft: 50, borderRadius: 12 },
  pressed: { backgroundColor: '$grayLightBackground' },
  moreText: { fontFamily: '$fontPrimaryMedium', fontSize: 18, lineHeight: 24, color: '$primary' },
});
