import {draw, pass, press, shown} from '../testing/index.tsx';
import {runInAction} from 'mobx';
import {createRef} from 'react';
import {beforeEach, expect, test, vi} from 'vitest';
import {AdaptorText} from '../AdaptorText.tsx';
import {ManageList} from './ManageList.tsx';
import {type NextPage, PagedList, type PagedListOptions} from '../PagedList.ts';
import {PagedRows} from '../PagedRows.tsx';
import {PagingList} from './PagingList.tsx';
import {DefaultPagingListVm, LoadStatus} from './PagingListVm.ts';
import {PagingManageList} from './PagingManageList.tsx';
import {PagingManageListVm, type Selectable} from './PagingManageListVm.ts';

type Note = {id: number};

const notes = (from: number, to: number): Note[] =>
  Array.from({length: to - from + 1}, (_, index) => ({id: from + index}));

/** Answers in the order in which the test says, not in that of the questions. */
function service<Row = Note>() {
  const asked: (NextPage & {answer(rows: Row[]): Promise<void>; fail(reason?: unknown): Promise<void>})[] = [];
  const fetch = (next: NextPage) =>
    new Promise<Row[]>((resolve, reject) => {
      const then = (settle: () => void) => {
        settle();
        return pass(0);
      };
      asked.push({
        ...next,
        answer: rows => then(() => resolve(rows)),
        fail: reason => then(() => reject(reason)),
      });
    });
  return {asked, fetch};
}

function start(options?: PagedListOptions<Note>) {
  const {asked, fetch} = service();
  return {asked, list: new PagedList(fetch, options)};
}

const ids = (rows: readonly Note[]) => rows.map(({id}) => id);
const row = ({id}: Note) => <AdaptorText>{`[${id}]`}</AdaptorText>;

beforeEach(() => {
  // The test browser lays nothing out.
  vi.stubGlobal(
    'ResizeObserver',
    class {
      observe() {}
      unobserve() {}
    },
  );
});

test('a refresh overtakes a page that is still on its way', async () => {
  const {asked, list} = start();
  void list.refresh();
  await asked[0].answer(notes(1, 10));
  void list.more();
  void list.more();
  expect(asked).toHaveLength(2);
  void list.refresh();
  await asked[2].answer(notes(101, 110));
  await asked[1].answer(notes(11, 20));
  expect(ids(list.rows)).toEqual(ids(notes(101, 110)));
  expect(list.state).toBe('idle');
});

test('a page that failed is asked for again, and a failed refresh costs no rows', async () => {
  const {asked, list} = start();
  void list.more();
  expect(asked[0]).toMatchObject({page: 1, start: 0, limit: 10});
  await asked[0].fail({msg: '服务器在休息'});
  expect([list.state, list.failure]).toEqual(['failed', '服务器在休息']);
  void list.more();
  await asked[1].answer(notes(1, 10));
  void list.more();
  await asked[2].fail();
  void list.refresh();
  await asked[3].answer('no list' as never);
  void list.more();
  expect(asked[4]).toMatchObject({page: 2, start: 10});
  await asked[4].answer(notes(11, 12));
  expect(ids(list.rows)).toEqual(ids(notes(1, 12)));
  await list.more();
  expect([list.state, asked.length]).toEqual(['end', 5]);
});

test('rows that new ones pushed on to the next page show up once, and changed rows move the start of the next page', async () => {
  const {asked, list} = start({id: note => note.id});
  void list.refresh();
  await asked[0].answer(notes(1, 10));
  void list.more();
  await asked[1].answer([{id: 9}, {id: 10}, ...notes(11, 18)]);
  expect(ids(list.rows)).toEqual(ids(notes(1, 18)));
  list.rows.splice(0, 3);
  void list.more();
  expect(asked[2].start).toBe(17);
});

test.each([
  ['a short page', undefined, 3, 'end'],
  ['a short page of a service that leaves out rows', {endsEmpty: true}, 3, 'idle'],
  ['an empty page', {endsEmpty: true}, 0, 'end'],
  ['a full page', undefined, 10, 'idle'],
])('after %s', async (_, options, count, state) => {
  const {asked, list} = start(options);
  void list.refresh();
  await asked[0].answer(notes(1, count));
  expect(list.state).toBe(state);
});

test('a list says that it is loading, failed or empty, offers another try, and tells when a further page is missing', async () => {
  const {asked, list} = start();
  await draw(<PagedRows list={list} row={row} empty="还没有笔记" />);
  expect(shown()).toBe('加载中');
  await asked[0].fail();
  expect(shown()).toBe('内容没有打开，请检查网络重试');
  await press('重试');
  await asked[1].answer([]);
  expect(shown()).toBe('还没有笔记');

  void list.refresh();
  await asked[2].answer(notes(1, 10));
  expect(shown()).toContain('[1][2]');
  void list.more();
  expect(asked[3].page).toBe(2);
  await asked[3].fail();
  await press('没有加载出来，点按重试');
  expect(asked.at(-1)!.page).toBe(2);
  await asked.at(-1)!.answer([]);
  expect(shown()).toMatch(/到底了$/);
});

test('rows are drawn again when they or their drawing change, and left alone when others come', async () => {
  const {asked, list} = start({id: note => note.id});
  const drawn = vi.fn(row);
  const redraw = await draw(<PagedRows list={list} row={drawn} />);
  await asked[0].answer(notes(1, 2));
  drawn.mockClear();
  runInAction(() => void (list.rows[1] = {id: 3}));
  await pass(0);
  expect(drawn.mock.calls).toEqual([[{id: 3}, 1]]);
  await redraw(<PagedRows list={list} row={({id}) => <AdaptorText>{`(${id})`}</AdaptorText>} />);
  expect(shown()).toContain('(1)(3)');
});

test('a list loads on by itself when all rows that had come were taken out', async () => {
  const {asked, list} = start();
  await draw(<PagedRows list={list} row={row} />);
  await asked[0].answer(notes(1, 10));
  expect(asked).toHaveLength(1);
  runInAction(() => list.rows.clear());
  await pass(0);
  expect(asked[1].start).toBe(0);
});

test('a page-wise list tells its page of every load, and says so when the first page fails', async () => {
  const {asked, fetch} = service();
  const vm = new DefaultPagingListVm((page, limit) => fetch({page, limit, start: 0}));
  const finished: boolean[] = [];
  vm.loadFinishCallback = isFirst => finished.push(isFirst);
  await draw(<PagingList vm={vm} renderItem={({item}) => row(item)} />);
  expect([vm.loadState, vm.refresh, LoadStatus[vm.loadState]]).toEqual([1, true, 'LOADING']);
  await asked[0].fail();
  expect(shown()).toContain('请求异常请重试');
  expect([vm.loadState, vm.refresh]).toEqual([0, false]);

  void vm.getMore();
  await asked[1].answer(notes(1, 10));
  void vm.getMore();
  // Pulled down while a page is on its way.
  void vm.loadData();
  expect(asked).toHaveLength(3);
  await asked[2].answer([]);
  expect([finished, vm.isLoadAll, vm.data.length]).toEqual([[true, true, false], true, 10]);
});

class Managed extends PagingManageListVm<Note> {
  readonly fetchData;
  constructor(fetch: (next: NextPage) => Promise<Note[]>) {
    super();
    this.fetchData = (page: number, limit: number) => fetch({page, limit, start: 0});
  }
  checkItem(note: Note) {
    const others = this.checkList.filter(({id}) => id !== note.id);
    this.updateCheckList(others.length < this.checkList.length ? others : [...others, note]);
  }
}

const marks = () =>
  [...document.querySelectorAll('[role=checkbox]')]
    .filter(mark => mark.getAttribute('aria-label') !== '全选')
    .map(mark => mark.getAttribute('aria-checked'));

test('the marks and the records that the page acts on stay the same, also when other rows take their places', async () => {
  const {asked, fetch} = service();
  const vm = new Managed(fetch);
  const deleted = vi.fn();
  await draw(<PagingManageList vm={vm} renderItem={({item}) => row(item)} deleteButton={{onPress: deleted}} />);
  await asked[0].answer(notes(1, 3));
  expect(marks()).toEqual([]);

  vm.updateManageMode(true);
  await pass(0);
  await press('全选');
  expect(shown()).toContain('已选中3条');
  await press('[2]');
  expect(marks()).toEqual(['true', 'false', 'true']);
  expect(ids(vm.checkList)).toEqual([1, 3]);
  await press('删除');
  expect(deleted).toHaveBeenCalledOnce();

  void vm.loadData();
  await asked[1].answer(notes(4, 6));
  expect([marks(), vm.checkList.length]).toEqual([['false', 'false', 'false'], 0]);

  await press('[4]');
  vm.updateManageMode(false);
  await pass(0);
  vm.updateManageMode(true);
  await pass(0);
  expect([marks(), vm.isCheckAll]).toEqual([['false', 'false', 'false'], false]);
  await press('全选');
  await press('全选');
  expect([marks(), vm.checkList.length]).toEqual([['false', 'false', 'false'], 0]);
});

test('a list that is not being managed leaves presses to its rows and keeps no marks', async () => {
  const list = createRef<Selectable>();
  const onCheckItem = vi.fn();
  const view = (manageMode: boolean) => (
    <ManageList
      ref={list}
      data={notes(1, 2)}
      manageMode={manageMode}
      renderItem={({item}) => row(item)}
      onCheckItem={onCheckItem}
    />
  );
  const redraw = await draw(view(true));
  list.current?.checkAll();
  await redraw(view(false));
  await redraw(view(true));
  expect(marks()).toEqual(['false', 'false']);
  await press('[2]');
  expect(onCheckItem).toHaveBeenCalledExactlyOnceWith({id: 2}, 1);
});
