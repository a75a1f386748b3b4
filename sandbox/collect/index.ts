import { Hono } from 'hono';
import { adService } from './ads';

/** Accepts everything sent to analytics, consent, ads and error tracking. `/control/calls` returns what arrived. */
export const collector = () =>
  new Hono().post('/ads', adService()).post('/:vendor{.+}', (context) => context.json(1));
