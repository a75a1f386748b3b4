import { areDoneOnce } from '../doneOnce';
import { expect, test } from '../fixtures';
import { button, callsTo, field, follow, hold, kitchen, order, post } from '../steps';
import { signIn } from '../signIn';

const update = '/core/shared/updateUserProfile';
const photo = 'sandbox/assets/articles/how-to-let-people-help.jpg';
const editor = '/Tabs/YourProfileModal/EditProfileModal';

test.describe('in Los Angeles', () => {
  test.use({ timezoneId: 'America/Los_Angeles' });

  test('a profile is changed: nothing typed is lost on the way, and nothing else is changed', async ({
    signedIn: page,
    services: { sandbox },
  }) => {
    const me = sandbox.world.members.demo!;
    me.settings.enableSubscriptionLetter = false;
    const [, dog = ''] = me.profile.photos;
    await page.goto('/Tabs/YourProfileModal');
    await button(page, 'Edit your profile').click();

    // The first photo goes, a new one comes: it takes the first free place.
    await button(page, 'Photo').first().click();
    await page.getByRole('menuitem', { name: 'Delete Photo' }).click();
    await button(page, 'Delete').click();
    await expect(button(page, 'Photo')).toHaveCount(1);
    const chooser = page.waitForEvent('filechooser');
    await button(page, 'Add a photo').last().click();
    await (await chooser).setFiles(photo);
    await expect(button(page, 'Photo')).toHaveCount(2);

    const username = field(page, 'Username (what others will see)');
    await username.fill('KayakKay');
    await expect(page.getByText('This username has already been taken.')).toBeVisible();
    await expect(button(page, 'Save')).toBeDisabled();
    await button(page, 'Suggested: KayakKay2').click();
    await expect(username).toHaveValue('KayakKay2');

    await button(page, /^Birthdate/).click();
    const date = page.locator('input[type=date]');
    await date.fill('2015-01-01');
    await button(page, 'Done').click();
    await expect(button(page, 'Save')).toBeDisabled();
    await button(page, /^Birthdate/).click();
    await date.fill('2000-01-01');
    await button(page, 'Done').click();

    // Meanwhile a switch is turned, and the record is read again with a question of its own.
    await page.getByRole('switch', { name: /^Display Country/ }).click();
    await button(page, /^Do you have children/).click();
    await page.getByRole('radio', { name: 'No', exact: true }).click();
    await button(page, 'Done').click();
    await page.reload();
    await expect(username).toHaveValue('KayakKay2');
    await expect(button(page, 'Do you have children?, No')).toBeVisible();

    await order(page, { path: update, status: 500 });
    await button(page, 'Save Changes').click();
    await expect(page.getByText('There was a problem saving your profile.')).toBeVisible();
    await button(page, 'OK').click();
    await expect(button(page, 'Birthdate*, 1/1/2000')).toBeVisible();
    await button(page, 'Save').click();
    await expect(page.getByRole('heading', { name: 'KayakKay2' })).toBeVisible();

    expect(await callsTo(page, update, 'POST')).toBe(2);
    expect(me.profile).toMatchObject({
      username: 'KayakKay2',
      birthDate: '2000-01-01',
      photos: [dog, expect.stringContaining('/files/PROFILE_PIC/')],
      answers: { dependentOptions: [], relationshipStatuses: ['vdr-married'] },
      place: { town: 'Madison', zipCode: '53703' },
    });
    expect(me.settings).toMatchObject({ enableSubscriptionLetter: false, showLocation: false });
    const toldTheChat = async () =>
      (await page.request.get('/control/calls?path=/chat/user')).json();
    const body = { nickname: 'KayakKay2', profileUrl: expect.stringContaining(dog) };
    await expect.poll(toldTheChat).toContainEqual(expect.objectContaining({ body }));
  });
});

test.describe('in Tokyo', () => {
  test.use({ timezoneId: 'Asia/Tokyo' });

  test('a birth date is the same day', async ({ signedIn: page, services: { sandbox } }) => {
    await page.goto(editor);
    await button(page, /^Birthdate/).click();
    await page.locator('input[type=date]').fill('2000-01-01');
    await button(page, 'Done').click();
    await button(page, 'Save').click();
    await expect.poll(() => sandbox.world.members.demo?.profile.birthDate).toBe('2000-01-01');
  });
});

test('a new name stands beside what was posted before, and a text that was left is there again', async ({
  page,
  services: { sandbox },
}) => {
  sandbox.feeds.addPost({ by: 'demo', text: 'Soup again', group: kitchen });
  await signIn(page);
  await expect(post(page, 'Soup again')).toContainText('Maya Lind');
  await follow(page, sandbox, 'yourProfileEdit');
  await button(page, /^About me bio/).click();
  await field(page, 'About me').fill('I sail.');
  await button(page, 'Back').last().click();
  await button(page, /^About me bio/).click();
  await expect(field(page, 'About me')).toHaveValue('I sail.');
  await button(page, 'Done').click();
  await field(page, 'Username (what others will see)').fill('MayA Lind '); // keyboards add blanks
  await button(page, 'Save').click();
  await expect(page.getByText('I sail.').filter({ visible: true }).first()).toBeVisible();
  await button(page, 'Back').last().click();
  await expect(post(page, 'Soup again')).toContainText('MayA Lind');
});

test('a change that is saved before the profile has come takes nothing out of it', async ({
  page,
  services: { sandbox },
}) => {
  const me = sandbox.world.members.demo!;
  const { photos, aboutMe } = me.profile;
  const release = await hold(page, '/core/native/getMyUserInfo', { times: 10 });
  await signIn(page);
  await page.goto(editor);
  await field(page, 'Username (what others will see)').fill('Maya Lake');
  await button(page, 'Save').click();
  await release();
  await expect.poll(() => me.profile.username).toBe('Maya Lake');
  const answers = { relationshipStatuses: ['vdr-married'] };
  expect(me.profile).toMatchObject({ photos, aboutMe, answers });
});

test('a link opens the editor at its question, once', async ({ page, services: { sandbox } }) => {
  await signIn(page);
  await follow(page, sandbox, 'yourProfileEdit/question');
  await button(page, 'Done').click();
  await expect(button(page, /^Icebreaker Question/)).toBeInViewport();
  await page.reload();
  await expect(button(page, 'Save Changes')).toBeVisible();
  await page.waitForTimeout(1000);
  await expect(button(page, 'Done')).toHaveCount(0);
  await button(page, 'Back').click();
  await expect(button(page, 'Edit your profile')).toBeVisible();
});

test('whoever leaves with changes is asked, and what they discard is never published', async ({
  signedIn: page,
  services: { sandbox },
}) => {
  const me = sandbox.world.members.demo;
  const username = field(page, 'Username (what others will see)');
  const isAsked = () => expect(page.getByRole('alertdialog')).toContainText('Discard changes?');
  await page.goto('/Tabs/YourProfileModal');
  await button(page, 'Edit your profile').click();
  await username.fill('Maya Lake');
  await button(page, 'Back').click();
  await isAsked();
  await button(page, 'Cancel').click();
  await expect(username).toHaveValue('Maya Lake');
  await page.goBack();
  await isAsked();
  // After Back, browsers skip the whole app when it makes an entry before the next press.
  expect(await page.evaluate(() => history.state.over ?? 0)).toBe(0);
  await page.goBack();
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  await expect(username).toHaveValue('Maya Lake');
  await page.goBack();
  await isAsked();
  await button(page, 'Discard').click();
  await expect(page.getByRole('heading', { name: 'Maya Lind' })).toBeVisible();

  await button(page, 'Edit your profile').click();
  await expect(username).toHaveValue('Maya Lind');
  await button(page, /^Do you have children/).click();
  await page.getByRole('radio', { name: 'No', exact: true }).click();
  await button(page, 'Done').click();
  await button(page, 'Save').click();
  await expect.poll(() => me?.profile.answers.dependentOptions).toEqual([]);
  expect(me?.profile.username).toBe('Maya Lind');
  await button(page, 'Edit your profile').click();
  await button(page, 'Back').click();
  await expect(button(page, 'Edit your profile')).toBeVisible();

  // A push leads away without a question.
  await button(page, 'Edit your profile').click();
  await username.fill('Maya Lake');
  await follow(page, sandbox, 'discover');
  await expect(page).toHaveURL(/DiscoverStack/);
  await follow(page, sandbox, 'yourProfileEdit');
  await expect(username).toHaveValue('Maya Lind');
});

areDoneOnce({
  'a change of the profile': {
    request: { method: 'POST', path: update },
    async open(page) {
      await signIn(page);
      await page.goto('/Tabs/YourProfileModal');
      await button(page, 'Edit your profile').click();
      await field(page, 'Username (what others will see)').fill('Maya Lake');
    },
    press: (page) => button(page, 'Save').click(),
    find: (page) => expect(page.getByRole('heading', { name: 'Maya Lake' })).toBeVisible(),
    count: ({ sandbox }) => (sandbox.world.members.demo?.profile.username === 'Maya Lake' ? 1 : 0),
  },
});
