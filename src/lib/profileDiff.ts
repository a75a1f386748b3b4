type Table = Record<string, unknown>;

const isDeepEqual = (a: unknown, b: unknown): boolean => {
  if (Object.is(a, b)) return true;
  if (typeof a !== 'object' || typeof b !== 'object' || !a || !b) return false;
  const [keys, otherKeys] = [Object.keys(a), Object.keys(b)];
  return (
    Array.isArray(a) === Array.isArray(b) &&
    keys.length === otherKeys.length &&
    keys.every((key) => Object.hasOwn(b, key) && isDeepEqual((a as Table)[key], (b as Table)[key]))
  );
};

/** Returns the values of `record` that differ from those of `other`, also within nested records. */
export function difference(record: object, other: object): Table {
  const changes: Table = {};
  for (const [key, value] of Object.entries(record)) {
    const otherValue = (other as Table)[key];
    if (isDeepEqual(value, otherValue)) continue;
    const areBothNested =
      typeof value === 'object' && value && typeof otherValue === 'object' && otherValue;
    changes[key] = areBothNested ? difference(value, otherValue) : value;
  }
  return changes;
}

/** Fields that don't count as changed answers: form state, and codes or texts that only repeat another answer. */
const ignoredKeys = [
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

/** Returns the answers that were changed in an edited profile. */
export function profileDiff(current: object, earlier: object): Table {
  const changes = difference(current, earlier);
  for (const key of ignoredKeys) delete changes[key];
  return changes;
}
