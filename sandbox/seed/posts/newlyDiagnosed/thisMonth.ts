/*
 * Provides sample conversations for the newly diagnosed group, with posts from 8 days 2 hours to
 * 27 days 6 hours old. A post holds its comments, and a comment may hold replies, so the whole
 * thread travels with the post and needs no parent ids. Every time is relative, which keeps the
 * gaps between post, comment and reply fixed whatever moment is taken as now. Changing a post's
 * ago therefore moves its entire thread, while changing one after moves that remark alone.
 */
import { days, hours } from '../../spans';
import type { SeedPost } from '../../types';

/**
 * Comments are optional: the post with key 'found-the-lump-while' has no such property, so code
 * walking this list must cope with undefined as well as with an array. Replies go one level deep;
 * a back-and-forth stays flat in one array, as with the answers at 30 and 36 under the comment at
 * 22. Both levels are written in rising after. Some remarks come much later on purpose of the
 * thread: under the post aged 17 days 3 hours, a comment at days(10) is 7 days 3 hours old and its
 * reply, one hour on, 7 days 2 hours.
 */
export const newlyDiagnosedThisMonth: SeedPost[] = [
  {
    key: 'how-did-you-choose',
    group: 'newly-diagnosed',
    by: 'kemi',
    ago: days(8) + hours(2),
    text: 'How did you choose who sits next to you at appointments? My husband wants to come. My mother ASSUMES she’s coming. My friend Bisi has already bought a folder.',
    love: ['demo', 'lin', 'sol', 'greta'],
    comments: [
      {
        by: 'ruth',
        after: 13,
        text: 'Take the one who can write things down and keep their face still. It’s rarely the one who loves you most.',
        love: ['kemi', 'lin'],
      },
      {
        by: 'demo',
        after: 28,
        text: 'I took my husband for company and called my friend from the parking lot for the translation. Also: you can ask if it’s ok to record. Ours said yes straight away.',
        love: ['kemi'],
      },
      {
        by: 'rosa',
        after: hours(1) + 35,
        text: 'I took my cousin who’s a mechanic. She asked better questions than anyone. “So what’s the part that’s actually broken?”',
        love: ['kemi', 'ruth'],
        replies: [
          {
            by: 'kemi',
            after: hours(1) + 41,
            text: 'I want your cousin.',
            love: ['demo', 'rosa'],
          },
        ],
      },
    ],
  },
  {
    key: 'update-on-the-spreadsheet',
    group: 'newly-diagnosed',
    by: 'lin',
    ago: days(9) + hours(6),
    text: 'Update on the spreadsheet: it now has a tab called “people who said everything happens for a reason”. It’s sorted by how far away I’d like them to be.',
    love: ['demo', 'greta', 'ruth', 'dev'],
    comments: [
      {
        by: 'mags',
        after: 17,
        text: 'Mine would need a map of the solar system.',
        love: ['lin', 'ruth', 'nell', 'demo'],
      },
      {
        by: 'ruth',
        after: 44,
        text: 'Is there a column for “my aunt’s neighbor had it and she”?',
        love: ['lin'],
        replies: [{ by: 'lin', after: 49, text: 'Separate tab.', love: ['ruth', 'demo', 'mags'] }],
      },
    ],
  },
  {
    key: 'found-the-lump-while',
    group: 'newly-diagnosed',
    by: 'zoe',
    ago: days(10) + hours(5),
    text: 'Found the lump while laughing, of all things. My girlfriend was doing her impression of our landlord. I keep wanting to tell him.',
    love: ['greta', 'bea'],
  },
  {
    key: 'for-the-under-35s',
    group: 'newly-diagnosed',
    by: 'tess',
    ago: days(11) + hours(2),
    text: 'For the under-35s who got diagnosed and immediately became everyone’s sad story: hi. I’m 24. I have an exam on horse digestion in the morning and chemo next week. I’m not a sad story, I’m a very tired one with flash cards.',
    love: ['greta', 'hana', 'noor', 'kit', 'ria', 'demo'],
    comments: [
      {
        by: 'hana',
        after: 22,
        text: 'Hi tired story. I got diagnosed at 20 weeks pregnant. People’s faces did things I didn’t know faces could do.',
        love: ['tess'],
        replies: [
          { by: 'tess', after: 30, text: 'Do you also end up comforting them?', love: ['hana'] },
          {
            by: 'hana',
            after: 36,
            text: 'Every time. I should have charged.',
            love: ['tess', 'noor'],
          },
        ],
      },
      {
        by: 'noor',
        after: 55,
        text: 'Good luck with the horse.',
        love: ['tess', 'hana'],
        replies: [
          {
            by: 'tess',
            after: days(1) + hours(1),
            text: 'Passed. The horse has so much intestine. SO much.',
            love: ['noor', 'hana', 'greta', 'demo'],
          },
        ],
      },
    ],
  },
  {
    key: 'sang-in-church-on',
    group: 'newly-diagnosed',
    by: 'kemi',
    ago: days(12) + hours(3),
    text: 'Sang in church on Sunday for the first time since I heard. Got through two verses. The altos on either side closed up, shoulder to shoulder, so I couldn’t fall over if I’d wanted to.',
    love: ['greta', 'lin', 'sol', 'demo', 'rosa', 'june'],
    comments: [
      { by: 'vera', after: 25, text: 'This is what altos are for.', love: ['kemi'] },
      { by: 'sol', after: 50, text: 'Crying in my break. Again. You people.', love: ['kemi'] },
    ],
  },
  {
    key: 'what-helped-me-in',
    group: 'newly-diagnosed',
    by: 'bettina',
    ago: days(13),
    text: 'What helped me in the first month was having one thing that didn’t know about it. For me the cows. They want the same thing every morning at four. I used to curse them for it, and then they were the most restful company I had.',
    love: ['demo', 'kay'],
    comments: [
      { by: 'zoe', after: 12, text: 'Bees too. Zero sympathy. Very soothing.', love: ['bettina'] },
      {
        by: 'dot',
        after: 44,
        text: 'Mine still haven’t been told.',
        love: ['bettina', 'zoe'],
      },
      {
        by: 'tess',
        after: hours(1) + 10,
        text: 'This is why I’m in vet school.',
        love: ['bettina', 'dot'],
      },
    ],
  },
  {
    key: 'the-word-journey-was',
    group: 'newly-diagnosed',
    by: 'noor',
    ago: days(15) + hours(5),
    text: 'The word “journey” was used four times in a twelve minute appointment. I build bridges. I’d have liked a drawing with measurements.',
    love: ['greta', 'lin', 'kemi', 'tess'],
    comments: [
      { by: 'lin', after: 9, text: 'A DRAWING. With a scale.', love: ['ruth', 'noor'] },
      {
        by: 'ruth',
        after: 26,
        text: 'Ask for one. I did. She drew me a very bad breast with a very good explanation, and I still have it.',
        love: ['noor'],
        replies: [
          {
            by: 'noor',
            after: 33,
            text: 'Will do. With a ruler in my hand for effect.',
            love: ['ruth'],
          },
        ],
      },
    ],
  },
  {
    key: 'translating-for-myself-we',
    group: 'newly-diagnosed',
    by: 'ines',
    ago: days(17) + hours(3),
    text: 'Translating for myself: “we would like to have another look” means they’d like to have another look. It doesn’t mean the fourteen other things I heard at two in the morning. My partner made me write this down, now I give it to you.',
    love: ['greta', 'demo', 'peg'],
    comments: [
      {
        by: 'peg',
        after: 40,
        text: 'The two in the morning translation is always terrible. Very loose with the original.',
        love: ['ines'],
        replies: [
          {
            by: 'ines',
            after: 46,
            text: 'I will be using this with my students.',
            love: ['peg', 'demo'],
          },
        ],
      },
      {
        by: 'marta',
        after: days(10),
        text: 'Reading this late, and it’s exactly what I needed tonight.',
        love: ['ines'],
        replies: [
          {
            by: 'ines',
            after: days(10) + hours(1),
            text: 'Then I was two weeks early. Good luck with the picture.',
            love: ['marta'],
          },
        ],
      },
    ],
  },
  {
    key: 'people-will-ask-what',
    group: 'newly-diagnosed',
    by: 'ann',
    ago: days(19),
    text: 'People will ask what they can do and your mind will go white. I had a list on the fridge: mow, walk the dog, bring milk, sit and don’t talk. “Sit and don’t talk” was taken first. By the guy who delivers our nails.',
    love: ['greta', 'demo', 'kay', 'lin', 'june'],
    comments: [
      {
        by: 'demo',
        after: 15,
        text: 'The guy who delivers your nails deserves a medal.',
        love: ['ann'],
      },
      {
        by: 'greta',
        after: 22,
        text: 'I want that list printed on every fridge magnet.',
        love: ['ann'],
      },
    ],
  },
  {
    key: 'how-do-you-tell',
    group: 'newly-diagnosed',
    by: 'rosa',
    ago: days(21) + hours(4),
    text: 'How do you tell a six year old? He asks everything. He asked the dentist if teeth have feelings.',
    love: ['ria', 'greta', 'demo', 'kemi', 'sol'],
    comments: [
      {
        by: 'ria',
        after: 11,
        text: 'We said: mama has a sickness called cancer in her breast, the doctors have a plan, the medicine will make my hair fall out and make me tired, and it’s nobody’s fault, and you can’t catch it. Then he asked what’s for dinner.',
        love: ['rosa'],
        replies: [
          {
            by: 'rosa',
            after: 19,
            text: 'Nobody’s fault. I’d have forgotten that one. Thank you.',
            love: ['ria'],
          },
        ],
      },
      {
        by: 'dev',
        after: 35,
        text: 'Teacher here. Tell his teacher too, if you can. They’ll notice anyway and it’s easier to be kind on purpose.',
        love: ['rosa'],
      },
      {
        by: 'sol',
        after: hours(1) + 17,
        text: 'Mine were older and I still should’ve used the real word sooner. They’d already searched for worse ones.',
        love: ['rosa'],
      },
      {
        by: 'rosa',
        after: days(1) + hours(2) + 40,
        text: 'Told him. He thought about it and said “so your hair is going on vacation”. Then he packed it a tiny suitcase. I’m not okay but in a good way.',
        love: ['ria', 'dev', 'sol', 'greta', 'demo', 'june'],
        replies: [
          { by: 'ria', after: days(1) + hours(2) + 46, text: 'A TINY SUITCASE', love: ['rosa'] },
          {
            by: 'june',
            after: days(1) + hours(3) + 20,
            text: 'Well, there goes my mascara.',
            love: ['rosa'],
          },
        ],
      },
    ],
  },
  {
    key: 'if-youre-a-person',
    group: 'newly-diagnosed',
    by: 'abi',
    ago: days(24),
    text: 'If you’re a person who calms down by moving: I walked to the end of the street and back after each phone call with the clinic. Some weeks my street got a lot of me.',
    love: ['lin', 'greta'],
    comments: [
      {
        by: 'kay',
        after: 33,
        text: 'I did it with the paddle. There’s a stretch of shore that has heard everything.',
        love: ['abi'],
      },
    ],
  },
  {
    key: 'question-for-the-ones',
    group: 'newly-diagnosed',
    by: 'noor',
    ago: days(26) + hours(9),
    text: 'Question for the ones further along: did you keep one normal thing on the calendar each week? I’ve kept Thursday football on the couch with my brothers. They shout at the referee so I don’t have to shout at anything else.',
    love: ['demo', 'tess', 'sol'],
    comments: [
      {
        by: 'dot',
        after: 31,
        text: 'Cattle auction. Every Tuesday. Never missed.',
        love: ['noor'],
      },
      {
        by: 'ann',
        after: 44,
        text: 'Dog training class. The dog didn’t need it. I did.',
        love: ['noor'],
      },
    ],
  },
  {
    key: 'tell-me-about-the',
    group: 'newly-diagnosed',
    by: 'demo',
    ago: days(27) + hours(6),
    text: 'Tell me about the first normal moment you had after the diagnosis. Mine: burning the rice on day six and being properly, gloriously annoyed about rice.',
    love: ['greta', 'june', 'mo', 'ann', 'ria'],
    comments: [
      {
        by: 'peg',
        after: 10,
        text: 'Shouting at a man on the radio. It felt like coming home.',
        love: ['demo'],
      },
      {
        by: 'walter',
        after: 24,
        text: 'Lost at cards to my wife and sulked.',
        love: ['peg', 'demo'],
      },
      {
        by: 'mo',
        after: 38,
        text: 'Agatha overflowed in the night. Dough everywhere. I stood in it barefoot and laughed till my husband came with a mop.',
        love: ['demo'],
        replies: [
          {
            by: 'demo',
            after: 44,
            text: 'For new people: Agatha is a sourdough starter.',
            love: ['mo'],
          },
        ],
      },
      {
        by: 'kit',
        after: hours(1) + 20,
        text: 'A parking fine. I framed it.',
        love: ['mo', 'demo'],
      },
    ],
  },
];
