/*
 * Shows a paged list that loads slowly and fails once, with rows that can be selected and removed.
 * The list asks a local source for rows from a given start. List and selection live as long as the
 * component, and `observer` redraws it when what it reads from them changes. Starting a selection
 * swaps the button below for a bar, whose removal acts on the loaded rows alone.
 */
import {runInAction} from 'mobx';
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {View} from 'react-native';
import {Button} from '../Button.tsx';
import {Card} from '../Card.tsx';
import {PagedList} from '../PagedList.ts';
import {PagedRows} from '../PagedRows.tsx';
import {Row} from '../Row.tsx';
import {Selectable, SelectionBar} from '../Selectable.tsx';
import {Selection} from '../Selection.ts';
import {Toast} from '../Toast.tsx';
import {LONG} from './samples.ts';

type Chart = {id: number; title: string};

const titles = ['今年换工作是否顺利', '钥匙丢在哪里了', LONG, '面试还有消息吗'];
/**
 * Ids run on from `start`, and titles repeat by id: with four titles, id 5 takes 5 % 4 = 1.
 */
const chartsFrom = (start: number, count: number): Chart[] =>
  Array.from({length: count}, (_, index) => ({id: start + index, title: titles[(start + index) % titles.length]}));

/** A service that is away for the second question. */
function failing() {
  // Lives in the closure, so each source made by `failing` has a failure of its own.
  let asked = 0;
  return async ({start}: {start: number}) => {
    await new Promise(done => setTimeout(done, 900));
    // The count is raised even when the call fails, so a retry is call 3 and succeeds.
    if (++asked === 2) throw new Error('away');
    // Starts 0 and 10 give ten rows; start 20 gives three, ids 20 to 22.
    return chartsFrom(start, start < 20 ? 10 : 3);
  };
}

export const Lists = observer(function Lists() {
  // The initialiser runs once. A list built in the render body would lose its rows and its count
  // of requests each time.
  const [list] = useState(() => new PagedList(failing(), {id: (chart: Chart) => chart.id}));
  const [selection] = useState(() => new Selection());
  const remove = async () => {
    Toast.show(`已删除 ${selection.ids.size} 条`);
    runInAction(() => list.rows.replace(list.rows.filter(({id}) => !selection.ids.has(id))));
    // Comes last because both lines above still read `selection.ids`.
    selection.end();
  };
  return (
    <>
      <View style={{height: 420}}>
        <PagedRows
          card
          list={list}
          row={({id, title}) => (
            <Selectable selection={selection} id={id}>
              <Row title={title} note={`第 ${id + 1} 条`} />
            </Selectable>
          )}
        />
      </View>
      <Card>
        {selection.active ? (
          <SelectionBar selection={selection} all={list.rows.map(({id}) => id)} unit="条" onRemove={remove}>
            <Button kind="plain" onPress={() => selection.end()}>
              完成
            </Button>
          </SelectionBar>
        ) : (
          <Button kind="soft" onPress={() => selection.start()}>
            管理
          </Button>
        )}
      </Card>
    </>
  );
});
