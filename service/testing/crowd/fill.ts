import {createHash} from 'node:crypto';
import {existsSync, readFileSync, rmSync, writeFileSync} from 'node:fs';
import {join} from 'node:path';
import {Database} from '../../ground/database.ts';
import {boards} from '../../community/forum/boards.ts';
import {readCharts} from '../../charts/cases/index.ts';
import {makeFindable} from '../../ground/search.ts';
import {countAnswers} from '../../people/rankings/figures.ts';
import {prepareTables} from '../../server.ts';
import {any, busyOr, FIRST, some, someone, whole} from './columns.ts';
import {fillTrade} from './fillTrade.ts';

/** A community after three busy years. The figures are those of the whole; smaller ones have a part of each. */
const WHOLE = {users: 200_000, masters: 3000, charts: 500_000, answers: 1_000_000, topics: 100_000, posts: 500_000};
const MESSAGES = 2_000_000;
/** Somebody answers all day long. They have done as much in a small community as in the whole, since lists grow with their owner. */
const BUSY = {answers: 9200, messages: 19_600, charts: 2000, posts: 3000};

const YEARS = 3 * 365 * 86_400_000;
const DAY = 86_400_000;
const WORDS =
  '他还会回来吗这次面试能过吗房子什么时候能卖掉孩子中考顺不顺利生意该不该合作我们还能复合吗今年适合换工作吗手术安全吗钥匙丢在哪里了' +
  '借出去的钱要得回来吗签证批得下来吗老板对我有没有意见这只股票要不要留官司打得赢吗搬到南方住好不好猫跑丢了往哪边找驾照几时考到' +
  '父亲的病怎么样婚期定在春天行不行网店开得起来吗论文盲审过得去吗同事在背后说什么出差路上平安吗买新车还是二手考研去北京还是留下' +
  '快递到哪儿了租客会续约吗项目奖金发多少妹妹相亲成不成失眠什么时候好装修超不超预算竞聘主管有希望吗他是不是喜欢别人合同几号签';
/** The text of an answer: some hundred signs. */
const TALK = Array.from(
  {length: 40},
  (_, n) =>
    `世爻旺相而用神${n % 2 ? '持世' : '发动'}，日辰${n % 3 ? '生扶' : '克制'}，应在${'子丑寅卯辰巳午未申酉戌亥'[n % 12]}日，先别急着做决定。`,
).join('');

/** A folder with the database of such a community. It is filled once, and again when these files have changed. */
export function crowd(part: number) {
  const digest = createHash('sha256');
  for (const file of ['columns.ts', 'fill.ts', 'fillTrade.ts'])
    digest.update(readFileSync(join(import.meta.dirname, file)));
  const edition = digest.digest('hex').slice(0, 8);
  const folder = join(import.meta.dirname, '../../../.build/crowd', `${part}-${edition}`);
  const isFilled = join(folder, 'filled');
  if (existsSync(isFilled)) return folder;
  rmSync(folder, {recursive: true, force: true});
  const db = new Database(join(folder, 'ruvazu.db'));
  prepareTables(db, true);
  db.run('PRAGMA synchronous = OFF');
  db.run('PRAGMA cache_size = -2000000');
  fill(db, part);
  db.emptyLog();
  db.close();
  writeFileSync(isFilled, '');
  return folder;
}

function fill(db: Database, part: number) {
  const size = Object.fromEntries(
    Object.entries(WHOLE).map(([what, n]) => [what, Math.ceil(n * part)]),
  ) as typeof WHOLE;
  const {users, masters, charts, answers, topics, posts} = size;
  const now = Date.now();
  const since = now - YEARS;
  /** Row by row from three years ago until now. */
  const at = (rows: number) => `(${since} + i * ${Math.floor(YEARS / rows)})`;
  const rows = (table: string, n: number, columns: Record<string, string>, where = '') =>
    db.transaction(() =>
      db.run(
        `WITH RECURSIVE row (i) AS (SELECT 0 UNION ALL SELECT i + 1 FROM row WHERE i < ?)
         INSERT OR IGNORE INTO ${table} (${Object.keys(columns)}) SELECT ${Object.values(columns)} FROM row ${where}`,
        n - 1,
      ),
    );

  rows('user', users, {
    id: `${FIRST} + i`,
    userName: `'易友' || (${FIRST} + i)`,
    nickName: `${some(WORDS, 1, 6)} || i`,
    avatar: `'/avatar/' || i || '.png'`,
    gender: '1 + i % 2',
    groupIds: `'[2]'`,
    createdAt: at(users),
  });
  const isMaster = `i < ${masters}`;
  rows('standing', users, {
    userId: `${FIRST} + i`,
    masterLevel: `iif(${isMaster}, 1 + i % 9, NULL)`,
    isNewEnterState: isMaster,
    zyCircleLevel: 'i % 5',
  });
  rows('appointSwitch', masters, {userId: `${FIRST} + i`, isOpen: 'i % 3 = 0'});
  rows('receiveSwitch', masters, {userId: `${FIRST} + i`, isOn: 'i % 4 = 0'});
  rows('session', users, {
    userId: `${FIRST} + i`,
    device: `'phone ' || i`,
    hash: `'h' || i`,
    jsessionId: `'j' || i`,
    autoLoginToken: `'t' || i`,
    openedAt: `${now} - ${whole(2, 100 * DAY)}`,
    usedAt: `${now} - ${whole(3, 100 * DAY)}`,
  });
  rows('attention', users * 2, {
    userId: `${FIRST} + ${whole(4, users)}`,
    followedId: someone(5, masters),
    at: at(users * 2),
  });

  const first = db.get<{id: number}>('SELECT max(id) + 1 AS id FROM chart')!.id;
  const isOpenStill = `i > ${charts - Math.max(100, Math.ceil(300 * part))}`;
  const isPublished = '(i % 5 < 3)';
  const start = at(charts);
  rows('chart', charts, {
    id: `${first} + i`,
    userId: busyOr(`${FIRST} + CAST(pow(${any(6)}, 1.5) * ${users} AS INTEGER)`, charts, BUSY.charts),
    paiPanTypeId: '0',
    castId: `'cast ' || i`,
    qigua: '2',
    input: [0, 1, 2, 3, 4, 5].map(line => whole(10 + line, 4)).join(` || ',' || `),
    theTime: `strftime('%Y-%m-%d %H:%M', ${start} / 1000, 'unixepoch')`,
    desc: some(WORDS, 20, 24),
    myDescribe: `''`,
    type1: `1 + ${whole(22, 18)}`,
    type2: `(1 + ${whole(22, 18)}) * 100 + 1`,
    name: `''`,
    sex: '1 + i % 2',
    age: '30',
    profession: `''`,
    saveTime: start,
    paipantype: `iif(${isPublished}, 0, 1)`,
    releaseMode: `iif(${isPublished}, 4, 0)`,
    priceLevel: `iif(${isPublished}, 1 + i % 3, 0)`,
    offerAmount: `iif(${isPublished}, 30, 0)`,
    offerStartTime: `iif(${isPublished}, ${start}, NULL)`,
    offerStopTime: `iif(${isPublished}, iif(${isOpenStill}, ${now + 3 * DAY}, min(${start} + ${3 * DAY}, ${now - 1000})), NULL)`,
  });
  rows(
    'offer',
    charts,
    {chartId: `${first} + i`, places: '5', leastWords: '50', isSettled: `NOT (${isOpenStill})`, paid: '300'},
    `WHERE ${isPublished}`,
  );
  rows('chartAttention', charts / 2, {
    userId: busyOr(`${FIRST} + ${whole(24, users)}`, charts / 2, 1000),
    chartId: `${first} + ${whole(25, charts / 5)} * 5`,
    at: at(charts / 2),
  });
  db.run(
    `INSERT INTO readFor (chartId, type1, question) SELECT id, type1, type1 || ' ' || type2 || ' ' || desc FROM chart WHERE id >= ?`,
    first,
  );
  for (const n of [0, 1]) {
    rows('reading', charts, {
      chartId: `${first} + i`,
      exprId: `1 + ${whole(26 + n, 400)}`,
      content: some(TALK, 28, 80),
      yingQi: `''`,
      resolve: `''`,
      level: '2',
      label: `'感情'`,
      at: start,
    });
  }

  // A question gets its answers soon; the busiest master takes part in many.
  const asked = `min(${charts - 1}, i * ${charts} / ${answers})`;
  const chart = `${first} + ${asked} / 5 * 5 + i % 3`;
  const answerAt = `${at(answers)} + 3600000`;
  const firstAnswer = db.get<{id: number}>('SELECT max(id) + 1 AS id FROM answer')!.id;
  rows('answer', answers, {
    id: `${firstAnswer} + i`,
    chartId: chart,
    userId: busyOr(someone(30, masters), answers, BUSY.answers),
    content: some(TALK, 31, 400),
    at: answerAt,
  });
  rows('offerPlace', answers, {
    chartId: chart,
    masterId: busyOr(someone(30, masters), answers, BUSY.answers),
    takenAt: answerAt,
    answeredAt: answerAt,
  });
  const firstRemark = db.get<{id: number}>('SELECT max(id) + 1 AS id FROM remark')!.id;
  db.transaction(() => {
    db.run(
      `INSERT INTO remark (chartId, answerId, userId, evaluation, isask, content, at)
       SELECT chartId, answer.id, chart.userId, 1 + answer.id % 3, 0, iif(answer.id % 2, '应验了，谢谢', ''), answer.at + ${DAY}
       FROM answer JOIN chart ON chart.id = chartId WHERE answer.id >= ? AND answer.id % 5 < 3`,
      firstAnswer,
    );
    db.run(
      `INSERT INTO subRemark (remarkId, userId, toUserId, isask, isReply, isThanks, content, at)
       SELECT remark.id, remark.userId, answer.userId, 0, 0, 1, '', remark.at
       FROM remark JOIN answer ON answer.id = answerId WHERE remark.id >= ? AND remark.id % 2`,
      firstRemark,
    );
    db.run(
      `INSERT INTO remark (chartId, readingId, userId, evaluation, content, at, exprId)
       SELECT chartId, reading.id, chart.userId, 1 + reading.id % 3, '说得对', reading.at + ${DAY}, exprId
       FROM reading JOIN chart ON chart.id = chartId WHERE chartId >= ? AND reading.id % 5 = 0`,
      first,
    );
  });

  const firstPost = db.get<{id: number}>('SELECT max(id) + 1 AS id FROM forumPost')!.id;
  const forums = boards.filter(({isClosed}) => !isClosed).flatMap(({gid, forums}) => forums.map(({id}) => [gid, id]));
  const forumOf = (column: 0 | 1) =>
    `CASE i % ${forums.length} ${forums.map((forum, n) => `WHEN ${n} THEN ${forum[column]}`).join(' ')} END`;
  rows('forumPost', topics, {
    id: `${firstPost} + i`,
    topicId: `${firstPost} + i`,
    userId: busyOr(`${FIRST} + ${whole(40, users)}`, topics, BUSY.posts / 10),
    text: some(TALK, 41, 900),
    at: at(topics),
  });
  rows('forumTopic', topics, {
    id: `${firstPost} + i`,
    gid: forumOf(0),
    forumId: forumOf(1),
    subject: some(WORDS, 43, 20),
    at: at(topics),
    isDigesting: 'i % 500 = 7',
    isToping: 'i % 20000 = 7',
  });
  // Some topics are talked about for weeks.
  const topic = `${firstPost} + CAST(pow(${any(45)}, 2) * ${topics} AS INTEGER)`;
  rows('forumPost', posts, {
    id: `${firstPost + topics} + i`,
    topicId: topic,
    userId: busyOr(`${FIRST} + ${whole(46, users)}`, posts, BUSY.posts),
    text: some(TALK, 47, 120),
    at: at(posts),
  });
  rows('forumPost', posts / 2, {
    id: `${firstPost + topics + posts} + i`,
    topicId: `(SELECT topicId FROM forumPost WHERE id = ${firstPost + topics} + i / 3 * 3)`,
    floorId: `${firstPost + topics} + i / 3 * 3`,
    toPostId: `${firstPost + topics} + i / 3 * 3`,
    userId: busyOr(`${FIRST} + ${whole(49, users)}`, posts / 2, BUSY.posts),
    text: some(TALK, 50, 60),
    at: at(posts / 2),
  });
  rows('file', topics, {
    userId: `${FIRST} + ${whole(53, users)}`,
    name: `printf('%032x', i)`,
    business: `'bbs'`,
    ext: `'jpg'`,
    realName: `''`,
    size: '100000',
    md5: `printf('%032x', i)`,
    usedBy: `'post ' || (${firstPost} + i)`,
    at: at(topics),
  });
  rows('forumVote', posts, {postId: topic, userId: `${FIRST} + ${whole(52, users)}`, at: at(posts)});

  const messages = Math.ceil(MESSAGES * part);
  rows('message', messages, {
    toUserId: busyOr(`${FIRST} + CAST(pow(${any(60)}, 2) * ${users} AS INTEGER)`, messages, BUSY.messages),
    fromUserId: `${FIRST} + ${whole(61, users)}`,
    appId: '10',
    kind: '1 + i % 3',
    subKind: '1 + i % 2',
    paipanId: `${first} + ${whole(62, charts)}`,
    subject: some(WORDS, 63, 24),
    text: some(TALK, 65, 60),
    about: `'{"releaseMode":4,"paipantype":0}'`,
    at: at(messages),
    isRead: `i < ${messages * 0.97}`,
  });
  const purse = (salt: number) => busyOr(`${FIRST} + ${whole(salt, users)}`, answers, BUSY.answers);
  db.run(`INSERT INTO account (name, balance) SELECT 'user:' || id, 1000 FROM user WHERE id >= ?`, FIRST);
  rows('transfer', answers, {
    key: `'filled ' || i`,
    fromAccount: `'house'`,
    toAccount: `'user:' || (${purse(70)})`,
    amount: '10',
    fromKind: '0',
    toKind: '15',
    about: `'{"desc":"奖励"}'`,
    at: at(answers),
  });
  rows('signIn', users * 2, {
    userId: `${FIRST} + ${whole(72, users)}`,
    day: `strftime('%Y-%m-%d', ${at(users * 2)} / 1000, 'unixepoch')`,
    streak: '1',
  });
  fillTrade({db, part, users, rows, at});
  workOut(db);
}

/** Does what the service would have worked out meanwhile. */
function workOut(db: Database) {
  const topics = db.all<{id: number; subject: string; text: string}>(
    'SELECT id, subject, text FROM forumTopic JOIN forumPost USING (id) WHERE id NOT IN (SELECT id FROM searchEntry WHERE kind = ?)',
    'topic',
  );
  db.transaction(() => {
    for (const {id, subject, text} of topics) makeFindable(db, 'topic', id, `${subject} ${text}`);
  });
  while (db.transaction(() => readCharts(db)));
  db.transaction(() => countAnswers(db));
}
