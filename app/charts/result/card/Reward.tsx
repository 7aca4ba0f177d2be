/*
 * Draws an amount above the time left, aligned to the right, and nothing for a PLAIN chart.
 * rewardOf gives the sum and whether the wording says that it can be had.
 */
import {StyleSheet, View} from 'react-native';
import {type PaiPan, PLAIN, RUNNING} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {TimeLeft} from '../../../ground/kit/TimeLeft.tsx';
import {colours, type} from '../../../ground/skins/look.ts';
import {rewardOf} from '../rewardOf.ts';

/** The reward for answers, and how long it runs. */
export function Reward({paipan}: {paipan: PaiPan}) {
  const {paipantype, offerState, offerStopTime} = paipan;
  if (paipantype === PLAIN) return null;
  const {money, isEarned} = rewardOf(paipan);
  // Both lines share this colour, so any state but RUNNING turns them faint together.
  const color = offerState === RUNNING ? colours.gold : colours.faint;
  // With money at 50, isEarned gives 可得 50 易币, and otherwise 50 易币.
  return (
    <View style={styles.reward}>
      <AdaptorText style={[styles.amount, {color}]}>{isEarned ? `可得 ${money} 易币` : `${money} 易币`}</AdaptorText>
      <TimeLeft calm until={offerStopTime} style={[styles.time, {color}]} />
    </View>
  );
}

const styles = StyleSheet.create({
  reward: {alignItems: 'flex-end'},
  amount: {fontSize: type.text, lineHeight: 24, fontWeight: '600'},
  time: {fontSize: type.side, lineHeight: 20},
});
