/*
 * Supplies the freshest sample posts of the same group, from 50 units old to 5 days 3 hours, as
 * plain nested data with no logic beyond adding up time spans. People appear only as short keys in
 * by, love and mentions, so a misspelt key would point at nobody or at the wrong person. Posts
 * lean on one another: a calf gets its name in one thread and a later post jokes about that name,
 * so ages cannot be shuffled freely. Nothing here reads a clock; the offsets mean something only
 * once a reader subtracts them from a chosen now.
 */
import { days, hours } from '../../spans';
import type { SeedPost } from '../../types';

/**
 * The youngest post sets the tightest limit: with ago at 50, its last reply at 34 is 16 units old,
 * and any after above 50 would be in the future. The calf is named 20 units into the post aged
 * days(3), well before the days(1) + hours(15) post that plays on the name. Where a text holds an
 * @ name, mentions carries that person's key, so change both together. Nobody appears in the love
 * list of their own post or remark, and no list repeats a key. The \n escapes in the ranked list
 * are real line breaks within one string.
 */
export const livingWithStageIvThisWeek: SeedPost[] = [
  {
    key: 'scan-says-stable-allotment',
    group: 'living-with-stage-iv',
    by: 'nell',
    ago: 50,
    text: 'Scan says: stable. Allotment says: courgettes. I’ve left four on Keith’s shed with a note reading “from a stable woman”.',
    love: ['priya', 'mags', 'carol', 'dot', 'june', 'demo', 'lola', 'yvonne'],
    pictures: [{ file: 'posts/courgettes.jpg', width: 800, height: 600 }],
    comments: [
      {
        by: 'mags',
        after: 3,
        text: 'YA BEAUTY. The scan and the note.',
        love: ['carol', 'nell', 'priya'],
      },
      {
        by: 'priya',
        after: 7,
        text: 'Stable is my favourite word in any language. Reading it out to the whole library. Quietly.',
        love: ['nell'],
      },
      {
        by: 'carol',
        after: 15,
        text: 'Crying into a hat. Somebody will get a hat with a lucky tear in it.',
        love: ['nell'],
      },
      {
        by: 'yvonne',
        after: 22,
        text: 'I’m so glad for you, Nell. Does it get easier, the waiting?',
        love: ['nell'],
        replies: [
          {
            by: 'nell',
            after: 29,
            text: 'Honestly, love? No. But you get better at having your tea while you do it.',
            love: ['yvonne', 'priya', 'greta', 'mags'],
          },
        ],
      },
      {
        by: 'dot',
        after: 31,
        text: 'Good. Now what’s wrong with Keith.',
        love: ['nell'],
        replies: [
          {
            by: 'nell',
            after: 34,
            text: 'How long have you got?',
            love: ['dot', 'mags', 'demo', 'june'],
          },
        ],
      },
    ],
  },
  {
    key: 'gilles-and-i-drove',
    group: 'living-with-stage-iv',
    by: 'yvonne',
    ago: hours(6),
    text: 'Gilles and I drove out to the cove today. Neither of us said the word once. We looked at a seal for an hour. It looked at us. I think we all felt better.',
    love: ['nell', 'carol', 'priya', 'mags', 'greta', 'dot', 'june'],
    comments: [
      {
        by: 'carol',
        after: 10,
        text: 'A day without the word is a whole holiday.',
        love: ['yvonne'],
      },
      {
        by: 'nell',
        after: 18,
        text: 'What was the seal’s prognosis?',
        love: ['yvonne'],
        replies: [
          {
            by: 'yvonne',
            after: 27,
            text: 'Fat and well.',
            love: ['dot', 'nell', 'carol', 'priya', 'mags'],
          },
        ],
      },
    ],
  },
  {
    key: 'things-people-say-when',
    group: 'living-with-stage-iv',
    by: 'priya',
    ago: hours(14),
    text: 'Things people say when they hear stage IV, ranked:\n3. “But you look so well!”\n2. “My aunt…”\n1. Nothing, just a hand on my arm, and then “do you still have the new thriller or is it out?”\nNumber one is the winner by several miles. It was out. I got him a copy.',
    love: ['nell', 'mags', 'lou', 'carol', 'dot', 'yvonne', 'tess'],
    comments: [
      {
        by: 'mags',
        after: 5,
        text: '4. “You’re so brave.” I’m no brave, I’m in the queue for a sandwich.',
        love: ['priya', 'nell'],
      },
      {
        by: 'nell',
        after: 9,
        text: 'I’m having that embroidered.',
        love: ['dot', 'mags', 'priya', 'carol'],
      },
      {
        by: 'dot',
        after: 40,
        text: 'A fella at the feed store said “well that’s a bugger” and carried my sacks. Gold standard.',
        love: ['priya'],
      },
      {
        by: 'yvonne',
        after: hours(1) + 5,
        text: 'My sister said “what do we do now” and the WE was everything.',
        love: ['priya'],
      },
    ],
  },
  {
    key: 'hat-post-twenty-three',
    group: 'living-with-stage-iv',
    by: 'carol',
    ago: days(1) + hours(4),
    text: 'HAT POST. Twenty-three finished. If your head’s cold, or somebody’s head is, write me a message with the color you like and whether you’re itchy. There’s one with ears. There’s always one with ears and it always goes first. (@Maya Lind, yours is in the mail. Raspberry, as ordered.)',
    mentions: ['demo'],
    love: ['demo', 'mo', 'june', 'nell', 'yvonne', 'ria', 'cleo', 'bea', 'trudy', 'priya', 'greta'],
    pictures: [{ file: 'posts/hats.jpg', width: 800, height: 600 }],
    comments: [
      {
        by: 'mo',
        after: 4,
        text: 'EARS. Me. Please. I have no shame.',
        love: ['carol'],
        replies: [
          { by: 'carol', after: 6, text: 'It’s going in the mail today, Mo.', love: ['mo'] },
        ],
      },
      {
        by: 'ria',
        after: 7,
        text: 'Beaten by two minutes by a grown woman.',
        love: ['mo'],
        replies: [
          {
            by: 'carol',
            after: 12,
            text: 'I’m casting on another. My hands are slow but the ears are easy.',
            love: ['ria', 'mo', 'demo'],
          },
        ],
      },
      {
        by: 'bea',
        after: 50,
        text: 'I’ve some soft flannel for linings, if that’s useful. I’d like to send it.',
        love: ['carol'],
        replies: [
          {
            by: 'carol',
            after: hours(1) + 3,
            text: 'Bea, that’s perfect. Look at us.',
            love: ['bea', 'greta'],
          },
        ],
      },
      {
        by: 'nell',
        after: hours(1) + 21,
        text: 'Does Keith’s marrow need a hat? It’s getting absurd.',
        love: ['carol'],
      },
    ],
  },
  {
    key: 'cold-morning-good-coffee',
    group: 'living-with-stage-iv',
    by: 'dot',
    ago: days(1) + hours(15),
    text: 'Cold morning. Good coffee. Scan’s got out again.',
    love: ['carol', 'bettina'],
    comments: [
      {
        by: 'nell',
        after: 22,
        text: 'The calf or the results?',
        love: ['tess', 'dot'],
        replies: [
          {
            by: 'dot',
            after: 30,
            text: 'Calf. Over the fence. She’s got plans.',
            love: ['nell', 'carol', 'mags', 'priya'],
          },
        ],
      },
    ],
  },
  {
    key: 'the-wee-doctor-asked',
    group: 'living-with-stage-iv',
    by: 'mags',
    ago: days(2) + hours(2),
    text: 'The wee doctor asked how I’m coping. I said fine. My pal Sheena, sitting next to me, said “she reversed into a fountain”. So now we’re getting support for coping.',
    love: ['carol', 'nell', 'priya', 'lola', 'june', 'dot', 'yvonne'],
    comments: [
      {
        by: 'nell',
        after: 6,
        text: 'WHICH fountain?',
        love: ['mags'],
        replies: [
          {
            by: 'mags',
            after: 8,
            text: 'Does it matter? The big one.',
            love: ['nell', 'priya', 'june', 'demo'],
          },
        ],
      },
      { by: 'priya', after: 14, text: 'Everyone needs a Sheena in the room.', love: ['mags'] },
      {
        by: 'hester',
        after: hours(3) + 20,
        text: '“I’m fine” and “I reversed into a fountain” can both be true. Sheena’s an excellent colleague.',
        love: ['mags'],
      },
    ],
  },
  {
    key: 'slow-morning-rain-on',
    group: 'living-with-stage-iv',
    by: 'carol',
    ago: days(2) + hours(20),
    text: 'Slow morning. Rain on the porch, cat on the yarn. I’ve decided the cat’s right.',
    love: ['priya', 'nell', 'yvonne'],
    comments: [
      { by: 'yvonne', after: 40, text: 'Cats are rarely wrong about mornings.', love: ['carol'] },
    ],
  },
  {
    key: 'last-calf-of-the',
    group: 'living-with-stage-iv',
    by: 'dot',
    ago: days(3),
    text: 'Last calf of the year came at 2 a.m. I was out there with a flashlight and my bad hip and my fancy pills in my coat pocket. Stage IV, forty months. Calf’s a girl. Mean as a snake already.',
    love: ['carol', 'nell', 'june', 'bettina', 'priya', 'yvonne', 'kay'],
    comments: [
      {
        by: 'bettina',
        after: 11,
        text: 'Congratulations. Name?',
        love: ['dot'],
        replies: [
          {
            by: 'dot',
            after: 20,
            text: 'Scan.',
            love: ['carol', 'bettina', 'nell', 'june', 'mags'],
          },
        ],
      },
      {
        by: 'tess',
        after: 48,
        text: 'I’m available for consultations on Scan at any time.',
        love: ['dot', 'bettina'],
      },
      {
        by: 'nell',
        after: hours(1) + 15,
        text: '“Scan’s looking good.” Dot, you genius.',
        love: ['dot'],
      },
    ],
  },
  {
    key: 'reading-hour-with-my',
    group: 'living-with-stage-iv',
    by: 'priya',
    ago: days(4) + hours(8),
    text: 'Reading hour with my feet in a bowl of lukewarm water and a very trashy paperback. If anyone from work asks, it’s a biography.',
    love: ['nell', 'carol', 'yvonne'],
    comments: [{ by: 'ruth', after: 11, text: 'Title. Now.', love: ['priya'] }],
  },
  {
    key: 'i-told-the-grandchildrens',
    group: 'living-with-stage-iv',
    by: 'yvonne',
    ago: days(5) + hours(3),
    text: 'I told the grandchildren’s parents, but I haven’t told my bridge club. It’s been seven months. They think I’ve gone off bridge. I love bridge.',
    love: ['dot', 'june', 'nell', 'carol', 'greta', 'priya', 'mags'],
    comments: [
      {
        by: 'carol',
        after: 14,
        text: 'What if you told one? Pick the best player, she’ll know how to hold her cards.',
        love: ['yvonne'],
        replies: [
          {
            by: 'yvonne',
            after: 22,
            text: 'That would be Marie-Claude. She has no face at all.',
            love: ['carol', 'nell', 'greta', 'priya'],
          },
        ],
      },
      {
        by: 'nell',
        after: 30,
        text: 'You could also just go and play bridge. It’s allowed to be just bridge.',
        love: ['yvonne'],
      },
      {
        by: 'yvonne',
        after: days(2) + hours(20) + 20,
        text: 'I told Marie-Claude. She said “thank you for telling me, three no trump.” We won.',
        love: ['nell', 'carol', 'priya', 'mags', 'greta', 'dot'],
        replies: [
          {
            by: 'carol',
            after: days(2) + hours(20) + 40,
            text: 'I’m applauding in an empty kitchen.',
            love: ['yvonne'],
          },
          {
            by: 'nell',
            after: days(2) + hours(20) + 53,
            text: 'Marie-Claude is my new hero.',
            love: ['yvonne'],
          },
        ],
      },
    ],
  },
];
