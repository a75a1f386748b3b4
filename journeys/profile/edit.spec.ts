/*
 * Edits the sample member's profile and follows unsaved changes through errors, reloads, links and
 * notifications. Changes stay a draft in the editor until Save sends them, and the tests compare
 * that draft on the page with the profile in the sandbox's world. An alert guards the ways back,
 * while links leave without asking. An unfinished bio is kept apart from the other changes and
 * outlives them.
 */
import { testLostResponses } from '../testLostResponses';
import { expect, test } from '../fixtures';
import {
  button,
  countRequests,
  field,
  follow,
  holdRequest,
  kitchen,
  order,
  post,
  tapPush,
} from '../steps';
import { signIn } from '../signIn';

const updatePath = '/core/shared/updateUserProfile';
const photoFile = 'sandbox/assets/articles/how-to-let-people-help.jpg';
const editorPath = '/Tabs/YourProfileModal/EditProfileModal';

test.describe('in Los Angeles', () => {
  // West of UTC, midnight UTC on 2000-01-01 is still 31 December. A birth date treated as a point
  // in time would show the day before.
  test.use({ timezoneId: 'America/Los_Angeles' });

  test('saves all changes despite errors and a reload, and changes nothing else', async ({
    signedIn: page,
    services: { sandbox },
  }) => {
    const member = sandbox.world.members.demo!;
    // Set before the app saves another setting, to prove that doing so leaves this one alone.
    member.settings.enableSubscriptionLetter = false;
    const [, remainingPhoto = ''] = member.profile.photos;
    await page.goto('/Tabs/YourProfileModal');
    await button(page, 'Edit your profile').click();

    // Deletes the first photo and adds a new one, which takes the first free slot.
    await button(page, 'Photo').first().click();
    await page.getByRole('menuitem', { name: 'Delete Photo' }).click();
    await button(page, 'Delete').click();
    await expect(button(page, 'Photo')).toHaveCount(1);
    // The wait starts before the click and is awaited after it. Awaiting it first would block the
    // click that opens the chooser.
    const chooser = page.waitForEvent('filechooser');
    await button(page, 'Add a photo').last().click();
    await (await chooser).setFiles(photoFile);
    await expect(button(page, 'Photo')).toHaveCount(2);

    const username = field(page, 'Username (what others will see)');
    // The name is taken, so Save stays disabled until the suggestion replaces it.
    await username.fill('KayakKay');
    await expect(page.getByText('This username has already been taken.')).toBeVisible();
    await expect(button(page, 'Save')).toBeDisabled();
    await button(page, 'Suggested: KayakKay2').click();
    await expect(username).toHaveValue('KayakKay2');

    await button(page, /^Birthdate/).click();
    const date = page.locator('input[type=date]');
    // Makes the member too young, which has to disable Save even though the username is fine by
    // now.
    await date.fill('2015-01-01');
    await button(page, 'Done').click();
    await expect(button(page, 'Save')).toBeDisabled();
    await button(page, /^Birthdate/).click();
    await date.fill('2000-01-01');
    await button(page, 'Done').click();

    // Saves a setting and fetches the profile again. Neither may discard the unsaved changes.
    await page.getByRole('switch', { name: /^Display Country/ }).click();
    await button(page, /^Do you have children/).click();
    await page.getByRole('radio', { name: 'No', exact: true }).click();
    await button(page, 'Done').click();
    await page.reload();
    await expect(username).toHaveValue('KayakKay2');
    await expect(button(page, 'Do you have children?, No')).toBeVisible();

    // Fails the first save only. The changes must still be in the editor for the second one.
    await order(page, { path: updatePath, status: 500 });
    await button(page, 'Save Changes').click();
    await expect(page.getByText('There was a problem saving your profile.')).toBeVisible();
    await button(page, 'OK').click();
    // The date is formatted in the page's time zone and must still show the first of January.
    await expect(button(page, 'Birthdate*, 1/1/2000')).toBeVisible();
    await button(page, 'Save').click();
    await expect(page.getByRole('heading', { name: 'KayakKay2' })).toBeVisible();

    // One failed request and one successful one. Uploading the photo, switching the setting and
    // reloading must not have saved the profile.
    expect(await countRequests(page, updatePath, 'POST')).toBe(2);
    // The remaining photo moves to the front and the new one follows it. The marriage and the
    // place were never touched and have to survive the save.
    expect(member.profile).toMatchObject({
      username: 'KayakKay2',
      birthDate: '2000-01-01',
      photos: [remainingPhoto, expect.stringContaining('/files/PROFILE_PIC/')],
      answers: { dependentOptions: [], relationshipStatuses: ['vdr-married'] },
      place: { town: 'Madison', zipCode: '53703' },
    });
    expect(member.settings).toMatchObject({ enableSubscriptionLetter: false, showLocation: false });
    const getChatUpdates = async () =>
      (await page.request.get('/control/calls?path=/chat/user')).json();
    const body = { nickname: 'KayakKay2', profileUrl: expect.stringContaining(remainingPhoto) };
    // The chat service is told separately, so its update may arrive after the profile page is
    // shown. Its picture is the first photo, now the one that remained.
    await expect.poll(getChatUpdates).toContainEqual(expect.objectContaining({ body }));
  });
});

test.describe('in Tokyo', () => {
  // East of UTC the opposite error shows: local midnight on 2000-01-01 is 15:00 UTC on 31
  // December, so converting it to UTC would save the wrong day.
  test.use({ timezoneId: 'Asia/Tokyo' });

  test('saves a birth date as the same day', async ({ signedIn: page, services: { sandbox } }) => {
    await page.goto(editorPath);
    await button(page, /^Birthdate/).click();
    await page.locator('input[type=date]').fill('2000-01-01');
    await button(page, 'Done').click();
    await button(page, 'Save').click();
    // The click returns before the change is stored, so the value has to be polled.
    await expect.poll(() => sandbox.world.members.demo?.profile.birthDate).toBe('2000-01-01');
  });
});

test('a new username appears on older posts, and an unfinished bio is restored', async ({
  page,
  services: { sandbox },
}) => {
  sandbox.feeds.addPost({ by: 'demo', text: 'Soup again', group: kitchen });
  await signIn(page);
  await expect(post(page, 'Soup again')).toContainText('Maya Lind');
  await follow(page, sandbox, 'yourProfileEdit');
  await button(page, /^About me bio/).click();
  await field(page, 'About me').fill('I sail.');
  // Leaves the bio without "Done". The text must be offered again, though it isn't yet part of the
  // profile's changes.
  await button(page, 'Back').last().click();
  await button(page, /^About me bio/).click();
  await expect(field(page, 'About me')).toHaveValue('I sail.');
  await button(page, 'Done').click();
  // It differs from the member's current name only in a capital letter and the space, and must be
  // accepted all the same.
  await field(page, 'Username (what others will see)').fill('MayA Lind '); // keyboards add a trailing space
  await button(page, 'Save').click();
  await expect(page.getByText('I sail.').filter({ visible: true }).first()).toBeVisible();
  await button(page, 'Back').last().click();
  // The comparison is case-sensitive, so the old "Maya Lind" on the post wouldn't pass.
  await expect(post(page, 'Soup again')).toContainText('MayA Lind');
});

test('saving before the profile has loaded keeps the other fields', async ({
  page,
  services: { sandbox },
}) => {
  const member = sandbox.world.members.demo!;
  const { photos, aboutMe } = member.profile;
  // Has to be in place before the sign-in, when the app may first fetch the profile. The
  // repetition also holds back later attempts.
  const release = await holdRequest(page, '/core/native/getMyUserInfo', { times: 10 });
  await signIn(page);
  await page.goto(editorPath);
  await field(page, 'Username (what others will see)').fill('Maya Lake');
  // At this moment the editor knows only the new username. Sending its other, still empty fields
  // would erase the stored photos, bio and answers.
  await button(page, 'Save').click();
  await release();
  await expect.poll(() => member.profile.username).toBe('Maya Lake');
  const answers = { relationshipStatuses: ['vdr-married'] };
  expect(member.profile).toMatchObject({ photos, aboutMe, answers });
});

test('a link opens the editor at its question only once', async ({
  page,
  services: { sandbox },
}) => {
  await signIn(page);
  await follow(page, sandbox, 'yourProfileEdit/question');
  await button(page, 'Done').click();
  // The question was opened by the link. Closing it has to leave the editor scrolled to that
  // question.
  await expect(button(page, /^Icebreaker Question/)).toBeInViewport();
  await page.reload();
  await expect(button(page, 'Save Changes')).toBeVisible();
  // An absence can't be awaited, as the next check would pass at once. The pause gives the
  // question time to open wrongly.
  await page.waitForTimeout(1000);
  await expect(button(page, 'Done')).toHaveCount(0);
  await button(page, 'Back').click();
  await expect(button(page, 'Edit your profile')).toBeVisible();
});

test('leaving with unsaved changes asks first, and discarded changes are never published', async ({
  signedIn: page,
  services: { sandbox },
}) => {
  const member = sandbox.world.members.demo;
  const username = field(page, 'Username (what others will see)');
  const expectDiscardAlert = () =>
    expect(page.getByRole('alertdialog')).toContainText('Discard changes?');
  await page.goto('/Tabs/YourProfileModal');
  await button(page, 'Edit your profile').click();
  await username.fill('Maya Lake');
  await button(page, 'Back').click();
  await expectDiscardAlert();
  await button(page, 'Cancel').click();
  await expect(username).toHaveValue('Maya Lake');
  await page.goBack();
  await expectDiscardAlert();
  // After Back, browsers skip history entries that a page adds before the next click. The alert must not add one.
  expect(await page.evaluate(() => history.state.over ?? 0)).toBe(0);
  // Going back while the alert is open only closes the alert, like "Cancel". It takes another step
  // back to be asked again.
  await page.goBack();
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  await expect(username).toHaveValue('Maya Lake');
  await page.goBack();
  await expectDiscardAlert();
  await button(page, 'Discard').click();
  await expect(page.getByRole('heading', { name: 'Maya Lind' })).toBeVisible();

  await button(page, 'Edit your profile').click();
  await expect(username).toHaveValue('Maya Lind');
  await button(page, /^Do you have children/).click();
  await page.getByRole('radio', { name: 'No', exact: true }).click();
  await button(page, 'Done').click();
  // Saves another field after the name was discarded. The discarded name must not be sent along
  // with it.
  await button(page, 'Save').click();
  await expect.poll(() => member?.profile.answers.dependentOptions).toEqual([]);
  expect(member?.profile.username).toBe('Maya Lind');
  await button(page, 'Edit your profile').click();
  // Right after a save nothing is unsaved, so this must leave without an alert.
  await button(page, 'Back').click();
  await expect(button(page, 'Edit your profile')).toBeVisible();

  // A push link leaves without asking. The bio is then an unfinished text again.
  await button(page, 'Edit your profile').click();
  await username.fill('Maya Lake');
  await button(page, /^About me bio/).click();
  await field(page, 'About me').fill('I sail.');
  await button(page, 'Done').click();
  await follow(page, sandbox, 'discover');
  await expect(page).toHaveURL(/DiscoverStack/);
  await follow(page, sandbox, 'yourProfileEdit');
  await expect(username).toHaveValue('Maya Lind');
  // The button shows the published bio, while the field behind it offers the unfinished text.
  await button(page, /^About me bio, High school/).click();
  await expect(field(page, 'About me')).toHaveValue('I sail.');
});

test('notifications open their chat or forum above unsaved changes', async ({
  signedIn: page,
  services: { sandbox },
}) => {
  const username = field(page, 'Username (what others will see)');
  const chatPush = { sendbird: { channel: { channel_url: 'demo--june', name: '' } } };
  const message = page.getByPlaceholder('Send a message').filter({ visible: true });
  await tapPush(page, sandbox, chatPush); // stays open in the messages tab
  await expect(message).toBeVisible();
  await follow(page, sandbox, 'yourProfileEdit');
  await username.fill('Maya Lake');

  // The same chat is already open in the messages tab. It has to open above the editor anyway, so
  // that going back returns to the unsaved name.
  await tapPush(page, sandbox, chatPush);
  await expect(message).toBeVisible();
  await page.goBack();
  await expect(username).toHaveValue('Maya Lake');

  await follow(page, sandbox, `groups/${kitchen.id}`);
  await expect(page.getByRole('heading', { name: kitchen.name })).toBeVisible();
  await page.goBack();
  await expect(username).toHaveValue('Maya Lake');
});

// Hands the profile change to the shared tests for lost responses: how to reach the editor, what
// to press, what to expect and how to tell that the change arrived.
testLostResponses({
  'a profile change': {
    request: { method: 'POST', path: updatePath },
    async open(page) {
      await signIn(page);
      await page.goto('/Tabs/YourProfileModal');
      await button(page, 'Edit your profile').click();
      await field(page, 'Username (what others will see)').fill('Maya Lake');
    },
    press: (page) => button(page, 'Save').click(),
    expectResult: (page) => expect(page.getByRole('heading', { name: 'Maya Lake' })).toBeVisible(),
    // A profile keeps no list of its changes, so the new name counts as one arrival. Saving the
    // same name twice gives 1 as well.
    count: ({ sandbox }) => (sandbox.world.members.demo?.profile.username === 'Maya Lake' ? 1 : 0),
  },
});
