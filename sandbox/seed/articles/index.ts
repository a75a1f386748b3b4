/*
 * Joins the per-section article arrays into one list and defines the categories those articles
 * refer to by code. Each section module is evaluated before this one, so its array is complete
 * when it is spread here.
 */
import type { SeedArticle, SeedCategory } from '../types';
import { family } from './family';
import { feelings } from './feelings';
import { food } from './food';
import { livingWell } from './livingWell';
import { rest } from './rest';
import { work } from './work';

/**
 * The code is the join key: an article belongs to a category when its category string equals the
 * code exactly, as 'living-well' does. The text is only a label and can be reworded without
 * touching the articles, whereas renaming a code means editing every article that carries it.
 */
export const categories: SeedCategory[] = [
  { code: 'living-well', text: 'Living well' },
  { code: 'feelings', text: 'Feelings' },
  { code: 'family', text: 'Family and friends' },
  { code: 'work', text: 'Work and money' },
  { code: 'food', text: 'Food pleasures' },
  { code: 'rest', text: 'Rest and sleep' },
];

/**
 * The sections follow the order of the categories above, so the result is grouped by section and
 * not sorted by age: the 33-day-old article that closes livingWell comes before the 4-day-old one
 * that opens rest. A consumer that wants the newest first has to sort. Spreading copies the
 * references and not the articles, so changing an object here changes it in its section array too.
 */
export const articles: SeedArticle[] = [
  ...livingWell,
  ...feelings,
  ...family,
  ...work,
  ...food,
  ...rest,
];
