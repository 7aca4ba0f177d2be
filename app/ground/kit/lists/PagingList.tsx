/*
 * Shows a paged list from either a view model or a bare request function, which it wraps in a view
 * model of its own. The rows are drawn by `PagedRows` from the model's `list`; mounting and
 * pulling down both go through the model's `loadData`.
 */
import {observer} from 'mobx-react-lite';
import {type ReactElement, type Ref, useEffect, useState} from 'react';
import type {FlatList} from 'react-native';
import {ListSeparator} from './ListSeparator.tsx';
import {PagedRows, type PagedRowsProps} from '../PagedRows.tsx';
import {DefaultPagingListVm, type PagingListVm} from './PagingListVm.ts';

type PagingListProps<Row> = Omit<PagedRowsProps<Row>, 'list' | 'row' | 'onRefresh'> & {
  ref?: Ref<FlatList<Row>>;
  renderItem(info: {item: Row; index: number}): ReactElement | null;
  /** False keeps the list from being pulled down. */
  refreshEnable?: boolean;
} & (
    | {vm: PagingListVm<Row>; loadData?: undefined}
    | {vm?: undefined; loadData(page: number, limit: number): Promise<readonly Row[]>}
  );

/** A paged list that starts over each time it is shown. Its handle is the platform list's own. */
export const PagingList = observer(List) as typeof List;

function List<Row>({vm, loadData, renderItem, refreshEnable = true, ...rest}: PagingListProps<Row>) {
  // Made once, so the `loadData` of the first render stays in use and a later one is ignored.
  const [own] = useState(() => vm ?? new DefaultPagingListVm(loadData));
  // A `vm` that is exchanged later is followed, and the effect below loads it.
  const shown = vm ?? own;
  useEffect(() => void shown.loadData(), [shown]);
  return (
    <PagedRows<Row>
      ItemSeparatorComponent={ListSeparator}
      {...rest}
      list={shown.list}
      row={(item, index) => renderItem({item, index})}
      onEndReachedThreshold={0.1}
      onRefresh={refreshEnable ? () => shown.loadData() : null}
    />
  );
}
