/** Joins the fields that a GraphQL query selects. */
export const fields = (...names: string[]): string => names.join('\n');

/** Selects fields of a nested record. */
export const field = (name: string, selection: string): string => `${name} {\n${selection}\n}`;

/** Selects fields from a space-separated list. */
export const fieldList = (names: string): string => fields(...names.split(' '));
