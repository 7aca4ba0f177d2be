/*
 * Tests the grouped lists, the picker, the row actions and the renewal of a row together, with
 * requests going through the started test app. Before each test twelve charts are saved and the
 * first page of the list is loaded, so the tests can compare what is shown with slices of `ids`.
 * What the user is told gathers in `told`.
 */
import {beforeEach, expect, test} from 'vitest';
import {startApp} from '../../testing/app.ts';
import {ask} from '../../ground/network/ask.ts';
import {chartActs} from './chartActs.ts';
import {chartPicker, whyNotPicked} from './ChartPicker.ts';
import {GroupedCharts} from './GroupedCharts.ts';
import {GroupType} from './GroupType.ts';
import {standing} from './OwnChart.tsx';
import {PaiPanGroupManage} from './PaiPanGroupManage.ts';
import {renewRow} from './useOpened.ts';

const {logIn, told} = await startApp();

/**
 * Counts on through all tests. The service answers a cast that it already has with the saved
 * chart, so a repeated `castId` would give no new one.
 */
let casts = 0;
async function save(desc: string) {
  const cast = {qigua: 2, qiguaData: '3,1,0,1,0,0', inputTime: '2024-02-04 17:00', castId: `cast ${++casts}`};
  return (await ask('lyPaipan', 'savePaipan', {...cast, desc, type1: 3, type2: 303})).pid;
}

let charts: GroupedCharts;
let ids: number[];
beforeEach(async () => {
  logIn();
  ids = [];
  // The newest comes first, as in the list: `ids[0]` is 第11问 and `ids[11]` is 第0问.
  for (let index = 0; index < 12; index++) ids.unshift(await save(`第${index}问`));
  charts = new GroupedCharts(GroupType.MY_PAI_PAN);
  await charts.load();
});

test('marks, moves and deletes never touch a chart of another group than the one on the screen', async () => {
  await PaiPanGroupManage.savePaiPanGroup('感情', GroupType.MY_PAI_PAN);
  await charts.load();
  const [, love] = charts.groups;
  // A page holds ten rows, so two of the twelve charts are still to come; `more` brings them.
  expect(charts.shown).toEqual(ids.slice(0, 10));
  await charts.groups[0].charts.more();
  expect(charts.shown).toEqual(ids);

  charts.startSelecting();
  charts.selection.toggleAll(charts.shown);
  await PaiPanGroupManage.updatePaiPanGroup(ids.slice(0, 3), love.id, GroupType.MY_PAI_PAN);
  await charts.load();
  // The three have left the screen, and their marks went with them.
  expect(ids.slice(0, 3).some(id => charts.selection.ids.has(id))).toBe(false);

  charts.enter(charts.groups[1]);
  expect(charts.selection.active).toBe(false);
  await charts.load();
  expect(charts.shown).toEqual(ids.slice(0, 3));
  await PaiPanGroupManage.deleteGroup(love.id, GroupType.MY_PAI_PAN);
  await charts.load();
  // The open group is gone, so the list falls back to group 0, where the three charts are again.
  // Only the first ten are loaded.
  expect([charts.openId, charts.shown]).toEqual([0, ids.slice(0, 10)]);
});

test('a group that is opened while the list is on its way shows its own charts', async () => {
  await PaiPanGroupManage.savePaiPanGroup('钱', GroupType.MY_PAI_PAN);
  await charts.load();
  const [, money] = charts.groups;
  await PaiPanGroupManage.updatePaiPanGroup(ids.slice(0, 2), money.id, GroupType.MY_PAI_PAN);
  // Not awaited on purpose: the group has to change while this request is under way, and its late
  // answer must not fill the new group with other charts.
  const coming = charts.load();
  charts.enter(money);
  await coming;
  expect(charts.shown).toEqual(ids.slice(0, 2));
});

test('a chart that is cast meanwhile is in sight, whatever group or category was open', async () => {
  await PaiPanGroupManage.savePaiPanGroup('工作', GroupType.MY_PAI_PAN);
  await charts.load();
  charts.enter(charts.groups[1]);
  const first = await save('刚起的一卦');
  // The new chart was saved without a group, so it can only come into sight if 工作 is left.
  await charts.showNewest();
  expect(charts.shown[0]).toBe(first);
  charts.choose('学业考试', 6);
  const second = await save('又起的一卦');
  await charts.showNewest();
  expect([charts.category, charts.shown[0]]).toEqual([undefined, second]);
});

test('a group without a name is refused, and told in the service’s words', async () => {
  // Two blanks count as no name at all.
  await expect(PaiPanGroupManage.savePaiPanGroup('  ', GroupType.MY_COLLECT)).rejects.toThrow();
  expect(told).toEqual(['分组名为 1 至 12 个字']);
});

test('one rule says in all lists what can be picked for an order, and a second pick takes the place of the first', async () => {
  const [first, second] = charts.groups[0].charts.rows;
  // Without `most` a single chart can be picked. The promise stays open until `end`, so it is
  // awaited only after that.
  const picked = chartPicker.start({});
  chartPicker.toggle({...first, offerAmount: 30});
  expect([chartPicker.chosen, told]).toEqual([[], ['已经悬赏的排盘不能选择']]);
  chartPicker.toggle(first);
  // Another group doesn't show it.
  chartPicker.leaveGroup();
  expect(chartPicker.chosen).toEqual([]);
  chartPicker.toggle(first);
  chartPicker.toggle(second);
  chartPicker.end(chartPicker.chosen);
  expect((await picked).map(({id}) => id)).toEqual([second.id]);
  // With 10 as the limit, the same rewarded chart is accepted. After `end` nothing stays chosen.
  expect([chartPicker.chosen, whyNotPicked({...first, offerAmount: 30}, 10)]).toEqual([[], undefined]);
});

test('who comes back to pick more finds what they had, and leaves it as it was without a choice', async () => {
  const [first, second] = charts.groups[0].charts.rows;
  const more = chartPicker.start({most: 10, chosen: [first]});
  chartPicker.toggle(second);
  chartPicker.end(chartPicker.chosen);
  expect((await more).map(({id}) => id)).toEqual([first.id, second.id]);
  // An empty answer stands for no choice, even though the pick began with `first`; the caller
  // keeps what it had.
  const none = chartPicker.start({most: 10, chosen: [first]});
  chartPicker.end();
  expect(await none).toEqual([]);
});

test('a question that masters are answering is neither published again nor deleted from its row', () => {
  const [chart] = charts.groups[0].charts.rows;
  const acts = (offerState: number, kind: 1 | 2 | 3) =>
    chartActs({...chart, offerState}, kind)
      .map(({text}) => text)
      .join(' ');
  // For kind 1, `offerState` 1 takes away 发布 and 删除 but leaves 分享 and 移动.
  expect([acts(0, 1), acts(1, 1), acts(1, 2), acts(1, 3)]).toEqual([
    '发布 分享 移动 删除',
    '分享 移动',
    '移动',
    '移动 取消收藏',
  ]);
});

test('the row of a chart that was open tells what happened there, and the others stay', async () => {
  const list = charts.groups[0].charts;
  await list.more();
  // The oldest chart stands on the second page, which is why `more` had to run first.
  const id = ids[11];
  await ask('publicPaiPan', 'saveFeedback', {paiPanId: id, content: '三天后就找到了', isVerification: 3, file_ids: []});
  await renewRow(list, id);
  expect(charts.shown).toEqual(ids);
  expect(standing(list.rows[11]).text).toBe('已有结果');
  // The refusal of an unknown chart reaches the caller of `renewRow`; `useOpened` is where it is
  // swallowed.
  await expect(renewRow(list, 987_654)).rejects.toThrow();
});
