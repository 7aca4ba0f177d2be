import {makeAutoObservable, observableRef} from 'mobx';
import {Log} from '../../ground/shell/Log.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {PaiPanTypeId, RUNNING} from '../paipan/index.ts';
import type {OwnRow} from './GroupedCharts.ts';

type Wish = {
  /** More than one are for posts and comparisons. A user who picks a single one goes on to ask about it. */
  most?: number;
  /** Names the act: 选好了, 向大师提问. */
  action?: string;
  /** The charts picked before: the user adds to them, or takes from them. */
  chosen?: readonly OwnRow[];
  /** Nobody gives away what somebody else has asked. */
  own?: boolean;
};

/** Which charts can't be picked, and why. The same holds in every list and in the search. */
export function whyNotPicked({paiPanTypeId, offerAmount, offerState}: OwnRow, most: number): string | undefined {
  if (most > 1) return undefined;
  if (paiPanTypeId === PaiPanTypeId.xs) return '图片类排盘不能选择';
  if (paiPanTypeId === PaiPanTypeId.qm) return '奇门排盘不能选择';
  if (offerAmount > 0 || offerState === RUNNING) return '已经悬赏的排盘不能选择';
  return undefined;
}

/** The charts that somebody picks from their lists for a post, an order or a comparison. */
class ChartPicker {
  most = 1;
  action = '选好了';
  own = false;
  chosen: readonly OwnRow[] = [];
  private settle: ((charts: readonly OwnRow[]) => void) | undefined = undefined;

  constructor() {
    makeAutoObservable<this, 'settle'>(this, {chosen: observableRef, settle: false});
  }

  has = ({id}: OwnRow) => this.chosen.some(chart => chart.id === id);

  toggle(row: OwnRow) {
    if (this.has(row)) {
      this.chosen = this.chosen.filter(({id}) => id !== row.id);
      return;
    }
    const reason = whyNotPicked(row, this.most);
    if (reason) return void Log.warn(reason);
    if (this.most > 1 && this.chosen.length >= this.most) return void Log.warn(`最多选 ${this.most} 个排盘`);
    this.chosen = this.most === 1 ? [row] : [...this.chosen, row];
  }

  /** A single chart is let go, because nobody goes on with one that they don't see. Several are counted on the button. */
  leaveGroup() {
    if (this.most === 1) this.chosen = [];
  }

  start({most = 1, action = '选好了', own = false, chosen = []}: Wish) {
    this.end();
    this.own = own;
    this.chosen = chosen;
    this.most = most;
    this.action = action;
    return new Promise<readonly OwnRow[]>(resolve => (this.settle = resolve));
  }

  /** Leaving the list picks nothing, and leaves nothing of it for the next user. */
  end(charts: readonly OwnRow[] = []) {
    this.chosen = [];
    this.settle?.(charts);
    this.settle = undefined;
  }
}

export const chartPicker = new ChartPicker();

/**
 * Lets the user choose from their charts: `const charts = await pickCharts({most: 10, action: '放进帖子'})`. There are none when they
 * leave without a choice.
 */
export async function pickCharts(wish: Wish = {}): Promise<readonly OwnRow[]> {
  const picked = chartPicker.start(wish);
  await gotoCheck('listPage', undefined, {picks: true});
  return picked;
}
