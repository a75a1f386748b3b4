/*
 * Supplies four articles about moods and worries as plain data, without any logic. Title, summary
 * and author are plain text, while the body is a piece of HTML made of paragraphs, with
 * subheadings and a list in some articles. The body does not repeat the title, and its headings
 * start at the second level, so the title has to be shown from its own property.
 */
import type { SeedArticle } from '../types';

/**
 * The entries run from the newest to the oldest, with 5, 14, 21 and 40 days, and this order is
 * kept by hand. Apostrophes are typographic (’), because a straight one would end the
 * single-quoted titles and summaries unless it is escaped. The bodies are template literals, so
 * they can span lines, but a backtick or a dollar sign followed by a brace would need escaping.
 * Each body also starts and ends with a line break and indentation, which HTML ignores between
 * blocks but a comparison of the raw text would not.
 */
export const feelings: SeedArticle[] = [
  {
    slug: 'scan-week',
    category: 'feelings',
    title: 'Getting through the week of a scan',
    summary: 'An envelope, a bad film and permission to be no use to anyone.',
    author: 'Judith Amsel',
    picture: 'articles/scan-week.jpg',
    publishedDaysAgo: 5,
    body: `
      <p>There’s a special kind of week in which you do everything as usual and find the milk in the cupboard. People call it all sorts of things. In our house it’s called the Week, and the dog knows.</p>
      <p>You can’t think your way out of it. I’ve tried, at some length, usually around four in the morning. What I’ve found instead are things to put my hands on.</p>
      <h2>The envelope</h2>
      <p>Every question that turns up goes on a slip of paper and into an envelope. What if. When. Should I have. I lick it shut the night before and leave it on the piano. The questions are still there. But they’re over there, and I’m over here, and one of us has to get some sleep.</p>
      <h2>The bad film</h2>
      <p>Not a good one. A good one wants something from you. You need a film in which a woman inherits a vineyard.</p>
      <h2>The person who knows the date</h2>
      <p>One. They don’t have to say anything wise. Mine sends a picture of a different chicken each morning.</p>
      <p>And if none of it works, and you stand in the kitchen holding the milk: you’re not doing it badly. This is what it looks like. If the worry won’t let go of you at all, tell your care team. They’ve met it before.</p>
    `,
  },
  {
    slug: 'brave-is-a-heavy-word',
    category: 'feelings',
    title: 'Brave is a heavy word',
    summary: 'Put it down for a minute. It’ll still be there.',
    author: 'Colm Devlin',
    picture: 'articles/brave-is-a-heavy-word.jpg',
    publishedDaysAgo: 14,
    body: `
      <p>“You’re so brave,” said the man who came to read the meter. I was wearing one slipper.</p>
      <p>They mean it kindly. It’s a word people reach for as you reach for a coat when somebody looks cold. But it’s a heavy coat, and once it’s on you, it’s hard to sit down, complain about the soup, or say that you’re frightened of a Tuesday.</p>
      <p>I asked some friends here what they’d rather hear. “I’m bringing bread,” said one. “That’s rubbish,” said another, “about the situation, not the bread.” A third wanted to be asked what she was reading.</p>
      <p>I don’t want to take the word from anyone who likes it. Some wear it beautifully. But if it’s too warm for you today, you can hang it up by the door. You can be a person with one slipper. The meter will be read all the same.</p>
    `,
  },
  {
    slug: 'the-day-after-the-last-day',
    category: 'feelings',
    title: 'The day after the last day',
    summary: 'Everyone went home. The kitchen was very quiet. Now what?',
    author: 'Judith Amsel',
    picture: 'articles/the-day-after-the-last-day.jpg',
    publishedDaysAgo: 21,
    body: `
      <p>On the last day there was cake. There was a card with a joke on it, and people hugged me in the corridor. On the day after the last day I stood in the kitchen and didn’t know which shoes to put on.</p>
      <p>For months there had been shoes for going to the clinic. Slip-ons, no laces, easy. They stood by the door, ready. And I looked at them and thought: where do we go now, you and I?</p>
      <p>“So, back to normal!” said my brother on the telephone. He was so happy. I didn’t have the heart to say that normal had moved away and left no address.</p>
      <h2>What nobody told me</h2>
      <ul><li>It’s common to feel worse once it’s over. You’ve been holding on to a rope. Now your hands hurt.</li><li>Being watched over can feel like safety, even if you hated the chairs.</li><li>You don’t owe anyone a parade.</li></ul>
      <p>I wore the slip-ons for another three weeks. Then one morning I needed bread and it was raining, and I put on my old boots, with the laces, without thinking. I noticed at the baker’s. I stood in the queue in my own boots.</p>
      <p>If the quiet gets too loud, say so, here or at your next check. A lot of us are standing in that kitchen. We could at least turn on the radio.</p>
    `,
  },
  {
    slug: 'crying-in-parked-cars',
    category: 'feelings',
    title: 'In praise of crying in parked cars',
    summary: 'A small room with a roof, a radio and a lock. What more could you ask?',
    author: 'Theo Brandt',
    picture: 'articles/crying-in-parked-cars.jpg',
    publishedDaysAgo: 40,
    body: `
      <p>It’s warm. Nobody can come in. There are tissues in the door, and a cough drop from another decade. If you were to design a place for falling apart, you’d end up with something very like a parked car.</p>
      <p>I’ve cried behind a pharmacy, in front of a school and, once, in a car wash, which I recommend for the sound. A woman in the next bay was at it too. We saw each other. She raised her paper cup. I raised mine.</p>
      <p>There’s nothing to fix about it. The body has a good deal to carry and sometimes it puts a bag down. Ten minutes, a look in the mirror, “well, that’s a face,” and then you go and buy the onions.</p>
      <p>One request: if it’s every day, and the onions don’t get bought, tell somebody who looks after you. That isn’t a weakness in the car. It’s the light on the dashboard.</p>
    `,
  },
];
