import { ALERT_TITLE, BUTTON_TEXT_DEFAULT } from '../../errors/texts';
import { getPlatform } from '../../platform';
import { capture, messageOf } from '../../request/reportFailure';
import { lastRefusal } from '../../request/send';
import { getClient } from '../../stream';

type Alert = [title: string, text?: string, button?: string];

interface Failing {
  /** Stands in the console before the failure's own message. */
  log: string;
  /** Without the failure's message, for texts that don't end in one. */
  isWhole?: boolean;
  /** False for what only concerns the console. */
  isCaptured?: boolean;
  /** What the visitor is told, maybe with the failure's message. */
  alert?: Alert | ((message: string) => Alert);
}

/** The usual alert about something that didn't work. */
export const sorry = (text: string): Alert => [ALERT_TITLE, text, BUTTON_TEXT_DEFAULT];

function tellFailure(
  error: unknown,
  { log, isWhole = false, isCaptured = true, alert }: Failing,
): void {
  console.error(isWhole ? log : log + messageOf(error));
  if (isCaptured) capture(error);
  if (!alert) return;
  const told = typeof alert === 'function' ? alert(messageOf(error)) : alert;
  void getPlatform().showErrorMessage(...told);
}

/** Runs what may fail. A failure is told, and passed on. */
export async function told<Result>(failing: Failing, run: () => Promise<Result>): Promise<Result> {
  const known = lastRefusal();
  try {
    return await run();
  } catch (error) {
    // What a refused session leaves without an answer fails as well, for no reason that anybody understands.
    const refusal = lastRefusal();
    const reason = refusal === known ? error : refusal;
    tellFailure(reason, failing);
    throw reason;
  }
}

/** The same where a failure gives nothing. */
export const attempt = <Result>(
  failing: Failing,
  run: () => Promise<Result>,
): Promise<Result | undefined> => told(failing, run).catch(() => undefined);

/** Each session has a client of its own. */
export const isSameSession = async (client: unknown): Promise<boolean> =>
  client === (await getClient());

/** Gives nothing when the session has ended meanwhile: the answer was for somebody else. */
export async function inSession<Answer>(read: () => Promise<Answer>): Promise<Answer | undefined> {
  const client = await getClient();
  const answer = await read();
  return (await isSameSession(client)) ? answer : undefined;
}

export const appCode = async (): Promise<string> => (await getPlatform().getConfig()).appName ?? '';
