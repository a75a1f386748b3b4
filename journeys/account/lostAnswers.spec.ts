/*
 * Loses the connection during a request that changes something, once after the service has handled
 * it and once before. For each entry of the table a test orders the fault, lets the person send
 * the request, helps only where the entry says so, and then checks the result on the page and
 * partly in the world of the sandbox. The final test covers a person who walks back through the
 * sign-up although the account already exists.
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
  textedCode,
  typeCode,
  virtualAuthenticator,
} from '../steps';
import { alert, next, openVerification, phone, signUp, title } from './steps';

/**
 * The state of the sandbox, which the tests read and change directly instead of through the page.
 */
type World = Services['sandbox']['world'];

type Write = {
  path: string;
  /** As far as the press that sends it. */
  send: (page: Page, world: World) => Promise<string | void>;
  /** What the person does once the service has done it without an answer. Mostly nothing. */
  goOn?: (page: Page, sent: string | void) => Promise<void>;
  /**
   * Runs a second time after a reload unless isSaidOnce is set, so it must hold in both states and
   * change nothing.
   */
  isDone: (page: Page, world: World) => Promise<void>;
  /** The page says it once: nobody is signed in who could find it again. */
  isSaidOnce?: boolean;
};

async function signInAs(page: Page, email: string): Promise<void> {
  await openSignIn(page);
  await enterPassword(page, email);
}

/** The password has to be proven anew, which is said at once. */
async function signInAgain(page: Page): Promise<void> {
  await expect(page.getByText('Please sign in again.')).toBeVisible();
  await button(page, 'Sign in').last().click();
  // The app has kept the password, so it isn't typed again: one press goes on.
  await expect(field(page, 'Password')).toHaveValue('Demo#12345');
  await next(page);
}

/** The question about notifications may lie over home already. */
const isIn = (page: Page) =>
  expect(home(page).or(button(page, 'Not now')).filter({ visible: true }).first()).toBeVisible();

/** The account has a phone. A code texted to it opens it. */
async function enterNewAccount(page: Page, former: string | void): Promise<void> {
  // The code used for the lost request may still be the latest one for a moment. As typeCode gets
  // just the number, it has to wait until a different code has been sent.
  await expect.poll(() => textedCode(page, phone.whole)).not.toBe(former);
  await expect(field(page, 'Digit 6 of 6')).toHaveValue('');
  await typeCode(page, phone.whole);
}

/**
 * Returns how many accounts have the address, not a yes or no. A repeated request that makes a
 * second account gives 2 and fails the check for 1.
 */
const isMember = (world: World, email: string) =>
  Object.values(world.members).filter(({ emailAddress }) => emailAddress === email).length;

const writes: Record<string, Write> = {
  'a password': {
    path: '/core/native/login',
    send: (page) => signInAs(page, 'demo@example.com'),
    isDone: isIn,
  },
  'the code of a sign-in': {
    path: '/core/shared/verifyPhonePasscodeAndLogin',
    send: async (page) => {
      await signInAs(page, 'ann@example.com');
      // The keyboard types into whatever has the focus, so digits typed before the field has it
      // would get lost.
      await expect(field(page, 'Digit 1 of 6')).toBeFocused();
      await page.keyboard.type('123456');
    },
    goOn: async (page) => {
      await signInAgain(page);
      await expect(field(page, 'Digit 1 of 6')).toBeFocused();
      await page.keyboard.type('123456');
    },
    isDone: isIn,
  },
  'a passkey as the second factor': {
    path: '/core/shared/passkeyRegisterFinishAndLogin',
    send: async (page, { members }) => {
      // Takes the phone from the member, so that the app offers to set up a second factor after
      // the password.
      Object.assign(members.demo ?? {}, { proxyLogin: false, phone: undefined });
      await virtualAuthenticator(page);
      await signInAs(page, 'demo@example.com');
      await button(page, 'Set Up Passkey Verification').click();
    },
    goOn: signInAgain, // and the passkey is asked for
    isDone: async (page, { members }) => {
      await isIn(page);
      // The passkey was already stored when the answer got lost. Signing in again has to use it
      // instead of adding a second one.
      expect(members.demo?.passkeys).toHaveLength(1);
    },
  },
  'a link for a new password': {
    path: '/core/shared/requestResetPasswordEmail',
    send: async (page) => {
      await openSignIn(page);
      await page.getByRole('link', { name: 'Forgot Password?' }).click();
      await field(page, 'Email address').fill('demo@example.com');
      await button(page, 'Send reset link').click();
    },
    isDone: (page) => expect(page.getByText('We’ve sent an email to')).toBeVisible(),
    isSaidOnce: true,
  },
  'a number that is to be verified': {
    path: '/core/shared/sendPhonePasscode',
    send: async (page) => {
      await openVerification(page);
      await enterPhoneAbroad(page);
    },
    isDone: (page) => expect(page.getByText('ending in 5678')).toBeVisible(),
  },
  'the code of a member': {
    path: '/core/shared/verifyPhonePasscode',
    send: async (page) => {
      await openVerification(page);
      await enterPhoneAbroad(page);
      await typeCode(page, phoneAbroad.whole);
    },
    isDone: async (page, { members }) => {
      await expect(page).toHaveURL(/MessagesContainer/);
      await expect(button(page, 'Verify my profile')).toHaveCount(0);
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
      // The code is handed on to goOn, which needs it to tell a newly texted code from this one.
      return typeCode(page, phone.whole);
    },
    goOn: enterNewAccount,
    isDone: async (page, world) => {
      await isIn(page);
      expect(isMember(world, 'wren@example.com')).toBe(1);
    },
  },
  'an account with a passkey': {
    path: '/core/native/createUserProfile',
    send: async (page) => {
      await virtualAuthenticator(page);
      await signUp(page, 'wren@example.com');
      await button(page, 'Set Up Passkey Verification').click();
    },
    // This entry has no goOn, so the app has to get into the account by itself even if it never
    // hears that the account was made.
    isDone: async (page, world) => {
      await isIn(page);
      expect(isMember(world, 'wren@example.com')).toBe(1);
    },
  },
};

const moments = { 'after it was done': { lost: true }, 'before it was done': { offline: true } };

for (const [name, { path, send, goOn, isDone, isSaidOnce }] of Object.entries(writes)) {
  for (const [moment, fault] of Object.entries(moments)) {
    test(`${name}: the connection is lost ${moment}`, async ({ page, services: { sandbox } }) => {
      test.slow();
      // The fault is tied to the path. Requests to other paths that send makes on the way, such as
      // the password before a texted code, go through.
      await order(page, { path, ...fault });
      const sent = await send(page, sandbox.world);
      // In the offline case the person does nothing more. The service hasn't seen the request, so
      // the app has to send it again by itself.
      if ('lost' in fault) await goOn?.(page, sent);
      await isDone(page, sandbox.world);
      await expect(alert(page)).toHaveCount(0);
      if (isSaidOnce) return;
      // Shows that the result was kept and wasn't just displayed by the page that sent the
      // request.
      await page.reload();
      await isDone(page, sandbox.world);
    });
  }
}

test('whoever goes back after their account was made unheard gets in, with the answers that they see', async ({
  page,
  services: { sandbox },
}) => {
  test.slow();
  await signUp(page, 'wren@example.com');
  await button(page, 'Set Up SMS Verification').click();
  await field(page, 'Phone number').fill(phone.typed);
  await next(page);
  await order(page, { path: '/core/native/createUserProfile', lost: true });
  // After the lost answer the app tries to sign in to the account that may exist. Both attempts
  // fail here, so it can't get in and has to show the alert, whereas the table entry with a phone
  // goes on to a new code.
  await order(page, { path: '/core/native/login', offline: true, times: 2 });
  const code = await typeCode(page, phone.whole);
  await expect(alert(page)).toContainText('The internet isn’t cooperating');
  await button(page, 'OK').click();

  // Each title is awaited before the next press, so that the press doesn't hit the page that is
  // just closing.
  for (const former of ['Verify', 'Verification', 'Username', 'Say cheese']) {
    await button(page, 'Back').last().click();
    await title(page, former);
  }
  await next(page);
  // The name is theirs, and so is another one that they like better.
  await expect(page.getByText('has already been taken')).toHaveCount(0);
  await field(page, 'Username').fill('Sea Robin');
  await page.keyboard.press('Enter');
  await button(page, 'Set Up SMS Verification').click();
  // The phone number isn't filled in again, because it has to be among the answers that were kept.
  await next(page);
  await enterNewAccount(page, code);
  await isIn(page);
  const names = () => Object.values(sandbox.world.members).map(({ profile }) => profile.username);
  await expect.poll(names).toContain('Sea Robin');
  // The existing account has to be renamed. A second account beside it would leave the former name
  // in the world.
  expect(names()).not.toContain('Sea Wren');
});
