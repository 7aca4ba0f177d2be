import {typeData, typeNames} from '../../../almanac/liuyao/typeData.ts';
import {action, list, refuse, text, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {type Kinds, whoIs} from '../../ground/desk/index.ts';
import {HOUR} from '../../ground/limits.ts';
import {notify} from '../../ground/messages/index.ts';
import {chooseAnew} from './hidingFaces.ts';

const ExamineStatus = {EXAMINING: 1, REJECT: 2, EXAMINED: 3} as const;
/** More of them say nothing. */
export const MOST_TYPES = 6;
const MOST_YEARS = 99;

type Profile = {
  profile: string;
  former: string;
  proposed: string;
  examineStatus: number;
  since: number | null;
  writtenAt: number;
};

const rowOf = (db: Database, userId: number) => db.get<Profile>('SELECT * FROM masterProfile WHERE userId = ?', userId);

const isMaster = (db: Database, userId: number) =>
  db.get('SELECT 1 FROM standing WHERE userId = ? AND masterLevel IS NOT NULL', userId) !== undefined;

/** A master's words about themselves. They see their own new text at once, others the last one that has passed. */
export function profileOf(db: Database, userId: number, isOwn: boolean) {
  const row = rowOf(db, userId);
  const isNew = isOwn && row?.proposed;
  const shown = isNew ? row.proposed : row?.profile;
  return {
    userProfile: shown
      ? {profile: shown, examineStatus: isNew ? row!.examineStatus : ExamineStatus.EXAMINED}
      : undefined,
    workYear: row?.since ? new Date().getFullYear() - row.since : undefined,
    userGoodType: db
      .all<{type1: number}>('SELECT type1 FROM goodType WHERE userId = ? ORDER BY type1', userId)
      .map(({type1}) => ({id: type1, name: typeNames(type1, 0).type1Name})),
  };
}

/**
 * Publishes a text that the desk has looked at already, such as an application of that time. A text that the master has written
 * since then is theirs to keep, be it published or still on the desk.
 */
export function publishProfile(
  db: Database,
  userId: number,
  {profile, workYear, types}: {profile: string; workYear: number; types: readonly number[]},
  at: number,
) {
  const {writtenAt, sinceAt, typesAt} = db.get<{writtenAt: number; sinceAt: number; typesAt: number}>(
    'SELECT writtenAt, sinceAt, typesAt FROM masterProfile WHERE userId = ?',
    userId,
  ) ?? {writtenAt: 0, sinceAt: 0, typesAt: 0};
  const since = workYear ? new Date().getFullYear() - workYear : null;
  change(db, userId, {...(writtenAt <= at && passed(db, userId, profile)), ...(sinceAt <= at && {since})});
  if (typesAt <= at) setGoodTypes(db, userId, types);
}

/** The text that it replaces may still be wanted. */
function passed(db: Database, userId: number, profile: string) {
  const present = rowOf(db, userId);
  const former = present?.profile === profile ? present.former : (present?.profile ?? '');
  return {profile, former, proposed: '', examineStatus: ExamineStatus.EXAMINED};
}

type Columns = Partial<Profile & {sinceAt: number; typesAt: number}>;

/** Changes some of it and leaves the rest. */
function change(db: Database, userId: number, columns: Columns) {
  if (columns.profile !== undefined) chooseAnew(db, userId, 'profile');
  db.run('INSERT OR IGNORE INTO masterProfile (userId) VALUES (?)', userId);
  for (const [column, value] of Object.entries(columns))
    db.run(`UPDATE masterProfile SET ${column} = ? WHERE userId = ?`, value, userId);
}

function setGoodTypes(db: Database, userId: number, types: readonly number[]) {
  db.run('DELETE FROM goodType WHERE userId = ?', userId);
  for (const type1 of new Set(types)) db.insert('goodType', {userId, type1});
}

export const masterProfile = {
  saveProfile: action(
    {profile: text(500), workYear: whole(0)},
    ({profile, workYear}, {db, userId}) => {
      if (!isMaster(db, userId)) refuse('通过大师认证后，就能写大师简介');
      const proposed = profile.trim();
      if (proposed.length < 10) refuse('简介至少写 10 个字');
      if (workYear < 0 || workYear > MOST_YEARS) refuse('从业年数不对');
      const since = workYear ? new Date().getFullYear() - workYear : null;
      const present = rowOf(db, userId);
      const isSame = present?.profile === proposed;
      change(db, userId, {
        proposed: isSame ? '' : proposed,
        examineStatus: isSame ? ExamineStatus.EXAMINED : ExamineStatus.EXAMINING,
        writtenAt: Date.now(),
        ...(since !== (present?.since ?? null) && {since, sinceAt: Date.now()}),
      });
      return profileOf(db, userId, true);
    },
    {most: 20, span: HOUR},
  ),

  saveGoodTypes: action(
    {types: list(whole())},
    ({types}, {db, userId}) => {
      if (!isMaster(db, userId)) refuse('通过大师认证后，就能选擅长的类别');
      const known = new Set(typeData.map(({value}) => value).filter(value => value > 0));
      if (types.length > MOST_TYPES || !types.every(value => known.has(value))) refuse(`最多选 ${MOST_TYPES} 类`);
      setGoodTypes(db, userId, types);
      change(db, userId, {typesAt: Date.now()});
      return profileOf(db, userId, true);
    },
    {isRepeatable: true},
  ),
};

/** The only part of a master's profile that is no text, so nobody has to check it. */
export const updateWorkYear = action({workYear: whole()}, ({workYear}, {db, userId}) => {
  if (!isMaster(db, userId)) refuse('通过大师认证后，就能填从业年数');
  if (!(workYear >= 1 && workYear <= MOST_YEARS)) refuse('从业年数不对');
  change(db, userId, {since: new Date().getFullYear() - workYear, sinceAt: Date.now()});
  return {};
});

/** Takes this text from the master's page, if it is still there, and shows the one before it. They can correct it. */
export function withdrawProfile(db: Database, userId: number, text: string) {
  const {profile, former} = rowOf(db, userId) ?? {};
  if (profile === text)
    change(db, userId, {profile: former, former: '', proposed: text, examineStatus: ExamineStatus.REJECT});
}

type Proposal = {userId: number; proposed: string};

export const profileDesk: Kinds = {
  profiles: {
    title: '大师简介',
    waiting: `SELECT userId AS id, userId, proposed, writtenAt AS since, writtenAt AS changedAt FROM masterProfile
      WHERE examineStatus = ${ExamineStatus.EXAMINING} AND proposed <> '' ORDER BY writtenAt`,
    done: `SELECT userId AS id, userId, profile AS proposed, writtenAt AS changedAt FROM masterProfile
      WHERE profile <> '' ORDER BY writtenAt DESC`,
    answers: {
      pass: {does: '通过', undo: 'reject'},
      reject: {
        does: '不通过；已经发布的就撤下，主页恢复之前的简介',
        adds: '原因，本人会看到',
        when: () => true,
        undo: {never: '本人可以原样再提交'},
      },
    },
    describe: ({userId, proposed}: Proposal, {db}) => `${whoIs(db, userId)}：${proposed}`,
    settle({userId, proposed}: Proposal, answer, note, context) {
      const {db} = context;
      if (answer === 'pass') change(db, userId, passed(db, userId, proposed));
      else {
        change(db, userId, {examineStatus: ExamineStatus.REJECT});
        withdrawProfile(db, userId, proposed);
      }
      notify(context, {
        to: userId,
        subject: answer === 'pass' ? '大师简介已通过' : '大师简介没有通过',
        text: answer === 'pass' ? '大家现在能在您的主页看到它。' : note || '请修改后再提交。',
        target: {page: 'UserDataPage', data: {userId}},
      });
    },
  },
};
