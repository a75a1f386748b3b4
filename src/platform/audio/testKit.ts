type Status = Record<string, unknown>;
type Listener = (status: Status) => void;

/** For tests: stands for the kit's player on an iPhone. What it does by itself is called by the test. */
export class KitPlayer {
  address?: string;
  currentTime = 0;
  duration = 0;
  paused = true;
  isLoaded = false;
  isRemoved = false;
  lockScreen?: object;
  private listener: Listener = () => {};

  addListener(_event: string, listener: Listener) {
    this.listener = listener;
  }
  /** It tells its state after every change, in a turn of its own. */
  private async tell(change: Status = {}) {
    await Promise.resolve();
    const { currentTime, duration, isLoaded, paused } = this;
    const playing = !paused;
    const status = { currentTime, duration, isLoaded, playing, didJustFinish: false, error: null };
    if (!this.isRemoved) this.listener({ ...status, ...change });
  }

  replace({ uri }: { uri: string }) {
    this.address = uri;
    void this.tell();
  }
  play() {
    this.paused = false;
    void this.tell();
  }
  pause() {
    this.paused = true;
    void this.tell();
  }
  async seekTo(seconds: number) {
    await Promise.resolve();
    this.currentTime = seconds;
    void this.tell();
  }
  remove() {
    this.isRemoved = true;
  }
  setActiveForLockScreen(_active: boolean, shown: object) {
    this.lockScreen = shown;
  }
  clearLockScreenControls() {
    this.lockScreen = undefined;
  }

  load(duration: number) {
    this.duration = duration;
    this.isLoaded = true;
    return this.tell();
  }
  /** The line waits for more: the sound stops, but nobody has paused it. */
  wait() {
    return this.tell({ playing: false, isLoaded: false });
  }
  breakOff() {
    this.isLoaded = false;
    return this.tell({ error: 'Playback error (code 2)' });
  }
  finish() {
    this.currentTime = this.duration;
    this.paused = true;
    return this.tell({ didJustFinish: true });
  }
}

const players: KitPlayer[] = [];
/** The newest one. */
export const kitPlayer = () => players.at(-1) as KitPlayer;
export const countPlayers = () => players.length;

export function createAudioPlayer(): KitPlayer {
  const player = new KitPlayer();
  players.push(player);
  return player;
}
export const setAudioModeAsync = async () => {};
