import {useEventListener} from 'expo';
import {useEffect, useImperativeHandle} from 'react';
import type {VideoPlayer} from 'expo-video';
import {StyleSheet} from 'react-native';
import type {FilmProps} from './filmEvents.ts';
import {useVideoPlayer, VideoView} from './video.ts';

/** Four times a second: the words of a film move no quicker. */
const INTERVAL = 0.25;

/** Players are told what to do by their own fields. */
const set = (player: VideoPlayer, change: Partial<Pick<VideoPlayer, 'currentTime' | 'playbackRate'>>) =>
  Object.assign(player, change);

/** A film without any controls: what lies over it is the page's. */
export function FilmView({ref, uri, from, isPlaying, rate, ...on}: FilmProps) {
  const player = useVideoPlayer(uri, created => {
    created.timeUpdateEventInterval = INTERVAL;
    created.preservesPitch = true;
    created.playbackRate = rate;
    created.currentTime = from / 1000;
    if (isPlaying) created.play();
  });
  useImperativeHandle(ref, () => ({seek: position => void set(player, {currentTime: position / 1000})}), [player]);
  useEffect(() => {
    if (isPlaying) player.play();
    else player.pause();
  }, [player, isPlaying]);
  useEffect(() => void set(player, {playbackRate: rate}), [player, rate]);

  useEventListener(player, 'timeUpdate', ({currentTime, bufferedPosition}) =>
    on.onTime(currentTime * 1000, Math.max(0, bufferedPosition) * 1000),
  );
  useEventListener(player, 'statusChange', ({status}) => {
    if (status === 'error') on.onFail();
    else if (status === 'loading') on.onRunning(false);
    else if (status === 'readyToPlay') on.onRunning(true);
  });
  useEventListener(player, 'playToEnd', on.onEnd);

  return <VideoView player={player} nativeControls={false} contentFit="contain" style={StyleSheet.absoluteFill} />;
}
