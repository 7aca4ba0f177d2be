import {isErased, type Kinds, whoIs} from '../../ground/desk/index.ts';
import {summaryOf} from './posts.ts';
import {postRemoval} from './removing.ts';
import {STANDS} from './topics.ts';

type Row = {
  id: number;
  topicId: number;
  userId: number;
  text: string;
  /** Topics alone have one, and can be marked as long as they are there. */
  subject: string | null;
  isDigesting: number | null;
  isToping: number | null;
  isRemoved: number;
};

const marks: Record<string, string> = {
  digest: 'isDigesting = 1',
  undigest: 'isDigesting = 0',
  pin: 'isToping = 1',
  unpin: 'isToping = 0',
};

/** Lets the operator mark the best of the circle, and take out what doesn't belong there. */
export const circleDesk: Kinds = {
  circle: {
    title: '易圈内容',
    done: `SELECT forumPost.*, subject, iif(${STANDS}, isDigesting, NULL) AS isDigesting, iif(${STANDS}, isToping, NULL) AS isToping, forumPost.at AS since,
        EXISTS (SELECT 1 FROM withheld WHERE name = 'post ' || forumPost.id) AS isRemoved
      FROM forumPost LEFT JOIN forumTopic USING (id)
      WHERE coalesce(${STANDS}, 1) OR isRemoved ORDER BY id DESC`,
    answers: {
      digest: {does: '加精', when: ({isDigesting}: Row) => isDigesting === 0, undo: 'undigest'},
      undigest: {does: '取消加精', when: ({isDigesting}: Row) => isDigesting === 1, undo: 'digest'},
      pin: {does: '置顶', when: ({isToping}: Row) => isToping === 0, undo: 'unpin'},
      unpin: {does: '取消置顶', when: ({isToping}: Row) => isToping === 1, undo: 'pin'},
      remove: {does: '删除，作者会看到原因', note: '原因', when: ({isRemoved}: Row) => !isRemoved, undo: 'restore'},
      restore: {
        does: '恢复删除的内容',
        when: ({id, isRemoved}: Row, {db}) => (isErased(db, `post ${id}`) ? '作者已删除，不能恢复' : isRemoved === 1),
        undo: 'remove',
      },
    },
    describe({userId, subject, topicId, text, isRemoved}: Row, {db}) {
      const what = subject ? `发表《${subject}》` : `回复 circle-${topicId}`;
      return `${isRemoved ? '（已删除）' : ''}${whoIs(db, userId)}${what}：${summaryOf(text)}`;
    },
    settle({id}: Row, answer, note, context) {
      if (answer === 'remove') return void postRemoval.remove(context, id, note);
      if (answer === 'restore') return postRemoval.restore(context, id);
      context.db.run(`UPDATE forumTopic SET ${marks[answer]} WHERE id = ?`, id);
    },
  },
};
