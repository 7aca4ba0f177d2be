import {refuse, type UserContext} from '../../ground/action.ts';
import {quote, tell} from '../../ground/messages/index.ts';
import {freePartOf} from './markup.ts';
import {attach, checkPrice, isOpen, type PostRow, summaryOf} from './posts.ts';
import {mayReadBelow, readerOf, showsFloors, type TopicRow, topicRow} from './topics.ts';

/** The title by which the writer of a post recognises it. */
export const titleOf = ({id, topicId}: PostRow) => quote(id === topicId ? `topic ${id}` : `post ${id}`);

/** What somebody has written below a topic. */
type Answer = {
  topicId: number;
  content: string;
  attachIds: string;
  /** The floor that it stands in, if it isn't one itself. */
  floorId: number;
  /** The post that it answers there. */
  postId: number;
  isAnonymous: boolean;
  price: number;
};

type Place = {
  topic: TopicRow;
  floor: PostRow | undefined;
  to: PostRow;
  /** They don't hear of the writer. */
  isBlocked: boolean;
};

/** Says where an answer will stand. Refuses an answer that its writer may not give, or may not give there. */
export function placeOf(context: UserContext, answer: Answer): Place {
  const {topicId, content, floorId, isAnonymous, price} = answer;
  const reader = readerOf(context);
  const topic = topicRow(context.db, topicId, context.userId);
  if (!content.trim()) refuse('请写点什么');
  if (!mayReadBelow(reader, topic)) refuse('购买后才能回复');
  checkPrice(price, isAnonymous);
  if (price && floorId) refuse('楼层里的回复不能设置价格');
  const isLocked = topic.writeReadEndTime > Date.now();
  if (!floorId && isLocked && showsFloors(reader, topic)) refuse('您已查看他人评论，无法参与论断');
  const floor = floorId ? openFloor(context, topic, floorId) : undefined;
  const to = answeredBy(context, answer, floor);
  return {topic, floor, to, isBlocked: isBlockedBy(context, to)};
}

function postIn({db}: UserContext, topicId: number, id: number) {
  const post = db.get<PostRow>('SELECT * FROM forumPost WHERE id = ? AND topicId = ?', id, topicId);
  return post ?? refuse('没有找到这条回复');
}

function openFloor(context: UserContext, topic: TopicRow, floorId: number) {
  const reader = readerOf(context);
  const floor = postIn(context, topic.id, floorId);
  if (floor.floorId) refuse('没有找到这条回复');
  if (floor.userId !== context.userId && !showsFloors(reader, topic)) refuse('公开以后才能回复');
  // Answers speak of what was paid for, and quote it.
  if (!isOpen(reader, floor)) refuse('购买后才能回复');
  return floor;
}

function answeredBy(context: UserContext, {topicId, floorId, postId}: Answer, floor: PostRow | undefined) {
  const to = postId ? postIn(context, topicId, postId) : (floor ?? postIn(context, topicId, topicId));
  // An answer quotes another word, so that word must stand where the writer can read it.
  const isHere = to.id === (floorId || topicId) || (floorId && to.floorId === floorId);
  return isHere ? to : refuse('没有找到这条回复');
}

function isBlockedBy({db, userId}: UserContext, to: PostRow) {
  const isBlocked = db.get('SELECT 1 FROM blacklist WHERE userId = ? AND blackId = ?', to.userId, userId) !== undefined;
  // A refusal would tell that somebody who hides has blocked the writer. So they just don't hear of it.
  return isBlocked && !to.isAnonymous ? refuse('对方不想收到您的回复') : isBlocked;
}

export function keepAnswer({db, files, userId}: UserContext, {floor}: Place, answer: Answer) {
  const {topicId, floorId, postId, content, attachIds, price} = answer;
  const id = db.insert('forumPost', {
    topicId,
    floorId,
    toPostId: postId === floorId ? 0 : postId,
    userId,
    text: content.trim(),
    // Below one's own floor another name would tell whose both are.
    isAnonymous: floor?.userId === userId ? Boolean(floor.isAnonymous) : answer.isAnonymous,
    price,
    at: Date.now(),
  });
  attach(files, userId, attachIds, {id, text: content});
  return db.get<PostRow>('SELECT * FROM forumPost WHERE id = ?', id)!;
}

export function tellAnswered({db, push, userId}: UserContext, {topic, to, isBlocked}: Place, post: PostRow) {
  if (to.userId === userId || isBlocked) return;
  const isForTopic = to.id === topic.id;
  // The asker may give a reading, too. Until they have seen the floors, they are only told that there is an answer.
  const isSealed = isForTopic && !showsFloors({db, viewer: to.userId}, topic);
  // The receiver hasn't paid for the post.
  const hasWords = !post.price || summaryOf(freePartOf(post.text)) !== '';
  tell({db, push}, isForTopic ? 'topicAnswered' : 'postAnswered', {
    to: to.userId,
    from: post.isAnonymous ? 0 : userId,
    text: isSealed ? '写了判断，公开后可以看到' : hasWords ? quote(`post ${post.id}`) : '付费回复',
    subject: titleOf(to),
    about: {topicId: topic.id, postId: post.id},
  });
}
