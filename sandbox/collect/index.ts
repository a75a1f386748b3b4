import { Hono } from 'hono';

/** Takes all that goes to analytics, consent, ads and error tracking. /control/calls tells what arrived. */
export const collector = () => new Hono().post('/:vendor{.+}', (context) => context.json(1));
