/*
 * Lets the member pick a range with a two-thumb slider and shows it as a sentence above. The
 * slider writes to the local `range`, from which the sentence and the result are both derived, so
 * they always agree. The parent gets the two numbers only when the button is pressed.
 */
import { useState } from 'react';
import { RangeSlider } from '@/components/forms/slider/RangeSlider';
import { QVText } from '@/components/QVText';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { SearchFilterModal, type FilterModalProps } from './SearchFilterModal';

interface Props extends FilterModalProps {
  title: string;
  min: number;
  max: number;
  minValue: number;
  maxValue: number;
  /** Shown after the highest value. "+" means that it includes all higher values. */
  maxValueSuffix?: string;
  /** Minimum distance between the two thumbs, in points. */
  minDistance?: number;
  /**
   * Gets plain numbers without the suffix: at the top end it is just `max`, even if "+" is shown.
   */
  onPressShowResults: (minValue: number, maxValue: number) => void;
}

const { and, between, isEqualTo } = strings.search;

/** Filter for a range of whole numbers. */
export function MultiSliderFilterModal({
  title,
  min,
  max,
  minValue,
  maxValue,
  maxValueSuffix = '',
  minDistance,
  onPressShowResults,
  ...sheetProps
}: Props) {
  const styles = useStyles();
  const [range, setRange] = useState<readonly number[]>([minValue, maxValue]);
  // `range` is typed as an array of any length, so the defaults make sure that both ends are
  // numbers.
  const [from = min, to = max] = range;
  // With a `max` of 10 and the suffix "+", 10 is shown as "10+" but 9 as "9". If both thumbs are
  // at 10, the sentence has a single "10+".
  const renderValue = (value: number) => (
    <QVText style={styles.number}>
      {value}
      {value === max && maxValueSuffix}
    </QVText>
  );
  return (
    <SearchFilterModal
      {...sheetProps}
      title={title}
      onPressDone={() => onPressShowResults(from, to)}
    >
      <QVText style={styles.label}>
        {from === to ? (
          <>
            {isEqualTo} {renderValue(from)}
          </>
        ) : (
          <>
            {between} {renderValue(from)} {and} {renderValue(to)}
          </>
        )}
      </QVText>
      <RangeSlider
        values={range}
        onChange={setRange}
        min={min}
        max={max}
        minDistance={minDistance}
        labels={[`${title}: from`, `${title}: to`]}
      />
    </SearchFilterModal>
  );
}

const useStyles = createStyles({
  label: { marginBottom: 12, lineHeight: 22 },
  number: { fontFamily: '$fontTitle' },
});
