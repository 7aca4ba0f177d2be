import {z} from 'zod';
import {type Action, type Context, Refusal} from './action.ts';
import type {Database} from './database.ts';
import type {Push} from './push/push.ts';
import {type Credentials, sessionOf} from './sessions.ts';

/** One call of the app, however it travelled. */
export type Call = {
  module: string;
  action: string;
  params: Record<string, unknown>;
  credentials: Credentials;
  device: string;
  /** Equal in every attempt of one call, so that a lost reply doesn't make a second order. */
  requestId: string;
  /** The caller wants to be sent to the login page when it needs a login. */
  toLogin: boolean;
};

/** Every action of the service, by the module and action names of the wire. */
export type ActionTable = Record<string, Record<string, Action>>;

/** What all handlers share. */
export type Services = Omit<Context, 'device'>;

export const replyTables = [
  `CREATE TABLE reply (
    requestId TEXT NOT NULL,
    caller TEXT NOT NULL,
    body TEXT NOT NULL,
    at INTEGER NOT NULL,
    PRIMARY KEY (requestId, caller)
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX replyAge ON reply (at)`,
];

/** Attempts of one call follow each other within seconds; an hour is ample. */
const KEEP_REPLIES = 3_600_000;

/** Answers a call with the text of its reply. It never throws: what goes wrong here is our fault and reads as such. */
export async function dispatch(call: Call, services: Services, actions: ActionTable): Promise<string> {
  const due: Parameters<Push>[] = [];
  try {
    const reply = await answer(call, {...services, push: (...item) => void due.push(item)}, actions);
    // Not before: what a refused action pushed has never happened.
    for (const item of due) services.push(...item);
    return reply;
  } catch (error) {
    if (error instanceof Refusal) return JSON.stringify(error.reply);
    if (error instanceof z.ZodError) {
      const names = error.issues.map(issue => issue.path.join('.')).join('，');
      return JSON.stringify({isSucc: -1, succText: `参数错误：${names}`});
    }
    console.error(`${call.module}/${call.action} failed:`, error);
    return JSON.stringify({isSucc: -1, errorCode: 500, errorMessage: '服务器异常，请稍后再试'});
  }
}

async function answer(call: Call, services: Services, actions: ActionTable) {
  const {db} = services;
  const action = find(actions, call.module, call.action);
  if (!action) throw new Refusal('服务器没有这个功能');

  const session = sessionOf(db, call.credentials);
  if (action.access === 'user' && !session) {
    if (call.toLogin) return JSON.stringify({code: 403, data: {redirectPage: 'loginPage'}, succText: '请先登录'});
    throw new Refusal('请先登录', {code: 403});
  }

  const {requestId} = call;
  const caller = session ? `user ${session.userId}` : `device ${call.device}`;
  const earlier = requestId && earlierReply(db, requestId, caller);
  if (earlier) return earlier;

  const params = action.shape.parse(call.params);
  // Web pages don't name the device on which they are shown.
  const device = call.device || (session?.device ?? '');
  const context = {...services, session, userId: session?.userId, device};
  if (action.slow)
    return once(requestId && `${caller} ${requestId}`, async () => succeed(await action.handle(params, context)));
  return db.transaction(() => {
    const before = db.changes;
    const body = succeed(action.handle(params, context));
    // In the same transaction: either both the change and its reply are there, or neither.
    if (requestId && db.changes !== before) keepReply(db, requestId, caller, body);
    return body;
  });
}

const running = new Map<string, Promise<string>>();

/** Slow actions log people in: their replies hold secrets, so they are kept in memory alone. */
function once(id: string, work: () => Promise<string>) {
  if (!id) return work();
  let reply = running.get(id);
  if (!reply) {
    running.set(id, (reply = work()));
    setTimeout(() => running.delete(id), 60_000).unref();
  }
  return reply;
}

function find(actions: ActionTable, module: string, name: string): Action | undefined {
  return Object.hasOwn(actions, module) && Object.hasOwn(actions[module], name) ? actions[module][name] : undefined;
}

function succeed(payload: object) {
  return JSON.stringify({isSucc: 1, ...payload});
}

function earlierReply(db: Database, requestId: string, caller: string) {
  return db.get<{body: string}>('SELECT body FROM reply WHERE requestId = ? AND caller = ?', requestId, caller)?.body;
}

function keepReply(db: Database, requestId: string, caller: string, body: string) {
  const now = Date.now();
  db.run('DELETE FROM reply WHERE at < ?', now - KEEP_REPLIES);
  db.run('INSERT OR IGNORE INTO reply VALUES (?, ?, ?, ?)', requestId, caller, body, now);
}
