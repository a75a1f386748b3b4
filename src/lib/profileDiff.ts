type Table = Record<string, unknown>;

const sameDeep = (a: unknown, b: unknown): boolean => {
  if (Object.is(a, b)) return true;
  if (typeof a !== 'object' || typeof b !== 'object' || !a || !b) return false;
  const [keys, others] = [Object.keys(a), Object.keys(b)];
  return (
    Array.isArray(a) === Array.isArray(b) &&
    keys.length === others.length &&
    keys.every((key) => Object.hasOwn(b, key) && sameDeep((a as Table)[key], (b as Table)[key]))
  );
};

/** What the record holds that the other one doesn't, level by level. */
export function difference(record: object, other: object): Table {
  const changes: Table = {};
  for (const [key, value] of Object.entries(record)) {
    const former = (other as Table)[key];
    if (sameDeep(value, former)) continue;
    const bothNested = typeof value === 'object' && value && typeof former === 'object' && former;
    changes[key] = bothNested ? difference(value, former) : value;
  }
  return changes;
}

/** Keys that belong to a form, or that only repeat another one as a code. */
const unreported = [
  'birthDateFormatted',
  'birthYear',
  'datePickerDate',
  'datePickerBounceValue',
  'labels',
  'genderText',
  'genderCode',
  'genderButtonTop',
  'showDatePicker',
  'animateLocationSpinner',
  'conditionErrors',
  'scrollViewShouldAutoReset',
  'errors',
  'diseaseTypeCode',
  'msTypeCode',
  'questionCode',
  'altTherapyCode',
  'altTherapyText',
  'childrenAgeCode',
  'countryCode',
  'pathology2MenopauseStatusCode',
  'relationshipStatusCode',
  'treatmentCode',
  'whoKnowsCode',
  'workStatusCode',
];

/** The answers that an edited profile changed. */
export function profileDiff(current: object, earlier: object): Table {
  const changes = difference(current, earlier);
  for (const key of unreported) delete changes[key];
  return changes;
}
