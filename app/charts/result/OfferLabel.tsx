import {type Ref, useImperativeHandle, useState} from 'react';
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';
import {ENDED, PLAIN, RUNNING, TO_ONE_MASTER} from '../paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {PictureView} from '../../ground/kit/PictureView.tsx';
import {Config} from './Config.ts';
import {isIOS} from '../../ground/shell/device.ts';
import {t} from '../../ground/shell/I18n.ts';
import {colours, type} from '../../ground/skins/look.ts';

export type OfferLabelRef = {update(paiPanType: number, offerState: number, money: number): void};

type Props = {
  ref?: Ref<OfferLabelRef>;
  paiPanType?: number;
  offerState?: number;
  money?: number;
  /** It is what one answer earns, and not the whole reward. */
  isEarned?: boolean;
  topDistance?: number;
  offerViewStyle?: StyleProp<ViewStyle>;
};

/** Tells whether a chart's reward is still to be had, and how much it is. The first values stay until `update`. */
export function OfferLabel({ref, paiPanType = PLAIN, offerState = ENDED, money, topDistance = 0, ...props}: Props) {
  const [offer, setOffer] = useState({paiPanType, offerState, money});
  useImperativeHandle(ref, () => ({
    update: (paiPanType, offerState, money) => setOffer({paiPanType, offerState, money}),
  }));
  if (offer.paiPanType === PLAIN) return null;
  const isRunning = offer.offerState === RUNNING;
  const state = isRunning ? (isIOS() ? 'onDoing' : 'ongoing') : 'end';
  return (
    <View style={[{marginTop: topDistance}, props.offerViewStyle]}>
      <Badge
        isRunning={isRunning}
        money={offer.money ?? 0}
        isEarned={props.isEarned}
        state={isRunning && offer.paiPanType === TO_ONE_MASTER ? 'oneToOne' : state}
      />
    </View>
  );
}

type BadgeProps = {isRunning: boolean; money: number; isEarned?: boolean; state: string};

function Badge({isRunning, money, isEarned = false, state}: BadgeProps) {
  const {onQAIOS, endQAIOS, rewardOrange, rewardGray} = Config.personal.paipanComponent;
  const [running, ended] = isIOS() ? [onQAIOS, endQAIOS] : [rewardOrange, rewardGray];
  const color = isRunning ? colours.gold : colours.faint;
  return (
    <>
      <View style={styles.line}>
        {isEarned ? (
          <AdaptorText style={styles.earned}>{t('bus.personal.paipanComponent.earn')}</AdaptorText>
        ) : (
          <PictureView source={isRunning ? running : ended} style={styles.picture} />
        )}
        <AdaptorText style={[styles.amount, {color}]}>
          {money} {t('bus.personal.paipanComponent.unit')}
        </AdaptorText>
      </View>
      <AdaptorText style={[styles.state, {color}]}>{t(`bus.personal.paipanComponent.${state}`)}</AdaptorText>
    </>
  );
}

const styles = StyleSheet.create({
  line: {flexDirection: 'row', alignItems: 'center', gap: 4},
  picture: {width: 16, height: 16},
  earned: {fontSize: type.side, color: colours.soft},
  amount: {fontSize: type.text, lineHeight: 26, fontWeight: '600'},
  state: {fontSize: type.side, lineHeight: 20, textAlign: 'right'},
});
