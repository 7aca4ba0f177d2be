import {type Kind, NAMED, readableBy} from '../../ground/shown.ts';

/** While a reward runs, what the asker and a master say to each other is for them alone (`isPrivate`). */
const talk = (table: string, from: string, isPrivate: string): Kind['wordsFor'] =>
  readableBy(
    `SELECT ${table}.id FROM ${from} JOIN chart ON chart.id = remark.chartId LEFT JOIN answer ON answer.id = answerId
     WHERE ${table}.id ${NAMED} AND (NOT (${isPrivate}) OR coalesce(offerStopTime, 0) <= unixepoch('subsec') * 1000
       OR ?2 IN (chart.userId, answer.userId, ${table}.userId))`,
  );

/** What stands below a chart is for those who read the chart. Words on a removed answer keep their place. How many answers a page opens is up to the page. */
export const shownWords: Record<string, Kind> = {
  answer: {sql: `SELECT id, userId, content, 'chart ' || chartId AS within FROM answer WHERE id ${NAMED}`},
  // What the service reads has no writer.
  reading: {sql: `SELECT id, NULL AS userId, content, 'chart ' || chartId AS within FROM reading WHERE id ${NAMED}`},
  remark: {
    sql: `SELECT id, userId, content, 'chart ' || chartId AS within FROM remark WHERE id ${NAMED}`,
    wordsFor: talk('remark', 'remark', 'remark.isask = 1 OR evaluation > 0 OR remark.userId = chart.userId'),
  },
  subRemark: {
    sql: `SELECT subRemark.id, subRemark.userId, subRemark.content, 'chart ' || chartId AS within
      FROM subRemark JOIN remark ON remark.id = remarkId WHERE subRemark.id ${NAMED}`,
    wordsFor: talk('subRemark', 'subRemark JOIN remark ON remark.id = remarkId', 'subRemark.isask = 1'),
  },
};
