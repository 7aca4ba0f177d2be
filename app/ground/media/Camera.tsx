import CameraOff from 'lucide-react-native/icons/camera-off';
import Switch from 'lucide-react-native/icons/switch-camera';
import X from 'lucide-react-native/icons/x';
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {Image, StyleSheet, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {AdaptorText} from '../kit/AdaptorText.tsx';
import {Button} from '../kit/Button.tsx';
import {Buttons} from '../kit/Buttons.tsx';
import {showOverlay, useOverlay} from '../kit/overlay.tsx';
import {Press} from '../kit/Press.tsx';
import {Sign} from '../kit/Sign.tsx';
import {LiveCamera} from '../platform/liveCamera';
import type {PickedMedia} from '../platform/picker';
import {colours, type} from '../skins/look.ts';
import {CameraControl, LONGEST, type Takes} from './CameraControl.ts';
import {VideoPlayer} from './VideoPlayer.tsx';

const HINTS: Record<Takes, string> = {photo: '按一下拍照', video: '按住录像', any: '按一下拍照，按住录像'};

/** Opens the camera over the app. Answers what was taken and kept, if anything. */
export const openCamera = (takes: Takes) =>
  new Promise<PickedMedia | undefined>(resolve => {
    let kept: PickedMedia | undefined;
    showOverlay(<Camera takes={takes} onKeep={taken => (kept = taken)} />, {
      place: 'fill',
      dismissible: 'byKey',
      onClose: () => resolve(kept),
    });
  });

type Props = {takes: Takes; onKeep(taken: PickedMedia): void};

const Camera = observer(function Camera({takes, onKeep}: Props) {
  const overlay = useOverlay();
  const [control] = useState(() => new CameraControl(takes));
  const [facing, face] = useState<'front' | 'back'>('back');
  const [isMissing, miss] = useState(false);
  const {top, bottom} = useSafeAreaInsets();
  useEffect(() => control.clean, [control]);
  const {taken} = control;
  const keep = () => {
    onKeep(taken!);
    overlay.close();
  };
  const turn = () => {
    control.setReady(false);
    face(facing === 'back' ? 'front' : 'back');
  };
  return (
    <View style={styles.screen}>
      {isMissing ? (
        <View style={styles.missing}>
          <Sign icon={CameraOff} size={36} color={colours.onStrong} />
          <AdaptorText style={styles.word}>{'没有打开摄像头。\n请允许使用摄像头，或从相册选择。'}</AdaptorText>
        </View>
      ) : (
        <LiveCamera
          ref={camera => void (control.camera = camera)}
          facing={facing}
          onReady={() => control.setReady(true)}
          onFail={() => miss(true)}
        />
      )}
      {taken && <Taken media={taken} />}
      <View style={[styles.head, {top}]}>
        <Press aria-label="关闭相机" style={styles.corner} onPress={() => overlay.close()}>
          <Sign icon={X} size={24} color={colours.onStrong} />
        </Press>
        {!taken && !isMissing && (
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
            <Button onPress={keep}>{taken.mime.startsWith('video') ? '使用视频' : '使用照片'}</Button>
          </Buttons>
        ) : (
          !isMissing && <Shutter control={control} />
        )}
      </View>
    </View>
  );
});

const Taken = ({media: {path, mime}}: {media: PickedMedia}) => (
  <View style={styles.taken}>
    {mime.startsWith('video') ? (
      <VideoPlayer source={{uri: path}} autoplay disableFullscreen style={styles.fill} />
    ) : (
      <Image source={{uri: path}} resizeMode="contain" style={styles.fill} />
    )}
  </View>
);

const Shutter = observer(function Shutter({control}: {control: CameraControl}) {
  const {isRecording, isReady, seconds, takes} = control;
  return (
    <View style={styles.shutter}>
      <AdaptorText style={styles.word}>
        {isRecording ? `${Math.floor(seconds)} / ${LONGEST} 秒` : isReady ? HINTS[takes] : '正在打开相机…'}
      </AdaptorText>
      <View style={[styles.track, !isRecording && styles.unseen]}>
        <View style={[styles.bar, {width: `${Math.min(100, (seconds / LONGEST) * 100)}%`}]} />
      </View>
      <Press
        aria-label="快门"
        activeOpacity={0.9}
        style={styles.ring}
        onPress={control.take}
        onLongPress={control.record}
        onPressOut={control.stop}
      >
        <View style={[styles.disc, isRecording && styles.recording]} />
      </Press>
    </View>
  );
});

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
  track: {width: 160, height: 4, borderRadius: 2, backgroundColor: colours.soft, overflow: 'hidden'},
  unseen: {opacity: 0},
  bar: {height: '100%', backgroundColor: colours.red},
  ring: {
    width: 76,
    height: 76,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 38,
    borderWidth: 4,
    borderColor: colours.onStrong,
  },
  disc: {width: 58, height: 58, borderRadius: 29, backgroundColor: colours.onStrong},
  recording: {backgroundColor: colours.red},
});
