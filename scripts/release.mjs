// Builds the browser app for its web server. It has a place of its own: `npm start` builds over what it serves itself.
import { packages, run } from './setup.mjs';

packages();
process.env.EXPO_PUBLIC_SANDBOX_HOST = ''; // that is for trials on a phone
run('npx', 'expo', 'export', '-p', 'web', '--output-dir', 'release');
