import Library from 'lucide-react-native/icons/library';
import {observer} from 'mobx-react-lite';
import {mainFeaturesOf} from '../../../almanac/liuyao/features.ts';
import {Rows} from '../../ground/kit/Card.tsx';
import {Disc} from '../../ground/kit/Disc.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {hasCategory, isLyPaiPan, type PaiPanPage} from '../paipan/index.ts';

/** On a chart's page: the way to cases like it. */
export const SimilarCases = observer(function SimilarCases({page}: {page: {data: PaiPanPage}}) {
  const {paipan, guaxiang} = page.data;
  if (!isLyPaiPan(paipan.paiPanTypeId) || !hasCategory(paipan) || !guaxiang?.zhugua) return null;
  const open = () =>
    void gotoCheck('similarPaipanPage', undefined, {
      paipanId: paipan.id,
      type1: paipan.type1,
      features: mainFeaturesOf(guaxiang),
    });
  return (
    <Rows>
      <Row icon={<Disc icon={Library} kind="accent" />} title="相似案例" note="看看同类的卦后来怎样" onPress={open} />
    </Rows>
  );
});
