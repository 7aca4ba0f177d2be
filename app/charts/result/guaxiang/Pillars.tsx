import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import {guaxiangRules, Reading} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {FontSizeStore} from '../../../ground/shell/FontSizeStore.ts';
import {readable, spellsSigns} from '../../../ground/shell/I18n.ts';
import {colours, type} from '../../../ground/skins/look.ts';
import type {Guaxiang} from './LyGuaxiangVm.ts';

const names = ['年', '月', '日', '时'];
/** Month and day rule over the lines, which are held against their branches. */
const RULING = [1, 2];

/** The four pillars of the chart's time, and the branches that its decade leaves void. */
export const Pillars = observer(function Pillars({guaxiang: {sizhu = '', xunkong = ''}}: {guaxiang: Guaxiang}) {
  const pillars = sizhu.replace(/\s/g, '').match(/../g) ?? [];
  if (!pillars.length) return null;
  // In a language that spells the signs, their names say the rest, too.
  const column = spellsSigns() && [styles.spelled, {minWidth: 56 + 6 * FontSizeStore.fontS}];
  const beside = (sign: string) => (spellsSigns() ? '' : readable(sign));
  // On small phones the largest letters would need a second line, and take its height from the hexagram.
  const text = [styles.text, FontSizeStore.fontS > 0 && styles.large];
  return (
    <View style={styles.row}>
      {pillars.map(([stem, branch], index) => {
        const rules = RULING.includes(index);
        return (
          <View key={index} style={column}>
            <AdaptorText asWritten style={[text, rules && styles.ruling]}>
              {stem}
              <AdaptorText
                asWritten
                style={[text, rules && [styles.ruling, {color: guaxiangRules.getZhiColor(branch)}]]}
              >
                {branch}
              </AdaptorText>
              {beside(names[index])}
            </AdaptorText>
            <Reading of={stem + branch} />
            <Reading of={names[index]} />
          </View>
        );
      })}
      <View style={column}>
        <AdaptorText asWritten style={text}>
          {beside('空')}
          {xunkong}
        </AdaptorText>
        <Reading of={xunkong} />
        <Reading of="旬空" />
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  row: {flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 4, rowGap: 2},
  // In columns, each name below its signs, and below it what it is the name of.
  spelled: {flexGrow: 1, flexBasis: 0},
  text: {fontSize: type.body, lineHeight: 24, color: colours.soft},
  large: {fontSize: type.text},
  ruling: {fontWeight: '600', color: colours.ink},
});
