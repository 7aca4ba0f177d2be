/*
 * Lists how often each element occurs in a chart and, below that, the notes that have something to
 * say. It keeps no state: everything is derived from the chart passed in, so another chart simply
 * replaces the lines.
 */
import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import {type BaziGuaxiang, isSummerTime} from '../../../almanac/bazi/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {spellsSigns} from '../../ground/shell/I18n.ts';
import {elementColours} from '../../ground/skins/elements.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {labelWidth} from '../../ground/kit/labelWidth.ts';

/** Readings that follow from all eight signs together. */
export const Signs = observer(function Signs({
  chart: {wuxing, taiyuan, minggong, relations, theTime, sunTime},
}: {
  chart: BaziGuaxiang;
}) {
  // The keys are the labels on screen, and their order is the order of the lines. An empty list of
  // relations joins to an empty string, and such a note is left out below, as is a chart without
  // sunTime. Summer time is looked up by theTime, not by the corrected sunTime.
  const notes = {
    胎元: taiyuan,
    命宫: minggong,
    天干: relations.gan.join('、'),
    地支: relations.zhi.join('、'),
    真太阳时: sunTime && (isSummerTime(theTime) ? `${sunTime}，已扣除夏令时` : sunTime),
  };
  // An element with a count of 0 is written as 缺 in a faint colour, while its name keeps its own.
  // The label width is measured over all the notes, even those left out, so it doesn't depend on
  // which lines appear.
  return (
    <View style={styles.block}>
      <View style={styles.elements}>
        {Object.entries(wuxing).map(([name, count]) => (
          <AdaptorText key={name} style={[styles.element, count === 0 && styles.missing]}>
            <AdaptorText style={[styles.name, {color: elementColours[name as keyof typeof elementColours]}]}>
              {name}
            </AdaptorText>{' '}
            {count || '缺'}
          </AdaptorText>
        ))}
      </View>
      {Object.entries(notes).map(
        ([name, text]) =>
          !!text && (
            <View key={name} style={styles.line}>
              <AdaptorText style={[styles.label, spellsSigns() && {width: labelWidth(Object.keys(notes), type.side)}]}>
                {name}
              </AdaptorText>
              <AdaptorText style={styles.text}>{text}</AdaptorText>
            </View>
          ),
      )}
    </View>
  );
});

/**
 * The label's 56 is the width for languages that don't spell the signs; otherwise the measured
 * width comes later in the style array and overrides it.
 */
const styles = StyleSheet.create({
  block: {marginTop: 12, gap: 6},
  elements: {flexDirection: 'row', justifyContent: 'space-between', paddingHorizontal: 6, marginBottom: 2},
  element: {fontSize: type.text, color: colours.ink, fontVariant: ['tabular-nums']},
  missing: {color: colours.faint},
  name: {fontSize: type.text, fontWeight: '600'},
  line: {flexDirection: 'row', gap: 8, paddingHorizontal: 6},
  label: {width: 56, fontSize: type.side, lineHeight: 20, color: colours.faint},
  text: {flex: 1, fontSize: type.side, lineHeight: 20, color: colours.ink},
});
