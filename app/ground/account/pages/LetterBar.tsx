/*
 * Turns the place of a finger on a column of letters into a letter, and reports it through
 * onLetter whenever it changes. The measured height of the bar and the last letter touched are all
 * it remembers. While a finger is down, that letter also stands large in a bubble beside the bar;
 * lifting it clears the letter, so touching the same one again reports it again.
 */
import {useRef, useState} from 'react';
import {type GestureResponderEvent, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../kit/AdaptorText.tsx';
import {colours, type} from '../../skins/look.ts';

type Props = {letters: readonly string[]; onLetter(letter: string): void};

/** Leads through a long list: a finger on it chooses the letter below, and goes on choosing while it moves. */
export function LetterBar({letters, onLetter}: Props) {
  // Starts at 1 so that a touch before the first layout doesn't divide by zero.
  const height = useRef(1);
  const [touched, setTouched] = useState<string>();
  // With 26 letters on a height of 260, a touch at 57 gives 5.7, so index 5, the sixth letter.
  const follow = ({nativeEvent}: GestureResponderEvent) => {
    const place = Math.floor((nativeEvent.locationY / height.current) * letters.length);
    // A finger may slide past either end and then keeps the first or last letter. An empty list
    // gives undefined, which equals the untouched state and reports nothing.
    const letter = letters[Math.min(Math.max(place, 0), letters.length - 1)];
    // Moves come far more often than the letter changes, and the list should jump once for each
    // change.
    if (letter === touched) return;
    setTouched(letter);
    onLetter(letter);
  };
  return (
    // People who can't see it find a country by searching.
    <View aria-hidden style={styles.edge}>
      {touched && (
        <View style={[styles.bubble, {backgroundColor: colours.accentStrong}]}>
          <AdaptorText style={styles.big}>{touched}</AdaptorText>
        </View>
      )}
      <View
        style={styles.bar}
        onLayout={({nativeEvent}) => (height.current = nativeEvent.layout.height)}
        onStartShouldSetResponder={() => true}
        onMoveShouldSetResponder={() => true}
        onResponderTerminationRequest={() => false}
        onResponderGrant={follow}
        onResponderMove={follow}
        onResponderRelease={() => setTouched(undefined)}
        onResponderTerminate={() => setTouched(undefined)}
      >
        {letters.map(letter => (
          <AdaptorText key={letter} style={styles.letter}>
            {letter}
          </AdaptorText>
        ))}
      </View>
    </View>
  );
}

/**
 * The edge lets touches through to the list beside it. The letters take none themselves, so
 * locationY is measured from the top of the bar and not from a single letter.
 */
const styles = StyleSheet.create({
  edge: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    right: 0,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    pointerEvents: 'box-none',
  },
  bar: {flexShrink: 1, maxHeight: '100%', width: 36, pointerEvents: 'auto', userSelect: 'none'},
  letter: {
    flexShrink: 1,
    fontSize: type.caption,
    lineHeight: 19,
    textAlign: 'center',
    color: colours.soft,
    pointerEvents: 'none',
  },
  bubble: {
    width: 52,
    height: 52,
    borderRadius: 26,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  big: {fontSize: type.greeting, fontWeight: '600', color: colours.onStrong},
});
