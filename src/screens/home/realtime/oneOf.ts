/** Any of the texts. */
export const oneOf = (texts: readonly string[]): string =>
  texts[Math.floor(Math.random() * texts.length)] ?? '';
