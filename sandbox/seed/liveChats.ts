/*
 * Holds the live chats of the sample community as plain data, in order of start time. Each
 * startsIn is an offset, not a date, and sums such as days(1) + hours(9) share one unit with the
 * bare number -15. A higher number starts later. The host and group are given as short keys, not
 * as objects.
 */
import { days, hours } from './spans';
import type { SeedLiveChat } from './types';

/**
 * A negative startsIn lies before the moment the offsets are counted from, so the first chat has
 * already begun by then, and it alone names a post. A cancelled chat keeps its start time and its
 * place in the order.
 */
export const liveChats: SeedLiveChat[] = [
  {
    title: 'What I’d tell myself on day one',
    description:
      'For everyone who’s new, and everyone who remembers. Bring a question or just a cup.',
    host: 'hester',
    group: 'newly-diagnosed',
    startsIn: -15,
    post: 'live-chat-day-one',
  },
  {
    title: 'Night owls',
    description:
      'Lou takes requests, nobody has to be cheerful. Quiet company till the kettle boils.',
    host: 'lou',
    group: 'treatment-days',
    startsIn: days(1) + hours(9),
  },
  {
    title: 'Things people say',
    description: 'The best, the worst, and what we wish we’d answered. With biscuits.',
    host: 'hester',
    group: 'family-and-love',
    startsIn: days(2) + hours(4),
  },
  {
    title: 'Men’s corner',
    description: 'Three people and a fish. Any man living with breast cancer is welcome.',
    host: 'walter',
    group: 'life-after-treatment',
    startsIn: days(4) + hours(5),
  },
  {
    title: 'Scarves, hats and brows',
    description:
      'Cleo shows how, Carol brings the wool. Postponed: Cleo’s niece is getting married.',
    host: 'cleo',
    group: 'treatment-days',
    startsIn: days(5) + hours(2),
    cancelled: true,
  },
  {
    title: 'Ordinary Tuesdays',
    description: 'An hour for everyone who lives with stage IV. Courgettes may be mentioned.',
    host: 'nell',
    group: 'living-with-stage-iv',
    startsIn: days(6) + hours(3),
  },
];
