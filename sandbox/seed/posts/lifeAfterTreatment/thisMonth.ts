/*
 * Holds the middle stretch of the life-after-treatment feed as a constant array, covering ages
 * from a little over 8 days to a little over 29. Time is stored in two layers: ago places a post
 * relative to the present, and after places a comment or reply within that post's thread. Because
 * both are spans and not dates, shifting one ago value moves a whole conversation without touching
 * its inner timing. The span helpers run at import, and the result is plain nested data.
 */
import { days, hours } from '../../spans';
import type { SeedPost } from '../../types';

/**
 * Bare numbers and hours() results are added together in after, so both have to be in the same
 * unit. In the concert thread a comment at 55 gets a reply at hours(1) + 4; with hours(1) worth 60
 * that is 64, nine later. Replies carry a larger after than the comment above them, which fits
 * counting from the post and not from the parent, so moving a comment later means checking its
 * replies too. The 5k post has no comments field at all, so code reading this list must cope with
 * it being undefined, not just empty.
 */
export const lifeAfterTreatmentThisMonth: SeedPost[] = [
  {
    key: 'confession-its-been-a',
    group: 'life-after-treatment',
    by: 'abi',
    ago: days(8) + hours(3),
    text: 'Confession. It’s been a year, mine was the “good” kind, and I still can’t pass the clinic exit without holding my breath. Literally. I hold my breath from exit 204 to exit 206.',
    love: ['joan', 'lin', 'ann', 'greta', 'kay'],
    comments: [
      {
        by: 'joan',
        after: 8,
        text: 'I sing. Badly. Same stretch of feeling, other road.',
        love: ['abi'],
      },
      {
        by: 'olive',
        after: 20,
        text: 'I’ve driven every road in this country and everybody has an exit 204.',
        love: ['abi'],
        replies: [
          { by: 'abi', after: 26, text: 'Okay, Olive, wow.', love: ['olive', 'greta', 'demo'] },
        ],
      },
    ],
  },
  {
    key: 'bought-boots-good-ones',
    group: 'life-after-treatment',
    by: 'bettina',
    ago: days(9) + hours(14),
    text: 'Bought boots. Good ones, the ten year kind. Stood there at the register and noticed what I’d done.',
    love: ['fern', 'ann'],
    comments: [
      { by: 'greta', after: 19, text: 'The ten year kind. Oh, that’s lovely.', love: ['bettina'] },
      {
        by: 'ann',
        after: 33,
        text: 'I see that moment in the store sometimes. I never say anything. I give them the discount.',
        love: ['bettina'],
      },
    ],
  },
  {
    key: 'my-first-concert-since',
    group: 'life-after-treatment',
    by: 'vera',
    ago: days(10),
    text: 'My first concert since the treatment, in the small hall, for the parents of my pupils. I left out the fast piece. In the interval a father said “I didn’t know that one could leave out the fast piece”. I said, at seventy-six one can.',
    love: ['joan', 'peg', 'greta', 'lola', 'kemi', 'demo', 'ann'],
    comments: [
      { by: 'joan', after: 7, text: 'I want this on a poster in every school.', love: ['vera'] },
      { by: 'kemi', after: 30, text: 'Brava, brava, brava.', love: ['vera'] },
      {
        by: 'peg',
        after: 55,
        text: 'I’d have given a good deal to hear that.',
        love: ['vera'],
        replies: [
          {
            by: 'vera',
            after: hours(1) + 4,
            text: 'I’ll play it again on Sunday with the window open, and you must imagine the rest.',
            love: ['peg'],
          },
        ],
      },
    ],
  },
  {
    key: 'went-to-the-pool',
    group: 'life-after-treatment',
    by: 'sol',
    ago: days(12) + hours(2),
    text: 'Went to the pool. Old swimsuit, one side flat as a tortilla. I stood in the changing room for ten minutes giving myself a speech. Came out. Nobody looked. NOBODY. I was almost offended.',
    love: ['rosa', 'ann', 'joan', 'greta', 'demo'],
    comments: [
      { by: 'ann', after: 5, text: 'The nerve of them.', love: ['sol'] },
      {
        by: 'joan',
        after: 13,
        text: 'And the water?',
        love: ['sol'],
        replies: [
          {
            by: 'sol',
            after: 17,
            text: 'Cold, wet, didn’t care about my speech at all.',
            love: ['joan', 'ann', 'greta'],
          },
        ],
      },
      { by: 'kit', after: 33, text: 'High five. The left kind.', love: ['sol'] },
    ],
  },
  {
    key: 'going-flat-review-one',
    group: 'life-after-treatment',
    by: 'lou',
    ago: days(14) + hours(3),
    text: 'Going flat review, one year in. Pros: sleeping on my front. Shirts. Running for a bus. Cons: seat belts still think they know me. I miss one (1) dress. 8/10 would be flat again.',
    love: ['joan', 'june', 'kit', 'ann'],
    comments: [
      {
        by: 'kit',
        after: 6,
        text: 'Agree on shirts. Oh, the SHIRTS.',
        love: ['lou', 'joan'],
      },
      {
        by: 'tess',
        after: 28,
        text: 'Saving this for when I decide. Thank you for having an actual list.',
        love: ['lou'],
        replies: [
          {
            by: 'lou',
            after: 35,
            text: 'Any time. It’s your chest, no wrong answers. There are people here who rebuilt, people who didn’t, and we all get on like a house on fire.',
            love: ['tess', 'greta'],
          },
        ],
      },
    ],
  },
  {
    key: 'for-anyone-still-in',
    group: 'life-after-treatment',
    by: 'ann',
    ago: days(16) + hours(1),
    text: 'For anyone still in treatment who peeks in here to see if there’s an after: there is. Mine has a leaky roof and a very good dog in it.',
    love: ['demo', 'ria', 'mo', 'rosa', 'greta', 'kay'],
    comments: [
      { by: 'demo', after: 7, text: 'I’m the one who peeks.', love: ['ann'] },
      {
        by: 'ria',
        after: 15,
        text: 'Me too. Every night. Like an advent calendar.',
        love: ['ann'],
      },
      {
        by: 'mo',
        after: 42,
        text: 'WHAT’S THE DOG’S NAME?',
        love: ['ann'],
        replies: [
          {
            by: 'ann',
            after: 50,
            text: 'Bolt. I run a hardware store. Please.',
            love: ['ria', 'june', 'mo', 'demo'],
          },
        ],
      },
    ],
  },
  {
    key: '5k-slowest-of-my',
    group: 'life-after-treatment',
    by: 'abi',
    ago: days(18) + hours(12),
    text: '5k. Slowest of my life. Longest smile.',
    love: ['kay'],
  },
  {
    key: 'my-energy-came-back',
    group: 'life-after-treatment',
    by: 'bettina',
    ago: days(19),
    text: 'My energy came back like a cat. Not when I called. When I stopped calling it, and only into one room.',
    love: ['kay', 'ann', 'dot', 'walter'],
    comments: [
      {
        by: 'joan',
        after: 12,
        text: 'Which room?',
        love: ['bettina'],
        replies: [
          {
            by: 'bettina',
            after: 20,
            text: 'The barn, naturally. The laundry room is still waiting.',
            love: ['ann', 'joan', 'dot'],
          },
        ],
      },
    ],
  },
  {
    key: 'i-asked-my-tuesday',
    group: 'life-after-treatment',
    by: 'joan',
    ago: days(22) + hours(5),
    text: 'I asked my Tuesday class (adults, beginners) to draw something that was mended. One man brought his marriage. She sat for the portrait. They bickered for the whole two hours about her nose. It’s the best thing on the wall.',
    love: ['greta', 'vera', 'kit', 'mags', 'fern'],
    comments: [
      {
        by: 'vera',
        after: 13,
        text: 'How was the nose?',
        love: ['joan'],
        replies: [
          {
            by: 'joan',
            after: 18,
            text: 'Accurate. That was the problem.',
            love: ['vera', 'ann', 'june', 'greta'],
          },
        ],
      },
    ],
  },
  {
    key: 'one-year-since-diagnosis',
    group: 'life-after-treatment',
    by: 'hana',
    ago: days(25),
    text: 'One year since diagnosis. Kai and I both got our first haircut this week. His was free.',
    love: ['ria', 'tess', 'greta', 'ann', 'joan', 'demo'],
    comments: [
      { by: 'ria', after: 4, text: 'Oh my heart.', love: ['hana'] },
      { by: 'tess', after: 16, text: 'PHOTO', love: ['hana'] },
      {
        by: 'cleo',
        after: 31,
        text: 'Keep a curl of each. Same envelope.',
        love: ['hana'],
        replies: [
          {
            by: 'hana',
            after: 40,
            text: 'Cleo, I’m a puddle.',
            love: ['cleo', 'ria', 'demo', 'greta'],
          },
        ],
      },
    ],
  },
  {
    key: 'planting-potatoes-is-the',
    group: 'life-after-treatment',
    by: 'fern',
    ago: days(29) + hours(4),
    text: 'Planting potatoes is the most optimistic thing I do. You put them in the cold ground, you walk away, and you assume you’ll be around to dig them up. I put in two hundred.',
    love: ['nell', 'joan', 'ann', 'bettina'],
    comments: [
      {
        by: 'nell',
        after: 7,
        text: 'TWO HUNDRED. That’s not optimism, that’s a threat.',
        love: ['fern'],
      },
      {
        by: 'greta',
        after: 26,
        text: 'I went out and planted six. In a bucket. On a balcony. In Maine.',
        love: ['fern'],
        replies: [
          { by: 'fern', after: 33, text: 'Six is a garden.', love: ['greta', 'ann', 'nell'] },
        ],
      },
    ],
  },
];
