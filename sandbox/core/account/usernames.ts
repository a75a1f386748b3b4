import { isValidUsername } from 'quorvane-mendra-core';
import { HttpError } from '../../service/httpError';
import type { Member, World } from '../../world/types';

const errorCodes = { characters: 1270, taken: 1280, length: 1290, tooOften: 1300 };
const changesPerDay = 3;
const day = 24 * 60 * 60 * 1000;

const isTaken = (world: World, username: string, exceptFor?: Member): boolean =>
  Object.values(world.members).some(
    (member) =>
      member !== exceptFor &&
      member.profile.username.toLowerCase() === username.trim().toLowerCase(),
  );

function requireValidUsername(username: string): void {
  try {
    isValidUsername(username);
  } catch (error) {
    const message = error instanceof Error ? error.message : String(error);
    throw new HttpError(
      400,
      message,
      // Only the message about the length contains this word.
      /between/.test(message) ? errorCodes.length : errorCodes.characters,
    );
  }
}

/** Returns whether the username is available and, if not, suggests a similar one that is. */
export function checkUsername(world: World, username: string, me?: Member) {
  requireValidUsername(username);
  if (!isTaken(world, username, me)) return { available: true, suggestedUsername: '' };
  const base = username.trim().slice(0, 15); // leaves room for the number
  let number = 2;
  while (isTaken(world, `${base}${number}`)) number += 1;
  return { available: false, suggestedUsername: `${base}${number}` };
}

/** Changes the username. Throws if it is invalid, taken, or was changed too often. */
export function changeUsername(world: World, me: Member, username: string): void {
  if (username === me.profile.username) return;
  if (!checkUsername(world, username, me).available)
    throw new HttpError(409, 'This username has already been taken.', errorCodes.taken);
  me.renamed = me.renamed.filter((time) => time > Date.now() - day);
  if (me.renamed.length >= changesPerDay)
    throw new HttpError(
      429,
      'Please wait a day before you change your username again.',
      errorCodes.tooOften,
    );
  me.renamed.push(Date.now());
  me.profile.username = username;
}
