/*
 * Tests the questions that complete a member's profile, opened by address or through `follow`.
 * Answers are given in the page and then compared with the member's record in the sandbox. Several
 * tests hold back or fail a request to reach moments that usually pass too quickly: a save under
 * way, an answer not yet loaded. In those, the hold or fault must be set before the step that
 * sends the request.
 */
import { getStepIndex } from '../../src/services/questions/testStepIndex';
import { expect, test } from '../fixtures';
import { signIn } from '../signIn';
import { button, countRequests, field, follow, holdRequest, home, order } from '../steps';

/** Returns the URL of a question that completes a profile. */
const getQuestionUrl = (screen: Parameters<typeof getStepIndex<'moreInfo'>>[1]) =>
  `/Tabs/YourProfileModal/${screen}?moreInfoIndex=${getStepIndex('moreInfo', screen)}`;
const updatePath = '/core/shared/updateUserProfile';

test('saves all answers about oneself in one request', async ({ signedIn: page, services }) => {
  await page.goto(getQuestionUrl('MoreInfoRelationship'));
  const choose = (name: string) =>
    page.getByRole('radio', { name, exact: true }).filter({ visible: true }).click();
  // `last()` settles on one button if several questions in the page have one, where a plain click
  // would be refused as ambiguous.
  const next = () => button(page, 'Next').last().click();

  await choose('Widowed');
  await next();
  await choose('No');
  await next();
  await field(page, 'Month').fill('04');
  // The second digit of the month moves the focus on. Waiting for that keeps the move from
  // interfering with typing the year.
  await expect(field(page, 'Year')).toBeFocused();
  await field(page, 'Year').fill('2019');
  // A reload keeps the answers and the current question.
  await next();
  await expect(page.getByText('Are you currently pregnant?')).toBeVisible();
  await page.reload();
  await choose('No');
  await next();
  await choose('Yes');
  await choose('Yoga');
  await button(page, 'Finish').last().click();
  await expect(page.getByText('Are you interested in alternative')).toBeHidden();
  await expect(page.getByText('Widowed').filter({ visible: true })).toBeVisible(); // on the profile page

  // Five questions were answered, so a single request shows that Next doesn't save by itself.
  expect(await countRequests(page, updatePath, 'POST')).toBe(1);
  // Answers are stored as ids, numbers and booleans: Widowed becomes vdr-widowed, 04 becomes 4,
  // and No to the pregnancy question becomes false.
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

test('going back while the answers are being saved stays on the questions', async ({
  signedIn: page,
}) => {
  await page.goto(getQuestionUrl('MoreInfoRelationship'));
  // Moves on by one question, so that Back has an earlier one to return to.
  await button(page, 'Next').last().click();
  const release = await holdRequest(page, updatePath);
  // Started without `await` before the request is released, as a response that arrives before
  // anybody waits for it would be missed.
  const response = page.waitForResponse(new RegExp(updatePath));
  await button(page, 'Save and exit').last().click();
  // Back is pressed once the save is really under way, which is the situation in question.
  await expect.poll(() => countRequests(page, updatePath, 'POST')).toBe(1);
  await button(page, 'Back').last().click();
  await release();
  await (await response).finished();
  // The address is already right at this moment, so an immediate check would pass. The pause gives
  // a late navigation after the save time to happen.
  await page.waitForTimeout(500);
  await expect(page).toHaveURL(/MoreInfoRelationship/);
});

test('the bio question keeps its text after an error, even if it is closed, and returns home once saved', async ({
  signedIn: page,
  services,
}) => {
  await follow(page, services.sandbox, 'aboutMe');
  await field(page, 'About me').fill('I sail.');
  await order(page, { path: updatePath, status: 500 });
  await button(page, 'Done').click();
  await button(page, 'OK').click();
  await button(page, 'Back').click();
  await follow(page, services.sandbox, 'aboutMe');
  // The save failed, so the record can't be the source of this text: it was kept on the device
  // when the question closed.
  await expect(field(page, 'About me')).toHaveValue('I sail.');
  await button(page, 'Done').click();
  await expect(home(page)).toBeVisible();
  await expect(field(page, 'About me')).toBeHidden();
  expect(services.sandbox.world.members.demo?.profile.aboutMe).toBe('I sail.');
});

test('a question waits for the saved answer, and can be submitted immediately after a choice', async ({
  page,
  services,
}) => {
  const recordPath = '/core/native/getMyUserInfo';
  await signIn(page);
  // Set after signing in, which needs the record itself. Ten times leaves room for the page to ask
  // repeatedly.
  const release = await holdRequest(page, recordPath, { times: 10 });
  await page.goto(getQuestionUrl('MoreInfoRelationship'));
  await expect.poll(() => countRequests(page, recordPath, 'POST')).toBeGreaterThan(1);
  // Choices shown this early would have no answer selected, although the member has one.
  await expect(page.getByRole('radio')).toHaveCount(0);
  await release();
  await expect(page.getByRole('radio', { name: 'Married' })).toBeChecked();

  await page.goto(getQuestionUrl('DiagnosedDate'));
  const notYet = page.getByRole('radio', { name: 'I’m not diagnosed yet' });
  await notYet.click();
  await page.waitForTimeout(600); // by then the year field would have taken the focus
  await button(page, 'Save and exit').last().click();
  // Null stands for not being diagnosed yet. A missing member would give undefined, which doesn't
  // pass.
  await expect.poll(() => services.sandbox.world.members.demo?.profile.yearDiagnosed).toBeNull();
});
