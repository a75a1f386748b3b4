/*
 * Playwright journeys that take a new member from the welcome page to a created account, by text
 * message or by passkey, and check which input is kept or cleared on the way. The shared steps
 * bring a test to the first question (startSignUp) or to the choice of the second factor (signUp),
 * and the test continues from there. Failures are arranged with `order`, which has to come before
 * the click or keystroke that sends the request. Only the text message test also looks into the
 * sandbox, to compare the stored member with the input.
 */
import { expect, test } from '../fixtures';
import {
  button,
  enterPassword,
  field,
  home,
  order,
  getTextedCode,
  typeCode,
  virtualAuthenticator,
} from '../steps';
import { alert, next, startSignUp, phone, signUp, expectTitle } from './steps';

test('a new member signs up with a text message', async ({ page, services: { sandbox } }) => {
  test.slow(); // a dozen pages
  await signUp(page, 'wren@example.com');
  await button(page, 'Set Up SMS Verification').click();
  await field(page, 'Phone number').fill(phone.typed);
  // The ten digits typed, 2065550143, are shown grouped. The same check after each return to this
  // page proves that the number was kept.
  await expect(field(page, 'Phone number')).toHaveValue('(206) 555 - 0143');
  await next(page);
  await expect(page.getByText('ending in 0143')).toBeVisible();
  await expect(field(page, 'Digit 1 of 6')).toBeFocused();
  // The code is looked up under the number with its country code, +12065550143, although the field
  // was filled without it.
  const code = await getTextedCode(page, phone.whole);
  // The wrong code ends with the first digit of the right one. Typing that digit doesn't change the last field.
  await page.keyboard.type(`00000${code.charAt(0)}`);
  await expect(page.getByText('This code is not right.')).toBeVisible();

  // The verification may have expired by the time the account is created.
  const body = { message: 'Please verify your phone number again.', exception: { code: 1220 } };
  // The sixth digit submits the code without a click, so the refusal has to be in place before the
  // right code is typed.
  await order(page, { path: '/core/native/createUserProfile', status: 400, body });
  await expect(field(page, 'Digit 6 of 6')).toBeFocused();
  // If the code is 482913, the fields hold 000004 with the focus on the last one. The 4 typed
  // first leaves that field's value as it was, yet has to count as the start of a new code.
  await page.keyboard.type(code); // replaces the wrong code
  await expect(alert(page)).toContainText('Please verify your phone number again.');
  await button(page, 'OK').click();
  await expect(field(page, 'Phone number')).toHaveValue('(206) 555 - 0143');
  await next(page);
  // The account gets created but the answer is lost, and the next two logins fail too. The app
  // can't tell at this point whether the sign-up has worked.
  await order(page, { path: '/core/native/createUserProfile', lost: true });
  await order(page, { path: '/core/native/login', offline: true, times: 2 });
  await typeCode(page, phone.whole);
  await expect(alert(page)).toContainText('The internet isn’t cooperating');
  await button(page, 'OK').click();

  // The account exists, and the app recognises it as the one it has created.
  await button(page, 'Try Again').click();
  await expect(field(page, 'Digit 1 of 6')).toBeFocused();
  // Leaving the code page and asking for another code must not make the app forget the account it
  // has created: the code typed next still has to end on the home page.
  await button(page, 'Back').last().click();
  await expect(field(page, 'Phone number')).toHaveValue('(206) 555 - 0143');
  await next(page);
  await typeCode(page, phone.whole);
  await expect(home(page)).toBeVisible();
  // The member added last is the new one. toMatchObject ignores further properties, but arrays
  // have to match in length, so there is exactly one photo. The username was typed as 'Sea Wren '
  // and is stored without the trailing space.
  expect(Object.values(sandbox.world.members).at(-1)).toMatchObject({
    emailAddress: 'wren@example.com',
    phone: { countryDialingCode: '1', phoneNumber: phone.typed },
    profile: {
      username: 'Sea Wren',
      birthDate: '1980-06-30',
      photos: [expect.stringContaining('PROFILE_PIC')],
      place: { town: 'Seattle', zipCode: '98101' },
      answers: { diseaseTypes: ['vdr-ii'], genders: ['vdr-female'] },
      womensHealth: { menopausal: 'post', pathology: { answered: false } },
    },
  });
});

test('a new member signs up with a passkey and signs in with it again', async ({ page }) => {
  test.slow(); // a dozen pages
  // The returned function sets whether the passkey prompts that follow are accepted, so it is
  // called before the click that opens one.
  const agree = await virtualAuthenticator(page);
  await signUp(page, 'wren@example.com');

  // An entered but unverified phone number must not get in the way.
  await button(page, 'Set Up SMS Verification').click();
  await field(page, 'Phone number').fill(phone.typed);
  await next(page);
  await expect(field(page, 'Digit 1 of 6')).toBeFocused();
  await button(page, 'Back').last().click();
  // The first Back leads from the code page to the phone page, the second to the choice between
  // the two factors. Waiting for the title in between keeps the second click from coming too
  // early.
  await expectTitle(page, 'Verify');
  await button(page, 'Back').last().click();

  const passkeyButton = button(page, 'Set Up Passkey Verification');
  await agree(false);
  await passkeyButton.click();
  // A declined prompt ends quietly. The progress bar is checked first because the check for no
  // alert passes at once, even while the app is still working.
  await expect(page.getByRole('progressbar')).toHaveCount(0);
  await expect(alert(page)).toHaveCount(0);

  await agree(true);
  await order(page, { path: '/core/native/createUserProfile', lost: true });
  // With the answer about the new account lost, the app turns to a passkey sign-in, which fails
  // once. Both orders are used up by the next click on the button.
  await order(page, { path: '/core/shared/passkeySignInStart', offline: true });
  await passkeyButton.click();
  await expect(alert(page)).toContainText('The internet isn’t cooperating');
  await button(page, 'OK').click();
  await passkeyButton.click(); // the account exists, and the passkey signs in to it
  await expect(home(page)).toBeVisible();

  await page.goto('/control/messages'); // same origin, but doesn't start the app
  // Removes what the app has stored except the passkeys, so the member is signed out without a
  // log-out. A running app could write its state back. Object.keys returns a finished array, so
  // removing items during the loop skips none.
  await page.evaluate(() => {
    for (const key of Object.keys(localStorage)) {
      if (key !== 'saved-passkeys') localStorage.removeItem(key);
    }
  });
  await page.goto('/');
  await page.getByRole('link', { name: 'Sign in' }).click();
  await button(page, 'Log in with Passkey').click();
  await expect(home(page)).toBeVisible();
});

test('the sign-up shows what is missing, and keeps the input when the account is refused', async ({
  page,
}) => {
  await page.goto('/');
  await button(page, 'Let’s Go!').click();
  await button(page, 'Sign me up').click();
  await expect(page.getByText('Please enter your email address')).toBeVisible();

  // Each password satisfies the rules of the entries above it and breaks the next one. The first
  // has nine characters and no uppercase letter either, but the length is what gets reported.
  const messages = {
    abcdefghi: 'Minimum 10 characters',
    abcdefghij: 'Requires at least 1 uppercase letter',
    Abcdefghij: 'Requires at least 1 digit',
    Abcdefghi1: 'Requires at least 1 special character',
  };
  for (const [password, message] of Object.entries(messages)) {
    await field(page, 'Password').fill(password);
    await field(page, 'Password').blur();
    await expect(page.getByText(message, { exact: true })).toBeVisible();
  }

  await page.getByRole('link', { name: 'Terms of Use' }).first().click();
  await expect(page.locator('iframe')).toBeVisible();
  await button(page, 'Back').last().click();

  await field(page, 'Email address').fill('demo@example.com');
  await field(page, 'Password').fill('Longer#Secret1');
  // The new password has 14 characters, including uppercase letters, a digit and a special
  // character. The partial text covers three of the four messages above.
  await expect(page.getByText('Requires at least')).toHaveCount(0);
  await button(page, 'Sign me up').click();
  await expect(alert(page)).toContainText('There is already an account with this email address.');
  await button(page, 'OK').click();
  await expect(field(page, 'Email address')).toHaveValue('demo@example.com');
  // The same refusal is triggered again to try the alert's other button, which carries the email
  // address over to the sign-in.
  await button(page, 'Sign me up').click();
  await button(page, 'Sign in').click();
  await expectTitle(page, 'Sign in');
  await expect(field(page, 'Email address')).toHaveValue('demo@example.com');
});

test('a sign-up shows no answers of a previous person', async ({ page }) => {
  // A locator is evaluated anew at each use, so this one serves for every restart below. Radio
  // buttons on hidden pages don't count.
  const checkedOption = page.getByRole('radio', { checked: true }).filter({ visible: true });
  await startSignUp(page, 'wren@example.com');
  await expectTitle(page, 'Clinical stage');
  await page.getByRole('radio', { name: 'Stage II' }).first().click();
  await next(page);
  await expectTitle(page, 'Pathology');
  await button(page, 'Back').last().click();
  // Goes back from the first question to the welcome page and opens the form again. The password
  // is typed anew, but the email address isn't, so the first restart depends on the form having
  // kept it.
  const restartSignUp = async () => {
    await expectTitle(page, 'Clinical stage');
    await button(page, 'Back').last().click();
    await button(page, 'Back').last().click();
    await button(page, 'Let’s Go!').click();
    await field(page, 'Password').fill('Longer#Secret1');
  };

  await restartSignUp();
  await button(page, 'Sign me up').click();
  await expect(checkedOption).toHaveCount(1); // same email address, so the answers are kept

  await restartSignUp();
  await field(page, 'Email address').fill('lark@example.com');
  await button(page, 'Sign me up').click();
  await expectTitle(page, 'Clinical stage');
  // Waiting for an option first makes sure that the question is on the page. Otherwise the count
  // of zero could pass before anything is drawn.
  await expect(page.getByRole('radio', { name: 'Stage II' }).first()).toBeVisible();
  await expect(checkedOption).toHaveCount(0);
});

test('a sign-up with another address starts empty after an unfinished sign-in', async ({
  page,
}) => {
  await startSignUp(page, 'ann@example.com');
  await expect(alert(page)).toContainText('There is already an account with this email address.');
  await button(page, 'Sign in').click();
  await enterPassword(page, 'ann@example.com');
  await expect(field(page, 'Digit 1 of 6')).toBeFocused();
  await button(page, 'Back').last().click();
  await expectTitle(page, 'Sign in');
  await button(page, 'Back').last().click();
  // Only the address is replaced, as the form still holds the password from startSignUp.
  await field(page, 'Email address').fill('lark@example.com');
  await button(page, 'Sign me up').click();
  await expectTitle(page, 'Clinical stage');
  await expect(page.getByRole('radio', { name: 'Stage II' }).first()).toBeVisible();
  await expect(page.getByRole('radio', { checked: true }).filter({ visible: true })).toHaveCount(0);
});
