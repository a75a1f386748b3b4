/*
 * Merges the separate lists of choices into the one options object of the seed.
 */
import type { Seed } from '../types';
import * as community from './community';
import * as condition from './condition';
import { countries } from './countries';
import * as life from './life';

/**
 * Spreading a module namespace turns each of its exports into a key, so a new exported list gets
 * in without a change here. Were two modules to export the same name, the later one would win
 * without a word.
 */
export const options: Seed['options'] = { ...condition, ...life, ...community, countries };
