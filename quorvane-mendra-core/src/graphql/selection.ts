/** Fields of a record, as a query asks for them. */
export const fields = (...names: string[]): string => names.join('\n');

/** A field that holds a record of its own. */
export const field = (name: string, selection: string): string => `${name} {\n${selection}\n}`;

/** From a list in one line. */
export const named = (names: string): string => fields(...names.split(' '));
