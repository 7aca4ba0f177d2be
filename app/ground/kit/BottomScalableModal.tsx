/*
 * Shows its children in a sheet whose height follows a finger on the handle at the top. `start`
 * notes where the finger and the height are, and `move` works out the new height from these and
 * sets it on the animated value, so a drag needs no render. The height stays where the finger
 * leaves it.
 */
import {type ReactNode, useRef, useState} from 'react';
import {Animated, type GestureResponderEvent, StyleSheet, View} from 'react-native';
import {colours} from '../skins/look.ts';
import {showSheet} from './Sheet.tsx';
import {draggable} from './webStyle.ts';

type ScalableProps = {
  initHeight?: number;
  /** Without one the sheet grows as far as the finger goes. */
  maxHeight?: number;
  children?: ReactNode;
};

/** A sheet whose height the user drags. */
export function BottomScalableModal({initHeight: least = 300, maxHeight, children}: ScalableProps) {
  // A maximum below the initial height is raised to it, so the two bounds can't cross.
  const most = maxHeight && Math.max(least, maxHeight);
  const [height] = useState(() => new Animated.Value(least));
  // `y` is where the finger went down and `from` the height it started with. `height` is the last
  // one worked out, which may lie beyond what is drawn.
  const drag = useRef({y: 0, from: least, height: least});

  const start = ({nativeEvent}: GestureResponderEvent) => {
    const {height: last} = drag.current;
    // Starts from the height that is drawn, not from where the last drag ended. With bounds of 300
    // and 500 and a last height of 620, `from` is 500, so the sheet shrinks at once and not only
    // after 120 points.
    drag.current = {y: nativeEvent.pageY, from: Math.min(Math.max(last, least), most ?? last), height: last};
  };
  const move = ({nativeEvent}: GestureResponderEvent) => {
    const {y, from} = drag.current;
    // `pageY` grows downwards, so a finger moving up makes the sheet taller: from 300, pressed at
    // 600 and now at 540, it is 360.
    drag.current.height = from - (nativeEvent.pageY - y);
    height.setValue(drag.current.height);
  };
  // The touch area lies over the top 35 points of the children, so a press there starts a drag and
  // doesn't reach them. It refuses to hand the touch on, or another responder could end the drag
  // halfway.
  return (
    <View role="dialog" style={styles.sheet}>
      {/* Only what is drawn keeps to the bounds: within one drag the finger has to come back to where it left them. */}
      <Animated.View style={{height, minHeight: least, maxHeight: most}}>{children}</Animated.View>
      <View
        style={styles.touch}
        onStartShouldSetResponder={() => true}
        onMoveShouldSetResponder={() => true}
        onResponderTerminationRequest={() => false}
        onResponderGrant={start}
        onResponderMove={move}
      >
        <View style={styles.handle} />
      </View>
    </View>
  );
}

BottomScalableModal.show = (props: ScalableProps) => showSheet(<BottomScalableModal {...props} />);

const styles = StyleSheet.create({
  sheet: {
    flexShrink: 1,
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    backgroundColor: colours.card,
    overflow: 'hidden',
  },
  touch: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    height: 35,
    alignItems: 'center',
    justifyContent: 'center',
    ...draggable,
  },
  handle: {width: 40, height: 5, borderRadius: 2.5, backgroundColor: colours.outline},
});
