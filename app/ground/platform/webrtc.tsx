import {Platform, StyleSheet} from 'react-native';
import {mediaDevices, MediaStream as PhoneStream, RTCPeerConnection, RTCView} from 'react-native-webrtc';

export type CameraWish = {isFront: boolean; isAcross: boolean};

/** The package follows the browsers' own interface. */
export const PeerConnection = RTCPeerConnection as unknown as typeof globalThis.RTCPeerConnection;

const [LONG, SHORT] = [1280, 720];

/** The user's leave must have been asked. */
export const openCamera = ({isFront}: CameraWish) =>
  mediaDevices.getUserMedia({
    audio: true,
    // The shape of a camera that turns with the phone.
    video: {width: LONG, height: SHORT, frameRate: 24, facingMode: isFront ? 'user' : 'environment'},
  }) as unknown as Promise<MediaStream>;

/** iPhones hand out their screen only to a program beside the app. */
export const canShowScreen = () => Platform.OS === 'android';
export const openScreen = () => mediaDevices.getDisplayMedia({}) as unknown as Promise<MediaStream>;

export const openMicrophone = () => mediaDevices.getUserMedia({audio: true}) as unknown as Promise<MediaStream>;

export const streamOf = (tracks: MediaStreamTrack[]) => new PhoneStream(tracks as never) as unknown as MediaStream;

export type StreamViewProps = {
  stream: MediaStream;
  /** One's own picture: as in a mirror, and without a sound. */
  isOwn?: boolean;
  isMirrored?: boolean;
  /** All of it is seen, with room beside it. */
  isWhole?: boolean;
  /** The browser plays sound only after a press. */
  onSilent?(): void;
  /** Told when the first picture comes, and when its shape changes. */
  onShape?(isAcross: boolean): void;
};

export const StreamView = ({stream, isMirrored, isWhole, onShape}: StreamViewProps) => (
  <RTCView
    streamURL={(stream as unknown as {toURL(): string}).toURL()}
    mirror={isMirrored}
    objectFit={isWhole ? 'contain' : 'cover'}
    onDimensionsChange={({nativeEvent: {width, height}}) => onShape?.(width > height)}
    style={StyleSheet.absoluteFill}
  />
);

/** Phones play sound by themselves. */
export const unmuteStreams = () => {};
