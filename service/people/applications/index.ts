import {typeData} from '../../../almanac/liuyao/typeData.ts';
import {action, list, refuseField, refuse, text, type UserContext, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {heed, type Kinds, whoIs} from '../../ground/desk/index.ts';
import {type Feature, forgetRows} from '../../ground/feature.ts';
import {HOUR} from '../../ground/limits.ts';
import {notify} from '../../ground/messages/index.ts';
import {checkInApp, OF_THE_LEFT, userOf} from '../../ground/account/index.ts';
import {MOST_TYPES, publishProfile, withdrawProfile} from '../profiles/index.ts';
import {isIdCard} from '../realName/index.ts';

/** The state of an application, by the numbers of the wire. */
const ApplyStatus = {START: 0, ADAPTING: 2, REJECT: 4, PASS: 5} as const;
const OFTEN = {most: 20, span: HOUR};

/** The words of masters for their experience, with the least years that they mean. */
const jobAges: Record<string, number> = {'0-1年': 0, '1-3年': 1, '3-6年': 3, '6年以上': 6};

type Master = {
  realName: string;
  weChat: string;
  local: string;
  jobAge: string;
  introduceSelf: string;
  type1Arr: number[];
  otherType: string;
};

type Researcher = {
  name: string;
  gender: string;
  IDNum: string;
  ylYear: string;
  address: string;
  adeptFiels: string;
  adeptType: string;
};

type Kind = 'master' | 'researcher';
type Application = {userId: number; kind: Kind; data: string; status: number; reason: string; at: number};

const pages: Record<Kind, string> = {master: 'masterBeginApply', researcher: 'researcherPage'};
const titles: Record<Kind, string> = {master: '大师入驻资料', researcher: '研究员申请'};

const tables = [
  `CREATE TABLE application (
    userId INTEGER NOT NULL REFERENCES user,
    kind TEXT NOT NULL,
    data TEXT NOT NULL,
    status INTEGER NOT NULL,
    -- Why it was refused.
    reason TEXT NOT NULL DEFAULT '',
    at INTEGER NOT NULL,
    PRIMARY KEY (userId, kind)
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX openApplications ON application (at) WHERE status = ${ApplyStatus.ADAPTING}`,
  // They hold names and the numbers of identity cards.
  'UPDATE application SET data = sealed(data)',
  `DELETE FROM application WHERE ${OF_THE_LEFT}`,
];

const APPLICATION = 'SELECT userId, kind, opened(data) AS data, status, reason, at FROM application';
const applicationOf = (db: Database, userId: number, kind: Kind) =>
  db.get<Application>(`${APPLICATION} WHERE userId = ? AND kind = ?`, userId, kind);

/** One's own application as it was written, and what has become of it. */
function shown<Data>(db: Database, userId: number, kind: Kind) {
  const found = applicationOf(db, userId, kind);
  return {
    applyData: found && (JSON.parse(found.data) as Data),
    applyStatus: found?.status ?? ApplyStatus.START,
    reason: found?.reason ?? '',
  };
}

/** Keeps it for the desk. A form that has passed may be changed, and is looked at again. */
function submit(context: UserContext, kind: Kind, data: Master | Researcher) {
  const {db, userId} = context;
  if (applicationOf(db, userId, kind)?.status === ApplyStatus.ADAPTING) refuse('正在审核，请等结果出来再修改');
  db.run('DELETE FROM application WHERE userId = ? AND kind = ?', userId, kind);
  db.run(
    'INSERT INTO application (userId, kind, data, status, at) VALUES (?, ?, sealed(?), ?, ?)',
    userId,
    kind,
    JSON.stringify(data),
    ApplyStatus.ADAPTING,
    Date.now(),
  );
  const words = 'introduceSelf' in data ? [data.introduceSelf, data.otherType] : [data.adeptFiels, data.adeptType];
  heed(context, {kind: 'applications', thing: `${userId}-${kind}`, words: words.join('\n'), userId});
  return {};
}

const isKnownType = (type1: number) => type1 > 0 && typeData.some(({value}) => value === type1);

export const masterApplication = {
  getMasterApplyInfo: action({}, (_, {db, userId}) => shown<Master>(db, userId, 'master')),

  masterApply: action(
    {
      realName: text(12),
      weChat: text(50),
      local: text(40),
      jobAge: text(10),
      introduceSelf: text(300),
      type1Arr: list(whole()),
      otherType: text(100),
    },
    (written, context) => {
      const master = {...written, realName: written.realName.trim(), introduceSelf: written.introduceSelf.trim()};
      const {realName, local, jobAge, introduceSelf, type1Arr} = master;
      if (!realName) refuseField('realName', '请填写姓名');
      if (!local) refuseField('local', '请选择所在地区');
      if (!Object.hasOwn(jobAges, jobAge)) refuseField('jobAge', '请选择从业年数');
      if (introduceSelf.length < 10) refuseField('introduceSelf', '简介至少写 10 个字');
      if (!type1Arr.length || !type1Arr.every(isKnownType)) refuseField('type1Arr', '请选择擅长的类别');
      if (type1Arr.length > MOST_TYPES) refuseField('type1Arr', `最多选 ${MOST_TYPES} 类`);
      return submit(context, 'master', master);
    },
    OFTEN,
  ),
};

export const researcher = {
  /** Only ever the caller's own: it has the number of their card. */
  getResearcher: action({}, (_, context) => {
    checkInApp(context);
    return shown<Researcher>(context.db, context.userId, 'researcher');
  }),

  saveResearcher: action(
    {
      name: text(20),
      gender: text(1),
      IDNum: text(18),
      ylYear: text(10),
      address: text(60),
      adeptFiels: text(200),
      adeptType: text(200),
    },
    (written, context) => {
      const {db, userId} = context;
      const {name, gender, IDNum, ylYear, address} = written;
      if (!/^[\u4e00-\u9fa5]{2,20}$/.test(name.trim())) refuseField('name', '请填写 2 到 20 个汉字的姓名');
      if (gender !== '男' && gender !== '女') refuseField('gender', '请选择性别');
      if (!isIdCard(IDNum.trim())) refuseField('IDNum', '身份证号格式不正确');
      if (!Object.hasOwn(jobAges, ylYear)) refuseField('ylYear', '请选择学易年数');
      if (!address.trim()) refuseField('address', '请选择常驻地区');
      if (!userOf(db, userId)!.phoneNum) refuseField('phoneNum', '请先绑定手机号');
      return submit(context, 'researcher', {...written, name: name.trim(), IDNum: IDNum.trim().toUpperCase()});
    },
    OFTEN,
  ),
};

const describe = ({userId, kind, data, status}: Application, {db}: {db: Database}) => {
  const {type1Arr = [], introduceSelf = '', ...rest}: Partial<Master> = JSON.parse(data);
  const types = typeData.filter(({value}) => type1Arr.includes(value)).map(({name}) => name);
  const phone = kind === 'researcher' ? userOf(db, userId)?.phoneNum : '';
  const facts = [...Object.values(rest), ...types, phone].filter(Boolean).join('；');
  const outcome = status === ApplyStatus.PASS ? '（已通过）' : status === ApplyStatus.REJECT ? '（没有通过）' : '';
  return [`${outcome}${whoIs(db, userId)}的${titles[kind]}：${facts}`, ...(introduceSelf && [introduceSelf])];
};

const desk: Kinds = {
  applications: {
    title: '入驻资料和研究员申请',
    waiting: `SELECT *, userId || '-' || kind AS id, at AS since FROM (${APPLICATION})
      WHERE status = ${ApplyStatus.ADAPTING} ORDER BY at`,
    done: `SELECT *, userId || '-' || kind AS id, at AS since FROM (${APPLICATION})
      WHERE status IN (${ApplyStatus.PASS}, ${ApplyStatus.REJECT}) ORDER BY at DESC`,
    answers: {
      pass: {does: '通过', when: ({status}: Application) => status !== ApplyStatus.PASS, undo: 'reject'},
      reject: {
        does: '不通过，主页上由此而来的简介一起撤下',
        adds: '原因，本人会看到',
        when: ({status}: Application) => status !== ApplyStatus.REJECT,
        undo: 'pass',
      },
    },
    describe,
    settle(row: Application, answer, note, context) {
      const {db} = context;
      const {kind} = row;
      const isPassed = answer === 'pass';
      const reason = isPassed ? '' : note || '请把资料写得更完整。';
      db.run(
        'UPDATE application SET status = ?, reason = ? WHERE userId = ? AND kind = ?',
        isPassed ? ApplyStatus.PASS : ApplyStatus.REJECT,
        reason,
        row.userId,
        kind,
      );
      if (isPassed && kind === 'master') {
        const {introduceSelf, jobAge, type1Arr}: Master = JSON.parse(row.data);
        const profile = {profile: introduceSelf, workYear: jobAges[jobAge], types: type1Arr};
        publishProfile(db, row.userId, profile, row.at);
      }
      if (row.status === ApplyStatus.PASS && kind === 'master')
        withdrawProfile(db, row.userId, (JSON.parse(row.data) as Master).introduceSelf);
      notify(context, {
        to: row.userId,
        subject: `${titles[kind]}${isPassed ? '已通过' : '没有通过'}`,
        text: reason || (kind === 'master' ? '您的简介已经显示在主页上。' : '欢迎您成为研究员。'),
        target: {page: pages[kind]},
      });
    },
  },
};

export const applications: Feature = {tables, desk, leave: forgetRows('application')};
