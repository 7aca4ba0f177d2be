import {StyleSheet, View} from 'react-native';
import type {PaiPan} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {TimeLeft} from '../../../ground/kit/TimeLeft.tsx';
import {t} from '../../../ground/shell/I18n.ts';
import {colours, type} from '../../../ground/skins/look.ts';

const PLAIN = 1;
const RUNNING = 1;

/** What is set out for the answers to a question, and for how long. */
export function Reward({paipan: {paipantype, offerState, offerAmount, offerStopTime}}: {paipan: PaiPan}) {
  if (paipantype === PLAIN) return null;
  const color = offerState === RUNNING ? colours.gold : colours.faint;
  return (
    <View style={styles.reward}>
      <AdaptorText style={[styles.amount, {color}]}>
        {offerAmount} {t('bus.personal.paipanComponent.unit')}
      </AdaptorText>
      <TimeLeft until={offerStopTime} style={[styles.time, {color}]} />
    </View>
  );
}

const styles = StyleSheet.create({
  reward: {alignItems: 'flex-end'},
  amount: {fontSize: type.text, lineHeight: 24, fontWeight: '600'},
  time: {fontSize: type.side, lineHeight: 20},
});
