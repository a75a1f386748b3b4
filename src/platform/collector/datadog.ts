/*
 * Turns tracking calls into records queued for `datadog`. The current member and screen live in
 * module variables, and `startView`, `log` and `addError` attach their values as of the call. So
 * `setUser` and `startView` have to run before the records that should mention them.
 */
import { QVConfig } from '@/config/QVConfig';
import { createRecorder } from './recorder';

export type DatadogConfiguration = {
  clientToken: string;
  environmentName: string;
  applicationId: string;
  trackInteractions: boolean;
  trackResources: boolean;
  trackErrors: boolean;
  site: 'US1';
  nativeCrashReportEnabled: boolean;
  /** In percent. */
  sessionSampleRate: number;
  verbosity: 'debug';
  version: string;
  buildNumber: string;
};
type LogLevel = 'debug' | 'info' | 'warn' | 'error';
export type Attributes = Record<string, unknown>;

const record = createRecorder('datadog', () => ({
  'DD-Client-Token': QVConfig.get('datadog.rum.clientToken'),
}));
let user: { id: string } | undefined;
let view: string | undefined;

/** Error tracking: logs, errors, and which screen and member they came from. */
export const datadog = {
  // `clientToken` is left out: each request sends it as a header.
  initialize({ clientToken: _, ...configuration }: DatadogConfiguration): void {
    // Everything but the token goes into the record, which the outbox stores on the device until
    // it's sent.
    record('initialize', configuration);
  },
  setUser(next: { id: string }): void {
    user = next;
    record('setUser', { user });
  },
  // Queues no record. Later ones simply lack `user`, because JSON leaves out undefined values.
  forgetUser(): void {
    user = undefined;
  },
  startView(name: string): void {
    view = name;
    record('startView', { view, user });
  },
  log: (level: LogLevel, message: string, attributes: Attributes = {}) =>
    record('log', { level, message, attributes, view, user }),
  addError: (
    message: string,
    source: 'SOURCE',
    stack: string,
    attributes: Attributes,
    time: number,
  ) => record('addError', { message, source, stack, attributes, time, view, user }),
};
