import X from 'lucide-react-native/icons/x';
import {observer} from 'mobx-react-lite';
import {useEffect} from 'react';
import {StyleSheet, View} from 'react-native';
import {qiguaType} from '../../paipan/index.ts';
import {Button} from '../../../ground/kit/Button.tsx';
import {Overlaid} from '../../../ground/kit/overlay.tsx';
import {Press} from '../../../ground/kit/Press.tsx';
import {Sign} from '../../../ground/kit/Sign.tsx';
import {canShake} from '../../../ground/platform/shake';
import {t} from '../../../ground/shell/I18n.ts';
import {getScreenWidth} from '../../../ground/shell/screen.ts';
import {Yaogua} from '../coins/Yaogua.tsx';
import {COINS, TossesLeft} from './CopperQigua.tsx';
import {Heading, LyQiguaKuang, startText} from './LyQiguaKuang.tsx';
import {ShakeQiguaAction} from './ShakeQiguaAction.ts';
import {LINES} from './tosses.ts';
import {TossList} from './TossList.tsx';
import {type MethodProps, useMethod} from './useMethod.ts';

const text = (name: string) => t(`bus.qigua.lyQigua.${name}`);
const callOf = (num: number) => `摇一摇开始第${num + 1}次摇卦`;

/** Coins that are thrown by shaking the phone. */
export const ShakeQigua = observer(function ShakeQigua(props: MethodProps) {
  const action = useMethod(ShakeQiguaAction, props);
  const {num, data, isQiguaing, isModal} = action;
  const {qiguaData} = props;
  useEffect(() => action.receiveProps(qiguaData), [action, qiguaData]);
  return (
    <>
      <LyQiguaKuang
        qigua={qiguaType.SHAKE}
        privateView={
          <View style={styles.entry}>
            <Heading>{num === LINES ? '摇卦结束' : num ? `已经摇了${num}次` : '拿稳手机，想着要问的事'}</Heading>
            <Button busy={isQiguaing} onPress={action.pressCard}>
              {num === LINES ? startText(isQiguaing) : text(num ? 'shakeContinue' : 'shakeStart')}
            </Button>
            {!isModal && num > 0 && <TossList data={data} />}
          </View>
        }
      />
      {isModal && (
        <Overlaid dismissible={false} dim="#00000059">
          <ShakeWindow action={action} />
        </Overlaid>
      )}
    </>
  );
});

const ShakeWindow = observer(function ShakeWindow({action}: {action: ShakeQiguaAction}) {
  const {num, data, isYaoCoinIng, isQiguaing, yaogua} = action;
  const isDone = num === LINES;
  return (
    <View style={styles.window}>
      <LyQiguaKuang
        qigua={qiguaType.SHAKE}
        noShadow
        privateView={
          <View style={styles.entry}>
            <View style={styles.coins}>
              <Yaogua action={yaogua} imgStyle={COINS} isShowAttention={false} />
            </View>
            <TossList data={data} />
            {!isYaoCoinIng && !isDone ? (
              <>
                <Heading>{callOf(num)}</Heading>
                {!canShake && (
                  <Button kind="soft" onPress={action.shake}>
                    不方便摇动，点这里代替
                  </Button>
                )}
              </>
            ) : (
              <Button busy={isQiguaing} onPress={isDone ? action.goQigua : action.stopCoin}>
                {isDone ? startText(isQiguaing) : text('shakeStop')}
              </Button>
            )}
            {num > 0 && !isDone && !isYaoCoinIng && <TossesLeft num={num} />}
          </View>
        }
      />
      <Press aria-label="关闭" style={styles.close} onPress={action.stopShake}>
        <Sign icon={X} size={22} color="#FFFFFF" />
      </Press>
    </View>
  );
});

const styles = StyleSheet.create({
  entry: {gap: 14},
  window: {width: getScreenWidth() - 40, alignSelf: 'center'},
  coins: {paddingTop: 34, paddingBottom: 6},
  close: {
    alignSelf: 'center',
    alignItems: 'center',
    marginTop: 18,
    borderWidth: 1.5,
    borderColor: '#FFFFFF',
    borderRadius: 22,
  },
});
