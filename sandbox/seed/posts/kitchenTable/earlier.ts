/*
 * Holds the oldest kitchen table posts, from just over 30 days back to just over 70, as plain
 * nested data: a post carries comments, and a comment may carry replies. The only calls are to
 * `days` and `hours`, run once at load, so each age is a span counted back from a reference moment
 * and not a fixed date. People appear as short handles in `by` and `love`, and renaming one means
 * changing it everywhere it's used. Nothing here enforces the 30 day floor, so a post given a
 * smaller `ago` belongs in a newer band's file.
 */
import { days, hours } from '../../spans';
import type { SeedPost } from '../../types';

/**
 * Both comments and replies count `after` from the post, not from the comment they answer. In
 * `one-of-the-old` the question comes at 11 days, 2 hours and 40 minutes, and its reply at 11
 * days, 3 hours and 30 minutes, so the reply follows 50 minutes later. Against the post's age of
 * 33 days and 7 hours, that reply is 22 days, 3 hours and 30 minutes old. Writing just 50 there
 * would put the answer before its question. `article` and `pinned` are set on single posts, and
 * the article value is a slug that must match its target exactly.
 */
export const kitchenTableEarlier: SeedPost[] = [
  {
    key: 'a-six-year-old',
    group: 'kitchen-table',
    by: 'joan',
    ago: days(30) + hours(6),
    text: 'A six year old in my Saturday class asked what my favorite color is. I said it depends on what it’s next to. She thought about it and said “mine’s green and it doesn’t care”.',
    love: ['vera', 'greta', 'kit', 'demo', 'bea'],
    comments: [
      { by: 'bea', after: 9, text: 'I’m with her.', love: ['joan', 'demo'] },
      { by: 'greta', after: 14, text: 'A philosopher in an apron.', love: ['joan'] },
    ],
  },
  {
    key: 'one-of-the-old',
    group: 'kitchen-table',
    by: 'bettina',
    ago: days(33) + hours(7),
    text: 'One of the old cows has decided she lives on the porch now. We’ve discussed it. She lives on the porch now.',
    love: ['dot', 'fern', 'kay', 'ann'],
    comments: [
      {
        by: 'dot',
        after: 12,
        text: 'Never argue with a cow about real estate.',
        love: ['bettina'],
      },
      {
        by: 'lin',
        after: days(11) + hours(2) + 40,
        text: 'Is she paying?',
        love: ['bettina'],
        replies: [
          {
            by: 'bettina',
            after: days(11) + hours(3) + 30,
            text: 'In kind.',
            love: ['lin', 'dot', 'ann', 'fern', 'demo'],
          },
        ],
      },
    ],
  },
  {
    key: 'whoever-wrote-this-knows',
    group: 'kitchen-table',
    by: 'demo',
    ago: days(36) + hours(6),
    text: 'Whoever wrote this knows my kitchen. Also I’ve now eaten number three, four times, straight from the fridge, in a coat.',
    love: ['mo', 'trudy', 'ann', 'nell'],
    article: 'soup-for-people-who-dont-feel-like-soup',
    comments: [
      { by: 'trudy', after: 8, text: 'The coat is part of it.', love: ['demo'] },
      { by: 'peg', after: 22, text: 'Soup in a coat is a proud tradition.', love: ['demo'] },
    ],
  },
  {
    key: 'sheenas-got-us-both',
    group: 'kitchen-table',
    by: 'mags',
    ago: days(39) + hours(5),
    text: 'Sheena’s got us both into aqua aerobics. The average age is 78. We can’t keep up. A woman called Netta lapped me, sideways, eating a mint.',
    love: ['carol', 'nell', 'priya', 'june', 'ruth'],
    comments: [
      { by: 'nell', after: 5, text: 'NETTA', love: ['mags'] },
      { by: 'lola', after: 18, text: 'That’s how it’s done.', love: ['mags', 'june', 'peg'] },
    ],
  },
  {
    key: 'whats-everyone-reading-i',
    group: 'kitchen-table',
    by: 'abi',
    ago: days(43) + hours(5),
    text: 'What’s everyone reading? I need something where nobody’s ill, nobody dies, and there’s a house.',
    love: ['kay', 'greta', 'ann'],
    comments: [
      {
        by: 'priya',
        after: 3,
        text: 'I’ve been training for this question my entire life. Give me your preferred decade, level of kissing, and whether you need a dog.',
        love: ['abi', 'demo'],
        replies: [
          {
            by: 'abi',
            after: 8,
            text: 'Any, medium, yes. @PriyaReads I love you.',
            mentions: ['priya'],
            love: ['ruth', 'priya', 'demo', 'kit'],
          },
          {
            by: 'priya',
            after: 12,
            text: 'I have eleven for you. Sitting down to write the list.',
            love: ['abi', 'ruth', 'demo'],
          },
        ],
      },
      {
        by: 'ruth',
        after: 20,
        text: 'Want that list. High on the kissing. Don’t tell anyone.',
        love: ['abi'],
      },
    ],
  },
  {
    key: 'caller-tonight-2-a',
    group: 'kitchen-table',
    by: 'lou',
    ago: days(47) + hours(6),
    text: 'Caller tonight, 2 a.m., didn’t want a song. He wanted to read out his grocery list because “it’s a good one”. It was. It ended with “candles, just in case”. We played nothing for a bit.',
    love: ['peg', 'hana', 'kit', 'lola'],
    comments: [
      { by: 'peg', after: 8, text: 'I’d have stayed up for that.', love: ['lou'] },
      { by: 'demo', after: 18, text: 'Candles, just in case.', love: ['lou'] },
    ],
  },
  {
    key: 'a-penguin-walked-up',
    group: 'kitchen-table',
    by: 'tamsin',
    ago: days(50) + hours(8),
    text: 'A penguin walked up the boat ramp this morning, looked at our crew doing their stretches, and walked back down. We’ve had harsher reviews.',
    love: ['ann', 'kay', 'walter'],
    comments: [
      {
        by: 'kay',
        after: 4,
        text: 'From whom?',
        love: ['tamsin'],
        replies: [{ by: 'tamsin', after: 9, text: 'Our coach.', love: ['kay', 'ann', 'june'] }],
      },
    ],
  },
  {
    key: 'made-my-grandmothers-red',
    group: 'kitchen-table',
    by: 'sol',
    ago: days(54) + hours(6),
    text: 'Made my grandmother’s red sauce. It takes four hours and she never wrote it down, she just said “until it’s right”. Today, it was right. I called my mother and we both didn’t say anything for a while.',
    love: ['rosa', 'demo', 'june', 'mo'],
    comments: [
      { by: 'mo', after: 7, text: 'Until it’s right. The only recipe there is.', love: ['sol'] },
      { by: 'joan', after: 21, text: 'Also true of paint.', love: ['sol'] },
    ],
  },
  {
    key: 'friday-question-whats-on',
    group: 'kitchen-table',
    by: 'greta',
    ago: days(59) + hours(5),
    text: 'Friday question. What’s on your kitchen table right now, no tidying? Mine: one glove, a lemon, tax papers, a very small anchor.',
    love: ['ann', 'demo', 'june', 'walter', 'bea'],
    pinned: 'regular',
    comments: [
      { by: 'walter', after: 4, text: 'What’s the anchor off?', love: ['greta'] },
      {
        by: 'june',
        after: 9,
        text: 'A parrot. On my pills. Move, Gravy.',
        love: ['greta', 'demo'],
      },
      {
        by: 'ria',
        after: 13,
        text: 'Glitter. I don’t want to talk about it.',
        love: ['greta', 'demo', 'rosa', 'hana'],
      },
      { by: 'ann', after: 22, text: 'A box of doorknobs.', love: ['greta'] },
      {
        by: 'peg',
        after: 47,
        text: 'The good cups. I was expecting nobody and thought they’d do for that.',
        love: ['greta', 'june'],
      },
    ],
  },
  {
    key: 'nurserys-open-again-after',
    group: 'kitchen-table',
    by: 'fern',
    ago: days(65) + hours(4),
    text: 'Nursery’s open again after the flood in greenhouse two. Free to anybody here passing through Eugene: one tomato plant and one piece of bad advice.',
    love: ['nell', 'ann', 'olive'],
    comments: [
      {
        by: 'olive',
        after: 8,
        text: 'I’m passing through on the ninth with eighteen wheels.',
        love: ['fern'],
        replies: [
          {
            by: 'fern',
            after: 12,
            text: 'Park on the goats.',
            love: ['greta', 'olive', 'ann'],
          },
        ],
      },
    ],
  },
  {
    key: 'my-neighbor-shoveled-my',
    group: 'kitchen-table',
    by: 'trudy',
    ago: days(70) + hours(3),
    text: 'My neighbor shoveled my walk before I woke up and then denied it. There’s only one set of footprints, Harold.',
    love: ['bea', 'mo', 'june', 'demo'],
    comments: [
      { by: 'bea', after: 9, text: 'Harold’s a good man.', love: ['trudy'] },
      { by: 'walter', after: 14, text: 'Never confess, Harold.', love: ['trudy'] },
    ],
  },
];
