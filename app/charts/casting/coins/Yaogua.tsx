/*
 * Shows a row of coins that follow the observable state of an action. The observer reads the faces
 * and the spinning flag and hands them down as plain props. Each coin keeps a flight of its own,
 * and a layout effect turns a change of props into a throw, a landing or a coin that simply lies
 * there. The flight's two animated values then drive both faces and the shadow without another
 * render.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useEffectEvent, useLayoutEffect, useRef, useState} from 'react';
import {Animated, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {isStill} from '../../../ground/kit/move.ts';
import {t} from '../../../ground/shell/I18n.ts';
import {metals} from '../../../ground/skins/hues.ts';
import {colours, type} from '../../../ground/skins/look.ts';
import {Coin} from './Coin.tsx';
import {feel} from './feel.ts';
import {Flight} from './Flight.ts';
import type {YaoguaAction} from './YaoguaAction.ts';

type Props = {
  action: YaoguaAction;
  imgStyle?: {width: number; margin?: number};
  /** Says below the coins which side each one shows, and what to do while they spin. */
  isShowAttention?: boolean;
};

/**
 * Its margin also stands in when imgStyle gives a width alone. Half of it goes on either side of a
 * coin, so 20 leaves 10 left and right.
 */
const SIZE = {width: 50, margin: 20};

/** Three coins that spin and land. */
export const Yaogua = observer(function Yaogua({action, imgStyle = SIZE, isShowAttention = true}: Props) {
  const {coinData, yaoCoin} = action;
  const {width, margin = SIZE.margin} = imgStyle;
  return (
    <View>
      <View style={styles.row}>
        {coinData.map((value, coin) => (
          // A coin is its place in the row.
          <View key={coin} style={[styles.coin, {marginHorizontal: margin / 2}]}>
            <FlyingCoin coin={coin} value={value} size={width} isSpinning={yaoCoin} />
            {isShowAttention && !yaoCoin && <AdaptorText style={styles.side}>{sideName(value)}</AdaptorText>}
          </View>
        ))}
      </View>
      {isShowAttention && yaoCoin && <AdaptorText style={styles.side}>{t('bus.qigua.yaogua.attention')}</AdaptorText>}
    </View>
  );
});

export const sideName = (value: number) => t(`bus.qigua.yaogua.${value === 1 ? 'back' : 'front'}`);

type CoinProps = {coin: number; value: number; size: number; isSpinning: boolean};

function FlyingCoin({coin, value, size, isSpinning}: CoinProps) {
  const [flight] = useState(() => new Flight(coin, value));
  // Tells a landing from a coin that was at rest already: only one that was spinning falls and
  // clinks, any other is laid down at once.
  const wasSpinning = useRef(false);
  const follow = useEffectEvent(() => {
    if (isSpinning) {
      feel.prepare();
      flight.throw();
    } else if (wasSpinning.current) flight.land(value, () => feel.land(coin));
    else flight.lie(value);
    wasSpinning.current = isSpinning;
  });
  // Runs again whenever the tab is shown: leaving it stops what moves on it.
  useLayoutEffect(() => follow(), [isSpinning, value]);
  // Clears a landing that still waits and ends the endless loop. A fall cut short here doesn't
  // report the ground, so no clink follows. The 0 is just a side to rest on.
  useEffect(() => () => flight.lie(0), [flight]);

  // Seen from above: a coin in the air is nearer, and its shadow falls farther away.
  const inAir = (onTable: number, top: number) =>
    flight.height.interpolate({inputRange: [0, 1], outputRange: [onTable, top]});
  // The back runs half a turn ahead of the front, and hidden backfaces leave one of them to be
  // seen. Interpolation goes on past 1: a fall that ends at 1.5 gives the front 540deg and the
  // back 720deg, so the back shows.
  const turned = (from: string, to: string) => flight.turn.interpolate({inputRange: [0, 1], outputRange: [from, to]});
  // The rotation stands last so that the lift and the growth aren't turned with the coin. At size
  // 50 the top of the flight is 18 higher.
  const side = (rotateX: Animated.AnimatedInterpolation<string>) => [
    styles.face,
    {transform: [{perspective: 600}, {translateY: inAir(0, -size * 0.36)}, {scale: inAir(1, 1.1)}, {rotateX}]},
  ];
  // The shadow is a thick border around an empty middle: at size 50 it is 17 wide and leaves 16
  // open.
  return (
    <View style={{width: size, height: size}}>
      <Animated.View
        style={[
          styles.shadow,
          {width: size, height: size, borderRadius: size / 2, borderWidth: size * 0.34},
          {opacity: inAir(0.45, 0.16)},
          {transform: [{translateY: inAir(size * 0.055, size * 0.24)}, {scale: inAir(0.95, 0.72)}]},
        ]}
      />
      {/* Without motion a spinning coin is one that shows nothing yet. */}
      <Animated.View style={[side(turned('0deg', '360deg')), isSpinning && isStill() && styles.undecided]}>
        <Coin side="front" size={size} />
      </Animated.View>
      <Animated.View style={[side(turned('180deg', '540deg')), isSpinning && isStill() && styles.undecided]}>
        <Coin side="back" size={size} />
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', justifyContent: 'center'},
  coin: {alignItems: 'center'},
  face: {position: 'absolute', top: 0, left: 0, backfaceVisibility: 'hidden'},
  /** Light falls through the hole. */
  shadow: {position: 'absolute', borderColor: metals.shadow, filter: 'blur(3px)'},
  undecided: {opacity: 0.35},
  side: {marginTop: 12, fontSize: type.side, color: colours.soft, textAlign: 'center'},
});
