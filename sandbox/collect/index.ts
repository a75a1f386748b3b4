import { Hono } from 'hono';
import { adService } from './ads';

/** Takes all that goes to analytics, consent, ads and error tracking. /control/calls tells what arrived. */
export const collector = () =>
  new Hono().post('/ads', adService()).post('/:vendor{.+}', (context) => context.json(1));
