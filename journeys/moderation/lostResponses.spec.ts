/*
 * Supplies testLostResponses with the moderation actions that can be started from a post by Kit.
 * Blocking, hiding and asking for support share one builder because they need only a confirmation,
 * whereas a report leads through a reason and a page of its own. The counts are read from the
 * sandbox and not from the page, so they show what was really carried out.
 */
import type { Page } from '@playwright/test';
import { testLostResponses, type Write } from '../testLostResponses';
import { expect, type Services } from '../fixtures';
import { button, home, post } from '../steps';
import { confirm, openMenuEntry } from './steps';

const postText = 'Buy my cure';

const expectPostHidden = (page: Page) => expect(post(page, postText)).toHaveCount(0);
/**
 * Returns a function that reads the list anew at each call. A duplicate id raises the count to 2,
 * which a mere search for “kit” would miss.
 */
const countInList =
  (list: 'blockedIds' | 'hiddenIds') =>
  ({ sandbox }: Services) =>
    sandbox.world.members.demo?.[list].filter((id) => id === 'kit').length ?? 0;
const countReports = ({ sandbox }: Services) => sandbox.world.reports.length;

/** A menu entry that only needs a confirmation and then returns home. */
const menuEntry = (
  entry: string,
  path: string,
  errorText: string,
  count: Write['count'],
): Write => ({
  request: { method: 'POST', path },
  open: (page, services) => openMenuEntry(page, services, postText, entry),
  press: confirm,
  errorText,
  async expectResult(page) {
    await expect(home(page)).toBeVisible();
    await expect(page.getByRole('article').first()).toBeVisible();
    // A request for support is counted among the reports but hides nothing, so the post is
    // expected to vanish only for the other two. The test works because countReports is passed on
    // as the same function.
    if (count !== countReports) await expectPostHidden(page);
  },
  count,
});

testLostResponses({
  'blocking a member': menuEntry(
    'Block @',
    '/core/blockUser',
    'There was a problem blocking this user.',
    countInList('blockedIds'),
  ),
  'hiding a member’s posts': menuEntry(
    'Hide posts',
    '/core/shared/hideUserPosts',
    'There was a problem hiding this user.',
    countInList('hiddenIds'),
  ),
  'a request for support': menuEntry(
    'Find support',
    '/core/shared/sendSupport',
    'Your message can’t be sent',
    countReports,
  ),
  'a report': {
    request: { method: 'POST', path: '/core/shared/reportUser' },
    async open(page, services) {
      // Stops at the last page before sending, so that press triggers only the request under test.
      await openMenuEntry(page, services, postText, 'Report post');
      await page.getByRole('radio', { name: /unkind/ }).click();
      await button(page, 'Continue').last().click();
    },
    press: (page) => button(page, 'Send Report').click(),
    errorText: 'There was a problem reporting this user.',
    async expectResult(page) {
      const done = button(page, 'Done').last();
      // The wait covers both outcomes, a page with Done or a feed, and Done is clicked only if it
      // is there.
      await expect(done.or(page.getByRole('article')).first()).toBeVisible();
      if (await done.isVisible()) await done.click();
      await expectPostHidden(page);
    },
    count: countReports,
  },
});
