/*
 * Configures the range sheet for ages. The limits are shared constants, the "+" marks the highest
 * age as open-ended, and the remaining props, including `onPressShowResults`, pass through
 * `...props` unchanged.
 */
import { constants } from '@/resources/constants';
import { MultiSliderFilterModal } from './MultiSliderFilterModal';
import type { FilterModalProps } from './SearchFilterModal';

interface Props extends FilterModalProps {
  minAge: number;
  maxAge: number;
  onPressShowResults: (minAge: number, maxAge: number) => void;
}

const { SEARCH_MAX_AGE, SEARCH_MIN_AGE } = constants;

/** Filter for the members' age. */
export const AgeFilterModal = ({ minAge, maxAge, ...props }: Props) => (
  <MultiSliderFilterModal
    {...props}
    title="Age"
    min={SEARCH_MIN_AGE}
    max={SEARCH_MAX_AGE}
    minValue={minAge}
    maxValue={maxAge}
    maxValueSuffix="+"
    minDistance={40}
  />
);
