/*
 * Simulates page changes, modals and the drawer to test when waiting overlays open. The queue and
 * the count of open modals live in their modules and outlast a test, so tests that open something
 * end by waiting until it no longer counts.
 */
import { endCurrentSession } from '@/lib/session';
import { countOpenModal } from '@/platform/Modal';
import { delayQuestions, openOnPage, openWaitingOverlays } from './openOnPage';

let mockIsDrawerOpen = false;
let mockPage = { key: 'home-1', name: 'HomeFeedStack' };
// Jest hoists these mocks above the variables. The variables are read only when the functions run,
// so each test can reassign them.
jest.mock('./drawerState', () => ({ isDrawerOpen: () => mockIsDrawerOpen }));
jest.mock('./goTo', () => ({
  navigationRef: { isReady: () => true, getCurrentRoute: () => mockPage },
}));

const goToPage = (key: string, name = 'GroupThreadContainer') => {
  mockPage = { key, name };
  return openWaitingOverlays();
};
const goHome = () => goToPage('home-1', 'HomeFeedStack');

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());
/** A closed modal still counts for a moment. */
const waitForModals = () => jest.advanceTimersByTimeAsync(700);

test('overlays wait for their own page, and those without one for home', async () => {
  const opened: string[] = [];
  const open = (name: string, pageKey?: string) =>
    openOnPage(() => void opened.push(name), pageKey);
  await goToPage('thread-1');
  open('question');
  open('error on home', 'home-1');
  open('error in the thread', 'thread-1');
  expect(opened).toEqual(['error in the thread']);
  await goToPage('thread-2');
  expect(opened).toHaveLength(1);
  await goHome();
  expect(opened.slice(1)).toEqual(['error on home']);
  await waitForModals();
  // The error on home counted as a modal. When that count drops to zero, the queue runs again
  // without a page change.
  expect(opened.slice(2)).toEqual(['question']); // during the same visit
  await waitForModals();
});

test('a question waits until a modal has closed, a link has loaded, and the previous question is done', async () => {
  // Holds one callback per obstacle, in the order the loop removes them: the modal, the link, then
  // the first question. The third is added only when that question opens, after the second round.
  const finish: (() => void)[] = [countOpenModal()];
  const load = () => new Promise<void>((resolve) => finish.push(resolve));
  void delayQuestions(load());
  const last = jest.fn();
  openOnPage(load);
  openOnPage(last);
  for (let index = 0; index < 3; index++) {
    await goHome();
    expect(last).not.toHaveBeenCalled();
    finish[index]?.();
    await jest.advanceTimersByTimeAsync(500); // the second tap of a double tap must not reach the question
    expect(last).not.toHaveBeenCalled();
    await waitForModals();
  }
  expect(last).toHaveBeenCalledTimes(1);
  await waitForModals();
});

test('a question doesn’t open over the drawer', async () => {
  const open = jest.fn();
  mockIsDrawerOpen = true;
  openOnPage(open);
  await goHome();
  expect(open).not.toHaveBeenCalled();
  mockIsDrawerOpen = false;
  // Changing the mocked drawer notifies nobody, so the queue has to be run again.
  await goHome();
  expect(open).toHaveBeenCalledTimes(1);
  await waitForModals();
});

test('sign-out drops what is still waiting', async () => {
  const open = jest.fn();
  await goToPage('thread-1');
  openOnPage(open);
  endCurrentSession();
  // The question was queued under the ended session, so this run discards it although home is
  // free.
  await goHome();
  expect(open).not.toHaveBeenCalled();
});
