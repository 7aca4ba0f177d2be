/*
 * Draws how much of a film is played and loaded, and turns touches on the bar into a place in it.
 * While a finger is down, `held` covers the `position` that comes from outside, and a drag calls
 * `onSeek` once, at its end. Each touch has the bar measured anew, and its events wait for that
 * measure in the order in which they came.
 */
import {type ComponentRef, useRef, useState} from 'react';
import {type GestureResponderEvent, StyleSheet, View} from 'react-native';
import {slides} from '../../ground/kit/press/slides.ts';
import {colours, space} from '../../ground/skins/look.ts';
import {lengthText} from './lengthText.ts';
import {readable} from '../../ground/shell/I18n.ts';

/**
 * Places and lengths are in milliseconds.
 */
type Props = {
  position: number;
  buffered: number;
  length: number;
  /** The film lies on its side, and the bar with it. */
  isTurned?: boolean;
  onSeek(position: number): void;
  /** A finger is on it. */
  onHold(isHeld: boolean): void;
};

const STEP = 5000;

/** How far a film has come; a finger on it leads elsewhere once it lets go. */
export function SeekBar({position, buffered, length, isTurned = false, onSeek, onHold}: Props) {
  const bar = useRef<ComponentRef<typeof View>>(null);
  // A promise, so that events that come before the measure queue behind it. Each touch replaces
  // it, as the bar may have moved since the last one.
  const place = useRef(Promise.resolve({start: 0, size: 1}));
  const [held, setHeld] = useState<number>();
  const shown = held ?? position;
  // Cut to 0–100%. A `length` of 0 divides by 1 instead, which keeps NaN out of the styles. 30,000
  // of 60,000 gives 50%.
  const share = (value: number) => `${Math.min(1, Math.max(0, value / Math.max(1, length))) * 100}%` as const;
  /** A short tap is over before the phone has measured where the bar lies. */
  const follow = ({nativeEvent: {pageX, pageY}}: GestureResponderEvent, lead: (position: number) => void) =>
    void place.current.then(({start, size}) =>
      lead(Math.min(1, Math.max(0, ((isTurned ? pageY : pageX) - start) / size)) * length),
    );
  const end = (event: GestureResponderEvent) => {
    // Runs behind the `setHeld` calls of this touch, since callbacks on one promise keep their
    // order: no earlier move can set `held` again once it is cleared.
    follow(event, position => {
      onSeek(position);
      setHeld(undefined);
    });
    onHold(false);
  };
  return (
    <View
      ref={bar}
      {...slides(steps => onSeek(Math.min(length, Math.max(0, position + steps * STEP))))}
      aria-label={readable('播放进度', true)}
      aria-valuemin={0}
      aria-valuemax={Math.round(length / 1000)}
      aria-valuenow={Math.round(shown / 1000)}
      aria-valuetext={lengthText(shown)}
      style={styles.reach}
      onStartShouldSetResponder={() => true}
      onResponderTerminationRequest={() => false}
      onResponderGrant={event => {
        // Must come before `follow`, which would otherwise reckon with the place of the touch
        // before. A turned bar runs down the window, so y and height count there.
        place.current = new Promise(resolve =>
          bar.current?.measureInWindow((x, y, width, height) =>
            resolve(isTurned ? {start: y, size: height} : {start: x, size: width}),
          ),
        );
        follow(event, setHeld);
        onHold(true);
      }}
      onResponderMove={event => follow(event, setHeld)}
      onResponderRelease={end}
      onResponderTerminate={end}
    >
      <View pointerEvents="none" style={styles.track}>
        <View style={[styles.part, {width: share(buffered), backgroundColor: colours.onVeilSoft}]} />
        <View style={[styles.part, {width: share(shown), backgroundColor: colours.accent}]} />
        <View style={[styles.knob, {left: share(shown)}]} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  reach: {flex: 1, height: space.touch, justifyContent: 'center'},
  track: {height: 4, borderRadius: 2, backgroundColor: colours.veilLine},
  part: {position: 'absolute', left: 0, top: 0, bottom: 0, borderRadius: 2},
  knob: {
    position: 'absolute',
    top: -5,
    width: 14,
    height: 14,
    marginLeft: -7,
    borderRadius: 7,
    backgroundColor: colours.onVeil,
  },
});
