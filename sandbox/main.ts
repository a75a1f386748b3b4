import { rmSync } from 'node:fs';
import { startSandbox } from './server';
import { seedMark } from './world/fromSeed';

const port = Number(process.env.SANDBOX_PORT ?? 4000);
const host = process.env.SANDBOX_HOST as string | undefined;
const file = '.sandbox/world.json';

if (process.argv.includes('--fresh')) rmSync(file, { force: true });
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => process.exit());

startSandbox({ port, host, file, print: (line) => console.log(line), hasCompanions: true }).then(
  ({ url, sandbox }) => {
    if (sandbox.world.seed !== seedMark) {
      console.log(
        'The sample community has changed. With --fresh you see it, without what you did.',
      );
    }
    // In development the app has an address of its own.
    if (!process.argv.includes('--beside')) console.log(`Open ${url}`);
  },
  (error: NodeJS.ErrnoException) => {
    console.error(
      error.code === 'EADDRINUSE' ? `Port ${port} is taken; SANDBOX_PORT names another.` : error,
    );
    process.exitCode = 1;
  },
);
