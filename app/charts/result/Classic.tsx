/*
 * Renders the classical texts for a chart's hexagrams. Classic turns the lines of zhugua into
 * flags for which ones move and hands them to HexagramTexts, which looks the texts up by name and
 * draws a Passage for each. The judgement of biangua follows only if at least one line moves.
 * ClassicRow loads both exports lazily by their names as strings, so a rename has to be made there
 * too.
 */
import {StyleSheet, View} from 'react-native';
import {HEXAGRAM_TEXTS, type Oracle} from '../../../almanac/liuyao/hexagramTexts.ts';
import {guaxiangRules} from '../paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {colours, type} from '../../ground/skins/look.ts';
import type {Guaxiang} from './guaxiang/LyGuaxiangVm.ts';

/**
 * Places count from 0, so the six lines take 0 to 5, and place 6 is the extra text that follows
 * them.
 */
const ALL = 6;

/** Judgement and lines of a chart's hexagram, and the judgement of the changed one. The moving lines are the ones that speak. */
export function Classic({guaxiang: {zhugua, biangua}}: {guaxiang: Guaxiang}) {
  // The yaos are stored from the top down, while the texts run from below: a moving yao at index 5
  // becomes moving[0]. The reversal makes a copy, so the chart's own array keeps its order.
  const moving = zhugua?.yaos.toReversed().map(({fadong}) => fadong === guaxiangRules.DONG) ?? [];
  const [changed] = HEXAGRAM_TEXTS[biangua?.name ?? ''] ?? [];
  return (
    <View style={styles.texts}>
      <HexagramTexts name={zhugua?.name} moving={moving} />
      {moving.includes(true) && changed && (
        <>
          <AdaptorText role="heading" style={[styles.name, styles.next]}>
            变 {biangua?.name}
          </AdaptorText>
          <Passage of={changed} />
        </>
      )}
    </View>
  );
}

/** All that the classic says of one hexagram. `moving` are its lines from below. */
export function HexagramTexts({name = '', moving = []}: {name?: string; moving?: readonly boolean[]}) {
  // The first entry is the judgement, so lines[0] belongs to the lowest line. An unknown name
  // gives an empty list and hence no judgement.
  const [judgement, ...lines] = HEXAGRAM_TEXTS[name] ?? [];
  // Pure yang and pure yin have one more text, for when all six lines move.
  const speaks = (place: number) => (place === ALL ? moving.length > 0 && moving.every(Boolean) : moving[place]);
  if (!judgement) return null;
  // Without moving flags, as when one hexagram is read alone, no passage is marked.
  return (
    <View style={styles.texts}>
      <AdaptorText role="heading" style={styles.name}>
        {name}
      </AdaptorText>
      <Passage of={judgement} />
      {lines.map((line, place) => (
        <Passage key={line[0]} of={line} speaks={speaks(place)} />
      ))}
    </View>
  );
}

const Passage = ({of: [text, meaning], speaks = false}: {of: Oracle; speaks?: boolean}) => (
  <View style={[styles.passage, speaks && [styles.speaking, {backgroundColor: colours.accentSoft}]]}>
    <AdaptorText selectable style={styles.text}>
      {text}
      {speaks && <AdaptorText style={styles.mark}> 动</AdaptorText>}
    </AdaptorText>
    <AdaptorText selectable style={styles.meaning}>
      {meaning}
    </AdaptorText>
  </View>
);

const styles = StyleSheet.create({
  texts: {gap: 14, paddingBottom: 8},
  name: {fontSize: type.title, lineHeight: 28, fontWeight: '600', color: colours.ink},
  next: {marginTop: 10},
  passage: {gap: 2},
  speaking: {marginHorizontal: -10, paddingHorizontal: 10, paddingVertical: 8, borderRadius: 8},
  text: {fontSize: type.body, lineHeight: 26, fontWeight: '500', color: colours.ink},
  mark: {fontSize: type.side, fontWeight: '600', color: colours.red},
  meaning: {fontSize: type.text, lineHeight: 24, color: colours.soft},
});
