import ChevronRight from 'lucide-react-native/icons/chevron-right';
import {actionBound, makeObservable, observable} from 'mobx';
import {observer} from 'mobx-react-lite';
import {useEffect} from 'react';
import {StyleSheet, View} from 'react-native';
import {divineNameData, qiguaType} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {AutoLockButton} from '../../../ground/kit/AutoLockButton.tsx';
import {Sign} from '../../../ground/kit/Sign.tsx';
import {t} from '../../../ground/shell/I18n.ts';
import {emitter} from '../../../ground/shell/ListenerManager.ts';
import {Log} from '../../../ground/shell/Log.ts';
import {gotoCheck} from '../../../ground/shell/powers.ts';
import {colours, type} from '../../../ground/skins/look.ts';
import {type ChosenName, MAIN, NAME_CHOSEN, NO_NAME} from '../divineNames.ts';
import {Entry} from './Entry.tsx';
import {LyQiguaKuang} from './LyQiguaKuang.tsx';
import {MethodAction, type MethodHost} from './MethodAction.ts';
import {type MethodProps, useMethod} from './useMethod.ts';

const choices = [{name: '请选择', value: NO_NAME}, ...divineNameData.flatMap(({gongValue}) => gongValue)];
const nameOf = (code: string) => choices.find(({value}) => value === code)?.name;

/** A hexagram that is known by its name, and the one that it changes into. */
export class DivineNameQiguaAction extends MethodAction {
  zhuguaCode = NO_NAME;
  bianguaCode = NO_NAME;

  constructor(host: MethodHost) {
    super(host);
    this.restore(host.qiguaData);
    makeObservable(this, {zhuguaCode: observable, bianguaCode: observable, choose: actionBound});
  }

  choose({type, value}: ChosenName) {
    if (type === MAIN) this.zhuguaCode = value;
    else this.bianguaCode = value;
  }

  protected isComplete() {
    if (this.zhuguaCode !== NO_NAME && this.bianguaCode !== NO_NAME) return true;
    Log.warn(t('bus.qigua.errSelected'));
    return false;
  }

  protected read() {
    const {zhuguaCode, bianguaCode} = this;
    return JSON.stringify({zhuguaCode, bianguaCode});
  }

  protected clear() {
    this.zhuguaCode = this.bianguaCode = NO_NAME;
  }

  private restore(qiguaData = '') {
    try {
      const codes = JSON.parse(qiguaData);
      if (!nameOf(codes.zhuguaCode) || !nameOf(codes.bianguaCode)) return;
      this.zhuguaCode = codes.zhuguaCode;
      this.bianguaCode = codes.bianguaCode;
    } catch {}
  }
}

export const DivineNameQigua = observer(function DivineNameQigua(props: MethodProps) {
  const action = useMethod(DivineNameQiguaAction, props);
  useEffect(() => {
    const chosen = emitter.addListener(NAME_CHOSEN, action.choose);
    return () => chosen.remove();
  }, [action]);
  return (
    <LyQiguaKuang
      qigua={qiguaType.DIVINENAME}
      privateView={
        <Entry action={action}>
          <View style={styles.names}>
            <Name label="bengua" type={MAIN} code={action.zhuguaCode} />
            <Name label="biangua" type={MAIN + 1} code={action.bianguaCode} />
          </View>
        </Entry>
      }
    />
  );
});

const gotoDivineNameSelector = (type: number, code: string) => gotoCheck('divineNameSelector', undefined, {type, code});

function Name({label, type: kind, code}: {label: string; type: number; code: string}) {
  const isChosen = code !== NO_NAME;
  return (
    <View style={styles.name}>
      <AdaptorText style={styles.label}>{t(`bus.qigua.lyQigua.${label}`)}</AdaptorText>
      <AutoLockButton style={styles.field} onPress={() => gotoDivineNameSelector(kind, code)}>
        <View style={styles.value}>
          <AdaptorText style={[styles.text, isChosen && styles.chosen]}>{nameOf(code)}</AdaptorText>
          <Sign icon={ChevronRight} size={18} color="#C4C8CE" />
        </View>
      </AutoLockButton>
    </View>
  );
}

const styles = StyleSheet.create({
  names: {flexDirection: 'row', gap: 12},
  name: {flex: 1},
  label: {fontSize: type.side, color: colours.soft, marginBottom: 6},
  field: {minHeight: 52, borderRadius: 10, paddingLeft: 14, paddingRight: 8, backgroundColor: colours.ground},
  value: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
  text: {fontSize: type.text, color: '#A6ACB5'},
  chosen: {fontWeight: '500', color: colours.ink},
});
