import Library from 'lucide-react-native/icons/library';
import {observer} from 'mobx-react-lite';
import {mainFeaturesOf} from '../../../almanac/liuyao/features.ts';
import {Rows} from '../../ground/kit/Card.tsx';
import {Disc} from '../../ground/kit/Disc.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {hasCategory, isBzPaiPan, isLyPaiPan, type PaiPanPage} from '../paipan/index.ts';

/** In searches among births the sex stands in the place of the category. */
export const sexQuery = (sex: number) => ({selectedType1: 1000, selectedType2: {1: 1001, 2: 1002}[sex] ?? -1});

/** 0 where both are looked for. */
export const sexIn = (type2: number) => [1001, 1002].indexOf(type2) + 1;

/** On a chart's page: the way to cases like it. */
export const SimilarCases = observer(function SimilarCases({page}: {page: {data: PaiPanPage}}) {
  const {paipan, guaxiang} = page.data;
  if (isBzPaiPan(paipan.paiPanTypeId) && paipan.id > 0) return <LikeBirths page={page} />;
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

/** What tells most of somebody is the stem of their day and the branch of their month. */
function LikeBirths({page: {data}}: {page: {data: PaiPanPage}}) {
  const {sizhu = ''} = data.guaxiang;
  const [, month, day] = sizhu.split(' ');
  const {id: paipanId, sex, paiPanTypeId: paipanTypeId} = data.paipan;
  const query = {features: `月支${month[1]} 日干${day[0]}`, ...sexQuery(sex), paipanId, paipanTypeId};
  return (
    <Rows>
      <Row
        icon={<Disc icon={Library} kind="accent" />}
        title="相似命例"
        note="看看相近的八字后来怎样"
        onPress={() => void gotoCheck('searchResult', undefined, query)}
      />
    </Rows>
  );
}
