import {actionBound, makeObservable, observable} from 'mobx';
import {observer} from 'mobx-react-lite';
import {qiguaType} from '../../paipan/index.ts';
import {Field} from '../../../ground/kit/Field.tsx';
import {Config} from '../Config.ts';
import {t} from '../../../ground/shell/I18n.ts';
import {Log} from '../../../ground/shell/Log.ts';
import {Entry} from './Entry.tsx';
import {LyQiguaKuang} from './LyQiguaKuang.tsx';
import {MethodAction, type MethodHost} from './MethodAction.ts';
import {type MethodProps, useMethod} from './useMethod.ts';

/** A word, whose strokes are counted. */
export class HanziAction extends MethodAction {
  hanzi: string;

  constructor(host: MethodHost) {
    super(host);
    this.hanzi = host.qiguaData ?? '';
    makeObservable(this, {hanzi: observable, setHanzi: actionBound});
  }

  setHanzi(text: string) {
    this.hanzi = text;
  }

  protected read() {
    if (new RegExp(Config.qigua.lyHanziQigua.hanziReg).test(this.hanzi)) return this.hanzi;
    Log.warn(t('bus.qigua.lyQigua.hanziError'));
  }
}

export const HanziQigua = observer(function HanziQigua(props: MethodProps) {
  const action = useMethod(HanziAction, props);
  return (
    <LyQiguaKuang
      qigua={qiguaType.HANZI}
      privateView={
        <Entry action={action}>
          <Field
            label="写下最先想到的字或词"
            placeholder={t('bus.qigua.lyQigua.hanziInput')}
            returnKeyType="done"
            maxLength={10}
            value={action.hanzi}
            onChangeText={action.setHanzi}
          />
        </Entry>
      }
    />
  );
});
