/*
 * Keeps a bottom sheet open while CheckPaiPan finds a gap in a chart's question. Props reach it
 * through an effect, and either the completed data or a closing mark goes out through returnValue.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {Overlaid} from '../../../ground/kit/overlay.tsx';
import {type CheckAnswer, CheckPaiPan, type Checks} from './CheckPaiPan.ts';
import {QuestionSheet} from './QuestionSheet.tsx';

type Props = Checks & {
  isOfBirth: boolean;
  returnValue(answer: CheckAnswer): void;
};

/** Asks for what a chart's question lacks. It opens by itself as soon as it is told of a gap. */
export const CheckPaiPanModal = observer(function CheckPaiPanModal({returnValue, isOfBirth, ...props}: Props) {
  const {description, type1, type2, name, sex, age} = props;
  const [check] = useState(() => new CheckPaiPan());
  // Depends on single values, since `props` is a new object at each render.
  useEffect(
    () => check.receive({description, type1, type2, name, sex, age}),
    [check, description, type1, type2, name, sex, age],
  );
  if (!check.showModal) return null;
  // A refused submit gives undefined: nothing is returned, and the sheet stays.
  const answer = (given: CheckAnswer | undefined) => given && returnValue(given);
  return (
    <Overlaid place="bottom" onDismiss={() => answer(check.close())}>
      <QuestionSheet
        title="补充占问"
        isOfBirth={isOfBirth}
        form={check.form}
        action="保存"
        onAction={() => answer(check.submit())}
      />
    </Overlaid>
  );
});
