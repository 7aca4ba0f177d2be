import {createCipheriv, createDecipheriv, createSecretKey, hash} from 'node:crypto';
import type {Database} from './database.ts';
import {DAY, HOUR} from './limits.ts';

export const replyTables = [
  `CREATE TABLE reply (
    requestId TEXT NOT NULL,
    caller TEXT NOT NULL,
    body TEXT NOT NULL,
    at INTEGER NOT NULL,
    PRIMARY KEY (requestId, caller)
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX replyAge ON reply (at)`,

  `DROP TABLE reply;
  CREATE TABLE reply (
    id BLOB PRIMARY KEY,
    body ANY NOT NULL,
    at INTEGER NOT NULL
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX replyAge ON reply (at)`,

  `-- Every request looks for its reply, and nearly all in vain: the ids lie apart from the long bodies.
  ALTER TABLE reply RENAME TO formerReply;
  CREATE TABLE reply (
    id BLOB PRIMARY KEY,
    body ANY NOT NULL,
    at INTEGER NOT NULL
  ) STRICT;
  -- Phones repeat what the update cut off, and nobody may pay twice for it.
  INSERT INTO reply SELECT id, body, at FROM formerReply;
  DROP TABLE formerReply;
  CREATE INDEX replyAge ON reply (at)`,
];

/** Attempts of one call follow each other within seconds; an hour is ample. */
const KEEP = HOUR;
/** Whoever never heard that their text had arrived finds it among their drafts when they open the app again. */
const KEEP_OF_DRAFT = 30 * DAY;
/** The draft's number has been answered, but for other words: whether they come besides or not at all, only their writer knows. */
const CHANGED = JSON.stringify({isSucc: -1, code: 409, succText: '上一次的已经发出，改动没有发出'});
const CIPHER = 'aes-256-gcm';
/** Each key seals one reply only. */
const NONCE = Buffer.alloc(12);
const TAG = 16;

/**
 * Keeps the reply to one call for its next attempt, also over a restart. The table holds only a digest of the request id. That of a
 * draft says behind a dot which words these are: "number.words".
 */
export class KeptReply {
  private readonly db: Database;
  private readonly id: Buffer;
  private readonly secret: Buffer;
  private readonly words: string | undefined;

  constructor(db: Database, requestId: string, device: string) {
    const [number, words] = requestId.split('.');
    const digest = hash('sha512', `${number} ${device}`, 'buffer');
    this.db = db;
    this.words = words;
    this.id = digest.subarray(0, 32);
    this.secret = digest.subarray(32);
  }

  /** Node takes longer for a key that it gets as bytes. */
  private key() {
    return createSecretKey(this.secret);
  }

  read() {
    const body = this.db.get<{body: string | Uint8Array}>('SELECT body FROM reply WHERE id = ?', this.id)?.body;
    if (body === undefined || typeof body === 'string') return body;
    const cipher = createDecipheriv(CIPHER, this.key(), NONCE).setAuthTag(body.subarray(0, TAG));
    const text = cipher.update(body.subarray(TAG), undefined, 'utf8') + cipher.final('utf8');
    if (!this.words) return text;
    return text.startsWith(`${this.words} `) ? text.slice(this.words.length + 1) : CHANGED;
  }

  /** Sealed, since replies tell of people: reading it takes the request id. */
  write(body: string) {
    const now = Date.now();
    const cipher = createCipheriv(CIPHER, this.key(), NONCE);
    const {words} = this;
    const sealed = [cipher.update(words ? `${words} ${body}` : body, 'utf8'), cipher.final()];
    this.db.run('DELETE FROM reply WHERE at < ?', now - KEEP);
    // Its hour begins when the others' is long over.
    const at = words ? now + KEEP_OF_DRAFT - KEEP : now;
    this.db.insert('reply', {id: this.id, body: Buffer.concat([cipher.getAuthTag(), ...sealed]), at});
  }
}
