import {type ComponentRef, useRef, useState} from 'react';
import {type GestureResponderEvent, StyleSheet, View} from 'react-native';
import {slides} from '../../ground/kit/press/slides.ts';
import {colours, space} from '../../ground/skins/look.ts';
import {lengthText} from './lengthText.ts';
import {readable} from '../../ground/shell/I18n.ts';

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
  const place = useRef({start: 0, size: 1});
  const [held, setHeld] = useState<number>();
  const shown = held ?? position;
  const share = (value: number) => `${Math.min(1, Math.max(0, value / Math.max(1, length))) * 100}%` as const;
  const at = ({nativeEvent: {pageX, pageY}}: GestureResponderEvent) => {
    const {start, size} = place.current;
    return Math.min(1, Math.max(0, ((isTurned ? pageY : pageX) - start) / size)) * length;
  };
  const end = (event: GestureResponderEvent) => {
    onSeek(at(event));
    setHeld(undefined);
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
        // The event is used again by the time the phone has measured.
        const {pageX, pageY} = event.nativeEvent;
        bar.current?.measureInWindow((x, y, width, height) => {
          place.current = isTurned ? {start: y, size: height} : {start: x, size: width};
          setHeld(at({nativeEvent: {pageX, pageY}} as GestureResponderEvent));
        });
        onHold(true);
      }}
      onResponderMove={event => setHeld(at(event))}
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
