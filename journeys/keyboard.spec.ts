/*
 * Checks that the app can be used without a mouse: what takes the focus when something opens,
 * where it returns when that closes, and whether controls can be reached. The longer paths use
 * tabTo and focusAndPress, which press a key until the target has the focus, give up after a
 * hundred presses and fail if a focused element stays out of view or unmarked. Other tests place
 * the focus directly and check what the next key does. Typed text goes to the focused element, so
 * many steps rely on where the previous one left the focus.
 */
import { focusAndPress, tabTo } from './keyboardSteps';
import { openChat } from './chat/steps';
import { expect, test } from './fixtures';
import { signIn } from './signIn';
import { announcements, button, field, kitchen, labels, post, getTextedCode } from './steps';

test('links and checkboxes can be operated by keyboard', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('link', { name: 'Sign in' }).press('Enter');
  await expect(page).toHaveURL(/SignInContainer/);

  await page.goto('/Welcome/SignUpContainer');
  const newsletter = page.getByRole('checkbox');
  await expect(newsletter).toBeChecked();
  await newsletter.press('Space');
  await expect(newsletter).not.toBeChecked();
  // A native checkbox reacts to Space but not to Enter, so this key needs support from the app.
  await newsletter.press('Enter');
  await expect(newsletter).toBeChecked();
});

test('the drawer has the focus while it is open, and can’t be reached while it is closed', async ({
  signedIn: page,
}) => {
  const menu = page.getByRole('button', { name: 'Menu' });
  // The button must exist before Tab is pressed. That the first Tab lands on it also shows that
  // the links of the closed drawer are skipped.
  await menu.waitFor();
  await page.keyboard.press('Tab');
  await expect(menu).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(page.getByRole('link', { name: 'Profile' })).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(menu).toBeFocused();
});

test('arrow keys move the focus in a menu, and covered pages can’t be focused', async ({
  signedIn: page,
}) => {
  const more = page.getByRole('button', { name: 'More' }).first();
  const entries = page.getByRole('menuitem');
  await more.focus();
  // Pressing down without releasing repeats the key as if it were held. The first press opens the
  // menu, and the next four, 50 ms apart, arrive while it is open or opening.
  for (let repeat = 0; repeat < 5; repeat++) {
    await page.keyboard.down('Enter');
    await page.waitForTimeout(50);
  }
  await page.keyboard.up('Enter');
  await expect(entries.first()).toBeFocused(); // the held key hasn't activated it
  await page.keyboard.press('ArrowUp');
  await expect(entries.last()).toBeFocused();
  await page.keyboard.press('ArrowDown');
  await expect(entries.first()).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(more).toBeFocused();

  await page.getByRole('button', { name: 'Search' }).press('Enter');
  await expect(page).toHaveURL(/SearchContainer/);
  const covered = '[aria-hidden=true] button:enabled';
  // Covered buttons must exist, or the next check would pass on nothing. That one finds none
  // outside an inert element, which is what keeps them out of the Tab order.
  await expect(page.locator(covered)).not.toHaveCount(0);
  await expect(page.locator(`${covered}:not([inert] *)`)).toHaveCount(0);
});

test('search suggestions can be reached and chosen by keyboard', async ({ signedIn: page }) => {
  await page.goto('/Tabs/SearchContainer');
  const searchField = page.getByRole('textbox', { name: /^Search / });
  await expect(searchField).toBeFocused();
  await page.keyboard.type('hair');
  await focusAndPress(page, button(page, 'hair grown back'));
  await expect(searchField).toHaveValue('hair grown back');
  await expect(post(page, 'My hair’s grown back')).toBeVisible();
});

test('Escape closes an alert and a guide, and returns the focus to the button', async ({
  signedIn: page,
}) => {
  await page.goto('/Tabs/Settings/SettingsModal');
  const dialog = page.locator('[aria-modal=true]');
  for (const name of ['Delete Account', /^Push Notifications/]) {
    await button(page, name).press('Enter');
    await expect(dialog).toBeVisible();
    await page.keyboard.press('Escape'); // works as soon as the dialog is visible
    await expect(dialog).toHaveCount(0);
    await expect(button(page, name)).toBeFocused();
  }
});

test('the title of a page that opens is announced, unless the page takes the focus', async ({
  signedIn: page,
}) => {
  await page.goto('/Tabs/Main/GroupsStack');
  await button(page, /^The kitchen table/).click();
  await expect(announcements(page)).toHaveText(kitchen.name);
  // The announcement is cleared after a while; from here on, a text that shows up must come from
  // the next page.
  await expect(announcements(page)).toHaveText('');
  await button(page, 'Create post').click();
  await expect(page.getByRole('textbox').filter({ visible: true })).toBeFocused();
  // An announcement could come late, so the text must still be empty after a second.
  await page.waitForTimeout(1000);
  await expect(announcements(page)).toHaveText('');
});

test('deleting a row by keyboard moves the focus to the next row', async ({
  page,
  services: { sandbox },
}) => {
  for (const text of ['First of mine', 'Second of mine', 'Third of mine']) {
    const { id } = sandbox.feeds.addPost({ by: 'demo', text, group: kitchen });
    sandbox.feeds.addEmojiReaction('love', 'kit', { post: id });
  }
  await signIn(page);
  const confirm = () =>
    focusAndPress(page, page.getByRole('alertdialog').getByRole('button', { name: 'Delete' }));

  await page.goto(`/Tabs/GroupFeedContainer?groupId=${kitchen.id}`);
  const getMenu = (text: string) => post(page, text).getByRole('button', { name: 'More' });
  await getMenu('Third of mine').focus();
  // The newest post comes first, so deleting “Third” leads to “Second” and then to “First”. The
  // focus isn't set again in between: the next Enter acts on the button that the app has focused.
  for (const next of ['Second of mine', 'First of mine']) {
    await page.keyboard.press('Enter');
    await focusAndPress(
      page,
      page.getByRole('menuitem', { name: 'Delete post' }),
      'Enter',
      'ArrowDown',
    );
    await confirm();
    await expect(getMenu(next)).toBeFocused();
  }

  for (const path of ['GroupNotificationsModal', 'Main/MessagesStack']) {
    await page.goto(`/Tabs/${path}`);
    const deleteButtons = page.getByRole('button', { name: 'Delete', exact: true });
    await deleteButtons.first().focus();
    for (let deleted = 0; deleted < 2; deleted++) {
      await page.keyboard.press('Enter');
      await confirm();
      // The dialog has to be gone first, because the focus can return to the list only when it
      // closes.
      await expect(page.getByRole('alertdialog')).toHaveCount(0);
      await expect(deleteButtons.first()).toBeFocused(); // that of the deleted row is gone
    }
  }
});

test('"Post" and "Send" return the focus to the text field when used by keyboard', async ({
  signedIn: page,
  services: { sandbox },
}) => {
  const composer = page.getByRole('textbox').filter({ visible: true });
  // Checking the focus at the start makes a second call test the return from the first. Two calls
  // with different keys cover Enter and Space, which both activate a button.
  const send = async (text: string, name: string, key: string) => {
    await expect(composer).toBeFocused();
    await page.keyboard.type(text);
    await focusAndPress(page, button(page, name), key);
    await expect(page.getByText(text).filter({ visible: true }).first()).toBeVisible();
    await expect(composer).toHaveValue('');
  };
  const { id } = sandbox.feeds.addPost({ by: 'kit', text: 'Who is awake?', group: kitchen });
  await page.goto(`/thread/${id}`);
  await composer.focus();
  await send('I am', labels.post, 'Enter');
  await send('Still', labels.post, 'Space');
  await expect(composer).toBeFocused();

  await openChat(page, 'ria');
  await composer.focus();
  await send('Slept well', 'Send', 'Enter');
  await send('And you?', 'Send', 'Space');
  await expect(composer).toBeFocused();

  await page.keyboard.type('Good night');
  await button(page, 'Send').focus();
  // The first Enter comes with Shift and the four repeats without it. Once the message is sent and
  // the focus is back in the field, further repeats arrive there and must not leave a line break
  // behind.
  await page.keyboard.down('Shift');
  for (let repeat = 0; repeat < 5; repeat++) {
    await page.keyboard.down('Enter');
    await page.keyboard.up('Shift');
    await page.waitForTimeout(50);
  }
  await page.keyboard.up('Enter');
  await expect(composer).toBeFocused();
  await expect(composer).toHaveValue('');
});

test('the keyboard alone is enough to sign up, post, reply, report and log out', async ({
  page,
  services: { sandbox },
}) => {
  test.setTimeout(300_000); // about twenty pages, key by key
  const type = (text: string) => page.keyboard.type(text);
  // Earlier pages of the sign-up can stay in the document, so the last “Next” is taken as that of
  // the current one.
  const next = () => focusAndPress(page, button(page, 'Next').last());
  // Waiting for the heading keeps the keys from reaching the previous question. “Pathology” is
  // asked twice, so the radio buttons are also narrowed to visible ones.
  const choose = async (question: string, answer: string) => {
    await page.getByRole('heading', { name: question, exact: true }).first().waitFor();
    await focusAndPress(
      page,
      page.getByRole('radio', { name: answer }).filter({ visible: true }).first(),
    );
    await next();
  };
  sandbox.feeds.addPost({ by: 'kit', text: 'Buy my cure', group: kitchen });

  await page.goto('/');
  await focusAndPress(page, button(page, 'Let’s Go!'));
  await tabTo(page, field(page, 'Email address'));
  await type('wren@example.com');
  await tabTo(page, field(page, 'Password'));
  await type('Longer#Secret1');
  await focusAndPress(page, button(page, 'Sign me up'));
  await choose('Clinical stage', 'Stage II');
  await choose('Pathology', 'I’m not sure');
  await choose('Gender', 'Woman');
  await tabTo(page, page.locator('input[type=date]'));
  // The date field is filled part by part: 06, 30 and 1980 give 30 June 1980 where the month comes
  // first.
  await type('06301980');
  await next();
  await choose('Pathology', 'Post-menopausal');
  await focusAndPress(page, button(page, 'Enter your country'));
  await focusAndPress(page, button(page, 'Done'));
  await tabTo(page, page.getByRole('textbox').filter({ visible: true }));
  await type('98101');
  await next();
  await page.getByRole('heading', { name: 'Say cheese' }).first().waitFor();
  await next();
  await tabTo(page, field(page, 'Username'));
  await type('Sea Wren');
  await page.keyboard.press('Enter');
  await focusAndPress(page, button(page, 'Set Up SMS Verification'));
  await tabTo(page, field(page, 'Phone number'));
  await type('2065550143');
  await next();
  await expect(field(page, 'Digit 1 of 6')).toBeFocused();
  // The code is typed in one go, so the fields have to pass the focus on after each digit.
  await type(await getTextedCode(page, '+12065550143'));

  await focusAndPress(page, button(page, 'Not now')); // declines notifications

  const composer = page.getByRole('textbox').filter({ visible: true });
  await focusAndPress(page, button(page, 'Skip the posts')); // the list of posts is endless
  await focusAndPress(page, page.getByRole('tab', { name: 'Post', exact: true }));
  // No Tab is pressed here: the page itself has to focus the text field.
  await expect(composer).toBeFocused();
  await type('Hello from the keys');
  await focusAndPress(page, button(page, labels.post));
  // Posting from home asks for the forum next. Its name may also be on covered pages, hence the
  // filter.
  await focusAndPress(
    page,
    page.getByRole('button', { name: kitchen.name }).filter({ visible: true }),
  );
  await expect(post(page, 'Hello from the keys')).toBeVisible();

  const kitsPost = post(page, 'Buy my cure');
  await focusAndPress(page, kitsPost.getByRole('button', { name: 'Reply' }));
  await tabTo(page, composer);
  await type('No thank you');
  await focusAndPress(page, button(page, labels.post));
  await expect(page.getByText('No thank you').filter({ visible: true }).first()).toBeVisible();
  await expect(composer).toHaveValue('');
  await focusAndPress(page, button(page, 'Back'));

  // Shift+Tab goes backwards through the page, and ArrowDown then moves within the menu that
  // opens.
  await focusAndPress(page, kitsPost.getByRole('button', { name: 'More' }), 'Enter', 'Shift+Tab');
  await focusAndPress(
    page,
    page.getByRole('menuitem', { name: 'Report post' }),
    'Enter',
    'ArrowDown',
  );
  await focusAndPress(page, page.getByRole('radio', { name: /unkind/ }));
  await focusAndPress(page, button(page, 'Continue').last());
  await focusAndPress(page, button(page, 'Send Report'));
  await focusAndPress(page, button(page, 'Done').last());
  // The sandbox's own list proves that the report arrived, and that it arrived once.
  expect(sandbox.world.reports).toHaveLength(1);

  await focusAndPress(page, button(page, 'Menu'));
  await focusAndPress(page, page.getByRole('link', { name: 'Settings', exact: true }));
  await focusAndPress(page, button(page, 'Logout'));
  await expect(button(page, 'Let’s Go!')).toBeVisible();
});
