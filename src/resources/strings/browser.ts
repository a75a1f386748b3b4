import type { Strings } from '.';
import type { Edition } from '../edition/strings';

/** Overrides for browsers. Phones need none. */
export const browserStrings: Edition<Strings> = {};
