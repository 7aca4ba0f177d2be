import {observer} from 'mobx-react-lite';
import {Suspense} from 'react';
import {Card} from '../../ground/kit/Card.tsx';
import {PrivateComponent} from '../../ground/kit/PrivateComponent.ts';
import {WaitingRows} from '../../ground/kit/Waiting.tsx';
import {isXsPaiPan} from '../paipan/index.ts';
import {Figure} from './card/ChartBody.tsx';
import {PaiPanInfo} from './info/PaiPanInfo.tsx';
import type {ResultPageHandler} from './ResultPageHandler.ts';
import {UserInfo} from './UserInfo.tsx';

/** A chart that has no six lines: what it is about, and below it the figure of its type. */
export const OtherChart = observer(function OtherChart({page: {data}}: {page: ResultPageHandler}) {
  const {paipan, guaxiang, isHideGZInfo} = data;
  const Drawn = PrivateComponent.GuaXiang;
  return (
    <>
      <Card>
        <UserInfo paipan={paipan} isHideGZInfo={isHideGZInfo} />
        <PaiPanInfo paipan={paipan} guaxiang={guaxiang} isHideGZInfo={isHideGZInfo} />
      </Card>
      <Card style={{padding: 8}}>
        <Suspense fallback={<WaitingRows count={4} />}>
          {Drawn && !isXsPaiPan(paipan.paiPanTypeId) ? <Drawn data={data} canMove /> : <Figure data={data} />}
        </Suspense>
      </Card>
    </>
  );
});
