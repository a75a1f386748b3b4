/*
 * Joins five lists of members into the single list that the seed carries.
 */
import type { SeedMember } from '../types';
import { accounts } from './accounts';
import { middle } from './middle';
import { seniors } from './seniors';
import { stageFour } from './stageFour';
import { young } from './young';

/**
 * Spreading keeps the order of the lists and drops nothing, so somebody listed in two of them
 * would appear twice.
 */
export const members: SeedMember[] = [...accounts, ...seniors, ...stageFour, ...young, ...middle];
