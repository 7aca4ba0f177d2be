/*
 * Shows one chart as a table, its signs and its fortunes, and can try out neighbouring hours. Only
 * the distance from the given chart is kept as state; the chart for that distance is cast anew on
 * each render and handed to all three parts, so they agree with each other.
 */
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import type {BaziGuaxiang} from '../../../almanac/bazi/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {colours, type} from '../../ground/skins/look.ts';
import {BaziTable} from './BaziTable.tsx';
import {Fortunes} from './Fortunes.tsx';
import {type BirthGiven, chartAt, FARTHEST} from './otherHour.ts';
import {Signs} from './Signs.tsx';

type Props = {
  chart: BaziGuaxiang;
  /**
   * Supplies what chartAt needs besides the time, such as sex and city; the chart itself gives
   * only its time.
   */
  birth: BirthGiven;
  /** Lets the reader look at the hours before and after, since many know theirs only roughly. The chart stays as it is. */
  canMove?: boolean;
};

/** The four pillars of somebody, with all that is read from them. */
export function Pillars({chart, birth, canMove = false}: Props) {
  // Branches of the day away from the given chart, negative for earlier ones; 0 is the chart
  // itself.
  const [branches, move] = useState(0);
  // At 0 nothing is cast. The distance is counted from the given chart and not from the one shown,
  // and a time that can't be cast falls back to the given chart.
  const shown = (branches && chartAt(chart, birth, branches)) || chart;
  // The last five characters are the clock time and the fourth branch is that of the hour:
  // '1990-06-15 07:20' gives '07:20 辰时'.
  const hour = `${shown.theTime.slice(-5)} ${shown.sizhuZhi[3]}时`;
  const step = (by: number) => {
    const next = branches + by;
    // The chart is cast here only to learn whether it exists. Without one, or more than six
    // branches away, there is no handler, and that is what disables the button.
    return Math.abs(next) <= FARTHEST && chartAt(chart, birth, next) ? () => move(next) : undefined;
  };
  return (
    <>
      {canMove && (
        <View style={styles.bar}>
          <Step label="上个时辰" onPress={step(-1)} />
          <Press disabled={!branches} style={styles.hour} onPress={() => move(0)}>
            <AdaptorText style={[styles.text, !!branches && {color: colours.accentStrong}]}>
              {branches ? `试看 ${hour} · 换回` : hour}
            </AdaptorText>
          </Press>
          <Step label="下个时辰" onPress={step(1)} />
        </View>
      )}
      <BaziTable chart={shown} />
      <Signs chart={shown} />
      <Fortunes chart={shown} />
    </>
  );
}

const Step = ({label, onPress}: {label: string; onPress: (() => void) | undefined}) => {
  const colour = onPress ? colours.soft : colours.outline;
  // The wording decides the side of the arrow: a label starting with 上 points back, any other
  // forward.
  const isBack = label.startsWith('上');
  return (
    <Press disabled={!onPress} style={styles.step} onPress={onPress}>
      {isBack && <Sign icon={ChevronLeft} size={16} color={colour} />}
      <AdaptorText style={[styles.text, {color: colour}]}>{label}</AdaptorText>
      {!isBack && <Sign icon={ChevronRight} size={16} color={colour} />}
    </Press>
  );
};

const styles = StyleSheet.create({
  bar: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
  step: {flexDirection: 'row', alignItems: 'center', paddingHorizontal: 4},
  hour: {flex: 1, alignItems: 'center', justifyContent: 'center'},
  text: {fontSize: type.side, color: colours.soft, fontVariant: ['tabular-nums']},
});
