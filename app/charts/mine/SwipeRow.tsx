/*
 * Puts a row and its acts side by side in a horizontal scroll view. The row is made as wide as the
 * view, so the acts lie beyond its right edge until it is swiped.
 */
import {type ReactNode, useRef, useState} from 'react';
import {Platform, ScrollView, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {colours, type} from '../../ground/skins/look.ts';

/**
 * The text is also the React key, so no two acts of one row may share it. For the colour, danger
 * outweighs quiet.
 */
type Act = {text: string; danger?: boolean; quiet?: boolean; onPress(): void};

/**
 * Both the width of an act and the snapping point depend on this: with 3 acts the row comes to
 * rest at 0 or at 216.
 */
const WIDTH = 72;

/** A row that is swiped to the left to show what can be done with it. */
export function SwipeRow({acts, children}: {acts: readonly Act[]; children: ReactNode}) {
  const view = useRef<React.ComponentRef<typeof ScrollView>>(null);
  // Stays 0 until the first layout, and until then the row takes a minimum width of 100% instead.
  const [width, setWidth] = useState(0);
  const close = () => view.current?.scrollTo({x: 0, animated: true});
  return (
    <ScrollView
      ref={view}
      horizontal
      bounces={false}
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      // Browsers know the one way to stop at the edge of a part, phones the other.
      pagingEnabled={Platform.OS === 'web'}
      snapToOffsets={[0, acts.length * WIDTH]}
      decelerationRate="fast"
      onLayout={event => setWidth(event.nativeEvent.layout.width)}
    >
      <View style={width ? {width} : styles.unknown}>{children}</View>
      <View style={styles.acts}>
        {acts.map(({text, danger, quiet, onPress}) => (
          <Press
            key={text}
            style={[styles.act, {backgroundColor: danger ? colours.red : quiet ? colours.soft : colours.accentStrong}]}
            onPress={() => {
              // The row starts sliding back before the act runs, so it doesn't stay open behind a
              // dialog or a page that the act brings up.
              close();
              onPress();
            }}
          >
            <AdaptorText style={styles.text}>{text}</AdaptorText>
          </Press>
        ))}
      </View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  unknown: {minWidth: '100%'},
  acts: {flexGrow: 1, flexDirection: 'row', alignItems: 'stretch'},
  act: {width: WIDTH, alignItems: 'center', justifyContent: 'center'},
  text: {fontSize: type.text, color: colours.onStrong},
});
