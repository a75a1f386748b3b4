// The app with live reload, and its services beside it.
import { spawn } from 'node:child_process';
import { freePort, ownServices, packages } from './setup.mjs';

const APP = 'http://localhost:8081';

async function ask(address) {
  const answer = await fetch(address).catch(() => undefined);
  return answer?.ok ? answer.text() : '';
}

/** The app is built when a page first asks for it, and that page stays empty meanwhile. So this asks for it. */
async function build() {
  const [, script] = /<script src="([^"]+)"/.exec(await ask(APP)) ?? [];
  if (script && (await ask(new URL(script.replaceAll('&amp;', '&'), APP)))) return;
  await new Promise((done) => setTimeout(done, 500));
  await build();
}

packages();
const port = process.env.SANDBOX_PORT ?? '4000';
await freePort(Number(port));
await freePort(8081);
Object.assign(process.env, ownServices);
process.env.EXPO_PUBLIC_SANDBOX_PORT = port; // the app asks there
console.log('Building the app. The first time that takes a minute.\n');
const services = ['tsx watch sandbox/main.ts --beside', ...process.argv.slice(2)].join(' ');
spawn('npx', ['concurrently', '-k', '-n', 'services,app', services, 'expo start --web --offline'], {
  stdio: 'inherit',
}).on('exit', (code) => process.exit(code ?? 1));
await build();
console.log(`\nOpen ${APP}\n`);
