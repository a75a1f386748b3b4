/*
 * Defines the sample discussion groups as one constant array, each with a stable key, its display
 * texts, a picture and a state that says whether it is open or read-only.
 */
import type { SeedGroup } from './types';

/**
 * The key identifies a group and also names its picture file, so 'kitchen-table' goes with
 * groups/kitchen-table.jpg although the title reads "The kitchen table"; titles can change freely,
 * keys can't. Only 'welcome-corner' is READ_ONLY, as it carries notes from the team, so sample
 * posts by ordinary members belong in the ACTIVE groups. Group keys are separate from article
 * category codes: 'work-and-money' here is not the category 'work'.
 */
export const groups: SeedGroup[] = [
  {
    key: 'newly-diagnosed',
    title: 'Newly diagnosed',
    subtitle: 'The first weeks, when everything is loud. Ask anything.',
    picture: 'groups/newly-diagnosed.jpg',
    state: 'ACTIVE',
  },
  {
    key: 'treatment-days',
    title: 'Treatment days',
    subtitle: 'Company for the chair, the couch and the three a.m. ceiling',
    picture: 'groups/treatment-days.jpg',
    state: 'ACTIVE',
  },
  {
    key: 'living-with-stage-iv',
    title: 'Living with stage IV',
    subtitle: 'Scans, plans and ordinary Tuesdays',
    picture: 'groups/living-with-stage-iv.jpg',
    state: 'ACTIVE',
  },
  {
    key: 'life-after-treatment',
    title: 'Life after treatment',
    subtitle: 'The bell has been rung. Now what?',
    picture: 'groups/life-after-treatment.jpg',
    state: 'ACTIVE',
  },
  {
    key: 'family-and-love',
    title: 'Family, friends and love',
    subtitle: 'Telling them, needing them, sometimes hiding from them',
    picture: 'groups/family-and-love.jpg',
    state: 'ACTIVE',
  },
  {
    key: 'kitchen-table',
    title: 'The kitchen table',
    subtitle: 'Recipes, gardens, dogs, jokes. No hospital talk required.',
    picture: 'groups/kitchen-table.jpg',
    state: 'ACTIVE',
  },
  {
    key: 'work-and-money',
    title: 'Work and money',
    subtitle: 'Bosses, bills, going back and not going back',
    picture: 'groups/work-and-money.jpg',
    state: 'ACTIVE',
  },
  {
    key: 'welcome-corner',
    title: 'Welcome corner',
    subtitle: 'Notes from the team and how things work here',
    picture: 'groups/welcome-corner.jpg',
    state: 'READ_ONLY',
  },
];
