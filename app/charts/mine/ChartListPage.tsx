/*
 * Shows one kind of a user's charts and serves three modes: browsing, selecting rows to move or
 * remove, and picking charts for `pickCharts`. `ChartListPage` keeps a `GroupedCharts` for each
 * kind it has shown, which holds the groups, the category and the selection; picks live in the
 * shared `chartPicker` instead, so they outlast a switch of kind. Events from other pages reload
 * the list through `listen`. `Content` chooses between a category's flat list, the waiting, failed
 * and empty states and the groups, and `ListRow` lets the mode decide what a press does.
 */
import ListFilter from 'lucide-react-native/icons/list-filter';
import Search from 'lucide-react-native/icons/search';
import {observer} from 'mobx-react-lite';
import {type ReactNode, useCallback, useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {pickOption} from '../../ground/kit/pickOption.ts';
import {BottomButtons} from '../../ground/kit/BottomButtons.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Segments} from '../../ground/kit/Segments.tsx';
import {SelectionBar} from '../../ground/kit/Selectable.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {EmptyState, FailedState} from '../../ground/kit/States.tsx';
import {SwipeRow} from '../../ground/kit/SwipeRow.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {WaitingRows} from '../../ground/kit/Waiting.tsx';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {gotoCheck, leadTo} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {CHART_KEPT, searchMenuData} from '../paipan/index.ts';
import {chartActs, moveCharts, removalOf, removeCharts} from './chartActs.ts';
import {ChartGroups} from './ChartGroups.tsx';
import {chartPicker} from './ChartPicker.ts';
import {GroupedCharts, type OwnRow} from './GroupedCharts.ts';
import {changesOf, GroupType, kinds} from './GroupType.ts';
import {OwnChart} from './OwnChart.tsx';
import {GroupTip} from './GroupTip.tsx';
import {minePlaces} from './places.ts';
import {useOpened} from './useOpened.ts';
import {Meanwhile} from '../../ground/kit/Meanwhile.tsx';

/** Up to this number, charts are found without groups, and the tip about those isn't shown. */
const FEW = 5;

export const MyPaipan = () => <ChartListPage kind={GroupType.MY_PAI_PAN} />;
export const ParticipationPage = () => <ChartListPage kind={GroupType.MY_LUN_GUA} />;

/** Favourites of every kind. */
export const MyAttentionPage = observer(function MyAttentionPage() {
  const {FavouriteTopics, CourseFavourites, coursesAreShown} = minePlaces.use;
  const [place, enter] = useState(0);
  // The entry without a `List` stands for the charts themselves. The other two join only if
  // `minePlaces` provides them, and courses only while they are shown.
  const lists = [
    {name: '排盘', List: undefined},
    ...(FavouriteTopics ? [{name: '主题', List: FavouriteTopics}] : []),
    ...(CourseFavourites && coursesAreShown() ? [{name: '课程', List: CourseFavourites}] : []),
  ];
  const places = lists.length > 1 && (
    <View style={styles.lists}>
      <Segments names={lists.map(({name}) => name)} chosen={place} onChoose={enter} />
    </View>
  );
  const List = lists[place]?.List;
  // `ChartListPage` brings its own `Page`, so the switch between lists is handed to it. The other
  // lists are bare and get their `Page` below. A place beyond the end of `lists` also falls back
  // to the charts.
  if (!List) return <ChartListPage kind={GroupType.MY_COLLECT} places={places} />;
  return (
    <Page title={kinds[GroupType.MY_COLLECT].title} scrolls={false}>
      {places}
      <View style={[styles.find, {paddingRight: space.margin}]}>
        <SearchEntry kind={GroupType.MY_COLLECT} hint="搜索收藏" />
      </View>
      <Meanwhile fallback={<WaitingRows />}>
        <List />
      </Meanwhile>
    </Page>
  );
});

/** One's own charts, participations or favourites. A user who came to pick some finds all three here. */
const ChartListPage = observer(function ChartListPage({kind: first, places}: {kind: GroupType; places?: ReactNode}) {
  const {picks = false} = usePageData<'listPage'>();
  // `first` counts only at the beginning; while picking, the segments change the kind.
  const [kind, setKind] = useState(first);
  // The map is filled while drawing and never replaced, so a kind that is visited again finds its
  // former `GroupedCharts`, with its group and category.
  const [lists] = useState(() => new Map<GroupType, GroupedCharts>());
  if (!lists.has(kind)) lists.set(kind, new GroupedCharts(kind));
  const charts = lists.get(kind)!;
  // A change of kind removes the old list's listeners and loads the new one, even if it was loaded
  // before.
  useEffect(() => listen(charts), [charts]);
  // Leaving the page settles the promise of `pickCharts` with no charts. After `PickButton` has
  // settled it, this second `end` finds nothing left to settle. Without `picks` the shared picker
  // isn't touched.
  useEffect(() => () => void (picks && chartPicker.end()), [picks]);
  useEffect(() => {
    // The id is made a number because `choose` compares it with `===`.
    const kept = emitter.addListener(CHART_KEPT, id => void choose(charts, Number(id)));
    return () => kept.remove();
  }, [charts]);

  const {selection} = charts;
  const {active} = selection;
  // Tells whether there was a selection to end, so that going back can first leave the selecting
  // and only then the page.
  const leaveSelecting = () => {
    if (!active) return false;
    selection.end();
    return true;
  };
  // Handed over as a function, because the list behind it changes: a category's flat list goes
  // before the open group.
  const open = useOpened(() => charts.flat ?? charts.open?.charts);
  // `ListRow` observes selection and picks by itself, so this function needn't change when a row
  // is ticked.
  const row = useCallback(
    (chart: OwnRow) => <ListRow chart={chart} charts={charts} picks={picks} onOpen={open} />,
    [charts, picks, open],
  );
  // Managing works on groups, so it isn't offered while picking, within a category or when there
  // are no charts.
  const manages = !picks && !charts.flat && charts.total > 0;
  // The modes take precedence in one order: selecting names the count, picking comes next, then
  // the category and last the kind. With `own` the segments are left out, which keeps the user to
  // the kind the page opened with.
  return (
    <Page
      title={active ? `已选 ${selection.ids.size} 个排盘` : picks ? '选择排盘' : (charts.category ?? kinds[kind].title)}
      name={kinds[kind].title}
      scrolls={false}
      onBack={leaveSelecting}
      bar={active ? {left: <TitleButton onPress={() => manageGroups(kind)}>分组管理</TitleButton>} : undefined}
      right={
        active ? (
          <TitleButton onPress={() => selection.end()}>完成</TitleButton>
        ) : picks ? (
          kind === GroupType.MY_PAI_PAN && <TitleButton onPress={castAnother}>排新盘</TitleButton>
        ) : (
          manages && <TitleButton onPress={() => charts.startSelecting()}>管理</TitleButton>
        )
      }
      footer={active ? <Acts charts={charts} /> : picks && <PickButton />}
    >
      {!picks && !active && places}
      {picks && !chartPicker.own && (
        <View style={styles.lists}>
          <Segments
            names={ALL.map(each => kinds[each].short)}
            chosen={ALL.indexOf(kind)}
            onChoose={at => setKind(ALL[at])}
          />
        </View>
      )}
      {!active && <Find charts={charts} picks={picks} />}
      {manages && !active && charts.groups.length === 1 && charts.groups[0].count > FEW && <GroupTip />}
      <Content charts={charts} row={row} />
    </Page>
  );
});

const castAnother = () =>
  BottomButtons.show({
    title: '排新盘',
    buttons: [
      {text: '起一卦', onPress: () => void gotoCheck('lyQiGua')},
      {text: '八字排盘', onPress: () => void gotoCheck('birthPage', undefined, {keeps: true})},
    ],
  });

/** Picks the chart that the user has just cast while they were choosing. */
async function choose(charts: GroupedCharts, id: number) {
  // The rows loaded earlier can't hold the new chart, so the list is renewed before the search.
  // Only the open group is looked through, and if the chart isn't there, nothing is picked.
  await charts.showNewest();
  const row = charts.open?.charts.rows.find(chart => chart.id === id);
  // `toggle` would let go of a chart that is already picked, hence the check. It also applies the
  // rules of `whyNotPicked`, so a chart that may not be picked gives a warning here too.
  if (row && !chartPicker.has(row)) chartPicker.toggle(row);
}

/**
 * Gives the order of the segments, and turns a chosen place back into its kind.
 */
const ALL: GroupType[] = [GroupType.MY_PAI_PAN, GroupType.MY_LUN_GUA, GroupType.MY_COLLECT];

/** Follows the changes that other pages make to the list: its groups, a published question, a chart that was deleted or kept. */
function listen(charts: GroupedCharts) {
  const {deletePaipan, attention, xuanshang} = ListenerManager.NAME;
  // Only the favourites depend on what is marked as one elsewhere.
  const more = charts.kind === GroupType.MY_COLLECT ? [attention] : [];
  const names = [changesOf(charts.kind), deletePaipan, xuanshang, ...more];
  // The first load happens here as well: without `listen` a list would stay unloaded.
  void charts.load();
  const subscriptions = names.map(name => emitter.addListener(name, () => void charts.load()));
  return () => subscriptions.forEach(subscription => subscription.remove());
}

const manageGroups = (groupType: GroupType) => void gotoCheck('paiPanGroupManagePage', undefined, {groupType});

const Content = observer(function Content({
  charts,
  row,
}: {
  charts: GroupedCharts;
  row(chart: OwnRow): React.ReactElement;
}) {
  const {flat, state, kind, total} = charts;
  // Comes before the checks of `state`, so a chosen category is shown however the loading of the
  // groups went.
  if (flat)
    return (
      <PagedRows
        list={flat}
        card
        row={row}
        waiting={<WaitingRows picture="square" />}
        empty="这个类别里还没有排盘"
        wayOn={['起一卦', 'lyQiGua']}
      />
    );
  if (state === 'loading') return <WaitingRows picture="square" />;
  if (state === 'failed') return <FailedState text="内容没有打开，请检查网络" onPress={() => charts.load()} />;
  // With several groups an empty list still goes to `ChartGroups`, where the chips keep all of
  // them in reach.
  if (!total && charts.groups.length === 1) {
    const {empty, wayOn} = kinds[kind];
    return <EmptyState text={empty} action={wayOn[0]} onPress={() => leadTo(wayOn[1])} />;
  }
  return <ChartGroups charts={charts} row={row} />;
});

const ListRow = observer(function ListRow({
  chart,
  charts,
  picks,
  onOpen,
}: {
  chart: OwnRow;
  charts: GroupedCharts;
  picks: boolean;
  onOpen(chart: OwnRow): void;
}) {
  const {selection, kind} = charts;
  // Picking goes before selecting, and neither offers swipes or a long press: there a press only
  // ticks the row.
  if (picks)
    return <OwnChart chart={chart} checked={chartPicker.has(chart)} onPress={() => chartPicker.toggle(chart)} />;
  if (selection.active)
    return <OwnChart chart={chart} checked={selection.ids.has(chart.id)} onPress={() => selection.toggle(chart.id)} />;
  // The same acts serve the swipe and the row itself, so both offer the same.
  const acts = chartActs(chart, kind);
  return (
    <SwipeRow acts={acts}>
      <OwnChart
        chart={chart}
        acts={acts}
        onPress={() => onOpen(chart)}
        onLongPress={() => charts.startSelecting(chart)}
      />
    </SwipeRow>
  );
});

/** The acts for the chosen rows, which are all on the screen. */
const Acts = observer(function Acts({charts}: {charts: GroupedCharts}) {
  const {selection, shown, kind} = charts;
  // A chosen chart may have left the list after a reload. Going through `shown` drops its id, so
  // the acts touch only rows that are still there, in their order.
  const ids = shown.filter(id => selection.ids.has(id));
  const none = ids.length === 0;
  // The selection ends only if the charts are gone. After a refusal or a failure it stays, and the
  // user can try again with the same rows.
  const remove = () =>
    removeCharts(ids, kind).then(
      isGone => isGone && selection.end(),
      () => {},
    );
  // Participations can be moved between groups but have no button for removal.
  return (
    <SelectionBar selection={selection} all={shown}>
      <Button kind="soft" missing={none && '请选择'} onPress={() => moveCharts(ids, kind)}>
        移动
      </Button>
      {kind !== GroupType.MY_LUN_GUA && (
        <Button kind="danger" missing={none && '请选择'} onPress={remove}>
          {removalOf(kind)}
        </Button>
      )}
    </SelectionBar>
  );
});

const PickButton = observer(function PickButton() {
  const {chosen, action, most} = chartPicker;
  const done = () => {
    // Must come before `goBack`: leaving the page calls `end` without charts, and the first call
    // settles the promise. In the other order the picks could be lost.
    chartPicker.end(chosen);
    router.goBack();
  };
  // The count appears only where several may be picked: three charts for 放进帖子 give 放进帖子（3）, a
  // single pick shows the action alone.
  return (
    <Button missing={!chosen.length && '请选择'} onPress={done}>
      {most > 1 && chosen.length ? `${action}（${chosen.length}）` : action}
    </Button>
  );
});

/**
 * Keeps the order and length of `searchMenuData`, because `Find` uses the chosen index to look up
 * the entry's value there.
 */
const categories = searchMenuData.map(({name, value}) => (value === -1 ? '全部排盘' : value === 0 ? '未分类' : name));

/** Leads to the search among what a list holds. */
const SearchEntry = ({kind, hint, picks}: {kind: GroupType; hint: string; picks?: boolean}) => (
  <Press style={styles.field} onPress={() => void gotoCheck('searchPage', undefined, {searchState: kind - 1, picks})}>
    <Sign icon={Search} size={18} color={colours.faint} />
    <AdaptorText numberOfLines={2} style={styles.hint}>
      {hint}
    </AdaptorText>
  </Press>
);

const Find = observer(function Find({charts, picks}: {charts: GroupedCharts; picks: boolean}) {
  // A value of 0 is falsy, so that entry reaches `choose` as its index; any other value, -1
  // included, is passed as it is.
  const filter = () =>
    pickOption({
      title: '按类别看',
      data: categories,
      value: charts.category,
      // The menu's last entry stands for charts without a category, and its value is taken.
      onChange: (name, index) => charts.choose(name, searchMenuData[index].value || index),
    });
  return (
    <View style={styles.find}>
      <SearchEntry kind={charts.kind} hint="搜索占问或卦名" picks={picks} />
      <Press aria-label="按类别看" style={styles.filter} onPress={filter}>
        <Sign icon={ListFilter} size={22} color={charts.flat ? colours.accentStrong : colours.soft} />
      </Press>
    </View>
  );
});

/**
 * The search field's radius of 22 is half its height of 44, which makes its ends round; change the
 * two together.
 */
const styles = StyleSheet.create({
  lists: {alignItems: 'center', paddingVertical: 8, backgroundColor: colours.card},
  find: {flexDirection: 'row', alignItems: 'center', gap: 4, paddingTop: space.margin, paddingLeft: space.margin},
  field: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: 8,
    height: 44,
    paddingLeft: 14,
    borderRadius: 22,
    backgroundColor: colours.card,
  },
  hint: {flexShrink: 1, fontSize: type.body, color: colours.faint},
  filter: {width: 48, alignItems: 'center'},
});
