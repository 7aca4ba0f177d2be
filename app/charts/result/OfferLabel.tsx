import {type Ref, useImperativeHandle, useState} from 'react';
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {PictureView} from '../../ground/kit/PictureView.tsx';
import {Config} from './Config.ts';
import {isIOS} from '../../ground/shell/device.ts';
import {t} from '../../ground/shell/I18n.ts';
import {useScreen} from '../../ground/shell/screen.ts';
import {colours} from '../../ground/skins/look.ts';

const NO_OFFER = 1;
const RUNNING = 1;
const ENDED = 2;
const ENDED_GREY = '#C4C4C4';

export type OfferLabelRef = {update(paiPanType: number, offerState: number, money: number): void};

type Props = {
  ref?: Ref<OfferLabelRef>;
  /** 1 for a chart without a reward. */
  paiPanType?: number;
  /** 1 while the reward is open. */
  offerState?: number;
  money?: number;
  topDistance?: number;
  /** In place of its own corner of the chart's header. */
  offerViewStyle?: StyleProp<ViewStyle>;
  /** As the folding card has it: the amount before its unit. */
  isFolded?: boolean;
};

/** Tells whether a chart's reward is still to be had, and how much it is. What it was made with stays until `update`. */
export function OfferLabel({ref, paiPanType = NO_OFFER, offerState = ENDED, money, isFolded = false, ...props}: Props) {
  const [offer, setOffer] = useState({paiPanType, offerState, money});
  const {width} = useScreen();
  useImperativeHandle(ref, () => ({
    update: (paiPanType, offerState, money) => setOffer({paiPanType, offerState, money}),
  }));
  const corner = {...styles.corner, left: width * 0.85, width: width * 0.1};
  return (
    <View style={props.offerViewStyle ?? corner}>
      {offer.paiPanType !== NO_OFFER && (
        <Badge isRunning={offer.offerState === RUNNING} {...{money: offer.money, isFolded, ...props}} />
      )}
    </View>
  );
}

type BadgeProps = Pick<Props, 'money' | 'topDistance' | 'isFolded'> & {isRunning: boolean};

function Badge({isRunning, money, topDistance = 0, isFolded}: BadgeProps) {
  const pictures = Config.personal.paipanComponent;
  const onIOS = isIOS() && !isFolded;
  const [running, ended] = onIOS ? [pictures.onQAIOS, pictures.endQAIOS] : [pictures.rewardOrange, pictures.rewardGray];
  const color = isRunning ? 'red' : isFolded ? colours.ink : ENDED_GREY;
  const unit = t('bus.personal.paipanComponent.unit');
  const state = isRunning ? (onIOS ? 'onDoing' : 'ongoing') : 'end';
  return (
    <View style={[styles.badge, {marginTop: topDistance}]}>
      <PictureView source={isRunning ? running : ended} style={styles.picture} />
      <AdaptorText numberOfLines={1} style={[isFolded ? styles.foldedText : styles.amount, {color}]}>
        {isFolded ? `${money ?? 0}${unit}` : `${unit}${money ?? ''}`}
      </AdaptorText>
      <AdaptorText numberOfLines={1} style={[isFolded ? styles.foldedText : styles.state, {color}]}>
        {t(`bus.personal.paipanComponent.${state}`)}
      </AdaptorText>
    </View>
  );
}

const styles = StyleSheet.create({
  corner: {position: 'absolute', top: 2, paddingTop: 4},
  badge: {alignItems: 'center'},
  picture: {width: 35, height: 35},
  amount: {fontSize: 10},
  state: {fontSize: 8},
  foldedText: {fontSize: 9},
});
