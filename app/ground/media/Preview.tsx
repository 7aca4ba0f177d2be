/*
 * Plays one animation over the screen and then removes itself. `showPreview` opens an overlay that
 * isn't modal, and `Preview` runs a single sequence on three animated values: a flash that fades,
 * a card that shrinks to the top right, and a lift that nods twice and carries it off. The end of
 * the sequence closes the overlay. In all it takes about two seconds.
 */
import {useEffect, useEffectEvent, useState} from 'react';
import {Animated, Easing, Image, StyleSheet, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {isStill, nativeDriver} from '../kit/move.ts';
import {showOverlay} from '../kit/overlay.tsx';
import {useScreen} from '../shell/screen.ts';
import {colours} from '../skins/look.ts';

/** The picture in its corner. */
const SMALL = {width: 60, height: 100, edge: 10};

/** Shows a picture that was just taken: it shrinks into a corner, stays for a moment and leaves. Nothing waits for it. */
export function showPreview(picture: string) {
  if (isStill()) return;
  // `onEnd` may use `overlay` because it is called when the animation ends, long after the
  // assignment.
  const overlay = showOverlay(<Preview picture={picture} onEnd={() => overlay.close()} />, {
    place: 'fill',
    modal: false,
  });
}

function Preview({picture, onEnd}: {picture: string; onEnd(): void}) {
  const {width, height} = useScreen();
  const {top} = useSafeAreaInsets();
  const [flash] = useState(() => new Animated.Value(1));
  const [shrunk] = useState(() => new Animated.Value(0));
  // Pixels upwards, taken off the card's vertical position: 2 for a nod, and its whole way out at
  // the end.
  const [lifted] = useState(() => new Animated.Value(0));
  const play = useEffectEvent(() => {
    const to = (value: Animated.Value, toValue: number, duration: number) =>
      Animated.timing(value, {toValue, duration, easing: Easing.inOut(Easing.quad), useNativeDriver: nativeDriver});
    // An animation runs only once, so each nod has its own.
    const nod = () => [to(lifted, 2, 200), to(lifted, 0, 200), Animated.delay(200)];
    // The last step clears the screen. With a `top` of 50 the small card ends at 160; lifted by
    // 180, its lower edge is 20 above the screen.
    const run = Animated.sequence([
      to(flash, 0, 200),
      to(shrunk, 1, 250),
      Animated.delay(200),
      ...nod(),
      ...nod(),
      to(lifted, top + SMALL.edge + SMALL.height + 20, 200),
    ]);
    // A run that is stopped reports `finished` as false, so unmounting doesn't close the overlay a
    // second time.
    run.start(({finished}) => finished && onEnd());
    return () => run.stop();
  });
  // Runs at mount alone: a new screen size moves the card but doesn't start the sequence again.
  useEffect(() => play(), []);

  // Drawn large and made small: the other way round it would be blurred while it is large.
  const scale = width / SMALL.width;
  // A screen 390 wide gives a scale of 6.5 and a height of 650. The border is drawn 13 thick and
  // is 2 once the card is small.
  const tall = SMALL.height * scale;
  const between = (from: number, to: number) => shrunk.interpolate({inputRange: [0, 1], outputRange: [from, to]});
  // Scaling keeps the centre in place, so these move centres. At a width of 390, `x` is 155: the
  // centre goes from 195 to 350, and the right edge of the small card lies at 380, 10 from the
  // side.
  const corner = {x: width / 2 - SMALL.edge - SMALL.width / 2, y: top + SMALL.edge + SMALL.height / 2 - tall / 2};
  return (
    <View aria-hidden pointerEvents="none" style={styles.layer}>
      <Animated.View
        style={[
          styles.card,
          {
            width,
            height: tall,
            borderWidth: 2 * scale,
            borderRadius: 6 * scale,
            transform: [
              {translateX: between(0, corner.x)},
              {translateY: Animated.subtract(between((height - tall) / 2, corner.y), lifted)},
              {scale: between(1, 1 / scale)},
            ],
          },
        ]}
      >
        <Image source={{uri: picture}} resizeMode="cover" style={styles.picture} />
      </Animated.View>
      <Animated.View style={[styles.flash, {opacity: flash}]} />
    </View>
  );
}

const styles = StyleSheet.create({
  layer: {flex: 1, overflow: 'hidden'},
  card: {
    position: 'absolute',
    borderColor: colours.card,
    backgroundColor: colours.card,
    boxShadow: `0 0 60px ${colours.dim}`,
    overflow: 'hidden',
  },
  picture: {width: '100%', height: '100%'},
  flash: {position: 'absolute', inset: 0, backgroundColor: colours.card},
});
