/*
 * Lets the user search while typing, with a tab for each list that can be searched. The text
 * passes through useWritten, and the resulting words go to the Found component of the chosen tab;
 * without words its hint is shown instead. The tabs are the user's three lists plus those
 * registered in searches. In picking mode there is a single list and a button that leads back,
 * while the choice itself lives in chartPicker.
 */
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {Button} from '../../ground/kit/Button.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {SearchField} from '../../ground/kit/SearchField.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {TabBar} from '../../ground/kit/TabBar.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {useWritten} from '../../ground/kit/useWritten.ts';
import {WaitingRows} from '../../ground/kit/Waiting.tsx';
import {router} from '../../ground/shell/router.ts';
import {colours, space} from '../../ground/skins/look.ts';
import {LoginContext} from '../../ground/account/index.ts';
import {chartPicker} from './ChartPicker.ts';
import {FoundCharts} from './FoundCharts.tsx';
import {GroupType} from './GroupType.ts';
import {type Search, searches} from './places.ts';
import {Meanwhile} from '../../ground/kit/Meanwhile.tsx';

const HINT = '写占问里的词、类别或卦名，例如：复合、风山渐';
const ofList = (name: string, kind: GroupType, picks: boolean): Search => ({
  name,
  hint: HINT,
  Found: ({words}) => <FoundCharts words={words} kind={kind} picks={picks} />,
});
/** The lists by the numbers under which they open this page. */
const lists = (picks: boolean): Record<number, Search> => ({
  0: ofList('排盘', GroupType.MY_PAI_PAN, picks),
  1: ofList('回答', GroupType.MY_LUN_GUA, picks),
  2: ofList('收藏', GroupType.MY_COLLECT, picks),
});

/** Finds things by the words in them, while these are still being written: first where the user comes from. */
export const SearchPage = observer(function SearchPage() {
  const {searchState = 0, picks = false} = usePageData<'searchPage'>();
  // Made once per mount, because each call of lists creates new Found components. With a new
  // component type on every render, React would throw the results away and mount them again at
  // each letter.
  const [own] = useState(() => lists(picks));
  const isLogged = LoginContext.isLogged();
  // In picking mode an unknown number falls back to the first list but keeps its own key: 7 gives
  // {7: own[0]}, so the lookup below still finds it. The three own lists carry no isOpen, so they
  // appear only to users who are logged in.
  const all = Object.entries(picks ? {[searchState]: own[searchState] ?? own[0]} : {...own, ...searches.use}).filter(
    ([, {isOpen}]) => isOpen || isLogged,
  );
  // The tab is remembered by key, not by position, since positions shift when a login adds tabs.
  // Object.entries gives strings, hence 2 is stored as "2".
  const [place, enter] = useState(String(searchState));
  // A key that isn't among the tabs gives -1, which becomes 0: logged out, a user who comes from
  // list "0" sees the first open search.
  const at = Math.max(
    0,
    all.findIndex(([key]) => key === place),
  );
  // With no tab at all both stay undefined, and the page shows the general hint.
  const [key, search] = all[at] ?? [];
  const [text, setText] = useState('');
  const words = useWritten(text);
  return (
    <Page title="搜索" scrolls={false} footer={picks && <Done />}>
      <View style={styles.field}>
        <SearchField sunk autoFocus maxLength={50} value={text} onChangeText={setText} />
      </View>
      {all.length > 1 && (
        <TabBar tabs={all.map(([, {name}]) => name)} activeTab={at} goToPage={index => enter(all[index][0])} />
      )}
      {search && words ? (
        <Meanwhile fallback={<WaitingRows />}>
          {/* Each text has a list of its own: what comes late for an earlier one is seen by nobody. */}
          <search.Found key={`${key} ${words}`} words={words} />
        </Meanwhile>
      ) : (
        <EmptyState text={search?.hint ?? HINT} />
      )}
    </Page>
  );
});

/** Back to the list, where the choice is confirmed. */
const Done = observer(() => (
  <Button missing={!chartPicker.chosen.length && '请选择'} onPress={() => router.goBack()}>
    完成
  </Button>
));

const styles = StyleSheet.create({field: {padding: space.margin, paddingBottom: 4, backgroundColor: colours.card}});
