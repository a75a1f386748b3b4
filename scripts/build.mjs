// Builds the browser app that `npm start` serves and the journeys are played in.
import { ownServices, run } from './setup.mjs';

Object.assign(process.env, ownServices);
run('npx', 'expo', 'export', '-p', 'web', '--output-dir', 'dist');
