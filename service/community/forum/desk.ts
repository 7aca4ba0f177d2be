import {refuse} from '../../ground/action.ts';
import {type Kinds, whoIs} from '../../ground/desk/index.ts';
import type {JobContext} from '../../ground/jobs.ts';
import {summaryOf} from './posts.ts';

/** The board of deleted topics. It doesn't exist, so nobody can open them. */
const NOWHERE = 0;

type Row = {id: number; topicId: number; userId: number; text: string; subject: string | null};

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
export const circleDesk: Kinds = {
  circle: {
    title: '易圈内容',
    done: `SELECT forumPost.*, subject, forumPost.at AS since FROM forumPost LEFT JOIN forumTopic USING (id)
      WHERE gid IS NULL OR gid <> ${NOWHERE} ORDER BY id DESC`,
    changes: {
      digest: '加精',
      pin: '置顶',
      plain: '取消加精和置顶',
      remove: '删除；后面写原因，作者会看到',
    },
    describe: ({userId, subject, topicId, text}: Row, {db}) =>
      `${whoIs(db, userId)}${subject ? `发表《${subject}》` : `回复 circle-${topicId}`}：${summaryOf(text)}`,
    settle({id, subject}: Row, answer, note, context) {
      const {db, files} = context;
      if (subject !== null) {
        db.run(`UPDATE forumTopic SET ${marks[answer]} WHERE id = ?`, id);
        if (answer === 'remove') removeTopic(context, id, note);
        return;
      }
      if (answer !== 'remove') refuse('只有主题能加精和置顶');
      // The answers below it keep their place.
      db.run("UPDATE forumPost SET text = '这条回复已被删除', price = 0 WHERE id = ?", id);
      files.release(`post ${id}`);
    },
  },
};
