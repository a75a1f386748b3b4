import type { SeedPodcast } from './types';

const author = 'The listening room';

/** Short pieces of music to sit with; `seconds` is the true length of each recording. */
export const podcasts: SeedPodcast[] = [
  {
    key: 'first-weeks',
    title: 'One mug long',
    description:
      'For the first weeks, when there’s too much to listen to already. A small guitar, no words. It lasts about as long as it takes for tea to be drinkable.',
    author,
    picture: 'podcasts/first-weeks.jpg',
    sound: 'sound/first-light.mp3',
    seconds: 66,
    publishedDaysAgo: 2,
  },
  {
    key: 'a-waltz-for-the-waiting-room',
    title: 'A waltz for the waiting room',
    description:
      'A piano that doesn’t know what day it is. Put in one ear and keep the other for your name. Tapping your foot is allowed, the chairs are used to it.',
    author,
    picture: 'podcasts/the-waiting-room.jpg',
    sound: 'sound/kitchen-waltz.mp3',
    seconds: 66,
    publishedDaysAgo: 9,
  },
  {
    key: 'breathe-with-the-tide',
    title: 'Breathe with the tide',
    description:
      'Waves come in, waves go out, and you may do the same. Nothing to count and nothing to get right. For the minute before the door opens.',
    author,
    picture: 'podcasts/breathe.jpg',
    sound: 'sound/slow-breath.mp3',
    seconds: 71,
    publishedDaysAgo: 16,
  },
  {
    key: 'night-shift',
    title: 'Night shift',
    description:
      'A late piano and a little dust on the record. For everybody who’s awake at ten past three and would like some company that doesn’t ask questions.',
    author,
    picture: 'podcasts/night-shift.jpg',
    sound: 'sound/night-shift.mp3',
    seconds: 69,
    publishedDaysAgo: 23,
  },
  {
    key: 'allotment-hour',
    title: 'Rain on the allotment',
    description:
      'It’s raining on the shed roof and you’re inside. There’s a flask. The beans are looking after themselves for once.',
    author,
    picture: 'podcasts/allotment-hour.jpg',
    sound: 'sound/rain-on-the-allotment.mp3',
    seconds: 69,
    publishedDaysAgo: 30,
  },
  {
    key: 'soup-or-silence',
    title: 'Soup or silence',
    description:
      'For stirring to. A kitchen waltz with a wooden spoon in mind, for whoever’s cooking tonight and whoever’s lying on the couch listening to them cook.',
    author,
    picture: 'podcasts/soup-or-silence.jpg',
    sound: 'sound/kitchen-waltz.mp3',
    seconds: 66,
    publishedDaysAgo: 37,
  },
  {
    key: 'small-talk',
    title: 'By the water, with a friend',
    description:
      'Two people on a bench, no need to talk. Send it to somebody you’d like to sit with and press play at the same time.',
    author,
    picture: 'podcasts/small-talk.jpg',
    sound: 'sound/by-the-water.mp3',
    seconds: 71,
    publishedDaysAgo: 44,
  },
  {
    key: 'ordinary-tuesdays',
    title: 'An ordinary Tuesday',
    description:
      'Nothing happens in this one. The light moves across the table, somebody finds the other glove. There turn out to be a lot of Tuesdays.',
    author,
    picture: 'podcasts/ordinary-tuesdays.jpg',
    sound: 'sound/first-light.mp3',
    seconds: 66,
    publishedDaysAgo: 51,
  },
];
