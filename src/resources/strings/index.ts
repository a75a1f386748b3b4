/*
 * Builds the one table of texts that the app reads. The section tables are spread into a shared
 * object, which is then changed in place by the edition's overrides and after that by the
 * browser's. All this happens while the module loads, so importers get the finished values. Texts
 * with placeholders go through `formatString` when they are used.
 */
import { strings as editionStrings } from '@/resources/edition/strings';
import { mergeDeep } from '@/resources/mergeDeep';
import { browserStrings } from './browser';
import { accountTexts } from './account';
import { discoverTexts } from './discover';
import { errorTexts } from './errors';
import { feedTexts } from './feed';
import { labelTexts } from './labels';
import { messageTexts } from './messages';
import { moderationTexts } from './moderation';
import { profileTexts } from './profile';
import { promptTexts } from './prompts';
import { searchTexts } from './search';
import { settingsTexts } from './settings';

/**
 * The spread is shallow: if two tables had the same top-level section, the later one would replace
 * the earlier one entirely.
 */
const shared = {
  appName: 'Kindrel MS',
  ...labelTexts,
  ...errorTexts,
  ...accountTexts,
  ...profileTexts,
  ...settingsTexts,
  ...feedTexts,
  ...discoverTexts,
  ...searchTexts,
  ...messageTexts,
  ...moderationTexts,
  ...promptTexts,
};

/**
 * Taken from the shared texts, so a new key needs no separate declaration, and the override files
 * are typed against it.
 */
export type Strings = typeof shared;

// The result is ignored because the merge changes `shared` itself. For example, `appName` goes
// from "Kindrel MS" to the edition's own name.
mergeDeep(shared, editionStrings);
// Comes last, so in a browser its wording wins over the edition's for the same key. On phones the
// overrides are empty and this changes nothing.
mergeDeep(shared, browserStrings);

/** All fixed strings of the app, by section and key. */
export const strings: Strings = shared;

/** Replaces the placeholders "%1$s", "%2$s"... by the values. */
export const formatString = (text: string, ...values: (string | number)[]) =>
  text.replace(/%(\d+)\$s/g, (placeholder, number) =>
    String(values[Number(number) - 1] ?? placeholder),
  );
