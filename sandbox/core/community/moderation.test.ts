import * as core from 'quorvane-mendra-core';
import { startSandbox } from '../../server';
import { app, connectClient } from '../../testing/client';

const group = { id: 'kitchen-table', name: 'The kitchen table' };

test.each([
  ['hidden', () => core.hideUserPosts('kit', app), true],
  ['blocked', () => core.blockUser('kit', app), false],
])('somebody %s and what they write reach the member no more', async (_, act, isProfileOpen) => {
  const { url, sandbox, stop } = await startSandbox();
  const { feeds } = sandbox;
  const toast = feeds.addPost({ by: 'nell', text: 'Toast', group });
  feeds.addComment({ post: toast.id }, { by: 'kit', text: 'Burnt' });
  feeds.addPost({ by: 'kit', text: 'Porridge', group });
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
    const { items } = await core.getCommunityList(100, '', false, false, app);
    return JSON.stringify(items) + (await mentions.text());
  };
  expect(await read()).toMatch(/Porridge.*Burnt/);
  expect(await people()).toMatch(/"_id":"kit".*"mentioner":"kit"/);

  await act();
  const seen = await read();
  expect(seen).toContain('Toast');
  expect(seen).not.toMatch(/Porridge|Burnt/);
  expect(await people()).not.toContain('"kit"');
  const { role } = (await core.getUserProfile('kit', app))?.userAccount ?? {};
  expect(role?.permissions?.canOthersViewProfile).toBe(isProfileOpen);
  await stop();
});
