import {picturesIn, wordsOf} from '../../../markup/words.ts';
import {refuse} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {addressOf, type FileRow, type FileStore} from '../../ground/files/index.ts';
import {makeFindable} from '../../ground/search.ts';
import {rewardsOf} from '../../money/rewards/index.ts';
import {circleLevelOf, emblemOf, userOf} from '../../ground/account/index.ts';
import {isClip} from './clips.ts';
import {freePartOf} from './markup.ts';

export type PostRow = {
  id: number;
  topicId: number;
  floorId: number;
  toPostId: number;
  userId: number;
  text: string;
  isAnonymous: number;
  price: number;
  at: number;
};

/** Any post. `topicRow` and `postOf` say whether it may be read. */
export const postRow = (db: Database, id: number) =>
  db.get<PostRow>('SELECT * FROM forumPost WHERE id = ?', id) ?? refuse('没有找到这条内容');

export type Reader = {db: Database; viewer: number | undefined; files: {usedBy(name: string): FileRow[]}};

/**
 * Leaves out posts by people whom the reader has blocked. Nameless posts stay: otherwise one could block somebody to see whether
 * a post is theirs.
 */
export const unblocked = (reader: string) =>
  `(isAnonymous OR forumPost.userId NOT IN (SELECT blackId FROM blacklist WHERE blacklist.userId = ${reader}))`;

const MOST_PICTURES = 9;
/** Within the text of an article. */
const MOST_WITHIN = 30;

/** Lets a post show what its writer has uploaded for it. */
export function attach(files: FileStore, userId: number, attachIds: string, {id, text}: Pick<PostRow, 'id' | 'text'>) {
  const used = files.use(userId, attachIds, `post ${id}`);
  const within = used.filter((_, place) => text.includes(`[attachment=${place + 1}]`)).length;
  if (within > MOST_WITHIN) refuse(`一篇文章最多 ${MOST_WITHIN} 张图片`);
  if (used.length - within > MOST_PICTURES) refuse(`最多 ${MOST_PICTURES} 张图片`);
  return used;
}

type Findable = {id: number; subject: string; content: string; price: number};

/** Lets people find a topic by its words, but for those that they would have to pay for. */
export const noteWords = (db: Database, {id, subject, content, price}: Findable) =>
  makeFindable(db, 'topic', id, `${subject} ${wordsOf(price ? freePartOf(content) : content)}`);

/** In tenths of a coin. */
const DEAREST = 1000;

/** The prices that writers may ask. */
export function checkPrice(price: number, isAnonymous: boolean) {
  if (price < 0 || price > DEAREST) refuse(`价格最高 ${DEAREST / 10} 易币`);
  // The buyer's bill says who was paid.
  if (price && isAnonymous) refuse('匿名的内容不能设置价格');
}

const SUMMARY = 90;

/** The number by which readers tell apart the people who hide in one topic. A person has another number in the next topic. */
const maskOf = (db: Database, topicId: number, userId: number) => {
  const {digest} = db.get<{digest: string}>('SELECT keyedDigest(?) AS digest', `mask ${topicId} ${userId}`)!;
  return 1000 + (Buffer.from(digest, 'base64url').readUInt32BE() % 9000);
};

/** Somebody as readers know them. A person who hides shows a number for this topic, and nothing of their own. */
function writerOf(db: Database, {userId, isAnonymous, topicId}: Pick<PostRow, 'userId' | 'isAnonymous' | 'topicId'>) {
  if (isAnonymous) {
    const name = `匿名 ${maskOf(db, topicId, userId)}`;
    return {id: 0, name, nickName: name, headPhotoSource: '', userLevel: undefined, emblem: undefined};
  }
  const {nickName = '', avatar = ''} = userOf(db, userId) ?? {};
  const standing = db.get<{level: number | null}>(
    'SELECT zyCircleLevel AS level FROM standing WHERE userId = ?',
    userId,
  );
  const userLevel = circleLevelOf(standing?.level ?? 0);
  return {id: userId, name: nickName, nickName, headPhotoSource: avatar, userLevel, emblem: emblemOf(db, userId)};
}

/**
 * Somebody who likes or thanks, as readers know them. Whoever hides in a topic hides in all that they do there: it would tell who
 * they are.
 */
export const doerOf = (db: Database, topicId: number, userId: number) =>
  writerOf(db, {userId, topicId, isAnonymous: Number(hidesIn(db, topicId, userId))});

export const hidesIn = (db: Database, topicId: number, userId: number) =>
  db.get('SELECT 1 FROM forumPost WHERE topicId = ? AND userId = ? AND isAnonymous', topicId, userId) !== undefined;

export const isOpen = ({db, viewer}: Pick<Reader, 'db' | 'viewer'>, {id, userId, price}: PostRow) =>
  price === 0 ||
  userId === viewer ||
  (viewer !== undefined &&
    db.get('SELECT 1 FROM forumBought WHERE postId = ? AND userId = ?', id, viewer) !== undefined);

const count = (db: Database, sql: string, id: number) => db.get<{n: number}>(`SELECT count(*) AS n ${sql}`, id)!.n;

/**
 * A post for this reader. A post with a price is sold whole, or only between its `<paid>` marks, and no word leaves the service
 * that its reader hasn't bought. Lists look for pictures only in the part that they show.
 */
export function postOf(reader: Reader, row: PostRow, isListed = false) {
  const {db, viewer, files} = reader;
  const {id, topicId, floorId, toPostId, userId, text, price, at} = row;
  const isBuy = isOpen(reader, row);
  const readable = isBuy ? text : freePartOf(text);
  const toPost = toPostId
    ? db.get<PostRow>(`SELECT * FROM forumPost WHERE id = ? AND ${unblocked('?')}`, toPostId, viewer ?? 0)
    : undefined;
  const floor = floorId ? postRow(db, floorId) : undefined;
  const opening = db.get<PostRow>('SELECT * FROM forumPost WHERE id = ?', topicId)!;
  const isOpening = id === topicId;
  const subPostsSum = isOpening || floorId ? 0 : count(db, 'FROM forumPost WHERE floorId = ?', id);
  const written = picturesIn(isListed ? beginningOf(readable) : readable);
  const attached = [...written.filter(isClip), ...(isBuy ? files.usedBy(`post ${id}`).map(addressOf) : [])];
  return {
    id,
    topicId,
    floorPostId: floorId,
    place: isOpening || floorId ? 0 : placeOf(reader, row),
    text: readable,
    summaryText: summaryOf(readable),
    user: writerOf(db, row),
    toUser: toPost && writerOf(db, toPost),
    /** The beginning of the post that it answers. */
    preText: toPost ? summaryOf(isOpen(reader, toPost) ? toPost.text : freePartOf(toPost.text)) : '',
    isAnonymous: row.isAnonymous,
    /** Marks those who opened the topic, as far as they show that it is them. */
    isAuthor: !isOpening && isSame(row, opening),
    /** The same for words within a floor: whether the floor's writer has written them. */
    isFloorUser: floor !== undefined && isSame(row, floor),
    isOwn: userId === viewer,
    postTime: at,
    upSum: count(db, 'FROM forumVote WHERE postId = ?', id),
    isUp:
      viewer !== undefined &&
      db.get('SELECT 1 FROM forumVote WHERE postId = ? AND userId = ?', id, viewer) !== undefined,
    subPostsSum,
    /** How the talk below a floor begins. */
    subPosts: isBuy && subPostsSum ? firstWords(reader, id, opening) : [],
    price,
    isBuy,
    realAttachments: attached,
    thumbAttachments: attached.map(address => `${address}?size=350`),
    /** Those that stand within the text. */
    contentRealImgs: written.filter(address => !isClip(address)),
    rewards: rewardsOf(db, `post ${id}`, giver => doerOf(db, topicId, giver)),
  };
}
/** The number that this reader sees beside a floor. */
const placeOf = ({db, viewer = 0}: Reader, {id, topicId}: PostRow) =>
  db.get<{n: number}>(
    `SELECT count(*) AS n FROM forumPost WHERE topicId = ?1 AND floorId = 0 AND id <> topicId AND id <= ?2
     AND ${unblocked('?3')}`,
    topicId,
    id,
    viewer,
  )!.n;

const FIRST_WORDS = 2;

const firstWords = ({db, viewer = 0}: Reader, floorId: number, opening: PostRow) =>
  db
    .all<PostRow>(
      `SELECT * FROM forumPost WHERE floorId = ? AND ${unblocked('?')} ORDER BY id LIMIT ?`,
      floorId,
      viewer,
      FIRST_WORDS,
    )
    .map(row => ({
      id: row.id,
      name: writerOf(db, row).name,
      isAuthor: isSame(row, opening),
      text: summaryOf(row.text) || '［图片］',
    }));

/** Both are by the same person, who hides in neither or in both. */
const isSame = (one: PostRow, other: PostRow) => one.userId === other.userId && one.isAnonymous === other.isAnonymous;

/** No part of it is free. */
export const isSoldWhole = ({price, text}: PostRow) => price > 0 && !freePartOf(text);

/** The part of a text that lists read: an article may be a hundred thousand signs long. */
export const beginningOf = (text: string) => text.slice(0, 5000);

/** The beginning of a text in one line, without its markup. */
export const summaryOf = (text: string) => {
  const line = wordsOf(beginningOf(text)).replace(/\s+/g, ' ').trim();
  return line.length > SUMMARY ? `${line.slice(0, SUMMARY)}…` : line;
};
