import {Children, type ReactNode, useState} from 'react';
import {type NativeScrollEvent, type NativeSyntheticEvent, ScrollView, StyleSheet, View} from 'react-native';
import {colours} from '../skins/look.ts';

/** Pictures or short texts side by side, each as wide as the place that they stand in, with a dot for each. */
export function Slides({children}: {children: ReactNode}) {
  const [width, setWidth] = useState(0);
  const [shown, setShown] = useState(0);
  const slides = Children.toArray(children);
  const follow = ({nativeEvent}: NativeSyntheticEvent<NativeScrollEvent>) =>
    setShown(Math.round(nativeEvent.contentOffset.x / width));
  return (
    <View onLayout={event => setWidth(event.nativeEvent.layout.width)}>
      <ScrollView
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={32}
        onScroll={follow}
      >
        {slides.map((slide, index) => (
          <View key={index} style={{width}}>
            {slide}
          </View>
        ))}
      </ScrollView>
      {slides.length > 1 && (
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
