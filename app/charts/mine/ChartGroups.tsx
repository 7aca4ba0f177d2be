/*
 * Shows the charts of the open group as a paged list, below chips that name the groups with their
 * counts and lead from one to another. Which group is open and whether rows are being selected is
 * read from `charts`, so a change there redraws the view. The list is keyed by the group's id:
 * each group gets a fresh list, and no state of the one before.
 */
import {observer} from 'mobx-react-lite';
import type {ReactElement} from 'react';
import {Chips} from '../../ground/kit/Chips.tsx';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {WaitingRows} from '../../ground/kit/Waiting.tsx';
import {chartPicker} from './ChartPicker.ts';
import type {GroupedCharts, OwnRow} from './GroupedCharts.ts';

type Props = {charts: GroupedCharts; row(chart: OwnRow): ReactElement};

/** The charts of one group, with all groups in reach above them. While rows are chosen no other group is. */
export const ChartGroups = observer(function ChartGroups({charts, row}: Props) {
  const {groups, open, selection} = charts;
  // Picks are told of the change too: a single one is dropped, several stay.
  const enter = (place: number) => {
    charts.enter(groups[place]);
    chartPicker.leaveGroup();
  };
  return (
    <>
      {groups.length > 1 && !selection.active && (
        <Chips
          oneLine
          onGround
          names={groups.map(({groupName, count}) => `${groupName} ${count}`)}
          chosen={groups.indexOf(open)}
          onChoose={enter}
        />
      )}
      <PagedRows
        key={open.id}
        card
        list={open.charts}
        row={row}
        waiting={<WaitingRows picture="square" />}
        empty="这个分组里还没有排盘"
        wayOn={['起一卦', 'lyQiGua']}
        onRefresh={() => charts.load()}
      />
    </>
  );
});
