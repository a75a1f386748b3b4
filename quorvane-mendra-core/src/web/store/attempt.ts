import { ALERT_TITLE, BUTTON_TEXT_DEFAULT } from '../../errors/texts';
import { getPlatform } from '../../platform';
import { captureError, getErrorMessage } from '../../request/reportFailure';
import { getLastSessionError } from '../../request/send';
import { getClient } from '../../stream';

type Alert = [title: string, text?: string, button?: string];

interface FailureOptions {
  /** Logged before the error's message. */
  log: string;
  /** Whether to log only `log`, without the error's message. */
  omitErrorMessage?: boolean;
  /** False to only log the error, without sending it to the app's error tracking. */
  isCaptured?: boolean;
  /** Alert for the user, optionally with the error's message. */
  alert?: Alert | ((message: string) => Alert);
}

/** Standard alert for errors. */
export const errorAlert = (text: string): Alert => [ALERT_TITLE, text, BUTTON_TEXT_DEFAULT];

function handleFailure(
  error: unknown,
  { log, omitErrorMessage = false, isCaptured = true, alert }: FailureOptions,
): void {
  console.error(omitErrorMessage ? log : log + getErrorMessage(error));
  if (isCaptured) captureError(error);
  if (!alert) return;
  const alertArguments = typeof alert === 'function' ? alert(getErrorMessage(error)) : alert;
  void getPlatform().showErrorMessage(...alertArguments);
}

/** Runs a function. Its errors are logged, reported and shown as set in `options`, and then rethrown. */
export async function attemptOrThrow<Result>(
  options: FailureOptions,
  run: () => Promise<Result>,
): Promise<Result> {
  const previousSessionError = getLastSessionError();
  try {
    return await run();
  } catch (error) {
    // If the session is invalid, requests resolve with undefined, and the code that uses the result throws a misleading
    // error. Handle the session's error instead.
    const sessionError = getLastSessionError();
    const reason = sessionError === previousSessionError ? error : sessionError;
    handleFailure(reason, options);
    throw reason;
  }
}

/** Like `attemptOrThrow`, but returns undefined on errors. */
export const attempt = <Result>(
  options: FailureOptions,
  run: () => Promise<Result>,
): Promise<Result | undefined> => attemptOrThrow(options, run).catch(() => undefined);

/** Whether `client` belongs to the current session. Each session has its own client. */
export const isSameSession = async (client: unknown): Promise<boolean> =>
  client === (await getClient());

/** Returns the result of `load`, or undefined if the session has changed: another member may be signed in now. */
export async function inSession<Result>(load: () => Promise<Result>): Promise<Result | undefined> {
  const client = await getClient();
  const result = await load();
  return (await isSameSession(client)) ? result : undefined;
}

export const getAppName = async (): Promise<string> =>
  (await getPlatform().getConfig()).appName ?? '';
