import {action, reading, type Teller, text, whole} from '../../ground/action.ts';
import {pageOf, pageStart} from '../../ground/paging.ts';
import {facesOf, levelOf} from '../../ground/account/index.ts';
import {figuresOf, LEAST_CHARTS, sumOf} from '../rankings/index.ts';

type Row = {
  id: number;
  avatar: string;
  nickName: string;
  masterLevel: number | null;
  accuracyRate: number;
  bzAccuracyRate: number;
  lastLogTime: number | null;
};

const SELECT_PEOPLE = `SELECT user.id, avatar, nickName, masterLevel, accuracyRate, bzAccuracyRate,
  (SELECT max(usedAt) FROM session WHERE session.userId = user.id) AS lastLogTime
  FROM attention JOIN user ON user.id =`;

/** People in a list, with what tells whether they are worth asking. */
function peopleOf({db, push}: Teller, rows: Row[], paiPanTypeId: number) {
  const ids = rows.map(({id}) => id);
  const figures = figuresOf(db, ids, paiPanTypeId);
  const faces = facesOf(db, ids);
  return rows.map(({masterLevel, accuracyRate, bzAccuracyRate, lastLogTime, ...row}) => {
    const {charts} = sumOf(figures(row.id));
    return {
      ...row,
      emblem: faces(row.id).emblem,
      masterLevel: levelOf(masterLevel),
      repPanNum: charts,
      // The same as on their own page: a rate from a few charts says nothing.
      accuracy: charts < LEAST_CHARTS ? 0 : paiPanTypeId === 0 ? accuracyRate : bzAccuracyRate,
      isOnLine: push.isOnline(row.id),
      lastLogTime: lastLogTime ?? 0,
    };
  });
}

/** The caller's own lists; `userId` comes from older apps, and nobody looks at it. */
export const easyAttention = {
  /** Those whose name has these words, the latest first. */
  getAttentionList: action(
    {userId: whole(0), type: whole(0), name: text(20), ...pageStart(100)},
    ({type, name, ...asked}, {db, push, userId}) => {
      const page = pageOf(asked);
      const rows = db.all<Row>(
        `${SELECT_PEOPLE} followedId JOIN standing ON standing.userId = user.id
             WHERE attention.userId = ? AND instr(lower(nickName), lower(?)) ORDER BY at DESC, user.id ${page.sql}`,
        userId,
        name.trim(),
        ...page.values,
      );
      return {attentionUsers: peopleOf({db, push}, rows, type)};
    },
  ),

  /** A user who has seen the first page knows of all new ones. */
  getFansList: reading(
    action({userId: whole(0), type: whole(0), ...pageStart(15)}, ({type, ...asked}, {db, push, userId}) => {
      if (asked.start === 0) db.run('UPDATE standing SET fansSeenAt = ? WHERE userId = ?', Date.now(), userId);
      const page = pageOf(asked);
      const rows = db.all<Row>(
        `${SELECT_PEOPLE} attention.userId JOIN standing ON standing.userId = user.id WHERE followedId = ?
           ORDER BY at DESC, user.id ${page.sql}`,
        userId,
        ...page.values,
      );
      return {fansUsers: peopleOf({db, push}, rows, type)};
    }),
  ),
};
