/** Joins the fields that a GraphQL query selects. */
export const joinFields = (...names: string[]): string => names.join('\n');

/** Selects fields of a nested record. */
export const nestedField = (name: string, selection: string): string =>
  `${name} {\n${selection}\n}`;

/** Selects fields from a space-separated list. */
export const fieldList = (names: string): string => joinFields(...names.split(' '));
