/*
 * Sets out the sample private messaging: threads between members, suggested pairings that have no
 * thread here, and stock lines for answering. Members are referred to by short keys such as
 * 'demo', so every key used here has to belong to a member defined in the seed. Message times are
 * ages counted back from a moment the consumer chooses, built by adding up the results of days and
 * hours while the module loads. The threads and pairings tie a member to particular others,
 * whereas the stock lines name no sender and carry no time.
 */
import { days, hours } from './spans';
import type { SeedConversation, SeedMatch } from './types';

/**
 * Messages in a thread run from oldest to newest, so ago has to fall from one entry to the next.
 * Bare numbers are added straight to the results of days and hours and so share their unit: with
 * 60 to the hour, days(134) + hours(23) + 55 comes 5 after days(135), a quick reply. The first key
 * in between is the member who wrote first, and each by must be one of the two keys. A 'pending'
 * thread holds just that opening message, while in a 'matched' one both sides have written. No
 * pair of members has two threads.
 */
export const conversations: SeedConversation[] = [
  {
    state: 'matched',
    between: ['ria', 'demo'],
    messages: [
      {
        by: 'ria',
        ago: days(12) + hours(4),
        text: 'Hi Maya! The app says we’re a match. Small thing that made today better: my 3yo called the bus driver “captain” and he saluted.',
      },
      {
        by: 'demo',
        ago: days(12) + hours(3),
        text: 'He SALUTED. That’s made my day too and I wasn’t even on the bus.',
      },
      {
        by: 'demo',
        ago: days(12) + hours(2) + 57,
        text: 'Mine: the dog sneezed and scared himself.',
      },
      {
        by: 'ria',
        ago: days(12) + hours(2),
        text: 'You’re in the middle of it too, right? Round three was yesterday',
      },
      {
        by: 'demo',
        ago: days(12) + hours(1),
        text: 'Same! Three down. What do you take with you?',
      },
      { by: 'ria', ago: days(11) + hours(20), text: 'A rock. Long story. Short child.' },
      { by: 'ria', ago: days(2) + hours(6), text: 'How was round four?' },
      {
        by: 'demo',
        ago: days(2) + hours(5),
        text: 'Long. Fine. Slept through the good part of the movie.',
      },
      { by: 'ria', ago: days(2) + hours(4) + 56, text: 'And now?' },
      {
        by: 'demo',
        ago: days(2) + hours(4),
        text: 'Day one. I’ll be a wet towel by day three, I’ve put it in the calendar.',
      },
      {
        by: 'ria',
        ago: hours(6),
        text: 'I told the kids about soup or silence. They now ask me at every meal. “Soup or silence, mama?”',
      },
      { by: 'demo', ago: hours(5), text: 'My husband’s going to be unbearable when I tell him.' },
      {
        by: 'ria',
        ago: 46,
        text: 'Thinking of you. Chemo tomorrow for me, so tonight we’re having pancakes for dinner. No reply needed 💛',
      },
    ],
  },
  {
    state: 'matched',
    between: ['june', 'demo'],
    messages: [
      {
        by: 'june',
        ago: days(8) + hours(2),
        text: 'Hello dear, it’s June, I saw your carrot soup. Do you peel the ginger with a spoon?',
      },
      {
        by: 'demo',
        ago: days(8) + hours(1),
        text: 'Hello June! I’ve been using a knife like an animal.',
      },
      {
        by: 'june',
        ago: days(8),
        text: 'Spoon. It’ll change your life, and you’ve enough going on, so it may as well be for the better.',
      },
      { by: 'demo', ago: days(7) + hours(22), text: 'You were right. I’ve told everyone I know.' },
      {
        by: 'june',
        ago: days(3) + hours(3),
        text: 'Gravy says hello. He doesn’t, he says something else, but I know what he means.',
      },
      {
        by: 'demo',
        ago: days(3) + hours(2),
        text: 'Tell him Atlas says woof. Atlas doesn’t, he’s asleep.',
      },
      { by: 'june', ago: hours(5), text: 'How are the tiny suns?' },
      {
        by: 'demo',
        ago: hours(4),
        text: 'She drew one on my hand this morning, June. With a pen. I’m not washing it.',
      },
      { by: 'june', ago: hours(3) + 40, text: 'Don’t you dare.' },
    ],
  },
  {
    state: 'matched',
    between: ['demo', 'greta'],
    messages: [
      {
        by: 'demo',
        ago: days(135),
        text: 'Hi Greta. You said hello to me on my first night here and I never answered. I think I was the one typing and deleting.',
      },
      {
        by: 'greta',
        ago: days(134) + hours(23) + 55,
        text: 'I remember. Three dots for about an hour. I made tea and kept an eye on you.',
      },
      {
        by: 'demo',
        ago: days(134),
        text: 'That’s the nicest creepy thing anyone has ever said to me.',
      },
      { by: 'greta', ago: days(133) + hours(23) + 54, text: 'It’s on my business card.' },
      {
        by: 'greta',
        ago: days(6) + hours(2),
        text: 'You’ve become one of the people who say hello, have you noticed?',
      },
      { by: 'demo', ago: days(6), text: 'Oh. I hadn’t. Oh!' },
    ],
  },
  {
    state: 'matched',
    between: ['demo', 'walter'],
    messages: [
      {
        by: 'demo',
        ago: days(15),
        text: 'Walter, my husband wants to know if a ladle can be repaired.',
      },
      { by: 'walter', ago: days(14) + hours(23) + 53, text: 'What’s it done?' },
      {
        by: 'demo',
        ago: days(14) + hours(23) + 50,
        text: 'Hung about on a hook for twenty years and then one night it just let go.',
      },
      {
        by: 'walter',
        ago: days(14) + hours(22),
        text: 'I know the feeling. Two rivets. Tell him to send me a photograph.',
      },
      { by: 'demo', ago: days(13), text: 'He did it! He’s shown it to the neighbors.' },
      {
        by: 'walter',
        ago: days(12) + hours(23) + 56,
        text: 'First repair’s the one you remember.',
      },
    ],
  },
  {
    state: 'matched',
    between: ['ann', 'demo'],
    messages: [
      {
        by: 'ann',
        ago: days(90),
        text: 'Hi Maya, Ann here, two years ahead of you on the same road. I won’t tell you it’s a nice road but I know where the benches are.',
      },
      { by: 'demo', ago: days(89) + hours(23) + 55, text: 'Hello Ann. Where’s the next bench?' },
      { by: 'ann', ago: days(89) + hours(20), text: 'After round four. It’s got a view.' },
      { by: 'demo', ago: days(2) + hours(2), text: 'I’m on it. You were right about the view.' },
      { by: 'ann', ago: days(2) + hours(1), text: 'Shove up.' },
    ],
  },
  {
    state: 'matched',
    between: ['kay', 'ann'],
    messages: [
      {
        by: 'kay',
        ago: days(60),
        text: 'Saw your post about the lobster magnet. Do they sell them or did it choose you?',
      },
      {
        by: 'ann',
        ago: days(59) + hours(23) + 54,
        text: 'It came with the shop. I think it’s load-bearing.',
      },
      {
        by: 'kay',
        ago: days(3) + hours(4),
        text: 'If I drive east this fall, is there a hardware store in Burlington that’d let a woman buy a single bolt and drink all the coffee?',
      },
      {
        by: 'ann',
        ago: days(3) + hours(3),
        text: 'There is. The dog’s called Bolt, so be precise when you order.',
      },
    ],
  },
  {
    state: 'pending',
    between: ['kemi', 'demo'],
    messages: [
      {
        by: 'kemi',
        ago: hours(7),
        text: 'Hi Maya, it’s Kemi from the newly diagnosed group. I’ve bought the notebook! Could I ask you about the week before surgery some time? No rush at all.',
      },
    ],
  },
  {
    state: 'pending',
    between: ['vera', 'demo'],
    messages: [
      {
        by: 'vera',
        ago: days(2) + hours(4),
        text: 'Good evening. Which song do you turn up every time? I ask for professional reasons. Vera',
      },
    ],
  },
  {
    state: 'pending',
    between: ['demo', 'priya'],
    messages: [
      {
        by: 'demo',
        ago: days(1) + hours(6),
        text: 'Hi Priya, could I please have a copy of the eleven books with a house in them?',
      },
    ],
  },
  {
    state: 'pending',
    between: ['joan', 'ann'],
    messages: [
      {
        by: 'joan',
        ago: hours(10),
        text: 'Hello Ann. I’d like to paint that sandwich behind the store. Would you tell me about the mustard?',
      },
    ],
  },
];

/**
 * Each row points one way, from member to with, and no mirrored row exists for the other side.
 * Within one member daysAgo climbs by one from 0, giving one match per day: eight for 'demo' (0 to
 * 7) and four for 'ann' (0 to 3). These are plain day counts, not values built with days() as in
 * the threads. No pair here also has a conversation above; 'joan', for instance, is matched with
 * 'demo' but has her thread with 'ann'. Because with is a reserved word, destructuring it needs a
 * new name, as in { with: other }.
 */
export const matches: SeedMatch[] = [
  { member: 'demo', with: 'fern', daysAgo: 0 },
  { member: 'demo', with: 'peg', daysAgo: 1 },
  { member: 'demo', with: 'sol', daysAgo: 2 },
  { member: 'demo', with: 'noor', daysAgo: 3 },
  { member: 'demo', with: 'bettina', daysAgo: 4 },
  { member: 'demo', with: 'joan', daysAgo: 5 },
  { member: 'demo', with: 'lola', daysAgo: 6 },
  { member: 'demo', with: 'kit', daysAgo: 7 },
  { member: 'ann', with: 'tamsin', daysAgo: 0 },
  { member: 'ann', with: 'fern', daysAgo: 1 },
  { member: 'ann', with: 'olive', daysAgo: 2 },
  { member: 'ann', with: 'bettina', daysAgo: 3 },
];

/** What sample members say when somebody writes to them. Each fits after almost anything. */
export const replies: string[] = [
  'Sorry, the kettle was louder than my phone. How’s your day been?',
  'I read that twice. Thank you for telling me.',
  'Ha! I’m stealing that.',
  'Some days the whole plan is shower, soup, sofa. Today’s one of them.',
  'I’m on the bus and I type with one thumb, so this is short: yes. Tell me more?',
  'That made me smile, and it wasn’t a smiling sort of morning.',
  'What helped you most in the first weeks? I keep asking people and I keep the answers.',
  'My scan’s on Thursday. Until then I’m in charge of the crossword.',
  'Thinking of you. No need to write back if today’s a lot.',
];
