/*
 * Runs three chat journeys in the browser against a sandbox whose data the tests can read and
 * change directly. Each one signs in, opens a conversation, disturbs it by a push, a lost
 * connection or a failing request, and then looks at what the page shows. Two of them also compare
 * the page with the stored messages, because a text can look right on the screen and still be
 * stored twice or with the wrong member.
 */
import { expect, test } from '../fixtures';
import { signIn } from '../signIn';
import { button, callsTo, order } from '../steps';
import { another, composer, openChat, said, say, setOnline } from './steps';

test('a push leads to another conversation, and each text stays with its reader', async ({
  page,
  browser,
  services,
}) => {
  const { sandbox } = services;
  await signIn(page);
  await openChat(page, 'ria');
  await expect(said(page, 'And now?')).toBeVisible();
  await composer(page).fill('For Ria');

  const pushToken = await page.evaluate(() => localStorage.getItem('pushToken'));
  // Enters the token that the page keeps in its storage as a device of the member. If the member
  // had no devices, this would fill a throwaway object and leave the sandbox as it was.
  Object.assign(sandbox.world.members.demo?.devices ?? {}, { browser: { pushToken } });
  const channel = { channel_url: 'demo--june', name: '' };
  const tap = { member: 'demo', opened: true, data: { sendbird: { channel } } };
  await page.request.post('/control/push', { data: tap });
  await expect(said(page, 'Don’t you dare.')).toBeVisible();
  await expect(composer(page)).toHaveValue('');
  await say(page, 'For June');
  await expect(said(page, 'For June')).toBeVisible();

  // A conversation that takes its time and is left at once changes nothing any more.
  await order(page, { path: '/chat/channels/open', delay: 2000 });
  await button(page, 'Back').click();
  await expect(composer(page)).toHaveValue('For Ria');
  const ria = await another(browser, services, 'ria@example.com');
  await openChat(ria, 'demo');
  await say(ria, 'Still up?');
  await expect(said(page, 'Still up?')).toBeVisible();
  // The draft has to survive both the visit to June and the arrival of Ria's message before it
  // goes out.
  await button(page, 'Send').click();
  await expect(said(ria, 'For Ria')).toBeVisible();

  // Only texts that begin with "For " count, so "Still up?" doesn't disturb the comparison. An
  // unknown conversation gives undefined, which fails it.
  const heardBy = (url: string) =>
    sandbox.world.conversations
      .find((one) => one.url === url)
      ?.messages.filter(({ text }) => text.startsWith('For '))
      .map(({ text }) => text);
  expect([heardBy('demo--ria'), heardBy('demo--june')]).toEqual([['For Ria'], ['For June']]);
});

test('what was said while the line was lost is there, and readers keep their place', async ({
  page,
  services: { sandbox },
}) => {
  const conversation = sandbox.world.conversations.find(({ url }) => url === 'demo--greta')!;
  const write = (from: number, to: number) => {
    for (let index = from; index <= to; index++) {
      // Sets the messages one minute apart in the past: number 1 is 59 minutes old, number 39 is
      // 21 and number 45 is 15.
      const sent = Date.now() - (60 - index) * 60_000;
      const text = `Message ${index}`;
      conversation.messages.push({ id: 1000 + index, by: 'greta', text, customType: '', sent });
    }
  };
  write(1, 39); // with the six of the sample community there are 45
  await signIn(page);
  await openChat(page, 'greta');
  // The wheel acts on whatever lies under the mouse, so the mouse has to be over the messages
  // first.
  await said(page, 'Message 39').hover();
  const scrollUp = async (text: string) => {
    await expect(async () => {
      await page.mouse.wheel(0, -500);
      await expect(said(page, text)).toBeInViewport({ timeout: 300 });
    }).toPass();
  };
  await scrollUp('Message 12');
  const place = await said(page, 'Message 12').boundingBox();

  await setOnline(page, 'demo', false);
  write(40, 45);
  const reads = () => callsTo(page, '/chat/messages', 'POST');
  // Counted before the connection returns. Counted later, the new read could already be included,
  // and the poll would wait in vain.
  const before = await reads();
  await setOnline(page, 'demo', true);
  await expect.poll(reads).toBeGreaterThan(before);
  expect(await said(page, 'Message 12').boundingBox()).toEqual(place);

  await scrollUp('It’s on my business card.');
  await button(page, 'Scroll to the end').click();
  await expect(said(page, 'Message 45')).toBeInViewport();
  await expect(page.getByText('Message 45', { exact: true })).toHaveCount(1);
});

test('a message whose answer was lost is there once, also after a restart', async ({
  page,
  services: { sandbox },
}) => {
  await signIn(page);
  await openChat(page, 'ria');
  await expect(said(page, 'And now?')).toBeVisible();
  await order(page, { path: '/chat/messages/send', status: 500 });
  await say(page, 'Good night');
  await expect(page.getByRole('alertdialog')).toContainText('Your message can’t be sent');
  await button(page, 'Cancel').click();
  await expect(composer(page)).toHaveValue('Good night');

  await order(page, { path: '/chat/connect', delay: 2000 });
  await page.reload();
  await expect(composer(page)).toHaveValue('Good night');
  await button(page, 'Send').click();
  await expect(said(page, 'Good night')).toBeVisible();
  await expect(composer(page)).toHaveValue('');
  // Without the conversation the list is empty, so the test fails on the length and not on the
  // destructuring.
  const { messages = [] } =
    sandbox.world.conversations.find(({ url }) => url === 'demo--ria') ?? {};
  expect(messages.filter(({ text }) => text === 'Good night')).toHaveLength(1);
});
