/*
 * Sets out sample posts for one group, aged from a little over 7 days to a little over 27, with
 * comments and replies nested inside the post they belong to. No calendar date appears: ago places
 * a post before the present moment, and after places a remark later than its post. The days and
 * hours calls run once, when the module loads, and their results are added to plain numbers, so a
 * bare 9 has to be in the same unit those helpers return. The type import is only for checking and
 * leaves nothing at run time.
 */
import { days, hours } from '../../spans';
import type { SeedPost } from '../../types';

/**
 * Entries run newest first, by rising ago, so a new post belongs at the place its age gives it. A
 * reply's after counts from the post, not from the comment above it: the reply at days(1) +
 * hours(1) + 4 comes 4 units after its parent at days(1) + hours(1). Keep after below ago, or the
 * remark lands in the future. Timing also carries the story: "Results tomorrow" is 8 days 16 hours
 * old and its answer comes 1 day 1 hour later, so 7 days 15 hours ago. The article value
 * 'scan-week' names a record kept elsewhere and must match it exactly.
 */
export const livingWithStageIvThisMonth: SeedPost[] = [
  {
    key: 'dating-update-weve-been',
    group: 'living-with-stage-iv',
    by: 'priya',
    ago: days(7) + hours(5),
    text: 'Dating update: we’ve been together since before, so it’s technically not dating, but last night we dressed up, went to the good noodle place and agreed to talk about nothing that lives in a folder. We lasted fifty minutes. Personal best.',
    love: ['nell', 'mags', 'yvonne', 'carol', 'kit', 'lou'],
    comments: [
      {
        by: 'mags',
        after: 9,
        text: 'Fifty minutes! I’ve had marriages shorter than that.',
        love: ['priya'],
      },
      {
        by: 'kit',
        after: 21,
        text: 'What did you talk about?',
        love: ['mags', 'priya'],
        replies: [
          {
            by: 'priya',
            after: 28,
            text: 'Whether a horse would like an escalator.',
            love: ['kit', 'nell'],
          },
          { by: 'tess', after: hours(5), text: 'No.', love: ['priya', 'kit', 'nell'] },
        ],
      },
    ],
  },
  {
    key: 'results-tomorrow-ive-hoovered',
    group: 'living-with-stage-iv',
    by: 'mags',
    ago: days(8) + hours(16),
    text: 'Results tomorrow. I’ve hoovered the ceiling.',
    love: ['yvonne', 'nell', 'carol', 'priya'],
    comments: [
      { by: 'nell', after: 3, text: 'Thumbs held. Both of them. And Keith’s.', love: ['mags'] },
      { by: 'carol', after: 12, text: 'Lit the good candle.', love: ['mags'] },
      {
        by: 'mags',
        after: days(1) + hours(1),
        text: '“Nothing new.” The most beautiful boring sentence in the English language. I’m away to get the ceiling dirty.',
        love: ['nell', 'carol', 'priya', 'yvonne', 'dot', 'greta', 'demo', 'june'],
        replies: [
          {
            by: 'nell',
            after: days(1) + hours(1) + 4,
            text: 'NOTHING NEW! Get the bunting!',
            love: ['mags'],
          },
        ],
      },
    ],
  },
  {
    key: 'my-granddaughter-asked-if',
    group: 'living-with-stage-iv',
    by: 'carol',
    ago: days(9) + hours(2),
    text: 'My granddaughter asked if I’ll be at her graduation. She’s nine. I said I’m planning on it, and I’m knitting the hat now. It’s adjustable.',
    love: ['nell', 'dot', 'yvonne', 'priya', 'mags'],
    comments: [
      { by: 'nell', after: 7, text: 'Oh you.', love: ['carol'] },
      {
        by: 'yvonne',
        after: 13,
        text: '“It’s adjustable.” I’ll carry that with me this week.',
        love: ['carol'],
      },
      { by: 'june', after: 50, text: 'Knit it big. She’ll have brains.', love: ['carol'] },
    ],
  },
  {
    key: 'five-years-today-since',
    group: 'living-with-stage-iv',
    by: 'nell',
    ago: days(11) + hours(6),
    text: 'Five years today since the word “incurable” was said to me in a room with a broken blind. I went back this morning for my bloods. They’ve still not fixed the blind. I find this comforting somehow. We’re both hanging there at an angle, doing the job.',
    love: ['priya', 'mags', 'carol', 'yvonne', 'greta', 'dot'],
    comments: [
      {
        by: 'mags',
        after: 5,
        text: 'Five years. FIVE. I’m away to shout it out the window.',
        love: ['nell'],
      },
      {
        by: 'priya',
        after: 11,
        text: 'Happy broken blind day. Cake?',
        love: ['nell'],
        replies: [
          { by: 'nell', after: 16, text: 'Courgette.', love: ['priya'] },
          { by: 'priya', after: 18, text: 'Of course it is.', love: ['nell', 'mags', 'carol'] },
        ],
      },
      {
        by: 'yvonne',
        after: 34,
        text: 'I’m at seven months. I needed there to be someone at five years. Thank you for being there.',
        love: ['nell'],
        replies: [
          {
            by: 'nell',
            after: 41,
            text: 'I’ll keep your seat warm at the five year table, love. Bring Gilles. Bring the seal.',
            love: ['yvonne', 'carol', 'mags', 'priya', 'greta', 'june'],
          },
        ],
      },
      { by: 'dot', after: hours(1) + 10, text: 'Good going.', love: ['nell'] },
    ],
  },
  {
    key: 'phone-rang-during-my',
    group: 'living-with-stage-iv',
    by: 'mags',
    ago: days(13),
    text: 'Phone rang during my infusion, it was a survey: “On a scale of one to ten, how likely are you to still be a customer in five years?” I laughed so much they paused the drip.',
    love: ['june', 'nell', 'priya', 'lola'],
    comments: [
      {
        by: 'nell',
        after: 8,
        text: 'What did you SAY?',
        love: ['mags'],
        replies: [
          {
            by: 'mags',
            after: 10,
            text: 'Eleven. Out of spite.',
            love: ['nell', 'priya', 'dot', 'june', 'ruth'],
          },
        ],
      },
    ],
  },
  {
    key: 'something-people-bring-to',
    group: 'living-with-stage-iv',
    by: 'hester',
    ago: days(15),
    text: 'Something people bring to our live chats: “I don’t know how far ahead I’m allowed to plan.” If you’d like a small experiment, plan three sizes of thing. One for this week, one for this season, and one that’s a bit cheeky. What would yours be? (This isn’t counselling, just a question with a cup of tea.)',
    love: ['yvonne', 'carol', 'priya', 'greta', 'nell'],
    comments: [
      {
        by: 'priya',
        after: 12,
        text: 'Week: wash the good sweater. Season: see the poppies. Cheeky: new glasses with a three year guarantee.',
        love: ['hester'],
        replies: [
          {
            by: 'nell',
            after: 20,
            text: 'THREE YEAR GUARANTEE. Shameless. Love it.',
            love: ['priya', 'mags'],
          },
        ],
      },
      {
        by: 'carol',
        after: 33,
        text: 'Week: finish a sleeve. Season: finish the other sleeve. Cheeky: start a blanket.',
        love: ['hester'],
      },
      {
        by: 'dot',
        after: 57,
        text: 'Week: fence. Season: fence. Cheeky: another bull.',
        love: ['priya', 'carol'],
      },
      {
        by: 'yvonne',
        after: hours(1) + 30,
        text: 'Week: bridge. Season: lobster on the beach with everyone. Cheeky: I’ve renewed my passport.',
        love: ['dot', 'carol', 'priya'],
        replies: [
          {
            by: 'hester',
            after: hours(1) + 41,
            text: 'A passport is a very cheeky document.',
            love: ['yvonne'],
          },
        ],
      },
    ],
  },
  {
    key: 'i-found-this-piece',
    group: 'living-with-stage-iv',
    by: 'yvonne',
    ago: days(17) + hours(2),
    text: 'I found this piece useful before my scan. I did the part with the envelope. I put my questions in it and left it on the piano, and they stayed there all night without me.',
    love: ['carol', 'priya', 'nell', 'mags', 'greta'],
    article: 'scan-week',
    comments: [
      {
        by: 'nell',
        after: 20,
        text: 'I do it with a biscuit tin. Same idea, more biscuits.',
        love: ['yvonne'],
      },
      {
        by: 'vera',
        after: hours(1) + 2,
        text: 'A piano is a good place to leave things.',
        love: ['yvonne'],
      },
    ],
  },
  {
    key: 'people-keep-telling-me',
    group: 'living-with-stage-iv',
    by: 'dot',
    ago: days(18) + hours(4),
    text: 'People keep telling me to rest. I rest at night like the other animals.',
    love: ['carol', 'bettina', 'mags', 'nell'],
    comments: [
      {
        by: 'carol',
        after: 9,
        text: 'Dot, do you ever sit down?',
        love: ['dot'],
        replies: [
          { by: 'dot', after: 25, text: 'In the truck.', love: ['carol', 'nell', 'mags', 'june'] },
        ],
      },
    ],
  },
  {
    key: 'new-medicine-starts-tomorrow',
    group: 'living-with-stage-iv',
    by: 'priya',
    ago: days(21),
    text: 'New medicine starts tomorrow, the old one has stopped pulling its weight. I’m not sad exactly. I’m a person changing trains at night. I know there’s another one. I just don’t love the platform.',
    love: ['greta', 'nell', 'carol', 'yvonne', 'mags'],
    comments: [
      {
        by: 'nell',
        after: 6,
        text: 'Sitting on the platform with you. I’ve a flask.',
        love: ['priya'],
      },
      { by: 'yvonne', after: 10, text: 'I’ve brought the blanket.', love: ['priya'] },
      { by: 'mags', after: 12, text: 'I’ve brought the gossip.', love: ['nell', 'priya'] },
      { by: 'carol', after: 19, text: 'And a hat. It’s draughty on platforms.', love: ['priya'] },
      {
        by: 'priya',
        after: days(1) + hours(1),
        text: 'On the new train. The seats are fine so far.',
        love: ['nell', 'yvonne', 'mags', 'carol', 'dot', 'greta'],
      },
    ],
  },
  {
    key: 'how-do-you-answer',
    group: 'living-with-stage-iv',
    by: 'yvonne',
    ago: days(24) + hours(2),
    text: 'How do you answer “how are you” in a shop?',
    love: ['carol', 'nell', 'greta'],
    comments: [
      {
        by: 'mags',
        after: 3,
        text: '“Aye, no bad” covers everything from a lottery win to a beheading.',
        love: ['yvonne', 'nell', 'priya'],
      },
      {
        by: 'carol',
        after: 15,
        text: 'I say “better for seeing you”. It’s usually true and it gets us both out of the store.',
        love: ['yvonne'],
      },
      { by: 'dot', after: 44, text: 'I say “fine” and look at the tomatoes.', love: ['carol'] },
    ],
  },
  {
    key: 'for-the-record-keith',
    group: 'living-with-stage-iv',
    by: 'nell',
    ago: days(27) + hours(3),
    text: 'For the record, Keith on plot 12 came over, stood there for a while and said, “My missus had it.” Then he said, “Your courgettes are too close together.” Then he brought me his good netting. So that’s men for you and also, annoyingly, it’s Keith.',
    love: ['priya', 'mags', 'demo', 'june', 'lola', 'carol'],
    comments: [
      { by: 'mags', after: 9, text: 'Och, KEITH.', love: ['nell'] },
      {
        by: 'demo',
        after: 15,
        text: 'Plot twist on plot 12.',
        love: ['nell'],
        replies: [
          {
            by: 'nell',
            after: 19,
            text: 'Get out. (Stay.)',
            love: ['demo', 'mags', 'priya', 'june', 'ruth'],
          },
        ],
      },
    ],
  },
];
