import type { Strings } from '.';
import type { StringOverrides } from '../edition/strings';

/** Phones need no overrides. Those for browsers are in `browser.web.ts`. */
export const browserStrings: StringOverrides<Strings> = {};
