/*
 * Goes through a fixed table of captions and property names and draws a column for each hexagram
 * that the set holds: the table settles the order, the set settles which ones appear. A press
 * passes the name of the hexagram to showHexagramTexts, which opens its texts on a sheet.
 */
import {StyleSheet, View} from 'react-native';
import type {MhGuaxiang as Set} from '../../../../almanac/liuyao/index.ts';
import {Yao} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {Press} from '../../../ground/kit/Press.tsx';
import {spText} from '../../../ground/shell/scaling.ts';
import {colours, type} from '../../../ground/skins/look.ts';
import {showHexagramTexts} from '../classicTexts.tsx';

/**
 * `as const` keeps the second entries as literal keys, without which `data[name]` would not be
 * typed.
 */
const columns = [
  ['主卦', 'zhugua'],
  ['互卦', 'hugua'],
  ['变卦', 'biangua'],
  ['错卦', 'cuogua'],
  ['综卦', 'zonggua'],
] as const;

/**
 * Lines are bare numbers in this set, not records with `yingyang` as in the chart itself: 0 is
 * drawn broken, anything else whole.
 */
const YIN = 0;

/** The plum-blossom set: up to five small hexagrams side by side. A press on one opens what the classic says of it. */
export function MhGuaxiang({data}: {data: Partial<Set>}) {
  const width = Math.round(spText(45));
  return (
    <View style={styles.set}>
      {columns.map(([caption, name]) => {
        // Undefined where the set lacks this hexagram; nothing is drawn for it, and the columns
        // after it move up.
        const gua = data[name];
        return (
          gua && (
            <Press
              key={name}
              aria-label={`${caption} ${gua.name}`}
              style={styles.column}
              onPress={() => showHexagramTexts(gua.name)}
            >
              <AdaptorText style={styles.caption}>{caption}</AdaptorText>
              {gua.yaos.map((yao, index) => (
                <View key={index} style={styles.line}>
                  <Yao yang={yao !== YIN} width={width} height={8} />
                </View>
              ))}
              <AdaptorText style={styles.name}>{gua.name}</AdaptorText>
            </Press>
          )
        );
      })}
    </View>
  );
}

/**
 * At 20% each, five columns fill the row exactly, and fewer stand centred. A new entry in
 * `columns` would need a smaller share.
 */
const styles = StyleSheet.create({
  set: {flexDirection: 'row', justifyContent: 'center', marginVertical: 5},
  column: {width: '20%', marginVertical: 5, alignItems: 'center'},
  line: {height: 20, justifyContent: 'center'},
  name: {fontSize: type.side, color: colours.ink, textAlign: 'center', marginVertical: 4},
  caption: {fontSize: type.caption, color: colours.faint},
});
