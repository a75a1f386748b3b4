/*
 * Chooses the sheet that belongs to a filter id and connects it to the member's filters. On the
 * way in, it turns the applied filter, or a default if none is set, into the sheet's initial
 * values. On the way out, it wraps the sheet's result in a partial change for `onApply`.
 * Visibility and dismissal pass through untouched in `sheetProps`.
 */
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import type { UserState } from '@/store';
import { AgeFilterModal } from './AgeFilterModal';
import { choiceFilters, getGenderOptions } from './choices';
import { LocationFilterModal } from './LocationFilterModal';
import type { FilterId, MemberFilters } from './memberFilters';
import { MultiSelectFilterModal } from './MultiSelectFilterModal';
import { MultiSliderFilterModal } from './MultiSliderFilterModal';
import type { FilterModalProps } from './SearchFilterModal';
import { SingleSelectFilterModal } from './SingleSelectFilterModal';

const {
  PROFILE_SEVERITY_MAX,
  PROFILE_SEVERITY_MIN,
  SEARCH_ANY_GENDER_CODE,
  SEARCH_MAX_AGE,
  SEARCH_MIN_AGE,
} = constants;
const { search } = strings;

interface Props extends FilterModalProps {
  id: FilterId;
  filters: MemberFilters;
  user: UserState;
  /**
   * The change has just the key of the edited filter, so the receiver must merge it into the other
   * filters.
   */
  onApply: (change: Partial<MemberFilters>) => void;
  onClearLocation: () => void;
}

/** Renders the sheet of a filter. */
export function FilterSheet({ id, filters, user, onApply, onClearLocation, ...sheetProps }: Props) {
  switch (id) {
    case 'age': {
      // Without an applied filter, the slider starts with the full range. Applying it untouched
      // still sends that range, not undefined.
      const [minAge, maxAge] = filters.age ?? [SEARCH_MIN_AGE, SEARCH_MAX_AGE];
      return (
        <AgeFilterModal
          {...sheetProps}
          minAge={minAge}
          maxAge={maxAge}
          onPressShowResults={(from, to) => onApply({ age: [from, to] })}
        />
      );
    }
    case 'severity': {
      const [minValue, maxValue] = filters.severity ?? [PROFILE_SEVERITY_MIN, PROFILE_SEVERITY_MAX];
      return (
        <MultiSliderFilterModal
          {...sheetProps}
          title={search.severityFilterTitle}
          min={PROFILE_SEVERITY_MIN}
          max={PROFILE_SEVERITY_MAX}
          minValue={minValue}
          maxValue={maxValue}
          onPressShowResults={(from, to) => onApply({ severity: [from, to] })}
        />
      );
    }
    // Without an applied gender, the code for any gender is preselected.
    case 'gender':
      return (
        <SingleSelectFilterModal
          {...sheetProps}
          title={search.genderFilterTitle}
          options={getGenderOptions(user)}
          selectedOptionCode={filters.gender ?? SEARCH_ANY_GENDER_CODE}
          onPressShowResults={({ code }) => onApply({ gender: code })}
        />
      );
    // The one filter with a separate way to remove it: choosing "anywhere" calls `onClearLocation`
    // instead of `onApply`.
    case 'location':
      return (
        <LocationFilterModal
          {...sheetProps}
          location={filters.location}
          // Outside the United States, often only the country is known. It is too large for this filter.
          ownLocation={user.location === user.countryName ? '' : user.location}
          onClearLocationFilter={onClearLocation}
          onPressShowResults={(location) => onApply({ location })}
        />
      );
    // Handles the ids without a case of their own, so each of them needs an entry in
    // `choiceFilters`. Their codes share one object, which is copied before the change: applying
    // ["x"] to b when a has ["y"] sends both, and a keeps its choice.
    default:
      return (
        <MultiSelectFilterModal
          {...sheetProps}
          title={choiceFilters[id].title}
          options={choiceFilters[id].getOptions(user)}
          appliedCodes={filters.selectedCodes[id] ?? []}
          onPressShowResults={(selected) =>
            onApply({ selectedCodes: { ...filters.selectedCodes, [id]: selected } })
          }
        />
      );
  }
}
