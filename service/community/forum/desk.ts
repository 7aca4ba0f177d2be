import {refuse} from '../../ground/action.ts';
import {type Kinds, whoIs} from '../../ground/desk/index.ts';
import {summaryOf} from './posts.ts';
import {NOWHERE, postRemoval} from './removing.ts';

type Row = {id: number; topicId: number; userId: number; text: string; subject: string | null; isRemoved: number};

const marks: Record<string, string> = {
  digest: 'isDigesting = 1',
  pin: 'isToping = 1',
  plain: 'isDigesting = 0, isToping = 0',
};

/** Lets the operator mark the best of the circle, and take out what doesn't belong there. */
export const circleDesk: Kinds = {
  circle: {
    title: '易圈内容',
    done: `SELECT forumPost.*, subject, forumPost.at AS since,
        EXISTS (SELECT 1 FROM withheld WHERE name = 'post ' || forumPost.id) AS isRemoved
      FROM forumPost LEFT JOIN forumTopic USING (id)
      WHERE coalesce(gid, 1) <> ${NOWHERE} OR isRemoved ORDER BY id DESC`,
    changes: {
      digest: '加精',
      pin: '置顶',
      plain: '取消加精和置顶',
      remove: '删除，后面写原因，作者会看到',
      restore: '恢复删除的内容',
    },
    mayCost: ['remove', 'restore'],
    describe({userId, subject, topicId, text, isRemoved}: Row, {db}) {
      const what = subject ? `发表《${subject}》` : `回复 circle-${topicId}`;
      return `${isRemoved ? '（已删除）' : ''}${whoIs(db, userId)}${what}：${summaryOf(text)}`;
    },
    settle({id, subject, isRemoved}: Row, answer, note, context) {
      if (answer === 'remove') return postRemoval.remove(context, id, note || refuse('请写明删除的原因'));
      if (answer === 'restore') return isRemoved ? postRemoval.restore(context, id) : refuse('这条内容没有删除');
      if (subject === null) refuse('只有主题能加精和置顶');
      context.db.run(`UPDATE forumTopic SET ${marks[answer]} WHERE id = ?`, id);
    },
  },
};
