/*
 * Supplies the sample articles of the food section as plain data: one exported array, with no
 * functions and nothing computed. Control passes through once, when the module loads and the array
 * is built; after that the same objects are handed to whoever imports them. The articles index
 * spreads this array into the combined list, after the work articles and before the rest ones. The
 * import is type-only, so it checks the shape of the entries and leaves nothing behind at run
 * time.
 */
import type { SeedArticle } from '../types';

/**
 * Entries run from newest to oldest by publishedDaysAgo (6, 16, 45), and a new one has to be
 * slotted in by hand because nothing here sorts. The picture path can't be worked out from the
 * slug: the coins article has a long slug but uses articles/coins.jpg. Each body is a template
 * literal holding HTML, so a backtick or a dollar sign followed by a brace in the prose would end
 * the string or start an expression. The first summary promises five bowls and its list holds five
 * items, so change both together.
 */
export const food: SeedArticle[] = [
  {
    slug: 'soup-for-people-who-dont-feel-like-soup',
    category: 'food',
    title: 'Soup for people who don’t feel like soup',
    summary: 'Five bowls that ask very little of you.',
    author: 'Ida Lund',
    picture: 'articles/soup.jpg',
    publishedDaysAgo: 6,
    body: `
      <p>These aren’t healing soups. There’s no such thing as a soup with a degree. They’re just soups that friends in this community have managed to eat on days when eating was a job.</p>
      <ul><li><strong>One: the yellow one.</strong> Potato, a bit of butter, salt. Mash it with a fork. It’s a soup if you say so.</li><li><strong>Two: the clear one.</strong> Broth in a cup, on the stairs, looking out of the window.</li><li><strong>Three: the cold one.</strong> Cucumber, yogurt, mint. You can have it straight from the fridge without sitting down.</li><li><strong>Four: the orange one.</strong> Carrot and ginger. Make a lot. Give some to whoever peeled the carrots.</li><li><strong>Five: somebody else’s.</strong> The best of the lot. You don’t even have to like it. You only have to open the door.</li></ul>
      <p>Serve in the bowl you’d save from a fire. Eat three spoons. Three’s a good number. If there’s a fourth, wonderful, and if not, the soup won’t be offended. It keeps.</p>
      <p>Some of us have things we shouldn’t eat during treatment, so check with your own team what’s right for you. And if nothing goes down for more than a day, let them know.</p>
    `,
  },
  {
    slug: 'when-everything-tastes-of-coins',
    category: 'food',
    title: 'When everything tastes of coins',
    summary: 'Treat it as a strange country. Try the local dishes. Complain on postcards.',
    author: 'Ida Lund',
    picture: 'articles/coins.jpg',
    publishedDaysAgo: 16,
    body: `
      <p>One morning my coffee had been replaced by a handful of small change. I looked into the cup. I looked at my wife. She had the same coffee and no complaints.</p>
      <p>It often passes, people told me, and it did. But while I lived in that country, I became curious about the food.</p>
      <h2>Notes from the traveller</h2>
      <ul><li>Wooden spoons. Plastic forks from the drawer of shame. The coins were partly the cutlery.</li><li>Cold things had less of an opinion than hot things.</li><li>Things I’d never liked were suddenly fine. I had a whole week of pickled beetroot. I’ve never spoken of it since.</li><li>Things I loved, I left alone. I didn’t want to fall out with them.</li></ul>
      <p>We kept a list on the fridge with two columns: “Yes” and “Traitor”. My wife’s famous gravy was a Traitor for nine weeks. On the tenth I tried a little, off a wooden spoon, standing up. I moved the magnet across without a word, and she went out to the garden for a minute.</p>
      <p>Do tell your care team if food’s a struggle, they’ve got people who think about nothing else. And keep the list. One day it’ll be the funniest thing on your fridge.</p>
    `,
  },
  {
    slug: 'the-freezer-is-a-love-letter',
    category: 'food',
    title: 'The freezer is a love letter',
    summary: 'What my mother wrote on the lids.',
    author: 'Ida Lund',
    picture: 'articles/freezer.jpg',
    publishedDaysAgo: 45,
    body: `
      <p>When my mother went home after three weeks, the freezer was full. I found that out on a Thursday, when I’d given up on dinner altogether.</p>
      <p>There were twenty-two boxes. She’d labeled each one, in pencil, in the handwriting from my school lunches. “Lentils.” “Lentils, better.” “For when he’s cooking.” “Not soup.” One said only: “You used to like this.”</p>
      <p>We ate our way through that autumn. My husband began to read the lids out like poems. “Chicken,” he’d say. “Eat slowly, you always rush.” And I’d slow down.</p>
      <p>If somebody asks what they can do for you, and you can’t think of a thing, you could give them an empty box with a lid. And a pencil.</p>
      <p>There’s one left. It says “Good day.” I don’t know what’s in it. I’m saving it, and I’ve a feeling it won’t be long.</p>
    `,
  },
];
