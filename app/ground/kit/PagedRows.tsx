import {compareShallow} from 'mobx';
import {observer} from 'mobx-react-lite';
import {type ComponentProps, isValidElement, memo, type ReactElement, type Ref, useCallback, useEffect} from 'react';
import {FlatList, type FlatListProps, type ListRenderItemInfo, StyleSheet, View} from 'react-native';
import {Log} from '../shell/Log.ts';
import {EmptyState, FailedState, LoadingState} from './States.tsx';
import {useBottomInset} from './ui/useBottomInset.ts';
import {LoadingIndicator} from './lists/LoadingIndicator.tsx';
import type {PagedList} from './PagedList.ts';
import {PullDown} from './lists/PullDown';

export type PagedRowsProps<Row> = Omit<FlatListProps<Row>, 'data' | 'renderItem' | 'onRefresh' | 'refreshing'> & {
  ref?: Ref<FlatList<Row>>;
  list: PagedList<Row>;
  /** Rows are drawn anew when they change or this function does, so a long list is best given the same one each time. */
  row(row: Row, index: number): ReactElement | null;
} & StateTexts & {
    /** What pulling down does, where it isn't starting over; null where nothing can be pulled. */
    onRefresh?: (() => unknown) | null;
  };

type StateTexts = {
  /** What a list without rows says, or draws. */
  empty?: string | ReactElement;
  /** What the user reads when the first page didn't come, unless the service says why. */
  failure?: string;
};

/**
 * The rows of a `PagedList`: it asks for the first page when it is first shown, for the next one when the user comes near the
 * end, and starts over when it is pulled down. What a platform list takes besides is handed on.
 */
export const PagedRows = observer(Rows) as typeof Rows;

function Rows<Row>({list, row, empty, failure, onRefresh, contentContainerStyle, ...rest}: PagedRowsProps<Row>) {
  const inset = useBottomInset();
  // Nothing was asked for yet, or the user has taken out all rows that had come.
  const bare = list.state === 'idle' && !list.rows.length;
  useEffect(() => void (bare && list.more()), [list, bare]);
  const renderItem = useCallback(
    ({item, index}: ListRenderItemInfo<Row>) => <Line draw={row} item={item} index={index} />,
    [row],
  );
  return (
    <FlatList<Row>
      {...pagedProps(list, {empty, failure, onRefresh})}
      renderItem={renderItem}
      contentContainerStyle={[styles.content, {paddingBottom: inset}, contentContainerStyle]}
      keyboardShouldPersistTaps="handled"
      {...rest}
    />
  );
}

/** A row of its own for React: scrolling leaves it alone, and what it reads from stores redraws nothing else. */
const Line = observer(function Line({draw, item, index}: {draw: Draw; item: any; index: number}) {
  return draw(item, index);
});
type Draw = (row: any, index: number) => ReactElement | null;

type CellProps = ComponentProps<NonNullable<FlatListProps<unknown>['CellRendererComponent']>>;

/** What the platform's list puts around a row. It draws all of them again with every few rows that come into reach. */
const Cell = memo(function Cell({cellKey: _key, item: _item, index: _index, ...view}: CellProps) {
  return <View {...view} />;
}, isSameCell);

function isSameCell(before: CellProps, next: CellProps) {
  const [was, is] = [before, next].map(({children}) => children as (ReactElement | undefined)[]);
  return (
    before.cellKey === next.cellKey &&
    before.index === next.index &&
    is.every((part, at) => part?.type === was[at]?.type && compareShallow(part?.props, was[at]?.props))
  );
}

/** What ties a platform list to a `PagedList`. Read by an observer, it keeps up with the list. */
export function pagedProps<Row>(
  list: PagedList<Row>,
  {empty, failure, onRefresh = () => pull(list)}: StateTexts & Pick<PagedRowsProps<Row>, 'onRefresh'> = {},
) {
  const {id, rows, state} = list;
  return {
    // Few rows at a time and few around the screen: more of them take longer than a frame, and blank places don't get fewer.
    initialNumToRender: 8,
    maxToRenderPerBatch: 2,
    updateCellsBatchingPeriod: 16,
    windowSize: 7,
    CellRendererComponent: Cell,
    // A new array each time: the platform's list only looks whether it is another one.
    data: rows.slice(),
    keyExtractor: (row: Row, index: number) => String(id ? id(row) : index),
    onEndReachedThreshold: 0.5,
    onEndReached() {
      // An empty list has its own button for another try; asking by itself would never end while there is no network.
      if (rows.length || state !== 'failed') void list.more();
    },
    refreshControl: onRefresh ? (
      <PullDown refreshing={list.refreshing && rows.length > 0} onRefresh={() => void onRefresh()} />
    ) : undefined,
    ListEmptyComponent: stateOf(list, empty, failure),
    ListFooterComponent: <LoadingIndicator {...footOf(list)} />,
  };
}

/** What stands below the last row: that more is coming, that nothing more will, or how to ask for it again. */
export function footOf<Row>(list: PagedList<Row>, end?: string) {
  const failed = list.state === 'failed';
  return {
    isShow: list.rows.length > 0,
    loadOver: failed || list.state === 'end',
    loadOverText: failed ? '没有加载出来，点按重试' : end,
    callback: failed ? () => void list.more() : undefined,
  };
}

function stateOf<Row>(list: PagedList<Row>, empty: string | ReactElement = '这里还没有内容', failure?: string) {
  if (list.state === 'failed')
    return (
      <FailedState text={list.failure ?? failure ?? '内容没有打开，请检查网络'} onPress={() => void list.refresh()} />
    );
  if (list.state !== 'end') return <LoadingState />;
  return isValidElement(empty) ? empty : <EmptyState text={empty as string} />;
}

/** The rows stay when this fails, so the user has to be told. */
async function pull<Row>(list: PagedList<Row>) {
  await list.refresh();
  if (list.state === 'failed' && list.rows.length) Log.warn(list.failure ?? '请求异常请重试');
}

const styles = StyleSheet.create({content: {flexGrow: 1}});
