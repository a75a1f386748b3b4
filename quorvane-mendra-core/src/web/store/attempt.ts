import { ALERT_TITLE, BUTTON_TEXT_DEFAULT } from '../../errors/texts';
import { getPlatform } from '../../platform';
import { captureError, getErrorMessage } from '../../request/reportFailure';
import { getLastSessionError } from '../../request/send';
import { getClient } from '../../stream';

type Alert = [title: string, text?: string, button?: string];

interface FailureOptions {
  /** Logged before the error's message. */
  log: string;
  /** Whether `log` is the full message. Otherwise the error's message is appended. */
  isFullMessage?: boolean;
  /** False to log the error without sending it to the host's error tracking. */
  isCaptured?: boolean;
  /** Alert for the user, optionally with the error's message. */
  alert?: Alert | ((message: string) => Alert);
}

/** Standard alert for errors. */
export const errorAlert = (text: string): Alert => [ALERT_TITLE, text, BUTTON_TEXT_DEFAULT];

function handleFailure(
  error: unknown,
  { log, isFullMessage = false, isCaptured = true, alert }: FailureOptions,
): void {
  console.error(isFullMessage ? log : log + getErrorMessage(error));
  if (isCaptured) captureError(error);
  if (!alert) return;
  const alertArguments = typeof alert === 'function' ? alert(getErrorMessage(error)) : alert;
  void getPlatform().showErrorMessage(...alertArguments);
}

/** Runs a function. Logs, reports and rethrows its errors. */
export async function attemptOrThrow<Result>(
  options: FailureOptions,
  run: () => Promise<Result>,
): Promise<Result> {
  const previousSessionError = getLastSessionError();
  try {
    return await run();
  } catch (error) {
    // With an invalid session, requests resolve with undefined and cause misleading errors. Use the session's error.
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

/** Whether `client` belongs to the current session: each session has its own. */
export const isSameSession = async (client: unknown): Promise<boolean> =>
  client === (await getClient());

/** Returns undefined if the session changed in the meantime, because the result belongs to the previous member. */
export async function inSession<Result>(load: () => Promise<Result>): Promise<Result | undefined> {
  const client = await getClient();
  const result = await load();
  return (await isSameSession(client)) ? result : undefined;
}

export const getAppName = async (): Promise<string> =>
  (await getPlatform().getConfig()).appName ?? '';
