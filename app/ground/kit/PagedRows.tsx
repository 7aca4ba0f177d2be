import {compareShallow, computed} from 'mobx';
import {observer} from 'mobx-react-lite';
import {
  type ComponentProps,
  isValidElement,
  memo,
  type ReactElement,
  type Ref,
  useCallback,
  useEffect,
  useMemo,
  useRef,
} from 'react';
import {FlatList, type FlatListProps, type ListRenderItemInfo, StyleSheet, View} from 'react-native';
import {Log} from '../shell/Log.ts';
import {leadTo} from '../shell/powers.ts';
import {colours, space} from '../skins/look.ts';
import {Hairline} from './Card.tsx';
import {useKeyScrolling} from './frame/useKeyScrolling.ts';
import {useBottomInset} from './frame/useBottomInset.ts';
import {ListFoot} from './lists/ListFoot.tsx';
import {PullDown} from './lists/PullDown';
import type {PagedList} from './PagedList.ts';
import {EmptyState, FailedState} from './States.tsx';
import {useReturn} from './useReturn.ts';
import {WaitingRows, Waits} from './Waiting.tsx';
import {inFront} from './Press.tsx';

type PagedRowsProps<Row> = Omit<FlatListProps<Row>, 'data' | 'renderItem' | 'onRefresh' | 'refreshing'> & {
  ref?: Ref<FlatList<Row>>;
  list: PagedList<Row>;
  /** Rows are drawn anew when they change or this function does, so a long list is best given the same one each time. */
  row(row: Row, index: number): ReactElement | null;
  /** For what changes by itself: starts over, unnoticed, when the user comes back or a new day begins. */
  fresh?: boolean;
  /** The rows stand in one card with hairlines between them. */
  card?: boolean;
  /** What stands there until the first rows come: grey rows of the same shape. */
  waiting?: ReactElement;
  /** What a list without rows says, or draws. */
  empty?: string | ReactElement;
  /** From an empty list on: what its button says, and the page that it leads to. */
  wayOn?: readonly [action: string, page: string];
  /** What the user reads when the first page didn't come, unless the service says why. */
  failure?: string;
  /** Runs when the list is pulled down, if that isn't to start it over; null if it can't be pulled. */
  onRefresh?: (() => unknown) | null;
};

/**
 * The rows of a `PagedList`: it asks for the first page when it is first shown, for the next one when the user comes near the
 * end, and starts over when it is pulled down. Other properties go to the platform's list.
 */
export const PagedRows = observer(Rows) as typeof Rows;

function Rows<Row>({
  list,
  row,
  fresh = false,
  card = false,
  waiting = <WaitingRows />,
  empty = '这里还没有内容',
  wayOn,
  failure = '内容没有打开，请检查网络',
  inverted = false,
  // An inverted list is read on by dragging it down.
  onRefresh = inverted ? null : () => pull(list),
  contentContainerStyle,
  onLayout,
  onContentSizeChange,
  ...rest
}: PagedRowsProps<Row>) {
  const inset = useBottomInset();
  const keys = useKeyScrolling(list.rows.length);
  // A list with its own `onEndReached` wants no more than that.
  const filling = useFilling(list, !('onEndReached' in rest));
  const {id, rows, state} = list;
  // Nothing was asked for yet, or the user has taken out all rows that had come.
  const bare = state === 'idle' && !rows.length;
  useEffect(() => void (bare && list.more()), [list, bare]);
  useReturn(() => void (fresh && list.page && list.refresh()));
  const renderItem = useCallback(
    ({item, index}: ListRenderItemInfo<Row>) => {
      const content = <Line draw={row} item={item} index={index} />;
      return card ? (
        <Part list={list} index={index}>
          {content}
        </Part>
      ) : (
        content
      );
    },
    [row, card, list],
  );
  const instead = () => {
    if (state === 'failed') return <FailedState text={list.failure ?? failure} onPress={() => void list.refresh()} />;
    if (state !== 'end') return <Waits>{waiting}</Waits>;
    if (isValidElement(empty)) return empty;
    const [action, page] = wayOn ?? [];
    return <EmptyState text={empty as string} action={action} onPress={() => page && leadTo(page)} />;
  };
  return (
    <FlatList<Row>
      // Few rows at a time and few around the screen: more of them take longer than a frame, and blank places don't get fewer.
      initialNumToRender={8}
      maxToRenderPerBatch={2}
      updateCellsBatchingPeriod={16}
      windowSize={7}
      CellRendererComponent={Cell}
      // A new array each time: the platform's list only looks whether it is another one.
      data={rows.slice()}
      keyExtractor={(item, index) => String(id ? id(item) : index)}
      renderItem={renderItem}
      onEndReachedThreshold={0.5}
      onEndReached={() => {
        // An empty list has its own button for another try; asking by itself would never end while there is no network.
        if (rows.length || state !== 'failed') void list.more();
      }}
      refreshControl={
        onRefresh ? (
          <PullDown refreshing={list.refreshing && rows.length > 0} onRefresh={() => void onRefresh()} />
        ) : undefined
      }
      tabIndex={keys.tabIndex}
      onLayout={event => {
        keys.measure(event);
        filling.measureView(event.nativeEvent.layout.height);
        onLayout?.(event);
      }}
      onContentSizeChange={(width, height) => {
        keys.look();
        filling.measureContent(height);
        onContentSizeChange?.(width, height);
      }}
      // An inverted list turns over what it is handed: a view takes the turn, the states would not.
      ListEmptyComponent={<View style={styles.instead}>{instead()}</View>}
      ListHeaderComponentStyle={inFront}
      ListFooterComponent={<ListFoot list={list} />}
      contentContainerStyle={[styles.content, {paddingBottom: inset}, contentContainerStyle]}
      keyboardShouldPersistTaps="handled"
      inverted={inverted}
      {...rest}
    />
  );
}

/** Rows come into the list a few at a time. */
const DRAWN = 200;

/** Nobody can scroll to the end of a list that doesn't fill the screen: it goes on by itself. */
function useFilling(list: PagedList<any>, isWanted: boolean) {
  const view = useRef(0);
  const content = useRef(0);
  const {state, rows} = list;
  const waits = isWanted && state === 'idle' && rows.length;
  useEffect(() => {
    if (!waits) return;
    const timer = setTimeout(() => {
      if (view.current && content.current <= view.current + 1) void list.more();
    }, DRAWN);
    return () => clearTimeout(timer);
  }, [list, waits]);
  return {
    measureView: (height: number) => void (view.current = height),
    measureContent: (height: number) => void (content.current = height),
  };
}

/** A row of its own for React: scrolling leaves it alone, and what it reads from stores redraws nothing else. */
const Line = observer(function Line({draw, item, index}: {draw: Draw; item: any; index: number}) {
  return draw(item, index);
});
type Draw = (row: any, index: number) => ReactElement | null;

type PartProps = {list: PagedList<any>; index: number; children: ReactElement};

/** A row's part of the card that all rows stand in. */
const Part = observer(function Part({list, index, children}: PartProps) {
  // Rows that come after it redraw only the one that was the last.
  const isLast = useMemo(() => computed(() => index === list.rows.length - 1), [list, index]).get();
  return (
    <View style={[styles.part, index === 0 && styles.first, isLast && styles.last]}>
      {index > 0 && <Hairline />}
      {children}
    </View>
  );
});

type CellProps = ComponentProps<NonNullable<FlatListProps<unknown>['CellRendererComponent']>>;

/** The platform's frame around a row. The list draws all of them again with every few rows that come into reach. */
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

/** The rows stay when this fails, so the user has to be told. */
async function pull<Row>(list: PagedList<Row>) {
  await list.refresh();
  if (list.state === 'failed' && list.rows.length) Log.warn(list.failure ?? '请求异常请重试');
}

const styles = StyleSheet.create({
  content: {flexGrow: 1},
  instead: {flexGrow: 1},
  part: {marginHorizontal: space.margin, backgroundColor: colours.card, overflow: 'hidden'},
  first: {marginTop: space.margin, borderTopLeftRadius: space.radius, borderTopRightRadius: space.radius},
  last: {borderBottomLeftRadius: space.radius, borderBottomRightRadius: space.radius},
});
