/*
 * Puts a picture behind a fixed frame on a sheet and cuts out what the frame shows. `cropped`
 * makes one `Crop` and shares it with `CropSheet`: buttons and fingers change that object, and the
 * sheet places the picture by its size and offset. 使用 closes the sheet with `use`, which passes
 * `crop.part` and the wanted shape to `cutOut`. The promise settles with that result, or with
 * undefined if the sheet went away unused.
 */
import ZoomIn from 'lucide-react-native/icons/zoom-in';
import ZoomOut from 'lucide-react-native/icons/zoom-out';
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {Image, PanResponder, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../kit/AdaptorText.tsx';
import {useOverlay} from '../kit/overlay.tsx';
import {Press} from '../kit/Press.tsx';
import {Sheet, showSheet} from '../kit/Sheet.tsx';
import {Sign} from '../kit/Sign.tsx';
import {draggable} from '../kit/webStyle.ts';
import {cutOut, type PickedMedia} from '../platform/picker';
import {colours, type} from '../skins/look.ts';
import {Crop} from './Crop.ts';
import {spreadOf, touchesOf} from './spread.ts';

type Size = {width: number; height: number};

const FRAME = 280;
const STEP = 1.4;

/** Lets the user choose the part of a picture that stays, where the system doesn't. Nothing when they have changed their mind. */
export const cropped = (picture: PickedMedia, shape: Size) =>
  new Promise<PickedMedia | undefined>((resolve, reject) => {
    // The width is fixed and the height follows the wanted shape: 400 by 300 gives 280 by 210, a
    // square gives 280 by 280.
    const frame = {width: FRAME, height: (FRAME * shape.height) / shape.width};
    const crop = new Crop({width: picture.width!, height: picture.height!}, frame);
    let isChosen = false;
    const use = () => {
      isChosen = true;
      // `pickFrom` comes this way when there is a `cutOut`, hence the `!`. A cut that fails
      // rejects the promise.
      cutOut!(picture, crop.part, shape).then(resolve, reject);
    };
    const sheet = <CropSheet address={picture.path} crop={crop} frame={frame} onUse={use} />;
    // The timeout leaves `use` a turn to set `isChosen`. Without it undefined could settle the
    // promise first, and the cut picture that comes later would be ignored.
    void showSheet(sheet).closed.then(() => setTimeout(() => isChosen || resolve(undefined)));
  });

type Props = {address: string; crop: Crop; frame: Size; onUse(): void};

const CropSheet = observer(function CropSheet({address, crop, frame, onUse}: Props) {
  const overlay = useOverlay();
  // Made once for the life of the sheet: a new responder after a redraw would have lost where the
  // gesture began.
  const [responder] = useState(() => followFingers(crop));
  const {width, height} = crop.size;
  // `x` and `y` count from the centred position. A picture 420 wide in a frame of 280 has left -70
  // when `x` is 0, and -50 when it is 20.
  const place = {left: (frame.width - width) / 2 + crop.x, top: (frame.height - height) / 2 + crop.y};
  const zoom = (icon: typeof ZoomIn, label: string, by: number) => (
    <Press aria-label={label} style={styles.zoom} onPress={() => crop.enlargeTo(crop.zoom * by)}>
      <Sign icon={icon} size={22} color={colours.soft} />
    </Press>
  );
  return (
    <Sheet title="调整图片" action="使用" onAction={() => overlay.close(onUse)}>
      <View {...responder.panHandlers} style={[styles.frame, frame]}>
        <Image source={{uri: address}} style={[styles.picture, {width, height}, place]} />
        {/* People's pictures are shown round. */}
        {frame.width === frame.height && <View style={[styles.circle, {borderRadius: frame.width / 2}]} />}
      </View>
      <View style={styles.foot}>
        {zoom(ZoomOut, '缩小', 1 / STEP)}
        <AdaptorText style={styles.hint}>拖动图片，选出要显示的部分</AdaptorText>
        {zoom(ZoomIn, '放大', STEP)}
      </View>
    </Sheet>
  );
});

/** One finger moves the picture, two enlarge it. */
function followFingers(crop: Crop) {
  let from = {x: 0, y: 0, zoom: 1, spread: 0};
  const start = () => (from = {x: crop.x, y: crop.y, zoom: crop.zoom, spread: 0});
  return PanResponder.create({
    onStartShouldSetPanResponder: () => true,
    onMoveShouldSetPanResponder: () => true,
    onPanResponderTerminationRequest: () => false,
    onPanResponderGrant: start,
    onPanResponderMove(event, {dx, dy}) {
      if (touchesOf(event).length > 1) {
        // Taken at the first move with two fingers, then kept: 100 apart at first and 150 now make
        // 1.5 times the starting zoom. While it is set, one finger that stays behind doesn't move
        // the picture, since `dx` and `dy` count from the first touch and would make it jump.
        from.spread ||= spreadOf(event);
        crop.enlargeTo((from.zoom * spreadOf(event)) / from.spread);
      } else if (!from.spread) crop.moveTo(from.x + dx, from.y + dy);
    },
  });
}

const styles = StyleSheet.create({
  frame: {
    alignSelf: 'center',
    overflow: 'hidden',
    borderRadius: 12,
    backgroundColor: colours.ground,
    ...draggable,
  },
  picture: {position: 'absolute', pointerEvents: 'none'},
  circle: {...StyleSheet.absoluteFill, borderWidth: 2, borderColor: colours.card, pointerEvents: 'none'},
  foot: {flexDirection: 'row', alignItems: 'center', justifyContent: 'center'},
  zoom: {alignItems: 'center'},
  hint: {fontSize: type.side, color: colours.soft},
});
