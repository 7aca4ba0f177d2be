import {LinearGradient} from 'expo-linear-gradient';
import {type ComponentRef, memo, useEffect, useEffectEvent, useLayoutEffect, useRef, useState} from 'react';
import {Animated, type GestureResponderEvent, Platform, StyleSheet, type TextStyle, View} from 'react-native';
import {readable} from '../../shell/I18n.ts';
import {colours, type} from '../../skins/look.ts';
import {AdaptorText} from '../AdaptorText.tsx';
import {draggable, noOutline, webStyle} from '../webStyle.ts';
import {type Columns, pick, type WheelColumn} from './linked.ts';
import {Spin} from './Spin.ts';

const ROW = 40;
const SHOWN = 5;
/** Rows drawn to either side of the middle; the window follows in steps so that a turning column is seldom redrawn. */
const DRAWN = 11;
const STEP = 5;

/**
 * Columns that turn side by side. `columns` gives the columns for what is picked, so that one can follow from another; `picked`
 * holds the row of each. `onPick` reports as soon as a column is let go, with every row valid for the new columns.
 */
export function Wheel({
  columns,
  picked,
  onPick,
  ground = colours.card,
}: {
  columns: Columns;
  picked: readonly number[];
  onPick(picked: number[], column: number): void;
  /** Six-digit colour of what the wheel stands on; its rows fade into it. */
  ground?: string;
}) {
  // Two columns may be let go before the parent has drawn the first choice.
  const latest = useRef(picked);
  useLayoutEffect(() => void (latest.current = picked));
  const choose = (column: number) => (row: number) => {
    if (latest.current[column] === row) return;
    const next = pick(columns, latest.current, column, row);
    latest.current = next;
    onPick(next, column);
  };
  return (
    <View style={styles.wheel}>
      <View style={styles.band} />
      {columns(picked).map((column, index) => (
        <Turning key={index} column={column} picked={picked[index]} onPick={choose(index)} />
      ))}
      <LinearGradient pointerEvents="none" colors={[ground, `${ground}00`]} style={[styles.fade, {top: 0}]} />
      <LinearGradient pointerEvents="none" colors={[`${ground}00`, ground]} style={[styles.fade, {bottom: 0}]} />
    </View>
  );
}

function Turning({column, picked, onPick}: {column: WheelColumn; picked: number; onPick(row: number): void}) {
  const {rows, label, share = 1} = column;
  const [spin] = useState(() => new Spin(picked, rows.length));
  const [middle, setMiddle] = useState(picked);
  const [focused, setFocused] = useState(false);
  const touch = useRef({y: 0, row: 0, moved: false, caught: false});

  useEffect(() => {
    const id = spin.position.addListener(({value}) =>
      setMiddle(now => (Math.abs(value - now) < STEP ? now : Math.round(value))),
    );
    return () => spin.position.removeListener(id);
  }, [spin]);

  // A row that was picked for the column, by its neighbour or by the page, is turned to; one that only has a new place in the
  // list stays where it is seen.
  const seen = useRef(rows);
  useLayoutEffect(() => {
    spin.resize(rows.length);
    if (spin.target !== picked) {
      if (seen.current[spin.target] === rows[picked]) spin.renumber(picked);
      else spin.turnTo(picked);
    }
    seen.current = rows;
  }, [spin, picked, rows]);

  const turnBy = (count: number) => onPick(spin.turnTo(spin.target + count));
  const wheel = useMouseWheel(spin, turnBy, onPick);

  const grab = ({nativeEvent: {pageY, locationY, timestamp}}: GestureResponderEvent) => {
    const row = Math.floor(locationY / ROW) - (SHOWN - 1) / 2;
    touch.current = {y: pageY, row, moved: false, caught: spin.grab(timestamp)};
  };
  const drag = ({nativeEvent: {pageY, timestamp}}: GestureResponderEvent) => {
    const way = touch.current.y - pageY;
    touch.current.moved ||= Math.abs(way) > 4;
    if (touch.current.moved) spin.drag(way / ROW, timestamp);
  };
  const release = ({nativeEvent: {timestamp}}: GestureResponderEvent) => {
    const {moved, caught, row} = touch.current;
    // A tap picks the row under the finger, unless it was there to stop the column.
    if (moved || caught) onPick(spin.release(timestamp));
    else turnBy(row);
  };

  const from = Math.max(0, middle - DRAWN);
  const drawn = rows.slice(from, middle + DRAWN + 1);
  const turn = {transform: [{translateY: Animated.multiply(spin.position, -ROW)}]};
  const strip = (style: TextStyle) => (
    <Animated.View style={turn}>
      {drawn.map((text, index) => (
        <Line key={from + index} text={text} at={from + index} style={style} />
      ))}
    </Animated.View>
  );

  return (
    <View
      ref={wheel}
      style={[styles.column, {flex: share}]}
      accessible
      role="slider"
      tabIndex={0}
      aria-label={label}
      aria-valuemin={0}
      aria-valuemax={rows.length - 1}
      aria-valuenow={picked}
      aria-valuetext={rows[picked]}
      accessibilityActions={[{name: 'increment'}, {name: 'decrement'}]}
      onAccessibilityAction={({nativeEvent}) => turnBy(nativeEvent.actionName === 'increment' ? 1 : -1)}
      onStartShouldSetResponder={() => true}
      onResponderTerminationRequest={() => false}
      onResponderGrant={grab}
      onResponderMove={drag}
      onResponderRelease={release}
      onResponderTerminate={release}
      {...keyboard(turnBy, setFocused)}
    >
      <View pointerEvents="none" aria-hidden style={styles.rest}>
        {strip(styles.soft)}
      </View>
      {/* The rows once more, in ink, seen only through the band: the text changes its weight while it passes the edge. */}
      <View pointerEvents="none" aria-hidden style={[styles.lens, focused && {backgroundColor: colours.accentSoft}]}>
        {strip(styles.picked)}
      </View>
    </View>
  );
}

/** More signs have no room in half of a narrow screen at the largest letters. */
const LONG = 12;

/** Memoised: most rows stay the same while the window of drawn rows moves on. */
const Line = memo(function Line({text, at, style}: {text: string; at: number; style: TextStyle}) {
  return (
    <View style={[styles.row, {top: at * ROW}]}>
      <AdaptorText numberOfLines={1} style={[styles.text, style, readable(text).length > LONG && styles.long]}>
        {text}
      </AdaptorText>
    </View>
  );
});

const KEYS: Record<string, number> = {
  ArrowUp: -1,
  ArrowDown: 1,
  PageUp: -SHOWN,
  PageDown: SHOWN,
  Home: -Infinity,
  End: Infinity,
};

const keyboard = (turnBy: (count: number) => void, setFocused: (focused: boolean) => void): object => ({
  onFocus: (event: React.FocusEvent) => setFocused(event.currentTarget.matches?.(':focus-visible')),
  onBlur: () => setFocused(false),
  onKeyDown(event: React.KeyboardEvent) {
    if (!(event.key in KEYS)) return;
    event.preventDefault();
    turnBy(KEYS[event.key]);
  },
});

/** A notch of a mouse wheel turns one row; a touchpad moves the column freely and lets go when it falls silent. */
function useMouseWheel(spin: Spin, turnBy: (count: number) => void, onPick: (row: number) => void) {
  const view = useRef<ComponentRef<typeof View>>(null);
  const notch = useEffectEvent(turnBy);
  const letGo = useEffectEvent(() => onPick(spin.release()));
  useEffect(() => {
    if (Platform.OS !== 'web') return;
    const element = view.current as unknown as HTMLElement;
    let silence: ReturnType<typeof setTimeout> | undefined;
    let way = 0;
    const roll = (event: WheelEvent) => {
      event.preventDefault();
      if (!silence && Math.abs(event.deltaY) >= ROW) return notch(Math.sign(event.deltaY));
      if (!silence) {
        spin.grab(event.timeStamp);
        way = 0;
      }
      clearTimeout(silence);
      way += event.deltaY / ROW;
      spin.drag(way, event.timeStamp);
      silence = setTimeout(() => {
        silence = undefined;
        letGo();
      }, 90);
    };
    // React listens passively and could not keep the page from scrolling along.
    element.addEventListener('wheel', roll, {passive: false});
    return () => {
      clearTimeout(silence);
      element.removeEventListener('wheel', roll);
    };
  }, [spin]);
  return view;
}

const styles = StyleSheet.create({
  wheel: {height: ROW * SHOWN, flexDirection: 'row', paddingHorizontal: 20, overflow: 'hidden'},
  band: {
    position: 'absolute',
    left: 12,
    right: 12,
    top: (ROW * (SHOWN - 1)) / 2,
    height: ROW,
    borderRadius: 8,
    backgroundColor: colours.ground,
  },
  column: {
    height: ROW * SHOWN,
    ...draggable,
    ...noOutline,
    ...webStyle({cursor: 'grab'}),
  },
  rest: {position: 'absolute', top: (ROW * (SHOWN - 1)) / 2, left: 0, right: 0, height: ROW},
  lens: {
    position: 'absolute',
    top: (ROW * (SHOWN - 1)) / 2,
    left: 0,
    right: 0,
    height: ROW,
    overflow: 'hidden',
    backgroundColor: colours.ground,
  },
  /** Reached by keyboard. */
  row: {position: 'absolute', left: 0, right: 0, height: ROW, alignItems: 'center', justifyContent: 'center'},
  text: {fontSize: type.bar},
  long: {fontSize: type.side},
  soft: {color: colours.soft},
  picked: {color: colours.ink, fontWeight: '600'},
  fade: {position: 'absolute', left: 0, right: 0, height: (ROW * (SHOWN - 1)) / 2},
});
