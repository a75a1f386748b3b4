import { rmSync } from 'node:fs';
import { startSandbox } from './server';
import { seedHash } from './world/fromSeed';

const port = Number(process.env.SANDBOX_PORT ?? 4000);
const host = process.env.SANDBOX_HOST as string | undefined;
const file = '.sandbox/world.json';

if (process.argv.includes('--fresh')) rmSync(file, { force: true });
// Without these listeners, the process would end before `autosaveWorld` could save the community.
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => process.exit());

startSandbox({ port, host, file, print: (line) => console.log(line), hasCompanions: true }).then(
  ({ url, sandbox }) => {
    if (sandbox.world.seed !== seedHash) {
      console.log(
        'The sample community has changed. Restart with --fresh to load it; your own changes will be lost.',
      );
    }
    // `npm run dev` serves the app on another port and prints that URL.
    if (!process.argv.includes('--beside')) console.log(`Open ${url}`);
  },
  (error: NodeJS.ErrnoException) => {
    console.error(
      error.code === 'EADDRINUSE'
        ? `Port ${port} is in use. Set SANDBOX_PORT to another one.`
        : error,
    );
    process.exitCode = 1;
  },
);
