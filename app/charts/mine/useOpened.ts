import {runInAction} from 'mobx';
import {useCallback, useRef} from 'react';
import type {PagedList} from '../../ground/kit/PagedList.ts';
import {useReturn} from '../../ground/kit/useReturn.ts';
import {ask} from '../../ground/network/ask.ts';
import {openChart} from '../paipan/index.ts';
import type {OwnRow} from './GroupedCharts.ts';

/** Puts the row of a chart into the list as it stands now. The others, and where its reader was among them, stay. */
export async function renewRow<Row>(list: PagedList<Row | OwnRow>, paiPanId: number) {
  const {row} = await ask('publicPaiPan', 'getOwnRow', {paiPanId});
  const index = list.rows.findIndex(each => list.id?.(each) === paiPanId);
  if (index >= 0) runInAction(() => void (list.rows[index] = row));
}

/** Opens a chart from a list. When the user comes back, its row shows what was answered, judged or changed there. */
export function useOpened<Row>(listOf: () => PagedList<Row | OwnRow> | undefined) {
  const opened = useRef<number>(undefined);
  useReturn(() => {
    const list = listOf();
    // A chart that was deleted meanwhile has left the list already.
    if (list && opened.current) void renewRow(list, opened.current).catch(() => {});
    opened.current = undefined;
  });
  return useCallback((chart: OwnRow) => {
    opened.current = chart.id;
    openChart(chart);
  }, []);
}
