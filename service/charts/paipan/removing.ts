import {isWithheld, putBack, type Removal, type Reportable, withhold} from '../../ground/desk/index.ts';
import {refuse} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {notify, quote} from '../../ground/messages/index.ts';
import type {Chart} from './CastChart.ts';
import {EARLIER} from './pictureFields.ts';
import {PaipanType, removedQuestion as nameOf, saysWhatWasRemoved} from './chart.ts';

const chartOf = (db: Database, id: number) => db.get<Chart>('SELECT * FROM chart WHERE id = ?', id)!;

/** What shows pictures in it: how the matter turned out, and the question that it is a copy of. */
export const picturesWithin = (db: Database, id: number) =>
  db
    .all<{name: string}>(
      `${EARLIER} SELECT 'chart ' || id AS name FROM earlier
       UNION ALL SELECT 'feedback ' || unifyFb.id FROM unifyFb WHERE chartId = ?`,
      id,
      id,
    )
    .map(({name}) => name);

/** A question becomes its owner's alone again. The masters who have answered it still get their reward. */
export const questionRemoval: Removal & Reportable = {
  within: picturesWithin,

  remove(context, id, reason) {
    const {db} = context;
    if (isWithheld(db, nameOf(id))) return false;
    const {userId} = chartOf(db, id);
    withhold(
      db,
      nameOf(id),
      userId,
      [{table: 'chart', where: ['id', id], instead: {paipantype: PaipanType.PLAIN, shareKey: null}}],
      picturesWithin(db, id),
    );
    notify(context, {to: userId, subject: '您的占问不再公开', text: `“${quote(nameOf(id))}”：${reason}`, paipanId: id});
    return true;
  },
  restore(context, id) {
    const {db} = context;
    if (!putBack(db, nameOf(id))) return;
    const {userId: to} = chartOf(db, id);
    notify(context, {to, subject: '您的占问恢复公开', text: quote(nameOf(id)), paipanId: id});
  },
};

/** The questions among these charts that were removed: their words are for their owner alone. */
export function removedAmong(db: Database, ids: readonly number[]) {
  const removed = db.each<{name: string}>(
    'name',
    'SELECT name FROM withheld WHERE name IN (SELECT value FROM json_each(?))',
    ids.map(nameOf),
  );
  return (id: number) => removed(nameOf(id)).length > 0;
}

export function checkNotRemoved(db: Database, id: number) {
  if (saysWhatWasRemoved(db, id)) refuse('这个占问违反行为规范，不能公开');
}
