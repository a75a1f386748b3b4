import type { Strings } from '.';
import type { StringOverrides } from '../edition/strings';

/** Overrides for browsers. Phones need none. */
export const browserStrings: StringOverrides<Strings> = {};
