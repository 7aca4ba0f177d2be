import Ellipsis from 'lucide-react-native/icons/ellipsis';
import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {CheckMark} from '../../ground/kit/CheckMark.tsx';
import {Menu, type MenuRow} from '../../ground/kit/Menu.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Drawn} from '../../ground/kit/press/drawn.ts';
import {Sign} from '../../ground/kit/Sign.tsx';
import {colours, type} from '../../ground/skins/look.ts';
import {ChartRow, joined, qimenKind, RUNNING, timestampFormat, TO_ONE_MASTER} from '../paipan/index.ts';
import type {OwnRow} from './GroupedCharts.ts';

type Props = {
  chart: OwnRow;
  /** The row is chosen by a press, and shows whether it is. */
  checked?: boolean;
  /** The acts for the chart. Drawing the row aside offers the same, which nobody can see. */
  acts?: readonly MenuRow[];
  onPress?(): void;
  onLongPress?(): void;
};

/** A chart as its list tells of it: what was asked, how it stands, and when. */
export const OwnChart = observer(function OwnChart({chart, checked, acts, onPress, onLongPress}: Props) {
  const {text, asks} = standing(chart);
  const isChosen = checked !== undefined;
  const row = (
    <ChartRow
      chart={chart}
      notes={[chart.figure?.name ?? qimenKind(chart) ?? bornOf(chart), timestampFormat(chart.saveTime, true)]}
      left={isChosen && <CheckMark checked={checked} />}
      right={
        acts && (
          <Menu small rows={acts}>
            <Sign icon={Ellipsis} size={18} color={colours.faint} />
          </Menu>
        )
      }
      mark={text && <AdaptorText style={[styles.mark, asks && styles.asks]}>{text}</AdaptorText>}
      onPress={isChosen ? null : onPress}
      onLongPress={onLongPress}
    />
  );
  if (!isChosen) return row;
  return (
    <Press role="checkbox" aria-checked={checked} style={styles.choice} onPress={onPress}>
      <View pointerEvents="none">
        <Drawn value>{row}</Drawn>
      </View>
    </Press>
  );
});

/** The birth, and whose it is where a question stands above. */
const bornOf = ({desc, born}: OwnRow) => born && joined([desc && born.names.join('、'), born.date]);

const VERIFIED = 3;

/** Tasks that are left come before those that are done. */
export function standing({isOwner, paipanType, offerState, offerAmount, ...counts}: OwnRow) {
  const {totalreplynum, feedbackreplynum, isVerification} = counts;
  const waiting = totalreplynum - feedbackreplynum;
  if (offerState === RUNNING && paipanType === TO_ONE_MASTER)
    return {text: totalreplynum ? '大师已解读' : '等待大师解读'};
  if (offerState === RUNNING)
    return {text: totalreplynum ? `悬赏中 · ${totalreplynum} 答` : `悬赏 ${offerAmount} 易币`};
  if (waiting > 0) return {text: `${waiting} 条待反馈`, asks: isOwner};
  // Their word on the whole matter tells more than that each answer has got its own.
  if (isVerification) return {text: isVerification === VERIFIED ? '已有结果' : '还没结果'};
  if (totalreplynum > 0) return {text: '已反馈'};
  return {text: paipanType === 0 ? '还没有回答' : ''};
}

const styles = StyleSheet.create({
  choice: {alignItems: 'stretch'},
  mark: {flexShrink: 0, fontSize: type.side, lineHeight: 20, color: colours.soft},
  asks: {color: colours.red},
});
