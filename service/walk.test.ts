import {afterEach, expect, test, vi} from 'vitest';
import {actions} from './actions.ts';
import {wrong} from './coins.fixture.ts';
import {features} from './features.ts';
import {hasLeft} from './ground/account/index.ts';
import {isWithheld, type Kinds} from './ground/desk/index.ts';
import {purseOf} from './ground/ledger/index.ts';
import {DAY, HOUR, MINUTE} from './ground/limits.ts';
import {Refusal} from './ground/refusal.ts';
import {tablesOf} from './testing/fillTables.ts';
import {testService} from './testing/service.ts';
import {FILMS, MEMBERS, roads} from './walk.fixture.ts';

/*
 * A few people ask, answer, write, film, buy, report and leave at random, while the operator decides and takes back, and days pass. A
 * failure names its seed and the last steps, and `SEED=7 STEPS=10000 npx vitest run service/walk.test.ts` does the same again.
 */
const SEED = Number(process.env.SEED ?? 1);
const STEPS = Number(process.env.STEPS ?? 250);

/** The day of the week matters, too. */
const START = Date.UTC(2040, 0, 2);

const testing = await testService();
const {service, db, as, desk} = testing;
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

let state = SEED;
/** A whole number below `most`, the same in each run. */
function any(most: number) {
  state = (Math.imul(state, 1_664_525) + 1_013_904_223) >>> 0;
  return Math.floor((state / 2 ** 32) * most);
}
const oneOf = <Thing>(things: readonly Thing[]) => things[any(things.length)];

const {people, join, acts, newest, said, paid} = roads(testing, {any, oneOf});
/** Who has left, and the last movement of coins until then. */
const gone = new Map<number, number>();

const kinds: Kinds = Object.assign({}, ...Object.values(features).map(feature => feature.desk));
/** The operator's own notices, adverts and wares concern nobody here. */
const DECIDED = Object.keys(kinds).filter(kind => !/adverts|apps|campaigns|goods|notices|products/.test(kind));

/** The next decision that the desk offers, mostly on what waits or has been reported. */
function offered(): string {
  const kind = any(4) ? oneOf(DECIDED) : 'accusations';
  const list = [kind, oneOf(['', '', 'done', `${oneOf(people)}`])].join(' ');
  const commands = [...(refused(() => desk(list)) ?? '').matchAll(/→ npm run desk (\S+-\S+ .+?) ——/g)];
  const [, command] = oneOf(commands) ?? [];
  // It seldom comes to this.
  return command && (!/people-\d+ (delete|stop)/.test(command) || !any(4)) ? command : offered();
}

/** Whatever the desk doesn't want to do it refuses with a reason: anything else that is thrown is a fault. */
function refused<T>(work: () => T) {
  try {
    return work();
  } catch (error) {
    if (!(error instanceof Refusal) || !error.message) throw error;
    return undefined;
  }
}

function decide(command: string) {
  const [, kind, id, answer] = /^(\w+)-\D*(\d+)\S* (\w+)/.exec(command)!;
  if (/^(clear|hide|remove|uphold)$/.test(answer)) refused(() => db.rehearse(() => takeBack(command)));
  const read = answer === 'pass' ? unreadIn(kind, Number(id)) : [];
  refused(() => {
    desk(command);
    for (const word of read) said.get(word)!.isUnread = false;
  });
}

/** The words that the operator has before them. */
const unreadIn = (kind: string, id: number) =>
  wordsIn(
    kind === 'articles'
      ? db.all('SELECT content FROM article WHERE topicId = ?', id)
      : db.all('SELECT subject FROM course WHERE id = ?', id),
  );
const wordsIn = (reply: unknown) => new Set(JSON.stringify(reply).match(/z\d+z/g));

/**
 * These tell that something has happened, or has to be counted anew. Money that came back stays with whoever got it, and the offer of
 * it has ended.
 */
const TRACES =
  /^(account|accusation|alarm|chartToRead|closedFile|decision|file|figures|held|honesty|job|message|offer|offerPlace|owed|payOrder|placeLeft|readFor|refund|searchEntry|toCount|transfer|withheld)$/;
const TIMES = {reason: '', at: 0, offerStopTime: 0};

function everything() {
  const tables = [...tablesOf(db).keys()].filter(table => !TRACES.test(table));
  return tables.flatMap(table => db.all<object>(`SELECT * FROM ${table}`).map(row => ({table, ...row, ...TIMES})));
}

const countGone = () => db.get<{n: number}>('SELECT count(*) AS n FROM withheld')!.n;

function takeBack(command: string) {
  const [before, goneBefore] = [everything(), countGone()];
  const [, back] = /要撤回的话：npm run desk (.+)/.exec(desk(command)) ?? [];
  if (!back) return;
  desk(back);
  // It gives back what was gone before as well.
  if (countGone() < goneBefore) return;
  expect(everything(), `${command}, then ${back}`).toEqual(before);
}

const QUESTIONS = /^(get|list|select|to|all|find|load|is)(?![a-z])/;
const questions = Object.entries(actions).flatMap(([module, table]) =>
  Object.keys(table).flatMap(name => (QUESTIONS.test(name) ? [`${module}/${name}`] : [])),
);
/** These show what others have written. */
const PAGES = [
  'news/selectNewsList',
  'publicPaiPan/getReplyData',
  'easyTopicAction/getTopicWithNext',
  'easyPostAction/getPosts',
  'course/getCourses',
  'course/getCourse',
];

/** Whether somebody may read what another has written. */
function mayRead(word: string, who: number) {
  const {name, writer, isUnread, isForMembers} = said.get(word)!;
  const [kind, id] = name.split(' ');
  if (writer === who) return true;
  if (isUnread) return false;
  // What they have bought is still called what it was.
  if (kind === 'course' && db.get('SELECT 1 FROM courseSale WHERE userId = ? AND courseId = ?', who, Number(id)))
    return true;
  const isMember = db.get('SELECT 1 FROM boardMember WHERE userId = ? AND gid = ? AND state = 2', who, MEMBERS.bbsGid);
  return !isWithheld(db, name) && (!isForMembers || isMember !== undefined);
}

async function readAround(who: number) {
  const {chart, answer, post, course} = newest();
  const named = (names: string, value: unknown) => Object.fromEntries(names.split(' ').map(name => [name, value]));
  const about = {
    ...named('pid paiPanId paipanId chartId id busId', chart.id),
    ...named('replyId paiPanReplyId paipanReplyId feedbackId', answer.id),
    ...named('userId toUserId masterId', oneOf(people)),
    ...named('bbsGid gid circleId', oneOf([106, 108, MEMBERS.bbsGid])),
    ...named('postId floor_post_id', post.id),
    topicId: post.topicId,
    auditType: any(4),
    limit: 20,
  };
  for (const path of [oneOf(questions), oneOf(questions), oneOf(questions), PAGES[0], oneOf(PAGES)]) {
    const isFilm = /^(course|videoAlbum)/.test(path);
    const reply = await as(who, path, isFilm ? {...about, topicId: course.id, id: course.id, forumId: FILMS} : about);
    const leaks = [...wordsIn(reply)].filter(word => said.has(word) && !mayRead(word, who));
    expect(
      leaks.map(word => said.get(word)),
      `${path} tells ${who || 'a guest'}`,
    ).toEqual([]);
  }
}

/** Unless their money came back, or what they have read for a month was removed. */
async function readPaid() {
  const {who, key, path, about, word} = oneOf(paid) ?? {};
  const isKept =
    db.get('SELECT 1 FROM transfer WHERE key = ? AND at > ?', key, Date.now() - 30 * DAY) &&
    !db.get('SELECT 1 FROM transfer WHERE key IN (?, ?)', `${key} back`, key?.replace('order', 'refund'));
  if (who && isKept && people.includes(who)) expect(JSON.stringify(await as(who, path, about)), key).toContain(word);
}

/** Whoever is told that something has to be done first can do it. */
async function isFree(who: number) {
  for (const {text, pageData} of (await as(who, 'user/getTies')).ties ?? []) {
    const pid = pageData?.paipan?.id;
    if (pid) expect(await as(who, 'publicPaiPan/toPan', {pid}), text).toMatchObject({isSucc: 1});
  }
  const {begunExam: examId} = await as(who, 'userLevel/getLevelsByType');
  if (examId > 10)
    expect(await as(who, 'applyForEnterAppAction/getLevelExamData', {examId})).toMatchObject({
      // Masters whom the desk sends to the paper on conduct find that first.
      whyNot: expect.stringMatching(/^$|礼仪考核/),
    });
}

/** Of those who have left: back to life, or paid back what nobody can have any more. */
const revived = () =>
  [...gone].filter(
    ([id, last]) =>
      !hasLeft(db, id) ||
      db.get("SELECT 1 FROM transfer WHERE id > ? AND toAccount = ? AND key GLOB 'back *'", last, purseOf(id)),
  );
const faults = () => Object.entries(wrong).flatMap(([fault, sql]) => (db.get(sql) ? [fault] : []));

/** The heart of the community, with most that can go wrong. */
const MOSTLY = ['ask', 'answer', 'reportQuestion', 'report'];

async function step(done: string[]) {
  while (people.length < 8) join();
  vi.setSystemTime(Date.now() + (any(60) ? any(30) * MINUTE : oneOf([13 * HOUR, 4 * DAY])));
  await service.jobs.run();
  const [who, other] = [oneOf(people), oneOf(people)];
  if (any(4)) {
    const act = oneOf([...Object.keys(acts), ...MOSTLY]);
    done.push(`${act} ${who} ${other}`);
    await acts[act](who, other);
  } else {
    const command = offered();
    done.push(command);
    decide(command);
  }
  for (const id of people.filter(id => hasLeft(db, id))) {
    people.splice(people.indexOf(id), 1);
    gone.set(id, db.get<{last: number}>('SELECT max(id) AS last FROM transfer')!.last);
  }
  await readAround(any(6) && people.includes(who) ? who : 0);
  await readPaid();
  await Promise.all(people.map(isFree));
  expect([revived(), faults()]).toEqual([[], []]);
}

test(
  'whatever people do, and whatever is decided, removed and taken back, nobody loses what is theirs or reads what isn’t',
  async () => {
    vi.useFakeTimers({toFake: ['Date'], now: START});
    const errors = vi.spyOn(console, 'error').mockImplementation(() => {});
    const done: string[] = [];
    for (let number = 0; number < STEPS; number++)
      try {
        await step(done);
        expect(errors.mock.calls).toEqual([]);
      } catch (cause) {
        throw new Error(`seed ${SEED}, step ${number}: ${done.slice(-12).join(', ')}`, {cause});
      }
  },
  60_000 + STEPS * 1000,
);
