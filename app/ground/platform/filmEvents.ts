import type {Ref} from 'react';

export type FilmControls = {
  /** To this place, in ms. */
  seek(position: number): void;
};

export type FilmProps = {
  ref?: Ref<FilmControls>;
  uri: string;
  /** The position at which it begins, in ms. */
  from: number;
  isPlaying: boolean;
  /** 1 is as it was filmed. */
  rate: number;
  /** The position, and how far it could go on without a network; in ms. */
  onTime(position: number, buffered: number): void;
  /** False while it waits for more of the film. */
  onRunning(isRunning: boolean): void;
  onEnd(): void;
  onFail(): void;
  /** Browsers play nothing with sound before the user has touched the page. */
  onRefused(): void;
};
