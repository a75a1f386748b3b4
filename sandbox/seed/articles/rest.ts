/*
 * Provides the sample articles on rest and sleep as a ready-made array that the articles index
 * appends last. Their age is stored as a number of days and not as a date, so the entries carry no
 * fixed point in time and the reader of the data has to supply the moment to count back from. The
 * objects are created once per module load and shared by everyone who imports them, so a consumer
 * that wants to alter an entry should copy it first.
 */
import type { SeedArticle } from '../types';

/**
 * A larger publishedDaysAgo means an older article: with 4, 19 and 52, the first entry is the
 * newest and the last is 48 days older than it. Each body starts with a line break and indentation
 * and ends the same way, because the template literal keeps the layout of the source. Browsers
 * normally collapse that space between block elements, but code that compares, measures or cuts
 * the string will meet it. In the last article three stretches of five minutes add up to the
 * quarter of an hour in the title, so those numbers depend on each other.
 */
export const rest: SeedArticle[] = [
  {
    slug: 'three-in-the-morning',
    category: 'rest',
    title: 'Three in the morning',
    summary: 'A short guide to an hour you didn’t book.',
    author: 'Colm Devlin',
    picture: 'articles/three-in-the-morning.jpg',
    publishedDaysAgo: 4,
    body: `
      <p>Nothing is as big as it is at three in the morning. The ceiling’s bigger. The bill’s bigger. That odd remark from the nurse has been growing since lunch and now has a beard.</p>
      <p>I’ve stopped arguing with it. Three in the morning always wins, it’s had more practice. These days I treat it as a small foreign railway station where I happen to have a wait.</p>
      <h2>What there is to do at this station</h2>
      <ul><li>Turn the clock round. You know what time it is.</li><li>Get up, if lying there has become a sport. Sit somewhere with a blanket and a low lamp.</li><li>Write it down in three words. “Bill. Beard. Tuesday.” It can wait in the notebook till morning.</li><li>Listen to someone who’s talking quietly about something of no importance. Canals, for instance.</li></ul>
      <p>Somebody else is always on the platform. In this community it’s usually a radio host, a new mother and a lady in Cork for whom it’s already breakfast.</p>
      <p>The train comes. It always has. If it’s late every night for weeks, mention it to your care team, because there’s help for that. In the meantime: is this seat taken?</p>
    `,
  },
  {
    slug: 'the-art-of-the-nap',
    category: 'rest',
    title: 'The art of the nap',
    summary: 'Lessons from a master. She weighs nine pounds and sleeps on the good coat.',
    author: 'Marianne Holt',
    picture: 'articles/the-art-of-the-nap.jpg',
    publishedDaysAgo: 19,
    body: `
      <p>I learned to nap from a cat. Before that I didn’t rest, I collapsed, generally with my shoes on and a feeling of having failed at something.</p>
      <p>The cat has never collapsed. She chooses.</p>
      <h2>Lesson one: the place</h2>
      <p>Warm, a little raised, with a view of the door. Not the bed, that’s for the night. The sofa, with the one cushion.</p>
      <h2>Lesson two: the ceremony</h2>
      <p>She turns round three times. I take off my watch. It’s the same thing.</p>
      <h2>Lesson three: the face</h2>
      <p>No guilt. Have you ever seen guilt on a cat? She doesn’t say “I’ll just close my eyes for a second”. She doesn’t apologise to the washing.</p>
      <h2>Lesson four: the ending</h2>
      <p>A stretch, in two parts. Then a snack, as if nothing had happened.</p>
      <p>Some days the tiredness is of a kind that no nap touches. Tell the people who look after you, that sort deserves a proper conversation. For all the others there’s the sofa. Shift up a bit. She was here first.</p>
    `,
  },
  {
    slug: 'a-quiet-quarter-of-an-hour',
    category: 'rest',
    title: 'A quiet quarter of an hour',
    summary: 'Sit down. That’s the whole exercise.',
    author: 'Theo Brandt',
    picture: 'articles/a-quiet-quarter-of-an-hour.jpg',
    publishedDaysAgo: 52,
    body: `
      <p>I’m no good at meditation. I’ve been told you can’t be bad at it, by someone who hadn’t seen me do it.</p>
      <p>What I can do is sit down for a quarter of an hour with a cup of something. No phone, no plan. I look at whatever’s in front of me. It’s usually the neighbor’s shed.</p>
      <p>In the first five minutes I remember everything I’ve forgotten. In the next five I notice the shed has a little window that I’d never seen. In the last five nothing happens, and it’s wonderful.</p>
      <p>It doesn’t cure anything. It isn’t supposed to. It’s a quarter of an hour in which nobody needs a sample of me.</p>
      <p>Set a timer, so you needn’t wonder. Choose a cup that holds fifteen minutes. And if your mind runs off, let it go. It knows where the shed is.</p>
    `,
  },
];
