import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {IO} from '../../ground/network/socket/IO.ts';
import {
  canShowScreen,
  endStream,
  type LinkState,
  MediaLink,
  openCamera,
  openMicrophone,
  openScreen,
  receive,
  sendFrom,
} from './LiveEngineAdapter.ts';
import {LiveStreamQualityLevel} from './states.ts';

/** The one broadcast in which this device takes part, as anchor or as viewer. Only `LiveEngineAdapter` speaks WebRTC. */
class PLiveApplication {
  /** What is seen here: the own camera or screen, or the anchor's picture. */
  stream: MediaStream | undefined = undefined;
  link: LinkState | 'off' = 'off';
  /** Why the service has refused the connection. */
  refusal: string | undefined = undefined;
  quality: number = LiveStreamQualityLevel.GOOD;
  isFront = true;
  isScreen = false;
  isAcross = false;
  private isOff = false;
  /** The room into which this device sends. */
  broadcasts = 0;
  private connection: MediaLink | undefined;
  private ending: Promise<void> | undefined;
  /** Counts what was begun: an answer that comes after the end must not open the camera again. */
  private latest = 0;

  constructor() {
    makeAutoObservable<this, 'connection' | 'ending' | 'latest'>(this, {
      stream: observableRef,
      connection: false,
      ending: false,
      latest: false,
    });
  }

  /** The own picture, before anybody else sees it. */
  startPreview(wish: {isFront?: boolean; isAcross?: boolean} = {}) {
    const {isFront = this.isFront, isAcross = this.isAcross} = wish;
    return this.show(async () => openCamera({isFront, isAcross}), {isFront, isAcross, isScreen: false});
  }

  /** The screen in place of the camera; the sound stays. */
  async showScreen() {
    await this.show(
      async () => {
        const screen = await openScreen();
        // Browsers have a button of their own that ends it.
        screen.getVideoTracks()[0].addEventListener('ended', () => {
          if (this.stream?.getVideoTracks()[0] === screen.getVideoTracks()[0]) void this.startPreview().catch(() => {});
        });
        return screen;
      },
      {isScreen: true},
    );
  }

  private async show(
    open: () => Promise<MediaStream>,
    change: Partial<Pick<this, 'isFront' | 'isAcross' | 'isScreen'>>,
  ) {
    const own = ++this.latest;
    const before = this.stream;
    // Most phones open only one camera at a time.
    if (!change.isScreen) before?.getVideoTracks().forEach(track => track.stop());
    let opened: MediaStream;
    try {
      opened = await open();
    } catch (error) {
      if (own === this.latest && !change.isScreen && before) await this.restore(before);
      throw error;
    }
    if (own !== this.latest) return endStream(opened);
    if (!opened.getAudioTracks().length) {
      const sound = before?.getAudioTracks()[0] ?? (await openMicrophone().catch(() => undefined))?.getAudioTracks()[0];
      if (sound) opened.addTrack(sound);
    } else before?.getAudioTracks().forEach(track => track.stop());
    before?.getVideoTracks().forEach(track => track.stop());
    runInAction(() => Object.assign(this, change));
    await this.send(opened);
  }

  /** In place of what was sent before. Nobody sees the new picture either while the camera is off for them. */
  private async send(opened: MediaStream) {
    if (this.isOff) opened.getTracks().forEach(track => (track.enabled = false));
    runInAction(() => (this.stream = opened));
    for (const track of opened.getTracks())
      await this.connection?.senderOf(track.kind as 'audio' | 'video')?.replaceTrack(track);
  }

  /** The other camera didn't open: the one before goes on. */
  private async restore(before: MediaStream) {
    const again = await openCamera({isFront: this.isFront, isAcross: this.isAcross}).catch(() => undefined);
    if (!again) return;
    endStream(before);
    await this.send(again);
  }

  changeCamera = (isFront: boolean) => this.startPreview({isFront});

  /** Sends what is seen here into the user's own room, until `stopLive`. */
  startLive(roomId: number) {
    this.broadcasts = roomId;
    this.connection = new MediaLink({
      protocol: 'whip',
      roomId,
      prepare: sendFrom(() => this.stream!),
      onState: this.onLink,
      onReached: openSocket,
      onQuality: level => runInAction(() => (this.quality = level)),
    });
  }

  /** Neither picture nor sound leaves the device. */
  pause() {
    this.isOff = true;
    this.stream?.getTracks().forEach(track => (track.enabled = false));
  }

  resume() {
    this.isOff = false;
    this.stream?.getTracks().forEach(track => (track.enabled = true));
  }

  /** The service receives nothing, whatever this device believes. */
  reconnect() {
    this.connection?.missed();
  }

  startPlayingStream(roomId: number, isQuiet: () => boolean) {
    this.connection = new MediaLink({
      protocol: 'whep',
      roomId,
      prepare: receive(stream => runInAction(() => (this.stream = stream))),
      isQuiet,
      onState: this.onLink,
      onReached: openSocket,
    });
  }

  private readonly onLink = (state: LinkState, words?: string) =>
    runInAction(() => {
      this.link = state;
      this.refusal = words;
    });

  /** Turns camera and microphone off at once, also without a network. Settles when the service has heard of the end. */
  async stopLive() {
    const {connection} = this;
    this.latest++;
    this.connection = undefined;
    endStream(this.stream);
    Object.assign(this, {
      stream: undefined,
      link: 'off',
      broadcasts: 0,
      isScreen: false,
      isOff: false,
      refusal: undefined,
    });
    if (connection) this.ending = connection.end();
    await this.ending;
  }
}

/** The room's state and chat come by the socket, which would wait up to a minute before it tries again. */
const openSocket = () =>
  void IO.socket()
    .open()
    .catch(() => {});

export const LiveApplication = new PLiveApplication();
export {canShowScreen};
