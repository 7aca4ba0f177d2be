import type {Context} from '../../ground/action.ts';
import {refuse} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {addressOf, isPicture, mimeOf} from '../../ground/files/index.ts';
import {takePart} from '../campaigns/index.ts';
import {VIDEOS} from './boards.ts';
import {attach, noteWords} from './posts.ts';
import {replaceRemoved} from './removing.ts';

type Kept = Pick<Context, 'db' | 'files'>;

type Written = {
  subject: string;
  content: string;
  /** Ids of its pictures and films. */
  attachIds: string;
  /** The id of the picture that lists show, or 0. Without one the former stays. */
  coverId?: number;
};

type New = Written & {
  /** One that has been set aside for it. */
  id?: number;
  gid: number;
  forumId: number;
  tags?: string;
  charts?: string;
  isAnonymous?: boolean;
  price?: number;
  topicType?: number;
};

/** A number for a topic that is still being written. It never comes back. */
export function reserveTopic(db: Database, userId: number) {
  const id = db.insert('forumPost', {topicId: 0, userId, text: '', at: Date.now()});
  db.run('DELETE FROM forumPost WHERE id = ?', id);
  return id;
}

/** From now on it stands in its board. Answers its number. */
export function keepTopic({db, files}: Kept, userId: number, given: New) {
  const {gid, forumId, subject, content, attachIds, tags, charts, isAnonymous, price = 0, topicType} = given;
  const at = Date.now();
  const id = db.insert('forumPost', {
    id: given.id,
    topicId: 0,
    userId,
    text: content.trim(),
    isAnonymous,
    price,
    at,
  });
  db.run('UPDATE forumPost SET topicId = id WHERE id = ?', id);
  db.insert('forumTopic', {id, gid, forumId, subject: subject.trim(), tags, charts, at, topicType});
  const shown = attach(files, userId, attachIds, {id, text: content});
  if (forumId === VIDEOS && !shown.some(({ext}) => mimeOf(ext).startsWith('video/'))) refuse('这里放视频，请附上一段');
  showCover({db, files}, userId, id, given.coverId);
  noteWords(db, {id, subject, content, price});
  takePart(db, 'TOPIC', id);
  return id;
}

/** Puts another text in the place of the former one, and the topic into another board if one is given. Its answers stay. */
export function changeTopic(
  {db, files}: Kept,
  userId: number,
  id: number,
  given: Written & Partial<Pick<New, 'gid' | 'forumId'>>,
) {
  const {subject, content, attachIds, coverId, gid, forumId} = given;
  const {price} = db.get<{price: number}>('SELECT price FROM forumPost WHERE id = ?', id)!;
  replaceRemoved(db, id);
  db.update('forumPost', id, {text: content.trim()});
  db.update('forumTopic', id, {subject: subject.trim(), gid, forumId});
  // The cover may move into the text, or out of it.
  const records = [`post ${id}`, ...(coverId === undefined ? [] : [`cover ${id}`])];
  files.change(records, () => {
    attach(files, userId, attachIds, {id, text: content});
    showCover({db, files}, userId, id, coverId);
  });
  noteWords(db, {id, subject, content, price});
  takePart(db, 'TOPIC', id);
}

/** One of the pictures in the text, or one that stands in lists alone. The former goes when its picture has gone. */
function showCover({db, files}: Kept, userId: number, id: number, coverId?: number) {
  const own = `cover ${id}`;
  const within = files.usedBy(`post ${id}`);
  if (coverId === undefined) {
    const {cover} = db.get<{cover: string}>('SELECT cover FROM forumTopic WHERE id = ?', id)!;
    if (![...within, ...files.usedBy(own)].some(file => addressOf(file) === cover))
      db.update('forumTopic', id, {cover: ''});
    return;
  }
  const shown = within.find(file => file.id === coverId);
  const [alone] = files.show(userId, shown || !coverId ? [] : [coverId], own);
  const chosen = shown ?? alone;
  if (chosen && !isPicture(chosen.ext)) refuse('封面要用图片');
  db.update('forumTopic', id, {cover: chosen ? addressOf(chosen) : ''});
}
