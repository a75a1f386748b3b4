import { currentSession } from '@/lib/session';
import { countOpenModal, openModalCount } from '@/platform/Modal';
import { constants } from '@/resources/constants';
import { isDrawerOpen } from './drawerState';
import { navigationRef } from './goTo';

type Open = () => unknown;

/** Overlays that wait for their page, oldest first. */
let waitingOverlays: { open: Open; pageKey?: string; session: number }[] = [];

/** Delays the app's own questions until the promise settles, as if a modal was open. Returns its result. */
export async function delayQuestions<Result>(promise: Result): Promise<Awaited<Result>> {
  const onSettled = countOpenModal();
  try {
    return await promise;
  } finally {
    onSettled();
  }
}

/** Overlays take the focus, so they wait until the member hasn't typed for this long. */
const TYPING_PAUSE_MS = 2000;
let typingTimer: ReturnType<typeof setTimeout> | undefined;
let typingPauseListeners: (() => void)[] = [];

/** Called whenever the text of a post, comment or chat message changes. */
export function delayOverlaysWhileTyping(): void {
  clearTimeout(typingTimer);
  typingTimer = setTimeout(() => {
    typingTimer = undefined;
    for (const listener of typingPauseListeners) listener();
    typingPauseListeners = [];
    void openWaitingOverlays();
  }, TYPING_PAUSE_MS);
}

/** Resolves once the member isn't typing. For alerts that may open on any page. */
export const waitForTypingPause = (): Promise<void> =>
  new Promise((resolve) => {
    if (typingTimer) typingPauseListeners.push(resolve);
    else resolve();
  });

/**
 * Opens the overlays that wait for the focused page. Runs after every page change, when a modal or alert has closed, and when the
 * member has stopped typing.
 */
export async function openWaitingOverlays(): Promise<void> {
  const page = navigationRef.isReady() ? navigationRef.getCurrentRoute() : undefined;
  if (!page || typingTimer) return;
  waitingOverlays = waitingOverlays.filter(({ session }) => session === currentSession());
  const ownOverlays = waitingOverlays.filter(({ pageKey }) => pageKey === page.key);
  waitingOverlays = waitingOverlays.filter((overlay) => !ownOverlays.includes(overlay));
  // Afterwards, this function runs again. An outdated error opens nothing, so no closing alert would trigger that.
  for (const { open } of ownOverlays) void delayQuestions(open());

  // The app's own questions come one at a time, and never over another overlay.
  const isHomeFree =
    page.name === constants.HOME_FEED_TAB_STACK_NAME &&
    openModalCount.get() === 0 &&
    !isDrawerOpen();
  const question = waitingOverlays.find(({ pageKey }) => pageKey === undefined);
  if (!isHomeFree || !question) return;
  waitingOverlays = waitingOverlays.filter((overlay) => overlay !== question);
  // The question may first check the device's storage. Meanwhile, the next one must not open.
  await delayQuestions(question.open()).catch((failure: unknown) =>
    console.warn('A question did not open', failure),
  );
}
openModalCount.subscribe(() => void openWaitingOverlays());

/**
 * Opens an overlay or page that the member didn't request, such as a question or an error. Elsewhere, it could interrupt their
 * typing, so it waits until its page is focused: the one with `pageKey`, or home. Dropped on sign-out.
 */
export function openOnPage(open: Open, pageKey?: string): void {
  waitingOverlays.push({ open, pageKey, session: currentSession() });
  void openWaitingOverlays();
}
