/*
 * Checks that a write succeeds exactly as the member expects although the connection fails around
 * it. The table describes how to trigger each write, what to do if just its response was lost, and
 * how to recognise success. The loop at the end combines each of the eight entries with both
 * moments of failure, which makes 16 tests. A separate test follows a sign-up whose account exists
 * without the app knowing it, and whose answers are then changed.
 */
import type { Page } from '@playwright/test';
import { expect, test, type Services } from '../fixtures';
import {
  button,
  enterPassword,
  enterPhoneAbroad,
  field,
  home,
  openSignIn,
  order,
  phoneAbroad,
  getTextedCode,
  typeCode,
  virtualAuthenticator,
} from '../steps';
import { alert, next, openVerification, phone, signUp, expectTitle } from './steps';

/**
 * What the sandbox currently stores. Tests use it to prepare members and to look behind the page
 * for duplicates.
 */
type World = Services['sandbox']['world'];

type Write = {
  path: string;
  /** Does everything up to the click that sends the request. Returns the code that was used, if any. */
  send: (page: Page, world: World) => Promise<string | void>;
  /** What the member has to do if only the response was lost. Usually nothing. */
  recover?: (page: Page, usedCode: string | void) => Promise<void>;
  /**
   * Called before and after the reload, except with isShownOnce, so it may rely only on what is
   * still there when the app has started again.
   */
  expectDone: (page: Page, world: World) => Promise<void>;
  /** The confirmation isn't shown again after a reload, because nobody is signed in. */
  isShownOnce?: boolean;
};

async function signInAs(page: Page, email: string): Promise<void> {
  await openSignIn(page);
  await enterPassword(page, email);
}

/** Enters the password again when the app asks for it. */
async function signInAgain(page: Page): Promise<void> {
  await expect(page.getByText('Please sign in again.')).toBeVisible();
  await button(page, 'Sign in').last().click();
  // Waiting for the kept password also makes sure that the sign-in page is back before the next
  // click.
  await expect(field(page, 'Password')).toHaveValue('Demo#12345');
  await next(page);
}

/** Expects the home page. The notification prompt may already cover it. */
const expectSignedIn = (page: Page) =>
  expect(home(page).or(button(page, 'Not now')).filter({ visible: true }).first()).toBeVisible();

/** Signs in to the new account, which asks for a newly texted code. */
async function enterNewAccount(page: Page, oldCode: string | void): Promise<void> {
  // A new code must have been sent before typeCode looks one up by the number, or it could enter
  // the code that was already used.
  await expect.poll(() => getTextedCode(page, phone.whole)).not.toBe(oldCode);
  // The digits of the previous attempt have to be gone first, so that the new code starts in an
  // empty form.
  await expect(field(page, 'Digit 6 of 6')).toHaveValue('');
  await typeCode(page, phone.whole);
}

/**
 * A count reveals duplicates: if a retry created the account twice, this returns 2, while a plain
 * check for existence would pass.
 */
const countMembers = (world: World, email: string) =>
  Object.values(world.members).filter(({ emailAddress }) => emailAddress === email).length;

const writes: Record<string, Write> = {
  'a password': {
    path: '/core/native/login',
    send: (page) => signInAs(page, 'demo@example.com'),
    expectDone: expectSignedIn,
  },
  'the code of a sign-in': {
    path: '/core/shared/verifyPhonePasscodeAndLogin',
    send: async (page) => {
      await signInAs(page, 'ann@example.com');
      // Keys go to the focused element, so typing must wait for the first digit to have the focus.
      await expect(field(page, 'Digit 1 of 6')).toBeFocused();
      await page.keyboard.type('123456');
    },
    // The code was accepted, but its response, and with it the session, never arrived. The member
    // therefore starts again with the password and a code.
    recover: async (page) => {
      await signInAgain(page);
      await expect(field(page, 'Digit 1 of 6')).toBeFocused();
      await page.keyboard.type('123456');
    },
    expectDone: expectSignedIn,
  },
  'a passkey as the second factor': {
    path: '/core/shared/passkeyRegisterFinishAndLogin',
    send: async (page, { members }) => {
      // Without a phone, the member is asked to set up a second factor, which is the page this
      // entry needs.
      Object.assign(members.demo ?? {}, { proxyLogin: false, phone: undefined });
      await virtualAuthenticator(page);
      await signInAs(page, 'demo@example.com');
      await button(page, 'Set Up Passkey Verification').click();
    },
    recover: signInAgain, // which then asks for the passkey
    expectDone: async (page, { members }) => {
      await expectSignedIn(page);
      // Recovering must sign in with the passkey that the service has already stored. Registering
      // another would make the length 2.
      expect(members.demo?.passkeys).toHaveLength(1);
    },
  },
  'a password reset': {
    path: '/core/shared/requestResetPasswordEmail',
    send: async (page) => {
      await openSignIn(page);
      await page.getByRole('link', { name: 'Forgot Password?' }).click();
      await field(page, 'Email address').fill('demo@example.com');
      await button(page, 'Send reset link').click();
    },
    expectDone: (page) => expect(page.getByText('We’ve sent an email to')).toBeVisible(),
    isShownOnce: true,
  },
  'a phone number to verify': {
    path: '/core/shared/sendPhonePasscode',
    send: async (page) => {
      await openVerification(page);
      await enterPhoneAbroad(page);
    },
    expectDone: (page) => expect(page.getByText('ending in 5678')).toBeVisible(),
  },
  'the code of a signed-in member': {
    path: '/core/shared/verifyPhonePasscode',
    send: async (page) => {
      await openVerification(page);
      await enterPhoneAbroad(page);
      await typeCode(page, phoneAbroad.whole);
    },
    expectDone: async (page, { members }) => {
      await expect(page).toHaveURL(/MessagesContainer/);
      await expect(button(page, 'Verify my profile')).toHaveCount(0);
      // Looks at the stored phone as well, because the page could show success before the service
      // has it.
      expect(members.sunny?.phone).toEqual(phoneAbroad.kept);
    },
  },
  'an account with a phone': {
    path: '/core/native/createUserProfile',
    send: async (page) => {
      await signUp(page, 'wren@example.com');
      await button(page, 'Set Up SMS Verification').click();
      await field(page, 'Phone number').fill(phone.typed);
      await next(page);
      // Returned so that enterNewAccount can recognise when a newer code has arrived.
      return typeCode(page, phone.whole);
    },
    recover: enterNewAccount,
    expectDone: async (page, world) => {
      await expectSignedIn(page);
      expect(countMembers(world, 'wren@example.com')).toBe(1);
    },
  },
  'an account with a passkey': {
    path: '/core/native/createUserProfile',
    // Set up before the sign-up starts, so that the browser can answer when the app asks for a
    // passkey.
    send: async (page) => {
      await virtualAuthenticator(page);
      await signUp(page, 'wren@example.com');
      await button(page, 'Set Up Passkey Verification').click();
    },
    expectDone: async (page, world) => {
      await expectSignedIn(page);
      expect(countMembers(world, 'wren@example.com')).toBe(1);
    },
  },
};

/**
 * The keys complete the test names, and the values are spread into the order as the kind of fault.
 */
const moments = {
  'after the request was handled': { lost: true },
  'before the request was handled': { offline: true },
};

for (const [name, { path, send, recover, expectDone, isShownOnce }] of Object.entries(writes)) {
  for (const [moment, fault] of Object.entries(moments)) {
    test(`${name} works although the connection is lost ${moment}`, async ({
      page,
      services: { sandbox },
    }) => {
      test.slow();
      // Ordered before send, whose last click triggers the request. Since the order names a path,
      // earlier steps such as signing in aren't disturbed by it.
      await order(page, { path, ...fault });
      const usedCode = await send(page, sandbox.world);
      // Recovery by the member is allowed only if the response was lost. A request that didn't
      // reach the service changed nothing, so the app has to repeat it unaided.
      if ('lost' in fault) await recover?.(page, usedCode);
      await expectDone(page, sandbox.world);
      // An error in between would have left an alert, even if the write succeeded in the end.
      await expect(alert(page)).toHaveCount(0);
      if (isShownOnce) return;
      await page.reload();
      await expectDone(page, sandbox.world);
    });
  }
}

test('after a lost sign-up response, going back to change answers still leads into the account', async ({
  page,
  services: { sandbox },
}) => {
  test.slow();
  await signUp(page, 'wren@example.com');
  await button(page, 'Set Up SMS Verification').click();
  await field(page, 'Phone number').fill(phone.typed);
  await next(page);
  await order(page, { path: '/core/native/createUserProfile', lost: true });
  // Signing in to the account that was just created also fails, twice, so that the app gives up
  // and shows the alert. This keeps the member in the sign-up, where the answers can still be
  // changed.
  await order(page, { path: '/core/native/login', offline: true, times: 2 });
  const code = await typeCode(page, phone.whole);
  await expect(alert(page)).toContainText('The internet isn’t cooperating');
  await button(page, 'OK').click();

  // Goes from the code back to the photo page, four steps in all. Waiting for each heading keeps a
  // click from landing on the page that is being left.
  for (const heading of ['Verify', 'Verification', 'Username', 'Say cheese']) {
    await button(page, 'Back').last().click();
    await expectTitle(page, heading);
  }
  await next(page);
  // Both the username of the new account and a different one are accepted.
  await expect(page.getByText('has already been taken')).toHaveCount(0);
  await field(page, 'Username').fill('Sea Robin');
  await page.keyboard.press('Enter');
  await button(page, 'Set Up SMS Verification').click();
  // The phone number is still filled in from the first attempt, so it is submitted unchanged.
  await next(page);
  await enterNewAccount(page, code);
  await expectSignedIn(page);
  const names = () => Object.values(sandbox.world.members).map(({ profile }) => profile.username);
  await expect.poll(names).toContain('Sea Robin');
  // The old name must be gone, which shows that the changed answers reached the account that
  // already existed.
  expect(names()).not.toContain('Sea Wren');
});
