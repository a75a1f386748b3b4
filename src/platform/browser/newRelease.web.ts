import { request } from '@/platform/request';
import { restartApp } from '@/platform/restart';

const REQUEST_TIMEOUT_MS = 10_000;
/** On a slow connection, a reload takes a while. A second reload within this time would cancel the first and start over. */
const RELOAD_TIMEOUT_MS = 60_000;

/** The name of the app's entry script contains its hash, so it changes with every release. */
const findEntryScript = (text: string): string | undefined => /\/index-\w+\.js/.exec(text)?.[0];

const runningScript = findEntryScript([...document.scripts].map(({ src }) => src).join(' '));

type HistoryState = { restartedFor?: string } | null;

/** The release for which the page was last reloaded. It's stored in the history entry's state, which survives the reload. */
const restartedFor = (history.state as HistoryState)?.restartedFor;

let lastRestart = -Infinity;

async function fetchLatestScript(): Promise<string | undefined> {
  try {
    const response = await request('/', { cache: 'no-store', timeout: REQUEST_TIMEOUT_MS });
    return response.ok ? findEntryScript(await response.text()) : undefined;
  } catch {
    return undefined; // offline
  }
}

/**
 * Reloads the page if the server has another release by now, because it may no longer have the chunks of the release that is
 * running. Doesn't reload if `isStillNeeded` returns false once the server has responded.
 */
export async function restartForNewRelease(isStillNeeded: () => boolean): Promise<void> {
  const latestScript = await fetchLatestScript();
  if (!runningScript || !latestScript || latestScript === runningScript) return;
  // The page was already reloaded for this release, but got the old one from a cache or another server. That would happen again.
  if (latestScript === restartedFor) return;
  if (!isStillNeeded() || performance.now() - lastRestart < RELOAD_TIMEOUT_MS) return;
  lastRestart = performance.now();
  history.replaceState({ ...(history.state as HistoryState), restartedFor: latestScript }, '');
  await restartApp();
}
