/*
 * Keeps a broadcast in view in a small overlay while the viewer is on other pages. One handle
 * shared by the module records the overlay, so opening, closing and ending work from anywhere. A
 * press on the picture leads back to the room, its corner ends the watching, and a broadcast that
 * is over says so for a moment and then closes by itself.
 */
import X from 'lucide-react-native/icons/x';
import {observer} from 'mobx-react-lite';
import {useEffect} from 'react';
import {StyleSheet, useWindowDimensions, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {type OverlayHandle, showOverlay} from '../../ground/kit/overlay.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {StreamView} from '../../ground/platform/webrtc';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {getScreenWidth} from '../../ground/shell/screen.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {Carried} from './Carried.tsx';
import {LiveApplication} from './LiveApplication.ts';
import {LiveMessageManager} from './LiveMessageManager.ts';
import {LiveRoomPlayVm} from './LiveRoomPlayVm.ts';
import {LiveOrientation, LiveState} from './states.ts';

let shown: OverlayHandle | undefined;

/** The broadcast goes on in a small picture over whatever the viewer does next. */
export function floatPicture() {
  // Takes away an earlier picture first; otherwise its handle would be overwritten and nothing
  // could close it.
  sinkPicture();
  shown = showOverlay(<FloatingPicture />, {place: 'fill', modal: false});
}

/** The picture is seen elsewhere, or nowhere any more. */
export function sinkPicture() {
  shown?.close();
  // Forgetting the handle makes a second call harmless.
  shown = undefined;
}

/**
 * Unlike sinkPicture, this also stops the playing. The picture goes at once and doesn't wait for
 * that.
 */
function end() {
  sinkPicture();
  void LiveRoomPlayVm.stop();
}

const [SHORT, LONG] = [104, 184];
/** Above the tabs, and what most pages have at their lower edge. */
const BELOW = 140;
/** So long it says that it is over. */
const FAREWELL = 4000;

const FloatingPicture = observer(function FloatingPicture() {
  const window = useWindowDimensions();
  const {room, liverRoomId} = LiveMessageManager;
  // Upright unless the room is known to be horizontal, so also while there is no room.
  const [width, height] = room?.orientation === LiveOrientation.HORIZONTAL ? [LONG, SHORT] : [SHORT, LONG];
  // A missing room and one that now has to be paid for end the picture just like a finished
  // broadcast.
  const isOver = room?.state !== LiveState.STARTED || room.mustPay;
  useEffect(() => {
    LiveRoomPlayVm.follow();
    if (!isOver) return;
    const timer = setTimeout(end, FAREWELL);
    // Cancels the farewell if the picture is closed sooner or the broadcast is on again.
    return () => clearTimeout(timer);
  }, [isOver]);
  // An upright picture on a screen of 390 by 844 starts at left 286 and top 520; Carried then
  // moves it to 274 to keep its margin.
  const from = {left: getScreenWidth() - width, top: window.height - height - BELOW};
  return (
    <Carried
      width={width}
      height={height}
      from={from}
      label="回到直播间"
      onPress={() => void gotoCheck('liveRoomPlay', undefined, {roomId: liverRoomId})}
      corner={
        <Press aria-label="关闭小窗" style={styles.close} onPress={end}>
          <View style={styles.sign}>
            <Sign icon={X} size={16} color={colours.onVeil} weight={2.2} />
          </View>
        </Press>
      }
    >
      <Seen isOver={isOver} />
    </Carried>
  );
});

const Seen = observer(function Seen({isOver}: {isOver: boolean}) {
  const {room, lostUntil} = LiveMessageManager;
  const {stream, link} = LiveApplication;
  const isLost = lostUntil > 0 || link === 'broken';
  // The order matters: an ended broadcast must not claim to reconnect, and a lost link outweighs a
  // camera that was switched off.
  const words = isOver ? '直播已结束' : isLost ? '正在重新连接' : room?.isCameraOff ? '摄像头已关闭' : undefined;
  // With nothing to say but no stream yet, the dark ground of Carried shows.
  if (words === undefined) return stream ? <StreamView stream={stream} /> : null;
  return (
    <View style={styles.middle}>
      <AdaptorText style={styles.words}>{words}</AdaptorText>
    </View>
  );
});

const styles = StyleSheet.create({
  middle: {flex: 1, justifyContent: 'center', padding: 8},
  words: {fontSize: type.side, lineHeight: 18, color: colours.onVeil, textAlign: 'center'},
  close: {position: 'absolute', top: -4, right: -4, alignItems: 'center'},
  sign: {
    width: 26,
    height: 26,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 13,
    backgroundColor: colours.veil,
  },
});
