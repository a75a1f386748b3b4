import { QVConfig } from '@/config/QVConfig';
import { datadog, type Attributes, type DatadogConfiguration } from '@/platform/collector/datadog';
import { onUncaughtError } from '@/platform/collector/uncaughtErrors';
import { isNetworkFailure } from '@/platform/request';
import { buildNumber, version } from '@/resources/device';
import { AttemptOver } from '@/store/attempt';

type ReportLevel = 'error' | 'warning' | 'info' | 'debug';

/** Neither logs nor reports hold a credential, whatever a caller hands in. */
const readable = (key: string, value: unknown): unknown => {
  if (value && /token|password|secret/i.test(key)) return '***';
  return value instanceof Error ? value.message : value;
};
const textOf = (value: unknown): string => JSON.stringify(value, readable) ?? String(value);

function toError(reported: unknown): Error {
  if (reported instanceof Error && reported.message) return reported;
  if (reported instanceof Error) return new Error(JSON.stringify(reported, readable));
  return new Error(typeof reported === 'string' ? reported : textOf(reported));
}

/** The app's one way to the error tracker. Nothing here fails for the caller. */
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

  /** The one exception: a failed start is raised again. */
  async initialize(configuration: DatadogConfiguration): Promise<void> {
    try {
      datadog.initialize(configuration);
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

  message: (text: string, context: Attributes = {}): void => datadog.log('info', text, context),

  /** A lost connection is never more than a warning. */
  notify(reported: unknown, context: Attributes | null = {}, level?: ReportLevel): void {
    if (reported instanceof AttemptOver) return;
    try {
      const { message, stack = 'No stack trace available' } = toError(reported);
      const severity = isNetworkFailure(reported) ? 'warning' : level || 'error';
      console.debug('QVErrorTracker notify', severity, message);
      const attributes = JSON.parse(textOf({ error: message, stack, ...context })) as Attributes;
      if (severity === 'warning') datadog.log('warn', message, attributes);
      else if (severity === 'info' || severity === 'debug')
        datadog.log(severity, message, attributes);
      else {
        datadog.addError(message, 'SOURCE', stack, attributes, Date.now());
        datadog.log('error', message, attributes);
      }
    } catch (failure) {
      console.debug('QVErrorTracker threw an exception...', failure);
    }
  },
};
