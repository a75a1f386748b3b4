/*
 * Runs whole sandboxes on free local ports and tests them from outside, over HTTP and raw sockets.
 * Tests get theirs from `start`, which records it so that `afterEach` can stop it; requests mostly
 * go through `post`, and `logIn` supplies the token for calls that need a member. Where a response
 * can't show the effect, or no request can create the state, tests read or change `sandbox.world`
 * directly.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { get } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { startSandbox } from './server';

type Started = Awaited<ReturnType<typeof startSandbox>>;
let running: Started[] = [];
async function start(options?: Parameters<typeof startSandbox>[0]) {
  const started = await startSandbox(options);
  running.push(started);
  return started;
}
// Stops the servers even when a test has failed, since their open ports would outlive it. The list
// is emptied so that the next test doesn't stop them again.
afterEach(async () => {
  await Promise.all(running.map(({ stop }) => stop()));
  running = [];
});

const post = (url: string, body: object = {}, headers = {}) =>
  fetch(url, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', ...headers },
    body: JSON.stringify(body),
  });
const logIn = async (url: string): Promise<Record<string, string>> => {
  const loginRequest = { emailAddress: 'demo@example.com', password: 'Demo#12345' };
  return (await post(`${url}/core/native/login`, { loginRequest })).json();
};

test('sends the requested byte range of an episode', async () => {
  const { url } = await start();
  const { items } = await (await post(`${url}/admin/podcasts/adv`)).json();
  const links: string[] = items.map(
    ({ audioFile }: { audioFile: { url: string } }) => audioFile.url,
  );
  // A set drops duplicates, so equal sizes mean that no two episodes share an address.
  expect(new Set(links).size).toBe(links.length);

  // The answer to a request without a range is the reference for the partial ones.
  const episode = Buffer.from(await (await fetch(links[0] ?? '')).arrayBuffer());
  const fetchRange = async (range: string) => {
    const response = await fetch(links[0] ?? '', { headers: { Range: `bytes=${range}` } });
    const bytes = Buffer.from(await response.arrayBuffer());
    return [
      response.status,
      response.headers.get('content-range'),
      bytes.equals(episode.subarray(-100)),
    ];
  };
  const { length } = episode;
  // For an episode of 1000 bytes this is "bytes 900-999/1000": positions start at 0 and the end is
  // inclusive.
  const last = `bytes ${length - 100}-${length - 1}/${length}`;
  expect(await fetchRange(`${length - 100}-`)).toEqual([206, last, true]);
  expect(await fetchRange('-100')).toEqual([206, last, true]);
  // An end beyond the file is cut to the last byte, whereas a start at `length` lies behind the
  // last byte and gets 416.
  expect(await fetchRange(`${length - 100}-${length + 50}`)).toEqual([206, last, true]);
  expect(await fetchRange(`${length}-`)).toEqual([416, `bytes */${length}`, false]);
});

describe('control', () => {
  test('applies faults as often as requested, and only under their path', async () => {
    const { url, sandbox } = await start();
    const endpoint = `${url}/core/native/testApi`;
    // All three faults match the endpoint and are used up in the order they were added: one 502,
    // two broken connections, then one delayed answer. The admin call in between lies outside
    // their paths and consumes none.
    await post(`${url}/control/faults`, { path: '/core', status: 502, body: '<b>x</b>' });
    await post(`${url}/control/faults`, { path: '/core/native', offline: true, times: 2 });
    await post(`${url}/control/faults`, { path: '/core', delay: 200 });
    expect((await post(`${url}/admin/podcasts/adv`)).status).toBe(200);
    const failed = await post(endpoint);
    expect([failed.status, await failed.text()]).toEqual([502, '<b>x</b>']);
    await expect(post(endpoint)).rejects.toThrow('fetch failed');
    await expect(post(endpoint)).rejects.toThrow('fetch failed');
    const before = Date.now();
    expect((await post(endpoint)).status).toBe(200);
    // The bound leaves 10 ms of tolerance below the delay of 200 ms.
    expect(Date.now() - before).toBeGreaterThanOrEqual(190);

    const calls: unknown = await (await fetch(`${url}/control/calls?path=/core`)).json();
    // A broken connection is recorded with status 0. The array must match in length too, so the
    // admin call may not appear in it.
    expect(calls).toMatchObject([{ status: 502 }, { status: 0 }, { status: 0 }, { status: 200 }]);

    // Unlike an offline fault, a lost one lets the request take effect and drops only the answer.
    await post(`${url}/control/faults`, { path: '/core/native/login', lost: true });
    await expect(logIn(url)).rejects.toThrow('fetch failed');
    expect(Object.keys(sandbox.world.sessions)).toHaveLength(1); // the server handled the request

    await post(`${url}/control/faults`, { path: '/core', held: true });
    // Not awaited here, because it is answered only after the faults are deleted. The race shows
    // that another request finishes while this one waits.
    const heldRequest = post(endpoint);
    const otherRequest = post(`${url}/control/faults`, { path: '/core', status: 500, times: 9 });
    expect(await Promise.race([heldRequest, otherRequest])).toBe(await otherRequest);
    // Deleting the faults releases the held request and also discards the nine queued 500 answers,
    // so both of the following calls succeed.
    await fetch(`${url}/control/faults`, { method: 'DELETE' });
    expect((await heldRequest).status).toBe(200);
    expect((await post(endpoint)).status).toBe(200);
  });

  test('restores the sample community on reset, with the requested number of posts', async () => {
    const { url, sandbox } = await start();
    const { accessToken } = await logIn(url);
    const headers = { Authorization: accessToken };
    await post(`${url}/core/blockUser/blockUser`, { userId: 'june' }, headers);
    await post(`${url}/control/reset`, { posts: 3 });
    expect(sandbox.world.members.demo?.blockedIds).toEqual([]);
    expect(Object.keys(sandbox.world.feeds.activities).length).toBeGreaterThanOrEqual(3);
    // The session outlives the reset, so a page that is logged in stays logged in.
    expect((await post(`${url}/core/shared/validateToken`, {}, headers)).status).toBe(200);
  });

  test('sends a push to the page that registered as the member’s device', async () => {
    const { url } = await start();
    const { accessToken } = await logIn(url);
    const device = { _id: 'page', os: 'ios', pushToken: 'token' };
    const headers = { Authorization: accessToken };
    await post(`${url}/core/devices/addOrUpdateDevice`, { device }, headers);
    // The last part of the path is the push token registered above. The stream has to be open
    // before the push is sent, or there would be no page to reach.
    const stream = (await fetch(`${url}/push/token`)).body?.getReader();
    const push = { member: 'demo', title: 'Hi', data: { type: 'mention' }, opened: true };
    const response = await post(`${url}/control/push`, push);
    expect(await response.json()).toEqual({ reached: 1 });
    // The first chunk holds one server-sent event. Without its "data: " prefix it is plain JSON,
    // as the parser ignores the trailing line breaks.
    const event = new TextDecoder().decode((await stream?.read())?.value);
    expect(JSON.parse(event.replace('data: ', ''))).toMatchObject({
      title: 'Hi',
      data: { type: 'mention' },
      opened: true,
    });
  });
});

test('rejects control requests from other web sites', async () => {
  const { url, sandbox } = await start();
  const postWith = async (headers: Record<string, string>, path = '/control/reset') => {
    const response = await fetch(url + path, { method: 'POST', headers, body: '{}' });
    return [response.status, response.headers.get('access-control-allow-origin')];
  };
  // A successful reset replaces the world object. Comparing identity therefore shows that the
  // rejected requests changed nothing and that the accepted one ran.
  const { world } = sandbox;
  expect(await postWith({ Origin: 'https://example.com' })).toEqual([403, null]);
  expect(await postWith({ Origin: 'null', 'Content-Type': 'text/plain' })).toEqual([403, null]);
  expect(sandbox.world).toBe(world);
  // The browser app may run on another port of the same host; its origin is accepted and echoed in
  // the CORS header.
  const own = 'http://localhost:8081';
  expect(await postWith({ Origin: own })).toEqual([200, own]);
  expect(sandbox.world).not.toBe(world);
});

test.each([
  [undefined, true],
  ['127.0.0.1', false],
])('with SANDBOX_HOST %s, rejects foreign host names: %s', async (host, isRejected) => {
  const { url } = await start({ host });
  const { port } = new URL(url);
  const status = await new Promise<number | undefined>((resolve, reject) => {
    const options = { port, host: '127.0.0.1', path: '/site', headers: { Host: 'example.com' } };
    get(options, ({ statusCode }) => resolve(statusCode)).on('error', reject);
  });
  // Both cases listen on 127.0.0.1. Naming that host explicitly is what turns the check of the
  // Host header off.
  expect(status).toBe(isRejected ? 403 : 200);
});

test.each([
  '/site',
  '/site/',
  '/site/faq/?hideHeader=1',
  '/site/profile/?id=ann',
  '/site/discover',
])('serves the web page %s', async (path) => {
  const { url } = await start();
  const response = await fetch(url + path);
  expect([response.status, await response.text()]).toEqual([200, expect.stringContaining('<h1>')]);
});

// The first path can't be parsed as a URL, the second belongs to no web socket service, and the
// last two reach real ones, which then receive a malformed frame.
test.each(['//[', '/nowhere', '/faye', '/chat'])(
  'keeps running after an invalid web socket request to %s',
  async (path) => {
    const { url } = await start();
    const { port } = new URL(url);
    const { _id: userId, sendbirdToken: token } = await logIn(url);
    const { sessionKey } = await (await post(`${url}/chat/connect`, { userId, token })).json();
    const headers = {
      Connection: 'Upgrade',
      Upgrade: 'websocket',
      'Sec-WebSocket-Key': 'dGhlIHNhbXBsZSBub25jZQ==',
      'Sec-WebSocket-Version': '13',
    };
    // Any end of the connection will do, whether the server refuses the upgrade or closes the
    // socket after the bad frame.
    await new Promise((resolve) => {
      get({ port, path: `${path}?session=${sessionKey}`, headers })
        .on('error', resolve)
        .on('upgrade', (_response, socket) => {
          // Unread data would hold back the close event, so `resume` discards whatever arrives.
          socket.on('close', resolve).on('error', resolve).resume();
          socket.write(Buffer.from([0xff, 0xff, 0xff, 0xff]));
        });
    });
    expect((await fetch(`${url}/site`)).status).toBe(200);
  },
);

test('rejects an expired token', async () => {
  const { url, sandbox } = await start();
  const { accessToken } = await logIn(url);
  // Moves every session's expiry 1 ms into the past; the token itself stays the same.
  for (const session of Object.values(sandbox.world.sessions)) session.expires = Date.now() - 1;
  const response = await post(`${url}/core/native/testApi`, {}, { Authorization: accessToken });
  expect(response.status).toBe(401);
  expect(await response.json()).toMatchObject({ exception: { code: 'INVALID_ACCESS_TOKEN' } });
});

test('restores the community after a restart, without storing passwords or tokens in plain text', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'sandbox-'));
  const file = join(folder, 'world.json');
  try {
    const first = await start({ file });
    const { accessToken } = await logIn(first.url);
    const headers = { Authorization: accessToken };
    await post(`${first.url}/core/blockUser/blockUser`, { userId: 'june' }, headers);
    await first.stop();
    // The first sandbox is already stopped, so it leaves the list and `afterEach` stops only the
    // second. The two share nothing but the file.
    running = [];
    const { url, sandbox } = await start({ file });
    expect(sandbox.world.members.demo?.blockedIds).toEqual(['june']);
    // The token from before the restart still works, although the stored world doesn't contain it.
    expect((await post(`${url}/core/native/testApi`, {}, headers)).status).toBe(200);
    const saved = JSON.stringify(sandbox.world);
    expect(saved).not.toContain('Demo#12345');
    expect(saved).not.toContain(accessToken);
  } finally {
    rmSync(folder, { recursive: true });
  }
});
