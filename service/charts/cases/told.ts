import type {Context, UserContext} from '../../ground/action.ts';
import {addressOf} from '../../ground/files/index.ts';
import {NEVER_PUBLIC} from '../paipan/index.ts';

type Row = {id: number; content: string; isVerification: number; verificationTime: number | null};

/** How a matter turned out, as its asker has told it, for pages that everybody may read once the reward is over. */
export const toldOf = ({db, files}: Pick<Context, 'db' | 'files'>, chartId: number) =>
  db
    .all<Row>('SELECT * FROM unifyFb WHERE chartId = ? ORDER BY id', chartId)
    .map(({id, content, isVerification, verificationTime}) => ({
      id,
      content,
      isVerification,
      verificationTime: verificationTime ? {time: verificationTime} : null,
      attachments: files.usedBy(toldName(id)).map(addressOf),
    }));

/** The name under which its pictures are kept. */
export const toldName = (id: number) => `feedback ${id}`;

/** How a chart turned out that its owner kept to themselves goes with them, and with it the pictures, which can be opened by address. */
export function forgetTold({db, files, userId}: Pick<UserContext, 'db' | 'files' | 'userId'>) {
  const own = db.all<{id: number}>(
    `SELECT unifyFb.id FROM chart JOIN unifyFb ON chartId = chart.id WHERE userId = ? AND ${NEVER_PUBLIC}`,
    userId,
  );
  for (const {id} of own) {
    db.run('DELETE FROM unifyFb WHERE id = ?', id);
    files.release(toldName(id));
  }
}
