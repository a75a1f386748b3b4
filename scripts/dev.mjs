// The app with live reload, and its services beside it.
import { freePort, packages, run } from './setup.mjs';

packages();
const port = process.env.SANDBOX_PORT ?? '4000';
await freePort(Number(port));
process.env.EXPO_PUBLIC_SANDBOX_PORT = port; // the app asks there
console.log('Open http://localhost:8081 as soon as it is there.\n');
run(
  ...['npx', 'concurrently', '-k', '-n', 'services,app'],
  'tsx watch sandbox/main.ts --beside',
  'expo start --web --offline',
);
