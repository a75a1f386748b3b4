/*
 * Follows invitations from the first message to their acceptance, refusal or loss, and checks some
 * neighbouring rules of the chat on the way. The other member is either a second browser page,
 * where that member's own screen matters, or a chat client that calls the service without a page.
 * The tests wait for what the pages show and then compare it with the world of the sandbox, which
 * they also change directly to set up a state. Faults are ordered just before the step that is to
 * meet them.
 */
import { expect, test } from '../fixtures';
import { signIn } from '../signIn';
import {
  announcements,
  button,
  choosePhoto,
  enterPhoneAbroad,
  order,
  phoneAbroad,
  turnTo,
  typeCode,
} from '../steps';
import {
  openPageAs,
  createChatClient,
  composer,
  openChat,
  chatMessage,
  sendMessage,
  setOnline,
} from './steps';

test('an invitation is sent once and accepted, and both members can write', async ({
  page,
  browser,
  services,
}) => {
  test.slow(); // two members, so two browsers
  const { world } = services.sandbox;
  await signIn(page);
  await openChat(page, 'kay');
  const refusal = { message: 'Please wait until tomorrow.', exception: { code: 1110 } };
  // The refusal carries its own text, and the alert has to show exactly this text. The message
  // must then be back in the composer, as nothing was sent.
  await order(page, { path: '/core/native/sendMatchRequest', status: 429, body: refusal });
  await sendMessage(page, 'hello');
  await expect(page.getByRole('alertdialog')).toContainText('Please wait until tomorrow.');
  await button(page, 'OK').click();
  await expect(composer(page)).toHaveValue('hello');
  const kay = await openPageAs(browser, services, 'kay@example.com');
  await openChat(kay, 'demo'); // no invitation has arrived yet
  await order(page, { path: '/core/native/sendMatchRequest', lost: true }); // handled, but the response is lost
  await composer(page).fill('hi there');
  // Two causes for a duplicate meet here: the double click and the lost response, after which the
  // page can't know that the invitation was stored.
  await button(page, 'Send').dblclick();
  await expect(page.getByPlaceholder('Invitation sent')).toBeVisible();
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  // Comparing with a list of one element checks the number and the status together. A second
  // invitation would fail it even if it were pending too.
  expect(world.matchRequests.filter(({ from, to }) => from === 'demo' && to === 'kay')).toEqual([
    expect.objectContaining({ status: 'pending' }),
  ]);
  // Takes the newest conversation to be the one that the invitation has just created, so no other
  // may be added before this line.
  const conversation = world.conversations.at(-1)!;
  expect(conversation.messages).toEqual([expect.objectContaining({ text: 'hi there' })]);

  await expect(kay.getByText('“hi there”')).toBeVisible();
  // Switched off by hand, so that the value true further down can only come from the acceptance.
  conversation.readers.kay!.pushesAreOn = false;
  await button(kay, 'Accept').click();
  await expect(composer(page)).toBeEditable(); // before the first message
  // An accepted invitation leaves the data of its conversation empty.
  expect(conversation.data).toBe('');
  expect(conversation.readers.kay).toMatchObject({ pushesAreOn: true });
  // Filled in but not sent yet, because the other page has to show the typing sign before the
  // message itself arrives.
  await composer(kay).fill('Hello you');
  await expect(page.getByLabel('Typing')).toBeVisible();
  await button(kay, 'Send').click();
  await expect(chatMessage(page, 'Hello you')).toBeVisible();

  await order(page, { path: '/chat/photos', status: 500 });
  await choosePhoto(page);
  await button(page, 'Send').click();
  await expect(page.getByRole('alertdialog')).toContainText('There was a problem');
  await button(page, 'OK').click();
  // The photo must outlast the failure. The next tap on "Send" sends it without choosing it again.
  await expect(button(page, 'Remove photo')).toBeVisible();
  await button(page, 'Send').click();
  await expect(button(kay, /^Photo/)).toBeVisible();
  await expect(button(page, 'Remove photo')).toHaveCount(0);
});

test('the keyboard stays open between two messages, also after a double tap on "Send"', async ({
  page,
}) => {
  await signIn(page);
  await openChat(page, 'ria');
  await composer(page).click();
  for (const text of ['Slept well', 'And you?']) {
    // Types to whatever has the focus, not to the composer by name. If "Send" took the focus away,
    // the second text would go astray and never appear in the chat.
    await page.keyboard.type(text);
    await button(page, 'Send').dblclick();
    await expect(chatMessage(page, text)).toBeVisible();
    await expect(composer(page)).toHaveValue('');
  }
});

test('an unverified member is asked to verify before the first message, and then returns to the chat', async ({
  page,
  services: { sandbox },
}) => {
  await signIn(page, 'sunny@example.com');
  await openChat(page, 'kay');
  await sendMessage(page, 'hello');
  await expect(page.getByRole('alertdialog')).toContainText('Verify your profile');
  await button(page, 'Cancel').click();
  await expect(composer(page)).toHaveValue('hello');
  // The request for verification has to come before anything is sent, so not even a refused
  // invitation may be stored.
  expect(sandbox.world.matchRequests.some(({ from }) => from === 'sunny')).toBe(false);

  await button(page, 'Send').click();
  await button(page, 'Verify my profile').click();
  await enterPhoneAbroad(page);
  await typeCode(page, phoneAbroad.whole);
  // The text typed before the verification is still there, although several screens lay in
  // between.
  await expect(composer(page)).toHaveValue('hello');
  await button(page, 'Send').click();
  await expect(chatMessage(page, 'hello')).toBeVisible();
});

test('a pending invitation is still shown after the conversation was deleted', async ({
  page,
  services: { sandbox },
}) => {
  await signIn(page);
  const { readers, messages } = sandbox.world.conversations.find(
    ({ url }) => url === 'demo--priya',
  )!;
  // Marks everything up to the last message as deleted for this reader only. The conversation
  // itself stays, and with it the unanswered invitation.
  readers.demo!.cleared = messages.at(-1)!.id;
  await page.goto('/Tabs/ChatContainer?userId=priya');
  await expect(page.getByPlaceholder('Invitation sent')).toBeVisible();
});

test('a declined member is notified immediately', async ({ page, browser, services }) => {
  test.slow(); // two members, so two browsers
  const vera = await openPageAs(browser, services, 'vera@example.com');
  // Vera has to be in the chat before she is declined, as the test is about a notice that arrives
  // while she looks at it.
  await openChat(vera, 'demo');
  await signIn(page);
  await openChat(page, 'vera');
  await button(page, 'Decline').click();
  // Searched inside the alert, because the button behind it has the same name.
  await page.getByRole('alertdialog').getByRole('button', { name: 'Decline' }).click();
  await expect(vera.getByRole('alertdialog')).toContainText('account is no longer available.');
  await button(vera, 'OK').click();
  await expect(vera).not.toHaveURL(/ChatContainer/);
});

test('a member who was away when the other one left is notified on return', async ({
  signedIn: page,
  services,
}) => {
  const expectNotice = async () => {
    const alert = page.getByRole('alertdialog');
    await expect(alert).toContainText('account is no longer available.');
    await button(page, 'OK').click();
    await expect(page).not.toHaveURL(/ChatContainer/);
  };
  const asRia = await createChatClient('ria', page, services);
  await openChat(page, 'ria');
  await expect(chatMessage(page, 'And now?')).toBeVisible();
  await turnTo(page, 'hidden');
  // Ria leaves while the page is hidden, so the page has to find out when it becomes visible
  // again.
  await asRia('/channels/leave', { url: 'demo--ria' });
  await turnTo(page, 'visible');
  await expectNotice();

  const asPriya = await createChatClient('priya', page, services);
  await openChat(page, 'priya'); // she hasn't answered the invitation yet
  await expect(page.getByPlaceholder('Invitation sent')).toBeVisible();
  // The same absence by another way: here the page stays visible and the connection is lost. The
  // conversation is an unanswered invitation this time, not a running chat.
  await setOnline(page, 'demo', false);
  await asPriya('/channels/leave', { url: 'demo--priya' });
  await setOnline(page, 'demo', true);
  await expectNotice();
});

for (const [action, ...confirmations] of [
  ['Decline', 'Decline'],
  ['Report & Block Member', 'Report', 'I’m sure'],
] as const) {
  test(`“${action}” on an invitation blocks its sender and leaves the conversation`, async ({
    page,
    services: { sandbox },
  }) => {
    await signIn(page);
    await openChat(page, 'vera');
    await button(page, action).click();
    for (const label of confirmations)
      await page.getByRole('alertdialog').getByRole('button', { name: label }).click();
    await expect(page).not.toHaveURL(/ChatContainer/);
    const { conversations, members } = sandbox.world;
    expect(members.demo?.blockedIds).toContain('vera');
    const { readers } = conversations.find(({ url }) => url === 'demo--vera') ?? {};
    // Blocking and leaving are separate effects. The member's own entry has to vanish from the
    // readers, while that of the sender stays.
    await expect.poll(() => Object.keys(readers ?? {})).toEqual(['vera']);
  });
}

test('a long invitation can be scrolled to its end before it is answered, even in a small window', async ({
  signedIn: page,
}) => {
  // Low enough that the text and both buttons can't all be in view at once.
  await page.setViewportSize({ width: 390, height: 260 });
  await openChat(page, 'kemi');
  const text = page.getByText('I’ve bought the notebook');
  for (const part of [text, button(page, 'Accept'), button(page, 'Report & Block Member')]) {
    await part.scrollIntoViewIfNeeded();
    // Nearly the whole element has to be visible. A button cut off by the edge of the window would
    // fail here.
    await expect(part).toBeInViewport({ ratio: 0.9 });
  }
});

test('new messages are announced to screen readers only while their chat is visible', async ({
  signedIn: page,
  services,
}) => {
  const asRia = await createChatClient('ria', page, services);
  const write = (text: string) => asRia('/messages/send', { url: 'demo--ria', text });
  await openChat(page, 'ria');
  await expect(chatMessage(page, 'How was round four?')).toBeVisible();
  await sendMessage(page, 'Not too bad');
  await expect(chatMessage(page, 'Not too bad')).toBeVisible();
  await write('Pancakes?');
  await expect(announcements(page)).toHaveText('Ria-in-Tucson: Pancakes?');

  await button(page, 'Ria-in-Tucson').first().click();
  // The old announcement has to be gone before the next message is written. Otherwise the last
  // check couldn't tell an old text from a new one.
  await expect(announcements(page)).toBeEmpty({ timeout: 2000 });
  await write('With syrup');
  // Waits until the message has reached the page. Without this, the announcements could be empty
  // just because nothing had arrived yet.
  await expect(page.getByText('With syrup', { exact: true })).toBeAttached(); // in the covered chat
  await expect(announcements(page)).toBeEmpty();
});
