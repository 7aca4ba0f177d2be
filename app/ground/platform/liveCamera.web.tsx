import {useEffect, useEffectEvent, useImperativeHandle, useRef} from 'react';
import type {LiveCameraProps} from './liveCamera.tsx';
import type {PickedMedia} from './picker';

const WIDTH = 1500;

/** Browsers of phones open their own camera; on a desk they would only ask for a file. */
export const hasLiveCamera = () =>
  Boolean(navigator.mediaDevices?.getUserMedia) && !matchMedia('(pointer: coarse)').matches;

const end = (stream: MediaStream) => stream.getTracks().forEach(track => track.stop());

const mediaOf = (content: Blob, ending: string): PickedMedia => ({
  path: URL.createObjectURL(content),
  mime: content.type.split(';')[0],
  name: `${Date.now()}.${ending}`,
  size: content.size,
});

/** What the camera sees now. */
export function LiveCamera({ref, facing, onReady, onFail}: LiveCameraProps) {
  const view = useRef<HTMLVideoElement>(null);
  const recorder = useRef<MediaRecorder>(null);
  const fail = useEffectEvent(onFail);
  useEffect(() => {
    let stream: MediaStream | undefined;
    let isGone = false;
    const facingMode = facing === 'front' ? 'user' : 'environment';
    navigator.mediaDevices.getUserMedia({video: {width: {ideal: WIDTH}, facingMode}}).then(
      opened => {
        stream = opened;
        if (isGone) return end(opened);
        view.current!.srcObject = opened;
      },
      () => isGone || fail(),
    );
    return () => {
      isGone = true;
      if (recorder.current?.state === 'recording') recorder.current.stop();
      if (stream) end(stream);
    };
  }, [facing]);

  useImperativeHandle(ref, () => ({
    async take() {
      const {videoWidth: width, videoHeight: height} = view.current!;
      const canvas = Object.assign(document.createElement('canvas'), {width, height});
      canvas.getContext('2d')!.drawImage(view.current!, 0, 0);
      const content = await new Promise<Blob>(resolve => canvas.toBlob(blob => resolve(blob!), 'image/jpeg', 0.9));
      return {...mediaOf(content, 'jpg'), width, height};
    },
    async record() {
      const sound = await navigator.mediaDevices.getUserMedia({audio: true});
      const seen = view.current!.srcObject as MediaStream;
      const mimeType = ['video/mp4', 'video/webm'].find(kind => MediaRecorder.isTypeSupported(kind));
      const recording = new MediaRecorder(new MediaStream([...seen.getVideoTracks(), ...sound.getTracks()]), {
        mimeType,
      });
      recorder.current = recording;
      const parts: Blob[] = [];
      recording.ondataavailable = ({data}) => parts.push(data);
      return new Promise<PickedMedia>((resolve, reject) => {
        recording.onerror = reject;
        recording.onstop = () => {
          end(sound);
          const content = new Blob(parts, {type: mimeType});
          resolve(mediaOf(content, mimeType === 'video/mp4' ? 'mp4' : 'webm'));
        };
        recording.start();
      });
    },
    stop() {
      if (recorder.current?.state === 'recording') recorder.current.stop();
    },
  }));
  return (
    <video
      ref={view}
      autoPlay
      muted
      playsInline
      onLoadedData={onReady}
      style={{position: 'absolute', inset: 0, width: '100%', height: '100%', objectFit: 'contain'}}
    />
  );
}
