/*
 * Joins three parts: the view model that loads rows and keeps the selected ones, the list that
 * keeps marks by place, and the bar. A press on a row toggles its mark and then reaches
 * `vm.checkItem`. The bar's select-all goes through `vm.listRef` to the list, which marks all
 * places and calls back to fill `vm.checkList`, so marks and rows change together.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {clone} from '../../shell/clone.ts';
import {ManageList, type ManageListProps} from './ManageList.tsx';
import {ManageListBottomOperation, type ManageListBottomOperationProps} from './ManageListBottomOperation.tsx';
import {pagedProps} from '../PagedRows.tsx';
import type {PagingManageListVm} from './PagingManageListVm.ts';

type BarProps = Pick<
  ManageListBottomOperationProps,
  'isShowDelete' | 'isShowOperation' | 'isShowCount' | 'deleteButton' | 'operationButton'
>;
type PagingManageListProps<Row> = BarProps &
  Omit<ManageListProps<Row>, 'ref' | 'data' | 'manageMode' | 'onCheckItem' | 'onCheckAll' | 'onClearAll'> & {
    vm: PagingManageListVm<Row>;
    /** True lets the list be pulled down. */
    refreshEnable?: boolean;
    /**
     * Takes away only the bar: in manage mode `ManageList` still leaves its room free.
     */
    hideBottomOperation?: boolean;
  };

/** A paged list whose rows can be selected, with a bar for what is to be done with them. It keeps its first `vm`. */
export const PagingManageList = observer(List) as typeof List;

function List<Row>({vm: given, refreshEnable = false, hideBottomOperation, ...props}: PagingManageListProps<Row>) {
  // Bar properties left undefined fall back to the bar's own defaults: count and delete shown,
  // operation hidden.
  const {isShowDelete, isShowOperation, isShowCount, deleteButton, operationButton, ...rest} = props;
  const [vm] = useState(given);
  // Made once, so that `onCheckItem` stays the same function: `ManageList` would otherwise build a
  // new row renderer at each render.
  const [actions] = useState(() => ({
    check: (row: Row) => vm.checkItem(row),
    all: () => vm.updateCheckList(vm.data.map(clone)),
    none: () => vm.updateCheckList([]),
  }));
  useEffect(() => void vm.loadData(), [vm]);
  return (
    <>
      <ManageList<Row>
        {...pagedProps(vm.list, {onRefresh: refreshEnable ? () => vm.loadData() : null})}
        onEndReachedThreshold={0.1}
        contentContainerStyle={{flexGrow: 1}}
        {...rest}
        ref={vm.setList}
        manageMode={vm.manageMode}
        onCheckItem={actions.check}
        onCheckAll={actions.all}
        onClearAll={actions.none}
      />
      {!hideBottomOperation && (
        <ManageListBottomOperation
          {...{isShowDelete, isShowOperation, isShowCount, deleteButton, operationButton}}
          isShow={vm.manageMode}
          countChecked={vm.checkList.length}
          isCheckAll={vm.isCheckAll}
          checkAll={() => vm.listRef?.checkAll()}
          clearCheck={() => vm.listRef?.clearAll()}
        />
      )}
    </>
  );
}
