/*
 * Draws a small picture that can be dragged about the window and still be pressed. A pan responder
 * adds up the finger's travel across drags, the component adds that to the starting place, and the
 * sum is held inside the window on each render.
 */
import {type ReactNode, useState} from 'react';
import {PanResponder, StyleSheet, useWindowDimensions, View} from 'react-native';
import {Press} from '../../ground/kit/Press.tsx';
import {colours} from '../../ground/skins/look.ts';

type Props = {
  width: number;
  height: number;
  /** Its place until somebody moves it. */
  from: {left: number; top: number};
  /** What a press does. */
  label: string;
  onPress(): void;
  /** A control of its own over the picture. */
  corner?: ReactNode;
  children: ReactNode;
};

const MARGIN = 12;
/** So far a finger moves before it means to carry. */
const SLIP = 6;

/**
 * Each gesture reports its travel from its own start, so the place where the last one ended is
 * kept in before and added. Drags of 30 and then 20 to the right thus give 50. Both release and
 * termination store it.
 */
function follow(move: (to: {x: number; y: number}) => void) {
  let before = {x: 0, y: 0};
  let now = before;
  // A travel of 3 and 4 is 5 and remains a press; 4 and 5 is about 6.4 and becomes a drag, taken
  // from the Press in the capture phase.
  const isCarrying = (_: unknown, {dx, dy}: {dx: number; dy: number}) => Math.hypot(dx, dy) > SLIP;
  const end = () => void (before = now);
  return PanResponder.create({
    onMoveShouldSetPanResponder: isCarrying,
    onMoveShouldSetPanResponderCapture: isCarrying,
    onPanResponderMove(_, {dx, dy}) {
      now = {x: before.x + dx, y: before.y + dy};
      move(now);
    },
    onPanResponderRelease: end,
    onPanResponderTerminate: end,
  });
}

/** A small picture that a finger carries elsewhere. */
export function Carried({width, height, from, label, onPress, corner, children}: Props) {
  const window = useWindowDimensions();
  const [moved, setMoved] = useState({x: 0, y: 0});
  // Created once, because the closure holds the travel so far; a new responder would start again
  // from 0.
  const [{panHandlers}] = useState(() => follow(setMoved));
  // In a window 390 wide, a picture of 104 stays between 12 and 274. If the window is too small
  // for it, the margin wins.
  const within = (value: number, most: number) => Math.min(Math.max(value, MARGIN), Math.max(MARGIN, most - MARGIN));
  const left = within(from.left + moved.x, window.width - width);
  const top = within(from.top + moved.y, window.height - height);
  return (
    <View {...panHandlers} style={[styles.picture, {left, top, width, height}]}>
      <View pointerEvents="none" style={StyleSheet.absoluteFill}>
        {children}
      </View>
      <Press aria-label={label} style={StyleSheet.absoluteFill} onPress={onPress} />
      {corner}
    </View>
  );
}

const styles = StyleSheet.create({
  picture: {
    position: 'absolute',
    borderRadius: 12,
    backgroundColor: colours.stage,
    boxShadow: `0 2px 14px ${colours.shadow}`,
    overflow: 'hidden',
  },
});
