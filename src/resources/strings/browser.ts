import type { Strings } from '.';
import type { Edition } from '../edition/strings';

/** Phones have what the texts speak of. */
export const browserStrings: Edition<Strings> = {};
