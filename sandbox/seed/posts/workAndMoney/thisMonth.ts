/*
 * Covers the middle stretch of the work-and-money group, from 7 days 2 hours to 25 days 3 hours
 * old, youngest first. Placed between the group's this-week and earlier arrays, it continues their
 * order without a gap in sequence or an overlap. The span helpers produce the numbers at import
 * and the SeedPost annotation makes the compiler check every literal, while the type import itself
 * leaves nothing behind at run time. Threads are stored as trees, not as a flat timeline: a reply
 * stays under its comment even when its offset is later than that of the next comment.
 */
import { days, hours } from '../../spans';
import type { SeedPost } from '../../types';

/**
 * Two threads depend on long offsets. In the-money-part-keeps a reply at 18 promises to ask on
 * Friday, and the result follows at days(2) + hours(23) + 40, with its own reply 10 later; against
 * an age of 12 days 1 hour that leaves the result a little under 9 days 2 hours old. In
 * whoever-wrote-this-has the last comment comes at 13 days 21 hours plus 20, so it is a little
 * under 11 days 6 hours old. That post alone sets article, a plain string that the compiler does
 * not tie to an existing article here, so renaming the target means editing it by hand.
 */
export const workAndMoneyThisMonth: SeedPost[] = [
  {
    key: 'first-thing-my-dispatcher',
    group: 'work-and-money',
    by: 'olive',
    ago: days(7) + hours(2),
    text: 'First thing my dispatcher did when I came back was give me the bad coffee mug with the chip in it. My mug. They’d kept it on the hook for seven months with a sticky note: OLIVE’S, HANDS OFF. I had to go and check my tires for a while.',
    love: ['ann', 'greta', 'bettina', 'kay'],
    comments: [
      {
        by: 'ann',
        after: 6,
        text: 'Checking the tires. Yes. I do that with the paint shelf.',
        love: ['olive'],
      },
      { by: 'greta', after: 15, text: 'I hope they kept the note too.', love: ['olive'] },
    ],
  },
  {
    key: 'i-asked-for-a',
    group: 'work-and-money',
    by: 'noor',
    ago: days(9) + hours(6),
    text: 'I asked for a desk near the bathroom, a chair with arms, and Fridays off. My boss said “is that all?” I said I’d also like the north bridge moved four inches. He wrote it down.',
    love: ['demo', 'lin', 'tess', 'dev', 'greta'],
    comments: [
      { by: 'lin', after: 10, text: 'Always anchor high.', love: ['noor'] },
      {
        by: 'kay',
        after: 29,
        text: 'Did you get the chair?',
        love: ['noor'],
        replies: [
          {
            by: 'noor',
            after: 33,
            text: 'I got the chair. The bridge is under review.',
            love: ['kay'],
          },
        ],
      },
    ],
  },
  {
    key: 'the-money-part-keeps',
    group: 'work-and-money',
    by: 'rosa',
    ago: days(12) + hours(1),
    text: 'The money part keeps me up more than the cancer part. There, I said it. It’s parking and snacks and the unpaid Fridays, they add up like sand.',
    love: ['sol', 'demo', 'mo', 'ria', 'greta'],
    comments: [
      {
        by: 'greta',
        after: 7,
        text: 'Thank you for saying it, because half this group is nodding. Did anyone at the clinic offer you a talk with the social worker? Ours found help I’d never heard of. You just ask at the desk for “someone about the practical side”.',
        love: ['rosa', 'sol'],
        replies: [
          {
            by: 'rosa',
            after: 18,
            text: 'Nobody said there was one! I’ll ask on Friday.',
            love: ['greta'],
          },
        ],
      },
      {
        by: 'sol',
        after: 22,
        text: 'Ask about parking too. Ours had passes in a drawer. IN A DRAWER.',
        love: ['rosa'],
      },
      {
        by: 'rosa',
        after: days(2) + hours(23) + 40,
        text: 'There was a drawer. There was a pass in it. I’d like to hug the drawer.',
        love: ['greta', 'sol', 'ria', 'demo', 'ann'],
        replies: [
          {
            by: 'sol',
            after: days(2) + hours(23) + 50,
            text: 'There’s ALWAYS a drawer.',
            love: ['greta', 'rosa'],
          },
        ],
      },
    ],
  },
  {
    key: 'my-principal-announced-it',
    group: 'work-and-money',
    by: 'dev',
    ago: days(14) + hours(7),
    text: 'My principal announced it in the staff meeting without asking me. He meant well. Now the gym teacher shakes my hand every morning with both of his. I’d have liked to choose.',
    love: ['demo', 'greta', 'sol', 'walter', 'lin'],
    comments: [
      {
        by: 'ruth',
        after: 5,
        text: 'You’d have been right to be asked. I’m sorry.',
        love: ['greta', 'dev'],
      },
      {
        by: 'demo',
        after: 13,
        text: 'Ours did the same with a cake. “With a CAKE”, I kept telling people. It had my name on it.',
        love: ['dev'],
        replies: [
          { by: 'dev', after: 21, text: 'What flavor does one choose for that?', love: ['demo'] },
          { by: 'demo', after: 24, text: 'Lemon. Obviously.', love: ['dev', 'ruth', 'june'] },
        ],
      },
    ],
  },
  {
    key: 'brain-fog-at-work',
    group: 'work-and-money',
    by: 'ines',
    ago: days(17) + hours(8),
    text: 'Brain fog at work, professional edition: today I translated “annual general meeting” as “yearly big talk”. The client wrote back that they’re keeping it.',
    love: ['ann', 'ruth', 'greta', 'lin'],
    comments: [
      { by: 'lin', after: 6, text: 'I’d attend the yearly big talk.', love: ['ines'] },
      {
        by: 'tess',
        after: 18,
        text: 'I called a stethoscope “the listening snake” in front of a professor.',
        love: ['ines'],
        replies: [
          {
            by: 'ines',
            after: 23,
            text: 'That’s simply better.',
            love: ['tess', 'lin', 'demo', 'kemi'],
          },
        ],
      },
    ],
  },
  {
    key: 'asked-for-extra-time',
    group: 'work-and-money',
    by: 'tess',
    ago: days(19) + hours(6),
    text: 'Asked for extra time in an exam for the first time ever. Practised the email for two hours. The reply took two minutes and said “of course”. So anyway, that’s two hours I’d like back.',
    love: ['priya', 'greta', 'dev', 'noor'],
    comments: [
      {
        by: 'dev',
        after: 10,
        text: 'It’s always “of course”. We’re just waiting for you to ask.',
        love: ['tess'],
      },
    ],
  },
  {
    key: 'went-back-two-mornings',
    group: 'work-and-money',
    by: 'cleo',
    ago: days(21),
    text: 'Went back two mornings a week. My hands get tingly so I do the talking and my niece does the cutting. Business is up. Apparently it was always the talking.',
    love: ['mo', 'ann', 'demo', 'sol'],
    comments: [
      { by: 'demo', after: 9, text: 'It’s always the talking.', love: ['cleo'] },
      { by: 'mo', after: 20, text: 'Same at the bakery, don’t tell the bread.', love: ['cleo'] },
    ],
  },
  {
    key: 'whoever-wrote-this-has',
    group: 'work-and-money',
    by: 'sol',
    ago: days(25) + hours(3),
    text: 'Whoever wrote this has met my office. I did start on a Wednesday. Two days and then a weekend. Genius. By Thursday night they’d run out of head tilts.',
    love: ['ann', 'greta', 'joan', 'olive', 'lin'],
    article: 'going-back-on-a-wednesday',
    comments: [
      {
        by: 'olive',
        after: 10,
        text: 'The head tilt! Somebody should do a study.',
        love: ['sol'],
      },
      {
        by: 'lin',
        after: days(13) + hours(21) + 20,
        text: 'Saved for later. There will be a later. It’s in the spreadsheet.',
        love: ['sol'],
      },
    ],
  },
];
