import type {Teller} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {whoIs} from '../../ground/desk/index.ts';
import {notify} from '../../ground/messages/index.ts';
import {noteHonesty} from '../honesty/index.ts';

type Reporters = readonly {userId: number}[];

/** An upheld report costs the reported person so many honesty points. */
export const UPHELD = -10;

/** `key` names what was reported: several reports of it cost its writer once. */
export const chargeReported = (db: Database, key: string, userId: number, reason: string) =>
  noteHonesty(db, {key, userId, points: UPHELD, reason: `被举报属实：${reason}`});

/** For the desk. */
export function whoReports(db: Database, reporters: Reporters, reportedId: number | null) {
  const others = reporters.length > 1 ? `等 ${reporters.length} 人` : '';
  return `${whoIs(db, reporters[0].userId)}${others}举报${whoIs(db, reportedId)}`;
}

/** Tells those who have reported something what came of it. */
export function answerReporters(
  context: Teller,
  reporters: Reporters,
  {isUpheld, note}: {isUpheld: boolean; note: string},
) {
  const text = isUpheld ? '经核实情况属实，谢谢您。' : note || '经核实没有违反社区规则。';
  for (const to of new Set(reporters.map(({userId}) => userId))) notify(context, {to, subject: '举报已处理', text});
}
