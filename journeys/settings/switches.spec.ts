/*
 * Checks the switches and links of the settings page from two sides: what the page shows and what
 * the sandbox has stored for the member. Each test signs in by a stored session and opens the
 * settings, then injects faults, holds requests or edits the sandbox data directly. Permissions,
 * init scripts and faults that concern the app's start have to be set up before the sign-in,
 * because signing in already starts the app.
 */
import type { Page } from '@playwright/test';
import { button, countRequests, holdRequest, home, order } from '../steps';
import { expect, test } from '../fixtures';
import { signIn } from '../signIn';
import { openSettings, toggle } from './steps';

const path = '/core/native/userDeviceSetting';
const profileLabel = 'Show your profile to other members';

test('a failed switch is reverted, and the last click counts even if responses are slow', async ({
  page,
  services: { sandbox },
}) => {
  await signIn(page);
  await openSettings(page);
  const profileSwitch = toggle(page, profileLabel);
  await expect(profileSwitch).toBeChecked();
  await order(page, { path, status: 500 });
  await profileSwitch.click();
  const alert = page.getByRole('alertdialog');
  await expect(alert).toContainText('There was a problem updating your settings.');
  await expect(alert).toContainText('Please try again');
  await button(page, 'OK').click();
  await expect(profileSwitch).toBeChecked();

  // Two lost responses bring up the error although the value was saved. With one lost response, as
  // ordered further down, the switch ends up on and the value is stored.
  await order(page, { path, lost: true, times: 2 });
  await profileSwitch.click();
  await expect(alert).toContainText('There was a problem updating your settings.');
  await button(page, 'OK').click();
  await expect(profileSwitch).not.toBeChecked(); // saved, although the response was lost
  await order(page, { path, lost: true });
  await profileSwitch.click();
  // The click returns before the save is done, so the stored value has to be polled.
  await expect.poll(() => sandbox.world.members.demo?.settings.openToCommunity).toBe(true);
  await expect(profileSwitch).toBeChecked();

  // While the request is held, the clicks take the switch from on to off, on and off again. The
  // final state is therefore off, and the back end must end up with false, whichever requests were
  // sent in between.
  const release = await holdRequest(page, path);
  await profileSwitch.click();
  await profileSwitch.click();
  await profileSwitch.click();
  await expect(profileSwitch).not.toBeChecked();
  await release();
  await expect.poll(() => sandbox.world.members.demo?.settings.openToCommunity).toBe(false);
  // After a reload the switch can't show leftover page state, so this confirms the stored value.
  await page.reload();
  await expect(profileSwitch).not.toBeChecked();
});

test('each switch changes only its own setting', async ({
  page,
  context,
  services: { sandbox },
}) => {
  // Three of the switches below concern push notifications, which need this permission when the
  // app starts.
  await context.grantPermissions(['notifications']);
  await signIn(page);
  await openSettings(page);
  // A copy, because the sandbox's own object changes during the test and would otherwise be
  // compared with itself.
  const expected = { ...sandbox.world.members.demo?.settings };
  const switches = {
    [profileLabel]: 'openToCommunity',
    Messages: 'pushEnabledForUserInitiatedActions',
    'Receive emails when live discussions start': 'emailEnabledForGroupsMarketing',
    'Receive push notifications when live discussions start': 'pushEnabledForGroupsMarketing',
    'Latest news and lifestyle': 'pushEnabledForNewsAndTips',
  } as const;
  // The expectation accumulates: after the second round both openToCommunity and
  // pushEnabledForUserInitiatedActions are false, and the others are unchanged. Comparing the
  // whole object reveals a switch that also touches a neighbour's setting.
  for (const [name, setting] of Object.entries(switches)) {
    await expect(toggle(page, name)).toBeChecked();
    await toggle(page, name).click();
    expected[setting] = false;
    // The second argument is the message of a failing poll, so the report names the switch.
    await expect.poll(() => sandbox.world.members.demo?.settings, name).toEqual(expected);
  }
  // The switches show what the back end returns.
  expected.pushEnabledForNewsAndTips = true;
  // Written past the page, which still shows this switch as off until it is reloaded.
  Object.assign(sandbox.world.members.demo?.settings ?? {}, expected);
  await page.reload();
  await expect(toggle(page, 'Latest news and lifestyle')).toBeChecked();
  // Leaves out the last key, the news switch that was just turned on again. This depends on the
  // order of the entries above.
  for (const name of Object.keys(switches).slice(0, -1)) {
    await expect(toggle(page, name)).not.toBeChecked();
  }
});

test('a setting changed on another device is shown when the settings are opened again', async ({
  page,
  context,
  services: { sandbox },
}) => {
  // A locator is resolved when it is used, so it can be created before the page is open and serves
  // both visits.
  const emails = toggle(page, 'Receive emails when live discussions start');
  await context.grantPermissions(['notifications']);
  await signIn(page);
  await openSettings(page);
  await expect(emails).toBeChecked();
  await button(page, 'Back').click();
  // The change has to come after Back: the settings page has then been left and must fetch the
  // value on its next opening.
  Object.assign(sandbox.world.members.demo?.settings ?? {}, {
    emailEnabledForGroupsMarketing: false,
  });
  await openSettings(page);
  await expect(emails).not.toBeChecked();
});

/** Signs in on a device that hasn't shown the notification prompt yet. */
async function signInOnNewDevice(page: Page): Promise<void> {
  // The sign-in stores the flag that suppresses the prompt. Removing it takes effect with the
  // reload, when the app starts again without it.
  await signIn(page);
  await page.evaluate(() => localStorage.removeItem('PUSH_OPT_IN_SHOWN'));
  await page.reload();
  await expect(home(page)).toBeVisible();
}

test('the push switches appear as soon as the member allows notifications', async ({ page }) => {
  // Runs in every new document before the app's scripts. The permission lives in a variable of
  // that document, so it is back to "default" after the reload and becomes "granted" when the app
  // asks for it.
  await page.addInitScript(() => {
    let permission = 'default';
    const requestPermission = async () => (permission = 'granted');
    Object.defineProperty(Notification, 'permission', { get: () => permission });
    Object.assign(Notification, { requestPermission });
  });
  await signInOnNewDevice(page);
  await button(page, 'Yes, enable').click();
  await openSettings(page);
  await expect(toggle(page, 'Latest news and lifestyle')).toBeChecked();
});

test('a browser without notifications has no push switches, but the daily match can be switched', async ({
  page,
  services: { sandbox },
}) => {
  // The property must be gone before the app's scripts look for it.
  await page.addInitScript(() => Reflect.deleteProperty(window, 'Notification'));
  await signInOnNewDevice(page);
  await page.getByTestId('tabs.messages').click();
  const matches = toggle(page, 'Your matches');
  const isOn = () => sandbox.world.members.demo?.settings.dailyMatch;
  // Remembers the value from before the click, so the test works with either initial state: true
  // must become false, and false true.
  const before = isOn();
  await matches.click();
  await expect.poll(isOn).toBe(!before);
  await openSettings(page);
  await expect(toggle(page, 'Receive emails when live discussions start')).toBeVisible();
  await expect(page.getByText(/push notifications/i)).toHaveCount(0);
});

test('opening the privacy choices withdraws the consent', async ({ page }) => {
  await signIn(page);
  await openSettings(page);
  // Starts from a given consent, so that the later status 0 is a real change.
  await page.evaluate(() =>
    localStorage.setItem('consent', JSON.stringify({ status: 1, date: '' })),
  );
  // The wait begins before the click, as a load that finished earlier would be missed.
  const restarted = page.waitForEvent('load'); // ads and analytics are set up at app start
  await page.getByRole('link', { name: 'Your Privacy Choices' }).last().click();
  const consent = () => page.evaluate(() => JSON.parse(localStorage.getItem('consent') ?? '{}'));
  await expect.poll(consent).toMatchObject({ status: 0 });
  await restarted;
  // The app has restarted before it could report the change to the consent service.
  const getConsentCalls = async () =>
    (await page.request.get('/control/calls?path=/collect/onetrust')).text();
  await expect.poll(getConsentCalls).toContain('"saveConsent"');
});

test('the “Messages” switch is reverted when the chat service can’t stop its pushes', async ({
  page,
  context,
  services: { sandbox },
}) => {
  await context.grantPermissions(['notifications']);
  await signIn(page);
  await openSettings(page);
  const messages = toggle(page, 'Messages');
  await expect(messages).toBeChecked();
  // Fails the chat service's call and not the settings call, so the stored setting could end up
  // different from what the chat service does.
  await order(page, { path: '/chat/pushTokens/remove', status: 500, body: { code: 1 } });
  await messages.click();
  await expect(page.getByRole('alertdialog')).toContainText(
    'There was a problem changing your message notification setting.',
  );
  await button(page, 'OK').click();
  await expect(messages).toBeChecked();
  // The switch alone isn't enough: the back end must hold the old value too.
  await expect
    .poll(() => sandbox.world.members.demo?.settings.pushEnabledForUserInitiatedActions)
    .toBe(true);
});

test('the chosen theme is kept after a restart', async ({ page }) => {
  await signIn(page);
  await openSettings(page);
  await toggle(page, 'Automatic (follow browser setting)').click();
  await toggle(page, 'Dark Mode').click();
  // No colour is written down here. The first reading is the reference, which must be the same
  // after the restart and different once Dark Mode is off.
  const getBackground = () =>
    page.evaluate(() => getComputedStyle(document.documentElement).backgroundColor);
  const dark = await getBackground();
  await page.reload();
  await expect(toggle(page, 'Dark Mode')).toBeChecked();
  expect(await getBackground()).toBe(dark);
  await toggle(page, 'Dark Mode').click();
  expect(await getBackground()).not.toBe(dark);
});

test('with “Messages” off the chat service sends no pushes to this device, even after a restart', async ({
  page,
  context,
}) => {
  const registerPath = '/chat/pushTokens/add';
  const unregisterPath = '/chat/pushTokens/remove';
  await context.grantPermissions(['notifications']);
  await signIn(page);
  await openSettings(page);
  // Waits for the registration made at the start, which gives the later counts a known baseline.
  await expect.poll(() => countRequests(page, registerPath, 'POST')).toBe(1);
  await toggle(page, 'Messages').click();
  await expect.poll(() => countRequests(page, unregisterPath, 'POST')).toBe(1);

  await page.reload();
  // The restart must ask for the removal again, which raises the count from 1 to 2.
  await expect.poll(() => countRequests(page, unregisterPath, 'POST')).toBe(2);
  await expect(toggle(page, 'Messages')).not.toBeChecked();
  // Checked after the second removal has been seen. A registration during the restart would have
  // made this 2.
  expect(await countRequests(page, registerPath, 'POST')).toBe(1);
});

test('chat pushes are on after a sign-in even if the settings fail to load at first', async ({
  page,
  context,
}) => {
  const settingsPath = '/core/native/getUserDeviceSettings';
  await context.grantPermissions(['notifications']);
  await order(page, { path: settingsPath, status: 500 });
  // Holding the chat connection fixes the order: the settings request is made, and meant to fail,
  // before the chat can connect.
  const release = await holdRequest(page, '/chat/connect');
  await signIn(page);
  await expect.poll(() => countRequests(page, settingsPath, 'POST')).toBe(1);
  await release();
  await expect.poll(() => countRequests(page, '/chat/pushTokens/add', 'POST')).toBe(1);
});

test('in a high-contrast theme a switch still shows whether it is on', async ({
  signedIn: page,
}) => {
  await openSettings(page);
  const isOpen = toggle(page, profileLabel);
  await page.emulateMedia({ forcedColors: 'active' });
  await expect(isOpen).toBeChecked();
  // Forced colours replace the page's own, so the state must be visible by other means. Two equal
  // screenshots would mean that on and off look alike.
  const on = await isOpen.screenshot();
  await isOpen.click();
  await expect(isOpen).not.toBeChecked();
  expect(await isOpen.screenshot()).not.toEqual(on);
});
