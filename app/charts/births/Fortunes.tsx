/*
 * Shows the ten-year fortunes as a sideways strip of choices and, under it, a grid of the single
 * years in the chosen one. The chart's steps, with a childhood put in front where needed, form one
 * list in order of years, and the chosen index into it decides where the grid starts and ends.
 * Pairs in both parts are named by the relation of their stem to the stem of the day.
 */
import {useState} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';
import {type BaziGuaxiang, pairName, tenGod, yearPair} from '../../../almanac/bazi/index.ts';
import {STEMS} from '../../../almanac/calendar/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {colours, type} from '../../ground/skins/look.ts';
import {Reading} from '../paipan/index.ts';
import {signColour} from './element.ts';
import {FontSizeStore} from '../../ground/shell/FontSizeStore.ts';
import {spellsSigns} from '../../ground/shell/I18n.ts';

/**
 * Width of one step in the strip, its margin of 4 included. It also serves as the mark for the
 * grid below: once stepWidth exceeds it, four years stand in a row instead of five.
 */
const STEP = 62;
/** "Resource" needs more room than any sign, and grows with the user's letters. */
const stepWidth = () => STEP + (spellsSigns() ? 5 * Math.max(0, FontSizeStore.fontS) : 0);

/** The fortunes of ten years each, and below them the years of the one that is chosen: at first that of today. */
export function Fortunes({chart}: {chart: BaziGuaxiang}) {
  const {luck, sizhuGan, theTime} = chart;
  // Read once on mount, so the highlighted year stays the same through all redraws.
  const [thisYear] = useState(() => new Date().getFullYear());
  // Relies on theTime starting with a year of four digits, as in '1990-06-15 07:20', which gives
  // 1990.
  const birthYear = Number(theTime.slice(0, 4));
  // A child whose fortune has not begun yet lives through years as well.
  const childhood = luck.steps[0].year > birthYear ? [{pair: '', year: birthYear, age: 1}] : [];
  // Childhood is added only if it starts in an earlier year than the first fortune, so the years
  // stay in order and can serve as keys. Its empty pair marks it as having neither signs nor a
  // god.
  const steps = [...childhood, ...luck.steps];
  // The last step that has already begun. With steps from 1990, 1997, 2007 and 2017, the year 2012
  // gives index 2. A birth after this year gives -1, which the next line turns into 0.
  const today = steps.findLastIndex(({year}) => year <= thisYear);
  // The index found for today counts only on mount; afterwards it changes only by a press.
  const [chosen, choose] = useState(Math.max(today, 0));
  // The stems come in the order year, month, day, hour, so index 2 is the day, against which every
  // god here is measured.
  const day = STEMS.indexOf(sizhuGan[2]);
  // Takes the stem, the first sign of the pair. An empty pair has none, so the strip asks for a
  // god only where there is a pair.
  const god = (pair: string) => tenGod(day, STEMS.indexOf(pair[0]));
  const {year: first} = steps[chosen];
  // The end is exclusive. A childhood from 1990 with a first fortune in 1997 shows the seven years
  // 1990 to 1996; the last step has no successor and gets ten years.
  const end = steps[chosen + 1]?.year ?? first + 10;
  const {years, months, days, startsOn} = luck;
  return (
    <View style={styles.block}>
      <AdaptorText role="heading" style={styles.title}>
        大运
        <AdaptorText
          style={styles.note}
        >{`  出生后 ${years} 年 ${months} 个月 ${days} 天起运，${startsOn} 交运`}</AdaptorText>
      </AdaptorText>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        contentOffset={{x: Math.max(0, (chosen - 2) * stepWidth()), y: 0}}
      >
        {steps.map(({pair, year, age}, index) => (
          <Press
            key={year}
            role="radio"
            aria-checked={index === chosen}
            style={[styles.step, {width: stepWidth() - 4}, index === chosen && {backgroundColor: colours.accentSoft}]}
            onPress={() => choose(index)}
          >
            <AdaptorText style={styles.small}>{age} 岁</AdaptorText>
            {pair ? <Pair pair={pair} /> : <AdaptorText style={styles.before}>{'起\n运\n前'}</AdaptorText>}
            {!!pair && <AdaptorText style={styles.small}>{god(pair)}</AdaptorText>}
            <AdaptorText style={styles.small}>{year}</AdaptorText>
          </Press>
        ))}
      </ScrollView>
      <View style={styles.years}>
        {Array.from({length: end - first}, (_, index) => first + index).map(year => {
          // Follows from the number of the year alone, so it is the same for every chart.
          const pair = pairName(yearPair(year));
          return (
            <View
              key={year}
              style={[
                styles.year,
                {width: stepWidth() > STEP ? '25%' : '20%'},
                year === thisYear && {backgroundColor: colours.accentSoft},
              ]}
            >
              <AdaptorText style={styles.small}>{year}</AdaptorText>
              <AdaptorText asWritten style={styles.pair}>
                {[...pair].map(sign => (
                  <AdaptorText key={sign} asWritten style={[styles.pair, signColour(sign)]}>
                    {sign}
                  </AdaptorText>
                ))}
              </AdaptorText>
              <Reading of={pair} />
              <AdaptorText style={styles.small}>{god(pair)}</AdaptorText>
            </View>
          );
        })}
      </View>
    </View>
  );
}

/**
 * Each sign is a text of its own to carry the colour of its element. The sign can be the key
 * because a stem and a branch are never the same character.
 */
const Pair = ({pair}: {pair: string}) => (
  <>
    {[...pair].map(sign => (
      <AdaptorText key={sign} asWritten style={[styles.sign, signColour(sign)]}>
        {sign}
      </AdaptorText>
    ))}
    <Reading of={pair} />
  </>
);

/**
 * The height of `before` is reckoned from its neighbours: three lines of 22 and a margin of 1 make
 * 67, as do two signs of 25 and a god of 17. Change these together.
 */
const styles = StyleSheet.create({
  block: {marginTop: 20, gap: 10},
  title: {fontSize: type.text, lineHeight: 22, fontWeight: '600', color: colours.ink},
  note: {fontSize: type.caption, fontWeight: '400', color: colours.soft},
  step: {marginRight: 4, alignItems: 'center', borderRadius: 8, paddingVertical: 8},
  small: {
    textAlign: 'center',
    fontSize: type.caption,
    lineHeight: 17,
    color: colours.soft,
    fontVariant: ['tabular-nums'],
  },
  sign: {fontSize: type.title, lineHeight: 25, fontWeight: '600'},
  /** Height and margin together are those of a pair with its name, so that the columns line up. */
  before: {fontSize: type.side, lineHeight: 22, marginBottom: 1, textAlign: 'center', color: colours.soft},
  years: {flexDirection: 'row', flexWrap: 'wrap', rowGap: 4},
  year: {alignItems: 'center', borderRadius: 8, paddingVertical: 5},
  pair: {fontSize: type.body, lineHeight: 23, fontWeight: '600'},
});
