import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import {observer} from 'mobx-react-lite';
import {useEffect} from 'react';
import {FlatList, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Hairline} from '../../ground/kit/Card.tsx';
import {useBottomInset} from '../../ground/kit/frame/useBottomInset.ts';
import {ListFoot} from '../../ground/kit/lists/ListFoot.tsx';
import {PullDown} from '../../ground/kit/lists/PullDown';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {colours, space, type} from '../../ground/skins/look.ts';
import type {Group, GroupedCharts, OwnRow} from './GroupedCharts.ts';

type Props = {charts: GroupedCharts; row(chart: OwnRow): React.ReactElement};
type Part = {key: string; group: Group; chart?: OwnRow; foot?: true; first?: boolean; last?: boolean};

/** All groups below each other, with the charts of the open one. While rows are chosen only these are there. */
export const ChartGroups = observer(function ChartGroups({charts, row}: Props) {
  const inset = useBottomInset();
  const {active} = charts.selection;
  const groups = active ? charts.groups.filter(({id}) => id === charts.openId) : charts.groups;
  return (
    <FlatList<Part>
      data={groups.flatMap(group => partsOf(group, group.id === charts.openId, !active))}
      keyExtractor={({key}) => key}
      renderItem={({item}) => <GroupPart part={item} charts={charts} row={row} />}
      refreshControl={<PullDown refreshing={false} onRefresh={() => void charts.load()} />}
      contentContainerStyle={{paddingBottom: inset + space.margin}}
      initialNumToRender={12}
      windowSize={7}
    />
  );
});

function partsOf(group: Group, isOpen: boolean, hasHead: boolean): Part[] {
  const {id} = group;
  const head = hasHead ? [{key: `group ${id}`, group}] : [];
  const rows = isOpen ? group.charts.rows.map(chart => ({key: `${id} ${chart.id}`, group, chart})) : [];
  const hasMore = isOpen && group.count > 0 && group.charts.state !== 'end';
  const parts: Part[] = [...head, ...rows, ...(hasMore ? [{key: `more ${id}`, group, foot: true as const}] : [])];
  return parts.map((part, index) => ({...part, first: index === 0, last: index === parts.length - 1}));
}

const GroupPart = observer(function GroupPart({part, charts, row}: {part: Part} & Props) {
  const {group, chart, foot, first, last} = part;
  return (
    <View style={[styles.part, first && styles.first, last && styles.last]}>
      {!first && !foot && <Hairline />}
      {chart ? row(chart) : foot ? <More group={group} /> : <Head group={group} charts={charts} />}
    </View>
  );
});

const Head = observer(function Head({group, charts}: {group: Group; charts: GroupedCharts}) {
  const isOpen = group.id === charts.openId;
  return (
    <Press
      aria-expanded={isOpen}
      style={styles.head}
      pressedStyle={styles.pressed}
      onPress={() => charts.toggle(group)}
    >
      <AdaptorText numberOfLines={1} style={styles.name}>
        {group.groupName}
      </AdaptorText>
      <AdaptorText style={styles.count}>{group.count}</AdaptorText>
      <Sign icon={isOpen ? ChevronUp : ChevronDown} size={18} color={colours.soft} />
    </Press>
  );
});

/** Comes into reach with the last rows of its group, which other groups may follow. */
const More = observer(function More({group: {charts}}: {group: Group}) {
  const {length} = charts.rows;
  useEffect(() => void charts.more(), [charts, length]);
  return <ListFoot list={charts} />;
});

const styles = StyleSheet.create({
  part: {marginHorizontal: space.margin, backgroundColor: colours.card, overflow: 'hidden'},
  first: {marginTop: space.margin, borderTopLeftRadius: space.radius, borderTopRightRadius: space.radius},
  last: {borderBottomLeftRadius: space.radius, borderBottomRightRadius: space.radius},
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: 8,
    minHeight: space.row,
    paddingHorizontal: space.padding,
  },
  pressed: {backgroundColor: colours.ground},
  name: {flex: 1, fontSize: type.body, fontWeight: '600', color: colours.ink},
  count: {fontSize: type.text, color: colours.soft},
});
