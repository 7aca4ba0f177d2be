import {type CameraMode, CameraView} from 'expo-camera';
import {ImageManipulator, SaveFormat} from 'expo-image-manipulator';
import {type Ref, useImperativeHandle, useRef, useState} from 'react';
import {Platform, StyleSheet} from 'react-native';
import type {PickedMedia} from './picker';

export type LiveCameraRef = {
  take(): Promise<PickedMedia>;
  /** Sets up what a video needs, which takes some phones a moment. */
  prepare(): Promise<void>;
  /** Answers the video once it has been stopped, or is as long as it may be. */
  film(seconds: number): Promise<PickedMedia>;
  stop(): void;
};

export type LiveCameraProps = {
  ref?: Ref<LiveCameraRef>;
  facing: 'front' | 'back';
  /** From 0, all that it sees, to 1. */
  zoom: number;
  onZoom(zoom: number): void;
  onReady(hasOther: boolean): void;
  onFail(): void;
};

const WIDTH = 1500;
const isAndroid = Platform.OS === 'android';

/** Phones always have one; in a browser it may be missing. */
export const hasLiveCamera = () => true;

/** The camera's present picture. The user's leave for it must have been asked. */
export function LiveCamera({ref, facing, zoom, onReady, onFail}: LiveCameraProps) {
  const view = useRef<CameraView>(null);
  const settled = useRef(() => {});
  const [mode, setMode] = useState<CameraMode>('picture');

  /** Android opens the camera anew for the other kind, and tells when it has. iPhones take pictures in both modes. */
  async function turnTo(next: CameraMode) {
    if (next === mode) return;
    const opened = new Promise<void>(resolve => (settled.current = resolve));
    setMode(next);
    if (isAndroid) await opened;
  }

  useImperativeHandle(ref, () => ({
    async take() {
      if (isAndroid) await turnTo('picture');
      const taken = await view.current!.takePictureAsync();
      const context = ImageManipulator.manipulate(taken.uri);
      if (taken.width > WIDTH) context.resize({width: WIDTH});
      const {uri, width, height} = await (await context.renderAsync()).saveAsync({
        compress: 0.9,
        format: SaveFormat.JPEG,
      });
      return {path: uri, mime: 'image/jpeg', name: nameOf(uri), width, height};
    },
    prepare: () => turnTo('video'),
    async film(seconds) {
      const uri = await filmWith(view.current!, seconds);
      return {path: uri, mime: uri.endsWith('.mov') ? 'video/quicktime' : 'video/mp4', name: nameOf(uri)};
    },
    stop: () => view.current?.stopRecording(),
  }));

  return (
    <CameraView
      // iPhones tell only once that they are ready.
      key={facing}
      ref={view}
      facing={facing}
      zoom={zoom}
      mode={mode}
      videoQuality="1080p"
      onCameraReady={() => {
        settled.current();
        onReady(true);
      }}
      onMountError={onFail}
      style={StyleSheet.absoluteFill}
    />
  );
}

const nameOf = (uri: string) => uri.split('/').at(-1)!;

const PAUSE = 100;
const TRIES = 30;

/** iPhones don't tell when they are set up for a video: they refuse it until then. */
async function filmWith(view: CameraView, maxDuration: number) {
  for (let tries = 1; ; tries++) {
    try {
      return (await view.recordAsync({maxDuration}))!.uri;
    } catch (error) {
      if ((error as {code?: string}).code !== 'ERR_CAMERA_OUTPUT_NOT_READY' || tries === TRIES) throw error;
      await new Promise(resolve => setTimeout(resolve, PAUSE));
    }
  }
}
