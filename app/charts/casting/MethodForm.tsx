import {observer} from 'mobx-react-lite';
import {type QiguaAction, qiguaType} from '../paipan/index.ts';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {CopperQigua} from './methods/CopperQigua.tsx';
import {methodForms} from './methods/methodForms.ts';

type Props = {action: QiguaAction; onStart(num: number): void};

/** The form of the chosen method. A code that no method has shows none, so that nothing can be cast with it. */
export const MethodForm = observer(function MethodForm({action, onStart}: Props) {
  const {qigua, inputTime, dateType, isLeapMonth} = action.state;
  const host = {
    ref: (form: QiguaAction['lyQigua1'] | null) => void (action.lyQigua1 = form ?? undefined),
    checkInputDataCallback: action.checkInputData,
    goQiguaCallback: action.qigua,
    qiguaData: action.qiguaData,
  };
  if (qigua === qiguaType.APPOINTED) return <CopperQigua {...host} onStart={onStart} />;
  const load = methodForms[qigua];
  if (!load) return null;
  const time = {inputTime, dateType, isLeapMonth, timeCallbackValue: action.changeInputTime};
  return (
    <Loaded key={qigua} load={load}>
      {Form => <Form {...host} {...time} />}
    </Loaded>
  );
});
