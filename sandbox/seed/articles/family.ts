/*
 * Supplies three articles about family and friends as plain data, without any logic. Each entry
 * combines short texts for lists and previews with a longer body in HTML. The type annotation on
 * the array lets the compiler report a missing or misspelled property here, at the entry itself.
 * The age of an article is a number of days and not a date, so the entries name no calendar day
 * that would have to be moved forward.
 */
import type { SeedArticle } from '../types';

/**
 * The articles are in order of age, newest first: 7, 12 and 28 days. Nothing here sorts them, so a
 * new entry has to be put in the right place by hand. The category is repeated in each entry, so
 * moving an article to another array does not change it. The picture's path contains the slug, but
 * as a separate text: if `truth-in-small-pieces` is renamed, `articles/truth-in-small-pieces.jpg`
 * stays as it is until it is changed too.
 */
export const family: SeedArticle[] = [
  {
    slug: 'truth-in-small-pieces',
    category: 'family',
    title: 'Telling children, in small pieces',
    summary: 'They’d rather have a small true thing than a large silence.',
    author: 'Renata Silva',
    picture: 'articles/truth-in-small-pieces.jpg',
    publishedDaysAgo: 7,
    body: `
      <p>“Is it the kind Grandpa had?” asked Emil, six, with his mouth full of noodles. I had prepared a talk. I’d prepared it for a week. It had a beginning and a middle. He’d gone straight to the end.</p>
      <p>Children notice the closed door, the phone taken out into the garden, the aunt who suddenly hugs too long. If nobody tells them what it is, they’ll make something up, and they’re very good at making things up.</p>
      <h2>What other parents here say helped</h2>
      <ul><li>Use the real word. It’s smaller than the ones they imagine.</li><li>Say that nobody caused it, and that they can’t catch it.</li><li>Say what stays the same. Who picks them up. That there’ll still be pancakes.</li><li>“I don’t know yet” is an answer.</li><li>Then stop. They’ll come back for the next piece when they’re ready, usually when you’re parking.</li></ul>
      <p>I told Emil it was the same word but a different story, and that the doctors and I were working on mine. He nodded. “Can I have your noodles?”</p>
      <p>I gave him my noodles. I’ve thought since that it was the kindest thing he could have asked.</p>
    `,
  },
  {
    slug: 'how-to-let-people-help',
    category: 'family',
    title: 'How to let people help (for people who hate it)',
    summary: '“We’re fine, thanks,” I said, holding a burning pan.',
    author: 'Colm Devlin',
    picture: 'articles/how-to-let-people-help.jpg',
    publishedDaysAgo: 12,
    body: `
      <p>I come from a long line of people who are fine. My grandmother was fine under a fallen tree. So when the neighbors began to ask, I said what we say.</p>
      <p>What changed my mind was my friend Ros. She looked at me for a while and said: “You’ve driven me to the airport at five in the morning. Did you mind?” I’d loved it. “Well then,” said Ros. “Stop hogging it.”</p>
      <h2>Make it small, make it exact</h2>
      <ul><li>Not “something with the children” but “Leo, Tuesday, three o’clock, he’ll say he doesn’t need a coat.”</li><li>Not “food” but “lasagna, no mushrooms, leave it on the step.”</li><li>Put the list where people can see it. Let them choose.</li></ul>
      <h2>You may also say no</h2>
      <p>To visits. To advice. To the third lasagna. “Not today, but do ask me again” is a complete sentence, and so is the second half on its own.</p>
      <p>Ros took the ironing. She’s dreadful at it. My shirts had creases in places where shirts don’t have places. I wore them all that spring, and everyone could see I was looked after.</p>
    `,
  },
  {
    slug: 'the-friend-who-went-quiet',
    category: 'family',
    title: 'The friend who went quiet',
    summary: 'Some people turn up with soup. Some vanish. It’s rarely about you.',
    author: 'Marianne Holt',
    picture: 'articles/the-friend-who-went-quiet.jpg',
    publishedDaysAgo: 28,
    body: `
      <p>Nobody prepares you for who turns up. The woman from the bus stop, whose name I didn’t know, brought me plums every week. And my oldest friend, who’d held my hair at nineteen, didn’t ring.</p>
      <p>For a long time I wrote to her in my head. Some of those letters were very fine. Then I put one in the real mail, and it said: “I miss you. You don’t have to know what to say. I don’t either.”</p>
      <p>She came. She stood at the door with wet eyes and a terrible plant. She’d been afraid, she said, of saying the wrong thing, and each week had made the next one harder.</p>
      <p>It doesn’t always end like that. Some people don’t come back, and you’re allowed to be angry with them, and to miss them too, on the same afternoon. But it helped me to know that a silence is often just someone standing outside the door with a plant.</p>
      <p>We kept the plant. It’s still terrible. It’s on the good windowsill.</p>
    `,
  },
];
