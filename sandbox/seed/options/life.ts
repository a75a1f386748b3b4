/*
 * Supplies the choices about somebody's life outside the clinic: gender, topics, interests, home,
 * work and who has been told. The lists are plain arrays in the order written, and their exported
 * names turn into keys of the merged options. Four of them end with the same code for declining to
 * answer, so that code can be recognised in one way but doesn't tell which question was declined.
 */
import type { SeedOption } from '../types';

/**
 * Declining has its own code here, vdr-gender-private, although its text is the same as that of
 * rather-not-say further down. A check on the shared code alone doesn't cover gender.
 */
export const genders: SeedOption[] = [
  { code: 'vdr-female', text: 'Woman' },
  { code: 'vdr-male', text: 'Man' },
  { code: 'vdr-nonbinary', text: 'Nonbinary' },
  { code: 'vdr-trans-woman', text: 'Transgender woman' },
  { code: 'vdr-trans-man', text: 'Transgender man' },
  { code: 'vdr-gender-other', text: 'I describe myself in another way' },
  { code: 'vdr-gender-private', text: 'I’d rather not say' },
];

/**
 * Topics are identified by their own codes, which aren't group keys: stage IV is vdr-metastatic
 * here, while a live chat names the group living-with-stage-iv.
 */
export const topics: SeedOption[] = [
  { code: 'vdr-feelings', text: 'Talking about feelings' },
  { code: 'vdr-treatment-days', text: 'Getting through treatment' },
  { code: 'vdr-family', text: 'Family and children' },
  { code: 'vdr-love', text: 'Love and dating' },
  { code: 'vdr-work', text: 'Work and money' },
  { code: 'vdr-body', text: 'Body image' },
  { code: 'vdr-food', text: 'Food and cooking' },
  { code: 'vdr-moving', text: 'Moving again' },
  { code: 'vdr-after', text: 'Life after treatment' },
  { code: 'vdr-metastatic', text: 'Living with stage IV' },
  { code: 'vdr-laughing', text: 'Having a laugh' },
];

/**
 * The picture is written out and can't be worked out from the code: vdr-family-time goes with
 * interests/family.png. The retired interest has no picture at all, so anything that draws it
 * needs an answer to undefined. The code vdr-music is used among the therapies too, with another
 * meaning.
 */
export const interests: SeedOption[] = [
  { code: 'vdr-garden', text: 'Growing things', picture: 'interests/garden.png' },
  { code: 'vdr-books', text: 'A good book', picture: 'interests/books.png' },
  { code: 'vdr-music', text: 'Music', picture: 'interests/music.png' },
  { code: 'vdr-cooking', text: 'Cooking', picture: 'interests/cooking.png' },
  { code: 'vdr-walking', text: 'Long walks', picture: 'interests/walking.png' },
  { code: 'vdr-animals', text: 'Animals', picture: 'interests/animals.png' },
  { code: 'vdr-crafts', text: 'Making things', picture: 'interests/crafts.png' },
  { code: 'vdr-family-time', text: 'Family time', picture: 'interests/family.png' },
  { code: 'vdr-faith', text: 'Faith', picture: 'interests/faith.png' },
  { code: 'vdr-films', text: 'Films and series', picture: 'interests/films.png' },
  { code: 'vdr-travel', text: 'Travelling', picture: 'interests/travel.png' },
  { code: 'vdr-sea', text: 'Being by the water', picture: 'interests/sea.png' },
  { code: 'vdr-radio', text: 'Listening to the radio', isRetired: true },
];

/**
 * The first of the lists that close with rather-not-say. It lacks the usual prefix and is spelled
 * the same in each of them, so changing it in one place would set that list apart.
 */
export const relationshipStatuses: SeedOption[] = [
  { code: 'vdr-single', text: 'Single' },
  { code: 'vdr-dating', text: 'Dating' },
  { code: 'vdr-partner', text: 'In a relationship' },
  { code: 'vdr-married', text: 'Married' },
  { code: 'vdr-divorced', text: 'Divorced or separated' },
  { code: 'vdr-widowed', text: 'Widowed' },
  { code: 'rather-not-say', text: 'I’d rather not say' },
];

/**
 * The age bands don't overlap: a child of 3 belongs to vdr-small and one of 7 to vdr-school.
 * Children in different bands are covered by vdr-mixed, so a single code can describe a family
 * with a baby and a teenager.
 */
export const dependentOptions: SeedOption[] = [
  { code: 'vdr-baby', text: 'Under 3' },
  { code: 'vdr-small', text: '3 to 6' },
  { code: 'vdr-school', text: '7 to 12' },
  { code: 'vdr-teenagers', text: 'Teenagers' },
  { code: 'vdr-grown-up', text: 'Grown up' },
  { code: 'vdr-mixed', text: 'A bit of everything' },
  { code: 'rather-not-say', text: 'I’d rather not say' },
];

/**
 * The code vdr-retired is a person's answer about work. It has nothing to do with the isRetired
 * flag, which marks an option.
 */
export const employmentStatuses: SeedOption[] = [
  { code: 'vdr-full-time', text: 'Working full time' },
  { code: 'vdr-part-time', text: 'Working part time' },
  { code: 'vdr-own-business', text: 'Working for myself' },
  { code: 'vdr-leave', text: 'On sick leave' },
  { code: 'vdr-at-home', text: 'At home' },
  { code: 'vdr-studying', text: 'Studying' },
  { code: 'vdr-looking', text: 'Looking for work' },
  { code: 'vdr-retired', text: 'Retired' },
  { code: 'rather-not-say', text: 'I’d rather not say' },
];

/**
 * Runs from everybody knowing to nobody knowing, with the refusal outside that scale at the end.
 */
export const disclosureStatuses: SeedOption[] = [
  { code: 'vdr-everyone', text: 'Everyone knows' },
  { code: 'vdr-family-and-friends', text: 'Family and friends' },
  { code: 'vdr-few', text: 'One or two people' },
  { code: 'vdr-nobody', text: 'Nobody yet' },
  { code: 'rather-not-say', text: 'I’d rather not say' },
];
