/*
 * Queues each event with its parameters as a `logEvent` record.
 */
import { createRecorder } from './recorder';

const record = createRecorder('facebook');

export const facebookEvents = {
  logEvent: (event: string, parameters: object) => record('logEvent', { event, parameters }),
};
