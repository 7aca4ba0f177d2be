import {useEffect, useEffectEvent, useRef, useState} from 'react';
import {ActivityIndicator, Animated, type HostInstance, type RefreshControlProps, StyleSheet, View} from 'react-native';
import {readable} from '../../shell/I18n.ts';
import {colours} from '../../skins/look.ts';
import {move} from '../move.ts';
import {usePulled} from './usePulled.ts';

/** How far the list stands below its place while it starts over. */
const OPEN = 52;
const FARTHEST = 110;

/**
 * Browsers bring no such control, and phones' own ones reload the whole page when they are pulled. The scrolling view is
 * handed in as the only child.
 */
export function PullDown({enabled = true, style, children, ...props}: RefreshControlProps) {
  const {isDown, pull} = usePulled(props);
  const frame = useRef<HostInstance>(null);
  const [pulled] = useState(() => new Animated.Value(0));
  useEffect(() => void move(pulled, isDown ? OPEN : 0), [pulled, isDown]);

  const settle = useEffectEvent(() => void move(pulled, isDown ? OPEN : 0));
  const start = useEffectEvent(() => {
    if (!isDown) pull();
    // A list that takes no request now goes back to its place.
    setTimeout(settle, 50);
  });
  useEffect(() => {
    const element = frame.current as unknown as HTMLElement;
    const scroller = () => element.lastElementChild?.firstElementChild;
    let from: Touch | undefined;
    let distance = 0;
    const touch = (event: TouchEvent) => {
      from = event.touches.length === 1 && scroller()?.scrollTop === 0 ? event.touches[0] : undefined;
      distance = 0;
    };
    const drag = (event: TouchEvent) => {
      if (!from) return;
      const [{clientX, clientY}] = event.touches;
      const down = clientY - from.clientY;
      // A finger that goes anywhere but down has come to scroll.
      if (distance === 0 && (down <= 0 || Math.abs(clientX - from.clientX) > down)) {
        from = undefined;
        return;
      }
      event.preventDefault();
      distance = Math.min(FARTHEST, Math.max(1, down / 2));
      pulled.setValue(distance);
    };
    const release = ({type}: TouchEvent) => {
      if (!distance) return;
      const far = distance >= OPEN && type === 'touchend';
      distance = 0;
      if (far) start();
      else settle();
    };
    if (!enabled) return;
    element.addEventListener('touchstart', touch, {passive: true});
    element.addEventListener('touchmove', drag, {passive: false});
    element.addEventListener('touchend', release);
    element.addEventListener('touchcancel', release);
    return () => {
      element.removeEventListener('touchstart', touch);
      element.removeEventListener('touchmove', drag);
      element.removeEventListener('touchend', release);
      element.removeEventListener('touchcancel', release);
    };
  }, [enabled, pulled]);

  // Lists are seen through where they have no ground of their own.
  const opacity = pulled.interpolate({inputRange: [0, OPEN], outputRange: [0, 1]});
  return (
    <View ref={frame} style={[styles.frame, style]}>
      {props.refreshing && !isDown && (
        <View style={styles.over}>
          <ActivityIndicator aria-label={readable('刷新', true)} color={colours.faint} />
        </View>
      )}
      <Animated.View style={[styles.sign, {opacity}]} aria-hidden={!isDown}>
        <ActivityIndicator
          aria-label={readable('刷新', true)}
          color={colours.faint}
          animating={isDown}
          hidesWhenStopped={false}
        />
      </Animated.View>
      <Animated.View style={[styles.list, {transform: [{translateY: pulled}]}]}>{children}</Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: {flexGrow: 1, flexShrink: 1, overflow: 'hidden'},
  sign: {position: 'absolute', top: 0, left: 0, right: 0, height: OPEN, justifyContent: 'center'},
  list: {flex: 1, minHeight: 0},
  over: {
    position: 'absolute',
    zIndex: 1,
    top: 12,
    alignSelf: 'center',
    padding: 8,
    borderRadius: 18,
    backgroundColor: colours.card,
    boxShadow: `0 1px 6px ${colours.shadow}`,
    pointerEvents: 'none',
  },
});
