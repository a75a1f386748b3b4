import type { QVAudio } from './QVAudio';

let player: typeof QVAudio | undefined;

/** The podcast player, for those who mustn't wait for its code: nobody has it before the first episode is opened. */
export const loadedPlayer = () => player;

export function setLoadedPlayer(loaded: typeof QVAudio): void {
  player = loaded;
}
