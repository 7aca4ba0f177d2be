/*
 * Edits one entry that holds two numbers as text and two flags, all packed as JSON in `value`.
 * Each render unpacks it, and each change packs the whole of it again and hands it to onChange, so
 * the form keeps no state of its own. The numbers are tested only to decide which field shows
 * `error`.
 */
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {CheckBox} from '../../../ground/kit/CheckBox.tsx';
import {Field} from '../../../ground/kit/Field.tsx';
import {colours, type} from '../../../ground/skins/look.ts';
import {isEvenNumber, noNumbers, read} from './entries.ts';
import type {MethodProps} from './MethodProps.ts';

/** Two numbers, and where the moving line comes from. */
export function EvenQigua({value, onChange, error, children}: MethodProps) {
  const entry = read(noNumbers, value);
  const {evenQigua1, evenQigua2, movingTime, evenNumbersSum} = entry;
  // Lays the change over the entry of this render, so the other three keys are kept. From an empty
  // value, typing 3 in the first field sends evenQigua1 "3", evenQigua2 "" and both flags false.
  const set = (change: Partial<typeof entry>) => onChange(JSON.stringify({...entry, ...change}));
  // inputMode only picks the keyboard, so a pasted letter can still arrive; isEvenNumber is what
  // judges the text.
  const field = {inputMode: 'numeric', maxLength: 12} as const;
  // One fault at a time.
  const isFirstWrong = !isEvenNumber(evenQigua1);
  return (
    <>
      <View style={styles.numbers}>
        <View style={styles.number}>
          <Field
            {...field}
            label="第一个数"
            placeholder="上卦"
            value={evenQigua1}
            onChangeText={text => set({evenQigua1: text})}
            error={isFirstWrong ? error : undefined}
          />
        </View>
        <View style={styles.number}>
          <Field
            {...field}
            label="第二个数"
            placeholder="下卦"
            value={evenQigua2}
            onChangeText={text => set({evenQigua2: text})}
            error={isFirstWrong ? undefined : error}
          />
        </View>
      </View>
      <View>
        <CheckBox rightText="用时辰定动爻" isChecked={movingTime} onClick={() => set({movingTime: !movingTime})} />
        <CheckBox
          rightText="用两数之和定动爻"
          isChecked={evenNumbersSum}
          onClick={() => set({evenNumbersSum: !evenNumbersSum})}
        />
        <AdaptorText style={styles.note}>都选时两者相加，都不选时用两数之和。</AdaptorText>
      </View>
      {children}
    </>
  );
}

const styles = StyleSheet.create({
  numbers: {flexDirection: 'row', gap: 12},
  number: {flex: 1},
  note: {fontSize: type.side, color: colours.faint},
});
