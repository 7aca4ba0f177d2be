/*
 * Draws a picture button and, while an anchor is held, a menu beside it above the rest of the
 * screen. A press measures the button in the window and stores the result as the anchor; that
 * state alone opens the menu, and clearing it closes it. The menu then measures its own layer, and
 * only with both measurements can `placeMenu` say where the box goes. A parent can take the same
 * path through the ref.
 */
import {type ReactNode, type Ref, useImperativeHandle, useRef, useState} from 'react';
import {
  type HostInstance,
  ScrollView,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import {AdaptorText} from '../AdaptorText.tsx';
import {FrequencyControlButton} from '../press/FrequencyControlButton.tsx';
import {Overlaid} from '../overlay.tsx';
import {type PictureSource, type PictureStyle, PictureView} from '../PictureView.tsx';
import {Press} from '../Press.tsx';
import {type Anchor, type MenuSize, placeMenu} from './placeMenu.ts';

type MenuRow = {
  /**
   * Must differ from row to row, since React tells the rows apart by it.
   */
  key: string;
  text: string;
  /** Drawn at the left of the text. */
  picture?: ReactNode;
  /** True keeps the menu open. */
  run(): unknown;
};

/**
 * The first opens or closes as it is told; the second turns the present state round.
 */
export type MenuRef = {setModalVisible(visible: boolean): void; displayDownList(): void};

type Props = {
  ref?: Ref<MenuRef>;
  rows: readonly MenuRow[];
  label: string;
  buttonImg: PictureSource;
  buttonStyle?: StyleProp<ViewStyle>;
  imageStyle?: StyleProp<PictureStyle>;
  size?: MenuSize;
  listStyle?: StyleProp<ViewStyle>;
  /** Takes the place of the pointer's own position. */
  pointerStyle?: StyleProp<ViewStyle>;
  /**
   * Falls back to the background colour of the list, so that both look like one piece.
   */
  pointerColor?: string;
  /** Of every row but the first. */
  borderStyle?: StyleProp<ViewStyle>;
  textViewStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  /** Called whenever the menu is asked to open or to close. */
  onToggle?(visible: boolean): void;
};

/** A small picture that opens a list of choices beside itself. */
export function MenuButton({ref, rows, label, buttonImg, buttonStyle, imageStyle, onToggle, ...menu}: Props) {
  const button = useRef<HostInstance>(null);
  // Where the button stood when the menu was asked to open. Undefined means closed.
  const [anchor, setAnchor] = useState<Anchor>();

  const setModalVisible = (visible: boolean) => {
    // Comes before the measuring, so the caller hears true before the menu can be seen.
    onToggle?.(visible);
    if (!visible) return setAnchor(undefined);
    // The answer comes through a callback, so the menu opens only after this function has
    // returned.
    button.current?.measureInWindow((pageX, pageY, buttonWidth, buttonHeight) =>
      setAnchor({pageX, pageY, buttonWidth, buttonHeight}),
    );
  };
  // Without a dependency list the handle is made anew after each render. `displayDownList` needs
  // that: with an old `anchor` it would open a menu that should close.
  useImperativeHandle(ref, () => ({setModalVisible, displayDownList: () => setModalVisible(!anchor)}));

  // The button is measured through this outer view. `collapsable={false}` keeps Android from
  // leaving it out as mere layout, which would leave nothing to measure.
  return (
    <View ref={button} collapsable={false}>
      <Press
        aria-label={label}
        aria-expanded={!!anchor}
        reach={10}
        style={[styles.button, buttonStyle]}
        onPress={() => setModalVisible(true)}
      >
        <PictureView source={buttonImg} style={[styles.image, imageStyle]} />
      </Press>
      {anchor && (
        <Overlaid place="fill" dim="rgba(0, 0, 0, 0.6)" onDismiss={() => setModalVisible(false)}>
          <Menu {...menu} anchor={anchor} rows={rows} close={() => setModalVisible(false)} />
        </Overlaid>
      )}
    </View>
  );
}

type MenuProps = Pick<
  Props,
  'rows' | 'size' | 'listStyle' | 'pointerStyle' | 'borderStyle' | 'textViewStyle' | 'textStyle'
> & {
  pointerColor?: string;
  /**
   * In window coordinates, not in those of the layer.
   */
  anchor: Anchor;
  close(): void;
};

function Menu({
  anchor,
  rows,
  close,
  size,
  listStyle,
  pointerStyle,
  pointerColor = '#f5f2f5',
  borderStyle,
  ...texts
}: MenuProps) {
  const layer = useRef<HostInstance>(null);
  // Unknown until the layer has been laid out; up to then no box is drawn, so the menu never shows
  // in a wrong place first.
  const [origin, setOrigin] = useState<{x: number; y: number; height: number}>();
  // The layer need not begin where the window does: on a desk the app stands in a column.
  const findOrigin = () => layer.current?.measureInWindow((x, y, _width, height) => setOrigin({x, y, height}));
  // Moves the button from window to layer coordinates: in a layer that begins at x 400, a button
  // at 650 stands at 250.
  const place =
    origin &&
    placeMenu(
      {...anchor, pageX: anchor.pageX - origin.x, pageY: anchor.pageY - origin.y},
      origin.height,
      rows.length,
      size,
    );
  // With `box-none` the empty part of the layer takes no touches itself, while the box in it still
  // does. The pointer comes first in the box, so `column-reverse` puts it under the list when the
  // menu opens upwards.
  return (
    <View ref={layer} style={styles.layer} pointerEvents="box-none" onLayout={findOrigin}>
      {place && (
        <View style={[styles.box, place.box, {flexDirection: place.up ? 'column-reverse' : 'column'}]}>
          <View
            style={[
              styles.pointer,
              {backgroundColor: pointerColor, alignSelf: place.atLeft ? 'flex-start' : 'flex-end'},
              place.up ? styles.below : styles.above,
              pointerStyle,
            ]}
          />
          <ScrollView role="menu" style={[styles.list, listStyle]} bounces={false}>
            {rows.map(({key, text, picture, run}, index) => (
              <FrequencyControlButton
                key={key}
                role="menuitem"
                style={[
                  styles.row,
                  !picture && styles.centred,
                  index > 0 ? [styles.border, borderStyle] : styles.first,
                ]}
                onPress={() => {
                  // Only true itself keeps the menu open. An async action returns a promise, so
                  // the menu closes without waiting for it.
                  if (run() !== true) close();
                }}
              >
                {picture}
                <View style={texts.textViewStyle}>
                  <AdaptorText numberOfLines={1} style={[styles.text, texts.textStyle]}>
                    {text}
                  </AdaptorText>
                </View>
              </FrequencyControlButton>
            ))}
          </ScrollView>
        </View>
      )}
    </View>
  );
}

/**
 * Along the column the pointer takes up 2 + 14 - 9 = 7, half its size; the list is drawn later and
 * covers the rest. The first row's transparent border leaves its content as much height as the
 * other rows have.
 */
const styles = StyleSheet.create({
  button: {width: 25, height: 25, alignItems: 'center'},
  image: {width: 25, height: 25},
  layer: {flex: 1},
  box: {position: 'absolute'},
  // Half of it shows beyond the list.
  pointer: {width: 14, height: 14, marginHorizontal: 6, transform: [{rotate: '45deg'}]},
  above: {marginTop: 2, marginBottom: -9},
  below: {marginBottom: 2, marginTop: -9},
  list: {flexGrow: 0, borderRadius: 5, backgroundColor: '#f5f2f5'},
  row: {height: 40, minHeight: 40, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-start'},
  centred: {justifyContent: 'center'},
  first: {borderTopWidth: 1, borderTopColor: 'transparent'},
  border: {borderTopWidth: 1, borderTopColor: '#fff'},
  text: {fontSize: 14, color: '#333333'},
});
