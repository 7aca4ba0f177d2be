import type {BaziFigure} from '../../../service/charts/paipan/figures.ts';
import type {ZiweiGuaxiang} from '../../../service/charts/paipan/ziwei.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {colours, type} from '../../ground/skins/look.ts';
import {isZwPaiPan, joined, type PaiPan} from '../paipan/index.ts';
import {BaziTable} from './BaziTable.tsx';
import {Fortunes} from './Fortunes.tsx';
import {Signs} from './Signs.tsx';
import {ZiweiBoard} from './ZiweiBoard.tsx';

/** What a record holds besides when it is a birth's. */
type BirthRecord = {hePan?: {name: string; theTime: string; city: string}};

/** The chart of a birth, of either type. */
export function BirthFigure({data}: {data: {paipan: PaiPan; guaxiang: object}}) {
  if (isZwPaiPan(data.paipan.paiPanTypeId)) return <ZiweiBoard chart={data.guaxiang as ZiweiGuaxiang} />;
  const chart = data.guaxiang as BaziFigure;
  const {hePan} = data.paipan as unknown as BirthRecord;
  return (
    <>
      <BaziTable chart={chart} />
      <Signs chart={chart} />
      <Fortunes chart={chart} />
      {chart.hePan && (
        <>
          <AdaptorText role="heading" style={{marginTop: 24, marginBottom: 8, fontSize: type.text, color: colours.ink}}>
            {joined([hePan?.name || '对方', hePan?.theTime, hePan?.city])}
          </AdaptorText>
          <BaziTable chart={chart.hePan} />
          <Signs chart={chart.hePan} />
          <Fortunes chart={chart.hePan} />
        </>
      )}
    </>
  );
}
