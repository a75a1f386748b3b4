/*
 * Holds the sample articles about everyday life during treatment as a single constant array. Each
 * entry carries everything needed to show it: listing fields such as title, summary and picture,
 * plus the full text as an HTML string. The articles index places this array first in the combined
 * list, so the first entry here is also the first article overall. Nothing is fetched, parsed or
 * checked at load time beyond what the compiler does with the type, so a broken tag or a wrong
 * picture path would go through unnoticed.
 */
import type { SeedArticle } from '../types';

/**
 * The export is spelled livingWell while the category code is 'living-well', and it is the
 * hyphenated string that has to match the code in the categories list. Slugs are set by hand and
 * need not follow the title: 'small-walks' belongs to "A walk to the corner counts", so retitling
 * an article doesn't call for a new slug. In these entries the picture file shares its name with
 * the slug, which makes renaming one without the other easy to miss. The 140 steps appear in both
 * the summary and the body of the first article, so they must change together.
 */
export const livingWell: SeedArticle[] = [
  {
    slug: 'small-walks',
    category: 'living-well',
    title: 'A walk to the corner counts',
    summary: 'The corner is 140 steps away. On some days that’s the whole expedition.',
    author: 'Marianne Holt',
    picture: 'articles/small-walks.jpg',
    publishedDaysAgo: 3,
    body: `
      <p>The corner is 140 steps from my front door. I know, because there was a month when I counted them, out loud, like a woman training for the moon.</p>
      <p>Before, a walk was something with a destination and proper socks. Then came the weeks when the hallway was long. My neighbor Ida, who’s eighty-four and wise in short sentences, watched me turn round at the gate and said: “A gate’s a place.”</p>
      <h2>The rules I made up</h2>
      <ul><li>It counts if the door opened.</li><li>You may sit on any wall.</li><li>Turning round isn’t giving up. It’s half of every walk there ever was.</li><li>One thing has to be noticed and reported at home. A red bicycle. A cat with a job.</li></ul>
      <p>The reporting turned out to be the important part. I’d come back with a red bicycle and my husband would put down his paper and want to know about the basket. We’d had months of talk about appointments. Now we had a basket.</p>
      <p>Nobody gave me a medal when I reached the corner. I held on to the street sign, looked down the next street, and there it was, ordinary and enormous, with a dog in it.</p>
      <blockquote><p>Ask your care team how much moving is good for you just now. Then pick your wall.</p></blockquote>
    `,
  },
  {
    slug: 'the-bag-by-the-door',
    category: 'living-well',
    title: 'The bag by the door',
    summary:
      'What people really carry into long days, and the one thing they’re glad of every time.',
    author: 'Theo Brandt',
    picture: 'articles/the-bag-by-the-door.jpg',
    publishedDaysAgo: 9,
    body: `
      <p>There’s a bag in our hall that nobody’s allowed to tidy. It has gone to every treatment day for seven months and it has opinions.</p>
      <p>We asked members of this community what’s in theirs. The official answers came first: water, a charger, something warm. Then people started telling the truth.</p>
      <h2>What’s really in there</h2>
      <ul><li>A stone from a beach, “for holding”.</li><li>Five lip balms, all of them somewhere else when needed.</li><li>A crossword, always the same one, never finished.</li><li>A photo of a dog, shown to everyone, including other dogs.</li><li>Socks that would embarrass a clown.</li></ul>
      <p>What people said they never used: the serious novel, the knitting that needs counting, and the face they’d planned to put on.</p>
      <p>And the thing they were glad of every time? “A long cable,” wrote one man, “and somebody who doesn’t need me to talk.” The cable you can buy. The somebody may be closer than you think. Show them the bag. Ask them to sit next to it.</p>
    `,
  },
  {
    slug: 'a-house-that-helps',
    category: 'living-well',
    title: 'A house that helps',
    summary: 'Move the kettle. Move the chair. Let the furniture do some of the work for a while.',
    author: 'Renata Silva',
    picture: 'articles/a-house-that-helps.jpg',
    publishedDaysAgo: 17,
    body: `
      <p>My sister came to stay for the worst fortnight and moved my kettle. I was furious. It had stood in the same spot since we bought the house. By evening I’d noticed I no longer had to reach up for it, and I cried into the tea, which was excellent.</p>
      <p>A house is set up for the person you were when you moved in. For a while you may be somebody else: someone who drops things, sits down halfway, and has to know where the good blanket is.</p>
      <h2>Twenty minutes with a friend</h2>
      <ul><li>A chair where you always wish there was one. For me that was the bathroom.</li><li>What you use every day, at the height of your hands.</li><li>A tray. Anything on a tray is an event.</li><li>A lamp you can turn off without getting up.</li></ul>
      <p>Don’t do it all yourself. Point. People like to be pointed at, it makes them feel tall.</p>
      <p>When I got stronger I moved the kettle back. Two days later I moved it down again. It turns out I’d been reaching too high for years.</p>
    `,
  },
  {
    slug: 'white-space',
    category: 'living-well',
    title: 'A calendar with white in it',
    summary: 'You don’t have to earn the empty squares.',
    author: 'Marianne Holt',
    picture: 'articles/white-space.jpg',
    publishedDaysAgo: 33,
    body: `
      <p>I used to be proud of a full calendar. Then it got filled by other people, in their abbreviations, and I’d stand in front of it in the morning like someone reading a menu in a language I’d never asked to learn.</p>
      <p>A woman in my waiting room showed me hers. She had drawn a thick yellow line around two days of each month. Nothing was written inside. “What’s that?” I asked. “That’s mine,” she said.</p>
      <p>So I bought a yellow pen. My first yellow day frightened me a bit. I wandered about. I ate a pear over the sink. At about three I found that I was humming.</p>
      <p>It isn’t a reward and it isn’t a plan. If someone rings and asks whether you’re free on Thursday, you can look at the yellow square and say, quite truthfully, that you’re not.</p>
    `,
  },
];
