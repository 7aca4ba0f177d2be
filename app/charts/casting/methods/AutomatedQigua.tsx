import {observer} from 'mobx-react-lite';
import {autoQigua} from '../../../../almanac/liuyao/coins.ts';
import {qiguaType} from '../../paipan/index.ts';
import {t} from '../../../ground/shell/I18n.ts';
import {Entry} from './Entry.tsx';
import {Heading, LyQiguaKuang} from './LyQiguaKuang.tsx';
import {MethodAction} from './MethodAction.ts';
import {type MethodProps, useMethod} from './useMethod.ts';

/** Six lines without any entry. */
export class AutomatedQiguaAction extends MethodAction {
  /** Kept until they have been answered: the same cast is sent again after a failure. */
  private qiguaData = '';

  protected read() {
    return (this.qiguaData ||= autoQigua());
  }

  protected onRefused() {
    this.clear();
  }

  protected clear() {
    this.qiguaData = '';
  }
}

export const AutomatedQigua = observer(function AutomatedQigua(props: MethodProps) {
  const action = useMethod(AutomatedQiguaAction, props);
  return (
    <LyQiguaKuang
      qigua={qiguaType.AUTOMATED}
      privateView={
        <Entry action={action}>
          <Heading>{t('bus.newLy.qiguaInput.autoQiGua')}</Heading>
        </Entry>
      }
    />
  );
});
