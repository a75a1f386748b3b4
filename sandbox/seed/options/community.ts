/*
 * Supplies the choices that have to do with meeting others: avatars, opening questions, prompts
 * for a post and reasons for a report. The avatars are built from a list of names, the rest is
 * written out. Each exported name becomes a key of the seed's options when the lists are merged,
 * so renaming one here renames that key as well.
 */
import type { SeedOption } from '../types';

/**
 * Not exported, so that the bare names stay out of the merged options. The order here is the order
 * of the avatars.
 */
const avatarNames = [
  'fox',
  'owl',
  'hare',
  'hedgehog',
  'robin',
  'cat',
  'teapot',
  'pear',
  'tulip',
  'fern',
  'lighthouse',
  'moon',
];

/**
 * One name gives all three fields: 'fox' becomes the code vdr-fox, the text fox and the picture
 * Avatars/avatar-fox.png. Renaming an avatar therefore changes its code and its picture path too.
 * The folder has a capital A, which counts wherever paths are case-sensitive.
 */
export const avatars: SeedOption[] = avatarNames.map((name) => ({
  code: `vdr-${name}`,
  text: name,
  picture: `Avatars/avatar-${name}.png`,
}));

export const icebreakerQuestions: SeedOption[] = [
  { code: 'vdr-small-thing', text: 'What small thing made today better?' },
  { code: 'vdr-song', text: 'Which song do you turn up every time?' },
  { code: 'vdr-dinner', text: 'What could you eat every day for a week?' },
  { code: 'vdr-saturday', text: 'What does your perfect Saturday look like?' },
  { code: 'vdr-laugh', text: 'Who or what never fails to make you laugh?' },
  { code: 'vdr-series', text: 'What are you watching at the moment?' },
  { code: 'vdr-place', text: 'Which place would you go back to tomorrow?' },
  { code: 'vdr-waiting-room', text: 'What do you always take to a waiting room?' },
  { code: 'vdr-younger', text: 'What did you want to be when you were ten?' },
];

/**
 * These codes carry an extra prompt- after the prefix, which keeps them apart from the icebreaker
 * codes.
 */
export const feedPostPrompts: SeedOption[] = [
  { code: 'vdr-prompt-today', text: 'How is today treating you?' },
  { code: 'vdr-prompt-good', text: 'Something good, however small?' },
  { code: 'vdr-prompt-ask', text: 'What would you like to ask people who get it?' },
  { code: 'vdr-prompt-off-chest', text: 'Need to get something off your chest?' },
  { code: 'vdr-prompt-learned', text: 'What do you know now that you’d have liked to know then?' },
];

/**
 * The subtext is optional: unwanted messages go without one, so a reader of this list has to cope
 * with undefined. The catch-all reason stands last, and its subtext asks for an account instead of
 * giving examples.
 */
export const reportUserReasons: SeedOption[] = [
  {
    code: 'vdr-unkind',
    text: 'It’s unkind',
    subtext: 'Insults, bullying or making fun of somebody',
  },
  {
    code: 'vdr-medical-claims',
    text: 'It gives harmful health advice',
    subtext: 'Miracle cures, or telling people to stop their treatment',
  },
  {
    code: 'vdr-selling',
    text: 'It’s selling something',
    subtext: 'Adverts, fundraising or asking for money',
  },
  {
    code: 'vdr-not-who-they-say',
    text: 'This person isn’t who they say they are',
    subtext: 'A false profile, or somebody else’s photos',
  },
  {
    code: 'vdr-private-details',
    text: 'It shares private details',
    subtext: 'Somebody’s address, phone number or full name',
  },
  {
    code: 'vdr-unwanted-messages',
    text: 'Unwanted or sexual messages',
  },
  { code: 'vdr-other', text: 'Something else', subtext: 'Please tell us what happened' },
];
