/*
 * Checks how filters become parameters of the search service. The table covers the filter string:
 * codes of one filter are joined with OR, different filters with AND, and a filter that spans its
 * full range is left out. A separate test covers the location, which has no clause in that string.
 */
import {
  getActiveFilterIds,
  getFilterParameters,
  noFilters,
  type MemberFilters,
} from './memberFilters';

// Periods are relative to the current year, so the clock is fixed. Months count from zero: this is
// 1 June 2026, and "1-3" becomes 2023 TO 2025.
beforeAll(() => jest.useFakeTimers({ now: new Date(2026, 5, 1) }));
afterAll(() => jest.useRealTimers());

const withCodes = (selectedCodes: MemberFilters['selectedCodes']): MemberFilters => ({
  selectedCodes,
});
const allPeriods = ['less1', '1-3', '3-5', '5-10', '10-20', '20+'];

// The clauses follow a fixed order, not that of the given filters: topics come last below, though
// given first.
test.each<[MemberFilters, string | undefined]>([
  [noFilters, undefined],
  [{ ...noFilters, age: [17, 75], severity: [1, 5], gender: 'any' }, undefined],
  [{ ...noFilters, age: [30, 75] }, '(age: 30 TO 200)'],
  [{ ...noFilters, age: [17, 74] }, '(age: 17 TO 74)'],
  [{ ...noFilters, severity: [3, 3] }, '(severity: 3 TO 3)'],
  [
    { ...withCodes({ diseaseType: ['vdr-i', 'vdr-ii'] }), age: [30, 75], gender: 'vdr-female' },
    '(age: 30 TO 200) AND (diseaseTypeCode:vdr-i OR diseaseTypeCode:vdr-ii) AND (genderCode: vdr-female)',
  ],
  [
    withCodes({ topics: ['a'], treatment: ['b'], symptoms: ['c'], medications: ['d'] }),
    '(medicationCodeList:d) AND (symptomCodeList:c) AND (treatmentCode:b) AND (topicsCodeList:a)',
  ],
  [withCodes({ topics: [] }), undefined],
  [
    withCodes({ topics: ['a" OR b:"c', 'x y'] }),
    '(topicsCodeList:"a\\" OR b:\\"c" OR topicsCodeList:"x y")',
  ],
  [
    withCodes({ dateDiagnosed: allPeriods }),
    `(${[
      '2025 TO 2026',
      '2023 TO 2025',
      '2021 TO 2023',
      '2016 TO 2021',
      '2006 TO 2016',
      '1926 TO 2006',
    ]
      .map((span) => `yearDiagnosed:${span}`)
      .join(' OR ')})`,
  ],
  [withCodes({ dateDiagnosed: ['same'] }), '(yearDiagnosed = 2019)'],
  [withCodes({ dateDiagnosed: ['not-yet'] }), '(notDiagnosedYet:true)'],
])('%j results in the filter %s', (filters, expectedFilter) => {
  // The searcher's year adds the "same" option. Without it, that code would match no period and
  // give no clause.
  expect(getFilterParameters(filters, { yearDiagnosed: '2019' })).toEqual(
    expectedFilter ? { filters: expectedFilter } : {},
  );
});

test('sends a location as separate parameters, but includes it in the active filters', () => {
  const location = { place: 'Madison', position: { lat: 43.07, lng: -89.38 }, miles: 500 };
  const filters: MemberFilters = { ...withCodes({ topics: ['a'] }), gender: 'b', location };
  // 500 miles × 1609.34 = 804,670 metres.
  expect(getFilterParameters(filters, {})).toEqual({
    filters: '(genderCode: b) AND (topicsCodeList:a)',
    aroundLatLng: '43.07,-89.38',
    aroundRadius: 804_670,
  });
  // The location takes its place in the order of the chips, between gender and topics.
  expect(getActiveFilterIds(filters, {})).toEqual(['gender', 'location', 'topics']);
});
