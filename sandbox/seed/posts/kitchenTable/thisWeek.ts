/*
 * Provides the newest kitchen table posts, from 25 minutes old to 6 days and 10 hours old, newest
 * first. Bare numbers are added directly to the results of `hours` and `days`, so they must be in
 * the same unit those helpers return; the offsets read as minutes. Each thread hangs off its
 * post's `ago`, so altering that one value moves the whole conversation in time. Replies sit in
 * one flat list under their comment, even when two people go back and forth, and none of them
 * holds replies of its own.
 */
import { days, hours } from '../../spans';
import type { SeedPost } from '../../types';

/**
 * Young posts leave little room for comments. `gravy-has-a-new` is 25 minutes old and its last
 * comment comes at 16, so it's 9 minutes old; an `after` of 30 would fall in the future. In
 * `the-rains-coming-in`, 52 is followed by `hours(1) + 10`, or 70, which keeps the thread in
 * order. Each `key` is the post's first four words in lower case without punctuation, but it's a
 * literal, so rewording the text doesn't update it. Picture `width` and `height` are literals too,
 * and swapping in an image of another size means editing them by hand.
 */
export const kitchenTableThisWeek: SeedPost[] = [
  {
    key: 'gravy-has-a-new',
    group: 'kitchen-table',
    by: 'june',
    ago: 25,
    text: 'Gravy has a new word. I don’t know where he got it. I’ve narrowed it down to the plumber, the radio and me. Grandson’s christening is on Sunday and Gravy’s invited.',
    love: ['walter', 'trudy', 'nell', 'demo', 'mo', 'peg', 'ann', 'lola', 'kay'],
    pictures: [{ file: 'posts/parrot.jpg', width: 800, height: 600 }],
    comments: [
      {
        by: 'peg',
        after: 3,
        text: 'Is it a long word?',
        love: ['june'],
        replies: [
          {
            by: 'june',
            after: 5,
            text: 'It’s short. And he’s so clear, Peg. He’s never been this clear.',
            love: ['peg', 'demo', 'mags'],
          },
        ],
      },
      {
        by: 'tess',
        after: 9,
        text: 'Parrots drop words that get no reaction! Just don’t laugh!',
        love: ['demo', 'june'],
        replies: [
          {
            by: 'june',
            after: 11,
            text: 'Tess, sweetheart. It’s too late.',
            love: ['tess', 'demo', 'peg', 'ann', 'kay'],
          },
        ],
      },
      {
        by: 'mags',
        after: 16,
        text: 'If it’s the one I’m thinking of he should come to Glasgow, he’d pass for local.',
        love: ['june', 'nell'],
      },
    ],
  },
  {
    key: 'the-rains-coming-in',
    group: 'kitchen-table',
    by: 'peg',
    ago: hours(3) + 50,
    text: 'The rain’s coming in sideways and I’ve made a brack. If any of you were nearer you’d be sitting here now and I’d be telling you to mind the cat.',
    love: ['june', 'vera', 'demo', 'lola', 'ann'],
    comments: [
      { by: 'vera', after: 12, text: 'I’m minding the cat in spirit.', love: ['peg'] },
      {
        by: 'demo',
        after: 25,
        text: 'What’s a brack?',
        love: ['peg'],
        replies: [
          {
            by: 'peg',
            after: 31,
            text: 'A fruit loaf that has been thinking about tea overnight.',
            love: ['demo', 'june'],
          },
          {
            by: 'demo',
            after: 34,
            text: 'I’ve never wanted anything so much in my life.',
            love: ['peg', 'mo'],
          },
        ],
      },
      {
        by: 'mo',
        after: 52,
        text: 'Recipe, Peg. Please. From one professional to another.',
        love: ['peg'],
        replies: [
          {
            by: 'peg',
            after: hours(1) + 10,
            text: 'Cold tea, fruit, sleep on it. An egg, flour, sugar, don’t fuss. An hour. Butter like a mason.',
            love: ['mo', 'trudy', 'demo', 'bea'],
          },
        ],
      },
    ],
  },
  {
    key: 'keith-update-he-has',
    group: 'kitchen-table',
    by: 'nell',
    ago: hours(9) + 30,
    text: 'KEITH UPDATE. He has entered the village show. Category: “longest”. I’ve entered “any other vegetable”. There’s a rumour he’s been talking to his marrow at night.',
    love: ['carol', 'dot', 'ann', 'demo', 'fern', 'june', 'mags'],
    comments: [
      {
        by: 'fern',
        after: 6,
        text: 'What does he say to it?',
        love: ['nell'],
        replies: [
          {
            by: 'nell',
            after: 10,
            text: 'My mate Sandra on plot 9 swears it was “come on, champ”.',
            love: ['fern', 'june', 'demo', 'carol'],
          },
        ],
      },
      { by: 'mags', after: 14, text: 'I need this on the telly.', love: ['nell'] },
      {
        by: 'dot',
        after: 55,
        text: 'I talk to mine. They’re cows though.',
        love: ['carol', 'nell'],
      },
    ],
  },
  {
    key: 'explain-your-day-as',
    group: 'kitchen-table',
    by: 'kit',
    ago: hours(17),
    text: 'Explain your day as a film title. Mine: “The Woman Who Sat Down”.',
    love: ['joan', 'lou', 'tess', 'demo', 'june'],
    comments: [
      {
        by: 'lin',
        after: 4,
        text: '“Forty Unread”. There will be sequels.',
        love: ['kit', 'demo'],
      },
      {
        by: 'walter',
        after: 9,
        text: '“Bread: Resurrection”.',
        love: ['kit', 'ann', 'mo', 'june'],
      },
      { by: 'ria', after: 13, text: '“Glitter: The Reckoning”.', love: ['kit', 'demo', 'rosa'] },
      { by: 'dot', after: 31, text: '“Cows”.', love: ['kit', 'nell'] },
      {
        by: 'peg',
        after: 44,
        text: '“The Trampoline Has Left”. It has, too. The wind took it at noon.',
        love: ['kit', 'lola', 'june', 'demo'],
      },
    ],
  },
  {
    key: 'finished-one-its-small',
    group: 'kitchen-table',
    by: 'bea',
    ago: days(1) + hours(6),
    text: 'Finished one. It’s small, for a chair. There’s one patch upside down on purpose, my grandmother did that, so it wouldn’t be perfect and nobody would be afraid to sit on it.',
    love: ['carol', 'greta', 'joan', 'june', 'ann', 'demo', 'trudy', 'vera', 'kay', 'fern'],
    pictures: [{ file: 'posts/quilt.jpg', width: 800, height: 600 }],
    comments: [
      {
        by: 'carol',
        after: 5,
        text: 'That’s the best reason for anything I’ve ever heard.',
        love: ['bea'],
      },
      {
        by: 'joan',
        after: 11,
        text: 'The green next to that red. Bea. You’ve got an EYE.',
        love: ['bea'],
        replies: [
          {
            by: 'bea',
            after: 22,
            text: 'Thank you. I’ve never shown one to strangers.',
            love: ['joan'],
          },
          { by: 'joan', after: 25, text: 'You still haven’t.', love: ['bea', 'demo', 'greta'] },
        ],
      },
      {
        by: 'greta',
        after: 39,
        text: '(I can’t add anything to that, Joan.)',
        love: ['bea', 'joan'],
      },
    ],
  },
  {
    key: 'test-version-of-the',
    group: 'kitchen-table',
    by: 'mo',
    ago: days(1) + hours(15),
    text: 'Test version of the wedding cake for @Noor. I couldn’t taste it, so the kids did. Verdict: “too much cake” (the four year old next door), “not enough cake” (mine).',
    mentions: ['noor'],
    love: ['noor', 'demo', 'ria', 'june', 'trudy', 'ann', 'rosa', 'cleo'],
    pictures: [{ file: 'posts/cake.jpg', width: 800, height: 600 }],
    comments: [
      {
        by: 'noor',
        after: 6,
        text: 'I’M SCREAMING. The little BRIDGE.',
        love: ['mo', 'demo'],
        replies: [
          {
            by: 'mo',
            after: 9,
            text: 'It holds up a whole layer. I asked an engineer.',
            love: ['noor', 'demo'],
          },
          {
            by: 'noor',
            after: 12,
            text: 'The engineer has concerns about the marzipan and no further questions.',
            love: ['mo', 'ria', 'june', 'demo'],
          },
        ],
      },
      {
        by: 'trudy',
        after: 30,
        text: 'You two have never even met, have you.',
        love: ['mo'],
        replies: [
          {
            by: 'noor',
            after: 41,
            text: 'Not yet. She’s on the guest list.',
            love: ['trudy', 'mo', 'greta', 'june', 'ann'],
          },
        ],
      },
    ],
  },
  {
    key: 'the-goats-got-into',
    group: 'kitchen-table',
    by: 'fern',
    ago: days(2) + hours(6),
    text: 'The goats got into the office. They’ve eaten an invoice, half a calendar and a pamphlet called “Eating Well During Treatment”.',
    love: ['demo', 'bettina', 'olive', 'dot', 'tess', 'june'],
    pictures: [{ file: 'posts/goats.jpg', width: 800, height: 600 }],
    comments: [
      {
        by: 'tess',
        after: 5,
        text: 'Technically they’re now the best informed goats in Oregon.',
        love: ['dot', 'fern'],
      },
      {
        by: 'ruth',
        after: 12,
        text: 'Which half of the calendar? If it’s the half with the dentist, leave it.',
        love: ['fern', 'june', 'demo'],
      },
      { by: 'dot', after: 33, text: 'Never trust a goat with paper.', love: ['fern'] },
    ],
  },
  {
    key: 'hes-supposed-to-be',
    group: 'kitchen-table',
    by: 'demo',
    ago: days(2) + hours(22),
    text: 'He’s supposed to be my emotional support. He’s been asleep on my foot since lunch and I can’t feel it and I’m not moving.',
    love: ['ria', 'ann', 'june', 'olive', 'rosa', 'mo', 'kit', 'lola'],
    pictures: [{ file: 'posts/dog.jpg', width: 800, height: 600 }],
    comments: [
      { by: 'ann', after: 4, text: 'Bolt says hello and also zzz.', love: ['demo'] },
      {
        by: 'olive',
        after: 13,
        text: 'What’s his name?',
        love: ['demo'],
        replies: [
          {
            by: 'demo',
            after: 17,
            text: 'Atlas. I teach geography. We’re all very predictable people.',
            love: ['kay', 'olive', 'ann', 'june'],
          },
        ],
      },
      { by: 'tess', after: 28, text: 'Excellent foot technique. Textbook.', love: ['demo'] },
    ],
  },
  {
    key: 'seven-letters-does-not',
    group: 'kitchen-table',
    by: 'lola',
    ago: days(3) + hours(12),
    text: 'Seven letters, “does not give up”. I had LOLA’S HIP. Doesn’t fit.',
    love: ['vera', 'demo', 'june', 'peg', 'ruth'],
    comments: [
      { by: 'ruth', after: 4, text: 'TOENAIL?', love: ['lola'] },
      {
        by: 'ines',
        after: 9,
        text: 'Sticker? No. PERSIST?',
        love: ['lola'],
        replies: [
          { by: 'lola', after: 13, text: 'That’s a verb doing a noun’s job.', love: ['ines'] },
        ],
      },
      {
        by: 'peg',
        after: 21,
        text: 'LIMPETS?',
        love: ['lola'],
        replies: [
          {
            by: 'lola',
            after: 25,
            text: 'Peg, it’s LIMPETS. Marry me.',
            love: ['vera', 'demo', 'peg', 'june', 'ruth'],
          },
        ],
      },
    ],
  },
  {
    key: 'opened-the-hives-found',
    group: 'kitchen-table',
    by: 'zoe',
    ago: days(4) + hours(16),
    text: 'Opened the hives. Found both queens. They’re called Beyond and Say, because my girlfriend named them and I wasn’t consulted. Everyone’s fat and furious. I came away with one sting and forty minutes of not thinking about anything at all.',
    love: ['dot', 'nell', 'lin', 'fern', 'demo', 'june', 'kay'],
    pictures: [{ file: 'posts/bees.jpg', width: 800, height: 600 }],
    comments: [
      { by: 'lin', after: 5, text: 'Forty minutes! That’s the record!', love: ['zoe'] },
      { by: 'nell', after: 18, text: 'Can you send one to Keith.', love: ['zoe'] },
      { by: 'bettina', after: 27, text: 'Good animals.', love: ['zoe'] },
    ],
  },
  {
    key: 'the-hotdish-question-settled',
    group: 'kitchen-table',
    by: 'trudy',
    ago: days(5) + hours(6),
    text: 'The hotdish question, settled for once and all: potatoes on TOP. If your potatoes are underneath that’s a casserole and you’re in Wisconsin.',
    love: ['bea', 'carol', 'demo', 'ann', 'mo', 'sol', 'june'],
    comments: [
      {
        by: 'demo',
        after: 3,
        text: 'I’m in Wisconsin. I’m right here.',
        love: ['trudy', 'mo', 'june'],
        replies: [
          {
            by: 'trudy',
            after: 6,
            text: 'And we love you anyway.',
            love: ['ann', 'demo', 'june'],
          },
        ],
      },
      {
        by: 'mo',
        after: 12,
        text: 'What if they’re mashed?',
        love: ['trudy'],
        replies: [
          {
            by: 'trudy',
            after: 17,
            text: 'Monique, I will turn this car around.',
            love: ['mo', 'sol', 'demo'],
          },
        ],
      },
    ],
  },
  {
    key: 'the-tuner-came-today',
    group: 'kitchen-table',
    by: 'vera',
    ago: days(6) + hours(10),
    text: 'The tuner came today. He’s known my piano for thirty years. He played one chord, looked at me, and said, “You two have been through something.” I gave him the good biscuits.',
    love: ['joan', 'peg', 'lola', 'demo', 'carol'],
    pictures: [{ file: 'posts/piano.jpg', width: 800, height: 600 }],
    comments: [
      { by: 'peg', after: 7, text: 'I’m sitting here with my hand on my chest.', love: ['vera'] },
      {
        by: 'lou',
        after: 15,
        text: 'Can I say this on the radio?',
        love: ['vera'],
        replies: [
          {
            by: 'vera',
            after: 28,
            text: 'You may. He’s called Mr. Novak. He’ll be mortified.',
            love: ['lou', 'joan'],
          },
        ],
      },
    ],
  },
];
