import {confirm, showCustomConfirm} from '../../ground/kit/Confirm.tsx';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {openChart, RUNNING} from '../paipan/index.ts';
import type {OwnRow} from './GroupedCharts.ts';
import {GroupType} from './GroupType.ts';
import {PaiPanGroupManage} from './PaiPanGroupManage.ts';
import {shareChart} from './shareChart.ts';

/** The acts for a chart from its row, wherever a list of the user's shows it. */
export function chartActs(chart: OwnRow, kind: GroupType) {
  const isOwn = kind === GroupType.MY_PAI_PAN;
  // People are answering it, and its coins are set aside: it can neither be published again nor deleted.
  const isRunning = chart.offerState === RUNNING;
  const remove = {text: removalOf(kind), danger: true, onPress: () => void removeOne(chart, kind)};
  return [
    ...(isOwn && !isRunning && chart.isForSale ? [{text: '发布', onPress: () => publish(chart)}] : []),
    ...(isOwn ? [{text: '分享', quiet: true, onPress: () => void shareChart(chart)}] : []),
    {text: '移动', onPress: () => moveCharts([chart.id], kind)},
    ...(kind === GroupType.MY_LUN_GUA || (isOwn && isRunning) ? [] : [remove]),
  ];
}

/** A question that has been answered is published again, as a new one. */
const publish = ({id: paipanId}: OwnRow) => void gotoCheck('releasePage', undefined, {paipanId});

export const moveCharts = (paiPanIds: readonly number[], groupType: GroupType) =>
  void gotoCheck('selectGroupPage', undefined, {paiPanIds: [...paiPanIds], groupType});

export const removalOf = (kind: GroupType) => (kind === GroupType.MY_COLLECT ? '取消收藏' : '删除');

/** Masters who have answered wait to hear how things turned out. Once the chart is gone, nobody can tell them. */
async function removeOne(chart: OwnRow, kind: GroupType) {
  const waiting = chart.totalreplynum - chart.feedbackreplynum;
  if (kind !== GroupType.MY_PAI_PAN || waiting <= 0) return removeCharts([chart.id], kind).catch(() => {});
  showCustomConfirm({
    title: '删除这个排盘？',
    content: `还有 ${waiting} 个回答在等您反馈。删除后不能恢复`,
    btnSource: [
      {text: '取消'},
      {text: '去反馈', fun: () => openChart(chart)},
      {text: '删除', danger: true, fun: () => PaiPanGroupManage.deletePaiPanByIds([chart.id]).catch(() => {})},
    ],
  });
}

/** Answers whether they are gone: the user is asked first. */
export async function removeCharts(ids: number[], kind: GroupType) {
  const what = ids.length === 1 ? '这个排盘' : `这 ${ids.length} 个排盘`;
  if (kind === GroupType.MY_COLLECT) {
    if (!(await confirm({title: `取消收藏${what}？`, action: '取消收藏', wayOut: '保留'}))) return false;
    await PaiPanGroupManage.cancelAttentionByIds(ids);
    return true;
  }
  if (!(await confirm({title: `删除${what}？`, content: '删除后不能恢复', action: '删除', danger: true}))) return false;
  await PaiPanGroupManage.deletePaiPanByIds(ids);
  return true;
}
