import { existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { worldFromSeed } from './fromSeed';
import type { World } from './types';

/** Counts up when `World` changes in a way that old files don't fit. */
const version = 2;
const saveEvery = 2000;

interface Saved {
  version: number;
  world: World;
}

/** The world as it was left, or a new one. */
export function loadWorld(file: string): World {
  if (!existsSync(file)) return worldFromSeed();
  const saved: Saved = JSON.parse(readFileSync(file, 'utf8'));
  return saved.version === version ? saved.world : worldFromSeed();
}

/** Writes the world whenever it has changed, and once more at the end. */
export function keepWorld(file: string, current: () => World) {
  let written = '';
  const save = () => {
    const saved: Saved = { version, world: current() };
    const text = JSON.stringify(saved);
    if (text === written) return;
    mkdirSync(dirname(file), { recursive: true });
    writeFileSync(`${file}.new`, text, { mode: 0o600 });
    renameSync(`${file}.new`, file); // an interrupted write leaves the old file whole
    written = text;
  };
  save();
  const timer = setInterval(save, saveEvery);
  const stop = () => {
    clearInterval(timer);
    process.off('exit', save);
    save();
  };
  process.on('exit', save);
  return { stop };
}
