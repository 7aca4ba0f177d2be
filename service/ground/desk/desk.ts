import {refuse} from '../action.ts';
import {minuteOf} from '../beijing.ts';
import type {JobContext} from '../jobs.ts';
import {costOf} from '../ledger/index.ts';
import {publicAddress} from '../publicAddress.ts';
import type {Push} from '../push/push.ts';
import {transact} from '../transact.ts';
import {type Alarm, alarmsOf, forgetAlarm} from './alarms.ts';
import type {Answers, Kinds, Row} from './Kind.ts';
import {printed} from './printable.ts';

const PAGE = 20;

/** What the terminal shows. With a `question` nothing has happened yet: it waits for a yes. */
export type DeskReply = {lines: string[]; question?: string};

type Line = {number: string; text: string; link?: string};

/** Without the year: nothing waits that long. */
const dateOf = (at: number) => minuteOf(at).slice(5);

const signOf = ({isClear, reach}: Alarm) =>
  `${isClear ? '⚠ 可能有危险，请马上联系；联系不上就打 110' : '可能需要帮助，请早点看'}：${printed(reach) || '没有留下电话'}`;

/** A text as the operator has read it has a mark of its own: its author may send another one before the decision. */
const markOf = ({changedAt}: Row) => (changedAt === undefined ? '' : `.${changedAt.toString(36).slice(-4)}`);

/** The operator's desk: what waits for a decision, and what becomes of it. */
export function deskOf(kinds: Kinds, context: JobContext) {
  const {db} = context;
  const names = Object.keys(kinds);
  const kindOf = (name: string) =>
    Object.hasOwn(kinds, name) ? kinds[name] : refuse(`没有“${name}”。可以写：${explained(names)}`);

  /** Names alone say little to somebody who sits here for the first time. */
  const explained = (some: string[]) => some.map(name => `${name} ${kinds[name].title.replace(/（.*/, '')}`).join('；');

  const countOf = (waiting: string) =>
    db.get<{count: number; oldest: number | null}>(`SELECT count(*) AS count, min(since) AS oldest FROM (${waiting})`)!;

  const named = (id: string) => (/^\d{1,15}$/.test(id) ? Number(id) : id);

  /** What waits and tells of danger, with the alarm. Each kind is read once: finding a report takes a look at all of them. */
  function alarmed(name?: string) {
    const alarms = alarmsOf(db).filter(({kind}) => kinds[kind]?.waiting && (!name || kind === name));
    const rows = new Map<string, Row>();
    for (const kind of new Set(alarms.map(alarm => alarm.kind))) {
      const sql = `SELECT * FROM (${kinds[kind].waiting}) WHERE CAST(id AS TEXT) IN (SELECT thing FROM alarm WHERE kind = ?)`;
      for (const row of db.all<Row>(sql, kind)) rows.set(`${kind}-${row.id}`, row);
    }
    return alarms.flatMap(alarm => {
      const row = rows.get(`${alarm.kind}-${alarm.thing}`);
      return row ? {alarm, row} : [];
    });
  }

  const alarmLines = (some: ReturnType<typeof alarmed>) =>
    some.flatMap(({alarm, row}) => [...written(alarm.kind, row), `    ${signOf(alarm)}`]);

  function overview(): DeskReply {
    const urgent = alarmed();
    const waiting = names.flatMap(name => {
      const {title, waiting: sql} = kinds[name];
      const {count, oldest} = sql ? countOf(sql) : {};
      const since = oldest ? `，最早 ${dateOf(oldest)}` : '';
      return count ? `  ${name.padEnd(16)}${title}：${count}${since}` : [];
    });
    const others = names.filter(name => !kinds[name].waiting);
    return {
      lines: [
        ...(urgent.length ? ['请先看这些：', ...alarmLines(urgent.slice(0, PAGE))] : []),
        ...(urgent.length > PAGE ? [`  还有 ${urgent.length - PAGE} 件，处理完上面的就会显示`] : []),
        ...(waiting.length ? ['等待处理，用 npm run desk <名称> 查看：', ...waiting] : ['没有等待处理的事项。']),
        `也可以查看：${explained(others)}`,
      ],
    };
  }

  const lineOf = (name: string, row: Row): Line => ({
    number: `${name}-${row.id}${markOf(row)}`,
    text: [kinds[name].describe(row, context)].flat().map(printed).join('\n    '),
    link: kinds[name].link?.(row, context),
  });

  function written(name: string, row: Row) {
    const {number, text, link} = lineOf(name, row);
    const since = row.since ? `  ${dateOf(row.since)}` : '';
    return [`  ${number}${since}  ${text}`, ...(link ? [`    ${publicAddress()}${link}`] : [])];
  }

  const commands = (answers: Answers | undefined, start: string) =>
    Object.entries(answers ?? {}).map(([answer, meaning]) => `  → npm run desk ${start} ${answer}  ${meaning}`);

  /** The query that the words behind a kind ask for, and what can be done with its rows. */
  function queryOf(name: string, words: string[]) {
    const kind = kindOf(name);
    const [first] = words;
    if (!first && kind.waiting) return {sql: kind.waiting, values: [], answers: kind.answers};
    if (!first || first === 'done')
      return {sql: kind.done ?? refuse('处理过的不再保留'), values: [], answers: kind.changes};
    const sql = kind.find ?? refuse(`没有听懂“${words.join(' ')}”。编号写成 ${name}-17`);
    return {sql, values: [words.join(' ')], answers: kind.changes};
  }

  /** One page of a kind: "withdrawals", "withdrawals done page 2", "people 沈知微". */
  function list(name: string, words: string[]): DeskReply {
    const isPaged = words.at(-2) === 'page' && /^\d{1,6}$/.test(words.at(-1)!);
    const page = isPaged ? Math.max(Number(words.at(-1)), 1) : 1;
    const asked = isPaged ? words.slice(0, -2) : words;
    const {sql, values, answers} = queryOf(name, asked);
    const rows = db.all<Row>(`${sql} LIMIT ? OFFSET ?`, ...values, PAGE + 1, (page - 1) * PAGE);
    const kind = kinds[name];
    const isWaiting = sql === kind.waiting;
    const urgent = isWaiting ? alarmed(name).slice(0, PAGE) : [];
    const shown = rows.slice(0, PAGE);
    const others = shown.filter(({id}) => !urgent.some(({row}) => row.id === id));
    return {
      lines: [
        `${kind.title}${isWaiting ? `：${countOf(sql).count}` : ''}`,
        ...(page === 1 ? alarmLines(urgent) : []),
        ...(shown.length ? others.flatMap(row => written(name, row)) : ['  没有']),
        ...(shown.length ? commands(answers, lineOf(name, shown[0]).number) : []),
        ...commands(kind.makes, name),
        ...(rows.length > PAGE ? [`  更多：npm run desk ${[name, ...asked, 'page', page + 1].join(' ')}`] : []),
        ...(isWaiting && kind.done ? [`  处理过的：npm run desk ${name} done`] : []),
      ],
    };
  }

  const search = (sql: string | undefined, id: Row['id']) =>
    sql ? db.get<Row>(`SELECT * FROM (${sql}) WHERE id = ?`, id) : undefined;

  /** Finds a row by its number, such as `articles-17.k3f9`, and what can be done with it. */
  function find(number: string) {
    const [, name, id, mark = ''] = /^([^-]+)-([^.]+)(\..*)?$/.exec(number) ?? refuse(`没有听懂“${number}”`);
    const kind = kindOf(name);
    const waiting = search(kind.waiting, named(id));
    const found = () => (kind.find ? db.get<Row>(`SELECT * FROM (${kind.find}) WHERE id = ?1`, named(id)) : undefined);
    const row = waiting ?? search(kind.done, named(id)) ?? found() ?? refuse(`没有 ${name}-${id}，或已经处理过了`);
    return {name, kind, row, isRead: mark === markOf(row), answers: (waiting ? kind.answers : kind.changes) ?? {}};
  }

  function look(number: string): DeskReply {
    const {name, kind, row, answers} = find(number);
    const lines = [...written(name, row), ...(kind.details?.(row, context).map(text => `    ${printed(text)}`) ?? [])];
    return {lines: [kind.title, ...lines, ...commands(answers, lineOf(name, row).number)]};
  }

  /** Before it is certain, the operator sees what they are about to decide. */
  function decide(number: string, answer: string, note: string, isCertain: boolean): DeskReply {
    const {name, kind, row, isRead, answers} = find(number);
    if (!Object.hasOwn(answers, answer)) {
      const isLate = Object.hasOwn(kind.answers ?? {}, answer);
      refuse(`${isLate ? '已经处理过了。' : ''}可以回答：${Object.keys(answers).join('、') || '没有'}`);
    }
    if (!isRead) refuse('作者刚刚改过，请再看一遍');
    const isFinal = kind.final?.includes(answer);
    const decideNow = () => settle(name, row, answer, note);
    if (!isCertain) {
      const costs = kind.mayCost?.includes(answer) ? db.rehearse(decideNow) : '';
      const told = [`${answer} ${note}`, answers[answer], costs, isFinal && '这个决定不能撤回。'];
      return {lines: written(name, row), question: told.filter(Boolean).join('\n')};
    }
    const costs = decideNow();
    const canChange = !isFinal && kind.changes && answers === kind.answers && search(kind.done, row.id);
    return {lines: [`已处理。${costs}${canChange ? `要改的话：npm run desk ${name}-${row.id}` : ''}`]};
  }

  /** Answers who gets money back by it, and what that costs the house. */
  function settle(name: string, row: Row, answer: string, note: string) {
    const work = (push: Push) => {
      // First: somebody whose account is deleted takes it along.
      db.insert('decision', {kind: name, thing: String(row.id), userId: row.userId, answer, note, at: Date.now()});
      kinds[name].settle!(row, answer, note, {...context, push});
      forgetAlarm(db, name, String(row.id));
    };
    const {people, coins, cost} = transact(context, push => costOf(db, () => work(push)));
    if (!people) return '';
    return `${people} 人共得到 ${coins / 10} 易币${cost ? `，其中 ${cost / 10} 易币由平台承担` : ''}。`;
  }

  function make(name: string, answer: string, note: string, isCertain: boolean): DeskReply {
    const {title} = kindOf(name);
    if (!isCertain) return {lines: [title], question: `${answer} ${note}`};
    transact(context, push => kinds[name].make!(answer, note, {...context, push}));
    return {lines: [`已完成。用 npm run desk ${name} 查看。`]};
  }

  return {
    /** What the operator has typed behind `npm run desk`. */
    answer([first, second = '', ...rest]: string[], isCertain = false): DeskReply {
      if (!first) return overview();
      const note = rest.join(' ').trim();
      if (first.includes('-')) return second ? decide(first, second, note, isCertain) : look(first);
      if (Object.hasOwn(kindOf(first).makes ?? {}, second)) return make(first, second, note, isCertain);
      return list(first, [second, ...rest].filter(Boolean));
    },
  };
}
