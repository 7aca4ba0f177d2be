import {useEffect, useEffectEvent, useImperativeHandle, useRef} from 'react';
import type {FilmProps} from './filmEvents.ts';

const fill = {position: 'absolute', width: '100%', height: '100%', objectFit: 'contain'} as const;

/** The browser's own player, without its controls. */
export function FilmView({ref, uri, from, isPlaying, rate, ...on}: FilmProps) {
  const video = useRef<HTMLVideoElement>(null);
  /** Where it begins. On a weak line its viewer may have gone elsewhere before the first of it comes. */
  const start = useRef(from);
  const seek = (position: number) => {
    start.current = position;
    video.current!.currentTime = position / 1000;
  };
  useImperativeHandle(ref, () => ({seek}), []);
  useEffect(() => void (video.current!.playbackRate = rate), [rate, uri]);
  const refuse = useEffectEvent(() => on.onRefused());
  useEffect(() => {
    const film = video.current!;
    if (!isPlaying) return film.pause();
    // Another film, or a pause, may come before it has begun.
    film.play().catch((why: DOMException) => why.name === 'NotAllowedError' && refuse());
  }, [isPlaying, uri]);

  const tellTime = () => {
    const {currentTime, buffered} = video.current!;
    let end = currentTime;
    for (let part = 0; part < buffered.length; part++)
      if (buffered.start(part) <= currentTime) end = Math.max(end, buffered.end(part));
    on.onTime(currentTime * 1000, end * 1000);
  };
  return (
    <video
      ref={video}
      src={uri}
      playsInline
      preload="auto"
      style={fill}
      onLoadedMetadata={() => void (video.current!.currentTime = start.current / 1000)}
      onTimeUpdate={tellTime}
      onProgress={tellTime}
      onWaiting={() => on.onRunning(false)}
      onCanPlay={() => on.onRunning(true)}
      onPlaying={() => on.onRunning(true)}
      onEnded={on.onEnd}
      onError={on.onFail}
    />
  );
}
