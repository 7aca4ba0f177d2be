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

/** One number. */
export class SingularQiguaAction extends MethodAction {
  singularQigua: string;

  constructor(host: MethodHost) {
    super(host);
    this.singularQigua = host.qiguaData ?? '';
    makeObservable(this, {singularQigua: observable, setNumber: actionBound});
  }

  setNumber(text: string) {
    this.singularQigua = text;
  }

  protected read() {
    if (new RegExp(Config.qigua.lySingularQigua.singularReg).test(this.singularQigua)) return this.singularQigua;
    Log.warn(t('bus.qigua.lyQigua.singularQiguaError'));
  }
}

export const SingularQigua = observer(function SingularQigua(props: MethodProps) {
  const action = useMethod(SingularQiguaAction, props);
  return (
    <LyQiguaKuang
      qigua={qiguaType.SINGULAR}
      privateView={
        <Entry action={action}>
          <Field
            label="随意写下一个数"
            placeholder="例如 368"
            inputMode="numeric"
            maxLength={12}
            value={action.singularQigua}
            onChangeText={action.setNumber}
          />
        </Entry>
      }
    />
  );
});
