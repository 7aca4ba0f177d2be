export type WheelColumn = {
  rows: readonly string[];
  /** Names the column for screen readers. */
  label: string;
  /** Its part of the width, 1 when missing. */
  share?: number;
};

/** The columns that belong to these picked rows: the days follow from year and month. */
export type Columns = (picked: readonly number[]) => readonly WheelColumn[];

/**
 * The picked rows once column `changed` shows row `row`. Columns whose rows change with it stay on the same text if they still
 * have it (八月 stays 八月 when a leap month goes), and otherwise as near as they can (31 becomes 28).
 */
export function pick(columns: Columns, picked: readonly number[], changed: number, row: number): number[] {
  const before = columns(picked);
  const next = picked.map((index, column) => (column === changed ? row : index));
  for (let column = changed + 1; column < next.length; column++) {
    const {rows} = columns(next)[column];
    const same = rows.indexOf(before[column].rows[picked[column]]);
    next[column] = same >= 0 ? same : Math.max(0, Math.min(next[column], rows.length - 1));
  }
  return next;
}
