/*
 * Holds the posts of the welcome-corner group, from a greeting 1 day 12 hours old back to a notice
 * about heavy nights at 52 days. It is plain data: the span helpers are evaluated once at import,
 * and the resulting array is shared by every importer, so changing an entry in place would be seen
 * by all of them. Members are referred to by short string keys in by and love, and the same keys
 * recur across posts, which lets one person write, comment and react in several threads.
 * Conversation hangs below each post, at most one reply level deep.
 */
import { days, hours } from '../spans';
import type { SeedPost } from '../types';

/**
 * The texts are fixed strings, so figures such as nine guides or 112 hats are not counted from
 * data, and the "Find support" and three dots wording will not follow a renamed control. The
 * greeting is the one text with \n escapes: its paragraphs and bullets are characters inside a
 * single string, not markup or separate fields. Apostrophes are typographic because a straight one
 * would end the single-quoted literal. In this-weeks-live-chat the comment has after 40 and its
 * reply 52: both count on one scale from the post, so the reply comes 12 later, not 52. The words
 * "this week" there rely on ago staying small.
 */
export const welcomeCorner: SeedPost[] = [
  {
    key: 'hello-and-welcome-im',
    group: 'welcome-corner',
    by: 'imani',
    ago: days(1) + hours(12),
    text: 'Hello and welcome. I’m Imani and I look after this place together with a small team.\n\nA few things that help everybody here:\n• Be kind. If you’re not sure how something will land, it’s fine to wait a day.\n• Tell us what it was like for you, not what somebody else should take. For medical questions, your own care team knows you best.\n• What’s written here stays here.\n• Nothing to say today? Reading counts.\n\nSomething not right? Press the three dots on a post and report it, or mention me. A person reads every one.',
    love: ['greta', 'demo', 'june', 'ann', 'kemi', 'lin', 'zoe', 'marta', 'mo', 'ria'],
    pinned: 'regular',
    comments: [
      {
        by: 'greta',
        after: 20,
        text: 'And if you don’t know where to start: the kitchen table is always open and no one there will ask you what stage you are.',
        love: ['imani', 'demo'],
      },
      {
        by: 'lin',
        after: hours(1) + 35,
        text: 'Clear, short and with bullet points. I feel at home already.',
        love: ['imani'],
      },
    ],
  },
  {
    key: 'this-weeks-live-chat',
    group: 'welcome-corner',
    by: 'hester',
    ago: days(2) + hours(8),
    text: 'This week’s live chat is about the things people say to us, and what we’d like to say back. Bring your best and your worst. I’ll bring the biscuits and a list of polite ways to end a conversation.',
    love: ['greta', 'imani', 'demo', 'noor', 'dev', 'abi'],
    comments: [
      {
        by: 'lin',
        after: 40,
        text: 'I have a spreadsheet for this.',
        love: ['hester', 'demo'],
        replies: [
          {
            by: 'hester',
            after: 52,
            text: 'Lin, you’re my co-host.',
            love: ['greta', 'lin', 'ruth', 'demo'],
          },
        ],
      },
    ],
  },
  {
    key: 'small-change-you-can',
    group: 'welcome-corner',
    by: 'imani',
    ago: days(9) + hours(3),
    text: 'Small change: you can now follow along in the live chats without writing anything. Several of you told us you’d like to sit at the back. There’s plenty of room at the back.',
    love: ['june', 'greta', 'ann', 'demo', 'mo'],
    comments: [{ by: 'bea', after: 30, text: 'Thank you. I like the back.', love: ['imani'] }],
  },
  {
    key: 'a-guide-is-a',
    group: 'welcome-corner',
    by: 'greta',
    ago: days(16) + hours(8),
    text: 'A guide is a member like you who’s been around for a while and has promised to say hello. There are nine of us. We’re not nurses, we don’t know your results, and we’re very good at “oh no” and “tell me more”.',
    love: ['imani', 'ann', 'june', 'demo', 'kay', 'walter', 'dev'],
    comments: [
      { by: 'dev', after: 25, text: 'Can confirm the quality of the “oh no”.', love: ['greta'] },
    ],
  },
  {
    key: 'youve-knitted-sewn-and',
    group: 'welcome-corner',
    by: 'imani',
    ago: days(30) + hours(5),
    text: 'You’ve knitted, sewn and posted 112 hats to each other this year. Carol asked me not to make a fuss, so this is a very quiet fuss.',
    love: ['greta', 'ann', 'june', 'lola', 'carol', 'demo'],
    comments: [
      { by: 'carol', after: 12, text: 'This is a fuss.', love: ['greta', 'imani'] },
      {
        by: 'mo',
        after: 31,
        text: 'I’m wearing the ears as I type.',
        love: ['imani', 'carol', 'june'],
      },
    ],
  },
  {
    key: 'if-a-night-gets',
    group: 'welcome-corner',
    by: 'imani',
    ago: days(52),
    text: 'If a night gets too heavy to sit through with us: please call your local emergency number or a crisis line, and then come back and tell us you’re safe. You can also press “Find support” on anybody’s post if you’re worried about them. We’ll reach out, gently, the same day.',
    love: ['greta', 'demo', 'ann', 'june', 'hana', 'ria'],
    comments: [
      {
        by: 'greta',
        after: 14,
        text: 'Please do press it. Nobody’s ever been cross about being worried about.',
        love: ['imani'],
      },
    ],
  },
];
