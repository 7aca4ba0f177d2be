import {observer} from 'mobx-react-lite';
import {useEffect} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {Button} from '../../../ground/kit/Button.tsx';
import {Press} from '../../../ground/kit/Press.tsx';
import {qiguaType} from '../../paipan/index.ts';
import {t} from '../../../ground/shell/I18n.ts';
import {colours, type} from '../../../ground/skins/look.ts';
import {Yaogua} from '../coins/Yaogua.tsx';
import {Heading, LyQiguaKuang, startText} from './LyQiguaKuang.tsx';
import {type CoinHost, OnlineQiguaAction} from './OnlineQiguaAction.ts';
import {LINES} from './tosses.ts';
import {TossList} from './TossList.tsx';
import {type MethodProps, useMethod} from './useMethod.ts';

const text = (name: string) => t(`bus.qigua.lyQigua.${name}`);
export const COINS = {width: 72, margin: 22};

/** Coins that are tossed on the screen: one press throws them, the next one lets them land. */
export const CopperQigua = observer(function CopperQigua(props: MethodProps & CoinHost & {noShadow?: boolean}) {
  const action = useMethod(OnlineQiguaAction, props);
  const {num, data, isYaoCoinIng, isQiguaing, yaogua} = action;
  const {qiguaData} = props;
  useEffect(() => action.receiveProps(qiguaData), [action, qiguaData]);
  const isDone = num === LINES;
  const label = `${text(isYaoCoinIng ? 'copperMessage3' : 'copperMessage1')}${num + 1}${text('copperMessage2')}`;
  return (
    <LyQiguaKuang
      qigua={qiguaType.APPOINTED}
      noShadow={props.noShadow}
      privateView={
        <>
          {isDone ? (
            <Heading>摇卦结束</Heading>
          ) : (
            <Heading>
              {text(isYaoCoinIng ? 'copperMessage3' : 'copperMessage1')}
              <AdaptorText style={styles.number}> {num + 1} </AdaptorText>
              {text('copperMessage2')}
            </Heading>
          )}
          <Press
            aria-label={isDone ? '铜钱' : label}
            style={styles.coins}
            activeOpacity={1}
            disabled={isQiguaing}
            onPress={action.press}
          >
            <Yaogua action={yaogua} imgStyle={COINS} isShowAttention={false} />
          </Press>
          {isDone && (
            <Button busy={isQiguaing} onPress={action.goQigua}>
              {startText(isQiguaing)}
            </Button>
          )}
          {num > 0 && !isDone && <TossesLeft num={num} />}
          <TossList data={data} />
        </>
      }
    />
  );
});

export const TossesLeft = ({num}: {num: number}) => (
  <View>
    <AdaptorText style={styles.left}>
      {text('yaoguaNum1')} {LINES - num} {text('yaoguaNum2')}
    </AdaptorText>
  </View>
);

const styles = StyleSheet.create({
  number: {fontSize: type.title, fontWeight: '700', color: colours.accent},
  coins: {paddingTop: 30, paddingBottom: 18},
  left: {fontSize: type.side, color: colours.faint, textAlign: 'center'},
});
