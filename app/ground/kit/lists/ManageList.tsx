/*
 * Wraps a `FlatList` so that its rows can be marked by place. A controller made once per list
 * holds the marks, each `ManageItem` reads and toggles them there, and the callbacks pass the
 * change on to an owner that may keep rows rather than places. Select-all and clear-all come in
 * from outside through the `ref` handle.
 */
import {type ReactElement, type Ref, useCallback, useEffect, useImperativeHandle, useState} from 'react';
import {FlatList, type FlatListProps, type ListRenderItemInfo, View} from 'react-native';
import {useBottomInset} from '../ui/useBottomInset.ts';
import {ListSeparator} from './ListSeparator.tsx';
import {ManageItem} from './ManageItem.tsx';
import {ManageListController} from './ManageListController.ts';
import {BAR} from './ManageListBottomOperation.tsx';
import type {Selectable} from './PagingManageListVm.ts';

export type ManageListProps<Row> = Omit<FlatListProps<Row>, 'data' | 'renderItem'> & {
  ref?: Ref<Selectable>;
  data: readonly Row[];
  renderItem(info: {item: Row; index: number}): ReactElement | null;
  manageMode?: boolean;
  paddingHorizontalItem?: number;
  /** Of the fade at a row's right end. */
  linearGradientWidth?: number;
  onCheckItem?(row: Row, index: number): void;
  onCheckAll?(): void;
  onClearAll?(): void;
};

/** A list whose rows can be selected while `manageMode` is on. */
export function ManageList<Row>({
  ref,
  data,
  renderItem,
  manageMode = false,
  paddingHorizontalItem,
  linearGradientWidth = 100,
  onCheckItem,
  onCheckAll,
  onClearAll,
  ...rest
}: ManageListProps<Row>) {
  const [controller] = useState(() => new ManageListController());
  const inset = useBottomInset();
  // Without a dependency list the handle is made anew after each render, so `checkAll` marks the
  // places of the current `data`, not of the first.
  useImperativeHandle(ref, () => ({
    checkAll() {
      controller.checkAll(data);
      onCheckAll?.();
    },
    clearAll() {
      controller.clearAll();
      onClearAll?.();
    },
  }));
  // Marks go when manage mode ends. `onClearAll` is not called here, so an owner that keeps its
  // own rows has to empty them itself.
  useEffect(() => {
    if (!manageMode && controller.checkList.length) controller.clearAll();
  });
  // `manageMode` has to be among the dependencies: a new `draw` is what makes the list draw its
  // rows again in the other mode.
  const draw = useCallback(
    ({item, index}: ListRenderItemInfo<Row>) => (
      <ManageItem
        index={index}
        vm={controller}
        manageMode={manageMode}
        paddingHorizontalItem={paddingHorizontalItem}
        linearWidth={linearGradientWidth}
        onChecked={() => onCheckItem?.(item, index)}
      >
        {renderItem({item, index})}
      </ManageItem>
    ),
    [controller, manageMode, paddingHorizontalItem, linearGradientWidth, onCheckItem, renderItem],
  );
  return (
    <>
      <FlatList<Row>
        ItemSeparatorComponent={ListSeparator}
        {...rest}
        data={data}
        keyExtractor={(_, index) => `item_${index}`}
        renderItem={draw}
      />
      {manageMode && <View style={{height: BAR + inset}} />}
    </>
  );
}
