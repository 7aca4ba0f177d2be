/*
 * Draws one radio button for each entry of sexData and keeps the selected value itself. A press
 * first marks the button and then reports its value to the parent, which need not pass it back.
 */
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {sexData} from '../../charts/index.ts';
import {AdaptorText} from '../../kit/AdaptorText.tsx';
import {Press} from '../../kit/Press.tsx';
import {colours, type} from '../../skins/look.ts';

type Props = {
  /** The value that starts selected; one that has no button selects none. */
  defaultSelectIndex?: number;
  /**
   * Called on every press, also when the button is already selected.
   */
  onRadioChange(sex: number): void;
};

export function RadioSexButton({defaultSelectIndex, onRadioChange}: Props) {
  // The default counts on the first render only; a later change of the prop moves no selection.
  const [selected, select] = useState(defaultSelectIndex);
  return (
    <View role="radiogroup" style={styles.row}>
      {sexData.map(({name, value}) => {
        // Compares with the entry's value, not with its place in the list, so defaultSelectIndex
        // must be a value too.
        const isSelected = value === selected;
        return (
          <Press
            key={value}
            role="radio"
            aria-checked={isSelected}
            reach={6}
            style={[styles.button, isSelected && styles.selected]}
            onPress={() => {
              select(value);
              onRadioChange(value);
            }}
          >
            <AdaptorText style={[styles.text, isSelected && styles.selectedText]}>{name.trim()}</AdaptorText>
          </Press>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', gap: 10},
  button: {width: 52, height: 32, borderRadius: 16, alignItems: 'center', backgroundColor: colours.ground},
  selected: {backgroundColor: colours.accentSoft},
  text: {fontSize: type.side, color: colours.soft},
  selectedText: {color: colours.accent, fontWeight: '600'},
});
