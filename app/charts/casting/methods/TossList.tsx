import {useLayoutEffect, useState} from 'react';
import {Animated, StyleSheet, View} from 'react-native';
import {Yao} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {isStill, move} from '../../../ground/kit/motion/motion.ts';
import {colours, type} from '../../../ground/skins/look.ts';
import {LANDING} from '../coins/Flight.ts';
import {qiguaMap, type TossedLine, yaoName} from './tosses.ts';

/** The lines as they build up: the first toss lies at the bottom. */
export function TossList({data}: {data: readonly TossedLine[]}) {
  // Lines that were there before the list aren't tossed before its eyes.
  const [before] = useState(data.length);
  return (
    <View style={data.length > 0 && styles.list}>
      {data.map(line => (
        <TossRow key={line.index} {...line} isTossed={line.index >= before} />
      ))}
    </View>
  );
}

function TossRow({value, index, isTossed}: TossedLine & {isTossed: boolean}) {
  const {name, isYang, mark, coins} = qiguaMap[value];
  const [seen] = useState(() => new Animated.Value(isTossed && !isStill() ? 0 : 1));
  // Runs again whenever the tab is shown: leaving it stops what moves on it.
  useLayoutEffect(() => {
    // Nobody reads the line before the coins lie still.
    const wait = setTimeout(() => move(seen, 1), LANDING);
    return () => clearTimeout(wait);
  }, [seen]);
  return (
    <Animated.View style={[styles.row, {opacity: seen}]}>
      <AdaptorText style={styles.name}>{yaoName[index]}:</AdaptorText>
      <AdaptorText style={styles.kind}>{name}</AdaptorText>
      <Yao yang={isYang} width={64} height={8} />
      <AdaptorText style={styles.mark}>{mark}</AdaptorText>
      <AdaptorText style={styles.coins}>{coins}</AdaptorText>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  list: {marginTop: 12},
  row: {flexDirection: 'row', alignItems: 'center', height: 30},
  name: {width: 44, fontSize: type.side, color: colours.soft},
  kind: {width: 44, fontSize: type.side, fontWeight: '500', color: colours.ink},
  mark: {width: 30, fontSize: type.text, fontWeight: '700', color: colours.red, textAlign: 'center'},
  coins: {flex: 1, fontSize: type.side, color: colours.faint, textAlign: 'right'},
});
