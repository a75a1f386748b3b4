// Builds the browser app for a web server, in a folder of its own, because `npm start` overwrites `dist`.
import { installPackages, run } from './setup.mjs';

installPackages();
process.env.EXPO_PUBLIC_SANDBOX_HOST = ''; // this setting is only for testing on a phone
run('npx', 'expo', 'export', '-p', 'web', '--output-dir', 'release');
