type Status = Record<string, unknown>;
type Listener = (status: Status) => void;

/** Mock of expo-audio's player, with the quirks of both iOS and Android. Tests trigger what the real one does by itself. */
export class MockAudioPlayer {
  url?: string;
  loads = 0;
  currentTime = 0;
  duration = 0;
  paused = true;
  isLoaded = false;
  isBuffering = false;
  lockScreen?: { title?: string; artworkUrl?: string };
  private listener: Listener = () => {};
  /** Whether playback continues automatically once data is available. */
  private autoResumes = false;
  /** Number of handlers that react to one tap on a headset button. */
  private buttonHandlers = 0;

  addListener(_event: string, listener: Listener) {
    this.listener = listener;
  }
  /** Emits the current status asynchronously, as after every change. */
  private async emitStatus(change: Status = {}) {
    const { currentTime, duration, isLoaded, paused } = this;
    const playing = !paused;
    const status = { currentTime, duration, isLoaded, playing, didJustFinish: false, error: null };
    await Promise.resolve();
    this.listener({ ...status, ...change });
  }

  /** Without a URL, Android keeps the current recording. */
  replace({ uri }: { uri?: string }) {
    if (!uri) return;
    this.autoResumes = !this.paused;
    Object.assign(this, { url: uri, currentTime: 0, duration: 0, paused: true });
    this.isLoaded = this.isBuffering = false;
    this.loads += 1;
    void this.emitStatus();
  }
  play() {
    this.paused = !this.url;
    void this.emitStatus();
  }
  pause() {
    this.paused = true;
    this.autoResumes = false;
    void this.emitStatus();
  }
  async seekTo(seconds: number) {
    await Promise.resolve();
    this.currentTime = seconds;
    if (this.autoResumes) this.paused = false;
    void this.emitStatus();
  }
  /** Does nothing, because the real player keeps playing after its removal. */
  remove() {}
  setActiveForLockScreen(_active: boolean, metadata: { artworkUrl?: string }) {
    this.updateLockScreenMetadata(metadata);
    this.buttonHandlers += 1;
  }
  updateLockScreenMetadata(metadata: { artworkUrl?: string }) {
    const { artworkUrl } = metadata;
    if (artworkUrl !== undefined && !artworkUrl.includes('://')) throw new Error('No protocol');
    this.lockScreen = metadata;
  }
  clearLockScreenControls() {
    this.lockScreen = undefined;
  }

  load(duration: number) {
    this.duration = duration;
    this.isLoaded = true;
    if (this.autoResumes) this.paused = false;
    return this.emitStatus();
  }
  /** Playback reaches the given second. The clock advances by 5 seconds without firing timers, as in the background. */
  playUntil(second: number) {
    jest.setSystemTime(Date.now() + 5000);
    this.currentTime = second;
    return this.emitStatus();
  }
  pressHeadset() {
    for (let press = 0; press < this.buttonHandlers; press += 1) {
      if (this.paused) this.play();
      else this.pause();
    }
  }
  /** Playback stops to wait for data, although nobody has paused it. */
  wait() {
    this.isBuffering = true;
    return this.emitStatus({ playing: false, isLoaded: false });
  }
  fail() {
    this.isLoaded = false;
    return this.emitStatus({ error: 'Playback error (code 2)' });
  }
  finish() {
    this.currentTime = this.duration;
    this.paused = true;
    this.autoResumes = true;
    return this.emitStatus({ didJustFinish: true });
  }
}

const players: MockAudioPlayer[] = [];
/** Returns the newest player. */
export const getNewestPlayer = () => players.at(-1) as MockAudioPlayer;
/** Returns how many players are playing, including removed ones. */
export const countPlaying = () => players.filter(({ paused }) => !paused).length;

export function createAudioPlayer(): MockAudioPlayer {
  const player = new MockAudioPlayer();
  players.push(player);
  return player;
}
export const setAudioModeAsync = async () => {};
