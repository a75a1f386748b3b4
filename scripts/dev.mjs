// Runs the app with live reload, together with its services.
import { spawn } from 'node:child_process';
import { requireFreePort, sandboxEnv, installPackages } from './setup.mjs';

const APP = 'http://localhost:8081';

async function fetchText(url) {
  const response = await fetch(url).catch(() => undefined);
  return response?.ok ? response.text() : '';
}

/** Builds the app by requesting its script. Otherwise the first page would start the build and stay blank until it ends. */
async function triggerBuild() {
  const [, script] = /<script src="([^"]+)"/.exec(await fetchText(APP)) ?? [];
  if (script && (await fetchText(new URL(script.replaceAll('&amp;', '&'), APP)))) return;
  await new Promise((resolve) => setTimeout(resolve, 500));
  await triggerBuild();
}

installPackages();
const port = process.env.SANDBOX_PORT ?? '4000';
await requireFreePort(Number(port));
await requireFreePort(8081);
Object.assign(process.env, sandboxEnv);
process.env.EXPO_PUBLIC_SANDBOX_PORT = port; // tells the app where its services are
console.log('Building the app. The first time, this takes a minute.\n');
// `--beside`: the services don't print their own URL, because the app is opened at another one.
const services = ['tsx watch sandbox/main.ts --beside', ...process.argv.slice(2)].join(' ');
spawn('npx', ['concurrently', '-k', '-n', 'services,app', services, 'expo start --web --offline'], {
  stdio: 'inherit',
}).on('exit', (code) => process.exit(code ?? 1));
await triggerBuild();
console.log(`\nOpen ${APP}\n`);
