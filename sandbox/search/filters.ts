import { Refusal } from '../service/refusal';

export type Fields = Record<string, unknown>;
type Test = (record: Fields) => boolean;

interface Condition {
  isNumber: boolean;
  holds: Test;
}

const number = String.raw`(-?\d+(?:\.\d+)?)`;
const range = new RegExp(String.raw`([\w.]+)\s*:\s*${number}\s+TO\s+${number}`, 'y');
const comparison = new RegExp(String.raw`([\w.]+)\s*(!=|<=|>=|=|<|>)\s*${number}`, 'y');
const value = /([\w.]+)\s*:\s*(?:"((?:[^"\\]|\\.)*)"|([^\s()"]+))/y;

const comparisons: Record<string, (one: number, other: number) => boolean> = {
  '=': (one, other) => one === other,
  '!=': (one, other) => one !== other,
  '<': (one, other) => one < other,
  '<=': (one, other) => one <= other,
  '>': (one, other) => one > other,
  '>=': (one, other) => one >= other,
};

const numeric =
  (field: string, test: (found: number) => boolean): Test =>
  ({ [field]: found }) =>
    typeof found === 'number' && test(found);

/** Reads a filter such as `(age: 30 TO 40) AND (genderCode:a OR genderCode:"b c")` piece by piece. */
class FilterText {
  private place = 0;

  constructor(private readonly text: string) {}

  take(pattern: RegExp): RegExpExecArray | null {
    const start = /\s*/y;
    start.lastIndex = this.place;
    start.exec(this.text);
    pattern.lastIndex = start.lastIndex;
    const found = pattern.exec(this.text);
    if (found) this.place = pattern.lastIndex;
    return found;
  }

  get isOver(): boolean {
    return this.text.slice(this.place).trim() === '';
  }

  refuse(reason = `unexpected text at ${this.place}`): Refusal {
    return new Refusal(400, `filters: ${reason}`);
  }

  private condition(): Condition {
    const between = this.take(range);
    if (between) {
      const [, field = '', from, to] = between;
      const isWithin = (found: number) => Number(from) <= found && found <= Number(to);
      return { isNumber: true, holds: numeric(field, isWithin) };
    }
    const compared = this.take(comparison);
    if (compared) {
      const [, field = '', sign = '', other] = compared;
      const test = (found: number) => comparisons[sign]?.(found, Number(other)) ?? false;
      return { isNumber: true, holds: numeric(field, test) };
    }
    const exact = this.take(value);
    if (!exact) throw this.refuse();
    const [, field = '', quoted, bare] = exact;
    const wanted = bare ?? quoted?.replace(/\\(.)/g, '$1');
    return {
      isNumber: false,
      holds: ({ [field]: found }) => [found].flat().some((one) => String(one) === wanted),
    };
  }

  private alternatives(): Test {
    const isBracketed = this.take(/\(/y) !== null;
    const conditions = [this.condition()];
    while (this.take(/OR\b/y)) conditions.push(this.condition());
    if (isBracketed && !this.take(/\)/y)) throw this.refuse('a bracket stays open');
    if (new Set(conditions.map(({ isNumber }) => isNumber)).size > 1)
      throw this.refuse('numbers and other values cannot be joined by OR');
    return (record) => conditions.some(({ holds }) => holds(record));
  }

  read(): Test {
    const tests = [this.alternatives()];
    while (this.take(/AND\b/y)) tests.push(this.alternatives());
    if (!this.isOver) throw this.refuse();
    return (record) => tests.every((test) => test(record));
  }
}

/** The test that a filter stands for. An empty one lets everything pass. */
export function readFilter(text: string): Test {
  const filter = new FilterText(text);
  return filter.isOver ? () => true : filter.read();
}
