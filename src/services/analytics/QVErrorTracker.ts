/*
 * Sends errors, messages and breadcrumbs to Datadog. `notify` is the main path: `toReport` turns
 * any value into a redacted message and stack, the level is chosen, and the report goes out
 * together with its redacted context. `initialize` also routes uncaught errors into `notify`, if
 * the configuration asks for it. A failure while reporting ends up in the console only.
 */
import { QVConfig } from '@/config/QVConfig';
import { datadog, type Attributes, type DatadogConfiguration } from '@/platform/collector/datadog';
import { onUncaughtError } from '@/platform/collector/uncaughtErrors';
import { isNetworkError } from '@/platform/request';
import { buildNumber, version } from '@/resources/device';
import { AttemptCancelledError } from '@/store/signInAttempt';
import { redact, redactMessage } from './redact';

type ReportLevel = 'error' | 'warning' | 'info' | 'debug';

const NO_STACK = 'No stack trace available';

/** Returns message and stack without private data. For objects and errors without a message, the message is their JSON. */
function toReport(value: unknown): { message: string; stack: string } {
  const isText = typeof value === 'string';
  if (!isText && !(value instanceof Error && value.message)) {
    // Takes the error's own enumerable fields, such as a code. Passing the error itself to
    // `redact` would return just its empty message.
    const fields = value instanceof Error ? Object.fromEntries(Object.entries(value)) : value;
    // `JSON.stringify` returns undefined for undefined and for functions, so `String` supplies the
    // message, for example "undefined".
    const message = JSON.stringify(redact(fields)) ?? String(value);
    return { message, stack: new Error(message).stack ?? NO_STACK };
  }
  const error = isText ? new Error(value) : value;
  const message = redactMessage(error.message);
  // The stack usually repeats the message, so the private text must be replaced there too. The
  // replacement is a function because `$` has a special meaning in a replacement string.
  return { message, stack: error.stack?.replace(error.message, () => message) ?? NO_STACK };
}

/** Facade for the error tracker. Its methods don't throw, except `initialize`. */
export const QVErrorTracker = {
  createConfiguration: (): DatadogConfiguration => ({
    clientToken: QVConfig.get('datadog.rum.clientToken'),
    environmentName: QVConfig.get('environmentName'),
    applicationId: QVConfig.get('datadog.rum.appId'),
    trackInteractions: true,
    trackResources: true,
    trackErrors: true,
    site: 'US1',
    nativeCrashReportEnabled: true,
    sessionSampleRate: 100,
    verbosity: 'debug',
    version,
    buildNumber,
  }),

  /** Throws if the error tracker can't start. */
  async initialize(configuration: DatadogConfiguration): Promise<void> {
    try {
      datadog.initialize(configuration);
      // Registered only after Datadog has started; if `initialize` throws, no handler is added.
      if (configuration.trackErrors) onUncaughtError((error) => QVErrorTracker.notify(error));
      console.debug('DataDog RUM initialization successful');
    } catch (failure) {
      console.error('DataDog RUM initialization failed', failure);
      throw failure;
    }
  },

  leaveBreadcrumb(text: string): void {
    console.debug(text);
    datadog.log('info', text, { type: 'breadcrumb' });
  },

  setUser: (id: string): void => datadog.setUser({ id }),
  forgetUser: (): void => datadog.forgetUser(),

  message: (text: string, context: Attributes = {}): void =>
    datadog.log('info', text, redact(context) as Attributes),

  /** Reports an error. Network failures are always reported as warnings. */
  notify(error: unknown, context: Attributes | null = {}, level?: ReportLevel): void {
    if (error instanceof AttemptCancelledError) return; // not an error: the user has left the sign-in page
    try {
      const { message, stack } = toReport(error);
      // The network check comes first, so it overrides an explicit level: a failed request passed
      // with "info" is still a warning.
      const severity = isNetworkError(error) ? 'warning' : level || 'error';
      console.debug('QVErrorTracker notify', severity, message);
      // The context is spread last, so its `error` or `stack` replaces the generated one.
      // Spreading null adds nothing.
      const attributes = { error: message, stack, ...(redact(context) as Attributes | null) };
      if (severity === 'warning') datadog.log('warn', message, attributes);
      else if (severity === 'info' || severity === 'debug')
        datadog.log(severity, message, attributes);
      else {
        // Errors are sent twice, as an error with its stack and as a log entry.
        datadog.addError(message, 'SOURCE', stack, attributes, Date.now());
        datadog.log('error', message, attributes);
      }
    } catch (failure) {
      // Calling `notify` here could fail again in the same way and recurse.
      console.debug('QVErrorTracker threw an exception...', failure);
    }
  },
};
