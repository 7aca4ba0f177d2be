/*
 * Lists the cases of one category, chosen by chips above the list. A change of chip makes a new
 * `FoundCharts`, whose list `PagedRows` shows through `CaseRow`. The totals load on their own, so
 * the list does not wait for them.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useMemo, useState} from 'react';
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Chips} from '../../ground/kit/Chips.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {ask} from '../../ground/network/ask.ts';
import {gotoCheck, leadTo} from '../../ground/shell/powers.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {lyTypeData} from '../paipan/index.ts';
import {CaseRow} from './CaseRow.tsx';
import {type FoundChart, FoundCharts} from './FoundCharts.ts';

/** The entry for "not chosen" stands for all of them here. */
const categories = lyTypeData.map(({name, value}) => ({name: value ? name : '全部', value}));

/**
 * Defined outside the component, so that the list gets the same function at every render.
 */
const row = (found: FoundChart) => <CaseRow found={found} />;

/** What others asked and how it turned out. Who knows the art goes on to describe the chart that they look for. */
export const CaseBase = observer(function CaseBase() {
  // Holds the place in `categories`, not the category's value; the query looks the value up.
  const [chosen, choose] = useState(0);
  // The memo keeps one list for as long as the category stays. Without it each render would start
  // a new one and lose the pages already loaded.
  const {list} = useMemo(
    () => new FoundCharts({features: '', selectedType1: categories[chosen].value, selectedType2: -1}),
    [chosen],
  );
  return (
    <Page
      title="案例库"
      scrolls={false}
      right={<TitleButton onPress={() => gotoCheck('describeCasePage')}>按卦象找</TitleButton>}
    >
      <PagedRows
        card
        list={list}
        row={row}
        empty={
          chosen ? (
            <EmptyState text="这个类别还没有案例" action="看全部案例" onPress={() => choose(0)} />
          ) : (
            <EmptyState text="还没有案例。有了结果的占问会收在这里" action="起一卦" onPress={() => leadTo('lyQiGua')} />
          )
        }
        ListHeaderComponent={
          <>
            <Chips oneLine onGround names={categories.map(({name}) => name)} chosen={chosen} onChoose={choose} />
            {chosen === 0 && <Totals />}
          </>
        }
      />
    </Page>
  );
});

/**
 * Asks for the totals when it mounts. It is mounted only with the first chip, so coming back to
 * that chip asks again.
 */
function Totals() {
  const [totals, setTotals] = useState<{totalPaiPanNum: number; totalReplyNum: number}>();
  // A failure is swallowed on purpose of the layout: `totals` stays undefined and the line is
  // simply left out.
  useEffect(() => {
    ask('paipanFeaturesAction', 'getCountPaiPan').then(
      ({countPaiPan}) => setTotals(countPaiPan),
      () => {},
    );
  }, []);
  // Covers both the time before the answer and a count of zero.
  if (!totals?.totalPaiPanNum) return null;
  // Groups the digits in the English way, whatever the device's language: 12345 becomes "12,345".
  const [cases, answers] = [totals.totalPaiPanNum, totals.totalReplyNum].map(count => count.toLocaleString('en'));
  return (
    <AdaptorText style={styles.totals}>
      {cases} 个案例，{answers} 个回答
    </AdaptorText>
  );
}

const styles = StyleSheet.create({
  totals: {marginTop: space.margin, marginHorizontal: space.margin + 4, fontSize: type.side, color: colours.soft},
});
