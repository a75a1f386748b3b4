const required = [/[A-Z]/, /[a-z]/, /\d/, /[ -/:-@[-`{-~]/];

/**
 * At least 10 characters, among them an upper-case letter, a lower-case letter, a digit and a blank
 * or a punctuation character.
 */
export const isValidPassword = (password: string): boolean =>
  password.length >= 10 && required.every((characters) => characters.test(password));
