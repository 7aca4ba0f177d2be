/*
 * Gives calls in the browser their camera, screen and microphone streams and draws streams in
 * video elements. Views that aren't the user's own stand in one set of the module while they are
 * mounted. If the browser refuses sound, a view plays on muted and tells `onSilent`;
 * `unmuteStreams`, called after a press, then turns on the sound of the whole set.
 */
import {type CSSProperties, useEffect, useEffectEvent, useRef} from 'react';
import type {CameraWish, StreamViewProps} from './webrtc.tsx';

export const PeerConnection = globalThis.RTCPeerConnection;

const [LONG, SHORT] = [1280, 720];

export function openCamera({isFront, isAcross}: CameraWish) {
  // A camera on a desk lies across whatever is wished; browsers cut the wished shape out of its picture.
  const [width, height] = isAcross ? [LONG, SHORT] : [SHORT, LONG];
  // Upright gives 720 by 1280, a ratio of 0.5625. As `ideal` values these are wishes: a camera
  // that can't meet them still opens.
  return navigator.mediaDevices.getUserMedia({
    audio: {echoCancellation: true, noiseSuppression: true},
    video: {
      width: {ideal: width},
      height: {ideal: height},
      aspectRatio: {ideal: width / height},
      frameRate: {ideal: 24},
      facingMode: isFront ? 'user' : 'environment',
    },
  });
}

/** Browsers of phones don't. */
export const canShowScreen = () => Boolean(navigator.mediaDevices?.getDisplayMedia);
export const openScreen = () => navigator.mediaDevices.getDisplayMedia({video: {frameRate: 15}});

export const openMicrophone = () => navigator.mediaDevices.getUserMedia({audio: true});

export const streamOf = (tracks: MediaStreamTrack[]) => new MediaStream(tracks);

const views = new Set<HTMLVideoElement>();

export function StreamView({stream, isOwn = false, isMirrored, isWhole, onSilent, onShape}: StreamViewProps) {
  const view = useRef<HTMLVideoElement>(null);
  // Calls the newest `onSilent` without being a dependency of the effect, so a new callback
  // doesn't restart playback.
  const fallSilent = useEffectEvent(() => onSilent?.());
  useEffect(() => {
    const video = view.current!;
    video.srcObject = stream;
    // One's own voice would come back from the speaker. Such a view also stays out of `views`, so
    // that `unmuteStreams` can't undo this.
    video.muted = isOwn;
    if (!isOwn) views.add(video);
    video.play().catch((error: Error) => {
      // A user who came by a link has pressed nothing yet.
      if (error.name !== 'NotAllowedError') return;
      // Muted playback needs no press, so the picture at least can start.
      video.muted = true;
      fallSilent();
      video.play().catch(() => {});
    });
    return () => {
      views.delete(video);
      video.srcObject = null;
    };
  }, [stream, isOwn]);
  return (
    <video
      ref={view}
      playsInline
      onResize={({currentTarget: {videoWidth, videoHeight}}) => onShape?.(videoWidth > videoHeight)}
      style={{...fill, objectFit: isWhole ? 'contain' : 'cover', transform: isMirrored ? 'scaleX(-1)' : undefined}}
    />
  );
}

/** After a press of the user. */
export function unmuteStreams() {
  for (const video of views) video.muted = false;
}

const fill: CSSProperties = {position: 'absolute', inset: 0, width: '100%', height: '100%'};
