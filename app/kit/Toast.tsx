/*
 * Fades a message in, lets it stand and fades it out, after which the message closes its own
 * overlay. Each call opens a separate overlay; nothing here queues them, so two messages in quick
 * succession overlap.
 */
import {useEffect, useState} from 'react';
import {Animated, StyleSheet, useWindowDimensions} from 'react-native';
import {colours, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {move} from './motion.ts';
import {showOverlay} from './overlay.tsx';

const FADE = 200;

/** Short messages over every screen that go away by themselves. */
export const Toast = {
  show(message: string, duration = 3) {
    // Uses `overlay` before its declaration, which works because the view calls it only from a
    // timer, long after `showOverlay` has returned.
    const close = () => overlay.close();
    const overlay = showOverlay(<ToastView message={message} duration={duration} onEnd={close} />, {
      place: 'fill',
      modal: false,
    });
  },
};

function ToastView({message, duration, onEnd}: {message: string; duration: number; onEnd(): void}) {
  const {height} = useWindowDimensions();
  const [opacity] = useState(() => new Animated.Value(0));
  useEffect(() => {
    move(opacity, 1, {duration: FADE});
    // `duration` is in seconds and counts from the end of the fade-in: with 3, the fade-out begins
    // after 200 + 3000 = 3200 ms.
    const timer = setTimeout(() => move(opacity, 0, {duration: FADE, onEnd}), FADE + duration * 1000);
    // If the view goes early, no fade starts on it afterwards.
    return () => clearTimeout(timer);
  }, [duration, onEnd, opacity]);
  return (
    <Animated.View pointerEvents="none" style={[styles.strip, {top: height / 2, opacity}]}>
      <AdaptorText role="status" numberOfLines={2} style={styles.toast}>
        {message}
      </AdaptorText>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  strip: {position: 'absolute', left: 0, right: 0, alignItems: 'center'},
  toast: {
    minWidth: 116,
    maxWidth: 300,
    paddingHorizontal: 24,
    paddingVertical: 12,
    borderRadius: 10,
    overflow: 'hidden',
    textAlign: 'center',
    fontSize: type.side,
    color: '#FFFFFF',
    backgroundColor: colours.toast,
  },
});
