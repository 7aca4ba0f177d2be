/*
 * Handles what people do with topics: write, open, list, keep, answer, vote and pay. A topic is an
 * opening post and a topic row under one shared id. Answers are further posts, either floors with
 * a floorId of 0 or posts that name the floor they stand in. What a reader gets back depends on
 * two checks: isUnlocked for floors of a topic whose time still runs, and isOpen for what has a
 * price. Answers and votes also send a message to the writer concerned, unless they did it
 * themselves.
 */
import {action, flag, openAction, refuse, text, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {pageOf, pageStart} from '../../ground/paging.ts';
import {find, makeFindable} from '../../ground/search.ts';
import {ownChart, shareKeyOf} from '../../charts/paipan/index.ts';
import {BillKind, book, purseOf} from '../../money/ledger/index.ts';
import {userOf} from '../../people/account/index.ts';
import {CircleKind, MessageKind, type MessageRow, tell} from '../messages/index.ts';
import {getDigestTopics} from './boardActions.ts';
import {boardOf, topicTags} from './boards.ts';
import {freePartOf, wordsOf} from './markup.ts';
import {MemberState, memberState} from './members.ts';
import {isOpen, type PostRow, postOf, summaryOf, unblocked} from './posts.ts';
import {
  FAVOURITE_TOPIC,
  isUnlocked,
  NOBODY,
  readerOf,
  type TopicRow,
  topicOf,
  topicRow,
  topicsWhere,
} from './topics.ts';
import {voters} from './votes.ts';

const HOUR = 3_600_000;
/**
 * For answers. New topics have a narrower limit of their own, 20 in the same span.
 */
const limits = {most: 60, span: HOUR};
const MOST_PICTURES = 9;
const MOST_CHARTS = 10;
const MOST_TAGS = 3;
/** In tenths of a coin. */
const DEAREST = 1000;
/**
 * So many digest topics of the same board are offered beside an opened one.
 */
const HOT = 3;
/** How many of those who have voted stand below a topic. */
const FACES = 6;

/**
 * Finds a post by its id alone and refuses if there is none. It knows nothing of the reader, so
 * voting and the list of voters pass the post's topicId on to topicRow.
 */
const postRow = (db: Database, id: number) =>
  db.get<PostRow>('SELECT * FROM forumPost WHERE id = ?', id) ?? refuse('没有找到这条内容');

const QUOTE = 24;

/** By which its writer knows it again. */
function titleOf(post: PostRow, {id, subject}: TopicRow) {
  // An opening post has the id of its topic, so it goes by the subject. Other posts have no title
  // and go by their first words.
  if (post.id === id) return subject;
  const words = summaryOf(post.text);
  // A summary of 24 signs stays whole; one of 30 becomes its first 24 and an ellipsis.
  return words.length > QUOTE ? `${words.slice(0, QUOTE)}…` : words;
}

export const forumTopics = {
  getDigestTopics,

  addTopic: action(
    {
      bbsGid: whole(),
      subject: text(60),
      content: text(100_000),
      tags: text(200),
      isAnonymous: flag(),
      attachIds: text(400),
      forumId: whole(0),
      paipanIds: text(400),
      price: whole(0),
    },
    ({bbsGid, subject, content, isAnonymous, attachIds, forumId, paipanIds, price, ...asked}, {db, files, userId}) => {
      // The checks run before anything is written. The forum must belong to this very board, or a
      // topic could be filed under a board whose membership was not checked.
      const board = boardOf(bbsGid) ?? refuse('没有这个版块');
      if (memberState(db, bbsGid, userId) !== MemberState.MEMBER) refuse(`只有${board.name}的成员能写`);
      if (!board.forums.some(({id}) => id === forumId)) refuse('请选择分类');
      if (!subject.trim() || !content.trim()) refuse('请写标题和内容');
      // Prices count in tenths, but the message speaks of whole coins: 1000 still passes, 1001 is
      // refused, and the text names 100.
      if (price < 0 || price > DEAREST) refuse(`价格最高 ${DEAREST / 10} 易币`);
      // The buyer's bill says whom they have paid.
      if (price && isAnonymous) refuse('匿名的主题不能设置价格');
      // Starting from the known tags drops unknown ones and repeats, and gives the tags in the
      // order of that list rather than the writer's. A fourth tag is cut without a word.
      const tags = topicTags
        .filter(tag => asked.tags.split(',').includes(tag))
        .slice(0, MOST_TAGS)
        .join();
      // Splitting an empty text gives one empty piece, which Number would turn into chart 0. The
      // filter takes it out, so no charts means an empty list.
      const charts = paipanIds.split(',').filter(Boolean).map(Number);
      if (charts.length > MOST_CHARTS) refuse(`最多附上 ${MOST_CHARTS} 个盘`);
      // Who reads the topic may open its charts.
      for (const id of charts) shareKeyOf(db, ownChart(db, id, userId));
      // Both rows get the same moment, so topic and opening post agree on when they were written.
      const at = Date.now();
      // The post's id is known only once it is inserted, so topicId begins as 0 and the next
      // statement sets it to the post's own id. Code here recognises an opening post by id and
      // topicId being equal.
      const id = db.insert('forumPost', {topicId: 0, userId, text: content.trim(), isAnonymous, price, at});
      db.run('UPDATE forumPost SET topicId = id WHERE id = ?', id);
      // Takes over the id of the opening post. Lists of topics select by post ids and rely on
      // this.
      const topic = {id, gid: bbsGid, forumId, subject: subject.trim(), tags, charts: charts.join(','), at};
      db.insert('forumTopic', topic);
      // Files are tied to the post by a name that contains its id, so this has to wait for the
      // insert.
      if (files.use(userId, attachIds, `post ${id}`).length > MOST_PICTURES) refuse(`最多 ${MOST_PICTURES} 张图片`);
      // Nobody finds out by searching what they would have to pay for.
      makeFindable(db, 'topic', id, `${subject} ${wordsOf(price ? freePartOf(content) : content)}`);
      return {topicId: id};
    },
    {most: 20, span: HOUR},
  ),

  /** `again` asks for what has changed while somebody reads: that is no other view. */
  getTopicWithNext: openAction({topicId: whole(), again: flag()}, ({topicId, again}, context) => {
    const {db} = context;
    const row = topicRow(db, topicId, context.userId);
    // Counts on opening only. A client that looks again while reading sends `again` and leaves the
    // number as it is.
    if (!again) db.run('UPDATE forumTopic SET totalViews = totalViews + 1 WHERE id = ?', topicId);
    // The next topic is an older one of the same forum. The oldest has none, and nextTopic is then
    // undefined.
    const next = topicsWhere(context, 'forumId = ? AND at < ?', [row.forumId, row.at], 'LIMIT 1', []).topicList[0];
    const hot = topicsWhere(context, 'gid = ? AND id <> ? AND isDigesting', [row.gid, topicId], 'LIMIT ?', [HOT]);
    return {
      topic: topicOf(readerOf(context), row, false),
      upUser: voters(db, topicId, {limit: FACES}),
      nextTopic: next && {topicId: next.topicId, firstPost: {subject: next.firstPost.subject}},
      hotTopics: hot.topicList,
    };
  }),

  /** Whoever has read all floors adds none until the time for it is over. */
  unlockTopic: action({paiPanId: whole()}, ({paiPanId}, {db, userId}) => {
    // The id called paiPanId is that of a topic. The row itself isn't used; the call is there for
    // the checks that topicRow makes for this user.
    topicRow(db, paiPanId, userId);
    // With OR IGNORE, a repeated press passes without an error. addPost later refuses a new floor
    // from whoever has unlocked a topic that is still locked.
    db.run('INSERT OR IGNORE INTO topicOpened VALUES (?, ?)', paiPanId, userId);
    return {isSucc: 1};
  }),

  /** Somebody's own topics; a visitor sees those under their name. */
  getTopicByUser: openAction({userId: whole(0), ...pageStart()}, ({userId: of, ...asked}, context) => {
    // An id of 0 means the caller. A visitor without an account who gives none becomes NOBODY, and
    // since that differs from their undefined userId, the condition on anonymous posts stays in.
    const writer = of || context.userId || NOBODY;
    const page = pageOf(asked);
    const posts = `SELECT id FROM forumPost WHERE userId = ? ${writer === context.userId ? '' : 'AND NOT isAnonymous'}`;
    // The inner query finds answers too. They fall away because only opening posts share their id
    // with a topic.
    return topicsWhere(context, `id IN (${posts})`, [writer], page.sql, page.values);
  }),

  getTags: openAction({}, () => ({tags: topicTags.map(name => ({text: name}))})),

  /** Keeps a topic among the user's favourites, or takes it out. */
  attentionTopic: action({topicId: whole()}, ({topicId}, {db, userId}) => {
    // In the order of the table's columns, because the same three values serve the DELETE and the
    // INSERT.
    const where = [userId, topicRow(db, topicId, userId).id, FAVOURITE_TOPIC];
    // Works as a switch. If the DELETE removes nothing, the topic wasn't kept, so it is put in and
    // the answer is true; a second call removes that row and answers false.
    const isKept = !db.run('DELETE FROM favourite WHERE userId = ? AND relationId = ? AND relationType = ?', ...where);
    if (isKept) db.run('INSERT INTO favourite VALUES (?, ?, ?)', ...where);
    return {isFavourite: isKept};
  }),

  getFavourites: action(pageStart(), (asked, context) => {
    const page = pageOf(asked);
    const kept = 'SELECT relationId FROM favourite WHERE userId = ? AND relationType = ?';
    const values = [context.userId, FAVOURITE_TOPIC];
    const {topicList} = topicsWhere(context, `id IN (${kept})`, values, page.sql, page.values);
    return {bookArr: topicList.map(topic => ({topic}))};
  }),

  /** Who has voted for a topic or a post, the latest first. */
  getUpUserByTopic: openAction({id: whole(), ...pageStart()}, ({id, ...asked}, {db, userId}) => {
    // Votes on an answer are looked up through its topic, so the same checks apply as for the
    // topic itself.
    topicRow(db, postRow(db, id).topicId, userId);
    return {
      upUser: voters(db, id, asked),
      upSum: db.get<{n: number}>('SELECT count(*) AS n FROM forumVote WHERE postId = ?', id)!.n,
    };
  }),

  searchTopics: openAction({keyword: text(60), ...pageStart()}, ({keyword, start, limit}, context) => {
    // Paging happens in the search, at most 50 at a time. The query for the topics therefore gets
    // no limit of its own.
    const ids = find(context.db, 'topic', keyword, {start, limit: Math.min(limit, 50)});
    if (!ids.length) return {topicList: []};
    // One placeholder for each id: three ids give (?,?,?).
    return topicsWhere(context, `id IN (${ids.map(() => '?')})`, ids, '', []);
  }),

  /** What others have done with what the user wrote. Once it is listed it is read. */
  getTopicReply: action(pageStart(), (asked, {db, userId}) => {
    const page = pageOf(asked);
    const rows = db.all<MessageRow>(
      `SELECT * FROM message WHERE toUserId = ? AND kind = ? AND NOT isDeleted ORDER BY id DESC ${page.sql}`,
      userId,
      MessageKind.CIRCLE,
      ...page.values,
    );
    // Marks just the rows of this page. They were read before the update, so a new message still
    // shows pmState 1 in this answer and 0 the next time.
    for (const {id} of rows) db.run('UPDATE message SET isRead = 1 WHERE id = ?', id);
    return {
      topicReplyList: rows.map(({id, subKind, about, fromUserId, at, text: replyText, subject, isRead}) => {
        const {topicId = 0, postId = 0} = JSON.parse(about) as {topicId?: number; postId?: number};
        // An anonymous answer is told with a sender of 0. That skips the lookup, and the defaults
        // fill in the name for somebody unknown and an empty picture.
        const {nickName = '匿名', avatar = ''} = (fromUserId && userOf(db, fromUserId)) || {};
        return {
          id,
          toType: subKind === CircleKind.TOPIC ? 'topic' : 'post',
          topicId,
          postId,
          pmState: isRead ? 0 : 1,
          formUser: {name: nickName, headPhotoSource: avatar},
          replyTime: at,
          replyText,
          contentText: subject,
        };
      }),
    };
  }),
};

export const easyPostAction = {
  /** Floors from the first on. Until a locked topic opens, a reader has their own alone. */
  getPosts: openAction({topicId: whole(), start: whole(1), limit: whole(10)}, ({topicId, start, limit}, context) => {
    const {db, userId = NOBODY} = context;
    const reader = readerOf(context);
    // Narrows the query to the reader's own floors while the topic is locked for them. For a
    // visitor, ?2 is NOBODY.
    const own = isUnlocked(reader, topicRow(db, topicId, context.userId)) ? '' : 'AND forumPost.userId = ?2';
    // Callers count floors from 1, the query skips rows from 0: a start of 11 becomes 10.
    const page = pageOf({start: start - 1, limit});
    // A floorId of 0 leaves out answers inside floors, and the id condition leaves out the opening
    // post. getUnReadSubPost counts with the same conditions, so a change here has to be made
    // there as well. The page values must come as limit, then offset, to fit ?3 and ?4.
    const rows = db.all<PostRow>(
      `SELECT * FROM forumPost WHERE topicId = ?1 AND floorId = 0 AND id <> topicId ${own}
       AND ${unblocked('?2')} ORDER BY id LIMIT ?3 OFFSET ?4`,
      topicId,
      userId,
      ...page.values,
    );
    return {posts: rows.map(row => postOf(reader, row))};
  }),

  /** The floor in which a post stands, with its number: where a message leads to. Missing where this reader has none. */
  getUnReadSubPost: openAction({postId: whole()}, ({postId}, context) => {
    const {db, userId = NOBODY} = context;
    const post = postRow(db, postId);
    // An answer inside a floor leads to that floor; a floor leads to itself.
    const floor = post.floorId ? postRow(db, post.floorId) : post;
    const isHidden = floor.userId !== userId && !isUnlocked(readerOf(context), topicRow(db, floor.topicId, userId));
    // A place of 0 says that there is no floor to go to: it is hidden from this reader, or the
    // post is the opening one.
    if (isHidden || floor.id === floor.topicId) return {place: 0};
    // Counts the floors up to and including this one. With floors 5, 8 and 9, post 8 gets place 2,
    // where a reader of all floors finds it in getPosts.
    const place = db.get<{n: number}>(
      `SELECT count(*) AS n FROM forumPost WHERE topicId = ?1 AND floorId = 0 AND id <> topicId AND id <= ?2
       AND ${unblocked('?3')}`,
      floor.topicId,
      floor.id,
      userId,
    )!.n;
    return {post: postOf(readerOf(context), floor), place};
  }),

  getSubPosts: openAction({postId: whole()}, ({postId}, context) => {
    const reader = readerOf(context);
    const floor = context.db.get<PostRow>('SELECT * FROM forumPost WHERE id = ?', postId) ?? refuse('没有找到这条回复');
    const topic = topicRow(context.db, floor.topicId, context.userId);
    const isHidden = floor.userId !== context.userId && !isUnlocked(reader, topic);
    // Answers may speak of what the floor sells, so an unpaid floor shows none of them. The reader
    // gets an empty list here, not a refusal.
    if (isHidden || !isOpen(reader, floor)) return {subPosts: []};
    const rows = context.db.all<PostRow>(
      `SELECT * FROM forumPost WHERE floorId = ? AND ${unblocked('?')}
       ORDER BY id LIMIT 500`,
      postId,
      context.userId ?? NOBODY,
    );
    return {subPosts: rows.map(row => postOf(reader, row))};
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
    },
    ({topicId, content, attachIds, floor_post_id: floorId, postId, isAnonymous}, context) => {
      const {db, files, push, userId} = context;
      const reader = readerOf(context);
      const topic = topicRow(db, topicId, userId);
      if (!content.trim()) refuse('请写点什么');
      const isLocked = topic.writeReadEndTime > Date.now();
      // Whoever has seen the floors may no longer add one while the time runs. Answers inside a
      // floor carry a floorId and still pass.
      if (!floorId && isLocked && isUnlocked(reader, topic)) refuse('您已查看他人评论，无法参与论断');
      // Takes the nearest thing that was named: the post, else the floor, else the opening post.
      // This decides whose blacklist counts and who gets the message.
      const to = answered(postId || floorId || topicId);
      // Keeps answers two levels deep: a post that stands in a floor can't be a floor itself.
      if (floorId && answered(floorId).floorId) refuse('没有找到这条回复');
      if (db.get('SELECT 1 FROM blacklist WHERE userId = ? AND blackId = ?', to.userId, userId))
        refuse('对方不想收到您的回复');
      // toPostId is set only where floorId doesn't already say what is answered. In floor 5,
      // answering post 7 stores 7, while answering 5 itself stores 0.
      const row = {
        topicId,
        floorId,
        toPostId: postId === floorId ? 0 : postId,
        userId,
        text: content.trim(),
        isAnonymous,
      };
      const id = db.insert('forumPost', {...row, at: Date.now()});
      if (files.use(userId, attachIds, `post ${id}`).length > MOST_PICTURES) refuse(`最多 ${MOST_PICTURES} 张图片`);
      // An anonymous writer is left out of the message too, or it would give them away to its
      // receiver.
      const from = isAnonymous ? undefined : userId;
      if (to.userId !== userId)
        tell({db, push}, to.id === topicId ? 'topicAnswered' : 'postAnswered', {
          to: to.userId,
          from: from ?? 0,
          text: summaryOf(content),
          subject: titleOf(to, topic),
          about: {topicId, postId: id},
        });
      // Reads the stored row back, so the answer also has the columns that the insert didn't name.
      return {post: postOf(reader, db.get<PostRow>('SELECT * FROM forumPost WHERE id = ?', id)!)};

      function answered(answeredId: number) {
        // Looks within this topic only, so an id from another topic is refused like one that
        // doesn't exist.
        const post = db.get<PostRow>('SELECT * FROM forumPost WHERE id = ? AND topicId = ?', answeredId, topicId);
        return post ?? refuse('没有找到这条回复');
      }
    },
    limits,
  ),

  /** One vote each; a second press takes none back. */
  updateUpDown: action({busId: whole(), busType: whole(0)}, ({busId}, {db, push, userId}) => {
    const post = postRow(db, busId);
    const topic = topicRow(db, post.topicId, userId);
    // Yields the number of rows added. A second vote adds none, so the writer isn't told again.
    const isNew = db.run('INSERT OR IGNORE INTO forumVote VALUES (?, ?, ?)', busId, userId, Date.now());
    if (isNew && post.userId !== userId) {
      const about = {topicId: post.topicId, postId: busId};
      tell({db, push}, 'postLiked', {to: post.userId, from: userId, text: '', subject: titleOf(post, topic), about});
    }
    return {isSucc: 1};
  }),
};

/** Opens something for its price. A repeated call charges nothing. */
const buy = action({topicId: whole(), postId: whole(0)}, ({topicId, postId}, context) => {
  const {db, userId} = context;
  topicRow(db, topicId, userId);
  // Without a postId the opening post is what is bought, and it has the id of the topic.
  const id = postId || topicId;
  const post =
    db.get<PostRow>('SELECT * FROM forumPost WHERE id = ? AND topicId = ?', id, topicId) ?? refuse('没有找到这条内容');
  const reader = readerOf(context);
  // Also passes over what is open to this reader already, so nothing is booked for it.
  if (!isOpen(reader, post)) {
    const kind = {
      from: id === topicId ? BillKind.TOPIC_BUY_HISTORY : BillKind.POST_BUY_HISTORY,
      to: BillKind.POST_LEDGER_HISTORY,
    };
    const about = {desc: id === topicId ? '付费主题' : '付费回复'};
    // Moves the price from the reader's purse to the writer's. The key names post and buyer, so
    // the same purchase has the same key each time.
    book(db, {
      key: `post ${id} ${userId}`,
      from: purseOf(userId),
      to: purseOf(post.userId),
      amount: post.price,
      kind,
      about,
    });
    // Follows the booking, so a booking that throws leaves no mark of a purchase.
    db.insert('forumBought', {postId: id, userId});
  }
  return {isSucc: 1, firstPost: {topicId}, post: postOf(reader, post)};
});

/**
 * Both names lead to one action; whether a postId is given decides what is bought.
 */
export const easyGoldAction = {buyTopic: buy, buyPost: buy};
