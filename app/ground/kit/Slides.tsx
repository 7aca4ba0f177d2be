/*
 * Lays its children out as pages of a horizontal scroll view and can turn them on a timer. The
 * measured width sizes each page, turns a scroll offset into the index `shown`, and turns the next
 * index back into an offset. Scrolling by finger and by timer both end in `follow`, whose change
 * of `shown` moves the dots and starts the next wait.
 */
import {Children, type ReactNode, useEffect, useRef, useState} from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  type ScrollViewInstance,
  StyleSheet,
  View,
} from 'react-native';
import {readable} from '../shell/I18n.ts';
import {colours} from '../skins/look.ts';
import {useKeyScrolling} from './frame/useKeyScrolling.ts';
import {isStill} from './move.ts';

type Props = {
  /** After so many seconds the next one comes by itself, from wherever a finger has left them. */
  every?: number;
  children: ReactNode;
};

/** Pictures or short texts side by side, each as wide as the place that they stand in, with a dot for each. */
export function Slides({every, children}: Props) {
  const [width, setWidth] = useState(0);
  const [shown, setShown] = useState(0);
  const view = useRef<ScrollViewInstance>(null);
  const keys = useKeyScrolling();
  // Drops null and boolean children, so that a slide left out by a condition gets neither a page
  // nor a dot.
  const slides = Children.toArray(children);
  const count = slides.length;
  // One timeout per slide, not an interval: a change of `shown` clears the old one and sets a new
  // one, so a slide just reached gets its full time. `width` is a dependency because `next`
  // computes its target from it.
  useEffect(() => {
    if (!every || count < 2) return;
    // The remainder leads from the last slide to the first: with three, (2 + 1) % 3 is 0.
    const next = () => view.current?.scrollTo({x: ((shown + 1) % count) * width, animated: !isStill()});
    const timer = setTimeout(next, every * 1000);
    return () => clearTimeout(timer);
  }, [every, count, shown, width]);
  // Rounding changes the dot halfway: at a width of 360, an offset of 200 gives 0.56 and so
  // already slide 1.
  const follow = ({nativeEvent}: NativeSyntheticEvent<NativeScrollEvent>) =>
    setShown(Math.round(nativeEvent.contentOffset.x / width));
  return (
    <View onLayout={event => setWidth(event.nativeEvent.layout.width)}>
      <ScrollView
        ref={view}
        horizontal
        role="group"
        aria-label={readable('图片', true)}
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={32}
        onScroll={follow}
        tabIndex={keys.tabIndex}
        onLayout={keys.measure}
        onContentSizeChange={keys.look}
      >
        {slides.map((slide, index) => (
          <View key={index} style={{width, flexGrow: 1}}>
            {slide}
          </View>
        ))}
      </ScrollView>
      {count > 1 && (
        <View style={styles.dots}>
          {slides.map((_, index) => (
            <View key={index} style={[styles.dot, index === shown && styles.shown]} />
          ))}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  dots: {
    position: 'absolute',
    bottom: 10,
    alignSelf: 'center',
    flexDirection: 'row',
    gap: 5,
    pointerEvents: 'none',
  },
  dot: {width: 6, height: 6, borderRadius: 3, backgroundColor: colours.outline},
  shown: {width: 16, backgroundColor: colours.ink},
});
