/*
 * Draws a bottom sheet whose height follows a finger on the touch bar that lies over its top edge.
 * The start of a drag notes where the finger and the height stood, and later moves work out the
 * height from that note. The ref keeps the note between events without a render, and the animated
 * value resizes the view.
 */
import {type ReactNode, useRef, useState} from 'react';
import {Animated, type GestureResponderEvent, View} from 'react-native';
import {BottomModalContainer} from '../sheets/BottomModalContainer.tsx';
import {type Overrides, sheet, useStyles} from '../ui/theme.ts';
import {draggable} from '../webStyle.ts';

const scalableStyles = sheet(() => ({
  body: {backgroundColor: '#fff', borderTopLeftRadius: 15, borderTopRightRadius: 15, overflow: 'hidden'},
  touch_bar: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    height: 35,
    alignItems: 'center',
    justifyContent: 'center',
    ...draggable,
  },
  bar: {width: 50, height: 5, borderRadius: 2.5, backgroundColor: '#E6E6E6'},
}));

export type ScalableProps = {
  initHeight?: number;
  /** Without one the sheet grows as far as the finger goes. */
  maxHeight?: number;
  children?: ReactNode;
  styles?: Overrides<keyof ReturnType<typeof scalableStyles>>;
};

/** A sheet whose height the user drags. */
export function BottomScalableModal({initHeight, maxHeight, children, styles: overrides}: ScalableProps) {
  const styles = useStyles(scalableStyles, overrides);
  // A height of 0 counts as none and gives 300 too.
  const least = initHeight || 300;
  // Never less than the least height: 400 with a maximum of 300 gives 400 for both, and the sheet
  // can't be stretched.
  const most = maxHeight ? Math.max(least, maxHeight) : undefined;
  const [height] = useState(() => new Animated.Value(least));
  const drag = useRef({y: 0, from: least, height: least});

  const start = ({nativeEvent}: GestureResponderEvent) => {
    // The last drag may have ended outside the bounds, so the new one starts from the height that
    // is seen: with bounds of 300 and 500, a last height of 620 starts from 500.
    const {height: last} = drag.current;
    drag.current = {y: nativeEvent.pageY, from: Math.min(Math.max(last, least), most ?? last), height: last};
  };
  const move = ({nativeEvent}: GestureResponderEvent) => {
    const {y, from} = drag.current;
    // `pageY` shrinks upwards, so moving up makes the sheet taller: from 300, a finger that goes
    // from 700 to 650 gives 350.
    drag.current.height = from - (nativeEvent.pageY - y);
    height.setValue(drag.current.height);
  };
  return (
    <View style={styles.body}>
      {/* Only what is drawn keeps to the bounds: within one drag the finger has to come back to where it left them. */}
      <Animated.View style={{height, minHeight: least, maxHeight: most}}>{children}</Animated.View>
      <View
        style={styles.touch_bar}
        onStartShouldSetResponder={() => true}
        onMoveShouldSetResponder={() => true}
        onResponderTerminationRequest={() => false}
        onResponderGrant={start}
        onResponderMove={move}
      >
        <View style={styles.bar} />
      </View>
    </View>
  );
}

BottomScalableModal.show = (props: ScalableProps, duration = 500) =>
  BottomModalContainer.show(<BottomScalableModal {...props} />, {duration});
