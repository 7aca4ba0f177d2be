import {type CSSProperties, useEffect, useEffectEvent, useImperativeHandle, useRef, useState} from 'react';
import {contentOf} from './contentOf.ts';
import type {LiveCameraProps} from './liveCamera.tsx';
import type {PickedMedia} from './picker';

const WIDTH = 1500;
/** How much closer the nearest view is than the whole one. */
const NEAREST = 4;

/** So often, in milliseconds, a film hands over what it has. */
const PART = 100;

/** Old browsers, and pages without encryption, have none. */
export const hasLiveCamera = () => Boolean(navigator.mediaDevices?.getUserMedia);

const end = (stream: MediaStream) => stream.getTracks().forEach(track => track.stop());

const mediaOf = (content: Blob, ending: string): PickedMedia => ({
  path: URL.createObjectURL(content),
  mime: content.type.split(';')[0],
  name: `${Date.now()}.${ending}`,
  size: content.size,
});

/** Cameras on a desk don't say which way they look: the second of them counts as the front one. */
async function wantedCamera(facing: LiveCameraProps['facing']): Promise<MediaTrackConstraints> {
  const cameras = await camerasHere();
  const isDesk = !matchMedia('(pointer: coarse)').matches;
  if (isDesk && cameras[1]?.deviceId) return {deviceId: cameras[facing === 'front' ? 1 : 0].deviceId};
  return {facingMode: facing === 'front' ? 'user' : 'environment'};
}

const camerasHere = async () =>
  (await navigator.mediaDevices.enumerateDevices()).filter(({kind}) => kind === 'videoinput');

/** Draws what is seen now: the middle of the picture, where it is enlarged. */
function draw(view: HTMLVideoElement, canvas: HTMLCanvasElement, scale: number) {
  const [width, height] = [view.videoWidth / scale, view.videoHeight / scale];
  const [left, top] = [(view.videoWidth - width) / 2, (view.videoHeight - height) / 2];
  canvas.getContext('2d')!.drawImage(view, left, top, width, height, 0, 0, canvas.width, canvas.height);
}

const canvasFor = ({videoWidth: width, videoHeight: height}: HTMLVideoElement, scale: number) =>
  Object.assign(document.createElement('canvas'), {
    width: Math.round(width / scale),
    height: Math.round(height / scale),
  });

/** A stream of the enlarged picture, until it is ended. */
function enlarged(view: HTMLVideoElement, scale: number) {
  const canvas = canvasFor(view, scale);
  const stream = canvas.captureStream(30);
  const next = () => {
    if (stream.getVideoTracks()[0].readyState === 'ended') return;
    draw(view, canvas, scale);
    requestAnimationFrame(next);
  };
  next();
  return stream;
}

/** What the camera sees now. */
export function LiveCamera({ref, facing, zoom, onZoom, onReady, onFail}: LiveCameraProps) {
  const view = useRef<HTMLVideoElement>(null);
  const recorder = useRef<MediaRecorder>(null);
  const hasFilmed = useRef(false);
  const [shape, setShape] = useState<string>();
  const scale = NEAREST ** zoom;
  const fail = useEffectEvent(onFail);
  useEffect(() => {
    let stream: MediaStream | undefined;
    let isGone = false;
    async function open() {
      const video = {width: {ideal: WIDTH}, ...(await wantedCamera(facing))};
      const opened = await navigator.mediaDevices.getUserMedia({video});
      if (isGone) return end(opened);
      stream = opened;
      // Pulled out, or forbidden meanwhile.
      opened.getVideoTracks()[0].onended = fail;
      view.current!.srcObject = opened;
    }
    open().catch(() => isGone || fail());
    return () => {
      isGone = true;
      if (recorder.current?.state === 'recording') recorder.current.stop();
      if (stream) end(stream);
    };
  }, [facing]);

  useImperativeHandle(ref, () => ({
    async take() {
      const canvas = canvasFor(view.current!, scale);
      draw(view.current!, canvas, scale);
      return {...mediaOf(await contentOf(canvas, 0.9), 'jpg'), width: canvas.width, height: canvas.height};
    },
    prepare: async () => {},
    async film() {
      // Without a microphone the video is silent.
      const sound = await navigator.mediaDevices.getUserMedia({audio: true}).catch(() => undefined);
      const near = scale > 1 ? enlarged(view.current!, scale) : undefined;
      const seen = near ?? (view.current!.srcObject as MediaStream);
      const tracks = [...seen.getVideoTracks(), ...(sound?.getTracks() ?? [])];
      const mimeType = ['video/mp4', 'video/webm'].find(kind => MediaRecorder.isTypeSupported(kind));
      const recording = new MediaRecorder(new MediaStream(tracks), {mimeType});
      recorder.current = recording;
      const parts: Blob[] = [];
      hasFilmed.current = false;
      recording.ondataavailable = ({data}) => {
        parts.push(data);
        if (data.size) hasFilmed.current = true;
      };
      return new Promise<PickedMedia>((resolve, reject) => {
        recording.onerror = reject;
        recording.onstop = () => {
          for (const stream of [sound, near]) if (stream) end(stream);
          const content = new Blob(parts, {type: mimeType});
          resolve(mediaOf(content, mimeType === 'video/mp4' ? 'mp4' : 'webm'));
        };
        recording.start(PART);
      });
    },
    stop() {
      // A film that ended before its first picture would be empty. After letting go, the camera asks again until it ends.
      if (recorder.current?.state === 'recording' && hasFilmed.current) recorder.current.stop();
    },
  }));

  async function show() {
    const {videoWidth, videoHeight} = view.current!;
    setShape(`${videoWidth} / ${videoHeight}`);
    onReady((await camerasHere()).length > 1);
  }

  return (
    <div style={{...styles.frame, aspectRatio: shape}}>
      <video
        ref={view}
        autoPlay
        muted
        playsInline
        onLoadedData={() => void show()}
        // A mouse has no second finger.
        onWheel={({deltaY}) => onZoom(zoom - deltaY / 1000)}
        style={{...styles.view, transform: `scale(${scale})`}}
      />
    </div>
  );
}

/** As large as the picture, so that nothing more is seen of it than will be taken. */
const styles = {
  frame: {position: 'absolute', inset: 0, margin: 'auto', width: '100%', maxHeight: '100%', overflow: 'hidden'},
  view: {width: '100%', height: '100%', objectFit: 'contain'},
} satisfies Record<string, CSSProperties>;
