/*
 * Contributes the sample articles about jobs, colleagues and paperwork to the combined list, where
 * they sit between the family and food sections. The module is pure data: importing it builds one
 * array and has no other effect. An entry ties into the rest of the seed through two strings, its
 * category code and its picture path, while the remaining fields are content in their own right.
 * Neither string is looked up here, so a mismatch would only show where the data is used.
 */
import type { SeedArticle } from '../types';

/**
 * All entries use the code 'work', although the label readers see for that category is "Work and
 * money"; the label must not be used in its place. Slugs and titles differ on purpose-neutral
 * wording, as with 'going-back-on-a-wednesday' and "Go back on a Wednesday", so a slug can't be
 * rebuilt from its title. The prose uses curly apostrophes, which is why the single-quoted titles
 * and summaries need no escaping; a straight apostrophe typed into one of them would end the
 * string early. Picture paths are relative, with no leading slash, so whatever loads them has to
 * supply the base.
 */
export const work: SeedArticle[] = [
  {
    slug: 'telling-your-boss',
    category: 'work',
    title: 'Telling them at work',
    summary: 'Who, how much and when: it’s your news, and you hold the pen.',
    author: 'Theo Brandt',
    picture: 'articles/telling-your-boss.jpg',
    publishedDaysAgo: 10,
    body: `
      <p>I told my boss between the second and the third item on the agenda, because it fell out of my mouth. “Any questions about the invoices?” “I have cancer.” There were none about the invoices.</p>
      <p>You can do it better than that. You may also do it exactly like that, people recover.</p>
      <h2>Before</h2>
      <ul><li>Decide what you’d like to happen afterwards. Fewer hours? No fuss? Just that somebody knows?</li><li>Decide who else may be told, and say so. “Please don’t pass this on, I’ll do it myself” works on nearly everyone.</li><li>Write down one sentence. You can read it out.</li></ul>
      <h2>After</h2>
      <p>There’ll be a silence. Let them have it. They’re looking for their face. Then someone says something kind or something odd, and often both.</p>
      <p>Ask what your workplace offers, and get it in writing. If you’re not sure about your rights, a patient organisation or a social worker at your clinic can tell you who knows.</p>
      <p>My boss, by the way, said nothing at all. He got up and moved the third item to the week after. On the way out he’d watered my plant. It was plastic.</p>
    `,
  },
  {
    slug: 'going-back-on-a-wednesday',
    category: 'work',
    title: 'Go back on a Wednesday',
    summary: 'Two days, then a weekend. By then they’ve run out of head tilts.',
    author: 'Judith Amsel',
    picture: 'articles/going-back-on-a-wednesday.jpg',
    publishedDaysAgo: 24,
    body: `
      <p>A woman I’d met twice gave me the best advice of my working life, in a lift. “Start on a Wednesday,” she said, and got out on the fourth floor.</p>
      <p>So I did. On Wednesday everyone tilted their heads at me. It’s done with love, slightly to the left, with the lips pressed together. I counted nineteen. On Thursday there were seven. And then it was already nearly the weekend, and I went home, lay down on the rug and stayed there until the news.</p>
      <h2>Other things that made it possible</h2>
      <ul><li>One person who knew the plan and could say “she’ll come back to you on that”.</li><li>Lunch outside the building.</li><li>A sentence for the kitchen: “Good to be here. What did I miss?” People adore being asked what you’ve missed.</li></ul>
      <p>I’d been afraid that I couldn’t do the work any more. In truth I’d forgotten two passwords and where the stapler lives. I was slower, and I still am a bit. Nobody has died of my being slower.</p>
      <p>On the second Monday somebody was cross with me about a spreadsheet. Properly cross, no tilt. I was so pleased that I apologised twice.</p>
    `,
  },
  {
    slug: 'one-folder-for-everything',
    category: 'work',
    title: 'One folder for everything',
    summary: 'Not a system. A folder. It may have soup on it.',
    author: 'Renata Silva',
    picture: 'articles/one-folder-for-everything.jpg',
    publishedDaysAgo: 36,
    body: `
      <p>There are people with color-coded dividers. I salute them. This is for the rest of us, with the letters in the fruit bowl.</p>
      <p>Buy one folder. Any color you like to look at. Everything goes in, newest on top. That’s all. That’s the method. If you can do nothing else this month, you can put a piece of paper on top of another piece of paper.</p>
      <h2>What it’s good for</h2>
      <ul><li>You can hand it to a friend and say “look for the one with the number”. People love looking for the one with the number.</li><li>You can bring it to the desk, put it down with a little thud, and be taken seriously.</li><li>At night you know where it all is: in there, and not in your head.</li></ul>
      <p>On the inside of the cover I write names. The kind woman in billing. The man who called me back. When I ring again I ask for them.</p>
      <p>Mine is red and has a ring from a soup bowl on it, right across the word “Important”. I think that’s about right.</p>
    `,
  },
];
