/*
 * Fills the forum with sample members, topics, answers and votes. Memberships come first, then
 * each topic: its opening post is stored, and the id it gets becomes the topic's id, to which
 * floors, votes and the search entry are tied. Times are reckoned from a single now, and counts
 * follow from a topic's place in the joined lists, so moving an entry changes them. Charts are
 * only looked up, so they must be stored before this runs.
 */
import type {Database} from '../../ground/database.ts';
import {makeFindable} from '../../ground/search.ts';
import {type Chart, shareKeyOf} from '../../charts/paipan/index.ts';
import {memberId, seedEach, type MemberName} from '../../ground/account/index.ts';
import {DAY, HOUR, MINUTE} from '../../ground/limits.ts';
import {boardOf, boards} from './boards.ts';
import {fateOf} from './fate.ts';
import {wordsOf} from '../../../markup/words.ts';
import {MemberState} from './members.ts';
import {seededArticles} from './seededArticles.ts';
import {seededClips} from './seededClips.ts';
import {births, masterCircle, seededCircles} from './seededCircles.ts';
import {chain, seededTopics} from './seededTopics.ts';

const MASTERS = 125;
/**
 * The order matters: a post with three votes gets them from the first three. Topics ask for 8 at
 * most, which is the whole list.
 */
const writers: MemberName[] = ['程砚秋', '温如许', '林小满', '陆怀舟', '顾南乔', '许清川', '苏晚晴', '赵一鸣'];

/** The writer attaches them, so readers of the topic may open them. */
function chartsOf(db: Database, userId: number, question = '') {
  const chart = db.get<Chart>('SELECT * FROM chart WHERE userId = ? AND desc = ?', userId, question);
  if (chart) shareKeyOf(db, chart);
  return chart ? String(chart.id) : '';
}

export function seedForum(db: Database) {
  const now = Date.now();
  // A topic's id isn't known before its opening post is stored, so topicId starts at 0 and is set
  // right after. Answers override it through `more`. No post lies in the future, however late its
  // place in the talk.
  const write = (by: MemberName, text: string, at: number, more: object = {}) =>
    db.insert('forumPost', {topicId: 0, userId: memberId(db, by), text, at: Math.min(at, now), ...more});
  const like = (postId: number, count: number, at: number) => {
    for (const [place, name] of writers.slice(0, count).entries()) {
      const votedAt = Math.min(at + (place + 1) * 2 * HOUR, now - DAY);
      db.run('INSERT OR IGNORE INTO forumVote VALUES (?, ?, ?)', postId, memberId(db, name), votedAt);
    }
  };

  const admit = (name: MemberName, gid: number) =>
    db.insert('boardMember', {gid, userId: memberId(db, name), state: MemberState.MEMBER, at: now});
  seedEach(db, masterCircle, name => admit(name, MASTERS));
  seedEach(db, Object.entries(births), ([name, birth]) => {
    for (const gid of fateOf(birth)) admit(name as MemberName, gid);
  });

  seedEach(db, [...seededTopics, ...seededArticles, ...seededClips, ...seededCircles].entries(), ([index, topic]) => {
    const {forum: forumId, by, days, subject, text, answers = [], sold, closedFor = 0} = topic;
    const {tags, isDigesting, isToping, isAnonymous, price} = topic;
    // The fourth topic (index 3) with days 26 lies 26 days and 21 minutes back, so topics of the
    // same day don't share a time.
    const at = now - days * DAY - index * 7 * MINUTE;
    const id = write(by, text, at, {isAnonymous, price});
    db.run('UPDATE forumPost SET topicId = id WHERE id = ?', id);
    // A topic names either a board itself, as those by year of birth do, or a forum within one. A
    // number found in neither way fails here.
    const {gid, isClosed} = boardOf(forumId) ?? boards.find(({forums}) => forums.some(each => each.id === forumId))!;
    const charts = chartsOf(db, memberId(db, by), topic.chart);
    const writeReadEndTime = closedFor && now + closedFor * HOUR;
    // With index 5 and two answers: 40 + 185 % 90 + 62 = 107.
    const totalViews = 40 + ((index * 37) % 90) + answers.length * 31;
    const marks = {tags, charts, isDigesting, isToping, writeReadEndTime, totalViews};
    db.insert('forumTopic', {id, gid, forumId, subject, ...marks, at});
    makeFindable(db, 'topic', id, `${subject} ${wordsOf(text)}`);
    // Few of them are let into the others.
    if (!isClosed) like(id, 2 + (index % 7), at);
    for (const [floor, [writer, words, ...below]] of answers.entries()) {
      // The first floor comes 3 hours after the topic, the second 6. Words within a floor follow
      // it hour by hour.
      const floorAt = at + (floor + 1) * 3 * HOUR;
      const floorId = write(writer, words, floorAt, {topicId: id});
      if (!isClosed) like(floorId, (index + floor) % 4, floorAt);
      for (const [place, [name, said]] of below.entries())
        write(name, said, floorAt + (place + 1) * HOUR, {topicId: id, floorId});
    }
    if (sold) write(sold.by, sold.text, at + (answers.length + 1) * 3 * HOUR, {topicId: id, price: sold.price});
    if (subject.includes('六十四卦'))
      for (const [place, line] of chain.entries()) {
        const lineAt = at + (place + 1) * 5 * HOUR;
        // Steps of 3 through eight writers reach all of them before one returns. Every 23rd line,
        // from the first on, gets 6 votes, the others none.
        like(write(writers[(place * 3) % writers.length], line, lineAt, {topicId: id}), place % 23 ? 0 : 6, lineAt);
      }
  });
}
