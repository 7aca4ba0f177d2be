import {actionBound, makeObservable, observable} from 'mobx';
import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import {qiguaType, Yao} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {Press} from '../../../ground/kit/Press.tsx';
import {Log} from '../../../ground/shell/Log.ts';
import {colours, type} from '../../../ground/skins/look.ts';
import {Entry} from './Entry.tsx';
import {LyQiguaKuang} from './LyQiguaKuang.tsx';
import {MethodAction, type MethodHost} from './MethodAction.ts';
import {formatQiguaData, LINES, qiguaMap, yaoName} from './tosses.ts';
import {type MethodProps, useMethod} from './useMethod.ts';

const UNCHOSEN = -1;
/** Line codes by how many coins show their back. */
const BY_BACKS = [1, 0, 3, 2];

/** Lines that were tossed elsewhere, chosen one by one. */
export class YaoComponentAction extends MethodAction {
  /** The top line first. `name` counts the lines from the lowest, 0. */
  data: {name: number; value: number}[];

  constructor(host: MethodHost) {
    super(host);
    const restored = formatQiguaData(host.qiguaData ?? '');
    this.data = Array.from({length: LINES}, (_, place) => {
      const name = LINES - 1 - place;
      return {name, value: restored.find(({index}) => index === name)?.value ?? UNCHOSEN};
    });
    makeObservable(this, {data: observable, setValue: actionBound});
  }

  setValue(value: number, line: number) {
    this.data[LINES - 1 - line].value = value;
  }

  protected isComplete() {
    if (this.data.every(({value}) => value !== UNCHOSEN)) return true;
    Log.warn('您还有爻没有选择哟');
    return false;
  }

  protected read() {
    return this.data.map(({value}) => value).join();
  }
}

export const ManualQigua = observer(function ManualQigua(props: MethodProps) {
  const action = useMethod(YaoComponentAction, props);
  return (
    <LyQiguaKuang
      qigua={qiguaType.MANNUAL}
      privateView={
        <Entry action={action}>
          <View style={styles.lines}>
            <View style={styles.row}>
              <View style={styles.name} />
              {BY_BACKS.map(code => (
                <View key={code} style={styles.kind}>
                  <AdaptorText style={styles.kindName}>{qiguaMap[code].name}</AdaptorText>
                  <AdaptorText style={styles.coins}>{qiguaMap[code].coins.slice(1, -1)}</AdaptorText>
                </View>
              ))}
            </View>
            {action.data.map(({name, value}) => (
              <View key={name} role="radiogroup" aria-label={yaoName[name]} style={styles.row}>
                <AdaptorText style={styles.name}>{yaoName[name]}</AdaptorText>
                {BY_BACKS.map(code => (
                  <Choice key={code} code={code} on={code === value} onPress={() => action.setValue(code, name)} />
                ))}
              </View>
            ))}
          </View>
        </Entry>
      }
    />
  );
});

function Choice({code, on, onPress}: {code: number; on: boolean; onPress(): void}) {
  const {name, isYang, mark} = qiguaMap[code];
  return (
    <Press role="radio" aria-checked={on} aria-label={name} style={[styles.choice, on && styles.on]} onPress={onPress}>
      <View style={styles.drawn}>
        <Yao yang={isYang} width={32} height={8} color={on ? colours.accent : '#B4BAC4'} />
        {mark !== '' && <AdaptorText style={[styles.mark, on && styles.moving]}>{mark}</AdaptorText>}
      </View>
    </Press>
  );
}

const styles = StyleSheet.create({
  lines: {gap: 6},
  row: {flexDirection: 'row', alignItems: 'center', gap: 6},
  name: {width: 38, fontSize: type.side, color: colours.soft},
  kind: {flex: 1, alignItems: 'center'},
  kindName: {fontSize: type.side, fontWeight: '500', color: colours.ink},
  coins: {fontSize: type.caption, color: colours.faint},
  choice: {flex: 1, minWidth: 0, minHeight: 40, borderRadius: 8, alignItems: 'center', backgroundColor: colours.ground},
  on: {backgroundColor: colours.accentSoft},
  drawn: {flexDirection: 'row', alignItems: 'center', gap: 4},
  mark: {fontSize: type.side, lineHeight: 16, fontWeight: '700', color: '#B4BAC4'},
  moving: {color: colours.red},
});
