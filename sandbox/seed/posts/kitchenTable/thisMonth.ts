/*
 * Supplies the middle age band of the kitchen table, with posts from 7 days and 5 hours old to 27
 * days and 4 hours old, listed newest first. That range sits between the other two bands without
 * overlap, which keeps the group in age order when the bands are joined one after another. The
 * band describes the post's age, not its latest activity, since a thread can pick up again weeks
 * later. Changing an `ago` can therefore call for moving the post within the list or into a
 * neighboring file, while its comments keep their offsets and shift along with it.
 */
import { days, hours } from '../../spans';
import type { SeedPost } from '../../types';

export const kitchenTableThisMonth: SeedPost[] = [
  {
    key: 'loaf-number-two-i',
    group: 'kitchen-table',
    by: 'walter',
    ago: days(7) + hours(5),
    text: 'Loaf number two. I left it to rise, as instructed by @Mo Bakes. I forgot it. It’s now out of the bowl and making for the hallway.',
    mentions: ['mo'],
    love: ['peg', 'ann', 'trudy', 'kay', 'mo', 'june', 'demo'],
    comments: [
      { by: 'mo', after: 4, text: 'WALTER', love: ['walter'] },
      {
        by: 'mo',
        after: 5,
        text: 'Knock it back! Gently! With your fist!',
        love: ['walter', 'demo', 'june'],
      },
      {
        by: 'walter',
        after: 11,
        text: 'I’ve shown it who’s chief engineer. It hissed.',
        love: ['nell', 'mo', 'demo', 'june', 'peg', 'ann'],
      },
      { by: 'ann', after: 33, text: 'This is the best thing on the internet.', love: ['walter'] },
      {
        by: 'walter',
        after: days(1) + hours(1),
        text: 'It’s bread. Ladies and gentlemen, and Dev: it’s BREAD.',
        love: ['mo', 'june', 'demo', 'ann', 'peg', 'trudy', 'nell', 'greta', 'kay'],
        replies: [
          {
            by: 'mo',
            after: days(1) + hours(1) + 4,
            text: 'I’m so proud I could burst. Like your first loaf didn’t.',
            love: ['walter', 'june'],
          },
        ],
      },
    ],
  },
  {
    key: 'my-copilot-somewhere-in',
    group: 'kitchen-table',
    by: 'olive',
    ago: days(8) + hours(6),
    text: 'My copilot. Somewhere in Wyoming. She doesn’t talk much but she leans into the corners.',
    love: ['fern', 'ann', 'kay', 'greta', 'demo', 'june', 'bettina'],
    pictures: [{ file: 'posts/truck.jpg', width: 800, height: 600 }],
    comments: [
      {
        by: 'fern',
        after: 5,
        text: 'LOOK at her. New frond on the left!',
        love: ['olive'],
        replies: [
          {
            by: 'olive',
            after: 9,
            text: 'I saw! Outside Laramie! I told the guy at the weigh station!',
            love: ['fern'],
          },
          {
            by: 'fern',
            after: 13,
            text: 'What did he say?',
            love: ['ann', 'greta', 'olive', 'demo'],
          },
          {
            by: 'olive',
            after: 20,
            text: '“Ma’am, please move your vehicle.”',
            love: ['fern', 'ann', 'demo', 'kay', 'june'],
          },
        ],
      },
    ],
  },
  {
    key: 'whats-the-song-that',
    group: 'kitchen-table',
    by: 'sol',
    ago: days(9) + hours(3),
    text: 'What’s the song that comes on and you’ve got to put down the knife and dance? I need a kitchen list. No sad ones. I know you people.',
    love: ['rosa', 'demo', 'ria', 'june', 'trudy'],
    comments: [
      {
        by: 'lou',
        after: 3,
        text: 'Anything with a trumpet that sounds like it’s laughing.',
        love: ['sol'],
      },
      {
        by: 'kemi',
        after: 9,
        text: 'Whatever my mother sang while frying plantain. It has no name. It has a lot of hips.',
        love: ['sol'],
      },
      { by: 'cleo', after: 14, text: 'Brass band. LOUD.', love: ['sol'] },
      {
        by: 'june',
        after: 22,
        text: 'The music from the ice cream truck. I had a bus. I had RIVALS.',
        love: ['sol', 'demo', 'peg'],
      },
    ],
  },
  {
    key: 'today-i-held-a',
    group: 'kitchen-table',
    by: 'tess',
    ago: days(10) + hours(8),
    text: 'Today I held a hedgehog with a cold. It sneezed. It was the smallest sneeze in the world and I’ve decided to stay alive mainly for that kind of thing.',
    love: ['dot', 'fern', 'hana', 'noor', 'demo', 'june'],
    comments: [
      { by: 'carol', after: 6, text: 'My profile picture and I are honored.', love: ['tess'] },
      { by: 'dot', after: 30, text: 'That’s the job, right there.', love: ['tess'] },
      {
        by: 'priya',
        after: 44,
        text: 'The smallest sneeze in the world should be a picture book. I’d put it face out.',
        love: ['tess', 'nell'],
      },
    ],
  },
  {
    key: 'ive-joined-a-pottery',
    group: 'kitchen-table',
    by: 'ruth',
    ago: days(11) + hours(9),
    text: 'I’ve joined a pottery class. My first bowl has been described as “assertive”.',
    love: ['ines', 'olive', 'lola', 'mags', 'lin'],
    comments: [
      {
        by: 'joan',
        after: 5,
        text: 'I want to see it. I like a bowl with a position.',
        love: ['ruth'],
        replies: [
          {
            by: 'ruth',
            after: 11,
            text: 'It’s taken the position of lying down.',
            love: ['joan', 'lola', 'june'],
          },
        ],
      },
    ],
  },
  {
    key: 'wifes-gone-to-her',
    group: 'kitchen-table',
    by: 'walter',
    ago: days(12) + hours(2),
    text: 'Wife’s gone to her sister’s for three days and left instructions for the dishwasher with a drawing. I ran the engine room of a 300 foot vessel. There’s a smiley face on the drawing.',
    love: ['demo', 'peg', 'mo', 'june', 'ann'],
    comments: [
      {
        by: 'june',
        after: 6,
        text: 'Is it working?',
        love: ['walter'],
        replies: [
          {
            by: 'walter',
            after: 40,
            text: 'There are bubbles in the hall.',
            love: ['june', 'ann', 'demo', 'mo', 'peg', 'kay'],
          },
        ],
      },
    ],
  },
  {
    key: 'mateos-joke-please-clap',
    group: 'kitchen-table',
    by: 'rosa',
    ago: days(12) + hours(9),
    text: 'Mateo’s joke, please clap: Why did the fish go to the doctor? Because he wasn’t feeling whale.',
    love: ['ria', 'demo', 'mo', 'june', 'sol', 'hana'],
    comments: [
      {
        by: 'walter',
        after: 3,
        text: 'Captain is on the floor of his tank.',
        love: ['demo', 'rosa'],
      },
      {
        by: 'dev',
        after: 7,
        text: 'Using it at 8:05 tomorrow.',
        love: ['rosa'],
        replies: [
          {
            by: 'dev',
            after: hours(16) + 40,
            text: 'Silence. Then one kid in the back row laughed so hard he had to go out. Tell Mateo.',
            love: ['rosa', 'demo', 'walter', 'ria', 'june'],
          },
          {
            by: 'rosa',
            after: hours(16) + 50,
            text: 'He says “I know”.',
            love: ['dev', 'demo', 'ria', 'walter'],
          },
        ],
      },
    ],
  },
  {
    key: 'the-cat-has-had',
    group: 'kitchen-table',
    by: 'carol',
    ago: days(13) + hours(6),
    text: 'The cat has had a baby. Not kittens. She’s adopted a ball of mohair. She carries it upstairs at night. I need that mohair and I can’t do it to her.',
    love: ['bea', 'june', 'nell', 'yvonne'],
    comments: [
      { by: 'bea', after: 8, text: 'It’s hers now.', love: ['carol', 'june'] },
      {
        by: 'yvonne',
        after: 19,
        text: 'Send Gilles for more. He’s in the store anyway.',
        love: ['carol'],
      },
    ],
  },
  {
    key: 'questions-ive-been-asked',
    group: 'kitchen-table',
    by: 'ann',
    ago: days(14) + hours(8),
    text: 'Questions I’ve been asked in the store today: “Do you sell one nail?” “Does this come in a nicer beige?” “Is this a rope?” I love this job.',
    love: ['olive', 'kay', 'demo', 'bettina', 'walter'],
    comments: [
      {
        by: 'walter',
        after: 6,
        text: 'Was it?',
        love: ['ann'],
        replies: [
          {
            by: 'ann',
            after: 8,
            text: 'It was chain.',
            love: ['walter', 'demo', 'june', 'kay', 'olive'],
          },
        ],
      },
    ],
  },
  {
    key: 'words-that-dont-exist',
    group: 'kitchen-table',
    by: 'ines',
    ago: days(16) + hours(7),
    text: 'Words that don’t exist in English and should. Portuguese: “desenrascanço”, getting yourself out of a mess with whatever’s in your pockets. I think this whole group is that word.',
    love: ['vera', 'peg', 'demo', 'lin'],
    comments: [
      {
        by: 'carol',
        after: 10,
        text: 'Mine would be getting out of it with a crochet hook.',
        love: ['ines'],
      },
      {
        by: 'vera',
        after: 17,
        text: 'In Russian, “toská”. But you don’t need that one today. Today yours is better.',
        love: ['ines'],
      },
      {
        by: 'kay',
        after: 30,
        text: 'In Minnesota we’ve got “ope”.',
        love: ['ines', 'demo'],
      },
    ],
  },
  {
    key: 'moons-out-coyotes-are',
    group: 'kitchen-table',
    by: 'dot',
    ago: days(18) + hours(20),
    text: 'Moon’s out. Coyotes are out. I’m out. That’s all.',
    love: ['kay', 'bettina', 'nell', 'carol'],
    comments: [
      { by: 'kay', after: 5, text: 'Same moon here, on the ice cold lake.', love: ['dot'] },
      { by: 'olive', after: 9, text: 'Same moon on I-80.', love: ['dot'] },
      {
        by: 'lou',
        after: 14,
        text: 'Same moon over the studio. Playing you something slow, Dot.',
        love: ['dot'],
      },
    ],
  },
  {
    key: 'my-future-mother-in',
    group: 'kitchen-table',
    by: 'noor',
    ago: days(20) + hours(9),
    text: 'My future mother-in-law’s lentil soup has a secret ingredient. I’ve been analyzing it for a year. Today she said I’d get it “at the wedding”. I’m marrying into an intelligence agency.',
    love: ['june', 'sol', 'tess', 'kit', 'demo'],
    comments: [
      { by: 'ruth', after: 6, text: 'Get it in writing BEFORE the vows.', love: ['noor'] },
      {
        by: 'sol',
        after: 12,
        text: 'It’s cumin. It’s always cumin.',
        love: ['noor', 'demo'],
        replies: [
          {
            by: 'lin',
            after: days(13) + hours(21) + 20,
            text: 'Cumin is dominant. I’ve said this.',
            love: ['sol', 'noor', 'zoe'],
          },
        ],
      },
    ],
  },
  {
    key: 'kai-discovered-his-feet',
    group: 'kitchen-table',
    by: 'hana',
    ago: days(22) + hours(4),
    text: 'Kai discovered his feet today. He laughed at them for ten minutes. I looked at mine. You know what? Fair.',
    love: ['ria', 'rosa', 'demo', 'tess', 'june'],
    comments: [
      { by: 'ria', after: 4, text: 'Feet are objectively ridiculous.', love: ['hana'] },
      { by: 'kay', after: 20, text: 'Tell him they get funnier.', love: ['hana'] },
    ],
  },
  {
    key: 'saw-a-moose-nobody',
    group: 'kitchen-table',
    by: 'kay',
    ago: days(24) + hours(5),
    text: 'Saw a moose. Nobody else was awake so I’m telling you. It looked at me the way my mother used to look at my boyfriends.',
    love: ['ann', 'tamsin', 'greta', 'walter', 'june'],
    comments: [
      {
        by: 'june',
        after: 7,
        text: 'And were they all right, the boyfriends?',
        love: ['kay'],
        replies: [
          {
            by: 'kay',
            after: 12,
            text: 'The moose had a point.',
            love: ['june', 'ann', 'demo', 'walter'],
          },
        ],
      },
    ],
  },
  {
    key: 'ive-joined-the-choir',
    group: 'kitchen-table',
    by: 'peg',
    ago: days(27) + hours(4),
    text: 'I’ve joined the choir in the parish hall, the one for people who can’t sing. There’s a waiting list. Imagine.',
    love: ['june', 'vera', 'lola', 'demo', 'bea'],
    comments: [
      {
        by: 'kemi',
        after: days(20) + hours(20),
        text: 'Peg!! What part?',
        love: ['peg'],
        replies: [
          {
            by: 'peg',
            after: days(20) + hours(20) + 40,
            text: 'They’ve asked me to be “the warmth”.',
            love: ['greta', 'kemi', 'june', 'demo', 'vera'],
          },
        ],
      },
    ],
  },
];
