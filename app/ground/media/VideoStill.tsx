/*
 * Shows one frame of a video as a still picture with a play mark laid over it. The player gets the
 * resolved address, is muted and moved slightly into the film, and nothing here starts it.
 */
import Play from 'lucide-react-native/icons/play';
import {StyleSheet, View} from 'react-native';
import {Sign} from '../kit/Sign.tsx';
import {DomainUtil} from '../network/DomainUtil.ts';
import {useVideoPlayer, VideoView} from '../platform/video.ts';
import {colours} from '../skins/look.ts';

/** Many films begin in the dark. */
const FIRST = 0.1;

/** A video's first picture, with the mark that it can be played. */
export function VideoStill({address}: {address: string}) {
  // Without a call to play, the player stays at the position set here, which makes it a picture.
  const player = useVideoPlayer(DomainUtil.getImgUrl(address), created => {
    created.muted = true;
    created.currentTime = FIRST;
  });
  // The outer view takes no touches, so a press goes to whatever holds or lies under the still.
  return (
    <View pointerEvents="none" style={styles.still}>
      <VideoView player={player} nativeControls={false} contentFit="cover" style={styles.film} />
      <View style={styles.layer}>
        <View style={styles.play}>
          <Sign icon={Play} size={18} color={colours.onStrong} weight={2.4} />
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  still: {width: '100%', height: '100%', backgroundColor: colours.hairline},
  film: {width: '100%', height: '100%'},
  layer: {position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center'},
  play: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    backgroundColor: colours.toast,
  },
});
