import {actionBound, makeObservable, observable} from 'mobx';
import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import {qiguaType} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {CheckBox} from '../../../ground/kit/CheckBox.tsx';
import {Field} from '../../../ground/kit/Field.tsx';
import {Config} from '../Config.ts';
import {t} from '../../../ground/shell/I18n.ts';
import {Log} from '../../../ground/shell/Log.ts';
import {colours, type} from '../../../ground/skins/look.ts';
import {Entry} from './Entry.tsx';
import {LyQiguaKuang} from './LyQiguaKuang.tsx';
import {MethodAction, type MethodHost} from './MethodAction.ts';
import {type MethodProps, useMethod} from './useMethod.ts';

/** Two numbers, and where the moving line comes from. */
export class EvenQiguaAction extends MethodAction {
  evenQigua1 = '';
  evenQigua2 = '';
  movingTime = false;
  evenNumbersSum = false;

  constructor(host: MethodHost) {
    super(host);
    Object.assign(this, numbersOf(host.qiguaData));
    makeObservable(this, {
      evenQigua1: observable,
      evenQigua2: observable,
      movingTime: observable,
      evenNumbersSum: observable,
      set: actionBound,
    });
  }

  set(entry: Partial<Pick<EvenQiguaAction, 'evenQigua1' | 'evenQigua2' | 'movingTime' | 'evenNumbersSum'>>) {
    Object.assign(this, entry);
  }

  protected read() {
    const {evenQigua1, evenQigua2, movingTime, evenNumbersSum} = this;
    const isNumber = new RegExp(Config.qigua.lyEvenQigua.evenReg);
    const wrong = [evenQigua1, evenQigua2].findIndex(number => !isNumber.test(number));
    if (wrong < 0) return JSON.stringify({evenQigua1, evenQigua2, movingTime, evenNumbersSum});
    Log.warn(t(`bus.qigua.lyQigua.evenError${wrong + 1}`));
  }
}

function numbersOf(qiguaData = '') {
  try {
    const {evenQigua1, evenQigua2} = JSON.parse(qiguaData);
    return {evenQigua1: String(evenQigua1 ?? ''), evenQigua2: String(evenQigua2 ?? '')};
  } catch {
    return {};
  }
}

export const EvenQigua = observer(function EvenQigua(props: MethodProps) {
  const action = useMethod(EvenQiguaAction, props);
  const {evenQigua1, evenQigua2, movingTime, evenNumbersSum, set} = action;
  const field = {inputMode: 'numeric', maxLength: 12} as const;
  const option = {style: styles.option, rightTextStyle: styles.optionText, checkImageStyle: {width: 20}};
  return (
    <LyQiguaKuang
      qigua={qiguaType.EVEN}
      privateView={
        <Entry action={action}>
          <View style={styles.numbers}>
            <View style={styles.number}>
              <Field
                {...field}
                label="第一个数"
                placeholder="上卦"
                value={evenQigua1}
                onChangeText={text => set({evenQigua1: text})}
              />
            </View>
            <View style={styles.number}>
              <Field
                {...field}
                label="第二个数"
                placeholder="下卦"
                value={evenQigua2}
                onChangeText={text => set({evenQigua2: text})}
              />
            </View>
          </View>
          <View>
            <CheckBox
              {...option}
              rightText="用时辰定动爻"
              isChecked={movingTime}
              onClick={() => set({movingTime: !movingTime})}
            />
            <CheckBox
              {...option}
              rightText="用两数之和定动爻"
              isChecked={evenNumbersSum}
              onClick={() => set({evenNumbersSum: !evenNumbersSum})}
            />
            <AdaptorText style={styles.note}>都选时两者相加，都不选时用两数之和。</AdaptorText>
          </View>
        </Entry>
      }
    />
  );
});

const styles = StyleSheet.create({
  numbers: {flexDirection: 'row', gap: 12},
  number: {flex: 1},
  option: {justifyContent: 'center'},
  note: {fontSize: 12, color: colours.faint},
  optionText: {fontSize: type.side, color: colours.soft},
});
