import { filtersInForce, filterSettings, noFilters, type MemberFilters } from './memberFilters';

beforeAll(() => jest.useFakeTimers({ now: new Date(2026, 5, 1) }));
afterAll(() => jest.useRealTimers());

const chosen = (lists: MemberFilters['chosen']): MemberFilters => ({ chosen: lists });
const everyPeriod = ['less1', '1-3', '3-5', '5-10', '10-20', '20+'];

test.each<[MemberFilters, string | undefined]>([
  [noFilters, undefined],
  [{ ...noFilters, age: [17, 75], severity: [1, 5], gender: 'any' }, undefined],
  [{ ...noFilters, age: [30, 75] }, '(age: 30 TO 200)'],
  [{ ...noFilters, age: [17, 74] }, '(age: 17 TO 74)'],
  [{ ...noFilters, severity: [3, 3] }, '(severity: 3 TO 3)'],
  [
    { ...chosen({ diseaseType: ['vdr-i', 'vdr-ii'] }), age: [30, 75], gender: 'vdr-female' },
    '(age: 30 TO 200) AND (diseaseTypeCode:vdr-i OR diseaseTypeCode:vdr-ii) AND (genderCode: vdr-female)',
  ],
  [
    chosen({ topics: ['a'], treatment: ['b'], symptoms: ['c'], medications: ['d'] }),
    '(medicationCodeList:d) AND (symptomCodeList:c) AND (treatmentCode:b) AND (topicsCodeList:a)',
  ],
  [chosen({ topics: [] }), undefined],
  [
    chosen({ topics: ['a" OR b:"c', 'x y'] }),
    '(topicsCodeList:"a\\" OR b:\\"c" OR topicsCodeList:"x y")',
  ],
  [
    chosen({ dateDiagnosed: everyPeriod }),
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
  [chosen({ dateDiagnosed: ['same'] }), '(yearDiagnosed = 2019)'],
  [chosen({ dateDiagnosed: ['not-yet'] }), '(notDiagnosedYet:true)'],
])('%j asks for %s', (filters, text) => {
  expect(filterSettings(filters, { yearDiagnosed: '2019' })).toEqual(text ? { filters: text } : {});
});

test('a place is no part of the text, but comes in its turn among the chips', () => {
  const location = { place: 'Madison', position: { lat: 43.07, lng: -89.38 }, miles: 500 };
  const filters: MemberFilters = { ...chosen({ topics: ['a'] }), gender: 'b', location };
  expect(filterSettings(filters, {})).toEqual({
    filters: '(genderCode: b) AND (topicsCodeList:a)',
    aroundLatLng: '43.07,-89.38',
    aroundRadius: 804_670,
  });
  expect(filtersInForce(filters, {})).toEqual(['gender', 'location', 'topics']);
});
