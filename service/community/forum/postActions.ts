/*
 * Serves the talk inside a topic: it lists floors and the words below them, takes answers and
 * votes, and sells priced text. Reading goes one way throughout: rows come from forumPost,
 * showsFloors decides whether floors by others may be seen yet, and postsOf or postOf cuts each
 * row down to what this reader may read. Reads may come without a user, and NOBODY then stands in
 * for the id. An answer passes through placeOf, keepAnswer and tellAnswered in that order, since
 * the message needs the stored post.
 */
import {action, flag, openAction, refuse, text, whole} from '../../ground/action.ts';
import {HOUR} from '../../ground/limits.ts';
import {pageOf} from '../../ground/paging.ts';
import {BillKind, book, purseOf} from '../../ground/ledger/index.ts';
import {tell} from '../../ground/messages/index.ts';
import {countDeed} from '../campaigns/index.ts';
import {circleActivity} from './activity.ts';
import {keepAnswer, placeOf, tellAnswered, titleOf} from './answering.ts';
import {hidesIn, isOpen, postOf, type PostRow, postRow, postsOf, unblocked} from './posts.ts';
import {highlightsOf} from './highlights.ts';
import {NOBODY, readerOf, showsFloors, topicRow} from './topics.ts';

const limits = {most: 60, span: HOUR};

const paged = {topicId: whole(), start: whole(1), limit: whole(10), isNewestFirst: flag()};

export const easyPostAction = {
  ...circleActivity,

  /** Floors from the first on, or from the last. Until a locked topic opens, a reader has their own alone. */
  getPosts: openAction(paged, ({topicId, start, limit, isNewestFirst}, context) => {
    const {db, userId = NOBODY} = context;
    const reader = readerOf(context);
    const isShown = showsFloors(reader, topicRow(db, topicId, context.userId));
    // Reuses ?2, which the filter for blocked people binds in any case, so the list of values
    // stays the same with or without this clause.
    const own = isShown ? '' : 'AND forumPost.userId = ?2';
    const page = pageOf({start: start - 1, limit});
    // The opening post lies in the same table with id equal to topicId, and words within a floor
    // have a floorId, so both are left out here. Blocked writers are dropped before LIMIT counts,
    // which keeps pages full.
    const rows = db.all<PostRow>(
      `SELECT * FROM forumPost WHERE topicId = ?1 AND floorId = 0 AND id <> topicId ${own}
       AND ${unblocked('?2')} ORDER BY id ${isNewestFirst ? 'DESC' : ''} LIMIT ?3 OFFSET ?4`,
      topicId,
      userId,
      ...page.values,
    );
    // Highlights come with the first page alone, and not while floors are hidden.
    return {
      posts: postsOf(reader, rows),
      highlightPosts: start === 1 && isShown ? highlightsOf(reader, topicId) : [],
    };
  }),

  /** The floor in which a post stands: where a message leads to. Missing where this reader has none. */
  getUnReadSubPost: openAction({postId: whole()}, ({postId}, context) => {
    const {db, userId = NOBODY} = context;
    const post = postRow(db, postId);
    // For post 57 with floorId 40 this takes post 40. With floorId 0 the post is itself a floor,
    // or the opening post, which the return below leaves out.
    const floor = post.floorId ? postRow(db, post.floorId) : post;
    const reader = readerOf(context);
    const isHidden = floor.userId !== userId && !showsFloors(reader, topicRow(db, floor.topicId, userId));
    return {post: isHidden || floor.id === floor.topicId ? undefined : postOf(reader, floor)};
  }),

  getSubPosts: openAction({postId: whole()}, ({postId}, context) => {
    const reader = readerOf(context);
    const floor = context.db.get<PostRow>('SELECT * FROM forumPost WHERE id = ?', postId) ?? refuse('没有找到这条回复');
    const topic = topicRow(context.db, floor.topicId, context.userId);
    const isHidden = floor.userId !== context.userId && !showsFloors(reader, topic);
    // Words below a priced floor are part of what is sold, so they stay away until it is paid for.
    // The reader gets an empty list, not a refusal.
    if (isHidden || !isOpen(reader, floor)) return {subPosts: []};
    const rows = context.db.all<PostRow>(
      `SELECT * FROM forumPost WHERE floorId = ? AND ${unblocked('?')}
       ORDER BY id LIMIT 500`,
      postId,
      context.userId ?? NOBODY,
    );
    return {subPosts: postsOf(reader, rows)};
  }),

  addPost: action(
    {
      topicId: whole(),
      // Markup: a typed "<" takes four signs.
      content: text(8000),
      attachIds: text(400),
      floor_post_id: whole(0),
      postId: whole(0),
      isAnonymous: flag(),
      /** The price of a floor, or of the part of it that is marked as sold. */
      price: whole(0),
    },
    ({floor_post_id: floorId, ...given}, context) => {
      const answer = {floorId, ...given};
      const place = placeOf(context, answer);
      const post = keepAnswer(context, place, answer);
      tellAnswered(context, place, post);
      return {post: postOf(readerOf(context), post)};
    },
    limits,
  ),

  /** One vote each; a second press takes none back. */
  updateUpDown: action({busId: whole(), busType: whole(0)}, ({busId}, {db, push, userId}) => {
    const post = postRow(db, busId);
    const topic = topicRow(db, post.topicId, userId);
    // A repeated vote is ignored by the database, so isNew is falsy and the writer gets no second
    // message.
    const isNew = db.run('INSERT OR IGNORE INTO forumVote VALUES (?, ?, ?)', busId, userId, Date.now());
    if (busId === topic.id) countDeed(db, 'TOPIC', busId, 'UP', userId);
    if (isNew && post.userId !== userId) {
      const about = {topicId: post.topicId, postId: busId};
      // Whoever has a nameless post in this topic likes namelessly too: a name here would help to
      // tell who they are.
      const from = hidesIn(db, post.topicId, userId) ? 0 : userId;
      tell({db, push}, 'postLiked', {to: post.userId, from, text: '', subject: titleOf(post), about});
    }
    return {isSucc: 1};
  }),
};

/** Opens something for its price. A repeated call charges nothing. */
const buy = action({topicId: whole(), postId: whole(0)}, ({topicId, postId}, context) => {
  const {db, userId} = context;
  const topic = topicRow(db, topicId, userId);
  // Without a postId the topic itself is bought: its opening post has the topic's id. The query
  // below also demands the topicId, so that the checks on this topic hold for the post.
  const id = postId || topicId;
  const post =
    db.get<PostRow>('SELECT * FROM forumPost WHERE id = ? AND topicId = ?', id, topicId) ?? refuse('没有找到这条内容');
  const reader = readerOf(context);
  // The text comes back with it: nobody gets at what is hidden from them by offering to buy it.
  if (!post.price) refuse('这条内容不用付费');
  if (id !== topicId && post.userId !== userId && !showsFloors(reader, topic)) refuse('现在还不能购买');
  // Already true for the writer and for whoever has paid, so neither is charged.
  if (!isOpen(reader, post)) {
    const kind = {
      from: id === topicId ? BillKind.TOPIC_BUY_HISTORY : BillKind.POST_BUY_HISTORY,
      to: BillKind.POST_LEDGER_HISTORY,
    };
    const about = {desc: id === topicId ? '付费主题' : '付费回复'};
    // The key, such as "post 40 7" for post 40 and buyer 7, is built again in removing.ts to pay
    // sales back and to earn them again. Both must keep the same form.
    book(db, {
      key: `post ${id} ${userId}`,
      from: purseOf(userId),
      to: purseOf(post.userId),
      amount: post.price,
      kind,
      about,
    });
    // Has to come after the booking, so that a failed payment opens nothing, and before postOf
    // below, which looks for this row to give out the whole text.
    db.insert('forumBought', {postId: id, userId});
  }
  return {isSucc: 1, firstPost: {topicId}, post: postOf(reader, post)};
});

export const easyGoldAction = {buyTopic: buy, buyPost: buy};
