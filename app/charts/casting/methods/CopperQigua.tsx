/*
 * Leads through the tosses one press at a time and lists the results below the coins. useTosses
 * holds the state and does the throwing; yaoCoin decides what the heading says and whether a press
 * starts or stops the coins. Once isDone is set, the heading changes and the children appear.
 * Restarting hands an empty value to the owner instead of clearing anything here.
 */
import {observer} from 'mobx-react-lite';
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {Press} from '../../../ground/kit/Press.tsx';
import {t} from '../../../ground/shell/I18n.ts';
import {Log} from '../../../ground/shell/Log.ts';
import {colours, type} from '../../../ground/skins/look.ts';
import {Yaogua} from '../coins/Yaogua.tsx';
import {Heading} from './LyQiguaKuang.tsx';
import {TossList} from './TossList.tsx';
import {type CoinProps, useTosses} from './useTosses.ts';

const text = (name: string) => t(`bus.qigua.lyQigua.${name}`);
export const COINS = {width: 72, margin: 22};

/** Coins that are tossed on the screen: one press throws them, the next one lets them land. */
export const CopperQigua = observer(function CopperQigua(props: CoinProps) {
  const {yaogua, data, num, isDone, startCoin, stopCoin} = useTosses(props);
  const before = text(yaogua.yaoCoin ? 'copperMessage3' : 'copperMessage1');
  const after = text('copperMessage2');
  // The finished state is checked first, so that a press after the last toss only warns and
  // neither starts nor stops the coins.
  const press = () => {
    if (isDone) Log.warn(text('Prompt'));
    else if (yaogua.yaoCoin) stopCoin();
    else startCoin();
  };
  return (
    <>
      {isDone ? (
        <Heading>摇卦结束</Heading>
      ) : (
        <Heading>
          {before}
          <AdaptorText style={[styles.number, {color: colours.accentStrong}]}> {num + 1} </AdaptorText>
          {after}
        </Heading>
      )}
      <Press
        aria-label={isDone ? '铜钱' : `${before}${num + 1}${after}`}
        style={styles.coins}
        activeOpacity={1}
        onPress={press}
      >
        <Yaogua action={yaogua} imgStyle={COINS} isShowAttention={false} />
      </Press>
      {isDone && props.children}
      <TossList data={data} onRestart={() => props.onChange('')} />
    </>
  );
});

const styles = StyleSheet.create({
  number: {fontSize: type.title, fontWeight: '600'},
  coins: {paddingTop: 14, paddingBottom: 2},
});
