/*
 * Supplies the older part of the treatment-days group as a static array of posts, with comments
 * and replies nested inside the post they belong to. Nothing runs here except the days and hours
 * calls, which turn readable spans into plain numbers once, when the module loads. The entries run
 * from youngest to oldest, starting at 30 days 12 hours and ending at 395 days. Every time is
 * relative: a post gives its age in ago, and a comment or reply gives an after offset, so no
 * calendar date is stored and weekday words in the texts are tied to no real day.
 */
import { days, hours } from '../../spans';
import type { SeedPost } from '../../types';

/**
 * Keep after smaller than the ago of its post, or the comment would fall in the future. The
 * tightest case is radiation-day-15-of: posted 395 days ago with a comment at 389 days 5 hours,
 * which leaves that comment 5 days 19 hours old. In first-one-done-it, 56 days minus 45 days 20
 * hours gives 10 days 4 hours. Lowering either ago means lowering the late offset too. The texts
 * also depend on order: the "Round two of six" comment sits under a 45 day old post, after the
 * same member's "First one done" at 56 days. Pinning does not move an entry: the pinned post stays
 * fourth, by age.
 */
export const treatmentDaysEarlier: SeedPost[] = [
  {
    key: 'found-a-song-from',
    group: 'treatment-days',
    by: 'cleo',
    ago: days(30) + hours(12),
    text: 'Found a song from 1989 that lasts exactly as long as the worst part of the needle. I won’t say which. There’s a saxophone.',
    love: ['sol', 'ann'],
    comments: [{ by: 'lou', after: 8, text: 'I know which one. I KNOW.', love: ['cleo'] }],
  },
  {
    key: 'for-anyone-who-has',
    group: 'treatment-days',
    by: 'hana',
    ago: days(33),
    text: 'For anyone who has to do this while pregnant or just after: I know it feels like you’re the only one. There are five of us here that I know of. Write to me. Any hour. I’m definitely awake.',
    love: ['tess', 'ria', 'demo'],
    comments: [
      {
        by: 'greta',
        after: 18,
        text: 'Thank you, Hana. I’ve pointed two people your way.',
        love: ['hana'],
      },
      { by: 'ria', after: 32, text: 'You’re a lighthouse with a burp cloth.', love: ['hana'] },
    ],
  },
  {
    key: 'my-fianc-s-mother',
    group: 'treatment-days',
    by: 'noor',
    ago: days(37),
    text: 'My fiancé’s mother brings a pot of lentil soup every treatment Friday and stays exactly nine minutes. Today I asked her to stay for ten. She took off her coat.',
    love: ['demo', 'tess', 'mo', 'sol'],
    comments: [
      { by: 'sol', after: 10, text: 'She took off her COAT. Marry him faster.', love: ['noor'] },
      { by: 'demo', after: 27, text: 'Some people say everything with a pot.', love: ['noor'] },
    ],
  },
  {
    key: 'nobody-gives-you-a',
    group: 'treatment-days',
    by: 'greta',
    ago: days(45),
    text: 'Nobody gives you a medal for the middle. The start has flowers and the end has a bell. If you’re in the middle today, on a dull Wednesday, with a dull taste in your mouth: this is your flower. 🌼',
    love: ['june', 'demo', 'mo', 'hana', 'ria', 'cleo', 'lou'],
    pinned: 'regular',
    comments: [
      {
        by: 'mo',
        after: 8,
        text: 'Round two of six. Taking it. Putting it in a glass.',
        love: ['greta'],
      },
      {
        by: 'ria',
        after: 17,
        text: 'I didn’t know I needed that till my chin wobbled.',
        love: ['greta'],
      },
      {
        by: 'dev',
        after: hours(1) + 10,
        text: 'Day of all dull days. Thank you, Greta.',
        love: ['greta'],
      },
    ],
  },
  {
    key: 'they-gave-me-a',
    group: 'treatment-days',
    by: 'lola',
    ago: days(50),
    text: 'They gave me a leaflet with exercises for “the older patient”. The woman in the drawings is at most sixty and wearing a leotard. I’ve written to them. In pen.',
    love: ['ann', 'june', 'demo', 'peg'],
    comments: [
      {
        by: 'peg',
        after: 11,
        text: 'Did they reply?',
        love: ['lola'],
        replies: [
          {
            by: 'lola',
            after: days(6) + hours(1),
            text: 'They’ve asked me to pose for the new one.',
            love: ['nell', 'peg', 'june', 'demo', 'mags'],
          },
        ],
      },
    ],
  },
  {
    key: 'first-one-done-it',
    group: 'treatment-days',
    by: 'mo',
    ago: days(56),
    text: 'First one done. It was long, boring, and the tea was terrible. I’d been so afraid of it that boring felt like a present.',
    love: ['demo', 'ria', 'june'],
    comments: [
      { by: 'demo', after: 13, text: 'Boring is the dream.', love: ['mo'] },
      {
        by: 'kemi',
        after: days(45) + hours(20),
        text: 'I keep coming back to read this one.',
        love: ['mo'],
      },
    ],
  },
  {
    key: 'radiation-day-15-of',
    group: 'treatment-days',
    by: 'ruth',
    ago: days(395),
    text: 'Radiation, day 15 of 20. The technician and I have now discussed every season of every baking program. If she’s ever called as a witness, she’ll say I lay very still and had strong views on custard.',
    love: ['ann', 'mo', 'demo', 'lin'],
    comments: [
      { by: 'june', after: 9, text: 'Custard is worth having views on.', love: ['ruth'] },
      {
        by: 'bea',
        after: days(389) + hours(5),
        text: 'I read back to find this before mine started. It helped. Thank you.',
        love: ['ruth'],
      },
    ],
  },
];
