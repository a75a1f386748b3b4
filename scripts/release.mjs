// Builds the browser app for its web server. It has a place of its own: `npm start` builds over what it serves itself.
import { packages, run, stop } from './setup.mjs';

packages();
if (!process.env.EXPO_PUBLIC_PROD_SETTINGS)
  stop(
    'EXPO_PUBLIC_PROD_SETTINGS is missing: the app would look for its services where `npm start` has them.',
  );
run('npx', 'expo', 'export', '-p', 'web', '--output-dir', 'release');
