import * as core from 'quorvane-mendra-core';
import { startSandbox } from '../../server';
import { app, connectClient } from '../../testing/client';

const group = { id: 'kitchen-table', name: 'The kitchen table' };

const foodIn = (text: string) => new Set(text.match(/Porridge|Gruel|Burnt|Toast/g));

test.each([
  ['whom the member hides', 'demo', () => core.hideUserPosts('kit', app), true],
  ['whom the member blocks', 'demo', () => core.blockUser('kit', app), false],
  ['who blocks the member', 'kit', () => core.blockUser('demo', app), false],
])('somebody %s and what they do reach the member no more', async (_, by, act, isProfileOpen) => {
  const { url, sandbox, stop } = await startSandbox();
  const { feeds } = sandbox;
  const toast = feeds.addPost({ by: 'nell', text: 'Toast', group });
  feeds.addComment({ post: toast.id }, { by: 'kit', text: 'Burnt' });
  feeds.addPost({ by: 'kit', text: 'Porridge', group });
  const own = feeds.addPost({ by: 'demo', text: 'Soup', group });
  feeds.addComment({ post: own.id }, { by: 'kit', text: 'Gruel' });
  const texts = async (feed: string) => {
    const headers = { authorization: feeds.token('demo') };
    const answer = await fetch(`${url}/feeds/api/v1.0/${feed}withRecentReactions=true`, {
      headers,
    });
    return answer.text();
  };
  const read = async () =>
    (await texts('enrich/feed/group/kitchen-table/?')) +
    (await texts('enrich/personalization/feed/?')) +
    (await texts('enrich/feed/notification/demo/?')) +
    (await texts(`reaction/activity_id/${toast.id}/comment/?`));
  const client = connectClient(url);
  await client.be('kit');
  await core.sendMentionNotification(['demo'], group.name, app);
  await client.be('demo');
  const people = async () => {
    const headers = { 'oauth-access-token': client.tokens.core.accessToken ?? '' };
    const mentions = await fetch(`${url}/legacy/RIZozav/v1/myMentions`, {
      method: 'POST',
      headers,
    });
    const lists = await Promise.all([
      core.getCommunityList(100, '', false, false, app),
      core.getOnlineUsers(100, '', app),
      core.todaysMatch(100, app),
    ]);
    return JSON.stringify(lists) + (await mentions.text());
  };
  expect(foodIn(await read())).toEqual(new Set(['Porridge', 'Gruel', 'Burnt', 'Toast']));
  expect(await people()).toMatch(/"_id":"kit".*"mentioner":"kit"/);

  await client.be(by);
  await act();
  await client.be('demo');
  const { items } = await core.getPostsForUser('kit', { startIndex: 0, count: 9 });
  expect(items.length > 0).toBe(isProfileOpen);
  expect((await core.getPostCountForUser('kit')).count > 0).toBe(isProfileOpen);
  expect(foodIn(await read())).toEqual(new Set(['Toast']));
  expect(await people()).not.toContain('"kit"');
  const { userAccount, userProfile } = (await core.getUserProfile('kit', app)) ?? {};
  expect(userAccount?.role?.permissions?.canOthersViewProfile).toBe(isProfileOpen);
  expect('womensHealth' in (userProfile ?? {})).toBe(isProfileOpen);
  await stop();
});
