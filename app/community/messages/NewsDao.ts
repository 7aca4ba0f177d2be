/*
 * Stores conversations, system summaries and system messages in two tables on the phone and reads
 * them back page by page. Conversations and summaries share `NEWS`, told apart by whether
 * `awakeningType` equals `systemType1`; the messages behind the summaries stand in `SYSTEM_NEWS`.
 * Writes queue on the shared promise `writing`, and the selects wait for its tail, so a read sees
 * what was queued before it. Nested objects are kept as JSON text and parsed again on the way out.
 */
import {CacheDB} from '../../ground/network/cache/CacheDB.ts';
import {NEWS, SYSTEM_NEWS} from '../../ground/network/cache/definitions.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {Config} from './Config.ts';
import type {News, SystemNews} from './records.ts';

export const PAGE = 20;

/**
 * Evaluated when a condition is built: queued work uses whoever is logged in at its turn, not at
 * the call. Without a login the id is -1.
 */
const mine = () => ({toUserId: currentLogin.userId() ?? -1});
const system = () => ({awakeningType: Config.newsConfig.systemType1});
const talks = () => ({awakeningType: {$ne: Config.newsConfig.systemType1}});

/** The condition of a list of kinds; nothing where it wants them all. */
function ofKinds(list: readonly number[]) {
  // An empty list or a 0 lifts the restriction, so a delete with such kinds covers them all.
  if (!list.length || list.includes(0)) return {};
  // Negative numbers exclude: [-3, -5] gives `$nin: [3, 5]`, while [3, 5] gives `$in: [3, 5]`. In
  // a mixed list the positive ones are ignored.
  const excluded = list.filter(kind => kind < 0);
  return {awakeningType2: excluded.length ? {$nin: excluded.map(kind => -kind)} : {$in: list}};
}

/** Writes follow each other: two quick pushes must not leave two rows of one conversation. */
let writing: Promise<unknown> = Promise.resolve();
/**
 * The caller gets `done` with its failure, but the chain keeps the caught promise, so one failed
 * write doesn't stop the next. Work must not await another `inTurn` method or a select here: that
 * would wait for its own end.
 */
function inTurn<T>(work: () => Promise<T>) {
  const done = writing.then(work);
  writing = done.catch(() => {});
  return done;
}

async function table<D extends typeof NEWS | typeof SYSTEM_NEWS>(definition: D) {
  await CacheDB.init();
  return CacheDB.collection(definition);
}

/**
 * A row as the table holds it: fields that are objects become text, the others keep their type.
 */
type Stored<Row> = {[Field in keyof Row]: Row[Field] extends object ? string : Row[Field]};
const toRow = ({extendJson, ...news}: News) => ({...news, extendJson: JSON.stringify(extendJson)});
/**
 * Missing or empty text is read as an empty object.
 */
const toNews = ({extendJson, ...row}: Stored<News>): News => ({...row, extendJson: JSON.parse(extendJson || '{}')});

type Changed = NonNullable<Reply<'news', 'selectNewsList'>['changed']>;

/** The phone's copy of the logged user's messages. Nothing here ever sees another user's rows. */
export const NewsDao = {
  /** Puts conversations in the place of those that they continue. */
  insertNewsList: (list: readonly News[]) =>
    inTurn(async () => {
      const news = await table(NEWS);
      // The four fields together with the user identify a conversation. Old rows go before the new
      // ones are inserted, so the list itself must name a conversation only once.
      for (const {fromUserId, busId, awakeningType, appId} of list)
        await news.delete({...mine(), fromUserId, busId, awakeningType, appId});
      await news.insertMany(list.map(toRow));
    }),

  /** The row that a conversation has, also beyond those that are loaded. */
  async selectTalk({fromUserId, busId, awakeningType, appId}: News) {
    await writing;
    const [row] = await (await table(NEWS))
      .find({...mine(), fromUserId, busId, awakeningType, appId})
      .limit(1)
      .toArray();
    return row && toNews(row as unknown as Stored<News>);
  },

  // `offset` counts conversations, newest first, without the summaries that share the table.
  async selectNewsList(offset: number, count = PAGE) {
    await writing;
    const rows = (await table(NEWS))
      .find({$and: [mine(), talks()]})
      .sort({pmId: 'DESC'})
      .skip(offset)
      .limit(count);
    return ((await rows.toArray()) as unknown as Stored<News>[]).map(toNews);
  },

  async selectStartPmId() {
    await writing;
    const [newest] = await (await table(NEWS)).find(mine()).sort({pmId: 'DESC'}).limit(1).toArray();
    // Summaries count here too, as the condition names only the user. An empty table gives 0 as
    // the starting point for the service.
    return Number(newest?.pmId ?? 0);
  },

  // The id is passed in, since the user to forget need not be the one logged in.
  forgetUser: (toUserId: number) =>
    inTurn(async () => {
      await (await table(NEWS)).delete({toUserId});
      await (await table(SYSTEM_NEWS)).delete({toUserId});
    }),

  deleteNewsList: (pmIds: readonly number[]) =>
    inTurn(async () => {
      if (pmIds.length) await (await table(NEWS)).delete({$and: [mine(), {pmId: {$in: pmIds}}]});
    }),

  readNews: (pmIds?: readonly number[]) =>
    inTurn(async () => {
      // No argument means all conversations but no summaries; an empty array means nothing at all.
      const which = pmIds ? {pmId: {$in: pmIds}} : talks();
      if (!pmIds || pmIds.length) await (await table(NEWS)).update({$and: [mine(), which]}, {$set: {unReadSum: 0}});
    }),

  /** Takes over what the user has read or deleted on another phone, and what messages say now. */
  change: ({talks, system: kinds, systemMessages, words}: Changed) =>
    inTurn(async () => {
      const [news, messages] = [await table(NEWS), await table(SYSTEM_NEWS)];
      // Brings both lists to one shape: `row` finds the entry, the rest says what became of it.
      // `appId` is not part of the condition. The parameter `talks` hides the function of that
      // name.
      const known = [
        ...talks.map(({fromUserId, busId, awakeningType, ...now}) => ({
          ...now,
          row: {fromUserId, busId, awakeningType},
        })),
        ...kinds.map(({awakeningType2, ...now}) => ({...now, row: {...system(), awakeningType2}})),
      ];
      for (const {row, pmId, unReadSum} of known) {
        // Without a `pmId` nothing is left of the conversation or summary, so its row goes.
        if (pmId) await news.update({...mine(), ...row}, {$set: {unReadSum}});
        else await news.delete({...mine(), ...row});
      }
      // The order of [1, 0] matches the names: message 7 with `isDeleted` 1 lands in `gone`,
      // message 8 with 0 in `read`.
      const [gone, read] = [1, 0].map(isDeleted => ({
        pmId: {$in: systemMessages.filter(message => message.isDeleted === isDeleted).map(({pmId}) => pmId)},
      }));
      if (gone.pmId.$in.length) await messages.delete({$and: [mine(), gone]});
      if (read.pmId.$in.length) await messages.update({$and: [mine(), read]}, {$set: {type: 0}});
      // The id may belong to either table, and each names its subject and text differently.
      for (const {pmId, subject, text} of words) {
        await news.update({...mine(), pmId}, {$set: {subject, content: text}});
        await messages.update({...mine(), pmId}, {$set: {privmsgsSubject: subject, privmsgsText: text}});
      }
    }),

  /** There is one summary for each kind of system messages. */
  insertSystemPm: (summary: News | undefined, kinds: readonly number[]) =>
    inTurn(async () => {
      const news = await table(NEWS);
      // Without a summary this only removes the old one.
      await news.delete({$and: [mine(), system(), ofKinds(kinds)]});
      if (summary) await news.insertOne(toRow(summary));
    }),

  async selectSystemPm(kinds: readonly number[]) {
    await writing;
    const [row] = await (await table(NEWS))
      .find({$and: [mine(), system(), ofKinds(kinds)]})
      .limit(1)
      .toArray();
    return row && toNews(row as unknown as Stored<News>);
  },

  /** A message that comes twice, pushed and asked for, stays read when it was. */
  insertSystemNewsList: (list: readonly SystemNews[]) =>
    inTurn(async () => {
      const messages = await table(SYSTEM_NEWS);
      // Looked up before the insert and in the same turn: if message 12 is stored with type 0 and
      // arrives again with type 1, it is written with 0.
      const read = await messages.find({$and: [mine(), {type: 0, pmId: {$in: list.map(({pmId}) => pmId)}}]}).toArray();
      const wasRead = new Set(read.map(({pmId}) => pmId));
      const rows = list.map(({fromUserObject, toUserObject, ...message}) => ({
        ...message,
        fromUserObject: JSON.stringify(fromUserObject),
        toUserObject: JSON.stringify(toUserObject),
        type: wasRead.has(message.pmId) ? 0 : message.type,
      }));
      await messages.insertMany(rows);
    }),

  async selectSystemNewsList(kinds: readonly number[], offset: number, count = PAGE) {
    await writing;
    const rows = await (await table(SYSTEM_NEWS))
      .find({$and: [mine(), system(), ofKinds(kinds)]})
      .sort({pmId: 'DESC'})
      .skip(offset)
      .limit(count)
      .toArray();
    return (rows as unknown as Stored<SystemNews>[]).map(
      ({fromUserObject, toUserObject, ...row}) =>
        ({...row, fromUserObject: JSON.parse(fromUserObject), toUserObject: JSON.parse(toUserObject)}) as SystemNews,
    );
  },

  async selectStartSystemPmId() {
    await writing;
    const newest = (await table(SYSTEM_NEWS))
      .find({$and: [mine(), system()]})
      .sort({pmId: 'DESC'})
      .limit(1);
    // Counted apart from `selectStartPmId`, because system messages are asked for in a request of
    // their own.
    return Number((await newest.toArray())[0]?.pmId ?? 0);
  },

  updateSystemType: (kinds: readonly number[]) =>
    inTurn(async () =>
      (await table(SYSTEM_NEWS)).update({$and: [mine(), system(), ofKinds(kinds)]}, {$set: {type: 0}}),
    ),

  // Removes the messages only; their summary is a row of `NEWS` and goes through `deleteNewsList`.
  deleteSystemNewsList: (kinds: readonly number[]) =>
    inTurn(async () => (await table(SYSTEM_NEWS)).delete({$and: [mine(), system(), ofKinds(kinds)]})),
};
