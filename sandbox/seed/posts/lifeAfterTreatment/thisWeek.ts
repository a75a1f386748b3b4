/*
 * Provides the most recent life-after-treatment posts, from about two hours old to just over six
 * days, as one constant array built at import. It is the richest of the group's lists: besides
 * text and threads, some entries carry pictures, and one carries a mention. The youngest posts use
 * hours() alone, and older ones add hours() to days() to land at different times of day. Since
 * these threads are so fresh, the age of a post also limits how late its comments can plausibly
 * fall.
 */
import { days, hours } from '../../spans';
import type { SeedPost } from '../../types';

export const lifeAfterTreatmentThisWeek: SeedPost[] = [
  {
    key: 'two-years-today-i',
    group: 'life-after-treatment',
    by: 'ann',
    ago: hours(2) + 15,
    text: 'Two years today. I thought I’d feel like a parade. I sold a man a hinge, ate a sandwich in the sun behind the store and cried a bit over the mustard. It was a good sandwich. It was a good day.',
    love: ['greta', 'demo', 'kay', 'joan', 'june', 'lou', 'fern', 'walter'],
    comments: [
      { by: 'greta', after: 5, text: 'Happy hinge day, Ann.', love: ['ann'] },
      {
        by: 'demo',
        after: 11,
        text: 'Two years!! From where I’m sitting you look like a lighthouse.',
        love: ['ann', 'greta'],
        replies: [
          {
            by: 'ann',
            after: 15,
            text: 'Sit tight, Maya. The sun’s still behind the store when you get here.',
            love: ['demo', 'greta', 'june'],
          },
        ],
      },
      {
        by: 'walter',
        after: 32,
        text: 'What size hinge?',
        love: ['ann'],
        replies: [
          {
            by: 'ann',
            after: 35,
            text: 'Three inch, brass, loose pin. A man of taste.',
            love: ['walter', 'june', 'kay', 'demo'],
          },
        ],
      },
    ],
  },
  {
    key: 'first-paddle-of-the',
    group: 'life-after-treatment',
    by: 'kay',
    ago: hours(8),
    text: 'First paddle of the year. Nobody has told the lake about summer. Six minutes, four swear words, one loon looking at me like I owed it money. A year ago I couldn’t lift the paddle over my shoulder.',
    love: ['ann', 'fern', 'tamsin', 'greta', 'joan', 'bettina', 'walter'],
    pictures: [{ file: 'posts/lake.jpg', width: 800, height: 600 }],
    comments: [
      {
        by: 'tamsin',
        after: 9,
        text: 'YES KAY. What’s the water like?',
        love: ['kay'],
        replies: [{ by: 'kay', after: 13, text: 'Hostile.', love: ['tamsin'] }],
      },
      {
        by: 'ann',
        after: 40,
        text: 'I got cold reading this and I’m next to the heater.',
        love: ['kay'],
      },
      {
        by: 'bea',
        after: hours(2),
        text: 'It’s beautiful. Thank you for the picture.',
        love: ['kay'],
      },
    ],
  },
  {
    key: 'nobody-warned-me-about',
    group: 'life-after-treatment',
    by: 'joan',
    ago: hours(20),
    text: 'Nobody warned me about after. During, there was a plan and there were people with clipboards. Now everybody’s gone home and I’m standing in the middle of my life holding a casserole dish that isn’t mine.',
    love: ['demo', 'vera', 'kit', 'greta', 'ann', 'kay'],
    comments: [
      {
        by: 'greta',
        after: 7,
        text: 'This exactly. For me it was harder than the middle. You’re not doing it wrong.',
        love: ['joan'],
        replies: [
          {
            by: 'joan',
            after: 16,
            text: 'I really needed someone to say that it’s a thing.',
            love: ['greta'],
          },
        ],
      },
      {
        by: 'ann',
        after: 25,
        text: 'I still have two dishes. I’ve started to believe they’re mine.',
        love: ['joan', 'june'],
      },
      {
        by: 'vera',
        after: 58,
        text: 'After every long piece there is a silence before the applause. It’s part of the music. But it’s very loud, I know.',
        love: ['joan'],
        replies: [
          {
            by: 'joan',
            after: hours(1) + 6,
            text: 'Vera. I’m going to paint that.',
            love: ['vera', 'greta', 'ann'],
          },
        ],
      },
      {
        by: 'abi',
        after: hours(2) + 10,
        text: 'Same. I missed the parking attendant. I MISSED the parking attendant.',
        love: ['joan'],
      },
    ],
  },
  {
    key: 'retirement-plus-recovery-equals',
    group: 'life-after-treatment',
    by: 'walter',
    ago: days(1) + hours(9),
    text: 'Retirement plus recovery equals bread. Exhibit A. My wife says it’s very handsome and would I mind if she used it to hold the door. @Ann, do you stock a hinge for bread?',
    mentions: ['ann'],
    love: ['ann', 'greta', 'mo', 'nell', 'june', 'demo', 'peg'],
    pictures: [{ file: 'posts/bread.jpg', width: 800, height: 600 }],
    comments: [
      {
        by: 'mo',
        after: 6,
        text: 'Walter. How long did you leave it to rise?',
        love: ['demo', 'walter', 'june'],
        replies: [
          { by: 'walter', after: 9, text: 'What do you mean, leave it.', love: ['mo'] },
          {
            by: 'mo',
            after: 11,
            text: 'I’m calling you.',
            love: ['walter', 'demo', 'june', 'ann', 'nell', 'peg', 'greta'],
          },
        ],
      },
      {
        by: 'kay',
        after: 30,
        text: 'It’d make a good anchor.',
        love: ['walter'],
        replies: [{ by: 'walter', after: 33, text: 'It HAS been an anchor.', love: ['kay'] }],
      },
    ],
  },
  {
    key: 'i-was-so-careful',
    group: 'life-after-treatment',
    by: 'fern',
    ago: days(2) + hours(12),
    text: 'I was so careful with my arm for a year that I forgot it was an arm. Today I carried a tomato plant in each hand without thinking about it and only noticed when I’d put them down.',
    love: ['ann', 'joan', 'kay', 'nell', 'greta'],
    comments: [
      {
        by: 'tamsin',
        after: 15,
        text: 'It’s the noticing afterwards!! That’s the good bit.',
        love: ['fern'],
      },
      {
        by: 'nell',
        after: 33,
        text: 'What variety?',
        love: ['fern'],
        replies: [
          {
            by: 'fern',
            after: 36,
            text: 'The ugly striped ones. They taste like July.',
            love: ['nell'],
          },
        ],
      },
    ],
  },
  {
    key: 'we-came-last-twenty',
    group: 'life-after-treatment',
    by: 'tamsin',
    ago: days(3) + hours(7),
    text: 'We came last. Twenty-two survivors in one boat, average age sixty, and a drummer who lost count because she was waving at her grandchildren. Best day of my life, and I’ve had children.',
    love: ['kay', 'greta', 'ann', 'fern', 'abi', 'walter', 'joan'],
    pictures: [{ file: 'posts/rowing.jpg', width: 800, height: 600 }],
    comments: [
      {
        by: 'kay',
        after: 8,
        text: 'Last and LOUD, I bet.',
        love: ['tamsin'],
        replies: [
          {
            by: 'tamsin',
            after: 11,
            text: 'They could hear us in Antarctica.',
            love: ['kay', 'ann'],
          },
        ],
      },
      {
        by: 'abi',
        after: 26,
        text: 'What do I have to do to get into this boat?',
        love: ['tamsin'],
        replies: [
          {
            by: 'tamsin',
            after: 31,
            text: 'Bad luck, mostly. Then just turn up.',
            love: ['abi', 'kay'],
          },
        ],
      },
    ],
  },
  {
    key: 'slept-through-the-whole',
    group: 'life-after-treatment',
    by: 'walter',
    ago: days(3) + hours(15),
    text: 'Slept through. The whole night. I woke up and checked I was still here.',
    love: ['ann', 'june', 'kay'],
    comments: [
      {
        by: 'june',
        after: 8,
        text: 'And?',
        love: ['walter'],
        replies: [
          { by: 'walter', after: 11, text: 'So far so good.', love: ['june', 'ann', 'kay'] },
        ],
      },
    ],
  },
  {
    key: 'page-one-of-the',
    group: 'life-after-treatment',
    by: 'kit',
    ago: days(4) + hours(8),
    text: 'Page one of the new comic is done. Working title: THE LEFT ONE. Plot: she leaves the band, the rest of the body has to learn the songs again.',
    love: ['joan', 'lou', 'tess', 'demo', 'mags', 'priya', 'nell', 'greta'],
    pictures: [{ file: 'posts/comic.jpg', width: 800, height: 600 }],
    comments: [
      { by: 'lou', after: 5, text: 'I’d play the soundtrack.', love: ['kit'] },
      {
        by: 'joan',
        after: 14,
        text: 'That line under the collarbone in panel three. I know that line. I have that line.',
        love: ['kit'],
        replies: [
          {
            by: 'kit',
            after: 19,
            text: 'I drew it fourteen times. I thought of you saying draw what’s there.',
            love: ['joan', 'greta'],
          },
        ],
      },
      {
        by: 'tess',
        after: 44,
        text: 'Does Sheila the wig get a cameo?',
        love: ['kit'],
        replies: [
          {
            by: 'kit',
            after: 51,
            text: 'Sheila has a FAN CLUB in chapter two.',
            love: ['tess', 'demo', 'june'],
          },
        ],
      },
    ],
  },
  {
    key: 'every-year-around-the',
    group: 'life-after-treatment',
    by: 'greta',
    ago: days(5) + hours(10),
    text: 'Every year around the date I get clumsy. I break a cup, I lose my keys, I’m short with the mailman. And every year it takes me a week to look at the calendar and go: oh. It’s you again. Nine years. This year it was the blue cup.',
    love: ['ann', 'joan', 'kay', 'fern', 'walter', 'olive', 'vera', 'sol'],
    comments: [
      {
        by: 'ann',
        after: 9,
        text: 'The body keeps its own calendar. Sorry about the blue cup.',
        love: ['greta'],
      },
      {
        by: 'sol',
        after: 23,
        text: 'For me it’s that I start cleaning. My kids know before I do.',
        love: ['greta'],
      },
      {
        by: 'joan',
        after: 40,
        text: 'Save me the pieces. I do things with broken cups.',
        love: ['greta'],
        replies: [
          { by: 'greta', after: 47, text: 'In the mail on Monday.', love: ['joan', 'ann'] },
        ],
      },
    ],
  },
  {
    key: 'first-full-week-back',
    group: 'life-after-treatment',
    by: 'olive',
    ago: days(6) + hours(4),
    text: 'First full week back on the road. 2,140 miles. The fern (plant) rode in the window, the other Fern (person) advised by message on its feelings. Slept like a stone in Nebraska.',
    love: ['ann', 'kay', 'greta', 'june', 'walter'],
    comments: [
      {
        by: 'fern',
        after: 10,
        text: 'How’s it looking? Brown tips?',
        love: ['olive'],
        replies: [
          { by: 'olive', after: 14, text: 'Me or the plant?', love: ['fern'] },
          { by: 'fern', after: 15, text: 'Either.', love: ['olive', 'ann', 'kay', 'june'] },
        ],
      },
      { by: 'zoe', after: hours(1) + 30, text: 'You drove past my bees!!', love: ['olive'] },
    ],
  },
];
