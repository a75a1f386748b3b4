/*
 * Runs one scenario three times, each against a newly started sandbox: kit is hidden by demo,
 * blocked by demo, or blocks demo, and afterwards demo must no longer find kit in feeds, member
 * lists or mentions. The same readers run before and after the action, so the first pass proves
 * that there was something to remove. Only the profile differs between the cases: hiding leaves it
 * open, while a block in either direction closes it.
 */
import * as core from 'quorvane-mendra-core';
import { startSandbox } from '../../server';
import { app, connectClient } from '../../testing/client';

const group = { id: 'kitchen-table', name: 'The kitchen table' };

/**
 * Each text to look for is a different word, so the set shows which items came back, whatever
 * their order or number. "Soup" isn't in the pattern, so demo's own post doesn't count.
 */
const findFoods = (text: string) => new Set(text.match(/Porridge|Gruel|Burnt|Toast/g));

test.each([
  ['a hidden member', 'demo', () => core.hideUserPosts('kit', app), true],
  ['a blocked member', 'demo', () => core.blockUser('kit', app), false],
  ['a member who has blocked the viewer', 'kit', () => core.blockUser('demo', app), false],
])('removes %s from feeds, lists and mentions', async (_, by, act, isProfileOpen) => {
  const { url, sandbox, stop } = await startSandbox();
  const { feeds } = sandbox;
  const toast = feeds.addPost({ by: 'nell', text: 'Toast', group });
  feeds.addComment({ post: toast.id }, { by: 'kit', text: 'Burnt' });
  feeds.addPost({ by: 'kit', text: 'Porridge', group });
  const own = feeds.addPost({ by: 'demo', text: 'Soup', group });
  feeds.addComment({ post: own.id }, { by: 'kit', text: 'Gruel' });
  const fetchFeed = async (path: string) => {
    const headers = { authorization: feeds.token('demo') };
    const response = await fetch(`${url}/feeds/api/v1.0/${path}withRecentReactions=true`, {
      headers,
    });
    return response.text();
  };
  const readFeeds = async () =>
    (await fetchFeed('enrich/feed/group/kitchen-table/?')) +
    (await fetchFeed('enrich/personalization/feed/?')) +
    (await fetchFeed('enrich/feed/notification/demo/?')) +
    (await fetchFeed(`reaction/activity_id/${toast.id}/comment/?`));
  const client = connectClient(url);
  await client.signInAs('kit');
  await core.sendMentionNotification(['demo'], group.name, app);
  await client.signInAs('demo');
  const readMemberLists = async () => {
    // The token is read on each call, because the client signs in again between the two calls.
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
  expect(findFoods(await readFeeds())).toEqual(new Set(['Porridge', 'Gruel', 'Burnt', 'Toast']));
  // The lists come before the mentions in the string, so this order matches only if kit is in
  // both.
  expect(await readMemberLists()).toMatch(/"_id":"kit".*"mentioner":"kit"/);

  // In the last case kit acts, so demo has to sign in again before the checks.
  await client.signInAs(by);
  await act();
  await client.signInAs('demo');
  const { items } = await core.getPostsForUser('kit', { startIndex: 0, count: 9 });
  expect(items.length > 0).toBe(isProfileOpen);
  expect((await core.getPostCountForUser('kit')).count > 0).toBe(isProfileOpen);
  expect(findFoods(await readFeeds())).toEqual(new Set(['Toast']));
  expect(await readMemberLists()).not.toContain('"kit"');
  const { userAccount, userProfile } = (await core.getUserProfile('kit', app)) ?? {};
  expect(userAccount?.role?.permissions?.canOthersViewProfile).toBe(isProfileOpen);
  expect('womensHealth' in (userProfile ?? {})).toBe(isProfileOpen);
  await stop();
});
