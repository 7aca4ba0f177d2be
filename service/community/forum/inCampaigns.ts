/*
 * Gives a campaign the facts it needs about one topic: who wrote it, where it stands, its price,
 * its length and how often it was seen, liked, shared and collected. Everything is read from the
 * database at each call, and nothing is stored here.
 */
import {wordsOf} from '../../../markup/words.ts';
import type {Database} from '../../ground/database.ts';
import type {Contribution} from '../campaigns/index.ts';
import {boardOf} from './boards.ts';
import {FAVOURITE_TOPIC, openingOf, STANDS, type TopicRow} from './topics.ts';

/** What people write in the circle, for campaigns. */
export const topicsInCampaigns = {
  table: 'forumTopic',
  isShown: STANDS,

  read(db: Database, id: number): Contribution | undefined {
    const topic = db.get<TopicRow>(`SELECT * FROM forumTopic WHERE id = ? AND ${STANDS}`, id);
    if (!topic) return undefined;
    const {userId, text, price} = openingOf(db, id);
    // Each fragment must hold exactly one placeholder, which takes the topic's id. An opening post
    // shares that id, so the votes counted are those for the opening alone, not for its answers.
    const count = (sql: string) => db.get<{n: number}>(`SELECT count(*) AS n FROM ${sql}`, id)!.n;
    return {
      userId,
      topicTitle: topic.subject,
      cover: topic.cover,
      price,
      totalView: topic.totalViews,
      topicTime: topic.at,
      forumName: boardOf(topic.gid)?.forums.find(({id: forum}) => forum === topic.forumId)?.name ?? '',
      length: lengthOf(text),
      totalUp: count('forumVote WHERE postId = ?'),
      totalShare: count('circleShare WHERE topicId = ?'),
      totalCollect: count(`favourite WHERE relationId = ? AND relationType = ${FAVOURITE_TOPIC}`),
    };
  },
};

/** In signs, without blanks and markup. */
const lengthOf = (text: string) => wordsOf(text).replace(/\s/g, '').length;
