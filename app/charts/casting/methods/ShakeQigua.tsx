/*
 * Collects six tosses in an overlay, where a shake starts a toss and a button ends it. useTosses
 * reads the lines from `value` and writes each finished toss back through onChange, so closing the
 * overlay loses none of them. The local state is only whether the overlay is open. After the sixth
 * toss it closes by itself, and the card then offers props.children, the button that casts.
 */
import X from 'lucide-react-native/icons/x';
import {observer} from 'mobx-react-lite';
import {useEffect, useEffectEvent, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {Button} from '../../../ground/kit/Button.tsx';
import {Overlaid} from '../../../ground/kit/overlay.tsx';
import {Press} from '../../../ground/kit/Press.tsx';
import {Sign} from '../../../ground/kit/Sign.tsx';
import {canShake, onShake} from '../../../ground/platform/shake';
import {t} from '../../../ground/shell/I18n.ts';
import {getScreenWidth} from '../../../ground/shell/screen.ts';
import {colours, space} from '../../../ground/skins/look.ts';
import {LANDING} from '../coins/Flight.ts';
import {Yaogua} from '../coins/Yaogua.tsx';
import {COINS} from './CopperQigua.tsx';
import {Heading} from './LyQiguaKuang.tsx';
import type {MethodProps} from './MethodProps.ts';
import {TossList} from './TossList.tsx';
import {useTosses} from './useTosses.ts';

const text = (name: string) => t(`bus.qigua.lyQigua.${name}`);

/** Coins that are thrown by shaking the phone, in a window of their own. */
export const ShakeQigua = observer(function ShakeQigua(props: MethodProps) {
  const [isOpen, setOpen] = useState(false);
  const {yaogua, data, num, isDone, startCoin, stopCoin} = useTosses(props);
  // startCoin is made anew at each render and knows the count of that render. The effect event
  // calls the latest one, so the listener needn't be renewed after each toss. Shakes during a
  // toss, or after the sixth, end in startCoin's own test.
  const shake = useEffectEvent(startCoin);
  // What onShake returns serves as the cleanup, so shakes are heard only while the window is open.
  useEffect(() => (isOpen ? onShake(() => shake()) : undefined), [isOpen]);
  useEffect(() => {
    if (!isDone) return;
    // Not before the last coins lie still.
    const wait = setTimeout(() => setOpen(false), LANDING + 300);
    // If the lines are cleared before the time is up, isDone turns false and the timer goes, so
    // the window stays open for the new tosses.
    return () => clearTimeout(wait);
  }, [isDone]);
  // A toss under way is dropped; those made stay.
  const close = () => {
    // This path doesn't call onChange, so the entry keeps its finished lines. With two of them,
    // the window next opens on the third toss.
    if (yaogua.yaoCoin) yaogua.reset();
    setOpen(false);
  };
  const list = <TossList data={data} onRestart={() => props.onChange('')} />;
  const end = <Heading>摇卦结束</Heading>;
  // The list stands either on the card or in the window, not in both, because each TossList
  // announces new lines itself and two would speak twice. A list mounted after the window closes
  // counts its lines as old and shows them at once.
  return (
    <>
      {isDone ? (
        <>
          {end}
          {props.children}
        </>
      ) : (
        <>
          <Heading>{num ? `已经摇了${num}次` : '拿稳手机，想着要问的事'}</Heading>
          <Button onPress={() => setOpen(true)}>{text(num ? 'shakeContinue' : 'shakeStart')}</Button>
        </>
      )}
      {!isOpen && list}
      {isOpen && (
        <Overlaid dismissible="byKey" onDismiss={close}>
          <View style={styles.window}>
            <View style={styles.card}>
              {isDone ? end : <Heading>{`摇一摇开始第${num + 1}次摇卦`}</Heading>}
              <View style={styles.coins}>
                <Yaogua action={yaogua} imgStyle={COINS} isShowAttention={false} />
              </View>
              {yaogua.yaoCoin && <Button onPress={stopCoin}>{text('shakeStop')}</Button>}
              {!yaogua.yaoCoin && !isDone && !canShake && (
                <Button kind="soft" onPress={startCoin}>
                  不方便摇动，点这里代替
                </Button>
              )}
              {list}
            </View>
            <Press aria-label="关闭" style={styles.close} onPress={close}>
              <Sign icon={X} size={22} color={colours.onStrong} />
            </Press>
          </View>
        </Overlaid>
      )}
    </>
  );
});

const styles = StyleSheet.create({
  window: {width: getScreenWidth() - 40, alignSelf: 'center'},
  card: {gap: 16, borderRadius: space.radius, padding: space.padding, backgroundColor: colours.card},
  coins: {paddingTop: 34, paddingBottom: 6},
  close: {
    alignSelf: 'center',
    alignItems: 'center',
    marginTop: 18,
    borderWidth: 1.5,
    borderColor: colours.onStrong,
    borderRadius: space.touch / 2,
  },
});
