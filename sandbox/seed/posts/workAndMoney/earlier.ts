/*
 * Provides the oldest stretch of the work-and-money group, with ages from 30 to 62 days in
 * ascending order. It begins where the group's other two arrays have ended, since their oldest
 * entry is 25 days 3 hours old, so the three ranges never overlap. Only the days helper is needed
 * because each age is a whole number of days and the offsets are either bare numbers or days plus
 * a bare number. Those bare numbers are added straight to the helper's result, so they must be in
 * the same unit that it returns.
 */
import { days } from '../../spans';
import type { SeedPost } from '../../types';

/**
 * Offsets carry the story, so shift them together. In job-interview-tomorrow-with the advice
 * arrives at 4, 15 and 22, and the author reports back at days(2) + 20, late enough for "tomorrow"
 * to have passed. The reply below it is at days(2) + 30, which is 10 after that report; writing
 * just 10 would put it before the comment it answers. With the post 48 days old, both land just
 * under 46 days ago. Comments are listed by rising after, and a new entry should keep that order
 * as well as the order by ago. No author appears in the love list of their own post, comment or
 * reply.
 */
export const workAndMoneyEarlier: SeedPost[] = [
  {
    key: 'working-for-yourself-and',
    group: 'work-and-money',
    by: 'fern',
    ago: days(30),
    text: 'Working for yourself and getting sick: my plants didn’t care, my bank did. What got me through was one customer who paid for next year’s hedge. I don’t think she even has a garden.',
    love: ['kay', 'greta', 'bettina', 'ann'],
    comments: [
      {
        by: 'bettina',
        after: 8,
        text: 'There’s one of those in every town. Bless her imaginary hedge.',
        love: ['fern'],
      },
    ],
  },
  {
    key: 'client-told-me-today',
    group: 'work-and-money',
    by: 'ruth',
    ago: days(35),
    text: 'Client told me today I’ve become “scarier since the summer”. I said thank you. It’s the letrozole and the perspective.',
    love: ['ann', 'lin', 'sol', 'demo'],
    comments: [
      {
        by: 'mags',
        after: 7,
        text: 'Letrozole and the Perspective. I saw them live.',
        love: ['ruth'],
        replies: [
          {
            by: 'lou',
            after: 12,
            text: 'Played them last night.',
            love: ['priya', 'mags', 'ruth', 'demo', 'kit'],
          },
        ],
      },
    ],
  },
  {
    key: 'i-went-down-to',
    group: 'work-and-money',
    by: 'priya',
    ago: days(41),
    text: 'I went down to three days. I thought I’d miss the other two. On Tuesdays I go to a different library and sit there as a civilian. It’s thrilling. I talk slightly too loudly.',
    love: ['nell', 'greta', 'demo', 'carol'],
    comments: [
      { by: 'demo', after: 8, text: 'Rebel.', love: ['priya'] },
      {
        by: 'vera',
        after: 25,
        text: 'On my free day I listen to other people’s pupils through the wall.',
        love: ['priya'],
      },
    ],
  },
  {
    key: 'job-interview-tomorrow-with',
    group: 'work-and-money',
    by: 'abi',
    ago: days(48),
    text: 'Job interview tomorrow with an eight month gap in my résumé. What do I call it?',
    love: ['lin', 'greta'],
    comments: [
      {
        by: 'ruth',
        after: 4,
        text: '“Personal project.” Then look at them until they turn the page.',
        love: ['abi', 'lin'],
      },
      { by: 'olive', after: 15, text: '“I was on the road.”', love: ['abi'] },
      {
        by: 'greta',
        after: 22,
        text: 'You can also just say “a health matter, it’s dealt with, and I’m keen to start”. You owe them the short version at most.',
        love: ['abi'],
      },
      {
        by: 'abi',
        after: days(2) + 20,
        text: 'Used Greta’s words with Ruth’s face. Got it!',
        love: ['greta', 'ruth', 'olive', 'demo', 'ann', 'lin'],
        replies: [{ by: 'ruth', after: days(2) + 30, text: 'My finest work.', love: ['abi'] }],
      },
    ],
  },
  {
    key: 'retired-people-also-get',
    group: 'work-and-money',
    by: 'walter',
    ago: days(54),
    text: 'Retired people also get told to “take it easy at work”. I told the clerk I’m working on not working. She stamped it.',
    love: ['greta', 'ann', 'june'],
    comments: [
      { by: 'june', after: 11, text: 'Full time position, terrible benefits.', love: ['walter'] },
    ],
  },
  {
    key: 'customer-came-in-today',
    group: 'work-and-money',
    by: 'ann',
    ago: days(62),
    text: 'Customer came in today and said he heard I was “away with something”. I said cancer. He went the color of primer. Then he bought a ladder he didn’t need. I tried to talk him out of it. He’s been back to ask how the ladder’s doing.',
    love: ['bettina', 'mo', 'olive', 'greta'],
    comments: [
      { by: 'mo', after: 9, text: 'The color of primer.', love: ['ann'] },
      {
        by: 'olive',
        after: 16,
        text: 'So how IS the ladder?',
        love: ['greta', 'june', 'ann'],
        replies: [
          { by: 'ann', after: 22, text: 'Thriving.', love: ['olive', 'mo', 'june', 'walter'] },
        ],
      },
    ],
  },
];
