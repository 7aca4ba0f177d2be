import {type Ref, useEffect, useImperativeHandle} from 'react';
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';
import {DomainUtil} from '../network/DomainUtil.ts';
import {useVideoPlayer, VideoView} from '../platform/video.ts';
import {readable} from '../shell/I18n.ts';
import {colours} from '../skins/look.ts';

export type VideoRef = {play(): void};

type Props = {
  ref?: Ref<VideoRef>;
  source: {uri: string};
  autoplay?: boolean;
  disableFullscreen?: boolean;
  resizeMode?: 'contain' | 'cover';
  style?: StyleProp<ViewStyle>;
};

const isAudio = (uri: string) => /\.(mp3|m4a|wav|aac|ogg)(\?|$)/i.test(uri);

/** Plays a video, or a recording, with the phone's own controls. A recording fills no screen. */
export function VideoPlayer({
  ref,
  source,
  autoplay = false,
  disableFullscreen = false,
  resizeMode = 'contain',
  style,
}: Props) {
  const uri = DomainUtil.getImgUrl(source.uri);
  const audio = isAudio(uri);
  const player = useVideoPlayer(uri, created => {
    if (autoplay) created.play();
  });
  useImperativeHandle(ref, () => ({play: () => player.play()}), [player]);
  // Sound must not go on behind a page that has been left.
  useEffect(() => () => void tryTo(() => player.pause()), [player]);
  return (
    <View role="group" aria-label={readable(audio ? '录音' : '视频', true)} style={[styles.frame, style]}>
      <VideoView
        player={player}
        nativeControls
        contentFit={resizeMode}
        fullscreenOptions={{enable: !disableFullscreen && !audio}}
        style={styles.fill}
      />
    </View>
  );
}

function tryTo(work: () => void) {
  try {
    work();
  } catch {
    // The player has gone before us.
  }
}

const styles = StyleSheet.create({
  frame: {backgroundColor: colours.film, overflow: 'hidden'},
  fill: {width: '100%', height: '100%'},
});
