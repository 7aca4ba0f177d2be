import {randomBytes} from 'node:crypto';
import {chmodSync, writeFileSync} from 'node:fs';
import type {FastifyInstance} from 'fastify';
import {DAY} from './limits.ts';
import {Refusal, refuse} from './action.ts';
import type {Database} from './database.ts';
import type {JobContext} from './jobs.ts';
import {transact} from './transact.ts';

/** Something that waits for a decision: an application, a withdrawal, a report. */
export type Pending = {
  id: number | string;
  text: string;
  since?: number;
  /** A path at which the operator sees all of it. */
  link?: string;
};

/** People's texts can hold signs that move the cursor or turn the direction, and a terminal would show another text than theirs. */
export const printable = (text: string) => text.replace(/[\p{Cc}\p{Cf}\p{Zl}\p{Zp}]+/gu, ' ');

/** Names a text as the operator has read it: its author may send another one before the decision. */
export const readAs = (id: number, changedAt: number) => `${id}.${changedAt.toString(36).slice(-4)}`;

/** Refuses a decision on a text that was changed since it was read. */
export function checkRead(given: string, id: number, changedAt: number) {
  if (given !== readAs(id, changedAt)) refuse('作者刚刚改过，请再看一遍');
}

const passUntil = (db: Database, address: string, until: number) =>
  `${until}.${db.get<{signature: string}>('SELECT keyedDigest(?) AS signature', `${address} ${until}`)!.signature}`;

/** The address at which the operator can see for a day what waits for them. Nobody else can make one. */
export const addressToAudit = (db: Database, address: string) =>
  // The same one all day, so that the desk doesn't list another each time.
  `${address}/${passUntil(db, address, (Math.floor(Date.now() / DAY) + 2) * DAY)}`;

/** Whether somebody has come by such an address. */
export function mayAudit(db: Database, address: string, pass: string) {
  const until = Number.parseInt(pass, 10);
  return until > Date.now() && pass === passUntil(db, address, until);
}

/** Decisions by the name under which the desk lists them, such as `withdrawals`. */
export type Decisions = Record<
  string,
  {
    title: string;
    /** The possible decisions, with the words that explain them. */
    answers: Record<string, string>;
    waiting(context: JobContext): Pending[];
    /** One transaction. `note` is what the operator wrote behind the answer. */
    settle(id: string, answer: string, note: string, context: JobContext): void;
  }
>;

/**
 * The operator's desk. `npm run desk` asks it on the same computer, and shows that it may by a key in the data folder: people who
 * can read that folder run the service.
 */
export function openDesk(server: FastifyInstance, context: JobContext, decisions: Decisions, keyFile?: string) {
  if (!keyFile) return;
  const key = randomBytes(32).toString('base64url');
  writeFileSync(keyFile, key, {mode: 0o600});
  chmodSync(keyFile, 0o600);

  server.post<{Body: {kind?: string; id?: string; answer?: string; note?: string}}>('/desk', async (request, reply) => {
    if (request.headers.authorization !== `Bearer ${key}`)
      return reply.code(403).send({isSucc: -1, succText: '没有权限'});
    const {kind = '', id = '', answer = '', note = ''} = request.body ?? {};
    try {
      if (!kind) return {kinds: overview()};
      const {answers, settle} = (Object.hasOwn(decisions, kind) && decisions[kind]) || refuse(`没有“${kind}”`);
      if (!Object.hasOwn(answers, answer)) refuse(`可以回答：${Object.keys(answers).join('、')}`);
      transact(context, push => settle(id, answer, note, {...context, push}));
      return {kinds: overview()};
    } catch (error) {
      if (error instanceof Refusal) return error.reply;
      throw error;
    }
  });

  const overview = () =>
    Object.entries(decisions).map(([name, {title, answers, waiting}]) => ({
      name,
      title,
      answers,
      waiting: waiting(context),
    }));
}
