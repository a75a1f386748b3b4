type Status = Record<string, unknown>;
type Listener = (status: Status) => void;

/** For tests: stands for the kit's player on phones, and is as bad as the worse of both. What it does by itself is called by the test. */
export class KitPlayer {
  address?: string;
  loads = 0;
  currentTime = 0;
  duration = 0;
  paused = true;
  isLoaded = false;
  isBuffering = false;
  lockScreen?: { title?: string; artworkUrl?: string };
  private listener: Listener = () => {};
  /** Whether it goes on by itself as soon as it can. */
  private goesOn = false;
  /** How often it hears one press of a headset's button. */
  private buttons = 0;

  addListener(_event: string, listener: Listener) {
    this.listener = listener;
  }
  /** It tells its state after every change, in a turn of its own. */
  private async tell(change: Status = {}) {
    const { currentTime, duration, isLoaded, paused } = this;
    const playing = !paused;
    const status = { currentTime, duration, isLoaded, playing, didJustFinish: false, error: null };
    await Promise.resolve();
    this.listener({ ...status, ...change });
  }

  /** Without an address Android keeps what it has. */
  replace({ uri }: { uri?: string }) {
    if (!uri) return;
    this.goesOn = !this.paused;
    Object.assign(this, { address: uri, currentTime: 0, duration: 0, paused: true });
    this.isLoaded = this.isBuffering = false;
    this.loads += 1;
    void this.tell();
  }
  play() {
    this.paused = !this.address;
    void this.tell();
  }
  pause() {
    this.paused = true;
    this.goesOn = false;
    void this.tell();
  }
  async seekTo(seconds: number) {
    await Promise.resolve();
    this.currentTime = seconds;
    if (this.goesOn) this.paused = false;
    void this.tell();
  }
  /** Only the kit forgets it. */
  remove() {}
  setActiveForLockScreen(_active: boolean, shown: { artworkUrl?: string }) {
    this.updateLockScreenMetadata(shown);
    this.buttons += 1;
  }
  updateLockScreenMetadata(shown: { artworkUrl?: string }) {
    const { artworkUrl } = shown;
    if (artworkUrl !== undefined && !artworkUrl.includes('://')) throw new Error('No protocol');
    this.lockScreen = shown;
  }
  clearLockScreenControls() {
    this.lockScreen = undefined;
  }

  load(duration: number) {
    this.duration = duration;
    this.isLoaded = true;
    if (this.goesOn) this.paused = false;
    return this.tell();
  }
  /** Five seconds later. In the background no timer of the app runs out meanwhile. */
  hear(second: number) {
    jest.setSystemTime(Date.now() + 5000);
    this.currentTime = second;
    return this.tell();
  }
  pressHeadset() {
    for (let press = 0; press < this.buttons; press += 1) {
      if (this.paused) this.play();
      else this.pause();
    }
  }
  /** The line waits for more: the sound stops, but nobody has paused it. */
  wait() {
    this.isBuffering = true;
    return this.tell({ playing: false, isLoaded: false });
  }
  breakOff() {
    this.isLoaded = false;
    return this.tell({ error: 'Playback error (code 2)' });
  }
  finish() {
    this.currentTime = this.duration;
    this.paused = true;
    this.goesOn = true;
    return this.tell({ didJustFinish: true });
  }
}

const players: KitPlayer[] = [];
/** The newest one. */
export const kitPlayer = () => players.at(-1) as KitPlayer;
/** Also those that were removed. */
export const countVoices = () => players.filter(({ paused }) => !paused).length;

export function createAudioPlayer(): KitPlayer {
  const player = new KitPlayer();
  players.push(player);
  return player;
}
export const setAudioModeAsync = async () => {};
