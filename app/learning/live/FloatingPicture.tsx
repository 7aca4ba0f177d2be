import X from 'lucide-react-native/icons/x';
import {observer} from 'mobx-react-lite';
import {useEffect, useRef, useState} from 'react';
import {PanResponder, StyleSheet, useWindowDimensions, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {type OverlayHandle, showOverlay} from '../../ground/kit/overlay.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {StreamView} from '../../ground/platform/webrtc';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {LiveApplication} from './LiveApplication.ts';
import {LiveMessageManager} from './LiveMessageManager.ts';
import {LiveRoomPlayVm} from './LiveRoomPlayVm.ts';
import {LiveOrientation, LiveState} from './states.ts';

let shown: OverlayHandle | undefined;

/** The broadcast goes on in a small picture over whatever the viewer does next. */
export function floatPicture() {
  sinkPicture();
  shown = showOverlay(<FloatingPicture />, {place: 'fill', modal: false});
}

/** The picture is seen elsewhere, or nowhere any more. */
export function sinkPicture() {
  shown?.close();
  shown = undefined;
}

const [SHORT, LONG] = [104, 184];
const MARGIN = 12;
/** So far a finger moves before it means to carry. */
const SLIP = 6;
/** So long it says that it is over. */
const FAREWELL = 4000;

const FloatingPicture = observer(function FloatingPicture() {
  const window = useWindowDimensions();
  const {room, lostUntil} = LiveMessageManager;
  const {stream, link} = LiveApplication;
  const isAcross = room?.orientation === LiveOrientation.HORIZONTAL;
  const [width, height] = isAcross ? [LONG, SHORT] : [SHORT, LONG];
  const [place, setPlace] = useState({left: window.width - width - MARGIN, top: window.height - height - 140});
  const start = useRef(place);
  const isOver = room?.state !== LiveState.STARTED;
  useEffect(() => {
    LiveRoomPlayVm.follow();
    if (!isOver) return;
    const timer = setTimeout(() => {
      sinkPicture();
      void LiveRoomPlayVm.stop();
    }, FAREWELL);
    return () => clearTimeout(timer);
  }, [isOver]);

  const within = (value: number, most: number) => Math.min(Math.max(value, MARGIN), most - MARGIN);
  const [fingers] = useState(() => ({
    current: PanResponder.create({
      onMoveShouldSetPanResponder: (_, {dx, dy}) => Math.hypot(dx, dy) > SLIP,
      onMoveShouldSetPanResponderCapture: (_, {dx, dy}) => Math.hypot(dx, dy) > SLIP,
      onPanResponderMove: (_, {dx, dy}) => setPlace({left: start.current.left + dx, top: start.current.top + dy}),
      onPanResponderRelease: () => setPlace(now => (start.current = now)),
    }),
  }));
  const left = within(place.left, window.width - width + MARGIN);
  const top = within(place.top, window.height - height + MARGIN);
  const words = isOver
    ? '直播已结束'
    : lostUntil || link === 'broken'
      ? '正在重新连接'
      : room?.isCameraOff
        ? '摄像头已关闭'
        : undefined;
  const back = () => {
    const roomId = LiveMessageManager.liverRoomId;
    void gotoCheck('liveRoomPlay', undefined, {roomId});
  };
  return (
    <View {...fingers.current.panHandlers} style={[styles.picture, {left, top, width, height}]}>
      {stream && !words && <StreamView stream={stream} />}
      {words !== undefined && <AdaptorText style={styles.words}>{words}</AdaptorText>}
      <Press aria-label="回到直播间" style={StyleSheet.absoluteFill} onPress={back} />
      <Press
        aria-label="关闭小窗"
        style={styles.close}
        onPress={() => {
          sinkPicture();
          void LiveRoomPlayVm.stop();
        }}
      >
        <View style={styles.sign}>
          <Sign icon={X} size={16} color={colours.onVeil} weight={2.2} />
        </View>
      </Press>
    </View>
  );
});

const styles = StyleSheet.create({
  picture: {
    position: 'absolute',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: colours.stage,
    boxShadow: `0 2px 14px ${colours.shadow}`,
    overflow: 'hidden',
  },
  words: {padding: 8, fontSize: type.side, lineHeight: 18, color: colours.onVeil, textAlign: 'center'},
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
