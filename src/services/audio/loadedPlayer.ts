import type { QVAudio } from './QVAudio';

let player: typeof QVAudio | undefined;

/** Returns the podcast player if its code is loaded, which happens with the first episode. Doesn't load it. */
export const getLoadedPlayer = () => player;

export function setLoadedPlayer(loaded: typeof QVAudio): void {
  player = loaded;
}
