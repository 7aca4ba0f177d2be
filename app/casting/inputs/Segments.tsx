/*
 * Draws a row of choices as a radio group and reports a press by its index. It keeps no choice of
 * its own: the caller passes `chosen` and has to pass the new index back after `onChoose`, or the
 * mark stays where it was.
 */
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../kit/AdaptorText.tsx';
import {Press} from '../../kit/Press.tsx';
import {colours, type} from '../../skins/look.ts';

/** A few words of which one is in force. */
export function Segments({
  names,
  chosen,
  onChoose,
}: {
  /**
   * Each name is also its React key, so no two may be alike.
   */
  names: readonly string[];
  /**
   * An index outside the list, such as -1, marks none.
   */
  chosen: number;
  onChoose(index: number): void;
}) {
  return (
    <View role="radiogroup" style={styles.track}>
      {names.map((name, index) => {
        const on = index === chosen;
        return (
          <Press
            key={name}
            role="radio"
            aria-checked={on}
            reach={7}
            style={[styles.segment, on && styles.on]}
            onPress={() => onChoose(index)}
          >
            <AdaptorText style={[styles.text, on && styles.chosen]}>{name}</AdaptorText>
          </Press>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  track: {flexDirection: 'row', borderRadius: 8, padding: 2, backgroundColor: colours.ground},
  segment: {borderRadius: 6, paddingVertical: 5, paddingHorizontal: 16},
  on: {backgroundColor: colours.card, boxShadow: '0 1px 2px #0000001A'},
  text: {fontSize: type.side, color: colours.soft},
  chosen: {fontWeight: '600', color: colours.accent},
});
