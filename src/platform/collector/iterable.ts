/*
 * Queues marketing records that carry the address last passed to `setEmail`, which is kept in a
 * module variable.
 */
import { QVConfig } from '@/config/QVConfig';
import { createRecorder } from './recorder';

const record = createRecorder('iterable', () => ({ 'Api-Key': QVConfig.get('iterableApiKey') }));
let email: string | undefined;

/** Marketing e-mails and pushes. The vendor identifies members by their e-mail address. */
export const iterable = {
  setEmail(address: string): void {
    email = address;
    record('setEmail', { email });
  },
  // Queues no record. `disableDeviceForCurrentUser` reads the same variable, so it has to run
  // before this one to name the member.
  forgetEmail(): void {
    email = undefined;
  },
  trackEvent: (event: string, dataFields: object | null) =>
    record('trackEvent', { email, event, dataFields }),
  trackPushOpen: (
    campaignId: unknown,
    templateId: unknown,
    messageId: unknown,
    isRunning: boolean,
  ) => record('trackPushOpen', { email, campaignId, templateId, messageId, isRunning }),
  disableDeviceForCurrentUser: () => record('disableDeviceForCurrentUser', { email }),
};
