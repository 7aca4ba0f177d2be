import {
  birthFortune,
  type Fortune,
  isName,
  isPhoneNumber,
  nameFortune,
  phoneFortune,
  yearFortune,
} from '../../../almanac/fortune/index.ts';
import {refuse} from '../../ground/action.ts';
import {dayOf} from '../../ground/beijing.ts';
import type {Database} from '../../ground/database.ts';
import {DAY} from '../../ground/limits.ts';
import {baziOf, type Birth} from '../../charts/paipan/index.ts';
import type {Goods} from '../orders/index.ts';
import {VipType, vipInUse} from '../../people/vip/index.ts';

type Figure = ReturnType<typeof baziOf>;

type Kind = {
  name: string;
  /** In tenths of a coin. */
  price: number;
  /** Says what is wrong with the year, name or number that it is to be about. */
  fault?(about: string): string | undefined;
  read(figure: Figure, about: string, isMan: boolean): Fortune;
};

const YEARS_AHEAD = 2;
const thisYear = () => Number(dayOf(Date.now()).slice(0, 4));

export const kinds = {
  birthday: {name: '生辰运势', price: 280, read: (figure, _, isMan) => birthFortune(figure, isMan)},
  year: {
    name: '流年运势',
    price: 180,
    fault: about => (Math.abs(Number(about) - thisYear()) <= YEARS_AHEAD ? undefined : '请选择年份'),
    read: (figure, about) => yearFortune(figure, Number(about)),
  },
  name: {
    name: '姓名测算',
    price: 120,
    fault: about => (isName(about) ? undefined : '请填写两到四个汉字的姓名'),
    read: nameFortune,
  },
  phone: {
    name: '手机号运势',
    price: 60,
    fault: about => (isPhoneNumber(about) ? undefined : '请填写 11 位手机号'),
    read: phoneFortune,
  },
} as const satisfies Record<string, Kind>;
export type KindName = keyof typeof kinds;
export const kindNames = Object.keys(kinds) as KindName[];
export const kindOf = (name: KindName): Kind => kinds[name];

export type FortuneRow = {
  id: number;
  userId: number;
  kind: KindName;
  birth: string;
  about: string;
  /** When it was paid for, or taken for nothing. */
  openedAt: number | null;
  readAt: number | null;
  isFree: number;
};

const MAN = 1;

export function readFortune({kind, birth, about}: FortuneRow) {
  const cast = JSON.parse(birth) as Birth;
  const figure = baziOf(cast);
  const {sizhuGan, sizhuZhi} = figure;
  return {
    ...kindOf(kind).read(figure, about, cast.sex === MAN),
    name: kindOf(kind).name,
    pillars: sizhuGan.map((gan, place) => gan + sizhuZhi[place]),
    bornTime: cast.theTime,
  };
}

const MONTH = 30 * DAY;
/** One of each a month, of those that a membership brings. */
const FREE: Record<number, readonly KindName[]> = {[VipType.VIP]: ['name', 'phone'], [VipType.SVIP]: kindNames};

/** The number of fortunes that a member has read for nothing in the last month. */
const freeReadings = (db: Database, userId: number) =>
  db
    .all<{kind: KindName}>(
      'SELECT kind FROM fortune WHERE userId = ? AND isFree = 1 AND openedAt > ?',
      userId,
      Date.now() - MONTH,
    )
    .map(({kind}) => kind);

/** Which free readings a membership brings, and this month no more. */
export function spentOf(db: Database, userId: number): KindName[] {
  const member = vipInUse(db, userId);
  return member ? freeReadings(db, userId).filter(kind => FREE[member.type].includes(kind)) : [];
}

/** How many reports of each kind the user may have for nothing. */
export function surplusOf(db: Database, userId: number): Record<KindName, number> {
  const member = vipInUse(db, userId);
  const used = freeReadings(db, userId);
  const left = (kind: KindName) => (member && FREE[member.type].includes(kind) && !used.includes(kind) ? 1 : 0);
  return Object.fromEntries(kindNames.map(kind => [kind, left(kind)])) as Record<KindName, number>;
}

/** Whether somebody has read one for nothing since then that the membership which they still have doesn't bring. */
export function hasReadFree(db: Database, userId: number, since: number) {
  const member = vipInUse(db, userId);
  return db
    .all<{kind: KindName}>('SELECT kind FROM fortune WHERE userId = ? AND isFree = 1 AND openedAt >= ?', userId, since)
    .some(({kind}) => !member || !FREE[member.type].includes(kind));
}

export function ownFortune(db: Database, id: number, userId: number) {
  const row = db.get<FortuneRow>('SELECT * FROM fortune WHERE id = ? AND userId = ?', id, userId);
  return row ?? refuse('没有找到这份报告');
}

const readAmong = (db: Database, orderIds: readonly number[]) =>
  db.each<{id: number}>(
    'id',
    `SELECT payOrder.id FROM payOrder JOIN fortune ON fortune.id = wanted ->> 'goodsId'
     WHERE payOrder.id IN (SELECT value FROM json_each(?)) AND readAt IS NOT NULL`,
    orderIds,
  );

export const fortuneForSale: Goods = {
  offer({goodsId}, {db, userId}) {
    const {kind, openedAt} = ownFortune(db, goodsId, userId);
    if (openedAt) refuse('这份报告您已经有了');
    return {price: kinds[kind].price, name: kinds[kind].name};
  },
  deliver({wanted: {goodsId}}, {db}) {
    const isNew = db.run('UPDATE fortune SET openedAt = ? WHERE id = ? AND openedAt IS NULL', Date.now(), goodsId);
    if (!isNew) refuse('这份报告您已经有了');
  },
  // Nobody can give back what they have read.
  returnable(orderIds, {db}) {
    const read = readAmong(db, orderIds);
    return id => (read(id).length ? false : undefined);
  },
  returnNote: ({id}, {db}) => (readAmong(db, [id])(id).length ? '（已经打开看过）' : '（还没有打开过）'),
  takeBack: ({wanted: {goodsId}}, {db}) => void db.update('fortune', goodsId, {openedAt: null, readAt: null}),
};
