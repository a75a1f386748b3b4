import { endCurrentSession } from '@/lib/session';
import { openOnPage, openWaitingOverlays } from './openOnPage';

let mockPage = { key: 'home-1', name: 'HomeFeedStack' };
let mockIsModalShown = false;
jest.mock('./goTo', () => ({
  navigationRef: { isReady: () => true, getCurrentRoute: () => mockPage },
}));
jest.mock('@/platform/Modal', () => ({ isModalShown: () => mockIsModalShown }));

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

test('questions come one at a time, without those that are no longer needed, and never over a modal', async () => {
  const questions = [false, true, true].map((isNeeded) => jest.fn(async () => isNeeded));
  const countCalls = () => questions.map(({ mock }) => mock.calls.length);
  mockIsModalShown = true;
  for (const question of questions) openOnPage(question);
  expect(countCalls()).toEqual([0, 0, 0]);
  mockIsModalShown = false;
  await goHome();
  expect(countCalls()).toEqual([1, 1, 0]);
  await goHome();
  expect(countCalls()).toEqual([1, 1, 1]);
});

test('sign-out drops what is still waiting', async () => {
  const open = jest.fn();
  await goToPage('thread-1');
  openOnPage(open);
  endCurrentSession();
  await goHome();
  expect(open).not.toHaveBeenCalled();
});
