import { isEmpty } from './stringUtils';

export const MIN_USERNAME_LENGTH = 3;
export const MAX_USERNAME_LENGTH = 18;

/** In spite of its name, returns nothing. Throws an error that names the broken rule if the username is invalid. */
export const isValidUsername = (username?: string | null): void => {
  if (
    isEmpty(username) ||
    username.length < MIN_USERNAME_LENGTH ||
    username.length > MAX_USERNAME_LENGTH
  ) {
    throw new Error(
      `Usernames must be between ${MIN_USERNAME_LENGTH} and ${MAX_USERNAME_LENGTH} characters`,
    );
  }
  if (username.split(' ').length > 2) throw new Error('Username can only contain one space');
  if (!/^[A-Za-z0-9_ -]+$/.test(username)) {
    throw new Error(
      'Only alphanumeric, one space, underscores and dashes are allowed in usernames',
    );
  }
};
