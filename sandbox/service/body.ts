const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/**
 * JSON body of a request with typed getters. A field of another type counts as missing, except that `text` accepts numbers.
 * For missing fields, `text` returns "", the list getters return [], and `record` an empty body.
 */
export class Body {
  readonly fields: Record<string, unknown>;

  constructor(value: unknown) {
    this.fields = isRecord(value) ? value : {};
  }

  /** Whether the field was sent, even if it is empty. */
  has(name: string): boolean {
    return this.fields[name] !== undefined;
  }

  text(name: string): string {
    const value = this.fields[name];
    return typeof value === 'string' ? value : typeof value === 'number' ? String(value) : '';
  }

  texts(name: string): string[] {
    return this.list(name).filter((value) => typeof value === 'string');
  }

  number(name: string): number | undefined {
    const value = this.fields[name];
    return typeof value === 'number' ? value : undefined;
  }

  flag(name: string): boolean | undefined {
    const value = this.fields[name];
    return typeof value === 'boolean' ? value : undefined;
  }

  record(name: string): Body {
    return new Body(this.fields[name]);
  }

  records(name: string): Body[] {
    return this.list(name).map((value) => new Body(value));
  }

  raw(name: string): unknown {
    return this.fields[name];
  }

  private list(name: string): unknown[] {
    const value = this.fields[name];
    return Array.isArray(value) ? value : [];
  }
}
