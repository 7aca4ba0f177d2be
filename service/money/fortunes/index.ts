import {z} from 'zod';
import {maskedNumber} from '../../../almanac/fortune/index.ts';
import {action, refuse, text, whole, reading} from '../../ground/action.ts';
import {type Feature, forgetRows} from '../../ground/feature.ts';
import {HOUR} from '../../ground/limits.ts';
import {pageOf, pageStart} from '../../ground/paging.ts';
import {birthShape, FOUR_PILLARS, readBirth} from '../../charts/paipan/index.ts';
import {type FortuneRow, kindNames, kindOf, kinds, ownFortune, readFortune, spentOf, surplusOf} from './fortunes.ts';
import {fortuneTables} from './tables.ts';
import {fortuneAddress} from './webAddresses.ts';

export {fortuneForSale, hasReadFree} from './fortunes.ts';

export const fortunes: Feature = {
  tables: fortuneTables,
  leave: forgetRows('fortune'),
  // Its web pages are pages of the app: a form, or the report of this number.
  routes: site =>
    site.open.get<{Params: {page: string; '*': string}}>('/paiPanWeb/:page/*', async ({params}, reply) =>
      reply.redirect(fortuneAddress(params.page, Number(/(\d+)\.html$/.exec(params['*'])?.[1] ?? 0))),
    ),
};

const OFTEN = {most: 60, span: HOUR};

/** Reports on a birth, a year, a name and a phone number: parts of `vipAction`. */
export const fortuneReports = {
  getReportSurplus: action({}, (_, {db, userId}) => ({
    ...surplusOf(db, userId),
    spent: spentOf(db, userId),
    prices: Object.fromEntries(kindNames.map(kind => [kind, kinds[kind].price])) as Record<
      (typeof kindNames)[number],
      number
    >,
  })),

  /** Takes down what a report is to be about. A member may read it at once; everybody else pays for it first. */
  askReport: action(
    {...birthShape, kind: z.enum(kindNames), about: text(20)},
    ({kind, about: given, ...birth}, {db, userId}) => {
      const about = kind === 'birthday' ? '' : given.trim();
      const fault = kindOf(kind).fault?.(about);
      if (fault) refuse(fault);
      const {sex, theTime, input} = readBirth(birth, FOUR_PILLARS);
      const asked = {userId, kind, about, birth: JSON.stringify({sex, theTime, input})};
      // A user who asks the same again has it already, or was about to pay for it.
      const same = db.get<FortuneRow>(
        'SELECT * FROM fortune WHERE userId = ? AND kind = ? AND about = ? AND birth = ?',
        ...Object.values(asked),
      );
      const id = same?.id ?? db.insert('fortune', asked);
      if (same?.openedAt) return {id, isOpen: true};
      const isFree = surplusOf(db, userId)[kind] > 0;
      if (isFree) db.update('fortune', id, {openedAt: Date.now(), isFree: 1});
      return {id, isOpen: isFree};
    },
    OFTEN,
  ),

  readReport: action({id: whole()}, ({id}, {db, userId}) => {
    const row = ownFortune(db, id, userId);
    if (!row.openedAt) refuse('请先购买这份报告');
    if (!row.readAt) db.update('fortune', id, {readAt: Date.now()});
    return readFortune(row);
  }),

  /** What the caller has had made, the newest first. */
  myReport: reading(
    action(pageStart(), (asked, {db, userId}) => {
      const page = pageOf(asked);
      const rows = db.all<FortuneRow>(
        `SELECT * FROM fortune WHERE userId = ? AND openedAt IS NOT NULL ORDER BY openedAt DESC, id DESC ${page.sql}`,
        userId,
        ...page.values,
      );
      return {
        data: rows.map(({id, kind, about, birth, openedAt}) => ({
          id,
          desc: kind === 'year' ? `${about} ${kinds[kind].name}` : kinds[kind].name,
          input: kind === 'name' ? about : kind === 'phone' ? maskedNumber(about) : String(JSON.parse(birth).theTime),
          at: openedAt!,
        })),
      };
    }),
  ),
};
