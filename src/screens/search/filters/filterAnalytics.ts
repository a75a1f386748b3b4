/*
 * Reports to analytics which filter a member opens and which one is applied. Both exported
 * functions look up the event in one table by filter id. An applied filter also gets properties,
 * built from the new filters and, for some ids, from the searcher's own profile. Selected codes
 * are turned back into option texts with the same getters that supply the options.
 */
import dayjs from 'dayjs';
import { analyticsEvents, type EventName } from '@/resources/analyticsEvents';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import type { UserState } from '@/store';
import { choiceFilters, getGenderOptions } from './choices';
import type { ChoiceFilterId, FilterId, MemberFilters } from './memberFilters';

const { SEARCH } = analyticsEvents;

/**
 * Typed as a record over all filter ids, so a new id doesn't compile until it has both events.
 */
const events: Record<FilterId, { tapped: EventName; applied: EventName<object> }> = {
  age: { tapped: SEARCH.MEMBER_FILTER_AGE_TAPPED, applied: SEARCH.MEMBER_FILTER_AGE_SEARCH },
  dateDiagnosed: {
    tapped: SEARCH.MEMBER_FILTER_DIAGNOSIS_DATE_TAPPED,
    applied: SEARCH.MEMBER_FILTER_DIAGNOSIS_DATE_SEARCH,
  },
  diseaseType: {
    tapped: SEARCH.MEMBER_FILTER_DISEASE_TYPE_TAPPED,
    applied: SEARCH.MEMBER_FILTER_DISEASE_TYPE_SEARCH,
  },
  gender: {
    tapped: SEARCH.MEMBER_FILTER_GENDER_TAPPED,
    applied: SEARCH.MEMBER_FILTER_GENDER_SEARCH,
  },
  location: {
    tapped: SEARCH.MEMBER_FILTER_LOCATION_TAPPED,
    applied: SEARCH.MEMBER_FILTER_LOCATION_SEARCHED,
  },
  medications: {
    tapped: SEARCH.MEMBER_FILTER_MEDICATIONS_TAPPED,
    applied: SEARCH.MEMBER_FILTER_MEDICATIONS_SEARCHED,
  },
  severity: {
    tapped: SEARCH.MEMBER_FILTER_SEVERITY_TAPPED,
    applied: SEARCH.MEMBER_FILTER_SEVERITY_SEARCHED,
  },
  symptoms: {
    tapped: SEARCH.MEMBER_FILTER_SYMPTOMS_TAPPED,
    applied: SEARCH.MEMBER_FILTER_SYMPTOMS_SEARCHED,
  },
  topics: {
    tapped: SEARCH.MEMBER_FILTER_TOPICS_TAPPED,
    applied: SEARCH.MEMBER_FILTER_TOPICS_SEARCHED,
  },
  treatment: {
    tapped: SEARCH.MEMBER_FILTER_TREATMENT_TAPPED,
    applied: SEARCH.MEMBER_FILTER_TREATMENT_SEARCHED,
  },
};

const propertyNames: Record<ChoiceFilterId, string> = {
  dateDiagnosed: 'Diagnosis Period Selected',
  diseaseType: 'Types',
  medications: 'Medications',
  symptoms: 'Symptoms',
  topics: 'Topics',
  treatment: 'Treatments',
};

/**
 * Goes through the options instead of the codes, so the texts follow the order of the options, and
 * a code without an option is dropped. A filter without selected codes gives an empty list.
 */
const getSelectedTexts = (id: ChoiceFilterId, { selectedCodes }: MemberFilters, user: UserState) =>
  choiceFilters[id]
    .getOptions(user)
    .filter(({ code }) => selectedCodes[id]?.includes(code))
    .map(({ text }) => text);

function getEventProperties(id: FilterId, filters: MemberFilters, user: UserState): object {
  const { age, severity, gender, location } = filters;
  switch (id) {
    // Sends the limits as selected: [30, 75] is reported as 30 and 75, although the search asks
    // for 30 to 200. The searcher's age counts completed years only.
    case 'age':
      return {
        AgeMin: age?.[0],
        AgeMax: age?.[1],
        'Searcher Age': user.birthDate ? dayjs().diff(user.birthDate, 'years') : undefined,
      };
    case 'severity':
      return { Min: severity?.[0], Max: severity?.[1] };
    case 'gender':
      return {
        'Gender Selected': getGenderOptions(user).find(({ code }) => code === gender)?.text,
        'Searcher Gender': user.genderText,
      };
    case 'location':
      return { Distance: location?.miles, Location: location?.place };
    case 'diseaseType':
      return {
        [propertyNames[id]]: getSelectedTexts(id, filters, user),
        'Searcher Type': user.diseaseType,
      };
    // Only ids of choice filters get here, which is why the lookup in propertyNames compiles.
    default:
      return { [propertyNames[id]]: getSelectedTexts(id, filters, user) };
  }
}

export const trackFilterTapped = (id: FilterId): void => QVAnalytics.event(events[id].tapped);

/**
 * Needs the filters that include the new choice, as the properties are read from them and not from
 * the store.
 */
export const trackFilterApplied = (id: FilterId, filters: MemberFilters, user: UserState): void =>
  QVAnalytics.event(events[id].applied, getEventProperties(id, filters, user));
