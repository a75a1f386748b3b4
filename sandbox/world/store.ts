import { existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { createSampleWorld } from './fromSeed';
import type { World } from './types';

/** Increase when `World` changes so that old files no longer fit. */
const version = 2;
const saveIntervalMs = 2000;

interface SavedWorld {
  version: number;
  world: World;
}

/** Loads the saved world. Creates a new one if there is none, or if its version is outdated. */
export function loadWorld(file: string): World {
  if (!existsSync(file)) return createSampleWorld();
  const saved: SavedWorld = JSON.parse(readFileSync(file, 'utf8'));
  return saved.version === version ? saved.world : createSampleWorld();
}

/** Saves the world every few seconds if it has changed, and when the process ends. */
export function autosaveWorld(file: string, getWorld: () => World) {
  let lastSavedText = '';
  const save = () => {
    const saved: SavedWorld = { version, world: getWorld() };
    const text = JSON.stringify(saved);
    if (text === lastSavedText) return;
    mkdirSync(dirname(file), { recursive: true });
    writeFileSync(`${file}.new`, text, { mode: 0o600 });
    renameSync(`${file}.new`, file); // an interrupted write leaves the old file intact
    lastSavedText = text;
  };
  save();
  const timer = setInterval(save, saveIntervalMs);
  const stop = () => {
    clearInterval(timer);
    process.off('exit', save);
    save();
  };
  process.on('exit', save);
  return { stop };
}
