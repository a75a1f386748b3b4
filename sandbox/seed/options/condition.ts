/*
 * Supplies the choices about health, from stage and treatment to symptoms, diet and triggers. A
 * list is an array of options whose order is the order written here, and its exported name becomes
 * its key in the merged options. Codes are unique within a list but not across them: vdr-none
 * stands under both medications and therapies, so a code means something only together with its
 * list. Most codes begin with vdr-, and the few that don't can't be found by that prefix.
 */
import type { SeedOption } from '../types';

/**
 * The last entry is a remark in the shape of an option, with a code of its own and no
 * numberOfUsers. Whoever lists or counts the stages has to set it apart: there are seven stages in
 * eight entries. Adding up the numbers gives 55942 for the seven, but a plain sum over all eight
 * ends in NaN, because undefined is added at the end.
 */
export const diseaseTypes: SeedOption[] = [
  { code: 'vdr-0', text: 'Stage 0 (DCIS)', numberOfUsers: 4812 },
  { code: 'vdr-i', text: 'Stage I', numberOfUsers: 13260 },
  { code: 'vdr-ii', text: 'Stage II', numberOfUsers: 16540 },
  { code: 'vdr-iii', text: 'Stage III', numberOfUsers: 9175 },
  { code: 'vdr-iv', text: 'Stage IV (MBC)', numberOfUsers: 8390 },
  { code: 'vdr-unstaged', text: 'Unstaged (not staged yet)', numberOfUsers: 1720 },
  { code: 'vdr-not-sure', text: 'I’m not sure', numberOfUsers: 2045 },
  {
    code: 'diseaseTypeNote',
    text: 'You can change this at any time. Wherever you are in all this, there is a seat for you.',
  },
];

/**
 * Declining to answer has the code no-share here, not the rather-not-say that several lists in
 * life.ts use. A check for one of them misses the other.
 */
export const treatments: SeedOption[] = [
  { code: 'vdr-not-started', text: 'I haven’t started yet' },
  { code: 'vdr-in-treatment', text: 'I’m in treatment' },
  { code: 'vdr-long-term', text: 'I’m on long-term treatment' },
  { code: 'vdr-finished', text: 'I’ve finished treatment' },
  { code: 'vdr-no-treatment', text: 'I’m not having treatment' },
  { code: 'no-share', text: 'I’d rather not share' },
];

/**
 * The medicines run alphabetically, followed by the answer for none of them. The retired one comes
 * after that, out of the alphabet, and stays in the list with its code and text, so an answer that
 * holds its code can still be given a name.
 */
export const medications: SeedOption[] = [
  { code: 'vdr-anastrozole', text: 'Anastrozole' },
  { code: 'vdr-capecitabine', text: 'Capecitabine' },
  { code: 'vdr-carboplatin', text: 'Carboplatin' },
  { code: 'vdr-cyclophosphamide', text: 'Cyclophosphamide' },
  { code: 'vdr-docetaxel', text: 'Docetaxel' },
  { code: 'vdr-doxorubicin', text: 'Doxorubicin' },
  { code: 'vdr-exemestane', text: 'Exemestane' },
  { code: 'vdr-fulvestrant', text: 'Fulvestrant' },
  { code: 'vdr-goserelin', text: 'Goserelin' },
  { code: 'vdr-letrozole', text: 'Letrozole' },
  { code: 'vdr-paclitaxel', text: 'Paclitaxel' },
  { code: 'vdr-palbociclib', text: 'Palbociclib' },
  { code: 'vdr-pertuzumab', text: 'Pertuzumab' },
  { code: 'vdr-tamoxifen', text: 'Tamoxifen' },
  { code: 'vdr-trastuzumab', text: 'Trastuzumab' },
  { code: 'vdr-none', text: 'None of these' },
  { code: 'vdr-megestrol', text: 'Megestrol', isRetired: true },
];

/**
 * Alphabetical as well, with the answer for none at the end. That answer has the same code as the
 * one under medications, so the two must be stored or compared apart.
 */
export const therapies: SeedOption[] = [
  { code: 'vdr-acupuncture', text: 'Acupuncture' },
  { code: 'vdr-art', text: 'Art therapy' },
  { code: 'vdr-breathing', text: 'Breathing exercises' },
  { code: 'vdr-massage', text: 'Massage' },
  { code: 'vdr-meditation', text: 'Meditation' },
  { code: 'vdr-music', text: 'Music therapy' },
  { code: 'vdr-tai-chi', text: 'Tai chi' },
  { code: 'vdr-yoga', text: 'Yoga' },
  { code: 'vdr-none', text: 'None of these' },
];

/**
 * There is no entry for having none of these, unlike in the two lists above, so an empty choice
 * has no code to stand for it.
 */
export const symptoms: SeedOption[] = [
  { code: 'vdr-fatigue', text: 'Tiredness' },
  { code: 'vdr-hot-flashes', text: 'Hot flashes' },
  { code: 'vdr-joint-pain', text: 'Joint pain' },
  { code: 'vdr-brain-fog', text: 'Brain fog' },
  { code: 'vdr-sleep', text: 'Trouble sleeping' },
  { code: 'vdr-nausea', text: 'Nausea' },
  { code: 'vdr-neuropathy', text: 'Numb hands or feet' },
  { code: 'vdr-lymphedema', text: 'Lymphedema' },
  { code: 'vdr-hair-loss', text: 'Hair loss' },
  { code: 'vdr-taste', text: 'Changed taste' },
  { code: 'vdr-worry', text: 'Worry' },
  { code: 'vdr-low-mood', text: 'Low mood' },
];

export const comorbidities: SeedOption[] = [
  { code: 'vdr-arthritis', text: 'Arthritis' },
  { code: 'vdr-asthma', text: 'Asthma' },
  { code: 'vdr-diabetes', text: 'Diabetes' },
  { code: 'vdr-high-blood-pressure', text: 'High blood pressure' },
  { code: 'vdr-migraine', text: 'Migraine' },
  { code: 'vdr-osteoporosis', text: 'Osteoporosis' },
  { code: 'vdr-thyroid', text: 'Thyroid condition' },
];

/**
 * The texts are intervals, from the most frequent to the least, and not the names of tests.
 */
export const conditionTests: SeedOption[] = [
  { code: 'vdr-test-monthly', text: 'Every month' },
  { code: 'vdr-test-quarterly', text: 'Every three months' },
  { code: 'vdr-test-yearly', text: 'Once a year' },
  { code: 'vdr-test-rarely', text: 'Less often' },
];

export const diets: SeedOption[] = [
  { code: 'vdr-everything', text: 'I eat everything' },
  { code: 'vdr-vegetarian', text: 'Vegetarian' },
  { code: 'vdr-vegan', text: 'Vegan' },
  { code: 'vdr-mediterranean', text: 'Mediterranean' },
  { code: 'vdr-gluten-free', text: 'Gluten-free' },
];

/**
 * The unsure answer is vdr-type-not-sure, because it is a different answer from vdr-not-sure among
 * the stages: somebody may know one and not the other.
 */
export const diseaseTypeOptionsOne: SeedOption[] = [
  { code: 'vdr-ductal', text: 'Ductal' },
  { code: 'vdr-lobular', text: 'Lobular' },
  { code: 'vdr-inflammatory', text: 'Inflammatory' },
  { code: 'vdr-type-not-sure', text: 'I’m not sure' },
];

/**
 * Both sides is an option of its own, so one code is enough to say it.
 */
export const diseaseTypeOptionsTwo: SeedOption[] = [
  { code: 'vdr-left', text: 'Left side' },
  { code: 'vdr-right', text: 'Right side' },
  { code: 'vdr-both', text: 'Both sides' },
];

/**
 * The last code starts with pel- and not with vdr-, so it has to be matched whole.
 */
export const triggers: SeedOption[] = [
  { code: 'vdr-bad-sleep', text: 'A bad night’s sleep' },
  { code: 'vdr-heat', text: 'Heat' },
  { code: 'vdr-stress', text: 'Stress' },
  { code: 'vdr-waiting', text: 'Waiting for results' },
  { code: 'pel-other', text: 'Something else' },
];
