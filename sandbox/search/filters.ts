/*
 * Turns the text of a filter into a predicate that can be run on many records without reading the
 * text again. The parser walks through the text once, from left to right, and shares one position
 * among its methods. Groups joined by AND contain alternatives joined by OR, and each alternative
 * becomes a closure that reads one field of a record. Text that does not fit this grammar throws
 * an `HttpError` with status 400 while parsing, before a record is tested.
 */
import { HttpError } from '../service/httpError';

/** A member, post, article or suggested query, as the search returns it. */
export type SearchRecord = Record<string, unknown>;
type Predicate = (record: SearchRecord) => boolean;

/**
 * `isNumber` is kept beside the test because a finished predicate no longer shows its kind, and
 * `parseAlternatives` has to refuse a mix of kinds.
 */
interface Condition {
  isNumber: boolean;
  matches: Predicate;
}

/**
 * Holds exactly one capture group, since the patterns below rely on the order of their groups.
 * `-3.5` fits, but `.5` does not: a digit has to come before the point.
 */
const numberPattern = String.raw`(-?\d+(?:\.\d+)?)`;
/**
 * The sticky flag ties the match to `lastIndex`, so that no unread text can be skipped. `age: 30
 * TO 40` captures `age`, `30` and `40`.
 */
const rangePattern = new RegExp(
  String.raw`([\w.]+)\s*:\s*${numberPattern}\s+TO\s+${numberPattern}`,
  'y',
);
const comparisonPattern = new RegExp(
  String.raw`([\w.]+)\s*(!=|<=|>=|=|<|>)\s*${numberPattern}`,
  'y',
);
/**
 * A quoted value lands in the second group and a bare one in the third; the other group stays
 * undefined. A bare value ends at a space, a bracket or a quote.
 */
const valuePattern = /([\w.]+)\s*:\s*(?:"((?:[^"\\]|\\.)*)"|([^\s()"]+))/y;

const comparisons: Record<string, (a: number, b: number) => boolean> = {
  '=': (a, b) => a === b,
  '!=': (a, b) => a !== b,
  '<': (a, b) => a < b,
  '<=': (a, b) => a <= b,
  '>': (a, b) => a > b,
  '>=': (a, b) => a >= b,
};

/**
 * A record without a number in the field fails every test, even `!=`: without an age, it does not
 * match `age != 5`.
 */
const createNumberTest =
  (field: string, test: (fieldValue: number) => boolean): Predicate =>
  ({ [field]: fieldValue }) =>
    typeof fieldValue === 'number' && test(fieldValue);

/** Parser for filters such as `(age: 30 TO 40) AND (genderCode:a OR genderCode:"b c")`. */
class FilterParser {
  private index = 0;

  constructor(
    private readonly text: string,
    private readonly filterFields: readonly string[],
  ) {}

  /**
   * Skips white space, then tries the pattern exactly there. `index` moves only on success, so a
   * caller can try several patterns in turn from the same place. The patterns must be sticky, or
   * `lastIndex` would be ignored. It is set before each `exec`, so shared patterns carry nothing
   * over from an earlier parse.
   */
  match(pattern: RegExp): RegExpExecArray | null {
    const start = /\s*/y;
    start.lastIndex = this.index;
    start.exec(this.text);
    pattern.lastIndex = start.lastIndex;
    const result = pattern.exec(this.text);
    if (result) this.index = pattern.lastIndex;
    return result;
  }

  get isAtEnd(): boolean {
    return this.text.slice(this.index).trim() === '';
  }

  createError(reason = `unexpected text at ${this.index}`): HttpError {
    return new HttpError(400, `filters: ${reason}`);
  }

  private parseCondition(): Condition {
    // Ranges must be tried before plain values. `age: 30 TO 40` also fits `valuePattern`, which
    // would take `30` and leave `TO 40` unread.
    const rangeMatch = this.match(rangePattern);
    if (rangeMatch) {
      const [, field = '', from, to] = rangeMatch;
      // Both ends belong to the range, so 30 and 40 pass `30 TO 40`.
      const isWithin = (fieldValue: number) =>
        Number(from) <= fieldValue && fieldValue <= Number(to);
      return { isNumber: true, matches: createNumberTest(field, isWithin) };
    }
    const comparisonMatch = this.match(comparisonPattern);
    if (comparisonMatch) {
      const [, field = '', sign = '', operand] = comparisonMatch;
      const test = (fieldValue: number) =>
        comparisons[sign]?.(fieldValue, Number(operand)) ?? false;
      return { isNumber: true, matches: createNumberTest(field, test) };
    }
    const valueMatch = this.match(valuePattern);
    if (!valueMatch) throw this.createError();
    const [, field = '', quoted, bare] = valueMatch;
    // Removes the backslash from escaped characters, so `"a\"b"` is compared as `a"b`.
    const expected = bare ?? quoted?.replace(/\\(.)/g, '$1');
    // A field that is not listed is no error. Its condition is false for each record.
    const canFilter = this.filterFields.includes(field);
    return {
      isNumber: false,
      // `flat` lets one test serve lists and single values: a list matches if one of its items
      // does. Comparing as text lets the flag `true` match the word `true`.
      matches: ({ [field]: fieldValue }) =>
        canFilter && [fieldValue].flat().some((item) => String(item) === expected),
    };
  }

  /**
   * Reads one group. Brackets are optional and cannot be nested. OR binds more tightly than AND,
   * so `a:x OR b:y AND c:z` means (a or b) and c.
   */
  private parseAlternatives(): Predicate {
    const isBracketed = this.match(/\(/y) !== null;
    const conditions = [this.parseCondition()];
    while (this.match(/OR\b/y)) conditions.push(this.parseCondition());
    if (isBracketed && !this.match(/\)/y)) throw this.createError('a bracket stays open');
    if (new Set(conditions.map(({ isNumber }) => isNumber)).size > 1)
      throw this.createError('numbers and other values cannot be joined by OR');
    return (record) => conditions.some(({ matches }) => matches(record));
  }

  parse(): Predicate {
    const tests = [this.parseAlternatives()];
    while (this.match(/AND\b/y)) tests.push(this.parseAlternatives());
    // Two conditions without a joining word end up here: `a:b c:d` stops after `a:b`.
    if (!this.isAtEnd) throw this.createError();
    return (record) => tests.every((test) => test(record));
  }
}

/**
 * Converts a filter to a predicate. An empty filter matches everything. Texts and flags only match in `filterFields`, numbers in all
 * fields.
 */
export function parseFilter(text: string, filterFields: readonly string[]): Predicate {
  const filter = new FilterParser(text, filterFields);
  // The check for an empty filter has to come first, because `parse` needs at least one condition.
  return filter.isAtEnd ? () => true : filter.parse();
}
