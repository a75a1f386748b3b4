/*
 * Plays a member leaving the app by logging out, losing the session, deleting the account or
 * switching to other services, and checks what stays behind in the browser, at the sandbox and on
 * the screen. The demo member starts signed in, and in several tests ann then signs in on the same
 * page, where leftovers of the first would reach the second. Faults are ordered, or requests held,
 * before the press that should meet them, and those ordered for 100 times are removed through
 * /control/faults once the welcome screen shows.
 */
import type { Page } from '@playwright/test';
import { composer, openChat, said, say } from '../chat/steps';
import {
  button,
  callsTo,
  enterPassword,
  field,
  hold,
  kitchen,
  lookAway,
  order,
  post,
} from '../steps';
import { expect, test, type Services } from '../fixtures';
import { openSettings, toggle } from './steps';

/**
 * The assertion retries, so this also waits until a log-out has got as far as the screen.
 */
const welcome = (page: Page) => expect(button(page, 'Let’s Go!')).toBeVisible();

/** All that the browser keeps for the app. */
const kept = (page: Page) =>
  page.evaluate(() => JSON.stringify([localStorage, sessionStorage].map(Object.entries)));
/**
 * Searches keys as well as values, which lets a test look for 'store.user.accessToken' by name.
 * Quotes inside stored values are escaped in this text, so a search text with quotes needs the
 * clean-up done in found.
 */
const isKept = async (page: Page, text: string) => (await kept(page)).includes(text);

/**
 * Ends after the password. Callers type the six digits themselves, because a deleted account meets
 * an alert here instead of the code fields.
 */
async function signInAs(page: Page, email: string): Promise<void> {
  await page.getByRole('link', { name: 'Sign in' }).click();
  await enterPassword(page, email);
}

test('whoever has used everything and logs out is gone, and the next member sees and sends nothing of theirs', async ({
  signedIn: page,
}) => {
  test.slow(); // many pages
  const logged: string[] = [];
  page.on('console', (line) => logged.push(line.text()));
  await expect(page.getByRole('article').first()).toBeVisible();
  await openChat(page, 'ann');
  await say(page, 'The scan was clear');
  await expect(said(page, 'The scan was clear')).toBeVisible();
  await composer(page).fill('Half a thought');
  await page.goto('/Tabs/GroupFeedContainer?groupId=kitchen-table');
  await expect(page.getByRole('article').first()).toBeVisible();
  await page.goto('/');
  await button(page, 'Search').click();
  await page.getByRole('textbox', { name: /^Search / }).fill('a lump again');
  await page.keyboard.press('Enter');
  // The search term has to be in storage before the next goto leaves the page, or its absence
  // after the log-out would prove nothing.
  await expect.poll(() => isKept(page, 'a lump again')).toBe(true);
  await page.goto('/Tabs/DiscoverAllPodcastsContainer');
  await button(page, /^Play /)
    .first()
    .click();
  await expect(button(page, 'Pause')).toBeVisible();
  for (const name of ['YourProfileModal', 'EditProfileModal', 'Bookmarks', 'MessagesContainer']) {
    await page.goto(`/Tabs/${name}`);
    await expect(page.getByRole('heading').filter({ visible: true }).first()).toBeVisible();
  }
  await page.goto('/Tabs/Settings');
  await page.getByRole('link', { name: 'Learn more with our FAQ' }).click(); // the site gets the tokens
  await expect(page.frameLocator('iframe').getByRole('heading').first()).toBeVisible();
  await button(page, 'Back').last().click();
  const data = { sendbird: { channel: { channel_url: 'x' }, message: 'Call me about the scan' } };
  await page.request.post('/control/push', { data: { member: 'demo', message: 'Scan', data } });

  // Read while demo is still signed in, as the log-out should remove both. The values are stored
  // as JSON, and parsing takes off the quotes that would otherwise become part of the search text.
  const { streamToken, accessToken } = await page.evaluate(() => ({
    streamToken: JSON.parse(localStorage.getItem('store.user.streamToken') ?? ''),
    accessToken: JSON.parse(localStorage.getItem('store.user.accessToken') ?? ''),
  }));
  const diagnosis = '"diseaseTypeCode":"vdr-ii"';
  const theirs = [
    ...['"demo"', diagnosis, '"DiseaseType":"vdr-ii"', 'demo@example.com', 'Lindqvist', '53703'],
    ...['scan', 'Scan', 'Half a thought', 'a lump again', streamToken, accessToken],
  ];
  const found = async () => {
    // Stored values are often JSON inside JSON, where "demo" turns into \"demo\". Without the
    // backslashes, the quoted texts match at whatever depth they are nested.
    const text = (await kept(page)).replaceAll('\\', '');
    return theirs.filter((one) => text.includes(one));
  };
  // Shows that the search does find things while demo is signed in. Without this, the empty lists
  // expected below could come from a search that never matches.
  expect(await found()).toEqual(expect.arrayContaining(['"demo"', diagnosis, streamToken]));

  // A refused log-out keeps the member signed in on the settings page, so the same button can be
  // pressed again once the alert is closed.
  await order(page, { path: '/core/native/logout', status: 400, body: { message: 'Not now' } });
  await button(page, 'Logout').click();
  await expect(page.getByRole('alertdialog')).toContainText('There was a problem logging you out.');
  await button(page, 'OK').click();
  await order(page, { path: '/core/native/logout', lost: true }); // it is done all the same
  // With the chat requests held, the welcome screen shows up only if the log-out doesn't wait for
  // their answers.
  await order(page, { path: '/chat', held: true, times: 100 });
  await button(page, 'Logout').click();
  await welcome(page);
  await page.request.delete('/control/faults');
  // Polled, since the clearing may go on after the welcome screen appears. The check after the
  // reload is made just once, after a pause, to catch anything written back late.
  await expect.poll(found).toEqual([]);
  await page.reload();
  await welcome(page);
  await page.waitForTimeout(1500); // for whatever still waits to be written or sent
  expect(await found()).toEqual([]);

  const callsSince = async (time: number, path: string): Promise<string> => {
    const answer = await page.request.get('/control/calls', { params: { path } });
    const calls: { at: number }[] = await answer.json();
    // The times of the calls are compared with Date.now() of the test, so both have to come from
    // the same clock. Backslashes go for the same reason as in found.
    return JSON.stringify(calls.filter(({ at }) => at > time)).replaceAll('\\', '');
  };
  const since = Date.now();
  await page.reload();
  await welcome(page);
  // Waits until an event has been collected, so that the next line has something to search when it
  // expects no '"demo"'.
  await expect.poll(() => callsSince(since, '/collect')).toContain('WelcomeScreen:Viewed');
  expect(await callsSince(since, '/collect')).not.toContain('"demo"');
  await signInAs(page, 'ann@example.com');
  await expect(field(page, 'Digit 1 of 6')).toBeFocused();
  await page.keyboard.type('123456');
  await expect(page.getByRole('article').first()).toBeVisible();
  await page.waitForTimeout(1500);
  // The calls count from the last reload, but the console lines come from the whole test. A
  // private text logged while demo was still signed in fails the test too.
  const told = (await callsSince(since, '/')) + logged.join('\n');
  const isTold = (one: string) => one !== '"demo"' && told.includes(one); // posts name their authors
  expect(theirs.filter(isTold)).toEqual([]);
});

async function flipSwitch(page: Page): Promise<void> {
  await openSettings(page);
  await toggle(page, 'Show your profile to other members').click();
}
async function changeName(page: Page): Promise<void> {
  await page.goto('/Tabs/YourProfileModal/EditProfileModal');
  await field(page, 'Username (what others will see)').fill('Maya Lake');
  await button(page, 'Save').click();
}
async function deleteAccount(page: Page): Promise<void> {
  await openSettings(page);
  await button(page, 'Delete Account').click();
  await button(page, 'OK').click();
}
const startAgain = (page: Page) => page.reload();
const openForums = (page: Page) => page.getByRole('tab', { name: 'Forums' }).click();
/**
 * The post goes straight into the sandbox under demo's name and before the page opens, so that the
 * feed loads with it and offers its author the edit.
 */
async function editPost(page: Page, { sandbox }: Services): Promise<void> {
  sandbox.feeds.addPost({ by: 'demo', text: 'Soup at six', group: kitchen });
  await page.goto(`/Tabs/GroupFeedContainer?groupId=${kitchen.id}`);
  await post(page, 'Soup at six').getByRole('button', { name: 'More' }).click();
  await page.getByRole('menuitem', { name: 'Edit post' }).click();
  await page.getByRole('textbox').filter({ visible: true }).fill('Soup at seven');
  await button(page, 'Save').click();
}
const lost = { offline: true };
/**
 * Serves twice: as the held answer in the case of a refusal, and in each case as the answer that
 * ends demo's session.
 */
const isOver = {
  status: 401,
  body: { message: 'Please sign in again.', exception: { code: 'INVALID_ACCESS_TOKEN' } },
};

// Each row holds the title, the path to hold, the action that calls it and the fault passed to
// hold. 'as const' keeps the rows as tuples, so each part has its own type when taken apart.
for (const [what, path, begin, fault] of [
  ['a switch that fails', '/core/native/userDeviceSetting', flipSwitch, lost],
  ['a switch that waits', '/core/native/getUserDeviceSettings', flipSwitch, { times: 5 }],
  ['a profile that fails to be saved', '/core/shared/updateUserProfile', changeName, lost],
  ['an account that fails to be deleted', '/core/shared/deleteMyUser', deleteAccount, lost],
  ['an account that is deleted', '/core/shared/deleteMyUser', deleteAccount, {}],
  ['a refusal', '/core/shared/getScheduledLiveDiscussions', startAgain, isOver],
  ['a list of forums that fails to load', '/core/native/getForums', openForums, lost],
  ['an edit that fails', '/core/shared/editStreamActivityText', editPost, lost],
] as const) {
  test(`${what} once the next member has signed in changes nothing of theirs`, async ({
    signedIn: page,
    services,
  }) => {
    const { sandbox } = services;
    // The default value is evaluated on each call, so a call without arguments reads ann's record
    // as it is at that moment.
    const recordOf = ({ profile, settings } = sandbox.world.members.ann!) => ({
      profile,
      settings,
    });
    // recordOf hands out the sandbox's own objects. Without the copy, a later change would show on
    // both sides of the comparison and go unnoticed.
    const record = structuredClone(recordOf());
    // The app may have called this path already, so the poll below waits for a count above this
    // one. Only then is the request known to be under way before the session ends.
    const before = await callsTo(page, path, 'POST');
    const release = await hold(page, path, fault);
    await begin(page, services);
    await expect.poll(() => callsTo(page, path, 'POST')).toBeGreaterThan(before);
    await order(page, { path: '/core/native/testApi', ...isOver });
    await lookAway(page); // another device has ended the session meanwhile
    await button(page, 'OK').click();
    await signInAs(page, 'ann@example.com');
    await expect(field(page, 'Digit 1 of 6')).toBeFocused();
    await page.keyboard.type('123456');
    await expect(page.getByRole('article').first()).toBeVisible();

    // The held request is let go only now, with ann signed in. A missing alert can't be waited
    // for, so the pause gives a late reaction time to appear before the checks.
    await release();
    await page.waitForTimeout(1000); // for whatever might follow
    await expect(page.getByRole('article').first()).toBeVisible();
    await expect(page.getByRole('alertdialog')).toHaveCount(0);
    expect(recordOf()).toEqual(record);
  });
}

test('whoever logs out without a connection is out all the same', async ({ signedIn: page }) => {
  await openSettings(page);
  await order(page, { path: '/core', offline: true, times: 100 });
  await order(page, { path: '/chat', offline: true, times: 100 });
  await button(page, 'Logout').click();
  await welcome(page);
  // Checked once and without polling, so the address has to be gone by the time the welcome screen
  // shows.
  expect(await isKept(page, 'demo@example.com')).toBe(false);
  await page.request.delete('/control/faults');
});

test('a deleted account is gone for good', async ({ signedIn: page, services: { sandbox } }) => {
  const entry = () => sandbox.feeds.state.collections['user-profile:demo'];
  // The entry must exist first, otherwise finding it undefined after the deletion would say
  // nothing.
  await expect.poll(entry).toBeDefined();
  const passkeys = ['demo', 'ann'].map((name) => ({
    passkeyId: name,
    emailAddress: `${name}@example.com`,
  }));
  await page.evaluate(
    (text) => localStorage.setItem('saved-passkeys', text),
    JSON.stringify(passkeys),
  );
  await openSettings(page);
  await button(page, 'Delete Account').click();
  const alert = page.getByRole('alertdialog');
  await expect(alert).toContainText('This action is permanent and cannot be undone.');
  await button(page, 'Cancel').click();

  await order(page, { path: '/core/shared/deleteMyUser', status: 500 });
  await button(page, 'Delete Account').click();
  await button(page, 'OK').click();
  await expect(alert).toContainText('There was a problem deleting your account.');
  await button(page, 'OK').click();

  await order(page, { path: '/core/shared/deleteMyUser', lost: true }); // it is done all the same
  await button(page, 'Delete Account').click();
  await button(page, 'OK').click();
  await welcome(page);
  await expect(alert).toHaveCount(0);
  expect(entry()).toBeUndefined();
  const kept = await page.evaluate(() => localStorage.getItem('saved-passkeys'));
  // The list was demo, then ann, so slice(1) leaves ann: deleting one account must not touch the
  // passkeys that others have saved on this device.
  expect(JSON.parse(kept ?? '')).toEqual(passkeys.slice(1));
  await signInAs(page, 'demo@example.com');
  await expect(alert).toContainText('Write to us if you would like to come back.');
});

test('other services never meet the tokens of these', async ({ signedIn: page }) => {
  await openSettings(page);
  await order(page, { path: '/core/native/logout', offline: true });
  await expect(page.getByRole('switch').first()).toBeVisible();
  // The taps go to a fixed point in the viewport, so the switch is awaited first to make sure the
  // page is there. A changed viewport or layout needs other coordinates.
  for (let tap = 0; tap < 5; tap += 1) await page.mouse.click(370, 80);
  await page.getByRole('link', { name: 'Build default' }).click();
  await button(page, 'OK').click();
  await welcome(page);
  expect(await isKept(page, 'store.user.accessToken')).toBe(false);
  await page.waitForEvent('load'); // the restart
  await welcome(page);
});
