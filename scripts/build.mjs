// Builds the browser app for `npm start` and the journeys.
import { sandboxEnv, run } from './setup.mjs';

Object.assign(process.env, sandboxEnv);
run('npx', 'expo', 'export', '-p', 'web', '--output-dir', 'dist');
