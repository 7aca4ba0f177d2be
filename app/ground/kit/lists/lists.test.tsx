/*
 * Checks paged lists, the rows drawn from them, selectable rows and swipe rows. Most tests put a
 * service that is answered by hand behind a `PagedList`, so a request stays open until the test
 * settles it. They then look at the list's own state and rows, or draw the rows and read the text
 * on the screen. Requests are kept in the order in which they were made, so a test names one by
 * its index and can settle a later one first.
 */
import {draw, findTarget, pass, press, shown} from '../../../testing/screen.tsx';
import {observable, runInAction} from 'mobx';
import {observer} from 'mobx-react-lite';
import {beforeEach, expect, test, vi} from 'vitest';
import {AdaptorText} from '../AdaptorText.tsx';
import {type NextPage, PagedList, type PagedListOptions} from '../PagedList.ts';
import {PagedRows} from '../PagedRows.tsx';
import {Press} from '../Press.tsx';
import {Selectable, SelectionBar} from '../Selectable.tsx';
import {Selection} from '../Selection.ts';
import {SwipeRow} from '../SwipeRow.tsx';

type Note = {id: number};

/**
 * Both ends are included: 11 to 18 gives eight rows. From 1 to 0 the length is 0, which is how the
 * empty page further down is made.
 */
const notes = (from: number, to: number): Note[] =>
  Array.from({length: to - from + 1}, (_, index) => ({id: from + index}));

/** Answers in the order in which the test says, not in that of the questions. */
function service<Row = Note>() {
  // One entry for each call of `fetch`, added at once, so the length also tells how often the list
  // has asked.
  const asked: (NextPage & {answer(rows: Row[]): Promise<void>; fail(reason?: unknown): Promise<void>})[] = [];
  const fetch = (next: NextPage) =>
    new Promise<Row[]>((resolve, reject) => {
      // Whoever awaits `answer` or `fail` also waits for `pass(0)`, so the expectations come after
      // the list has dealt with the result.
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
  // Asking again while page 2 is on its way adds no request: the two counted are the first page
  // and this one.
  void list.more();
  expect(asked).toHaveLength(2);
  void list.refresh();
  // The newer question is answered first. The late answer to page 2 belongs to the old rows and
  // must be dropped, or 11 to 20 would stand behind 110.
  await asked[2].answer(notes(101, 110));
  await asked[1].answer(notes(11, 20));
  expect(ids(list.rows)).toEqual(ids(notes(101, 110)));
  expect(list.state).toBe('idle');
});

test('a page that failed is asked for again, and a failed refresh costs no rows', async () => {
  const {asked, list} = start();
  void list.more();
  // A list that has never loaded begins with the first page, even when it is asked for more.
  expect(asked[0]).toMatchObject({page: 1, start: 0, limit: 10});
  await asked[0].fail({msg: '服务器在休息'});
  // The text of the failure is the `msg` of the rejected reason.
  expect([list.state, list.failure]).toEqual(['failed', '服务器在休息']);
  void list.more();
  await asked[1].answer(notes(1, 10));
  void list.more();
  await asked[2].fail();
  void list.refresh();
  // An answer that is no array counts as a failure too. Rows 1 to 10 stay, and the next question
  // is again for page 2 from row 10, as if the refresh had not been tried.
  await asked[3].answer('no list' as never);
  void list.more();
  expect(asked[4]).toMatchObject({page: 2, start: 10});
  await asked[4].answer(notes(11, 12));
  expect(ids(list.rows)).toEqual(ids(notes(1, 12)));
  // Two rows are fewer than the limit of ten, so the list has ended and this call asks for
  // nothing: the count stays at five.
  await list.more();
  expect([list.state, asked.length]).toEqual(['end', 5]);
});

test('rows that new ones pushed on to the next page show up once, and changed rows move the start of the next page', async () => {
  const {asked, list} = start({id: note => note.id});
  void list.refresh();
  await asked[0].answer(notes(1, 10));
  void list.more();
  // As if two rows had been added on top of the service in the meantime: 9 and 10 come a second
  // time and are known by their id. Of 10 + 10 rows, 18 remain.
  await asked[1].answer([{id: 9}, {id: 10}, ...notes(11, 18)]);
  expect(ids(list.rows)).toEqual(ids(notes(1, 18)));
  list.rows.splice(0, 3);
  void list.more();
  // Twenty rows came and three were taken out, which gives 17. The 15 rows still in the list would
  // be the wrong start, since the two repeated ones count as well.
  expect(asked[2].start).toBe(17);
});

// The limit is ten, so three rows are a short page and end the list, unless `endsEmpty` says that
// only an empty page does.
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
  // Drawing is enough to start the first request; the test never calls `refresh` before it
  // answers.
  await draw(<PagedRows list={list} row={row} empty="还没有笔记" />);
  expect(document.querySelector('[role=progressbar]')).not.toBeNull();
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
  // The last request is taken instead of a fixed index, so the check is about the page asked for
  // and not about how many requests came before.
  expect(asked.at(-1)!.page).toBe(2);
  await asked.at(-1)!.answer([]);
  expect(shown()).toMatch(/到底了$/);
});

test('rows are drawn again when they or their drawing change, and left alone when others come', async () => {
  const {asked, list} = start({id: note => note.id});
  const drawn = vi.fn(row);
  const redraw = await draw(<PagedRows list={list} row={drawn} />);
  await asked[0].answer(notes(1, 2));
  // Forgets the first drawing, so that only calls caused by the change are counted.
  drawn.mockClear();
  runInAction(() => void (list.rows[1] = {id: 3}));
  await pass(0);
  // Only the replaced row is drawn, with its index; row 1 at index 0 is left alone.
  expect(drawn.mock.calls).toEqual([[{id: 3}, 1]]);
  // The rows are the same but the function is new, so both must be drawn again.
  await redraw(<PagedRows list={list} row={({id}) => <AdaptorText>{`(${id})`}</AdaptorText>} />);
  expect(shown()).toContain('(1)(3)');
});

test('a list loads on by itself when all rows that had come were taken out', async () => {
  const {asked, list} = start();
  await draw(<PagedRows list={list} row={row} />);
  await asked[0].answer(notes(1, 10));
  // A page of ten that is still there does not make the list ask for another.
  expect(asked).toHaveLength(1);
  runInAction(() => list.rows.clear());
  await pass(0);
  expect(asked[1].start).toBe(0);
});

test('a list that starts over without being pulled moves nothing from under a finger', async () => {
  const {asked, list} = start();
  await draw(<PagedRows list={list} row={row} />);
  await asked[0].answer(notes(1, 3));
  // Matches any downward shift that begins with a digit from 1 to 9; a shift of 0 does not count
  // as moved.
  const moved = () =>
    [...document.querySelectorAll<HTMLElement>('div')].filter(({style}) => /translateY\([1-9]/.test(style.transform));
  void list.refresh();
  await pass(500);
  // The sign of the refresh is there all the same, so the empty result below does not come from a
  // refresh that never began.
  expect(document.querySelector('[aria-label=刷新]')).not.toBeNull();
  expect(moved()).toEqual([]);
});

test.each([false, true])('the states of a list stand upright, inverted or not (%s)', async inverted => {
  const {list} = start();
  await draw(<PagedRows list={list} row={row} inverted={inverted} />);
  let turns = 0;
  let element = document.querySelector<HTMLElement>('[role=progressbar]')!;
  // Counts the ancestors that are turned over. Two turns cancel each other, so an even number
  // means upright.
  while ((element = element.parentElement!)) turns += getComputedStyle(element).transform.includes('-1') ? 1 : 0;
  expect(turns % 2).toBe(0);
});

test('marks belong to rows, not to places, and are gone when the choice ends', async () => {
  const selection = new Selection();
  const rows = observable.array(notes(1, 3));
  const Page = observer(() => (
    <>
      {rows.map(note => (
        <Selectable key={note.id} selection={selection} id={note.id}>
          {row(note)}
        </Selectable>
      ))}
      {selection.active && (
        <SelectionBar selection={selection} all={ids(rows)}>
          {null}
        </SelectionBar>
      )}
    </>
  ));
  await draw(<Page />);
  // Until the selection starts, a row is nothing to press.
  expect(findTarget('[2]')).toBeUndefined();
  runInAction(() => selection.start());
  await pass(0);
  await press('全选');
  // All three rows are marked by now, so this press takes the mark off row 1.
  await press('[1]');
  runInAction(() => rows.unshift({id: 0}));
  await pass(0);
  // Row 0, put in front afterwards, has no mark, row 1 lost its own, and 2 and 3 keep theirs
  // although each moved down a place. With two of four marked, the mark for all is off.
  const marks = [...document.querySelectorAll('[role=checkbox]')].map(mark => mark.getAttribute('aria-checked'));
  // The last one is for all.
  expect(marks).toEqual(['false', 'false', 'true', 'true', 'false']);
  runInAction(() => selection.end());
  expect(selection.ids.size).toBe(0);
});

test('what a swipe uncovers can be had without one, and asks as the swiped row does', async () => {
  const onPress = vi.fn();
  await draw(
    <SwipeRow acts={[{text: '删除', asks: '确认删除', onPress}]}>
      <Press>{row({id: 1})}</Press>
    </SwipeRow>,
  );
  // The menu key sends the same.
  document.querySelector('button')!.dispatchEvent(new MouseEvent('contextmenu', {bubbles: true, cancelable: true}));
  await pass(0);
  await press('删除');
  await pass(500);
  // The first press only brings up the question; the second, on the same word, is the one that
  // runs the action.
  expect(onPress).not.toHaveBeenCalled();
  expect(shown()).toContain('确认删除');
  await press('删除');
  await pass(500);
  expect(onPress).toHaveBeenCalledOnce();
});
