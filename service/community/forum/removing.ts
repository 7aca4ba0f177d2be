import {
  ERASED,
  forgetWithheld,
  isWithheld,
  putBack,
  REMOVED,
  type Removal,
  type Reportable,
  withhold,
} from '../../ground/desk/index.ts';
import type {Database} from '../../ground/database.ts';
import type {JobContext} from '../../ground/jobs.ts';
import {earnAgain, payBack} from '../../ground/ledger/index.ts';
import {makeFindable} from '../../ground/search.ts';
import {quote, tell} from '../../ground/messages/index.ts';
import {noteWords, type PostRow, postRow} from './posts.ts';

type Place = {gid: number; forumId: number};

/** Where a topic belongs, also while it is removed. */
export const homeOf = (db: Database, id: number) =>
  db.get<Place>('SELECT abs(gid) AS gid, abs(forumId) AS forumId FROM forumTopic WHERE id = ?', id);

export type Removed = Place & {topicId: number; userId: number; title: string; content: string; attachIds: string};

/** Who keeps the texts of articles for their authors. */
type Keeper = {
  /** Answers whether it does, and has told the author. */
  takeOut(context: JobContext, removed: Removed, reason: string): boolean;
  bringBack(context: JobContext, topicId: number): void;
  /** The author doesn't want it either. */
  forget(context: Pick<JobContext, 'db' | 'files'>, topicId: number): void;
};
let keeper: Keeper = {takeOut: () => false, bringBack() {}, forget() {}};
export const keepRemovedWith = (given: Keeper) => void (keeper = given);

const RESTORED = '付费内容已恢复，退回易币';

const removedPost = (id: number) => `post ${id}`;

/** A topic leaves its board. A post below one leaves a note: the answers to it keep their place. */
export const postRemoval: Removal & Reportable = {
  kind: 'circle',
  name: 'post',

  remove(context, id, reason) {
    const {db} = context;
    const post = postRow(db, id);
    if (isWithheld(db, removedPost(id))) return false;
    const removed = post.topicId === id && removedTopic(context, post);
    const part: Parameters<typeof withhold>[3][number] = removed
      ? {table: 'forumTopic', where: ['id', id], instead: {gid: -removed.gid, forumId: -removed.forumId}}
      : {table: 'forumPost', where: ['id', id], instead: {text: REMOVED, price: 0}};
    withhold(db, removedPost(id), post.userId, [part], withinTopic(db, id));
    // Its pictures are closed by now, so that its author gets others.
    const isKept = removed && keeper.takeOut(context, removed, reason);
    if (removed) makeFindable(db, 'topic', id, '');
    for (const sale of salesOf(db, id)) payBack(db, sale, '付费内容已删除，退回易币');
    if (!isKept) tellWriter(context, post, `被管理员删除：${reason}`);
    return true;
  },

  restore(context, id) {
    const {db} = context;
    const isBack = putBack(db, removedPost(id));
    // Also where its writer has put another text in its place since.
    postRemoval.payAgain!(context, id);
    if (!isBack) return;
    const post = postRow(db, id);
    if (post.topicId === id) {
      keeper.bringBack(context, id);
      noteWords(db, {id, subject: titleOf(db, id), content: post.text, price: post.price});
    }
    tellWriter(context, post, '已恢复');
  },

  payAgain({db}, id) {
    if (isWithheld(db, removedPost(postRow(db, id).topicId))) return;
    for (const sale of salesOf(db, id)) earnAgain(db, sale, RESTORED);
  },

  erase(context, id) {
    const {db, files} = context;
    // Nothing more is kept of a post below a topic, and a draft has never been one.
    if (!db.get('SELECT 1 FROM forumTopic WHERE id = ?', id)) return;
    keeper.forget(context, id);
    db.update('forumPost', id, {text: ERASED});
    db.update('forumTopic', id, {subject: ERASED, tags: '', charts: '', cover: ''});
    files.release(`cover ${id}`);
  },
};

/** What has pictures in a topic, by the names that files know. Below an answer nothing else stands. */
export const withinTopic = (db: Database, id: number) => [`cover ${id}`, ...answersIn(db, id)];

const answersIn = (db: Database, topicId: number) =>
  db
    .all<{id: number}>('SELECT id FROM forumPost WHERE topicId = ? AND id <> topicId', topicId)
    .map(({id}) => removedPost(id));

/** Its author has put another text in its place. What others have written below it is read again, and they earn by it again. */
export function replaceRemoved(db: Database, topicId: number) {
  if (!isWithheld(db, removedPost(topicId))) return;
  forgetWithheld(db, removedPost(topicId), answersIn(db, topicId));
  const sales = salesOf(db, topicId).filter(sale => !sale.startsWith(`${removedPost(topicId)} `));
  for (const sale of sales) earnAgain(db, sale, RESTORED);
}

/** The names under which readers have paid for hidden parts: those of a post, or of all that stands in a topic. */
const salesOf = (db: Database, id: number) =>
  db
    .all<{id: number; userId: number}>(
      `SELECT forumPost.id, forumBought.userId FROM forumPost JOIN forumBought ON postId = forumPost.id
       WHERE forumPost.id = ?1 OR topicId = ?1 AND NOT EXISTS (SELECT 1 FROM withheld WHERE name = 'post ' || forumPost.id)`,
      id,
    )
    .map(sale => `post ${sale.id} ${sale.userId}`);

const titleOf = (db: Database, id: number) =>
  db.get<{subject: string}>('SELECT subject FROM forumTopic WHERE id = ?', id)!.subject;

function removedTopic({db, files}: JobContext, {id: topicId, userId, text: content}: PostRow): Removed {
  const shown = files.usedBy(`post ${topicId}`).map(({id}) => id);
  return {topicId, userId, title: titleOf(db, topicId), content, attachIds: shown.join(), ...homeOf(db, topicId)!};
}

const tellWriter = (context: JobContext, {id, userId: to}: PostRow, text: string) =>
  tell(context, 'articleSettled', {to, from: 0, text, subject: quote(removedPost(id))});
