/** Milliseconds for which jobs may hold others up. */
export const PATIENCE = 20;

/** Works through rows until others should have their turn. Answers whether something may be left, given that no more than `most` were asked for. */
export function some<Row>(rows: readonly Row[], most: number, work: (row: Row) => void) {
  const end = performance.now() + PATIENCE;
  for (const [index, row] of rows.entries()) {
    work(row);
    if (performance.now() > end && index < rows.length - 1) return true;
  }
  return rows.length === most;
}
