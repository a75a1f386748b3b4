/*
 * Queues events and screen views for `firebase`, with the parameters nested under `parameters`.
 */
import { createRecorder } from './recorder';

const record = createRecorder('firebase');

export const firebaseAnalytics = {
  logEvent: (event: string, parameters: object) => record('logEvent', { event, parameters }),
  logScreenView: (parameters: { screen_name: string }) => record('logScreenView', { parameters }),
};
