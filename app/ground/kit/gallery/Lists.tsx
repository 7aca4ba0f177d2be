import {runInAction} from 'mobx';
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {View} from 'react-native';
import {Button} from '../Button.tsx';
import {Card} from '../Card.tsx';
import {PagingManageList} from '../lists/PagingManageList.tsx';
import {PagingManageListVm} from '../lists/PagingManageListVm.ts';
import {PagedList} from '../PagedList.ts';
import {PagedRows} from '../PagedRows.tsx';
import {Row} from '../Row.tsx';
import {Toast} from '../Toast.tsx';

type Chart = {id: number; title: string};

const titles = [
  '今年换工作是否顺利',
  '钥匙丢在哪里了',
  '这个标题写得很长，长到一行放不下，看看管理的时候它怎样淡出去',
  '面试还有消息吗',
];
const soon = async <T,>(answer: () => T) => {
  await new Promise(done => setTimeout(done, 600));
  return answer();
};
const chartsFrom = (start: number, count: number): Chart[] =>
  Array.from({length: count}, (_, index) => ({id: start + index, title: titles[(start + index) % titles.length]}));

class ChartList extends PagingManageListVm<Chart> {
  fetchData = (page: number, limit: number) => soon(() => chartsFrom((page - 1) * limit, page < 3 ? limit : 2));

  checkItem(chart: Chart) {
    const others = this.checkList.filter(({id}) => id !== chart.id);
    this.updateCheckList(others.length < this.checkList.length ? others : [...others, chart]);
  }
}

const draw = ({title, id}: Chart) => <Row title={title} value={`第 ${id + 1} 条`} />;

export const Lists = observer(function Lists() {
  const [vm] = useState(() => new ChartList());
  const [list] = useState(() => new PagedList(failing(), {id: (chart: Chart) => chart.id}));
  return (
    <>
      <Card title="分页，第二页会失败一次">
        <View style={{height: 300}}>
          <PagedRows list={list} row={draw} />
        </View>
        <Button kind="soft" onPress={() => runInAction(() => list.rows.clear())}>
          清空
        </Button>
      </Card>
      <Card title="分页，可以选择">
        <View style={{height: 360}}>
          <PagingManageList
            vm={vm}
            refreshEnable
            isShowOperation
            paddingHorizontalItem={15}
            deleteButton={{onPress: () => Toast.show(`删除 ${vm.checkList.length} 条`)}}
            renderItem={({item}) => draw(item)}
          />
        </View>
        <Button kind="soft" onPress={() => vm.updateManageMode(!vm.manageMode)}>
          {vm.manageMode ? '完成' : '管理'}
        </Button>
      </Card>
    </>
  );
});

/** A service that is away for the second question. */
function failing() {
  let asked = 0;
  return ({start}: {start: number}) =>
    soon(() => {
      if (++asked === 2) throw new Error('away');
      return chartsFrom(start, start < 20 ? 10 : 3);
    });
}
