/*
 * Tests how messages and drafts survive pushes, hidden pages, lost connections, failing requests
 * and restarts. A test usually brings the page to a known state, sets a fault or holds a request,
 * acts, and then compares the page with the conversations in the sandbox. Held requests are
 * released by the function that holding them returns, which fixes the order of events where a mere
 * delay would leave it to chance. The order of the steps matters throughout, as a fault has to be
 * in place before the request that it concerns.
 */
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { signIn } from '../signIn';
import {
  button,
  countRequests,
  choosePhoto,
  enterPassword,
  follow,
  holdRequest,
  order,
  tapPush,
  turnTo,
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

/** Returns how many messages the app has copied to the service that looks for members in danger. */
const countSafetyCopies = (page: Page) => countRequests(page, '/admin/contentSafety', 'POST');

test('a push opens another conversation, and each draft stays with its recipient', async ({
  page,
  browser,
  services,
}) => {
  test.slow(); // two members, so two browsers
  const { world } = services.sandbox;
  const getConversation = (url: string) =>
    world.conversations.find((conversation) => conversation.url === url)!;
  // Leaves only the drafts of this test. Messages such as "Still up?" don't begin with "For " and
  // drop out.
  const getSentTexts = (url: string) =>
    getConversation(url)
      .messages.filter(({ text }) => text.startsWith('For '))
      .map(({ text }) => text);
  const hasReadRia = () => getConversation('demo--ria').readers.demo?.lastRead === 1000;
  const ria = await openPageAs(browser, services, 'ria@example.com');
  await openChat(ria, 'demo');
  await signIn(page);
  await openChat(page, 'ria');
  await expect(chatMessage(page, 'And now?')).toBeVisible();
  await composer(page).fill('For Ria');
  const pushToken = await page.evaluate(() => localStorage.getItem('pushToken'));
  // Makes this browser a known device of the member, so that the service has somewhere to send the
  // push.
  Object.assign(world.members.demo?.devices ?? {}, { browser: { pushToken } });
  const tap = (data: object) =>
    page.request.post('/control/push', { data: { member: 'demo', opened: true, data } });

  await tap({ sendbird: { channel: { channel_url: 'demo--june', name: '' } } });
  await expect(chatMessage(page, 'Don’t you dare.')).toBeVisible();
  await expect(composer(page)).toHaveValue('');
  // Written straight into the data, without a request, so the open page isn't told about it.
  getConversation('demo--ria').messages.push({
    id: 999,
    by: 'ria',
    text: '…',
    customType: '',
    sent: 0,
  });
  await sendMessage(ria, 'Still up?');
  const asPriya = await createChatClient('priya', page, services);
  // Something happens in a third conversation while June's is open. The draft for June must not
  // end up there, which the empty list for Priya confirms at the end.
  await asPriya('/channels/data', { url: 'demo--priya', data: '' }); // accepts an invitation meanwhile
  await sendMessage(page, 'For June');
  await expect(chatMessage(page, 'For June')).toBeVisible();
  // Checked once and not polled, because it has to be false at this very moment. The same check is
  // polled after the return to Ria, when it may take a while to become true.
  expect(hasReadRia()).toBe(false); // the conversation isn't visible
  await button(page, 'Back').click();
  await expect(chatMessage(page, 'Still up?')).toBeVisible();
  await expect.poll(hasReadRia).toBe(true);

  // A conversation that is left before it has loaded changes nothing.
  const release = await holdRequest(page, '/chat/channels/open');
  await tap({ type: 'new_match', userId: 'kay' });
  // The address may or may not name the member yet, as the conversation is still loading.
  await expect(page).toHaveURL(/userId=kay|ChatContainer$/);
  await button(page, 'Back').click();
  await expect(composer(page)).toHaveValue('For Ria');
  // Released only after the return to Ria, so the late response meets a page that already shows
  // another conversation.
  await release();
  // Waits until the held request has had its effect on the service. Only then does sending show
  // that the late conversation didn't take over the draft.
  await expect
    .poll(() => world.conversations.some(({ readers }) => readers.kay?.lastRead === 0))
    .toBe(true);
  await button(page, 'Send').click();
  await expect(chatMessage(ria, 'For Ria')).toBeVisible();
  expect(['ria', 'june', 'priya'].map((id) => getSentTexts(`demo--${id}`))).toEqual([
    ['For Ria'],
    ['For June'],
    [],
  ]);
});

test('a push that is tapped while the app is hidden opens its chat on return', async ({
  signedIn: page,
  services: { sandbox },
}) => {
  await turnTo(page, 'hidden');
  await tapPush(page, sandbox, { sendbird: { channel: { channel_url: 'demo--june', name: '' } } });
  await expect(page).toHaveURL(/ChatContainer/);
  await page.waitForTimeout(500); // the app tries to connect, but can't while it is hidden
  // The tap has already changed the address, but the messages can only load from here on.
  await turnTo(page, 'visible');
  await expect(chatMessage(page, 'Don’t you dare.')).toBeVisible();
});

test('the chat works for the next session after one ended while the app was hidden', async ({
  signedIn: page,
}) => {
  const body = { message: 'Please sign in again.', exception: { code: 'INVALID_ACCESS_TOKEN' } };
  await turnTo(page, 'hidden');
  // Holds the requests that the app makes on its return, so that their refusal can be delivered at
  // a chosen time.
  const release = await holdRequest(page, '/core', { status: 401, body });
  await turnTo(page, 'visible');
  // Hidden again before the release. This way the session ends while nobody sees the app, which is
  // the case in question.
  await turnTo(page, 'hidden');
  await release();
  await button(page, 'OK').click();
  await turnTo(page, 'visible');
  await page.getByRole('link', { name: 'Sign in' }).click();
  await enterPassword(page);
  await page.getByTestId('tabs.messages').click();
  // The list can only fill if the chat connects anew for the second session, and doesn't hold on
  // to the state of the first one.
  await expect(page.getByText('Ria-in-Tucson').last()).toBeVisible();
});

test('messages missed while offline appear, and the scroll position is kept', async ({
  page,
  services: { sandbox },
}) => {
  const conversation = sandbox.world.conversations.find(({ url }) => url === 'demo--greta')!;
  const write = (from: number, to: number) => {
    for (let index = from; index <= to; index++) {
      // Keeps the times in the same order as the numbers, a minute apart: number 39 is 21 minutes
      // old and number 40 is 20.
      const sent = Date.now() - (60 - index) * 60_000;
      const text = `Message ${index}`;
      conversation.messages.push({ id: 1000 + index, by: 'greta', text, customType: '', sent });
    }
  };
  write(1, 39); // 45 together with the six of the sample community
  await signIn(page);
  await openChat(page, 'greta');
  await chatMessage(page, 'Message 39').hover();
  const scrollUp = async (text: string) => {
    await expect(async () => {
      // Scrolls in steps until the text comes into view. The short timeout inside keeps each
      // attempt brief, so that the wheel turns again soon.
      await page.mouse.wheel(0, -500);
      await expect(chatMessage(page, text)).toBeInViewport({ timeout: 300 });
    }).toPass();
  };
  await scrollUp('Message 12');
  const position = await chatMessage(page, 'Message 12').boundingBox();

  await page.emulateMedia({ colorScheme: 'dark' });
  // The red part of the new color has to begin with 2, as in a light text on a dark ground. This
  // makes sure that the style has changed before the position is measured.
  await expect(chatMessage(page, 'Message 12')).toHaveCSS('color', /rgb\(2/);
  expect(await chatMessage(page, 'Message 12').boundingBox()).toEqual(position);
  await page.emulateMedia({ colorScheme: 'light' });

  await setOnline(page, 'demo', false);
  // Written while the page is offline, so it can learn of these six messages only by reading them
  // after its return.
  write(40, 45);
  const countReads = () => countRequests(page, '/chat/messages', 'POST');
  const before = await countReads();
  await setOnline(page, 'demo', true);
  // A higher count shows that the page has asked for messages again. Comparing positions before
  // that would prove nothing.
  await expect.poll(countReads).toBeGreaterThan(before);
  expect(await chatMessage(page, 'Message 12').boundingBox()).toEqual(position);

  await scrollUp('It’s on my business card.');
  await button(page, 'Scroll to the end').click();
  await expect(chatMessage(page, 'Message 45')).toBeInViewport();
  // The message could come both from reading again and from the live connection, but it may be
  // shown only once.
  await expect(page.getByText('Message 45', { exact: true })).toHaveCount(1);
});

test('the newest message stays visible while images load, and counts as read only once it was seen', async ({
  page,
  services,
}) => {
  const url = 'demo--ria';
  const { readers, messages } = services.sandbox.world.conversations.find(
    (conversation) => conversation.url === url,
  )!;
  const asRia = await createChatClient('ria', page, services);
  const write = (text: string) => asRia('/messages/send', { url, text });
  // Looks up the last message anew on each call, so every message that is written moves the goal.
  // It relies on the sandbox changing these objects in place.
  const isRead = () => readers.demo?.lastRead === messages.at(-1)?.id;
  await signIn(page);
  await openChat(page, 'ria');
  // Simulates browsers that emit scroll events at any time, also before the app has measured new content.
  await chatMessage(page, 'And now?').evaluate((element) => {
    // Climbs from the message to the nearest ancestor that has more content than room and is at
    // least 300 pixels high. A small box with a scroll bar of its own is passed over.
    let list = element.parentElement!;
    while (list.scrollHeight <= list.clientHeight || list.clientHeight < 300)
      list = list.parentElement!;
    const emitScroll = () => list.dispatchEvent(new Event('scroll'));
    // An observer is called right after the change and before the browser draws it, so the scroll
    // event comes at the most awkward time.
    new MutationObserver(emitScroll).observe(list, {
      subtree: true,
      childList: true,
      attributes: true,
    });
  });
  for (const name of ['bees', 'bread', 'cake']) {
    // The photo goes first, because it lies above the text and pushes it down when it has loaded.
    // The text must be fully visible all the same.
    await asRia('/messages/send', { url, photo: `${services.url}/files/posts/${name}.jpg` });
    await write(`These are my ${name}`);
    await expect(chatMessage(page, `These are my ${name}`)).toBeInViewport({ ratio: 1 });
  }
  await expect.poll(isRead).toBe(true);

  // Moves the mouse over the messages, as the wheel would otherwise scroll something else or
  // nothing.
  await chatMessage(page, 'These are my cake').hover();
  await expect(async () => {
    await page.mouse.wheel(0, -500);
    await expect(chatMessage(page, 'And now?')).toBeInViewport({ timeout: 300 });
  }).toPass();
  await write('Look');
  await expect(button(page, 'Scroll to the end')).toBeVisible();
  // Gives the app time to mark the message. Without the wait, the next check could pass just
  // because it came too early.
  await page.waitForTimeout(500);
  expect(isRead()).toBe(false);
  await button(page, 'Scroll to the end').click();
  await expect.poll(isRead).toBe(true);
});

test('a message whose response was lost appears once, also after a restart', async ({
  page,
  services: { sandbox },
}) => {
  await signIn(page);
  await openChat(page, 'ria');
  await expect(chatMessage(page, 'And now?')).toBeVisible();
  // A lost request is still handled by the service. The message is therefore stored, although the
  // app is told nothing and has to show the alert.
  const loseResponses = () => order(page, { path: '/chat/messages/send', lost: true, times: 2 });
  await loseResponses();
  await sendMessage(page, 'Sleep well');
  await expect(page.getByRole('alertdialog')).toContainText('Your message can’t be sent');
  // Hits the copy that follows the successful retry, so this copy has to be sent again.
  await order(page, { path: '/admin/contentSafety', offline: true });
  await button(page, 'Retry').click();
  await expect(composer(page)).toHaveValue('');
  await loseResponses();
  await sendMessage(page, 'Good night');
  await button(page, 'Cancel').click();
  // Cancelling returns the text as a draft, even though the service already has the message.
  await expect(composer(page)).toHaveValue('Good night');

  await order(page, { path: '/chat/connect', delay: 2000 });
  await page.reload();
  await expect(chatMessage(page, 'Good night')).toBeVisible();
  // The restart reveals that the draft was sent after all, so it must not be offered a second
  // time.
  await expect(composer(page)).toHaveValue('');
  const { messages = [] } =
    sandbox.world.conversations.find(({ url }) => url === 'demo--ria') ?? {};
  const texts = messages.map(({ text }) => text);
  // The first of the three may be any text, even another "Sleep well". That is why the next line
  // counts this text on its own.
  expect(texts.slice(-3)).toEqual([expect.any(String), 'Sleep well', 'Good night']);
  expect(texts.filter((text) => text === 'Sleep well')).toHaveLength(1);
  // Two requests belong to "Sleep well", the failed one and its repetition, and one to "Good
  // night".
  await expect.poll(() => countSafetyCopies(page)).toBe(3); // the first one was lost
});

test('a text is checked for members in danger even if that service is down for a moment', async ({
  page,
}) => {
  await signIn(page);
  await openChat(page, 'ria');
  await order(page, { path: '/admin/contentSafety', status: 500 });
  await sendMessage(page, 'I can’t go on');
  // The failing request and the one that repeats it make two.
  await expect.poll(() => countSafetyCopies(page)).toBe(2);
});

test('a message that appears behind its error alert isn’t sent again', async ({
  page,
  services: { sandbox },
}) => {
  await signIn(page);
  await openChat(page, 'ria');
  await expect(chatMessage(page, 'And now?')).toBeVisible();
  await order(page, { path: '/chat/messages/send', lost: true, times: 2 });
  await sendMessage(page, 'Sleep well');
  await expect(page.getByRole('alertdialog')).toContainText('Your message can’t be sent');
  await setOnline(page, 'demo', false);
  // Coming back online makes the page load the stored message while its alert is still open.
  await setOnline(page, 'demo', true);
  await expect(page.getByText('Sleep well', { exact: true })).toHaveCount(1);
  // The message is already in the chat by now, so this tap may close the alert but not send the
  // text again.
  await button(page, 'Retry').click();
  await sendMessage(page, 'Good night');
  await expect(chatMessage(page, 'Good night')).toBeVisible();
  const { messages } = sandbox.world.conversations.find(({ url }) => url === 'demo--ria')!;
  // The message before "Sleep well" has to be a different one, which rules out a second copy right
  // before it.
  expect(messages.slice(-3).map(({ text }) => text)).toEqual([
    expect.not.stringMatching('Sleep well'),
    'Sleep well',
    'Good night',
  ]);
  // One copy for each of the two texts, however often the first of them was tried.
  await expect.poll(() => countSafetyCopies(page)).toBe(2);
});

test('an unsent photo survives a restart and is sent once', async ({
  page,
  services: { sandbox },
}) => {
  const { messages } = sandbox.world.conversations.find(({ url }) => url === 'demo--ria')!;
  const countPhotos = () => messages.filter(({ photo }) => photo).length;
  const sendAndFail = async (fault: object) => {
    // The fault comes last, so a caller could also replace the path or the number of times.
    await order(page, { path: '/chat/messages/send', times: 2, ...fault });
    await button(page, 'Send').click();
    await expect(page.getByRole('alertdialog')).toContainText('There was a problem');
    await button(page, 'OK').click();
    // Ends with a restart, so whatever is checked after a call has been restored and not just kept
    // in memory.
    await page.reload();
  };
  await signIn(page);
  await openChat(page, 'ria');
  await choosePhoto(page);
  await sendAndFail({ offline: true });
  await expect(button(page, 'Remove photo')).toBeVisible();
  // An offline request never reaches the service, so the photo is still waiting in the composer
  // and nothing is stored.
  expect(countPhotos()).toBe(0);
  await sendAndFail({ lost: true });
  await expect(button(page, /^Photo/)).toBeVisible();
  await expect(button(page, 'Remove photo')).toHaveCount(0);
  // This time the service got the photo and only the response was lost. The restarted page has to
  // recognize it and show it as sent, although it was tried more than once.
  expect(countPhotos()).toBe(1);
});

test('a text can be written while a photo is uploaded', async ({ page }) => {
  await signIn(page);
  await openChat(page, 'ria');
  await choosePhoto(page);
  const release = await holdRequest(page, '/chat/messages/send');
  await button(page, 'Send').click();
  // The photo leaves the composer as soon as it is being sent, which makes room for the text.
  await expect(button(page, 'Remove photo')).toHaveCount(0);
  // Types key by key, as a member would during the upload, instead of setting the value in one go.
  await composer(page).pressSequentially('This is my new scarf');
  await expect(button(page, 'Send')).toBeDisabled();
  await release();
  await expect(button(page, /^Photo/)).toBeVisible();
  // The end of the upload must not empty the composer, because the text in it is newer than the
  // photo.
  await expect(composer(page)).toHaveValue('This is my new scarf');
  await button(page, 'Send').click();
  await expect(chatMessage(page, 'This is my new scarf')).toBeVisible();
});

test('a message that fails after leaving the chat is reported with its recipient', async ({
  page,
}) => {
  await signIn(page);
  await openChat(page, 'ria');
  // The delay leaves time to go back before the request fails, so the alert finds the list and not
  // the chat.
  await order(page, { path: '/chat/messages/send', delay: 1000, offline: true, times: 2 });
  await sendMessage(page, 'For Ria');
  await button(page, 'Back').click();
  const alert = page.getByRole('alertdialog');
  // Names the member, since the screen no longer tells whom the message was for.
  await expect(alert).toContainText('Your message to Ria-in-Tucson can’t be sent');
  await button(page, 'Cancel').click();
  await openChat(page, 'ria');
  // The text waits as a draft in its own conversation, even though that was closed when the
  // request failed.
  await expect(composer(page)).toHaveValue('For Ria');
});

test('a push opens the match that the service names now, without the draft for the previous one', async ({
  page,
  services: { sandbox },
}) => {
  // Only a visible heading counts, as a screen that is covered by another may still be in the
  // page.
  const partner = (name: string) => page.getByRole('heading', { name }).filter({ visible: true });
  await signIn(page);
  // Waits until the app has asked for its match before a new one is added. What it learned at the
  // start then can't include Kay, so it has to ask again.
  await expect
    .poll(() => countRequests(page, '/core/native/todaysMatch', 'POST'))
    .toBeGreaterThan(0);
  sandbox.world.dailyMatches.push({ memberId: 'demo', matchId: 'kay', matched: Date.now() });
  await follow(page, sandbox, 'chatScreenFromPush');
  await expect(partner('KayakKay')).toBeVisible();
  await composer(page).fill('For Kay');
  // The second push names another member while the text for Kay is still in the composer. The chat
  // has to change, and the draft must not move along to Fern.
  const data = { type: 'new_match', userId: 'fern' };
  await page.request.post('/control/push', { data: { member: 'demo', opened: true, data } });
  await expect(partner('FernAndCo')).toBeVisible();
  await expect(composer(page)).toHaveValue('');
});
