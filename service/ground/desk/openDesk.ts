import {randomBytes} from 'node:crypto';
import {chmodSync, writeFileSync} from 'node:fs';
import type {FastifyInstance, FastifyRequest} from 'fastify';
import {Refusal, refuse} from '../action.ts';
import type {Database} from '../database.ts';
import type {JobContext} from '../jobs.ts';
import {deskOf, type DeskReply} from './desk.ts';
import type {Kinds} from './Kind.ts';
import {withOwnPictures} from './pictures.ts';

const keys = new WeakMap<Database, string>();

/** Whether a browser has been given the desk's key as its password, under any name. */
export function holdsDeskKey(db: Database, {headers}: FastifyRequest) {
  const [kind, given = ''] = (headers.authorization ?? '').split(' ');
  const [, password] = /^[^:]*:(.*)$/.exec(Buffer.from(given, 'base64').toString()) ?? [];
  return kind === 'Basic' && password !== undefined && password.trim() === keys.get(db);
}

/** Without figures: a notice is looked at all the time, and could never be taken down. */
const wordsOf = ({lines, question}: DeskReply) => [...lines, question].join('\n').replace(/[\d.]+/g, '');

/**
 * `npm run desk` asks here, on the same computer, and shows that it may by a key in the data folder: people who can read that folder
 * run the service.
 */
export function openDesk(server: FastifyInstance, context: JobContext, kinds: Kinds, keyFile?: string) {
  if (!keyFile) return;
  const key = randomBytes(32).toString('base64url');
  writeFileSync(keyFile, key, {mode: 0o600});
  chmodSync(keyFile, 0o600);
  keys.set(context.db, key);
  const desk = deskOf(kinds, context);

  async function answer(words: string[], isCertain: boolean) {
    const {note, forget} = await withOwnPictures(words.slice(2).join(' '), context.files);
    try {
      return desk.answer(words, isCertain, note);
    } finally {
      forget();
    }
  }

  /** Somebody else may have decided, or written more, while the operator was thinking. */
  async function checkSeen(words: string[], seen: DeskReply) {
    if (wordsOf(await answer(words, false)) !== wordsOf(seen)) refuse('这件事刚刚有变化，没有执行。请再看一遍');
  }

  server.post<{Body: {words?: string[]; isCertain?: boolean; seen?: DeskReply}}>('/desk', async (request, reply) => {
    if (request.headers.authorization !== `Bearer ${key}`)
      return reply.code(403).send({isSucc: -1, succText: '没有权限'});
    const {words = [], isCertain = false, seen} = request.body ?? {};
    try {
      if (seen) await checkSeen(words, seen);
      return await answer(words, isCertain);
    } catch (error) {
      if (error instanceof Refusal) return error.reply;
      throw error;
    }
  });
}
