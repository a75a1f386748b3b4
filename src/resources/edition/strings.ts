/*
 * Supplies the texts that differ in this edition, as a partial tree with the same nesting as the
 * shared strings. A key that is left out simply has no override here. The shared strings are
 * imported only as a type, which checks the keys without loading that module at run time.
 */
import type { Strings } from '@/resources/strings';

/**
 * Recursion makes the keys optional at every level, not just the top one, so `errors` can override
 * two texts without repeating its others.
 */
export type StringOverrides<Texts> = {
  [Key in keyof Texts]?: Texts[Key] extends object ? StringOverrides<Texts[Key]> : Texts[Key];
};

/** This edition's overrides of the shared strings. */
export const strings: StringOverrides<Strings> = {
  appName: 'Kindrel BC',
  errors: {
    pathology2: 'Please select a pathology choice',
    selectDisease: 'Please select your cancer stage',
  },
  profile: {
    childrenSubtext: 'This information is visible only to you.',
    conditionType: 'What stage of cancer do you have?*',
    diseaseTypePrefix: 'Clinical Stage: ',
    relationshipStatusSubtext: '',
  },
  push: {
    defaultMessageTitle: 'Kindrel BC',
  },
  search: {
    diseaseType: 'Clinical Stage',
    diseaseTypeFilterTitle: 'Clinical Stage',
  },
  signup: {
    diagnosedDateFormNavTitle: 'Diagnosis',
    diagnosedDateHeaderTitle: 'When were you diagnosed?',
    diseaseHeaderTitle: 'What stage of cancer do you have?',
    diseaseTypeNavTitle: 'Clinical stage',
    newsletterText: "Subscribe to Kindrel's breast cancer newsletter",
    verificationNavTitle: 'Verification',
    welcomeNavTitle: 'Welcome to Kindrel BC',
    welcomeNavTitleSmallScreen: 'Kindrel BC',
  },
  welcome: {
    headline: 'Connect with other people who are experiencing the same things.',
    headline2: 'Stay in-the-know with invaluable resources and news.',
    headline3: 'Tell us a little about you, so you can get the best possible matches.',
    welcomeText: 'Welcome to Kindrel BC',
  },
};
