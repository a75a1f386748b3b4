import { placeOf } from '../../src/services/questions/testPlaces';
import { expect, test } from '../fixtures';
import { signIn } from '../signIn';
import { button, callsTo, field, follow, hold, home, order } from '../steps';

/** The address of a question that completes a profile. */
const question = (screen: Parameters<typeof placeOf<'moreInfo'>>[1]) =>
  `/Tabs/YourProfileModal/${screen}?moreInfoIndex=${placeOf('moreInfo', screen)}`;
const update = '/core/shared/updateUserProfile';

test('the questions about oneself, in one go', async ({ signedIn: page, services }) => {
  await page.goto(question('MoreInfoRelationship'));
  const choose = (name: string) =>
    page.getByRole('radio', { name, exact: true }).filter({ visible: true }).click();
  const next = () => button(page, 'Next').last().click();

  await choose('Widowed');
  await next();
  await choose('No');
  await next();
  await field(page, 'Month').fill('04');
  await expect(field(page, 'Year')).toBeFocused();
  await field(page, 'Year').fill('2019');
  // A reload keeps the answers, and the place in the run.
  await next();
  await expect(page.getByText('Are you currently pregnant?')).toBeVisible();
  await page.reload();
  await choose('No');
  await next();
  await choose('Yes');
  await choose('Yoga');
  await button(page, 'Finish').last().click();
  await expect(page.getByText('Are you interested in alternative')).toBeHidden();
  await expect(page.getByText('Widowed').filter({ visible: true })).toBeVisible(); // in the profile

  expect(await callsTo(page, update, 'POST')).toBe(1);
  expect(services.sandbox.world.members.demo?.profile).toMatchObject({
    yearDiagnosed: 2019,
    monthDiagnosed: 4,
    womensHealth: { pregnant: false },
    answers: {
      relationshipStatuses: ['vdr-widowed'],
      dependentOptions: [],
      therapies: ['vdr-yoga'],
    },
  });
});

test('whoever goes back while the answers are sent stays with the questions', async ({
  signedIn: page,
}) => {
  await page.goto(question('MoreInfoRelationship'));
  await button(page, 'Next').last().click();
  const release = await hold(page, update);
  const answer = page.waitForResponse(new RegExp(update));
  await button(page, 'Save and exit').last().click();
  await expect.poll(() => callsTo(page, update, 'POST')).toBe(1);
  await button(page, 'Back').last().click();
  await release();
  await (await answer).finished();
  await page.waitForTimeout(500);
  await expect(page).toHaveURL(/MoreInfoRelationship/);
});

test('home asks for a few words, and has its member back afterwards', async ({
  signedIn: page,
  services,
}) => {
  await follow(page, services.sandbox, 'aboutMe');
  await field(page, 'About me').fill('I sail.');
  await order(page, { path: update, status: 500 });
  await button(page, 'Done').click();
  await button(page, 'OK').click();
  await expect(field(page, 'About me')).toHaveValue('I sail.');
  await button(page, 'Done').click();
  await expect(home(page)).toBeVisible();
  await expect(field(page, 'About me')).toBeHidden();
  expect(services.sandbox.world.members.demo?.profile.aboutMe).toBe('I sail.');
});

test('a question waits for the answer that is known, and for whoever presses at once', async ({
  page,
  services,
}) => {
  const record = '/core/native/getMyUserInfo';
  await signIn(page);
  const release = await hold(page, record, { times: 10 });
  await page.goto(question('MoreInfoRelationship'));
  await expect.poll(() => callsTo(page, record, 'POST')).toBeGreaterThan(1);
  await expect(page.getByRole('radio')).toHaveCount(0);
  await release();
  await expect(page.getByRole('radio', { name: 'Married' })).toBeChecked();

  await page.goto(question('DiagnosedDate'));
  const notYet = page.getByRole('radio', { name: 'I’m not diagnosed yet' });
  await notYet.click();
  await page.waitForTimeout(600); // by now the field would have taken the focus
  await button(page, 'Save and exit').last().click();
  await expect.poll(() => services.sandbox.world.members.demo?.profile.yearDiagnosed).toBeNull();
});
