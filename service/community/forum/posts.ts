import {picturesIn, wordsOf} from '../../../markup/words.ts';
import {refuse} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {addressOf, type FileStore} from '../../ground/files/index.ts';
import {makeFindable} from '../../ground/search.ts';
import {peopleIn, rewardsOf, shownReward} from '../../money/rewards/index.ts';
import {circleLevelOf, facesOf} from '../../ground/account/index.ts';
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

export type Reader = {db: Database; viewer: number | undefined; files: Pick<FileStore, 'usedByEach'>};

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

type Writer = Pick<PostRow, 'userId' | 'isAnonymous' | 'topicId'>;

/**
 * The numbers by which readers tell apart the people who hide in one topic. A person has another number in the next topic.
 */
function masksOf(db: Database, writers: readonly Writer[]) {
  const nameOf = ({topicId, userId}: Writer) => `mask ${topicId} ${userId}`;
  const digests = db.each<{name: string; digest: string}>(
    'name',
    'SELECT value AS name, keyedDigest(value) AS digest FROM json_each(?)',
    writers.map(nameOf),
  );
  return (writer: Writer) => 1000 + (Buffer.from(digests(nameOf(writer))[0].digest, 'base64url').readUInt32BE() % 9000);
}

/**
 * People as readers know them: `const who = writersOf(db, posts)`, then `who(post)`. A person who hides shows a number for this
 * topic, and nothing of their own.
 */
function writersOf(db: Database, writers: readonly Writer[]) {
  const masks = masksOf(
    db,
    writers.filter(({isAnonymous}) => isAnonymous),
  );
  const named = writers.filter(({isAnonymous}) => !isAnonymous).map(({userId}) => userId);
  const faces = facesOf(db, named);
  const levels = db.each<{userId: number; level: number | null}>(
    'userId',
    'SELECT userId, zyCircleLevel AS level FROM standing WHERE userId IN (SELECT value FROM json_each(?))',
    named,
  );
  return (writer: Writer) => {
    if (writer.isAnonymous) {
      const name = `匿名 ${masks(writer)}`;
      return {id: 0, name, nickName: name, headPhotoSource: '', userLevel: undefined, emblem: undefined};
    }
    const {userId: id} = writer;
    const {nickName, avatar, emblem} = faces(id);
    const userLevel = circleLevelOf(levels(id)[0]?.level ?? 0);
    return {id, name: nickName, nickName, headPhotoSource: avatar, userLevel, emblem};
  };
}

type Doer = Pick<PostRow, 'userId' | 'topicId'>;

/**
 * People who like or thank, as readers know them. Whoever hides in a topic hides in all that they do there: it would tell who
 * they are.
 */
export function doersOf(db: Database, doers: readonly Doer[]) {
  const hidden = db.each<Doer>(
    'topicId',
    `SELECT DISTINCT topicId, userId FROM forumPost WHERE isAnonymous AND topicId IN (SELECT value FROM json_each(?))
       AND userId IN (SELECT value FROM json_each(?))`,
    doers.map(({topicId}) => topicId),
    JSON.stringify(doers.map(({userId}) => userId)),
  );
  const asWriter = ({topicId, userId}: Doer): Writer => ({
    topicId,
    userId,
    isAnonymous: Number(hidden(topicId).some(each => each.userId === userId)),
  });
  const who = writersOf(db, doers.map(asWriter));
  return (doer: Doer) => who(asWriter(doer));
}

export const hidesIn = (db: Database, topicId: number, userId: number) =>
  db.get('SELECT 1 FROM forumPost WHERE topicId = ? AND userId = ? AND isAnonymous', topicId, userId) !== undefined;

/** Which of these posts the reader may read whole: they are free, their own, or paid for. */
export function openAmong({db, viewer}: Pick<Reader, 'db' | 'viewer'>, posts: readonly PostRow[]) {
  const isFree = ({price, userId}: PostRow) => price === 0 || userId === viewer;
  const bought = db.each<{postId: number}>(
    'postId',
    'SELECT postId FROM forumBought WHERE postId IN (SELECT value FROM json_each(?)) AND userId = ?',
    posts.filter(post => !isFree(post)).map(({id}) => id),
    viewer,
  );
  return (post: PostRow) => isFree(post) || bought(post.id).length > 0;
}

export const isOpen = (reader: Pick<Reader, 'db' | 'viewer'>, post: PostRow) => openAmong(reader, [post])(post);

/** A picture elsewhere would tell a stranger who reads, and from where. */
const isOurs = (address: string) => address.startsWith('/');

type Figures = {id: number; subPostsSum: number; upSum: number; isUp: number};

/**
 * Posts for this reader. A post with a price is sold whole, or only between its `<paid>` marks, and no word leaves the service
 * that its reader hasn't bought. Lists look for pictures only in the part that they show.
 */
export function postsOf(reader: Reader, rows: readonly PostRow[], isListed = false) {
  const {db, viewer, files} = reader;
  const ids = rows.map(({id}) => id);
  const names = ids.map(nameOf);
  const isFloor = ({id, topicId, floorId}: PostRow) => id !== topicId && !floorId;
  const floors = rows.filter(isFloor);

  const above = db.each<PostRow>(
    'id',
    'SELECT * FROM forumPost WHERE id IN (SELECT value FROM json_each(?))',
    rows.filter(({id, topicId}) => id !== topicId).flatMap(({topicId, floorId}) => [topicId, floorId]),
  );
  const answered = db.each<PostRow>(
    'id',
    `SELECT * FROM forumPost WHERE id IN (SELECT value FROM json_each(?)) AND ${unblocked('?')}`,
    rows.map(({toPostId}) => toPostId),
    viewer ?? 0,
  );
  const figures = db.each<Figures>(
    'id',
    `SELECT id, (SELECT count(*) FROM forumPost AS below WHERE below.floorId = forumPost.id) AS subPostsSum,
       (SELECT count(*) FROM forumVote WHERE postId = forumPost.id) AS upSum,
       EXISTS (SELECT 1 FROM forumVote WHERE postId = forumPost.id AND userId = ?2) AS isUp
     FROM forumPost WHERE id IN (SELECT value FROM json_each(?1))`,
    ids,
    viewer,
  );
  const toPosts = rows.flatMap(({toPostId}) => answered(toPostId));
  const isOpen = openAmong(reader, [...rows, ...toPosts]);
  const places = placesOf(reader, floors);
  const openFloors = floors.filter(isOpen);
  const words = firstWords(reader, openFloors);
  const used = files.usedByEach(names);
  const thanks = rewardsOf(db, names);
  const who = writersOf(db, [...rows, ...toPosts, ...openFloors.flatMap(({id}) => words(id))]);
  const doers = doersOf(
    db,
    rows.flatMap(({id, topicId}) => peopleIn(thanks(nameOf(id))).map(userId => ({userId, topicId}))),
  );

  return rows.map(row => {
    const {id, topicId, floorId, userId, text, price, at} = row;
    const isBuy = isOpen(row);
    const readable = isBuy ? text : freePartOf(text);
    const [toPost] = answered(row.toPostId);
    const [opening, floor] = id === topicId ? [row] : [above(topicId)[0], above(floorId).at(0)];
    const [{subPostsSum, upSum, isUp}] = figures(id);
    const written = picturesIn(isListed ? beginningOf(readable) : readable).filter(isOurs);
    const attached = [...written.filter(isClip), ...(isBuy ? used(nameOf(id)).map(addressOf) : [])];
    return {
      id,
      topicId,
      floorPostId: floorId,
      place: isFloor(row) ? places(id) : 0,
      text: readable,
      summaryText: summaryOf(readable),
      user: who(row),
      toUser: toPost && who(toPost),
      /** The beginning of the post that it answers. */
      preText: toPost ? summaryOf(isOpen(toPost) ? toPost.text : freePartOf(toPost.text)) : '',
      isAnonymous: row.isAnonymous,
      /** Marks those who opened the topic, as far as they show that it is them. */
      isAuthor: id !== topicId && isSame(row, opening),
      /** The same for words within a floor: whether the floor's writer has written them. */
      isFloorUser: floor !== undefined && isSame(row, floor),
      isOwn: userId === viewer,
      postTime: at,
      upSum,
      isUp: isUp === 1,
      subPostsSum: isFloor(row) ? subPostsSum : 0,
      /** How the talk below a floor begins. */
      subPosts: (isFloor(row) && isBuy ? words(id) : []).map(word => ({
        id: word.id,
        name: who(word).name,
        isAuthor: isSame(word, opening),
        text: summaryOf(word.text) || '［图片］',
      })),
      price,
      isBuy,
      realAttachments: attached,
      thumbAttachments: attached.map(address => `${address}?size=350`),
      /** Those that stand within the text. */
      contentRealImgs: written.filter(address => !isClip(address)),
      rewards: thanks(nameOf(id)).map(reward =>
        // Its writer is thanked by the name that stands on it: another one would tell what else they have written here.
        shownReward(reward, person => (person === userId ? who(row) : doers({userId: person, topicId})), POST, viewer),
      ),
    };
  });
}
export const postOf = (reader: Reader, row: PostRow) => postsOf(reader, [row])[0];

/** What files and thanks call a post. */
const nameOf = (id: number) => `post ${id}`;
/** The app's number for what was thanked for. */
const POST = 2;

/** The numbers that this reader sees beside floors. */
function placesOf({db, viewer = 0}: Reader, floors: readonly PostRow[]) {
  const places = db.each<{id: number; place: number}>(
    'id',
    `SELECT id, place FROM (
       SELECT id, sum(${unblocked('?3')}) OVER (PARTITION BY topicId ORDER BY id ROWS UNBOUNDED PRECEDING) AS place
       FROM forumPost WHERE topicId IN (SELECT value FROM json_each(?2)) AND floorId = 0 AND id <> topicId
         AND id <= (SELECT max(value) FROM json_each(?1))
     ) WHERE id IN (SELECT value FROM json_each(?1))`,
    floors.map(({id}) => id),
    JSON.stringify([...new Set(floors.map(({topicId}) => topicId))]),
    viewer,
  );
  return (id: number) => places(id)[0].place;
}

const FIRST_WORDS = 2;

/** How the talk below each of these floors begins. */
const firstWords = ({db, viewer = 0}: Reader, floors: readonly PostRow[]) =>
  db.each<PostRow>(
    'floorId',
    `SELECT * FROM forumPost WHERE id IN (
       SELECT word.id FROM json_each(?) AS floor JOIN forumPost AS word ON word.id IN (
         SELECT id FROM forumPost WHERE floorId = floor.value AND ${unblocked('?')} ORDER BY id LIMIT ?)) ORDER BY id`,
    floors.map(({id}) => id),
    viewer,
    FIRST_WORDS,
  );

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
