import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {Button} from '../../ground/kit/Button.tsx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {SearchField} from '../../ground/kit/SearchField.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {ask} from '../../ground/network/ask.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {router} from '../../ground/shell/router.ts';
import {space} from '../../ground/skins/look.ts';
import {chartPicker} from './ChartPicker.ts';
import type {OwnRow} from './GroupedCharts.ts';
import {type GroupType, kinds} from './GroupType.ts';
import {OwnChart} from './OwnChart.tsx';

/** Longer than between two letters, shorter than anybody waits. */
const PAUSE = 250;

/** Finds charts of one of the user's lists by the words in them, while they are still being written. */
export const SearchPage = observer(function SearchPage() {
  const {searchState = 0, picks = false} = usePageData<'searchPage'>();
  const kind = kinds[(searchState + 1) as GroupType] ?? kinds[1];
  const [text, setText] = useState('');
  const [found, setFound] = useState<PagedList<OwnRow>>();
  useEffect(() => {
    const searchText = text.trim();
    // Each text has a list of its own: what comes late for an earlier one is seen by nobody.
    const search = () =>
      setFound(
        searchText
          ? new PagedList(({start}) => fetchRows(kind.search, searchText, start), {id: ({id}) => id})
          : undefined,
      );
    const timer = setTimeout(search, searchText ? PAUSE : 0);
    return () => clearTimeout(timer);
  }, [text, kind]);
  useEffect(() => {
    const changed = emitter.addListener(ListenerManager.NAME.deletePaipan, () => void found?.refresh());
    return () => changed.remove();
  }, [found]);

  return (
    <Page title={`搜索${kind.title}`} scrolls={false} footer={picks && <Done />}>
      <View style={styles.field}>
        <SearchField autoFocus maxLength={50} placeholder="搜索占问或卦名" value={text} onChangeText={setText} />
      </View>
      {found ? (
        <PagedRows list={found} card row={picks ? pickRow : row} empty="没有找到，换个词试试" />
      ) : (
        <EmptyState text="写占问里的词、类别或卦名，例如：复合、风山渐" />
      )}
    </Page>
  );
});

type Action = (typeof kinds)[GroupType]['search'];
const fetchRows = async (action: Action, searchText: string, start: number) =>
  (await ask('publicPaiPan', action, {searchText, start})).data;

const row = (chart: OwnRow) => <OwnChart chart={chart} />;
const pickRow = (chart: OwnRow) => (
  <OwnChart chart={chart} checked={chartPicker.has(chart)} onPress={() => chartPicker.toggle(chart)} />
);

/** Back to the list, where the choice is confirmed. */
const Done = observer(() => (
  <Button disabled={!chartPicker.chosen.length} onPress={() => router.goBack()}>
    完成
  </Button>
));

const styles = StyleSheet.create({field: {padding: space.margin, paddingBottom: 0}});
