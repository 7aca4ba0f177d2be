import {spawn} from 'node:child_process';
import {type JobContext, type Jobs, noteReached, reachedIn} from '../jobs.ts';
import {MINUTE} from '../limits.ts';
import type {Kinds} from './Kind.ts';

/**
 * Says something to the operator: on the service's terminal, and where `DESK_NEWS` says, which is a mail address or a command. The
 * command reads the words from its standard input.
 */
export const tellOperator = ({db, outbox}: Pick<JobContext, 'db' | 'outbox'>, text: string) =>
  db.afterwards(() => {
    outbox.say(text);
    const {DESK_NEWS: where = ''} = process.env;
    if (/^\S+@\S+$/.test(where)) return outbox.send({to: where, text});
    if (!where) return;
    const command = spawn(where, {shell: true, stdio: ['pipe', 'ignore', 'inherit']});
    command.on('error', error => console.error('DESK_NEWS failed:', error));
    // A command that doesn't read them is fine, too.
    command.stdin.on('error', () => {});
    command.stdin.end(`${text}\n`);
  });

/** Tells the operator every few minutes what has come to the desk. */
export const deskNews = (kinds: Kinds): Jobs => ({
  routines: {
    deskNews: {
      every: 5 * MINUTE,
      run(context) {
        const {db} = context;
        const now = Date.now();
        const news = Object.values(kinds).flatMap(({title, waiting}) => {
          if (!waiting) return [];
          const sql = `SELECT count(*) AS count FROM (${waiting}) WHERE since > ?`;
          const {count} = db.get<{count: number}>(sql, reachedIn(db, 'desk'))!;
          return count ? `${title} ${count}` : [];
        });
        noteReached(db, 'desk', now);
        if (news.length) tellOperator(context, `等待处理：${news.join('、')}。用 npm run desk 查看。`);
      },
    },
  },
});
