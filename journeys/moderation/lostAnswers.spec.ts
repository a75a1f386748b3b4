/*
 * Describes four entries of the post menu as data for areDoneOnce. Each one says how to reach and
 * press the button, which request and error text belong to it, what the page shows afterwards, and
 * how often the sandbox has recorded the action.
 */
import type { Page } from '@playwright/test';
import { areDoneOnce, type Write } from '../doneOnce';
import { expect, type Services } from '../fixtures';
import { button, home, post } from '../steps';
import { confirm, openMenuEntry } from './steps';

const words = 'Buy my cure';

const isAway = (page: Page) => expect(post(page, words)).toHaveCount(0);
/**
 * Counts the entries instead of looking for one, so an action carried out twice gives 2. Without
 * demo the result is 0.
 */
const isIn =
  (list: 'blockedIds' | 'hiddenIds') =>
  ({ sandbox }: Services) =>
    sandbox.world.members.demo?.[list].filter((id) => id === 'kit').length ?? 0;
const sent = ({ sandbox }: Services) => sandbox.world.reports.length;

/** An entry of the menu that only has to be confirmed. Then home is in front again. */
const step = (entry: string, path: string, loss: string, count: Write['count']): Write => ({
  request: { method: 'POST', path },
  open: (page, services) => openMenuEntry(page, services, words, entry),
  press: confirm,
  loss,
  async find(page) {
    await expect(home(page)).toBeVisible();
    await expect(page.getByRole('article').first()).toBeVisible();
    // Compares the functions themselves. A call for help passes sent and leaves the post in place,
    // while isIn() returns a new function and so leads to the check.
    if (count !== sent) await isAway(page);
  },
  count,
});

areDoneOnce({
  'a block': step(
    'Block @',
    '/core/blockUser',
    'There was a problem blocking this user.',
    isIn('blockedIds'),
  ),
  'hiding somebody’s posts': step(
    'Hide posts',
    '/core/shared/hideUserPosts',
    'There was a problem hiding this user.',
    isIn('hiddenIds'),
  ),
  'a call for help': step(
    'Find support',
    '/core/shared/sendSupport',
    'Your message can’t be sent',
    sent,
  ),
  'a report': {
    request: { method: 'POST', path: '/core/shared/reportUser' },
    async open(page, services) {
      await openMenuEntry(page, services, words, 'Report post');
      await page.getByRole('radio', { name: /unkind/ }).click();
      await button(page, 'Continue').last().click();
    },
    press: (page) => button(page, 'Send Report').click(),
    loss: 'There was a problem reporting this user.',
    async find(page) {
      const done = button(page, 'Done').last();
      // Either the final page or the feed may be in front, so the wait accepts both. Only then can
      // isVisible(), which doesn’t wait, decide.
      await expect(done.or(page.getByRole('article')).first()).toBeVisible();
      if (await done.isVisible()) await done.click();
      await isAway(page);
    },
    count: sent,
  },
});
