import {randomInt} from 'node:crypto';
import type {Database} from '../../ground/database.ts';
import {escape} from '../../ground/html/markdown.ts';
import {layout} from '../../ground/html/layout.ts';
import type {Reader} from '../../ground/html/reader.ts';
import {levelOf} from '../../ground/account/index.ts';

type Certificate = {number: string; userId: number; level: number; at: number};

/** The certificate of a level that somebody holds. Masters of earlier days get theirs when it is first looked at. */
export function certificateOf(db: Database, userId: number, level: number): Certificate | undefined {
  const sql = 'SELECT * FROM certificate WHERE userId = ? AND level = ? AND isWithdrawn = 0';
  const known = db.get<Certificate>(sql, userId, level);
  if (known || level !== heldLevel(db, userId)) return known;
  while (
    !db.run(
      'INSERT OR IGNORE INTO certificate (number, userId, level, at) VALUES (?, ?, ?, ?)',
      freshNumber(),
      userId,
      level,
      Date.now(),
    )
  );
  return db.get<Certificate>(sql, userId, level);
}

const freshNumber = () => String(randomInt(10 ** 8)).padStart(8, '0');

/** The level that somebody holds. A master who has just been admitted holds the first one. */
export function heldLevel(db: Database, userId: number) {
  const level = db.get<{masterLevel: number | null}>(
    'SELECT masterLevel FROM standing WHERE userId = ?',
    userId,
  )?.masterLevel;
  return level === null || level === undefined ? undefined : Math.max(1, level);
}

export const heldLevels = (db: Database, userId: number) => {
  const earlier = db.all<{level: number}>('SELECT level FROM certificate WHERE userId = ? AND isWithdrawn = 0', userId);
  const held = new Set([...earlier.map(({level}) => level), heldLevel(db, userId)]);
  return [...held].filter(level => level !== undefined).toSorted((a, b) => a - b);
};

export const addressOfCertificate = (number: string) => `/certificate/${number}.html`;

/** What a certificate's code leads to: whether it is real, and whose it is. */
export function certificatePage(db: Database, number: string, reader: Reader) {
  const {say} = reader;
  const found = db.get<Certificate & {nickName: string; state: number}>(
    `SELECT certificate.*, nickName, isNewEnterState AS state FROM certificate
     JOIN user ON user.id = certificate.userId JOIN standing ON standing.userId = user.id
     WHERE number = ? AND isWithdrawn = 0`,
    number,
  );
  if (!found) {
    const title = say('没有这张证书');
    const text = say('请核对编号。如果它来自别人给您的图片，请不要相信。');
    return layout({title, reader}, `<h1>${title}</h1><p>${text}</p>`);
  }
  const {nickName, level, at, state} = found;
  const rows = [
    ['持有人', nickName],
    ['等级', say(levelOf(level)!.levelName)],
    ['编号', `NO.${number}`],
    [
      '取得日期',
      new Date(at).toLocaleDateString(reader.language.replace('_', '-'), {
        dateStyle: 'long',
        timeZone: 'Asia/Shanghai',
      }),
    ],
  ];
  const table = rows.map(([name, value]) => `<tr><td>${say(name)}</td><td>${escape(value)}</td></tr>`).join('');
  const word = say(state === 1 ? '证书真实有效' : '证书真实，持有人目前暂停接受占问');
  return layout({title: word, reader}, `<h1>${word}</h1><p>${say('由 Ruvazu 颁发')}</p><table>${table}</table>`);
}
