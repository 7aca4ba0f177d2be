import type {Database} from '../../ground/database.ts';
import {refuse} from '../../ground/action.ts';
import type {Decisions} from '../../ground/desk.ts';
import type {JobContext} from '../../ground/jobs.ts';
import {summaryOf, writerOf} from './posts.ts';

const LATEST = 30;
/** The board of deleted topics. It doesn't exist, so nobody can open them. */
const NOWHERE = 0;

type Row = {
  id: number;
  topicId: number;
  userId: number;
  isAnonymous: number;
  text: string;
  at: number;
  subject: string | null;
};

const marks: Record<string, string> = {
  digest: 'isDigesting = 1',
  pin: 'isToping = 1',
  plain: 'isDigesting = 0, isToping = 0',
  remove: `gid = ${NOWHERE}, forumId = ${NOWHERE}`,
};

export type Removed = {topicId: number; userId: number; title: string; content: string; attachIds: string};
type Hear = (context: JobContext, removed: Removed, reason: string) => void;
let hearOfRemoval: Hear = () => {};
/** Hears of each topic that the operator has taken out, and what it said. Nothing holds its files any more. */
export const onRemoval = (hear: Hear) => void (hearOfRemoval = hear);

function removeTopic(context: JobContext, topicId: number, reason: string) {
  const {db, files} = context;
  const sql = 'SELECT userId, subject AS title, text AS content FROM forumPost JOIN forumTopic USING (id) WHERE id = ?';
  const written = db.get<Pick<Removed, 'userId' | 'title' | 'content'>>(sql, topicId)!;
  const shown = files.usedBy(`post ${topicId}`).map(({id}) => id);
  for (const holder of ['post', 'cover']) files.release(`${holder} ${topicId}`);
  hearOfRemoval(context, {topicId, ...written, attachIds: shown.join()}, reason);
}

/** Lets the operator mark the best of the circle, and take out what doesn't belong there. */
export const circleDesk: Decisions = {
  circle: {
    title: '易圈内容',
    answers: {
      digest: '加精',
      pin: '置顶',
      plain: '取消加精和置顶',
      remove: '删除；回复也可以按编号删除；后面可以写原因，文章的作者会看到',
    },
    waiting: ({db}) =>
      db
        .all<Row>(
          `SELECT forumPost.*, subject FROM forumPost LEFT JOIN forumTopic USING (id) WHERE gid IS NULL OR gid <> ?
           ORDER BY id DESC LIMIT ?`,
          NOWHERE,
          LATEST,
        )
        .map(row => ({id: row.id, since: row.at, text: describe(db, row)})),
    settle(id, answer, note, context) {
      const {db, files} = context;
      const isTopic = db.run(`UPDATE forumTopic SET ${marks[answer]} WHERE id = ?`, Number(id)) > 0;
      if (isTopic) {
        if (answer === 'remove') removeTopic(context, Number(id), note.trim());
        return;
      }
      if (answer !== 'remove') refuse('只有主题能加精和置顶');
      // The answers below it keep their place.
      if (!db.run("UPDATE forumPost SET text = '这条回复已被删除', price = 0 WHERE id = ?", Number(id)))
        refuse('没有这条内容');
      files.release(`post ${Number(id)}`);
    },
  },
};

function describe(db: Database, row: Row) {
  const {name} = writerOf(db, {...row, isAnonymous: 0});
  return `${name}${row.subject ? `发表《${row.subject}》` : `回复 ${row.topicId}`}：${summaryOf(row.text)}`;
}
