/*
 * Holds the recordings of the sample community as plain data, newest first. They're published a
 * week apart: the first 2 days ago, the next 9, and the tenth 2 + 9 × 7 = 65. Descriptions are
 * HTML inside template strings, so they begin with a line break and keep their indentation. Sounds
 * and pictures are shared between entries, which makes the key, and not the file name, what tells
 * two recordings apart. The last two entries carry a trouble value, 'missing' or 'stalls', to show
 * the player when a recording doesn't come.
 */
import type { SeedPodcast } from './types';

/**
 * Each entry takes this up through the shorthand author, so one change here renames the maker of
 * them all. The length isn't shared in that way: seconds is written by hand per entry and isn't
 * read from the sound. Entries with the same sound can differ, as kitchen-waltz.mp3 does with 66
 * and, for the lost reel, 600. The night shift's 4000 seconds come to 1 hour, 6 minutes and 40
 * seconds, the good hour its description promises.
 */
const author = 'The listening room';

/** Pieces of music to sit with. The longer ones go round and round. */
export const podcasts: SeedPodcast[] = [
  {
    key: 'first-weeks',
    title: 'One mug long',
    description: `
      <p>For the first weeks, when there’s too much to listen to already. A small guitar, no words. It lasts about as long as it takes for tea to be drinkable.</p>
      <p>To go with it:</p>
      <ul><li><a href="/site/discover/rest/three-in-the-morning/">Three in the morning</a>, for later</li><li>A second mug, in case somebody comes by</li></ul>
      <p>Requests and complaints: <a href="mailto:listening-room@example.com">listening-room@example.com</a>. We read them aloud to each other.</p>
    `,
    author,
    picture: 'podcasts/first-weeks.jpg',
    sound: 'sound/first-light.mp3',
    seconds: 66,
    publishedDaysAgo: 2,
  },
  {
    key: 'a-waltz-for-the-waiting-room',
    title: 'A waltz for the waiting room',
    description: `
      <p>A piano that doesn’t know what day it is. Put in one ear and keep the other for your name.</p>
      <p>Tapping your foot is allowed, the chairs are used to it.</p>
    `,
    author,
    picture: 'podcasts/the-waiting-room.jpg',
    sound: 'sound/kitchen-waltz.mp3',
    seconds: 66,
    publishedDaysAgo: 9,
  },
  {
    key: 'breathe-with-the-tide',
    title: 'Breathe with the tide',
    description: `
      <p>Waves come in, waves go out, and you may do the same. Nothing to count and nothing to get right.</p>
      <p>For the minute before the door opens.</p>
    `,
    author,
    picture: 'podcasts/breathe.jpg',
    sound: 'sound/slow-breath.mp3',
    seconds: 71,
    publishedDaysAgo: 16,
  },
  {
    key: 'night-shift',
    title: 'Night shift',
    description: `
      <p>A late piano and a little dust on the record, for a good hour. For everybody who’s awake at ten past three and would like some company that doesn’t ask questions.</p>
      <p>If you fall asleep on the way, it keeps your place.</p>
    `,
    author,
    picture: 'podcasts/night-shift.jpg',
    sound: 'sound/night-shift.mp3',
    seconds: 4000,
    publishedDaysAgo: 23,
  },
  {
    key: 'allotment-hour',
    title: 'Rain on the allotment',
    description: `
      <p>Half an hour of rain on the shed roof, and you’re inside. There’s a flask. The beans are looking after themselves for once.</p>
      <h2>In the shed</h2>
      <ul><li>One chair, dry</li><li>One radio, broken, thank heavens</li><li><a href="/site/discover/rest/the-art-of-the-nap/">The art of the nap</a>, pinned to the door</li></ul>
    `,
    author,
    picture: 'podcasts/allotment-hour.jpg',
    sound: 'sound/rain-on-the-allotment.mp3',
    seconds: 1800,
    publishedDaysAgo: 30,
  },
  {
    key: 'soup-or-silence',
    title: 'Soup or silence',
    description: `
      <p>For stirring to. A kitchen waltz with a wooden spoon in mind, for whoever’s cooking tonight and whoever’s lying on the couch listening to them cook.</p>
    `,
    author,
    picture: 'podcasts/soup-or-silence.jpg',
    sound: 'sound/kitchen-waltz.mp3',
    seconds: 66,
    publishedDaysAgo: 37,
  },
  {
    key: 'small-talk',
    title: 'By the water, with a friend',
    description: `
      <p>Two people on a bench, no need to talk. Send it to somebody you’d like to sit with and press play at the same time.</p>
    `,
    author,
    picture: 'podcasts/small-talk.jpg',
    sound: 'sound/by-the-water.mp3',
    seconds: 71,
    publishedDaysAgo: 44,
  },
  {
    key: 'ordinary-tuesdays',
    title: 'An ordinary Tuesday',
    description: `
      <p>Nothing happens in this one. The light moves across the table, somebody finds the other glove.</p>
      <p>There turn out to be a lot of Tuesdays.</p>
    `,
    author,
    picture: 'podcasts/ordinary-tuesdays.jpg',
    sound: 'sound/first-light.mp3',
    seconds: 66,
    publishedDaysAgo: 51,
  },
  {
    key: 'the-lost-reel',
    title: 'The reel we lost on the train',
    description: `
      <p>It was good, we promise. It got off at the wrong station. This one is here to show what the player says when a recording is gone.</p>
      <p><script>document.title = 'Notes are no place for programs'</script>Whoever finds it, please <a href="mailto:listening-room@example.com">write to us</a>.</p>
    `,
    author,
    picture: 'podcasts/the-waiting-room.jpg',
    sound: 'sound/kitchen-waltz.mp3',
    seconds: 600,
    publishedDaysAgo: 58,
    trouble: 'missing',
  },
  {
    key: 'somewhere-in-a-tunnel',
    title: 'Somewhere in a tunnel',
    description: `
      <p>This one never arrives. It’s here to show how the player waits, and for how long.</p>
    `,
    author,
    picture: 'podcasts/small-talk.jpg',
    sound: 'sound/by-the-water.mp3',
    seconds: 900,
    publishedDaysAgo: 65,
    trouble: 'stalls',
  },
];
