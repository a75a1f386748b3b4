import { endCurrentSession } from '@/lib/session';
import { countOpenModal } from '@/platform/Modal';
import { delayQuestions, openOnPage, openWaitingOverlays } from './openOnPage';

let mockIsDrawerOpen = false;
let mockPage = { key: 'home-1', name: 'HomeFeedStack' };
jest.mock('./drawerState', () => ({ isDrawerOpen: () => mockIsDrawerOpen }));
jest.mock('./goTo', () => ({
  navigationRef: { isReady: () => true, getCurrentRoute: () => mockPage },
}));

const goToPage = (key: string, name = 'GroupThreadContainer') => {
  mockPage = { key, name };
  return openWaitingOverlays();
};
const goHome = () => goToPage('home-1', 'HomeFeedStack');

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
  await goHome();
  expect(opened.slice(2)).toEqual(['question']);
});

test('questions come one at a time, without those that are no longer needed, and only after a modal has closed', async () => {
  jest.useFakeTimers();
  const questions = [false, true, true].map((isNeeded) => jest.fn(async () => isNeeded));
  const countCalls = () => questions.map(({ mock }) => mock.calls.length);
  const onClose = countOpenModal();
  for (const question of questions) openOnPage(question);
  onClose();
  await jest.advanceTimersByTimeAsync(500); // the second tap of a double tap must not reach the question
  expect(countCalls()).toEqual([0, 0, 0]);
  await jest.advanceTimersByTimeAsync(500);
  expect(countCalls()).toEqual([1, 1, 0]);
  await goHome();
  expect(countCalls()).toEqual([1, 1, 1]);
  jest.useRealTimers();
});

test('a question waits while the previous one or a link is still loading', async () => {
  const settle: (() => void)[] = [];
  const load = () => new Promise<void>((resolve) => settle.push(resolve));
  const second = jest.fn();
  openOnPage(load);
  openOnPage(second);
  const link = delayQuestions(load());
  for (const finish of settle) {
    await goHome();
    expect(second).not.toHaveBeenCalled();
    finish();
  }
  await link;
  await goHome();
  expect(second).toHaveBeenCalledTimes(1);
});

test('a question doesn’t open over the drawer', async () => {
  const open = jest.fn();
  mockIsDrawerOpen = true;
  openOnPage(open);
  await goHome();
  expect(open).not.toHaveBeenCalled();
  mockIsDrawerOpen = false;
  await goHome();
  expect(open).toHaveBeenCalledTimes(1);
});

test('sign-out drops what is still waiting', async () => {
  const open = jest.fn();
  await goToPage('thread-1');
  openOnPage(open);
  endCurrentSession();
  await goHome();
  expect(open).not.toHaveBeenCalled();
});
