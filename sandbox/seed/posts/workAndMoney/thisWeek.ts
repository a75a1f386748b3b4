/*
 * Gives the newest stretch of the work-and-money group, from hours(2) + 40 to 4 days 5 hours old,
 * in ascending age. Its oldest post is still younger than the 7 days 2 hours at which the group's
 * this-month array starts, so joining this-week, this-month and earlier in that order keeps the
 * whole group sorted. The ages are numbers fixed at import, not moments in time, and whoever reads
 * the array has to subtract them from a reference time. Because these posts are so young, there is
 * little room for late comments, and offsets need more care than in the older arrays.
 */
import { days, hours } from '../../spans';
import type { SeedPost } from '../../types';

/**
 * Check the room left before adding a comment. The first post is hours(2) + 40 old and its last
 * comment comes at 27, so that comment is hours(2) + 13 old; an offset of hours(3) would place it
 * in the future. In school-emailed-to-say a reply at hours(5) under a post aged hours(10) is 5
 * hours old. That reply is later than the next top-level comment at 18, which is fine since order
 * is kept among siblings, not across the thread. Keys are written by hand from the opening words
 * of the text, so editing a text does not change its key; keep each key unique.
 */
export const workAndMoneyThisWeek: SeedPost[] = [
  {
    key: 'i-told-my-manager',
    group: 'work-and-money',
    by: 'lin',
    ago: hours(2) + 40,
    text: 'I told my manager. I’d prepared a one page summary with a timeline and three scenarios. She read it, looked up and said “Linda, are you okay?” and I said “that’s not in the document”.',
    love: ['greta', 'dev', 'kemi', 'ruth', 'ann', 'demo'],
    comments: [
      { by: 'demo', after: 6, text: 'Oh, Lin.', love: ['lin'] },
      {
        by: 'ruth',
        after: 11,
        text: 'And then?',
        love: ['lin'],
        replies: [
          {
            by: 'lin',
            after: 15,
            text: 'Then we both sat on the floor of the small meeting room. She’s good. I’m lucky. Scenario two, by the way.',
            love: ['ruth', 'demo', 'greta', 'ann', 'kemi'],
          },
        ],
      },
      {
        by: 'dev',
        after: 27,
        text: '“That’s not in the document.” I’m going to think about that all day.',
        love: ['lin'],
      },
    ],
  },
  {
    key: 'school-emailed-to-say',
    group: 'work-and-money',
    by: 'demo',
    ago: hours(10),
    text: 'School emailed to say my substitute has taught 9B that Portugal is in Spain. I’m on sick leave. I’m not supposed to have feelings about this. I have a LOT of feelings about this.',
    love: ['ann', 'dev', 'greta', 'june', 'olive', 'lin'],
    comments: [
      {
        by: 'ines',
        after: 3,
        text: 'I’m IN Portugal. I can confirm we’re still here.',
        love: ['ann', 'demo', 'dev'],
        replies: [
          { by: 'demo', after: 5, text: 'Could you wave at them?', love: ['ines'] },
          {
            by: 'ines',
            after: hours(5),
            text: 'I’ve sent your school a postcard.',
            love: ['greta', 'demo', 'dev', 'lin', 'june'],
          },
        ],
      },
      { by: 'dev', after: 18, text: 'I’ll have the substitute extradited.', love: ['demo'] },
    ],
  },
  {
    key: 'the-bakerys-open-thursday',
    group: 'work-and-money',
    by: 'mo',
    ago: days(1) + hours(8),
    text: 'The bakery’s open Thursday to Saturday while I’m in treatment. I put up a sign: “Short hours, same bread, owner under construction.” Someone’s written underneath in pencil “take your time”.',
    love: ['demo', 'ruth', 'trudy', 'ann', 'greta', 'sol'],
    comments: [
      {
        by: 'ann',
        after: 7,
        text: 'From one shopkeeper to another: that pencil is worth more than a good quarter.',
        love: ['mo'],
      },
      {
        by: 'trudy',
        after: 22,
        text: 'I’d drive down from Fargo. How far is it?',
        love: ['mo'],
        replies: [
          {
            by: 'mo',
            after: 30,
            text: 'About 1,400 miles. I’ll hold you a loaf.',
            love: ['ann', 'trudy', 'demo'],
          },
        ],
      },
    ],
  },
  {
    key: 'neighbors-did-my-milking',
    group: 'work-and-money',
    by: 'bettina',
    ago: days(2) + hours(16),
    text: 'Neighbors did my milking for five weeks. Nobody organized it, there was just a truck in the yard every morning, and not always the same one. Now I’m trying to pay it back and they pretend not to hear. One of them turned his tractor up.',
    love: ['dot', 'kay', 'ann', 'fern'],
    comments: [
      { by: 'fern', after: 12, text: 'He turned his TRACTOR up.', love: ['bettina'] },
      {
        by: 'dot',
        after: 20,
        text: 'You pay it back to the next one. That’s how it works.',
        love: ['bettina'],
      },
    ],
  },
  {
    key: 'hr-asked-me-to',
    group: 'work-and-money',
    by: 'kemi',
    ago: days(3) + hours(9),
    text: 'HR asked me to “estimate the duration”. I run a school kitchen for four hundred children. I said: I can estimate the duration of four hundred fish sticks. This, I can’t.',
    love: ['greta', 'demo', 'lin', 'sol'],
    comments: [
      {
        by: 'lin',
        after: 8,
        text: 'Put a range on it and label it “indicative”. They love that.',
        love: ['ruth', 'kemi'],
        replies: [{ by: 'kemi', after: 19, text: 'Done. They loved it.', love: ['lin'] }],
      },
    ],
  },
  {
    key: 'practical-not-legal-advice',
    group: 'work-and-money',
    by: 'ruth',
    ago: days(4) + hours(5),
    text: 'Practical, not legal advice (I’m a lawyer, I have to say that in my sleep): write down every phone call. Date, name, what they said. Then say the name back to them at the next one. “As Brenda told me on the ninth.” The temperature changes.',
    love: ['lin', 'greta', 'rosa', 'olive', 'sol', 'demo'],
    comments: [
      { by: 'lin', after: 5, text: 'I have a tab for this.', love: ['ruth'] },
      {
        by: 'rosa',
        after: 19,
        text: 'Did it today with the billing office. Said “as Marcus told me on the third” and she went and FOUND Marcus.',
        love: ['ruth'],
        replies: [
          {
            by: 'ruth',
            after: 24,
            text: 'That’s my girl.',
            love: ['greta', 'sol', 'demo', 'rosa', 'lin'],
          },
        ],
      },
      {
        by: 'olive',
        after: hours(1),
        text: 'In a notebook in the truck as of now.',
        love: ['ruth'],
      },
    ],
  },
];
