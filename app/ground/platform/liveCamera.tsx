import type {ReactNode, Ref} from 'react';
import type {PickedMedia} from './picker';

export type LiveCameraRef = {
  take(): Promise<PickedMedia>;
  /** Answers the video once it has been stopped. */
  record(): Promise<PickedMedia>;
  stop(): void;
};

export type LiveCameraProps = {
  ref?: Ref<LiveCameraRef>;
  facing: 'front' | 'back';
  onReady(): void;
  onFail(): void;
};

/** Phones have a camera app, which `pickMedia` opens. */
export const hasLiveCamera = () => false;
export const LiveCamera = (_: LiveCameraProps): ReactNode => null;
