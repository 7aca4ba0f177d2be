import {refuse} from '../action.ts';
import {minuteOf} from '../beijing.ts';
import type {JobContext} from '../jobs.ts';
import {costOf} from '../ledger/index.ts';
import {publicAddress} from '../publicAddress.ts';
import type {Push} from '../push/push.ts';
import {transact} from '../transact.ts';
import {type Alarm, alarmOn, alarmsOf, settleAlarm} from './alarms.ts';
import type {Answer, Kinds, Row} from './Kind.ts';
import {printed} from './printable.ts';

const PAGE = 20;

/** What stands behind an answer: as the operator has typed it, and as it is carried out. */
type Note = {written: string; meant: string};

/** What the terminal shows. With a `question` nothing has happened yet: it waits for a yes. `undo` is an example of what takes it back. */
export type DeskReply = {lines: string[]; question?: string; undo?: string};

/** Without the year: nothing waits that long. */
const dateOf = (at: number) => minuteOf(at).slice(5);

const signOf = ({isClear, reach}: Alarm) =>
  `${isClear ? '⚠ 可能有危险，请马上联系；联系不上就打 110' : '可能需要帮助，请早点看'}：${printed(reach) || '没有留下电话'}`;

/** A text as the operator has read it has a mark of its own: its author may send another one before the decision. */
const markOf = ({changedAt}: Row) => (changedAt === undefined ? '' : `.${changedAt.toString(36).slice(-4)}`);

/** A terminal would read some signs of a text as its own. */
const forShell = (text: string) =>
  /^[\p{L}\p{N} .:，。：、-]*$/u.test(text) ? text : `'${text.replaceAll("'", `'\\''`)}'`;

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

  /** What waits and tells of danger. Each kind is read once: finding a report takes a look at all of them. */
  function alarmed(name?: string) {
    const alarms = alarmsOf(db).filter(({kind}) => kinds[kind]?.waiting && (!name || kind === name));
    const rows = new Map<string, Row>();
    for (const kind of new Set(alarms.map(alarm => alarm.kind))) {
      const sql = `SELECT * FROM (${kinds[kind].waiting}) WHERE CAST(id AS TEXT) IN (SELECT thing FROM alarm WHERE kind = ?)`;
      for (const row of db.all<Row>(sql, kind)) rows.set(`${kind}-${row.id}`, row);
    }
    return alarms.flatMap(({kind, thing}) => {
      const row = rows.get(`${kind}-${thing}`);
      return row ? {kind, row} : [];
    });
  }

  const alarmLines = (some: ReturnType<typeof alarmed>) => some.flatMap(({kind, row}) => written(kind, row));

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

  const numberOf = (name: string, row: Row) => `${name}-${row.id}${markOf(row)}`;

  function written(name: string, row: Row) {
    const text = [kinds[name].describe(row, context)].flat().map(printed).join('\n    ');
    const link = kinds[name].link?.(row, context);
    const since = row.since ? `  ${dateOf(row.since)}` : '';
    const alarm = alarmOn(db, name, String(row.id));
    return [
      `  ${numberOf(name, row)}${since}  ${text}`,
      ...(link ? [`    ${publicAddress()}${link}`] : []),
      ...(alarm ? [`    ${signOf(alarm)}`] : []),
    ];
  }

  const command = (start: string, answer: string, {note = ''}: Partial<Answer> = {}) =>
    `npm run desk ${start} ${answer} ${note}`.trim();

  const hint = (start: string, word: string, answer: Pick<Answer, 'does' | 'note' | 'adds'>) =>
    `  → ${command(start, word, answer)} —— ${answer.does}${answer.adds ? `；后面可以写${answer.adds}` : ''}`;

  const stands = (name: string, row: Row, {when}: Answer) =>
    when ? when(row, context) : row.isWaiting === true || !kinds[name].waiting;
  const isOffered = (name: string, row: Row, answer: Answer) => stands(name, row, answer) === true;

  /** What can be done with some of these, each with the first of them for which it can. */
  const commands = (name: string, rows: Row[]) =>
    Object.entries(kinds[name].answers).flatMap(([word, answer]) => {
      const row = rows.find(each => isOffered(name, each, answer));
      return row ? hint(numberOf(name, row), word, answer) : [];
    });

  const howToAsk = (name: string) =>
    [`编号写成 ${name}-17`, ...Object.keys(kinds[name].makes ?? {}).map(word => `或者写 ${name} ${word}`)].join('，');

  /** The query that the words behind a kind ask for. */
  function queryOf(name: string, words: string[]) {
    const {waiting, done, find: sql} = kindOf(name);
    const [first] = words;
    if (!first && waiting) return {sql: waiting, values: []};
    if (!first || first === 'done') return {sql: done ?? refuse('处理过的不再保留'), values: []};
    return {sql: sql ?? refuse(`没有听懂“${words.join(' ')}”。${howToAsk(name)}`), values: [words.join(' ')]};
  }

  /** One page of a kind: "withdrawals", "withdrawals done page 2", "people 沈知微". */
  function list(name: string, words: string[]): DeskReply {
    const isPaged = words.at(-2) === 'page' && /^\d{1,6}$/.test(words.at(-1)!);
    const page = isPaged ? Math.max(Number(words.at(-1)), 1) : 1;
    const asked = isPaged ? words.slice(0, -2) : words;
    const {sql, values} = queryOf(name, asked);
    const rows = db.all<Row>(`${sql} LIMIT ? OFFSET ?`, ...values, PAGE + 1, (page - 1) * PAGE);
    const kind = kinds[name];
    const isWaiting = sql === kind.waiting;
    const urgent = isWaiting ? alarmed(name).slice(0, PAGE) : [];
    const shown = rows.slice(0, PAGE).map(row => ({...row, isWaiting}));
    const others = shown.filter(({id}) => !urgent.some(({row}) => row.id === id));
    return {
      lines: [
        `${kind.title}${isWaiting ? `：${countOf(sql).count}` : ''}`,
        ...(page === 1 ? alarmLines(urgent) : []),
        ...(shown.length ? others.flatMap(row => written(name, row)) : ['  没有']),
        ...commands(name, shown),
        ...Object.entries(kind.makes ?? {}).map(([word, made]) => hint(name, word, made)),
        ...(rows.length > PAGE ? [`  更多：npm run desk ${[name, ...asked, 'page', page + 1].join(' ')}`] : []),
        ...(isWaiting && kind.done ? [`  处理过的：npm run desk ${name} done`] : []),
      ],
    };
  }

  const search = (sql: string | undefined, id: Row['id']) =>
    sql ? db.get<Row>(`SELECT * FROM (${sql}) WHERE id = ?`, id) : undefined;

  /** Finds a row by its number, such as `articles-17.k3f9`. */
  function find(number: string) {
    const [, name, id, mark = ''] = /^([^-]+)-([^.]+)(\..*)?$/.exec(number) ?? refuse(`没有听懂“${number}”`);
    const kind = kindOf(name);
    const waiting = search(kind.waiting, named(id));
    const found = () => (kind.find ? db.get<Row>(`SELECT * FROM (${kind.find}) WHERE id = ?1`, named(id)) : undefined);
    const known = waiting ?? search(kind.done, named(id)) ?? found() ?? refuse(`没有 ${name}-${id}，或已经处理过了`);
    const row = {...known, isWaiting: waiting !== undefined};
    return {name, kind, row, isRead: mark === markOf(row)};
  }

  function look(number: string): DeskReply {
    const {name, kind, row} = find(number);
    const details = kind.details?.(row, context) ?? [];
    const lines = [...written(name, row), ...details.map(text => `    ${printed(text)}`)];
    return {lines: [kind.title, ...lines, ...commands(name, [row])]};
  }

  /** Before it is certain, the operator sees what they are about to decide, and what comes of it. */
  function decide(number: string, word: string, note: Note, isCertain: boolean): DeskReply {
    const {name, kind, row, isRead} = find(number);
    const answer = Object.hasOwn(kind.answers, word) ? kind.answers[word] : undefined;
    const standing = answer && stands(name, row, answer);
    if (!answer || standing !== true) {
      const offered = Object.keys(kind.answers).filter(each => isOffered(name, row, kind.answers[each]));
      const isLate = answer && kind.waiting && !row.isWaiting;
      const reason = standing || (isLate ? '已经处理过了' : answer ? `现在不能 ${word}` : `没有“${word}”`);
      refuse(`${reason}。${offered.length ? `可以回答：${offered.join('、')}` : ''}`);
    }
    // Its author may have changed it since the operator read it, or they haven't read it at all.
    if (!isRead) refuse(`请先看一遍现在的内容：npm run desk ${name}-${row.id}`);
    checkNote(numberOf(name, row), word, answer, note);
    const work = () => settle(name, row, word, note.meant);
    if (isCertain) {
      const {costs, undo} = work();
      return {lines: [`已处理。${costs}`, ...(undo ? [`要撤回的话：${undo.command}`] : [])], undo: undo?.example};
    }
    const {costs, undo, never} = db.rehearse(work);
    const after = undo ? `以后可以撤回：${undo.command}` : `不能撤回：${never}。`;
    return {
      lines: written(name, row),
      question: [`${word} ${note.written}`.trim(), answer.does, costs, after].filter(Boolean).join('\n'),
    };
  }

  function checkNote(start: string, word: string, answer: Partial<Answer>, {written: note}: Note) {
    if (answer.note && !note) refuse(`后面还要写内容，例如：${command(start, word, answer)}`);
  }

  /** Answers who gets money back by it, what that costs the house, and how it is taken back. */
  function settle(name: string, row: Row, answer: string, note: string) {
    const work = (push: Push) => {
      // First: somebody whose account is deleted takes it along.
      db.insert('decision', {kind: name, thing: String(row.id), userId: row.userId, answer, note, at: Date.now()});
      kinds[name].settle(row, answer, note, {...context, push});
      settleAlarm(db, name, String(row.id), search(kinds[name].waiting, row.id) !== undefined);
    };
    return transact(context, push => {
      const {winners, won, losers, lost, cost} = costOf(db, () => work(push));
      const ofHouse = cost ? `，其中 ${cost / 10} 易币由平台承担` : '';
      const costs = [
        winners ? `${winners} 人共得到 ${won / 10} 易币${ofHouse}。` : '',
        losers ? `从 ${losers} 人扣除 ${lost / 10} 易币。` : '',
      ].join('');
      return {costs, ...wayBack(name, row, answer)};
    });
  }

  /** Without the example that tests need: what would stand behind the command isn't the operator's. */
  function wayBack(
    name: string,
    row: Row,
    answer: string,
  ): {undo?: Record<'command' | 'example', string>; never?: string} {
    const {undo} = kinds[name].answers[answer];
    const way = typeof undo === 'function' ? undo(row, context) : undo;
    if (typeof way !== 'string') return way;
    const [, number = numberOf(name, row), word, note = ''] = /^(?:(\S+-\S+) )?(\S+) ?([^]*)$/.exec(way)!;
    const example = command(number, word, note ? {note} : kinds[number.split('-')[0]].answers[word]);
    return {undo: {command: command(number, word, {note: forShell(note)}), example}};
  }

  function make(name: string, word: string, note: Note, isCertain: boolean): DeskReply {
    const {title, makes} = kindOf(name);
    checkNote(name, word, makes![word], note);
    const work = () => transact(context, push => kinds[name].make!(word, note.meant, {...context, push}));
    if (isCertain) work();
    else db.rehearse(work);
    return isCertain
      ? {lines: [`已完成。用 npm run desk ${name} 查看。`]}
      : {lines: [title], question: `${word} ${note.written}\n${makes![word].does}\n以后可以撤下。`};
  }

  return {
    /** What the operator has typed behind `npm run desk`. `meant` has pictures in place of their paths. */
    answer([first, second = '', ...rest]: string[], isCertain = false, meant = rest.join(' ')): DeskReply {
      if (!first) return overview();
      const note = {written: rest.join(' ').trim(), meant: meant.trim()};
      if (first.includes('-')) return second ? decide(first, second, note, isCertain) : look(first);
      if (Object.hasOwn(kindOf(first).makes ?? {}, second)) return make(first, second, note, isCertain);
      return list(first, [second, ...rest].filter(Boolean));
    },
  };
}
