import {observer} from 'mobx-react-lite';
import {type ReactElement, type ReactNode, useCallback, useMemo, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {Chips} from '../../ground/kit/Chips.tsx';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {PaiPanTypeId, typeData} from '../paipan/index.ts';
import {caseSearch} from './CaseSearch.ts';
import {chooseType} from './chooseType.ts';
import {FoundCard} from './FoundCard.tsx';
import {type CaseQuery, type FoundChart, FoundCharts} from './FoundCharts.ts';
import {sexIn} from './similarCases.ts';

/** The cases that match a search. */
export function SearchResult() {
  const {features = '', selectedType1 = 0, selectedType2 = -1, ...rest} = usePageData<'searchResult'>();
  const sex = sexIn(selectedType2);
  const isOfBirth = rest.paipanTypeId === PaiPanTypeId.bz;
  const refine = () => void gotoCheck('bzChooseFeatures', undefined, {features, sex});
  return (
    <Page title="相似案例" scrolls={false} right={isOfBirth && <TitleButton onPress={refine}>换条件</TitleButton>}>
      <Cases query={{features, selectedType1, selectedType2, ...rest}}>
        <AdaptorText style={styles.conditions}>
          {[...conditionsOf(selectedType1, selectedType2), ...features.split(' ')].filter(Boolean).join(' · ')}
        </AdaptorText>
      </Cases>
    </Page>
  );
}

/** The category with what stands below it, or whose births these are. */
function conditionsOf(type1: number, type2: number) {
  const category = typeData.find(({value}) => value === type1);
  return [category?.name, category?.values.find(({value}) => value === type2)?.name, ['', '男', '女'][sexIn(type2)]];
}

/** Begins with what tells most of the chart; each press on a feature searches anew. */
const FIRST = 4;

/** Cases like the chart from which the page was opened. */
export function SimilarPaipanPage() {
  const {paipanId = 0, type1 = 0, features = []} = usePageData<'similarPaipanPage'>();
  const [[first, second], setCategory] = useState([type1, -1]);
  const [chosen, setChosen] = useState<readonly number[]>(() => features.slice(0, FIRST).map((_, index) => index));
  const toggle = (at: number) =>
    setChosen(chosen.includes(at) ? chosen.filter(other => other !== at) : [...chosen, at]);
  const wanted = chosen.map(at => features[at]).join(' ');
  const refine = () => {
    caseSearch.chooseType(first, second);
    caseSearch.write(wanted.replaceAll(' ', '，'));
    void gotoCheck('chooseFeatures');
  };
  const choose = () => chooseType(() => setCategory([caseSearch.type1, caseSearch.type2]));
  return (
    <Page title="相似案例" scrolls={false} right={<TitleButton onPress={refine}>换条件</TitleButton>}>
      <Cases
        query={{features: wanted, selectedType1: first, selectedType2: second, paipanId}}
        empty={
          first && chosen.length ? (
            <EmptyState text="没有这样的案例" action="看同类案例" onPress={() => setChosen([])} />
          ) : (
            // Cases are kept by category, and not every question has one.
            <EmptyState
              text={first ? '这个类别还没有案例' : '选好类别，就能找到相似的案例'}
              action="选择类别"
              onPress={choose}
            />
          )
        }
      >
        {features.length > 0 && (
          <Card style={styles.features}>
            <Chips names={features} chosen={chosen} onChoose={toggle} />
          </Card>
        )}
      </Cases>
    </Page>
  );
}

type CasesProps = {query: CaseQuery; empty?: ReactElement; children: ReactNode};

const Cases = observer(function Cases({query, empty, children}: CasesProps) {
  const {features, selectedType1, selectedType2, paipanId, paipanTypeId} = query;
  const found = useMemo(
    () => new FoundCharts({features, selectedType1, selectedType2, paipanId, paipanTypeId}),
    [features, selectedType1, selectedType2, paipanId, paipanTypeId],
  );
  const row = useCallback(
    (chart: FoundChart) => <FoundCard found={chart} terms={features.split(' ').filter(Boolean)} />,
    [features],
  );
  return (
    <PagedRows
      list={found.list}
      row={row}
      empty={empty ?? <EmptyState text="还没有这样的案例。少选几个特征，会找到更多" />}
      ListHeaderComponent={
        <View style={styles.head}>
          {children}
          {!!found.total && (
            <AdaptorText style={styles.total}>
              找到 <AdaptorText style={styles.number}>{found.total}</AdaptorText> 个案例，最像的排在前面
            </AdaptorText>
          )}
        </View>
      }
    />
  );
});

const styles = StyleSheet.create({
  features: {margin: 0, padding: space.margin},
  head: {gap: 10, padding: space.margin, paddingBottom: 0},
  conditions: {fontSize: type.side, lineHeight: 20, color: colours.soft, paddingHorizontal: 4},
  total: {fontSize: type.text, color: colours.soft, paddingHorizontal: 4},
  number: {fontSize: type.text, fontWeight: '600', color: colours.ink},
});
