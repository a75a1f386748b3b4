/*
 * Checks that nothing of one member survives for the next after a log-out, an expired session, an
 * account deletion or a switch to other services. The tests act as demo, provoke failures with
 * order and holdRequest, and then compare browser storage, recorded calls, console lines or
 * sandbox state with what should be left. A fault has to be set up before the action that triggers
 * the request. Those that apply 100 times are deleted afterwards through /control/faults.
 */
import type { Page } from '@playwright/test';
import { composer, openChat, chatMessage, sendMessage } from '../chat/steps';
import {
  button,
  countRequests,
  enterPassword,
  field,
  holdRequest,
  kitchen,
  leaveAppAndReturn,
  order,
  post,
} from '../steps';
import { expect, test, type Services } from '../fixtures';
import { openSettings, toggle } from './steps';

/**
 * Used as the sign of being signed out. It retries until the button appears, so callers need no
 * wait of their own after pressing Logout.
 */
const expectWelcome = (page: Page) => expect(button(page, 'Let’s Go!')).toBeVisible();

/** Returns everything that the app has stored in the browser. */
const getStorage = (page: Page) =>
  page.evaluate(() => JSON.stringify([localStorage, sessionStorage].map(Object.entries)));
/**
 * Matches names of entries as well as their contents, because getStorage serializes both. The last
 * test relies on this when it searches for a key.
 */
const isStored = async (page: Page, text: string) => (await getStorage(page)).includes(text);

/**
 * Leaves the six-digit code to the callers: after a deletion, the sign-in is expected to stop at
 * an alert and never asks for it.
 */
async function signInAs(page: Page, email: string): Promise<void> {
  await page.getByRole('link', { name: 'Sign in' }).click();
  await enterPassword(page, email);
}

test('a log-out removes all private data, and the next member sees and sends none of it', async ({
  signedIn: page,
}) => {
  test.slow(); // many pages
  const consoleLines: string[] = [];
  // Listening starts before the first step, so lines logged during demo's own session are checked
  // at the end as well.
  page.on('console', (line) => consoleLines.push(line.text()));
  await expect(page.getByRole('article').first()).toBeVisible();
  await openChat(page, 'ann');
  await sendMessage(page, 'The scan was clear');
  await expect(chatMessage(page, 'The scan was clear')).toBeVisible();
  // The text is typed but not sent, which leaves a draft that the log-out has to remove.
  await composer(page).fill('Half a thought');
  await page.goto('/Tabs/GroupFeedContainer?groupId=kitchen-table');
  await expect(page.getByRole('article').first()).toBeVisible();
  await page.goto('/');
  await button(page, 'Search').click();
  await page.getByRole('textbox', { name: /^Search / }).fill('a lump again');
  await page.keyboard.press('Enter');
  // Makes sure that the term has been stored before the page is left. It is one of the private
  // texts whose removal is checked later.
  await expect.poll(() => isStored(page, 'a lump again')).toBe(true);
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
  await page.getByRole('link', { name: 'Learn more with our FAQ' }).click(); // passes the tokens to the site
  await expect(page.frameLocator('iframe').getByRole('heading').first()).toBeVisible();
  await button(page, 'Back').last().click();
  const data = { sendbird: { channel: { channel_url: 'x' }, message: 'Call me about the scan' } };
  // The push brings 'Scan' and 'scan' to the app from outside, next to what the member typed. Both
  // spellings are in the list, as the search respects case.
  await page.request.post('/control/push', { data: { member: 'demo', message: 'Scan', data } });

  // The tokens must be read before the log-out, since afterwards they should no longer be there to
  // search for. JSON.parse gives the bare value without its quotes.
  const { streamToken, accessToken } = await page.evaluate(() => ({
    streamToken: JSON.parse(localStorage.getItem('store.user.streamToken') ?? ''),
    accessToken: JSON.parse(localStorage.getItem('store.user.accessToken') ?? ''),
  }));
  const diagnosis = '"diseaseTypeCode":"vdr-ii"';
  const privateTexts = [
    ...['"demo"', diagnosis, '"DiseaseType":"vdr-ii"', 'demo@example.com', 'Lindqvist', '53703'],
    ...['scan', 'Scan', 'Half a thought', 'a lump again', streamToken, accessToken],
  ];
  const getStoredPrivateTexts = async () => {
    // An object stored as JSON gets its quotes escaped again by getStorage, so
    // "diseaseTypeCode":"vdr-ii" appears with backslashes. Once these are removed, the diagnosis
    // can be found as written above.
    const storage = (await getStorage(page)).replaceAll('\\', '');
    return privateTexts.filter((text) => storage.includes(text));
  };
  // A positive check before the log-out: at least these three texts must be found, which proves
  // that an empty result later means removal. Others may be found too.
  expect(await getStoredPrivateTexts()).toEqual(
    expect.arrayContaining(['"demo"', diagnosis, streamToken]),
  );

  // Status 400 is a refusal by the server, so the member must stay signed in and be told. A lost
  // response, as ordered next, must not keep anyone in the app.
  await order(page, { path: '/core/native/logout', status: 400, body: { message: 'Not now' } });
  await button(page, 'Logout').click();
  await expect(page.getByRole('alertdialog')).toContainText('There was a problem logging you out.');
  await button(page, 'OK').click();
  await order(page, { path: '/core/native/logout', lost: true }); // handled, but the response is lost
  // Chat gives no answer during this log-out, which must get to the welcome screen regardless.
  await order(page, { path: '/chat', held: true, times: 100 });
  await button(page, 'Logout').click();
  await expectWelcome(page);
  // Faults that apply 100 times would otherwise remain for the rest of the test and disturb ann's
  // chat.
  await page.request.delete('/control/faults');
  await expect.poll(getStoredPrivateTexts).toEqual([]);
  await page.reload();
  await expectWelcome(page);
  await page.waitForTimeout(1500); // for delayed writes and requests
  // Not polled, unlike the check before the reload: a poll would pass at the first empty result,
  // while this one must hold after the delayed writes had their time.
  expect(await getStoredPrivateTexts()).toEqual([]);

  const getCallsSince = async (time: number, path: string): Promise<string> => {
    const response = await page.request.get('/control/calls', { params: { path } });
    const calls: { at: number }[] = await response.json();
    return JSON.stringify(calls.filter(({ at }) => at > time)).replaceAll('\\', '');
  };
  // Taken after the pause, so that late requests from demo's session are not counted as sent by
  // the next member.
  const since = Date.now();
  await page.reload();
  await expectWelcome(page);
  // The event proves that calls since the reload are being recorded. Without it, the negative
  // check that follows could pass on an empty list.
  await expect.poll(() => getCallsSince(since, '/collect')).toContain('WelcomeScreen:Viewed');
  expect(await getCallsSince(since, '/collect')).not.toContain('"demo"');
  await signInAs(page, 'ann@example.com');
  await expect(field(page, 'Digit 1 of 6')).toBeFocused();
  await page.keyboard.type('123456');
  await expect(page.getByRole('article').first()).toBeVisible();
  await page.waitForTimeout(1500);
  const sentOrLogged = (await getCallsSince(since, '/')) + consoleLines.join('\n');
  const isLeaked = (text: string) => text !== '"demo"' && sentOrLogged.includes(text); // posts contain the id of their author
  expect(privateTexts.filter(isLeaked)).toEqual([]);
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
const reload = (page: Page) => page.reload();
const openForums = (page: Page) => page.getByRole('tab', { name: 'Forums' }).click();
async function editPost(page: Page, { sandbox }: Services): Promise<void> {
  // Added on the server side before the page loads, so the feed contains a post by demo, who can
  // then open its edit menu.
  sandbox.feeds.addPost({ by: 'demo', text: 'Soup at six', group: kitchen });
  await page.goto(`/Tabs/GroupFeedContainer?groupId=${kitchen.id}`);
  await post(page, 'Soup at six').getByRole('button', { name: 'More' }).click();
  await page.getByRole('menuitem', { name: 'Edit post' }).click();
  await page.getByRole('textbox').filter({ visible: true }).fill('Soup at seven');
  await button(page, 'Save').click();
}
const offline = { offline: true };
const sessionExpired = {
  status: 401,
  body: { message: 'Please sign in again.', exception: { code: 'INVALID_ACCESS_TOKEN' } },
};

// The path is the request to hold, start is what causes it, and fault is what happens to it on
// release. An empty fault adds nothing, so that deletion goes through while ann is signed in.
for (const [name, path, start, fault] of [
  ['a setting that fails', '/core/native/userDeviceSetting', flipSwitch, offline],
  ['a delayed setting', '/core/native/getUserDeviceSettings', flipSwitch, { times: 5 }],
  ['a profile that can’t be saved', '/core/shared/updateUserProfile', changeName, offline],
  ['an account that can’t be deleted', '/core/shared/deleteMyUser', deleteAccount, offline],
  ['an account that is deleted', '/core/shared/deleteMyUser', deleteAccount, {}],
  ['an expired session', '/core/shared/getScheduledLiveDiscussions', reload, sessionExpired],
  ['a forum list that fails to load', '/core/native/getForums', openForums, offline],
  ['an edit that fails', '/core/shared/editStreamActivityText', editPost, offline],
] as const) {
  test(`${name} after the next member has signed in changes nothing of theirs`, async ({
    signedIn: page,
    services,
  }) => {
    const { sandbox } = services;
    // The parameter is never passed. Its default looks up ann in the sandbox on each call, so the
    // second call returns the current record and not the one from the start.
    const getRecord = ({ profile, settings } = sandbox.world.members.ann!) => ({
      profile,
      settings,
    });
    // A copy is needed because getRecord returns references to live objects, which would always
    // equal themselves.
    const record = structuredClone(getRecord());
    // If the app has already sent two such requests, the poll waits for a third. This makes sure
    // that the new request was sent in demo's session before that session ends.
    const before = await countRequests(page, path, 'POST');
    const release = await holdRequest(page, path, fault);
    await start(page, services);
    await expect.poll(() => countRequests(page, path, 'POST')).toBeGreaterThan(before);
    // Coming back to the app makes it check the session, and this 401 is the answer it gets.
    // Confirming the alert then leads to the sign-in.
    await order(page, { path: '/core/native/testApi', ...sessionExpired });
    await leaveAppAndReturn(page); // the session was ended on another device meanwhile
    await button(page, 'OK').click();
    await signInAs(page, 'ann@example.com');
    await expect(field(page, 'Digit 1 of 6')).toBeFocused();
    await page.keyboard.type('123456');
    await expect(page.getByRole('article').first()).toBeVisible();

    // The old request finishes only now, in the middle of ann's session. It must not sign her out,
    // show her an alert or change her record.
    await release();
    await page.waitForTimeout(1000); // for possible follow-up requests
    await expect(page.getByRole('article').first()).toBeVisible();
    await expect(page.getByRole('alertdialog')).toHaveCount(0);
    expect(getRecord()).toEqual(record);
  });
}

test('a member can log out without a connection', async ({ signedIn: page }) => {
  await openSettings(page);
  // Repeated 100 times so that retries fail as well, and not just the first attempt.
  await order(page, { path: '/core', offline: true, times: 100 });
  await order(page, { path: '/chat', offline: true, times: 100 });
  await button(page, 'Logout').click();
  await expectWelcome(page);
  expect(await isStored(page, 'demo@example.com')).toBe(false);
  await page.request.delete('/control/faults');
});

test('a deleted account leaves no data and can’t be used again', async ({
  signedIn: page,
  services: { sandbox },
}) => {
  const getFeedProfile = () => sandbox.feeds.state.collections['user-profile:demo'];
  // Waits until the feed service knows the profile, so that its absence at the end is a result of
  // the deletion.
  await expect.poll(getFeedProfile).toBeDefined();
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

  // After an error status the account still exists and the member stays on the settings page,
  // which is why the next attempt can start from the same button.
  await order(page, { path: '/core/shared/deleteMyUser', status: 500 });
  await button(page, 'Delete Account').click();
  await button(page, 'OK').click();
  await expect(alert).toContainText('There was a problem deleting your account.');
  await button(page, 'OK').click();

  // An update at the feed service is still pending when the account is deleted, and the app learns of the deletion even later.
  await order(page, { path: '/feeds/api/v1.0/collections', delay: 3000 });
  await toggle(page, 'Show your profile to other members').click();
  await order(page, { path: '/core/shared/deleteMyUser', lost: true }); // handled, but the response is lost
  // The update starts first and takes 3000 ms, less than the 5000 ms here, so it lands while the
  // app is still waiting to hear about the deletion. Swapping the two lengths would lose this
  // overlap.
  await order(page, { path: '/core/shared/deleteMyUser', delay: 5000 });
  await button(page, 'Delete Account').click();
  await button(page, 'OK').click();
  await expectWelcome(page);
  await expect(alert).toHaveCount(0);
  // Read after the delayed update had time to arrive, so a profile that it had put back would be
  // noticed.
  expect(getFeedProfile()).toBeUndefined();
  const savedPasskeys = await page.evaluate(() => localStorage.getItem('saved-passkeys'));
  // Of demo and ann only ann may remain, as slice(1) drops the first entry. Another member's saved
  // passkey has to survive the deletion.
  expect(JSON.parse(savedPasskeys ?? '')).toEqual(passkeys.slice(1));
  await signInAs(page, 'demo@example.com');
  await expect(alert).toContainText('Write to us if you would like to come back.');
});

test('switching to other services removes the tokens of the current ones', async ({
  signedIn: page,
}) => {
  await openSettings(page);
  await order(page, { path: '/core/native/logout', offline: true });
  await expect(page.getByRole('switch').first()).toBeVisible();
  // Clicks by position, which depends on the size of the viewport. The visible switch before it
  // shows that the settings have been rendered.
  for (let tap = 0; tap < 5; tap += 1) await page.mouse.click(370, 80);
  await page.getByRole('link', { name: 'Build default' }).click();
  await button(page, 'OK').click();
  await expectWelcome(page);
  // Checked before the restart, so the token must be gone as soon as the welcome screen appears.
  expect(await isStored(page, 'store.user.accessToken')).toBe(false);
  await page.waitForEvent('load'); // the app restarts
  await expectWelcome(page);
});
