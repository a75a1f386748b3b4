/*
 * Supplies eight older posts for the living-with-stage-iv group, aged 31 to 72 days, in the same
 * nested shape as the life-after-treatment lists. The array is static once loaded; the only
 * computation is turning days() and hours() spans into values. The group is repeated on each entry
 * and not implied by the folder, so a post copied in from another list keeps its old group until
 * that field is changed. Several threads depend on the order of their comments for their meaning,
 * not just on their timing.
 */
import { days, hours } from '../../spans';
import type { SeedPost } from '../../types';

/**
 * In the first thread five people answer at 2, 3, 5, 9 and 14, and mags then responds at hours(11)
 * + 40 as a top-level comment, because she addresses all of them. Her text calls it a list, so
 * removing or reordering those answers changes what she refers to. The last post shows that after
 * may span weeks: its comment is at days(31) + hours(6) and the reply at days(31) + hours(7) + 40.
 * Against an ago of days(72), that reply is still roughly 40 days old, so lowering the ago below
 * about 32 days would push it past the present.
 */
export const livingWithStageIvEarlier: SeedPost[] = [
  {
    key: 'today-i-was-just',
    group: 'living-with-stage-iv',
    by: 'mags',
    ago: days(31),
    text: 'Today I was just feart. That’s it. No punchline.',
    love: ['greta', 'june', 'demo', 'nell', 'priya', 'carol', 'yvonne', 'dot'],
    comments: [
      { by: 'nell', after: 2, text: 'Here.', love: ['mags'] },
      { by: 'priya', after: 3, text: 'Here.', love: ['mags'] },
      { by: 'carol', after: 5, text: 'Here.', love: ['mags'] },
      { by: 'dot', after: 9, text: 'Here.', love: ['mags'] },
      { by: 'yvonne', after: 14, text: 'Here.', love: ['mags'] },
      {
        by: 'mags',
        after: hours(11) + 40,
        text: 'I read that list out loud this morning like a register. All present. Thank you.',
        love: ['nell', 'priya', 'carol', 'dot', 'yvonne', 'greta', 'june', 'demo'],
      },
    ],
  },
  {
    key: 'i-used-to-knit',
    group: 'living-with-stage-iv',
    by: 'carol',
    ago: days(36),
    text: 'I used to knit for “when the baby comes” or “for Christmas”. Now I knit for Tuesday. It turns out there are a lot of Tuesdays.',
    love: ['nell', 'yvonne', 'mags', 'dot'],
    comments: [
      {
        by: 'greta',
        after: 21,
        text: 'Ordinary Tuesdays. I’m stealing that for the group description.',
        love: ['carol'],
        replies: [{ by: 'imani', after: 35, text: 'Done :)', love: ['greta', 'carol'] }],
      },
    ],
  },
  {
    key: 'a-little-boy-at',
    group: 'living-with-stage-iv',
    by: 'priya',
    ago: days(40),
    text: 'A little boy at story time asked why I have a plaster with a bump under it (my port). I said it’s where they put the petrol in. He asked what happens if I run out. His mum went white. I said “then I sit down and someone reads to ME”. He went and got a book.',
    love: ['nell', 'carol', 'yvonne', 'ruth', 'mags'],
    comments: [
      {
        by: 'nell',
        after: 7,
        text: 'What book??',
        love: ['priya'],
        replies: [
          {
            by: 'priya',
            after: 9,
            text: 'About a digger. I know a lot about diggers now.',
            love: ['nell', 'carol', 'mags', 'june', 'demo'],
          },
        ],
      },
      {
        by: 'yvonne',
        after: 25,
        text: 'That little boy has been well brought up by somebody.',
        love: ['priya'],
      },
    ],
  },
  {
    key: 'ive-been-reading-in',
    group: 'living-with-stage-iv',
    by: 'yvonne',
    ago: days(46),
    text: 'I’ve been reading in this group for some weeks and not writing, because writing would make it so. Well. My name is Yvonne, I’m 69, it’s in my bones, and I make a very good lemon loaf.',
    love: ['carol', 'greta', 'june', 'nell', 'mags', 'priya'],
    comments: [
      {
        by: 'nell',
        after: 5,
        text: 'Hello Yvonne. Sit down. It’s all true here and there’s cake.',
        love: ['yvonne'],
      },
      {
        by: 'mags',
        after: 8,
        text: 'Welcome hen. Sorry you’re here. Dead glad you’re here.',
        love: ['yvonne'],
      },
      {
        by: 'carol',
        after: 12,
        text: 'What color hat?',
        love: ['yvonne'],
        replies: [
          {
            by: 'yvonne',
            after: 20,
            text: 'I’d like blue. Thank you. I didn’t expect to smile today.',
            love: ['carol'],
          },
        ],
      },
      {
        by: 'priya',
        after: 31,
        text: 'Welcome. The lemon loaf will be entered into evidence.',
        love: ['yvonne'],
      },
    ],
  },
  {
    key: 'tired-not-early-night',
    group: 'living-with-stage-iv',
    by: 'nell',
    ago: days(52),
    text: 'Tired. Not “early night” tired. “Looked at a stair” tired. So I let the beans fend for themselves and lay on the grass between the rows. Nobody could see me. Lovely down there. Recommend.',
    love: ['mags', 'priya', 'carol', 'dot', 'june'],
    comments: [
      {
        by: 'mags',
        after: 12,
        text: 'Did Keith see you?',
        love: ['nell'],
        replies: [
          {
            by: 'nell',
            after: 17,
            text: 'Keith asked if I was compost.',
            love: ['mags', 'priya', 'carol', 'demo'],
          },
        ],
      },
    ],
  },
  {
    key: 'my-daughter-set-up',
    group: 'living-with-stage-iv',
    by: 'dot',
    ago: days(60),
    text: 'My daughter set up this phone so I can talk to you people. She said “Mom, they’re nice.” I said I’ve got cows. She was right though. Don’t tell her.',
    love: ['carol', 'nell'],
    comments: [
      {
        by: 'carol',
        after: 10,
        text: 'Your secret’s safe with some forty thousand people.',
        love: ['dot'],
      },
      { by: 'nell', after: 16, text: 'Nobody tell Dot’s daughter.', love: ['carol', 'dot'] },
    ],
  },
  {
    key: 'my-hairs-grown-back',
    group: 'living-with-stage-iv',
    by: 'mags',
    ago: days(66),
    text: 'My hair’s grown back a completely different colour. The hairdresser calls it “ash”. I said hen, wait your turn.',
    love: ['nell', 'priya', 'june', 'carol'],
    comments: [
      { by: 'priya', after: 4, text: 'MAGS.', love: ['mags'] },
      { by: 'nell', after: 6, text: 'I’ve spat tea on the dog.', love: ['mags'] },
      {
        by: 'cleo',
        after: 41,
        text: 'I’m going to hear that in my head at every color appointment till I retire.',
        love: ['june', 'mags'],
      },
    ],
  },
  {
    key: 'to-whoever-is-new',
    group: 'living-with-stage-iv',
    by: 'priya',
    ago: days(72),
    text: 'To whoever is new to this group and reading at night: I got diagnosed, I made a list of everything I’d never do again, and then one by one I’ve done most of them. Not all. I still won’t do karaoke, but that’s for you, not for me.',
    love: ['carol', 'nell', 'yvonne', 'mags'],
    comments: [
      {
        by: 'kemi',
        after: days(31) + hours(6),
        text: 'I’m not in this group, really, but I wandered in and I’m glad.',
        love: ['priya'],
        replies: [
          {
            by: 'priya',
            after: days(31) + hours(7) + 40,
            text: 'Wander any time. We don’t check tickets.',
            love: ['kemi'],
          },
        ],
      },
    ],
  },
];
