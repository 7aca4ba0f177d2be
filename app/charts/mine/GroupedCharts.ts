import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import type {OwnRow} from '../../../service/charts/mine/lists.ts';
import {Selection} from '../../ground/kit/Selection.ts';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {ask} from '../../ground/network/ask.ts';
import {type GroupType, kinds} from './GroupType.ts';

export type {OwnRow};

type Group = {id: number; groupName: string; count: number; charts: PagedList<OwnRow>};

const chartId = ({id}: OwnRow) => id;
const DEFAULT = 0;

/**
 * One's own charts, participations or favourites: in groups of which one is on the screen, or flat once a category was chosen.
 * Only rows of the open group can be marked, moved or deleted, since the others aren't on the screen meanwhile.
 */
export class GroupedCharts {
  groups: Group[] = [];
  state: 'loading' | 'ready' | 'failed' = 'loading';
  /** Named by its id: its place changes with every group that is added or deleted. */
  openId = DEFAULT;
  flat: PagedList<OwnRow> | undefined = undefined;
  /** What the flat list shows. */
  category: string | undefined = undefined;
  readonly selection = new Selection();
  readonly kind: GroupType;
  private latest = 0;

  constructor(kind: GroupType) {
    this.kind = kind;
    makeAutoObservable<this, 'latest'>(this, {
      kind: false,
      selection: false,
      latest: false,
      groups: observableRef,
      flat: observableRef,
    });
  }

  /** The open group, once the list has come. */
  get open() {
    return this.groups.find(({id}) => id === this.openId) ?? this.groups[0];
  }

  /** The charts of one group at most: those that can be seen. */
  get shown(): readonly number[] {
    return (this.flat ?? this.open?.charts)?.rows.map(chartId) ?? [];
  }

  get total() {
    return this.groups.reduce((sum, {count}) => sum + count, 0);
  }

  async load() {
    const request = ++this.latest;
    if (this.flat) return this.flat.refresh();
    // Only its rows come along, and its user may open another one meanwhile.
    const {openId: groupId} = this;
    try {
      const {data} = await ask('PaiPanGroupAction', kinds[this.kind].set, {groupId});
      const groups = data[0].data.map(group => this.filled(group, group.id === groupId));
      // It may have been deleted.
      const open = groups.find(({id}) => id === this.openId) ?? groups[0];
      // The rows that have come along stand there before the old ones go.
      await open.charts.more();
      if (request !== this.latest) return;
      runInAction(() => {
        this.groups = groups;
        this.state = 'ready';
        if (!groups.some(({id}) => id === this.openId)) this.openId = open.id;
        const here = new Set(this.shown);
        for (const id of this.selection.ids) if (!here.has(id)) this.selection.ids.delete(id);
      });
    } catch {
      if (request === this.latest) runInAction(() => void (this.state = this.groups.length ? 'ready' : 'failed'));
    }
  }

  enter({id}: Group) {
    this.selection.end();
    this.openId = id;
  }

  /** Leaves the category or the group that was chosen: a new chart stands in none. */
  showNewest() {
    this.selection.end();
    this.flat = undefined;
    this.category = undefined;
    this.openId = DEFAULT;
    return this.load();
  }

  startSelecting(row?: OwnRow) {
    if (this.flat || this.state !== 'ready') return;
    this.selection.start();
    if (row) this.selection.ids.add(row.id);
  }

  /** From now on the list is flat, until a new chart has to be seen. */
  choose(category: string, type1: number) {
    this.selection.end();
    this.category = category;
    const {search} = kinds[this.kind];
    const fetch = async ({start}: {start: number}) => (await ask('publicPaiPan', search, {type1, start})).data;
    this.flat = new PagedList<OwnRow>(fetch, {id: chartId});
  }

  private filled(
    {id, groupName, count, myPaiPan}: Omit<Group, 'charts'> & {myPaiPan: OwnRow[]},
    hasCome: boolean,
  ): Group {
    let first = hasCome ? myPaiPan : undefined;
    const charts = new PagedList<OwnRow>(
      async ({start}) => {
        const rows = start === 0 ? first : undefined;
        first = undefined;
        return rows ?? (await ask('PaiPanGroupAction', kinds[this.kind].more, {groupId: id, limit: start})).data;
      },
      {id: chartId},
    );
    return {id, groupName, count, charts};
  }
}
