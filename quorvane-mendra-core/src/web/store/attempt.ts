import { ALERT_TITLE, BUTTON_TEXT_DEFAULT } from '../../errors/texts';
import { getPlatform } from '../../platform';
import { capture, messageOf } from '../../request/reportFailure';

interface Failing {
  /** Stands in the console before the failure's own message. */
  log: string;
  /** Without the failure's message, for texts that don't end in one. */
  isWhole?: boolean;
  /** False for what only concerns the console. */
  isCaptured?: boolean;
  /** Title, text and button of what the visitor is told. */
  alert?: [string, string?, string?];
}

/** The usual alert about something that didn't work. */
export const sorry = (text: string): Failing['alert'] => [ALERT_TITLE, text, BUTTON_TEXT_DEFAULT];

export function tellFailure(
  error: unknown,
  { log, isWhole = false, isCaptured = true, alert }: Failing,
): void {
  console.error(isWhole ? log : log + messageOf(error));
  if (isCaptured) capture(error);
  if (alert) void getPlatform().showErrorMessage(...alert);
}

/** Runs what may fail. A failure is told, and gives nothing. */
export async function attempt<Result>(
  failing: Failing,
  run: () => Promise<Result>,
): Promise<Result | undefined> {
  try {
    return await run();
  } catch (error) {
    tellFailure(error, failing);
    return undefined;
  }
}

export const appCode = async (): Promise<string> => (await getPlatform().getConfig()).appName ?? '';
