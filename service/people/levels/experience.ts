import type {Database} from '../../ground/database.ts';

type Entry = {remarks: string; experience: number; date: number};

/** An asker's last word on an answer holds. Read from the answers themselves, so that what is taken back counts no more. */
const LOG = `SELECT 5 AS experience, '解读：' || chart.desc AS remarks, answer.at AS date
  FROM answer JOIN chart ON chart.id = chartId WHERE answer.userId = ?1 AND chart.userId <> ?1
  UNION ALL
  SELECT iif(evaluation = 1, 20, -5), iif(evaluation = 1, '反馈准确：', '反馈不准：') || chart.desc, remark.at
  FROM answer JOIN chart ON chart.id = answer.chartId
    JOIN remark ON remark.id = (SELECT max(id) FROM remark
      WHERE answerId = answer.id AND remark.userId = chart.userId AND evaluation IN (1, 2))
  WHERE answer.userId = ?1 AND chart.userId <> ?1`;

export const experienceOf = (db: Database, userId: number) =>
  Math.max(0, db.get<{sum: number}>(`SELECT coalesce(sum(experience), 0) AS sum FROM (${LOG})`, userId)!.sum);

export const experienceLog = (db: Database, userId: number, {limit, start}: {limit: number; start: number}) =>
  db.all<Entry>(`${LOG} ORDER BY date DESC LIMIT ?2 OFFSET ?3`, userId, limit, start);
