import Question from 'lucide-react-native/icons/message-circle-question-mark';
import {MarginTab} from '../../ground/kit/MarginTab.tsx';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {Config} from './Config.ts';

/** Invites who reads others' questions to ask one of their own. */
export const AskToo = ({type1, type2}: {type1: number; type2?: number}) =>
  invitesToAsk() && (
    <MarginTab
      name="我也要问"
      icon={Question}
      onPress={() => void gotoCheck('guideMeasurePage', undefined, {type1, type2})}
    />
  );

export const invitesToAsk = () => Config.guideMeasure.guideMeasure;
