import { useState } from 'react';
import { RangeSlider } from '@/components/forms/slider/RangeSlider';
import { QVText } from '@/components/QVText';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { SearchFilterModal, type FilterSheetProps } from './SearchFilterModal';

interface Props extends FilterSheetProps {
  title: string;
  min: number;
  max: number;
  minValue: number;
  maxValue: number;
  /** Stands after the highest value, which then means all above it as well. */
  openEnd?: string;
  /** So many points the two ends stay apart. */
  minDistance?: number;
  onPressShowResults: (minValue: number, maxValue: number) => void;
}

const { and, between, isEqualTo } = strings.search;

/** A filter for a range of whole numbers. */
export function MultiSliderFilterModal({
  title,
  min,
  max,
  minValue,
  maxValue,
  openEnd = '',
  minDistance,
  onPressShowResults,
  ...sheet
}: Props) {
  const styles = useStyles();
  const [range, setRange] = useState<readonly number[]>([minValue, maxValue]);
  const [from = min, to = max] = range;
  const number = (value: number) => (
    <QVText style={styles.number}>
      {value}
      {value === max && openEnd}
    </QVText>
  );
  return (
    <SearchFilterModal {...sheet} title={title} onPressDone={() => onPressShowResults(from, to)}>
      <QVText style={styles.label}>
        {from === to ? (
          <>
            {isEqualTo} {number(from)}
          </>
        ) : (
          <>
            {between} {number(from)} {and} {number(to)}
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
