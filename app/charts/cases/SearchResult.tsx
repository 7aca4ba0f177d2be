/*
 * Two pages share one paged list of cases. SearchResult takes its conditions from the page data as
 * they are; SimilarPaipanPage builds them from a chart's features and lets the category be changed
 * in place. Both pass a query to Cases, which keeps a FoundCharts for it and draws each row as a
 * FoundCard. A changed query field therefore starts a new list, while a plain redraw keeps the
 * loaded one. The second page also writes to the shared caseSearch, through which the category
 * wheel and the describing page learn the current choice.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import {observer} from 'mobx-react-lite';
import {type ReactElement, type ReactNode, useCallback, useMemo, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {firstOf} from '../../../almanac/liuyao/asked/cardFor.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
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
  // What is not named here, such as paipanId and paipanTypeId, stays in rest and goes on into the
  // query unchanged.
  const {features = '', selectedType1 = 0, selectedType2 = -1, ...rest} = usePageData<'searchResult'>();
  // 1001 gives 1, 1002 gives 2 and anything else, the default -1 included, gives 0.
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
  // The last entry is picked by sex: a type2 of 1002 gives index 2 and so 女, while an ordinary
  // category gives the empty string. Names not found are undefined; the caller filters out both
  // kinds of blank before joining.
  return [category?.name, category?.values.find(({value}) => value === type2)?.name, ['', '男', '女'][sexIn(type2)]];
}

/** What tells most of the chart. The cases that share it come first. */
const MAIN = 4;

/** Cases like the chart from which the page was opened. */
export function SimilarPaipanPage() {
  const {paipanId = 0, kind: asked = 0, features = []} = usePageData<'similarPaipanPage'>();
  // Starts from the page data and then lives on its own, so the wheel can change the category
  // without opening another page.
  const [kind, setKind] = useState(asked);
  const type1 = firstOf(kind);
  const wanted = features.slice(0, MAIN);
  const refine = () => {
    // Passes -1 for the finer category, so the describing page starts from the whole main category
    // with these features already written.
    caseSearch.chooseType(type1, -1);
    caseSearch.write(wanted.join('，'));
    void gotoCheck('describeCasePage');
  };
  const choose = () => {
    // The wheel reads its starting position from caseSearch, so the current choice must be stored
    // before it opens. A kind with no row of its own lands on 全部.
    caseSearch.chooseType(type1, kind);
    // The wheel stores its choice before calling back, so the new values are read here. 全部 is -1,
    // and the maximum then yields the main category as a kind: type1 3 with type2 -1 becomes 300.
    chooseType(() => setKind(Math.max(caseSearch.type2, caseSearch.type1 * 100)));
  };
  return (
    <Page title="相似案例" scrolls={false} right={<TitleButton onPress={refine}>按卦象找</TitleButton>}>
      <Cases
        query={{features: wanted.join(' '), selectedType1: type1, selectedType2: -1, kind, paipanId}}
        empty={<EmptyState text="这类占问还没有案例" action="看别的案例" onPress={() => gotoCheck('chooseFeatures')} />}
      >
        <Press reach={10} style={styles.kind} onPress={choose}>
          <AdaptorText style={styles.total}>按「{nameOf(kind)}」找</AdaptorText>
          <Sign icon={ChevronDown} size={16} color={colours.soft} />
        </Press>
      </Cases>
    </Page>
  );
}

/** The finer name of a category, if it has one. */
function nameOf(kind: number) {
  const first = typeData.find(({value}) => value === firstOf(kind));
  // A kind that stands for a whole category has no entry among the finer values, so the name of
  // the category itself is used.
  return first?.values.find(({value}) => value === kind)?.name ?? first?.name;
}

type CasesProps = {query: CaseQuery; empty?: ReactElement; children: ReactNode};

const Cases = observer(function Cases({query, empty, children}: CasesProps) {
  const {features, selectedType1, selectedType2, paipanId, paipanTypeId, kind} = query;
  // The pages build a new query object at each render, so the fields are the dependencies.
  // Depending on query itself would discard the loaded pages on every redraw. A new field of
  // CaseQuery has to be added in the destructuring, the object and the dependencies.
  const found = useMemo(
    () => new FoundCharts({features, selectedType1, selectedType2, paipanId, paipanTypeId, kind}),
    [features, selectedType1, selectedType2, paipanId, paipanTypeId, kind],
  );
  // Blank terms are dropped because splitting an empty string yields one empty word, which would
  // count as a searched feature in the card's 相似 ratio.
  const row = useCallback(
    (chart: FoundChart) => <FoundCard found={chart} terms={features.split(' ').filter(Boolean)} />,
    [features],
  );
  // The total arrives with the first page of the list, and observer redraws the header then. Until
  // that moment, and for a total of 0, the line with the number is left out.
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
  head: {gap: 10, padding: space.margin, paddingBottom: 0},
  conditions: {fontSize: type.side, lineHeight: 20, color: colours.soft, paddingHorizontal: 4},
  kind: {flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-start', gap: 2},
  total: {fontSize: type.text, color: colours.soft, paddingHorizontal: 4},
  number: {fontSize: type.text, fontWeight: '600', color: colours.ink},
});
