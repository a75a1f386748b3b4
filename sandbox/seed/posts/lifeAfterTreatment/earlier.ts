/*
 * Supplies nine ready-made posts for the life-after-treatment group, the oldest stretch of that
 * group's feed, from 34 to 76 days back. Nothing runs here beyond the days() and hours() calls,
 * which are evaluated once when the module loads and turn readable spans into plain values. Each
 * post nests its own thread: comments sit inside the post, and replies sit inside the comment they
 * answer. People are referred to by short handles in by and love, so a thread hangs together only
 * while those strings are spelled the same throughout.
 */
import { days, hours } from '../../spans';
import type { SeedPost } from '../../types';

/**
 * Entries run newest first, with ago growing from days(34) to days(76), so a new post belongs
 * where its age falls. Each key is the first four words of the text, lowercased, with punctuation
 * dropped and hyphens between: "Brushes. That’s my whole update" gives brushes-thats-my-whole.
 * Four words are needed to keep keys distinct, since someone-asked-me-today and someone-asked-if-i
 * share their first two. A key is a literal, so editing the text does not update it. The article
 * field appears on just one post and holds a slug, so the type must allow it to be absent.
 */
export const lifeAfterTreatmentEarlier: SeedPost[] = [
  {
    key: 'my-hot-flashes-and',
    group: 'life-after-treatment',
    by: 'kay',
    ago: days(34),
    text: 'My hot flashes and my husband’s thermostat have entered into formal negotiations. We now have a line of tape across the bedroom. He’s in a sleeping bag. We’ve been married 34 years and I have never seen him so happy, he thinks he’s on an expedition.',
    love: ['tamsin', 'greta', 'june', 'ann'],
    comments: [
      { by: 'walter', after: 9, text: 'I sympathise with both parties.', love: ['kay'] },
      { by: 'ruth', after: 20, text: 'Get it in writing.', love: ['kay', 'walter'] },
    ],
  },
  {
    key: 'this-one-describes-it',
    group: 'life-after-treatment',
    by: 'greta',
    ago: days(38) + hours(3),
    text: 'This one describes it better than I can. Keep it for the day after the last day, when you’re in the kitchen and someone says “so, back to normal!”',
    love: ['joan', 'ann', 'demo', 'sol', 'abi'],
    article: 'the-day-after-the-last-day',
    comments: [
      {
        by: 'joan',
        after: 18,
        text: 'I read it in the car outside the supermarket. Twice.',
        love: ['greta'],
      },
      { by: 'sol', after: hours(1), text: 'The bit about the shoes!', love: ['greta'] },
    ],
  },
  {
    key: 'woodworking-club-tuesday-one',
    group: 'life-after-treatment',
    by: 'walter',
    ago: days(43),
    text: 'Woodworking club, Tuesday. One of the guys asked why I’d been away. I said breast cancer. There was a silence with a lathe in it. Then Gordon, who I’ve known for thirty years and who has never said anything, took off his glasses and said, “Me too. Two years ago.” We’re having a beer.',
    love: ['greta', 'dev', 'june', 'ann', 'peg', 'demo'],
    comments: [
      { by: 'dev', after: 6, text: 'GORDON.', love: ['walter'] },
      {
        by: 'greta',
        after: 15,
        text: 'How many Gordons are out there, standing by their lathes?',
        love: ['walter'],
      },
      { by: 'june', after: 22, text: 'I’d like to buy you both that beer.', love: ['walter'] },
      {
        by: 'dev',
        after: 31,
        text: 'Is there room for a third by any chance? I can do the 800 miles.',
        love: ['walter'],
        replies: [
          {
            by: 'walter',
            after: 39,
            text: 'There’s a stool with your name on it. Well, it’ll have your name on it. I’ve got a lathe.',
            love: ['dev', 'june', 'greta'],
          },
        ],
      },
    ],
  },
  {
    key: 'someone-asked-me-today',
    group: 'life-after-treatment',
    by: 'joan',
    ago: days(47) + hours(9),
    text: 'Someone asked me today what I do, and I said “I paint” before I said anything else. First time in a year and a half that it came first.',
    love: ['vera', 'greta'],
    comments: [{ by: 'vera', after: 14, text: 'Yes. There you are.', love: ['joan'] }],
  },
  {
    key: 'someone-asked-if-i',
    group: 'life-after-treatment',
    by: 'olive',
    ago: days(49),
    text: 'Someone asked if I feel “lucky”. I think I do. But I’d like it noted that I also felt lucky before, about parking.',
    love: ['ann', 'greta', 'joan'],
    comments: [{ by: 'ruth', after: 14, text: 'So noted.', love: ['olive'] }],
  },
  {
    key: 'im-supposed-to-be',
    group: 'life-after-treatment',
    by: 'sol',
    ago: days(55),
    text: 'I’m supposed to be happy that it’s over and I’m so angry. At the hat I wore. At my own sofa. I put the sofa on the sidewalk. My husband asked where he should sit, which was fair.',
    love: ['rosa', 'ann', 'greta', 'joan'],
    comments: [
      { by: 'joan', after: 8, text: 'I burned a robe in the yard. Very good burn.', love: ['sol'] },
      {
        by: 'greta',
        after: 21,
        text: 'Angry’s often the first one through the door, once it’s safe. The others come after. Also: do you need a sofa?',
        love: ['sol'],
        replies: [
          {
            by: 'sol',
            after: 28,
            text: 'We have four chairs and a lot of space now. It’s kind of nice.',
            love: ['ann', 'greta', 'joan'],
          },
        ],
      },
    ],
  },
  {
    key: 'ran-for-a-bus',
    group: 'life-after-treatment',
    by: 'abi',
    ago: days(61),
    text: 'Ran for a bus. Didn’t plan it. Caught it. Sat there with my heart going like a drum, thinking: hello, you.',
    love: ['kay', 'greta', 'tamsin'],
    comments: [
      { by: 'kay', after: 12, text: 'Hello, you. 💛', love: ['abi'] },
      {
        by: 'tamsin',
        after: 40,
        text: 'This gave me goosebumps and I’m sitting in front of a heater.',
        love: ['abi'],
      },
    ],
  },
  {
    key: 'i-keep-the-appointment',
    group: 'life-after-treatment',
    by: 'ann',
    ago: days(68),
    text: 'I keep the appointment card for my yearly check under a magnet shaped like a lobster. It can’t scare me from under a lobster.',
    love: ['kay', 'joan', 'greta', 'fern'],
    comments: [
      {
        by: 'greta',
        after: 10,
        text: 'As a person from Maine, I approve of this use of the lobster.',
        love: ['ann'],
      },
    ],
  },
  {
    key: 'brushes-thats-my-whole',
    group: 'life-after-treatment',
    by: 'joan',
    ago: days(76),
    text: 'Brushes. That’s my whole update. I washed my brushes. I hadn’t touched them for nine months and tonight I washed them and stood them in the jar.',
    love: ['greta', 'kit', 'vera'],
    comments: [
      { by: 'vera', after: 17, text: 'I hear this very clearly.', love: ['joan'] },
      { by: 'kit', after: 29, text: 'Standing brushes! The flag is up!', love: ['joan'] },
    ],
  },
];
