import type {Database} from '../../ground/database.ts';
import {isPrivate, remarkKind, subKind} from './kinds.ts';
import {peopleOf, type Person, READER, type Who} from './people.ts';
import type {Scene} from './scene.ts';

export type RemarkRow = {
  id: number;
  chartId: number;
  answerId: number | null;
  readingId: number | null;
  userId: number;
  evaluation: number;
  isask: number;
  content: string;
  at: number;
  exprId: number | null;
  /** The writer of the answer. Readings are written by the service. */
  authorId: number;
};

export type SubRow = {
  id: number;
  remarkId: number;
  userId: number;
  toUserId: number;
  isask: number;
  isReply: number;
  isThanks: number;
  content: string;
  at: number;
};

export const SELECT_REMARK = `SELECT remark.*, coalesce(answer.userId, ${READER.id}) AS authorId
  FROM remark LEFT JOIN answer ON answer.id = answerId`;

/** The remarks that come with an answer, with all its judgements. The app asks for the rest, in the same order. */
const MOST_REMARKS = 30;
const WEIGHED = 'ORDER BY remark.evaluation > 0 DESC, remark.id';
const asSaid = (rows: RemarkRow[]) => rows.toSorted((one, other) => one.id - other.id);

type SubReply = ReturnType<typeof subReplyOf>;

/** A word that has just been said. */
export const subReplyOf = (scene: Scene, row: SubRow, authorId: number) =>
  subReply(scene, peopleOf(scene, [row.userId, row.toUserId]), row, authorId);

/**
 * A word as this viewer may read it. If its text is withheld, it still shows that there is one, and the words below it go with
 * it.
 */
function subReply(scene: Scene, who: Who, row: SubRow, authorId: number, isBelowHidden = false) {
  const isHidden = isBelowHidden || (withholds(scene, authorId) && isPrivate(subKind(row, authorId)));
  const user = who(row.userId);
  return {
    id: row.id,
    exprReplyId: row.remarkId,
    userId: user.id,
    user,
    toUser: who(row.toUserId),
    replyValue: isHidden ? '' : row.content,
    replyTime: row.at,
    isask: row.isask,
    isReply: row.isReply,
    isThanks: isHidden ? 0 : row.isThanks,
  };
}

export type ExprReply = {
  id: number;
  userId: number;
  user: Person;
  toUser: Person;
  replyTime: number;
  evaluation: number;
  exprReply: string;
  isask: number;
  /** 1 below a reading, 2 below a master's answer. */
  replyType: number;
  exprId?: number;
  lySubExprid?: number;
  paiPanRepId?: number;
  paiPanId: number;
  subReplys: SubReply[];
};

/** Everybody who is named in these words. */
export const namedIn = (rows: readonly RemarkRow[], subRows: readonly SubRow[] = []) => [
  ...rows.flatMap(({userId, authorId}) => [userId, authorId]),
  ...subRows.flatMap(({userId, toUserId}) => [userId, toUserId]),
];

/** Remarks as this viewer may read them, each with what is said on it. */
export function exprReplysOf(scene: Scene, rows: RemarkRow[], subRows: SubRow[] = []): ExprReply[] {
  const who = peopleOf(scene, namedIn(rows, subRows));
  const below = Map.groupBy(subRows, ({remarkId}) => remarkId);
  return rows.map(row => exprReply(scene, who, row, below.get(row.id)));
}

export function exprReply(scene: Scene, who: Who, row: RemarkRow, subRows: SubRow[] = []): ExprReply {
  const isHidden = withholds(scene, row.authorId) && isPrivate(remarkKind(row, scene.chart.userId));
  const user = who(row.userId);
  return {
    id: row.id,
    userId: user.id,
    user,
    toUser: who(row.authorId),
    replyTime: row.at,
    evaluation: isHidden ? 0 : row.evaluation,
    exprReply: isHidden ? '' : row.content,
    isask: row.isask,
    replyType: row.answerId ? 2 : 1,
    exprId: row.exprId ?? undefined,
    lySubExprid: row.readingId ?? undefined,
    paiPanRepId: row.answerId ?? undefined,
    paiPanId: row.chartId,
    subReplys: subRows.map(sub => subReply(scene, who, sub, row.authorId, isHidden)),
  };
}

const withholds = ({isOffering, isAsker, viewer}: Scene, authorId: number) =>
  isOffering && !isAsker && viewer !== authorId;

export type Below = 'answerId' | 'readingId';

/** What stands below some answers or readings, and who is named there: the list reads all its people at once. */
export function remarksBelow(scene: Scene, below: Below, ids: number[]) {
  const {db} = scene;
  const rows = db.each<RemarkRow>(
    below,
    `${SELECT_REMARK} WHERE ${below} IN (SELECT value FROM json_each(?)) ${WEIGHED}`,
    ids,
  );
  const shown = ids.flatMap(id => rows(id).slice(0, MOST_REMARKS));
  const subRows = subRowsOf(db, shown);
  const subs = Map.groupBy(subRows, ({remarkId}) => remarkId);
  return {
    people: namedIn(shown, subRows),
    of: (id: number, who: Who) => ({
      exprReplys: asSaid(rows(id).slice(0, MOST_REMARKS)).map(row => exprReply(scene, who, row, subs.get(row.id))),
      moreReplyData: rows(id).length > MOST_REMARKS,
    }),
  };
}

/** The ones after those that came with the floor. */
export function furtherRemarks(scene: Scene, below: Below, id: number, start: number) {
  const {db, chart} = scene;
  const rows = db.all<RemarkRow>(
    `${SELECT_REMARK} WHERE ${below} = ? AND remark.chartId = ? ${WEIGHED} LIMIT ? OFFSET ?`,
    id,
    chart.id,
    MOST_REMARKS + 1,
    Math.max(start, 0),
  );
  const some = asSaid(rows.slice(0, MOST_REMARKS));
  return {exprReplys: exprReplysOf(scene, some, subRowsOf(db, some)), moreReplyData: rows.length > some.length};
}

const subRowsOf = (db: Database, remarks: RemarkRow[]) =>
  remarks.length
    ? db.all<SubRow>(
        'SELECT * FROM subRemark WHERE remarkId IN (SELECT value FROM json_each(?)) ORDER BY id',
        JSON.stringify(remarks.map(({id}) => id)),
      )
    : [];
