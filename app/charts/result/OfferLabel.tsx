/*
 * Draws the reward of a chart as an amount above a word for its state. A running reward is gold,
 * any other is faint. A plain chart has no reward and gets no label.
 */
import {StyleSheet, View} from 'react-native';
import {PLAIN, RUNNING, TO_ONE_MASTER} from '../paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Drawing} from '../../ground/skins/pictures/Drawing';
import {endedReward, runningReward} from '../../ground/skins/pictures/oldCoin.ts';
import {isIOS} from '../../ground/shell/device.ts';
import {t} from '../../ground/shell/I18n.ts';
import {colours, type} from '../../ground/skins/look.ts';

type Props = {
  paiPanType?: number;
  offerState?: number;
  money?: number;
  /** It is what one answer earns, and not the whole reward. */
  isEarned?: boolean;
};

/** Tells whether a chart's reward is still to be had, and how much it is. */
export function OfferLabel({paiPanType = PLAIN, offerState, money = 0, isEarned}: Props) {
  // A missing type counts as plain, so such a chart shows nothing even if money was passed.
  if (paiPanType === PLAIN) return null;
  const isRunning = offerState === RUNNING;
  // Picks the word for a running reward; it is used only while isRunning holds. A chart for one
  // master takes 'oneToOne' on either platform, and others take 'onDoing' on iOS and 'ongoing'
  // elsewhere.
  const running = paiPanType === TO_ONE_MASTER ? 'oneToOne' : isIOS() ? 'onDoing' : 'ongoing';
  const color = isRunning ? colours.gold : colours.faint;
  // With isEarned a word replaces the coin. A running reward of 50 reads "50 易币" in gold beside
  // the running coin; once ended, the same amount is faint with the 'end' word below.
  return (
    <View>
      <View style={styles.line}>
        {isEarned ? (
          <AdaptorText style={styles.earned}>{t('bus.personal.paipanComponent.earn')}</AdaptorText>
        ) : (
          <Drawing shapes={isRunning ? runningReward : endedReward} color={color} size={16} />
        )}
        <AdaptorText style={[styles.amount, {color}]}>{money} 易币</AdaptorText>
      </View>
      <AdaptorText style={[styles.state, {color}]}>
        {t(`bus.personal.paipanComponent.${isRunning ? running : 'end'}`)}
      </AdaptorText>
    </View>
  );
}

const styles = StyleSheet.create({
  line: {flexDirection: 'row', alignItems: 'center', gap: 4},
  earned: {fontSize: type.side, color: colours.soft},
  amount: {fontSize: type.text, lineHeight: 26, fontWeight: '600'},
  state: {fontSize: type.side, lineHeight: 20, textAlign: 'right'},
});
