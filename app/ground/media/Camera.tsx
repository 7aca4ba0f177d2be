/*
 * Lays a camera over the app and answers a promise with the photo or video that the user keeps.
 * CameraControl holds what is going on; the views here read it and hand presses and pinches to it.
 * The shutter leads to `control.taken`, which puts a preview with its two buttons in the shutter's
 * place. Keeping it stores the result first and closes the overlay then, and closing settles the
 * promise.
 */
import CameraOff from 'lucide-react-native/icons/camera-off';
import Switch from 'lucide-react-native/icons/switch-camera';
import X from 'lucide-react-native/icons/x';
import {observer} from 'mobx-react-lite';
import {type ReactNode, useEffect, useRef, useState} from 'react';
import {Animated, type GestureResponderEvent, Image, StyleSheet, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import Svg, {Circle} from 'react-native-svg';
import {AdaptorText} from '../kit/AdaptorText.tsx';
import {Button} from '../kit/Button.tsx';
import {Buttons} from '../kit/Buttons.tsx';
import {move} from '../kit/move.ts';
import {showOverlay, useOverlay} from '../kit/overlay.tsx';
import {Press} from '../kit/Press.tsx';
import {Sign} from '../kit/Sign.tsx';
import {LiveCamera} from '../platform/liveCamera';
import {type PickedMedia, pickMedia} from '../platform/picker';
import {colours, type} from '../skins/look.ts';
import {CameraControl, LONGEST, type Takes} from './CameraControl.ts';
import {spreadOf, touchesOf} from './spread.ts';
import {VideoPlayer} from './VideoPlayer.tsx';

const HINTS: Record<Takes, string> = {photo: '按一下拍照', video: '按住录像', any: '按一下拍照，按住录像'};

/**
 * Opens the app's own camera, since phones may end an app that is left for theirs. Answers what was taken and kept, if anything.
 */
export const openCamera = (takes: Takes) =>
  new Promise<PickedMedia | undefined>(resolve => {
    // Stays undefined when the camera is closed without keeping anything, and that is the answer
    // then.
    let kept: PickedMedia | undefined;
    showOverlay(<Camera takes={takes} onKeep={taken => (kept = taken)} />, {
      place: 'fill',
      dismissible: 'byKey',
      onClose: () => resolve(kept),
    });
  });

/** The area that takes presses, with the ring in it. */
const SHUTTER = 100;
/**
 * Width of the ring's stroke. Half of it lies outside the radius, so it is taken off below to keep
 * the ring within the shutter's area.
 */
const LINE = 5;
/** How much larger the shutter is while it records. */
const GROWN = 1.3;

type Props = {takes: Takes; onKeep(taken: PickedMedia): void};

const Camera = observer(function Camera({takes, onKeep}: Props) {
  const overlay = useOverlay();
  // Made once for as long as the camera is open, so a later change of `takes` would not reach it.
  const [control] = useState(() => new CameraControl(takes));
  const [facing, face] = useState<'front' | 'back'>('back');
  // Isn't taken back once set: from then on the album is the way to a picture.
  const [isMissing, miss] = useState(false);
  const [hasOther, setOther] = useState(false);
  const {top, bottom} = useSafeAreaInsets();
  // The effect does nothing but hand over its cleanup, which stops the clock of a running video
  // when the camera goes. `clean` is bound to its control and can be passed on like this.
  useEffect(() => control.clean, [control]);
  const {taken} = control;
  const keep = (media: PickedMedia) => {
    // Before closing, since `onClose` answers with what has been stored by then.
    onKeep(media);
    overlay.close();
  };
  const pick = async () => {
    const [media] = await pickMedia({source: 'album', kind: takes});
    // Without a choice from the album the camera stays as it is.
    if (media) keep(media);
  };
  const turn = () => {
    // Until the other camera reports that it is ready, a press on the shutter must not reach it:
    // `take` and `record` both turn back while this is false.
    control.setReady(false);
    face(facing === 'back' ? 'front' : 'back');
  };
  return (
    <View style={styles.screen}>
      {isMissing ? (
        <View style={styles.missing}>
          <Sign icon={CameraOff} size={36} color={colours.onStrong} />
          <AdaptorText style={styles.word}>{'没有打开摄像头。\n请允许使用摄像头，或从相册选择。'}</AdaptorText>
          <Button kind="soft" onPress={pick}>
            从相册选择
          </Button>
        </View>
      ) : (
        <Pinching control={control}>
          <LiveCamera
            ref={camera => void (control.camera = camera)}
            facing={facing}
            zoom={control.zoom}
            onZoom={control.setZoom}
            onReady={isOneOfMore => {
              // Whether there is a second camera is known from here on, so the button for turning
              // doesn't show before.
              setOther(isOneOfMore);
              control.setReady(true);
            }}
            onFail={() => miss(true)}
          />
        </Pinching>
      )}
      {taken && <Taken media={taken} />}
      <View style={[styles.head, {top}]}>
        <Press aria-label="关闭相机" style={styles.corner} onPress={() => overlay.close()}>
          <Sign icon={X} size={24} color={colours.onStrong} />
        </Press>
        {!taken && !isMissing && hasOther && (
          <Press aria-label="换摄像头" disabled={control.isRecording} style={styles.corner} onPress={turn}>
            <Sign icon={Switch} size={24} color={colours.onStrong} />
          </Press>
        )}
      </View>
      <View style={[styles.foot, {paddingBottom: bottom + 24}]}>
        {taken ? (
          <Buttons>
            <Button kind="soft" onPress={control.discard}>
              重拍
            </Button>
            <Button onPress={() => keep(taken)}>{taken.mime.startsWith('video') ? '使用视频' : '使用照片'}</Button>
          </Buttons>
        ) : (
          !isMissing && <Shutter control={control} />
        )}
      </View>
    </View>
  );
});

/** Two fingers bring closer what the camera sees. Each time they begin anew, from the whole view. */
function Pinching({control, children}: {control: CameraControl; children: ReactNode}) {
  // The distance between the fingers when they came down. A move from 200 to 260 apart gives 60,
  // and so a zoom of 0.6. Nothing drawn depends on it, hence a ref.
  const start = useRef(0);
  // One finger is left to the views inside. Moves are checked again, since a finger may be lifted
  // during the gesture; the zoom then stays where it was.
  const isPinch = (event: GestureResponderEvent) => touchesOf(event).length === 2;
  return (
    <View
      style={styles.fill}
      onStartShouldSetResponderCapture={isPinch}
      onMoveShouldSetResponderCapture={isPinch}
      onResponderGrant={event => void (start.current = spreadOf(event))}
      onResponderMove={event => isPinch(event) && control.pinch(spreadOf(event) - start.current)}
    >
      {children}
    </View>
  );
}

/**
 * Covers the live camera, which goes on below, so that taking another one needs no new start.
 */
const Taken = ({media: {path, mime}}: {media: PickedMedia}) => (
  <View style={styles.taken}>
    {mime.startsWith('video') ? (
      <VideoPlayer source={{uri: path}} autoplay disableFullscreen style={styles.fill} />
    ) : (
      <Image source={{uri: path}} resizeMode="contain" style={styles.fill} />
    )}
  </View>
);

/**
 * Reads `ticks` here and not in Camera, so that the ten redraws a second of a running video stay
 * within the shutter. Letting go calls `stop` after a short press too; for a video that is still
 * being prepared, this is what keeps it from starting.
 */
const Shutter = observer(function Shutter({control}: {control: CameraControl}) {
  const {isRecording, isReady, ticks, takes} = control;
  // Kept across redraws: a new value at each tick would throw the disc back to its first size.
  const [size] = useState(() => new Animated.Value(1));
  // Follows `isRecording` alone, so ticks don't start the movement again.
  useEffect(() => void move(size, isRecording ? GROWN : 1, {duration: 400}), [isRecording, size]);
  return (
    <View style={styles.shutter}>
      <AdaptorText style={styles.word}>
        {isRecording ? `${Math.floor(ticks / 10)} / ${LONGEST} 秒` : isReady ? HINTS[takes] : '正在打开相机…'}
      </AdaptorText>
      <Press
        aria-label="快门"
        activeOpacity={0.9}
        style={styles.button}
        onPress={control.take}
        onLongPress={control.record}
        onPressOut={control.stop}
      >
        <Ring part={isRecording ? ticks / (LONGEST * 10) : undefined} />
        <Animated.View style={[styles.disc, isRecording && styles.recording, {transform: [{scale: size}]}]} />
      </Press>
    </View>
  );
});

/** Around the shutter: how much of the longest video is over. */
function Ring({part}: {part: number | undefined}) {
  // At rest the stroke reaches from 33.5 to 38.5, just outside the disc with its radius of 29.
  // While recording the disc grows to 29 * 1.3 = 37.7, so the ring moves out to 47.5, with its
  // inner edge at 45.
  const radius = part === undefined ? 36 : (SHUTTER - LINE) / 2;
  const circle = {cx: SHUTTER / 2, cy: SHUTTER / 2, r: radius, fill: 'none', strokeWidth: LINE};
  // The circumference, about 298 while recording. After 25 of 100 ticks the dash is a quarter of
  // it, about 75, and the gap is long enough to hide the rest. Circles begin at the right, so the
  // arc is turned back by 90 degrees to start at the top.
  const length = 2 * Math.PI * radius;
  return (
    <Svg width={SHUTTER} height={SHUTTER} style={styles.ring}>
      <Circle {...circle} stroke={part === undefined ? colours.onStrong : colours.soft} />
      {part !== undefined && (
        <Circle
          {...circle}
          stroke={colours.red}
          strokeDasharray={[length * part, length]}
          transform={`rotate(-90 ${SHUTTER / 2} ${SHUTTER / 2})`}
        />
      )}
    </Svg>
  );
}

/**
 * The ring is taken out of the layout so that the disc stays in the middle of the button, drawn
 * over it.
 */
const styles = StyleSheet.create({
  screen: {position: 'absolute', inset: 0, backgroundColor: colours.film},
  fill: {width: '100%', height: '100%'},
  /** Its own controls end above the buttons. */
  taken: {position: 'absolute', inset: 0, paddingBottom: 112, backgroundColor: colours.film},
  missing: {flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 32},
  word: {fontSize: type.text, lineHeight: 24, textAlign: 'center', color: colours.onStrong},
  head: {position: 'absolute', left: 0, right: 0, flexDirection: 'row', justifyContent: 'space-between'},
  corner: {width: 56, height: 56, alignItems: 'center', justifyContent: 'center'},
  foot: {position: 'absolute', left: 0, right: 0, bottom: 0, paddingHorizontal: 16},
  shutter: {alignItems: 'center', gap: 12},
  button: {width: SHUTTER, height: SHUTTER, alignItems: 'center', justifyContent: 'center'},
  ring: {position: 'absolute'},
  disc: {width: 58, height: 58, borderRadius: 29, backgroundColor: colours.onStrong},
  recording: {backgroundColor: colours.red},
});
