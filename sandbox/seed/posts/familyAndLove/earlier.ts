/*
 * Holds the older posts of the family-and-love group, each with its comments and their replies
 * nested inside it. Posts run from new to old, and comments from early to late. The ago of a post
 * counts back from the present of the seed, while after counts forward, so the two run in opposite
 * directions. Times are sums in one unit: hours(1) + 10 is ten of the bare units past an hour.
 * People appear as short names in by and love, not as member objects.
 */
import { days, hours } from '../../spans';
import type { SeedPost } from '../../types';

/**
 * The posts lie a week apart, from days(37) to days(58), with the newest a few hours off that beat
 * at days(30) + hours(4). A reply has a higher after than the comment it answers, 7 and then 12
 * under the cactus, which fits counting both from the post. An after has to stay below the ago of
 * its post, or the words would come from the future. The latest here, days(2) + 20 under a post of
 * days(51), leaves plenty of room.
 */
export const familyAndLoveEarlier: SeedPost[] = [
  {
    key: 'weve-had-the-conversation',
    group: 'family-and-love',
    by: 'priya',
    ago: days(30) + hours(4),
    text: 'We’ve had the conversation about what he’d do afterwards. It was on a Sunday, in pyjamas. He said he’d learn to keep the plants alive. I said he can’t even do it now. We bought a cactus to practise on. It’s called Sunday.',
    love: ['nell', 'kit', 'greta', 'yvonne', 'carol'],
    comments: [
      {
        by: 'nell',
        after: 7,
        text: 'How’s Sunday doing?',
        love: ['priya'],
        replies: [
          {
            by: 'priya',
            after: 12,
            text: 'Overwatered. Deeply loved.',
            love: ['greta', 'carol', 'nell', 'kit'],
          },
        ],
      },
      {
        by: 'yvonne',
        after: 31,
        text: 'We haven’t had it yet. Perhaps a cactus first.',
        love: ['priya'],
      },
    ],
  },
  {
    key: 'my-husband-touched-the',
    group: 'family-and-love',
    by: 'joan',
    ago: days(37),
    text: 'My husband touched the scar for the first time last night, with one finger, like someone testing whether paint is dry. It’s dry.',
    love: ['kit', 'greta', 'ann', 'abi'],
    comments: [
      { by: 'kit', after: 8, text: 'Joan. That sentence.', love: ['joan'] },
      { by: 'greta', after: 14, text: 'Oh, that’s lovely.', love: ['joan'] },
      {
        by: 'abi',
        after: hours(1) + 10,
        text: 'Some of us are reading this with hope, thank you.',
        love: ['joan'],
      },
    ],
  },
  {
    key: 'sent-my-husband-to',
    group: 'family-and-love',
    by: 'ria',
    ago: days(44),
    text: 'Sent my husband to buy me a soft bra and he came home with three of them, a cake and a plant, because “the lady asked what size and I panicked”.',
    love: ['june', 'rosa', 'hana', 'mo', 'demo'],
    comments: [
      {
        by: 'hana',
        after: 7,
        text: 'What did he SAY?',
        love: ['ria'],
        replies: [
          {
            by: 'ria',
            after: 10,
            text: '“Melon.”',
            love: ['hana', 'rosa', 'mo', 'demo', 'june', 'tess'],
          },
        ],
      },
      {
        by: 'june',
        after: 26,
        text: 'That man’s a keeper and should never be sent to a store again.',
        love: ['ria'],
      },
    ],
  },
  {
    key: 'my-son-lives-in',
    group: 'family-and-love',
    by: 'cleo',
    ago: days(51),
    text: 'My son lives in Atlanta and calls every night at seven to ask what I had for dinner. Some nights it’s toast. I say “salmon”. He says “mama, that’s toast”. I don’t know how he does it.',
    love: ['demo', 'tess', 'greta', 'sol'],
    comments: [
      { by: 'sol', after: 16, text: 'They can hear the crunch.', love: ['cleo'] },
      {
        by: 'ann',
        after: 29,
        text: 'Let him bring the salmon.',
        love: ['cleo'],
        replies: [
          {
            by: 'cleo',
            after: days(2) + 20,
            text: 'He brought the salmon. Six hours in a car with a salmon.',
            love: ['ann', 'sol', 'demo'],
          },
        ],
      },
    ],
  },
  {
    key: 'a-thing-i-say',
    group: 'family-and-love',
    by: 'greta',
    ago: days(58),
    text: 'A thing I say to partners and friends who ask me what to write: you can’t get it right, so you may as well send it. “Thinking of you, no reply needed” is a complete work of literature.',
    love: ['imani', 'demo', 'ann', 'june', 'hana', 'rosa'],
    comments: [
      {
        by: 'ruth',
        after: 12,
        text: 'Eight words. I bill by the hour and I approve.',
        love: ['greta'],
      },
      {
        by: 'ria',
        after: 40,
        text: '“No reply needed” made me cry more than the flowers.',
        love: ['greta'],
      },
    ],
  },
];
