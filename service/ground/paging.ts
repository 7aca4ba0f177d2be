import {whole} from './action.ts';

const MOST = 100;

/**
 * Parameters of an action that answers a list in pages: by page number, or by the rows that the app holds. `pageOf(params)` makes
 * the end of the query from them.
 */
export const pageNumber = (limit = 10) => ({pageNum: whole(1), limit: whole(limit)});
export const pageStart = (limit = 10) => ({start: whole(0), limit: whole(limit)});

type Asked = {limit: number; pageNum?: number; start?: number};

/** The end of a query that answers one page, with its values: `SELECT … ORDER BY id DESC ${page.sql}`. */
export function pageOf({limit, pageNum = 1, start}: Asked) {
  const rows = Math.min(Math.max(limit, 0), MOST);
  const skipped = start ?? (pageNum - 1) * rows;
  return {
    limit: rows,
    sql: 'LIMIT ? OFFSET ?',
    values: [rows, Math.min(Math.max(skipped, 0), Number.MAX_SAFE_INTEGER)] as const,
  };
}
