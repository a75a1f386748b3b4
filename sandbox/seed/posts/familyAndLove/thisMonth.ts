/*
 * Holds the family-and-love posts from about one to four weeks back, newest first, with their
 * conversations nested inside them. A post is placed by ago, counted back from the present of the
 * seed, and what is said under it by after, counted forward. Comments stand in the order of their
 * after, and an answer sits in the replies of the comment it belongs to, one level deep. Several
 * jokes lean on that order, so moving a time can spoil a conversation as well as a date. The group
 * is repeated on each post, since nothing here derives it from the list.
 */
import { days, hours } from '../../spans';
import type { SeedPost } from '../../types';

/**
 * Keys are the first four words of the text in lower case, without apostrophes or brackets: “My
 * son (13) asked” gives my-son-13-asked. They're written by hand, so editing a text leaves its key
 * alone. Late answers need a post that is old enough. The tooth fairy's comes at hours(13) + 20
 * under a post of days(7) + hours(13), which puts it 20 short of seven days ago. Nobody is in the
 * love list of their own words, and no name is in a list twice, so its length is the number of
 * people. One post also names an article, by key.
 */
export const familyAndLoveThisMonth: SeedPost[] = [
  {
    key: 'he-lost-a-tooth',
    group: 'family-and-love',
    by: 'rosa',
    ago: days(7) + hours(13),
    text: 'He lost a tooth and wrote to the tooth fairy that she can keep the dollar if she does my Friday for me.',
    love: ['sol', 'demo', 'ria', 'greta'],
    comments: [
      { by: 'sol', after: 4, text: 'I can’t. I CAN’T.', love: ['rosa'] },
      {
        by: 'june',
        after: 13,
        text: 'Thirty-one years of first graders and that’s the best one yet.',
        love: ['rosa'],
      },
      {
        by: 'greta',
        after: 25,
        text: 'The fairy should answer that one in person.',
        love: ['rosa'],
        replies: [
          {
            by: 'rosa',
            after: hours(13) + 20,
            text: 'She wrote that she can’t do needles, but she’d heard he’s a very good hand-holder. He’s framed it.',
            love: ['greta', 'demo', 'ria', 'sol', 'june'],
          },
        ],
      },
    ],
  },
  {
    key: 'forty-four-years-married',
    group: 'family-and-love',
    by: 'june',
    ago: days(8) + hours(1),
    text: 'Forty-four years married and he died the spring before I found the lump. People say “at least he was spared it”. I’d have liked some company, frankly. He’d have been dreadful in a hospital. He’d have flirted with the nurses and fixed the bed.',
    love: ['ann', 'peg', 'greta', 'vera', 'walter', 'demo', 'lola'],
    comments: [
      {
        by: 'peg',
        after: 6,
        text: 'Mine would have brought me the wrong magazine every single day, with love.',
        love: ['june'],
        replies: [
          {
            by: 'june',
            after: 11,
            text: 'I’d give anything for the wrong magazine.',
            love: ['peg', 'vera'],
          },
        ],
      },
      {
        by: 'vera',
        after: 20,
        text: 'I set two cups out still. Then I have two cups of tea. It works out.',
        love: ['june', 'peg'],
      },
      {
        by: 'lola',
        after: 35,
        text: 'Mine’s been dead twelve years and he’s still wrong about the thermostat.',
        love: ['june', 'peg'],
      },
    ],
  },
  {
    key: 'things-i-couldnt-do',
    group: 'family-and-love',
    by: 'hana',
    ago: days(9) + hours(20),
    text: 'Things I couldn’t do and was sad about: breastfeed, lift him for six weeks, stay awake. Things he remembers about this: nothing. He thinks I’m hilarious and he’s very into my ears.',
    love: ['ria', 'tess', 'greta', 'demo'],
    comments: [
      {
        by: 'ria',
        after: 12,
        text: 'You ARE hilarious. What’s with the ears?',
        love: ['hana'],
        replies: [
          { by: 'hana', after: 16, text: 'There was nothing else to hold on to.', love: ['ria'] },
        ],
      },
      { by: 'rosa', after: 55, text: 'Oh, that’s going straight into my heart.', love: ['hana'] },
    ],
  },
  {
    key: 'gentleman-at-the-senior',
    group: 'family-and-love',
    by: 'lola',
    ago: days(11) + hours(3),
    text: 'Gentleman at the senior center asked me to the movies. I said, “I should tell you I’ve had breast cancer.” He said, “I should tell you I’ve had two hips and a convertible.” So we’re going to the movies.',
    love: ['vera', 'demo', 'nell', 'june', 'peg', 'mags', 'ruth'],
    comments: [
      { by: 'mags', after: 5, text: 'LOLA’S GOT A DATE', love: ['lola'] },
      {
        by: 'june',
        after: 8,
        text: 'What are you wearing?',
        love: ['lola'],
        replies: [
          {
            by: 'lola',
            after: 12,
            text: 'Clothes, June.',
            love: ['june', 'mags', 'peg', 'ruth', 'demo'],
          },
        ],
      },
      {
        by: 'peg',
        after: 50,
        text: 'I haven’t been this invested since the moon landing.',
        love: ['june', 'lola'],
      },
      {
        by: 'lola',
        after: days(3) + hours(1) + 20,
        text: 'He talked through the whole film. So did I. They’ve asked us to sit at the back next time.',
        love: ['vera', 'june', 'mags', 'peg', 'demo', 'nell', 'ruth'],
        replies: [
          {
            by: 'ruth',
            after: days(3) + hours(1) + 40,
            text: '“Next time.”',
            love: ['lola', 'june'],
          },
        ],
      },
    ],
  },
  {
    key: 'my-son-9-corrected',
    group: 'family-and-love',
    by: 'ines',
    ago: days(13) + hours(5),
    text: 'My son (9) corrected my pronunciation of “oncologia” on the phone to my mother. I make my living from words. He’s grounded until he’s thirty.',
    love: ['demo', 'greta', 'sol'],
    comments: [
      { by: 'demo', after: 14, text: 'As he should be.', love: ['ines'] },
      { by: 'ruth', after: 25, text: 'I’d represent him.', love: ['ines'] },
    ],
  },
  {
    key: 'my-husband-cant-cook',
    group: 'family-and-love',
    by: 'mo',
    ago: days(15),
    text: 'My husband can’t cook. He’ll be the first to say it. He has now made spaghetti for thirty-one days. The kids have started grading it. Yesterday was “B plus, strong effort, wet”.',
    love: ['ria', 'demo', 'rosa', 'june', 'kemi', 'greta'],
    comments: [
      {
        by: 'demo',
        after: 6,
        text: '“Strong effort, wet” is going on report cards.',
        love: ['mo'],
      },
      {
        by: 'dev',
        after: 13,
        text: 'I’ve written it this term. Different words.',
        love: ['mo', 'demo'],
      },
      {
        by: 'sol',
        after: 29,
        text: 'Thirty-one days of spaghetti is a love letter, Mo.',
        love: ['mo'],
      },
    ],
  },
  {
    key: 'partner-made-a-sign',
    group: 'family-and-love',
    by: 'lou',
    ago: days(16) + hours(15),
    text: 'Partner made a sign for the bathroom mirror: “You look like you. Hi.” Can’t even be grumpy in there now.',
    love: ['kit', 'tess'],
    comments: [
      { by: 'noor', after: 20, text: 'Stealing this for the soft hedgehog.', love: ['lou'] },
    ],
  },
  {
    key: 'divorced-sixteen-years-when',
    group: 'family-and-love',
    by: 'ruth',
    ago: days(18) + hours(3),
    text: 'Divorced sixteen years. When I got the diagnosis my ex-husband sent a fruit basket and a card saying “Thinking of you. The pears are from me. The pineapple is from Linda.” I’ve never liked him more. Linda either.',
    love: ['greta', 'olive', 'ann', 'lola', 'june'],
    comments: [
      {
        by: 'olive',
        after: 9,
        text: 'How was the pineapple?',
        love: ['ruth'],
        replies: [
          {
            by: 'ruth',
            after: 14,
            text: 'Excellent. It’s very hard to hold a grudge against Linda.',
            love: ['olive', 'june', 'lola'],
          },
        ],
      },
    ],
  },
  {
    key: 'my-husband-follows-me',
    group: 'family-and-love',
    by: 'yvonne',
    ago: days(20),
    text: 'My husband follows me from room to room. I love him and I’d like one room.',
    love: ['carol', 'nell', 'greta', 'dot'],
    comments: [
      { by: 'nell', after: 9, text: 'Shed.', love: ['yvonne'] },
      { by: 'dot', after: 13, text: 'Barn.', love: ['yvonne', 'nell'] },
      { by: 'peg', after: 30, text: 'Mass.', love: ['yvonne'] },
      {
        by: 'carol',
        after: 44,
        text: 'I send mine for wool. It has to be a very particular green. It doesn’t exist.',
        love: ['yvonne'],
        replies: [
          {
            by: 'yvonne',
            after: 55,
            text: 'Gilles has gone out for a very particular green. I’m in the bath. Thank you, Carol.',
            love: ['demo', 'greta', 'carol', 'nell', 'dot', 'peg'],
          },
        ],
      },
    ],
  },
  {
    key: 'for-anyone-who-says',
    group: 'family-and-love',
    by: 'greta',
    ago: days(23) + hours(6),
    text: 'For anyone who says “no no, we’re fine” while the laundry’s on fire. Yes, I mean you. You know who you are. I’ve met you. I AM you.',
    love: ['demo', 'joan', 'kemi', 'rosa', 'ann'],
    article: 'how-to-let-people-help',
    comments: [
      { by: 'demo', after: 11, text: 'I feel seen and I don’t care for it.', love: ['greta'] },
      {
        by: 'rosa',
        after: 19,
        text: 'Said yes to a lasagna after reading this. It has changed my week.',
        love: ['greta'],
      },
      { by: 'dev', after: 50, text: 'My wife has forwarded me this twice.', love: ['greta'] },
    ],
  },
  {
    key: 'my-son-13-asked',
    group: 'family-and-love',
    by: 'demo',
    ago: days(26) + hours(2),
    text: 'My son (13) asked if he could shave his head too, “so it’s not weird”. I said it’ll be weird anyway, and he said “then I’ll keep it”. We’ve never understood each other better.',
    love: ['greta', 'sol', 'ria', 'ann', 'dev', 'june'],
    comments: [
      { by: 'sol', after: 8, text: 'An honest man.', love: ['demo'] },
      { by: 'june', after: 17, text: 'Practical. He’ll go far.', love: ['demo'] },
    ],
  },
];
