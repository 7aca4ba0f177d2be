/*
 * Chooses the drawing for a birth's chart by the type in its record: a board for the one type,
 * pillars for the other. A chart of two people gets a second set of pillars below the first, under
 * a heading with the other's name, time and city.
 */
import type {BaziFigure} from '../../../service/charts/paipan/figures.ts';
import type {ZiweiGuaxiang} from '../../../service/charts/paipan/ziwei.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {colours, type} from '../../ground/skins/look.ts';
import {isZwPaiPan, joined, type PaiPan} from '../paipan/index.ts';
import type {BirthGiven} from './otherHour.ts';
import {Pillars} from './Pillars.tsx';
import {ZiweiBoard} from './ZiweiBoard.tsx';

/** The further fields of a birth's record. */
type BirthRecord = BirthGiven & {hePan?: BirthGiven & {name: string; theTime: string; city: string}};

type Props = {
  /**
   * `guaxiang` is cast by the type in `paipan` without a check, so the two must belong to the same
   * chart.
   */
  data: {paipan: PaiPan; guaxiang: object};
  /** On a page, and not in a picture of it. */
  canMove?: boolean;
};

/** The chart of a birth, of either type. */
export function BirthFigure({data, canMove}: Props) {
  if (isZwPaiPan(data.paipan.paiPanTypeId)) return <ZiweiBoard chart={data.guaxiang as ZiweiGuaxiang} />;
  // The second person is split off from both figure and record, and is drawn only if both have
  // one.
  const {hePan: other, ...chart} = data.guaxiang as BaziFigure;
  const {hePan, ...birth} = data.paipan as unknown as BirthRecord;
  return (
    <>
      <Pillars chart={chart} birth={birth} canMove={canMove} />
      {other && hePan && (
        <>
          <AdaptorText role="heading" style={{marginTop: 24, marginBottom: 8, fontSize: type.text, color: colours.ink}}>
            {joined([hePan.name || '对方', hePan.theTime, hePan.city])}
          </AdaptorText>
          <Pillars chart={other} birth={hePan} canMove={canMove} />
        </>
      )}
    </>
  );
}
