// Builds the browser app for a web server. It has its own folder, because `npm start` overwrites `dist`.
import { installPackages, run } from './setup.mjs';

installPackages();
process.env.EXPO_PUBLIC_SANDBOX_HOST = ''; // only for testing on a phone
run('npx', 'expo', 'export', '-p', 'web', '--output-dir', 'release');
