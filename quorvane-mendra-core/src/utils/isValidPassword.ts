const requiredCharacters = [/[A-Z]/, /[a-z]/, /\d/, /[ -/:-@[-`{-~]/];

/** Requires 10 characters with an upper-case letter, a lower-case letter, a digit, and a space or punctuation mark. */
export const isValidPassword = (password: string): boolean =>
  password.length >= 10 && requiredCharacters.every((pattern) => pattern.test(password));
