import {z} from 'zod';
import {solvePuzzle} from './account/puzzle.ts';
import {type Action, type Context, Refusal, refuse} from './action.ts';
import {elsewhere, isElsewhere} from './elsewhere.ts';
import type {Call} from './form.ts';
import {Limits, ownerOf} from './limits.ts';
import {KeptReply} from './replies.ts';
import {sessionOf} from './sessions.ts';
import {laterPush, transact} from './transact.ts';

/** Every action of the service, by the module and action names of the wire. */
export type ActionTable = Record<string, Record<string, Action>>;

/**
 * Actions with such names ask for something, and those that cast a chart without keeping it only reckon. An act may find nothing left
 * to do, and write nothing: the phone must never take that for an answer, or it would say later that it has been done.
 */
const QUESTIONS = /^(get|load|list|select|search|find|query|count|all|is)(?![a-z])|^qi[gG]ua$/;

/** What all handlers share. */
export type Services = Omit<Context, 'device' | 'network' | 'language'>;

export function openDispatch(services: Services, actions: ActionTable) {
  const {db} = services;
  const limits = new Limits();
  /** Slow answers that are being worked on: an attempt that overtakes the first one waits for its reply. */
  const running = new Map<string, Promise<string>>();

  /** Answers a call with the text of its reply. A failure here is our fault and reads as such; only a reader throws `Elsewhere`. */
  return async (call: Call) => {
    try {
      return await answer(call);
    } catch (error) {
      if (db.isReader && isElsewhere(error)) throw error;
      if (error instanceof Refusal) return JSON.stringify(error.reply);
      if (error instanceof z.ZodError) {
        const names = error.issues.map(issue => issue.path.join('.')).join('，');
        return JSON.stringify({isSucc: -1, succText: `参数错误：${names}`});
      }
      console.error(`${call.module}/${call.action} failed:`, error);
      return JSON.stringify({isSucc: -1, errorCode: 500, errorMessage: '服务器异常，请稍后再试'});
    }
  };

  function answer(call: Call) {
    const action =
      find(actions, call.module, call.action) ?? (db.isReader ? elsewhere() : refuse('服务器没有这个功能'));
    // Work that waits may have begun something by the time at which it writes, and calls are counted in one place.
    if (db.isReader && (action.slow || action.rules.most)) elsewhere();
    const {requestId} = call;
    const attempt = requestId && `${call.device} ${requestId}`;
    // Whoever sets a thing to what it was a minute ago means it: their press is no repeated attempt at the one before.
    const kept = requestId && !action.rules.isRepeatable ? new KeptReply(db, requestId, call.device) : undefined;
    // Before the session is looked up: the first attempt may have ended it.
    const earlier = running.get(attempt) ?? kept?.read();
    if (earlier) return earlier;

    const session =
      sessionOf(db, call.credentials) ?? (action.rules.opensPurse ? sessionOf(db, call.credentials, true) : undefined);
    if (action.access === 'user' && !session) {
      if (call.toLogin) return JSON.stringify({code: 403, data: {redirectPage: 'loginPage'}, succText: '请先登录'});
      refuse('请先登录', {code: 403});
    }

    const {rules, slow} = action;
    const network = ownerOf(call.address);
    const caller = session ? `user ${session.userId}` : network;
    // What somebody changes counts, and not that they have read.
    const countsChanges = !rules.most && !rules.isReading;
    const isOneTooMany = (rules.most || (slow && !session)) && limits.count(rules, caller, !session);
    if (!isOneTooMany && countsChanges) limits.check(rules, caller);
    // Web pages don't name the device on which they are shown.
    const device = call.device || (session?.device ?? '');
    // Those that know the puzzle ask for it by themselves.
    if (isOneTooMany && !('locationX' in action.shape.shape)) solvePuzzle(db, device, call.params.locationX);
    const params = action.shape.parse(call.params);
    const {language} = call;
    const context = {...services, session, userId: session?.userId, device, network, language};
    if (!slow) {
      return handle(action, params, context, QUESTIONS.test(call.action), body => {
        if (countsChanges) limits.count(rules, caller);
        kept?.write(body);
      });
    }
    const reply = handleSlowly(action, params, context, kept);
    if (attempt) {
      const forget = () => void running.delete(attempt);
      running.set(attempt, reply);
      reply.then(forget, forget);
    }
    return reply;
  }

  /** In one transaction: either both the change and its reply are there, or neither. */
  function handle(
    action: Action,
    params: object,
    context: object,
    isQuestion: boolean,
    onChange: (body: string) => void,
  ) {
    return transact(services, push => {
      const {changes, writes} = db;
      const reply = action.handle(params, {...context, push});
      const {isReading, isSecret} = action.rules;
      const isLasting = isReading || (isQuestion && !isSecret && db.writes === writes);
      // The app knows by the last line what it may keep. No parser minds it.
      const body = `${succeed(reply)}${isLasting ? '\n' : ''}`;
      if (db.changes !== changes) onChange(body);
      return body;
    });
  }

  async function handleSlowly(action: Action, params: object, context: object, kept: KeptReply | undefined) {
    const {push, send} = laterPush(services.push);
    let reply: string;
    try {
      reply = succeed(await action.handle(params, {...context, push}));
      send();
    } catch (error) {
      // Kept too: what it has counted must not count twice.
      if (!(error instanceof Refusal)) throw error;
      reply = JSON.stringify(error.reply);
    }
    kept?.write(reply);
    return reply;
  }
}

function find(actions: ActionTable, module: string, name: string): Action | undefined {
  return Object.hasOwn(actions, module) && Object.hasOwn(actions[module], name) ? actions[module][name] : undefined;
}

const succeed = (payload: object) => JSON.stringify({isSucc: 1, ...payload});
