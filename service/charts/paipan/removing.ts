import {isWithheld, putBack, type Removal, type Reportable, withhold} from '../../ground/desk/index.ts';
import {refuse} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {notify, quote} from '../../ground/messages/index.ts';
import type {Chart} from './CastChart.ts';
import {EARLIER} from './pictureFields.ts';
import {IS_PUBLIC, saysWhatWasRemoved} from './chart.ts';

const nameOf = (id: number) => `chart ${id}`;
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

/** The same without what others see in the question that it is a copy of. */
const shownHereAlone = (db: Database, id: number) => {
  const open = db.all<{name: string}>(
    `${EARLIER} SELECT 'chart ' || id AS name FROM earlier JOIN chart USING (id) WHERE id <> ?
    AND paipanState = 0 AND ${IS_PUBLIC}`,
    id,
    id,
  );
  return picturesWithin(db, id).filter(name => !open.some(each => each.name === name));
};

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
      [{table: 'chart', where: ['id', id], instead: {isRemoved: 1, shareKey: null}}],
      shownHereAlone(db, id),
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

export function checkNotRemoved(db: Database, id: number) {
  if (saysWhatWasRemoved(db, id)) refuse('这个占问违反行为规范，不能公开');
}
