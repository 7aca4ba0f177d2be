/*
 * Draws the tossed lines in the order of `data`, the latest on top, and offers to start over after
 * a confirmation. The list remembers how many lines it began with: rows below that count show at
 * once, while later ones stay hidden and unspoken until LANDING has passed, so the result doesn't
 * run ahead of the coins.
 */
import {useEffect, useEffectEvent, useLayoutEffect, useRef, useState} from 'react';
import {Animated, StyleSheet, View} from 'react-native';
import {MovingSign, Yao} from '../../paipan/toCast/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {showCustomConfirm} from '../../../ground/kit/Confirm.tsx';
import {isStill, move} from '../../../ground/kit/move.ts';
import {Press} from '../../../ground/kit/Press.tsx';
import {announce} from '../../../ground/platform/announce';
import {readable} from '../../../ground/shell/I18n.ts';
import {colours, type} from '../../../ground/skins/look.ts';
import {LANDING} from '../coins/Flight.ts';
import {LINES, qiguaMap, type TossedLine, lineName} from './tosses.ts';

type Props = {data: readonly TossedLine[]; onRestart(): void};

/** The lines as they build up: the first toss lies at the bottom. */
export function TossList({data, onRestart}: Props) {
  // Lines that were there before the list aren't tossed before its eyes.
  const [before, setBefore] = useState(data.length);
  // After a restart the count must fall too, or new lines would pass for old ones. A list mounted
  // with three lines treats indexes 0 to 2 as old; once data is empty, `before` becomes 0 and the
  // next toss, index 0, counts as tossed. Setting state while rendering is fine here, since the
  // test fails on the next pass.
  if (data.length < before) setBefore(data.length);
  // This stands after the state above, so the empty list still lowers `before`.
  if (!data.length) return null;
  return (
    <View>
      <View style={styles.head}>
        <AdaptorText style={styles.left}>
          {data.length < LINES ? `还需 ${LINES - data.length} 次` : '六爻已成'}
        </AdaptorText>
        <Press style={styles.restart} onPress={() => askToRestart(onRestart)}>
          <AdaptorText style={[styles.restartText, {color: colours.accentStrong}]}>重新摇</AdaptorText>
        </Press>
      </View>
      {data.map(line => (
        <TossRow key={line.index} {...line} isTossed={line.index >= before} />
      ))}
    </View>
  );
}

const askToRestart = (restart: () => void) =>
  showCustomConfirm({
    title: '重新摇卦？',
    content: '已经摇出的爻会清空。',
    btnSource: [{text: '取消'}, {text: '重新摇', fun: restart}],
  });

function TossRow({value, index, isTossed}: TossedLine & {isTossed: boolean}) {
  const {name, isYang, moves, coins} = qiguaMap[value];
  // Starts hidden only for a fresh toss, and not when isStill() holds. For a row that starts at 1
  // the later move changes nothing.
  const [seen] = useState(() => new Animated.Value(isTossed && !isStill() ? 0 : 1));
  // Runs again whenever the tab is shown: leaving it stops what moves on it.
  useLayoutEffect(() => {
    // Nobody reads the line before the coins lie still.
    const wait = setTimeout(() => move(seen, 1), LANDING);
    return () => clearTimeout(wait);
  }, [seen]);
  const said = `${lineName(index)}${readable('、')}${readable(name)}`;
  // A ref, as clearing it needs no redraw. Old lines start as already said.
  const isUnsaid = useRef(isTossed);
  const say = useEffectEvent(() => {
    if (isUnsaid.current) announce(said);
    // Once spoken, the line stays silent when the effect runs again. If the timer was cleared
    // before it fired, the flag is still set and the next run speaks.
    isUnsaid.current = false;
  });
  useEffect(() => {
    const wait = setTimeout(say, LANDING);
    return () => clearTimeout(wait);
  }, []);
  return (
    <Animated.View accessible role="img" aria-label={readable(said, true)} style={[styles.row, {opacity: seen}]}>
      <AdaptorText style={styles.name}>{lineName(index)}</AdaptorText>
      <AdaptorText style={styles.kind}>{name}</AdaptorText>
      <Yao yang={isYang} width={64} height={8} />
      <View style={styles.mark}>{moves && <MovingSign yang={isYang} size={12} />}</View>
      <AdaptorText style={styles.coins}>{`(${coins})`}</AdaptorText>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  head: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
  left: {fontSize: type.side, color: colours.soft},
  restart: {alignItems: 'flex-end'},
  restartText: {fontSize: type.side},
  row: {flexDirection: 'row', alignItems: 'center', minHeight: 30},
  name: {width: 40, fontSize: type.side, color: colours.soft},
  kind: {width: 66, fontSize: type.side, fontWeight: '500', color: colours.ink},
  mark: {width: 22, alignItems: 'center'},
  coins: {flex: 1, fontSize: type.side, color: colours.faint, textAlign: 'right'},
});
