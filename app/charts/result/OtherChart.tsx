import {observer} from 'mobx-react-lite';
import type {ReactNode} from 'react';
import {Card} from '../../ground/kit/Card.tsx';
import {WaitingRows} from '../../ground/kit/Waiting.tsx';
import {Figure} from './card/ChartBody.tsx';
import {QuestionHead} from './QuestionHead.tsx';
import type {ResultPageHandler} from './ResultPageHandler.ts';
import {Meanwhile} from '../../ground/kit/Meanwhile.tsx';

type Props = {
  page: ResultPageHandler;
  /** Hides the figure, which says nothing to somebody who may need help. */
  isSilent?: boolean;
  /** Before the figure. */
  children?: ReactNode;
};

/** A chart that has no six lines: what it is about, and below it the figure of its type. */
export const OtherChart = observer(function OtherChart({page: {data}, isSilent, children}: Props) {
  return (
    <>
      <Card>
        <QuestionHead data={data} />
      </Card>
      {children}
      <Card style={{padding: 8}}>
        <Meanwhile fallback={<WaitingRows count={4} />}>
          <Figure data={data} isSilent={isSilent} />
        </Meanwhile>
      </Card>
    </>
  );
});
