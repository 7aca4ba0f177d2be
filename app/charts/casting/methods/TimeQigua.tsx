/*
 * Shows the casting time in a picker, and `!time.isLunar` picks the calendar for the line below
 * it. The form leaves value, onChange and error alone: changes go through the props in `time`, and
 * missingIn has no case for this method, so its entry passes as it is.
 */
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {colours, type} from '../../../ground/skins/look.ts';
import {dateParts, DatePicker} from '../../inputs/index.ts';
import {Heading} from './LyQiguaKuang.tsx';
import type {MethodProps} from './MethodProps.ts';

/** The time itself makes the hexagram. */
export const TimeQigua = ({time, children}: MethodProps) => (
  <>
    <Heading>以这个时间起卦</Heading>
    <View style={styles.time}>
      <DatePicker {...time} hasArrow={false} textStyle={styles.text} />
      {/* The same moment in the other calendar. */}
      <AdaptorText style={styles.twin}>{dateParts(time.value, !time.isLunar).join(' ')}</AdaptorText>
    </View>
    {children}
  </>
);

const styles = StyleSheet.create({
  time: {alignItems: 'center', borderRadius: 10, paddingBottom: 12, backgroundColor: colours.ground},
  text: {fontSize: type.title, fontWeight: '600'},
  twin: {fontSize: type.side, color: colours.soft},
});
