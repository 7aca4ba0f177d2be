/*
 * Picks a finished question to show as an example: out of the cases that readCharts has worked
 * out, it takes the one with the highest chart id whose asker judged an answer accurate. The
 * answerer's face is then put beside it.
 */
import type {Database} from '../../ground/database.ts';
import {stands} from '../../ground/desk/index.ts';
import {faceOf} from '../../ground/account/index.ts';
import {ACCURATE} from './readCharts.ts';

type Proven = {paipanId: number; desc: string; masterId: number; content: string; outcome: string};

/** The latest question of a category with an answer that came true, and what its asker said of it then. */
export function provenAnswer(db: Database, type1: number, except: number) {
  // A case counts only once opensAt has passed, since answers are for the asker alone until then.
  // The remark has to come from the chart's own asker.
  const proven = db.get<Proven>(
    `SELECT caseChart.chartId AS paipanId, desc, answer.userId AS masterId, answer.content, remark.content AS outcome
     FROM caseChart JOIN chart ON chart.id = caseChart.chartId JOIN answer ON answer.chartId = chart.id
       JOIN remark ON remark.userId = chart.userId AND remark.chartId = chart.id AND answerId = answer.id
     WHERE caseChart.type1 = ? AND answer.isRemoved = 0 AND opensAt <= ? AND caseChart.chartId <> ? AND evaluation = ${ACCURATE} AND ${stands('remark.content')}
     ORDER BY caseChart.chartId DESC LIMIT 1`,
    type1,
    Date.now(),
    except,
  );
  if (!proven) return undefined;
  // The id leaves the result as masterId and comes back as user.id.
  const {masterId: id, ...rest} = proven;
  const {nickName: name, avatar: headPhotoSource, emblem} = faceOf(db, id);
  return {...rest, user: {id, name, headPhotoSource, emblem}};
}
