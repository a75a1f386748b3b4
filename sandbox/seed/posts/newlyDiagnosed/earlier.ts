/*
 * Holds the oldest sample posts for people new to a diagnosis, from 31 days to just over 74 days
 * back. Each post carries its own author, age, likes and conversation, so it can be read without
 * looking at its neighbours. Ages are built by summing the results of days and hours with plain
 * numbers, which works only while they all share one unit. The list is an ordinary mutable array,
 * and code importing it gets the same objects, so sorting or editing it in place would be seen by
 * other importers too.
 */
import { days, hours } from '../../spans';
import type { SeedPost } from '../../types';

/**
 * Keys are the first four words of the text in lower case, joined by hyphens, with apostrophes and
 * punctuation dropped: "You’re allowed to say:" gives 'youre-allowed-to-say'. Two posts with the
 * same opening would therefore collide and need different keys. Texts use the curly apostrophe
 * because a straight one would end the single-quoted string. A late remark is fine while it stays
 * younger than its post: the answer at days(10) + hours(1) + 40 under the 31-day post is a little
 * under 21 days old. Ages rise down the list, with a wide gap between 48 days and 74 days 1 hour.
 */
export const newlyDiagnosedEarlier: SeedPost[] = [
  {
    key: 'phone-tip-from-a',
    group: 'newly-diagnosed',
    by: 'ria',
    ago: days(31),
    text: 'Phone tip from a tired mom: one friend gets the news, she tells the others. I say it once, she says it nine times. She has a group chat called “Ria news agency” and apparently a logo.',
    love: ['greta', 'demo', 'rosa'],
    comments: [
      { by: 'ann', after: 17, text: 'Hire that woman.', love: ['ria'] },
      {
        by: 'lin',
        after: days(10) + hours(1) + 40,
        text: 'Implementing immediately.',
        love: ['ria'],
      },
    ],
  },
  {
    key: 'i-got-my-call',
    group: 'newly-diagnosed',
    by: 'olive',
    ago: days(35) + hours(2),
    text: 'I got my call in a truck stop in Kentucky. Man at the next table pushed his pie over to me and never said a word. Cherry. So if you’re sitting somewhere tonight with a phone in your hand and a face like mine was: here’s a piece of pie.',
    love: ['greta', 'kay', 'june'],
    comments: [
      {
        by: 'demo',
        after: 8,
        text: 'I’m sitting on the laundry room floor and I’m taking the pie.',
        love: ['olive'],
        replies: [{ by: 'olive', after: 12, text: 'It’s warm.', love: ['demo', 'greta', 'ann'] }],
      },
      {
        by: 'greta',
        after: 30,
        text: 'Olive, I’ve thought about this post three times today.',
        love: ['olive'],
      },
    ],
  },
  {
    key: 'youre-allowed-to-say',
    group: 'newly-diagnosed',
    by: 'ruth',
    ago: days(39),
    text: 'You’re allowed to say: “Please say that again in words of one syllable.” I’ve been paid to understand complicated sentences for thirty years and I said it at every single appointment.',
    love: ['lin', 'demo', 'noor'],
    comments: [
      {
        by: 'dev',
        after: 19,
        text: 'I tell twelve year olds daily that this is what smart people do. Took me months to do it myself.',
        love: ['ruth'],
      },
    ],
  },
  {
    key: 'to-everybody-who-found',
    group: 'newly-diagnosed',
    by: 'greta',
    ago: days(42),
    text: 'To everybody who found us this week. I wrote my first post here at 4 a.m. It said “hello, is anyone awake”. Eleven people were. That’s really all this is. Eleven people awake. Say hello when you like, or just read. Both count.',
    love: ['imani', 'demo', 'june', 'ann', 'lin', 'kay', 'hana', 'rosa'],
    comments: [
      {
        by: 'lou',
        after: 6,
        text: 'Can confirm. Was one of the eleven. Still awake.',
        love: ['greta'],
      },
      { by: 'hana', after: 31, text: 'Feeding the baby, so: also awake.', love: ['greta'] },
      {
        by: 'peg',
        after: hours(4) + 50,
        text: 'It was a perfectly reasonable nine in the morning in Cork and I was delighted with the company.',
        love: ['greta', 'lou'],
      },
    ],
  },
  {
    key: 'my-advice-is-not',
    group: 'newly-diagnosed',
    by: 'sol',
    ago: days(48),
    text: 'My advice is not medical. It is: eat before the appointment, unless they’ve told you not to. I’ve been brave on an empty stomach and I’ve been brave after a burrito, and it’s not close.',
    love: ['greta', 'rosa'],
    comments: [
      { by: 'trudy', after: 15, text: 'Amen.', love: ['sol', 'demo'] },
      {
        by: 'mo',
        after: 29,
        text: 'The burrito theory of courage. I’d like it on an apron.',
        love: ['sol'],
      },
    ],
  },
  {
    key: 'this-is-my-first',
    group: 'newly-diagnosed',
    by: 'bea',
    ago: days(74) + hours(1),
    text: 'This is my first post. It’s the smallest kind, they say, but there will still be an operation and then some weeks of driving to the city every day. I’ve told my husband and my sister. At church they think I have a bad back. I don’t like to lie but I like it better than the casseroles.',
    love: ['greta', 'ann', 'june', 'carol', 'vera', 'peg', 'dot'],
    comments: [
      {
        by: 'june',
        after: 8,
        text: 'Welcome Bea. You may change your mind on the casseroles. Give it a week and hint.',
        love: ['bea', 'greta'],
      },
      {
        by: 'trudy',
        after: 31,
        text: 'Speaking as a maker of casseroles: we can take no for an answer. We’ll just leave it on the step.',
        love: ['bea', 'june'],
        replies: [
          {
            by: 'bea',
            after: 45,
            text: 'That’s what I’m afraid of.',
            love: ['june', 'trudy'],
          },
        ],
      },
      {
        by: 'greta',
        after: hours(1),
        text: 'A bad back is a perfectly good umbrella to stand under until you’re ready. Nobody’s owed your news.',
        love: ['bea'],
      },
      {
        by: 'carol',
        after: hours(2) + 10,
        text: 'What do you quilt? Asking for a friend who is me.',
        love: ['bea'],
        replies: [
          {
            by: 'bea',
            after: hours(2) + 21,
            text: 'Mostly stars. Always a star somewhere.',
            love: ['carol'],
          },
        ],
      },
    ],
  },
];
