import {observer} from 'mobx-react-lite';
import {qiguaType} from '../paipan/toCast/index.ts';
import {Button} from '../../ground/kit/Button.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {CopperQigua} from './methods/CopperQigua.tsx';
import {LyQiguaKuang} from './methods/LyQiguaKuang.tsx';
import {missingIn} from './methods/entries.ts';
import {methodForms} from './methods/methodForms.ts';
import type {QiguaAction} from './QiguaAction.ts';

const TOSSED: number[] = [qiguaType.APPOINTED, qiguaType.SHAKE];

type Props = {action: QiguaAction; onStart(num: number): void};

/** The form of the chosen method. A code that no method has shows none, so that nothing can be cast with it. */
export const MethodForm = observer(function MethodForm({action, onStart}: Props) {
  const {qigua, isQiguaing, qiguaData} = action;
  // After six tosses the chart is there, and wants to be seen.
  const isTossed = TOSSED.includes(qigua) && !missingIn(qigua, qiguaData);
  const form = {
    value: action.qiguaData,
    onChange: action.setQiguaData,
    error: action.entryError,
    children: (
      <Button busy={isQiguaing} onPress={action.goQigua}>
        {t(`bus.qigua.lyQigua.${isQiguaing ? 'isStart' : isTossed ? 'look' : 'start'}`)}
      </Button>
    ),
  };
  const load = methodForms[qigua];
  if (!load && qigua !== qiguaType.APPOINTED) return null;
  return (
    <LyQiguaKuang key={qigua} qigua={qigua}>
      {load ? (
        <Loaded load={load}>{Form => <Form {...form} time={action.timeInput} />}</Loaded>
      ) : (
        <CopperQigua {...form} yaogua={action.yaogua} onStart={onStart} />
      )}
    </LyQiguaKuang>
  );
});
