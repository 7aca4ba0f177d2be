import {createHash, randomBytes} from 'node:crypto';
import {chmodSync, createWriteStream, existsSync, linkSync, mkdirSync, readdirSync, rmSync} from 'node:fs';
import {link, mkdir, open, rename, rm, stat} from 'node:fs/promises';
import {tmpdir} from 'node:os';
import {dirname, join} from 'node:path';
import {Transform} from 'node:stream';
import {pipeline} from 'node:stream/promises';
import sharp from 'sharp';
import {Refusal, refuse} from '../refusal.ts';
import type {Database} from '../database.ts';
import {fromOutside} from '../fromOutside.ts';
import {some} from '../some.ts';
import {TooBusy, Turns} from '../Turns.ts';
import {DAY, HOUR} from '../limits.ts';
import {closeFiles, closeGivenUp, IS_OPEN} from './closing.ts';
import {keepable} from './keepable.ts';
import {HEAD, kindOf} from './kindOf.ts';
import {type About, Parts, removeOld} from './Parts.ts';

export type FileRow = {
  id: number;
  userId: number;
  name: string;
  business: string;
  ext: string;
  realName: string;
  size: number;
  width: number | null;
  height: number | null;
  usedBy: string | null;
};

/** A file that has just come. */
type Taken = Omit<FileRow, 'usedBy'>;

const MEGABYTE = 1024 * 1024;
/** So much may one user bring in a day. */
const DAILY = 2000 * MEGABYTE;
export const MOST_BYTES = 1000 * MEGABYTE;
export const TOO_MUCH = '今天上传得太多了，请明天再试';
/** In dots. WebP knows no longer pictures. */
const LONGEST = 16_383;
/** At a time. */
const SWEPT = 200;
/** Folders of what is still on its way in. */
export const UNFINISHED = ['incoming', 'parts'];
const businesses = new Set('avatar viewback xs feedback topic other files live course bbs verify exam shop'.split(' '));

/** Files of this kind have no address: their feature shows them to the people whom they are for. */
export const HIDDEN = 'verify';

/**
 * Keeps what people have uploaded, below the data folder. A service without a data folder uses one that goes when it ends. Pictures
 * and films are turned upright and lose place and phone model before they are kept (`keepable.ts`).
 *
 * `files.use(userId, fileIds, 'feedback 5')` lets a record show what its user has uploaded, `addressOf(file)` is where a file is
 * offered, and `files.release('feedback 5')` lets the files go. No address leads to a file any more once it was let go, or removed by
 * the operator (`closing.ts`). After `files.hide(id)` its feature shows it to those whom it is for.
 */
export class FileStore {
  readonly db: Database;
  private readonly folder: string;
  private readonly isPassing: boolean;
  /** Bytes that are kept free for uploads under way, by user. */
  private readonly coming = new Map<number, number>();
  private readonly drawing = new Turns(2);
  readonly parts: Parts<Taken>;

  constructor(db: Database, dataDir?: string) {
    this.db = db;
    this.isPassing = !dataDir;
    this.folder = dataDir ? join(dataDir, 'files') : join(tmpdir(), `ruvazu-${randomBytes(6).toString('hex')}`);
    this.parts = new Parts(join(this.folder, 'parts'), this);
    if (!dataDir) return;
    // Other users of the machine can't read the files, but could read small copies of them, such as of identity cards.
    mkdirSync(this.folder, {recursive: true, mode: 0o700});
    chmodSync(this.folder, 0o700);
  }

  pathOf = ({name, ext}: Pick<FileRow, 'name' | 'ext'>) =>
    join(this.folder, name.slice(0, 2), name.slice(2, 4), `${name}.${ext}`);

  /** A folder for files that a feature makes and looks after by itself. */
  folderOf(feature: string) {
    const folder = join(this.folder, feature);
    mkdirSync(folder, {recursive: true});
    return folder;
  }

  /** Takes a file in as it comes. A file that is too large, broken or of no kind that we keep leaves nothing behind. */
  async take(userId: number, source: NodeJS.ReadableStream, {most = MOST_BYTES, ...about}: About): Promise<Taken> {
    const free = this.keepFree(userId, most);
    const name = randomBytes(16).toString('hex');
    const arrival = join(this.folder, 'incoming', name);
    try {
      await mkdir(arrival, {recursive: true});
      return await this.arrive(userId, source, {most, ...about}, name, join(arrival, 'as-it-came'));
    } finally {
      free();
      await rm(arrival, {recursive: true, force: true});
    }
  }

  /** Keeps room for what is on its way. Answers how to end that. */
  keepFree(userId: number, bytes: number, already = 0) {
    if (bytes + already > this.restOf(userId)) refuse(TOO_MUCH);
    this.coming.set(userId, this.comingFrom(userId) + bytes);
    return () => {
      const others = this.comingFrom(userId) - bytes;
      if (others) this.coming.set(userId, others);
      else this.coming.delete(userId);
    };
  }

  private async arrive(
    userId: number,
    source: NodeJS.ReadableStream,
    {business, realName, md5, most = 0}: About,
    name: string,
    incoming: string,
  ) {
    const digest = createHash('md5');
    let size = 0;
    const measure = new Transform({
      transform(part: Buffer, _, next) {
        size += part.length;
        digest.update(part);
        next(size > most ? new Error('too large') : null, part);
      },
    });
    await pipeline(source, measure, createWriteStream(incoming, {mode: 0o600})).catch(error => {
      if (size > most) refuse('文件太大');
      throw error;
    });
    const arrived = digest.digest('hex');
    if (md5 && md5 !== arrived) refuse('文件在上传中损坏，请重新上传');
    const {path, ext, width, height} = await this.keepable(userId, incoming).catch(error => {
      if (error instanceof Refusal && !(error instanceof TooBusy))
        this.db.insert('refusedFile', {userId, md5: arrived, size, words: error.message, at: Date.now()});
      throw error;
    });
    const file = {name, ext, business: businesses.has(business) ? business : 'other'};
    const {size: kept} = await stat(path);
    const row = {
      ...file,
      userId,
      realName: fromOutside(realName).slice(-200),
      size: kept,
      md5: arrived,
      width: width ?? null,
      height: height ?? null,
    };
    await mkdir(dirname(this.pathOf(file)), {recursive: true});
    // First, so that the sweep finds what a killed service leaves behind.
    const id = this.db.insert('file', {...row, at: Date.now()});
    await rename(path, this.pathOf(file));
    return {...row, id};
  }

  private async keepable(userId: number, incoming: string) {
    const kind = kindOf(await headOf(incoming)) ?? refuse('不支持这种文件');
    return keepable(userId, incoming, kind.ext);
  }

  /** What was wrong with a file that this user has brought today: it needn't travel again. */
  refusalOf = (userId: number, md5: string) =>
    this.db.get<{words: string}>('SELECT words FROM refusedFile WHERE userId = ? AND md5 = ?', userId, md5)?.words;

  /**
   * Makes of a file that an earlier version kept as it came what we keep. Its address stays, ending and all: programs that show it
   * go by what is in it.
   */
  async keepAnew(file: FileRow) {
    const arrival = join(this.folder, 'incoming', file.name);
    const incoming = join(arrival, 'as-it-came');
    if (!existsSync(this.pathOf(file))) return;
    await mkdir(arrival, {recursive: true});
    try {
      await link(this.pathOf(file), incoming);
      const {path, width, height} = await keepable(
        file.userId,
        incoming,
        kindOf(await headOf(incoming))?.ext ?? file.ext,
      );
      await rename(path, this.pathOf(file));
      this.db.update('file', file.id, {width, height});
    } catch (error) {
      // A file that can't be opened stays as it is.
      if (!(error instanceof Refusal)) throw error;
    } finally {
      await rm(arrival, {recursive: true, force: true});
    }
  }

  /**
   * A file that its user has uploaded before needn't travel again. If a record already shows it, the next record gets a file of
   * its own, since each record lets go of the files that it shows. The disk holds the content once.
   */
  async known(userId: number, md5: string) {
    const sql = `SELECT *, usedBy IS NULL AND ${IS_OPEN} AS isFree FROM file
      WHERE userId = ? AND md5 = ? AND business <> '${HIDDEN}' ORDER BY isFree DESC, id DESC`;
    const found = this.db.get<FileRow & {isFree: number}>(sql, userId, md5);
    // A service that was killed has recorded it, and no more.
    if (!found || !existsSync(this.pathOf(found))) return undefined;
    const {isFree, ...file} = found;
    if (!isFree) return this.again(file);
    this.db.run('UPDATE file SET at = ? WHERE id = ?', Date.now(), file.id);
    return file;
  }

  private again(file: FileRow) {
    const {id: _, ...again} = {...this.underNewName(file), usedBy: null};
    return {...again, id: this.db.insert('file', {...again, at: Date.now()})};
  }

  private underNewName(file: FileRow) {
    const renamed = {...file, name: randomBytes(16).toString('hex')};
    // The desk tries what it asks about, and undoes that: nothing would ever remove what that left on the disk.
    this.db.afterwards(() => {
      if (!existsSync(this.pathOf(file))) return;
      mkdirSync(dirname(this.pathOf(renamed)), {recursive: true});
      linkSync(this.pathOf(file), this.pathOf(renamed));
      this.db.ifUndone(() => rmSync(this.pathOf(renamed)));
    });
    return renamed;
  }

  /** Its user shows a closed file again. It keeps its number, by which the order of pictures goes, and gets another address. */
  private reopen(file: FileRow) {
    const renamed = this.underNewName(file);
    this.db.run('UPDATE file SET name = ? WHERE id = ?', renamed.name, file.id);
    this.db.run('DELETE FROM closedFile WHERE fileId = ?', file.id);
    this.db.afterwards(() => this.removeContent(file));
    return renamed;
  }

  /** The same picture or film for one more record of its user. Answers its id. */
  copy(userId: number, id: number) {
    const sql = `SELECT * FROM file WHERE id = ? AND userId = ? AND business <> '${HIDDEN}'`;
    return this.again(this.db.get<FileRow>(sql, id, userId) ?? refuse('没有找到上传的文件')).id;
  }

  /**
   * Lets a record show files that its user has brought: `feedback 5`. Nobody else's, and none that another record shows. Ids come
   * as a list, or as text with commas between them. A closed file gets another address.
   */
  use(userId: number, ids: string | readonly number[], usedBy: string) {
    const wanted = typeof ids === 'string' ? ids.split(',').filter(Boolean).map(Number) : ids;
    return wanted.map(id => {
      const sql = `SELECT *, ${IS_OPEN} AS isOpen FROM file WHERE id = ? AND userId = ?`;
      const {isOpen, ...found} =
        this.db.get<FileRow & {isOpen: number}>(sql, id, userId) ?? refuse('没有找到上传的文件');
      if ((found.usedBy ?? usedBy) !== usedBy) refuse('没有找到上传的文件');
      this.db.run('UPDATE file SET usedBy = ? WHERE id = ?', usedBy, id);
      return isOpen ? found : this.reopen(found);
    });
  }

  /** The same for a record that may show others already: it shows these alone from now on. */
  show = (userId: number, ids: string | readonly number[], usedBy: string) =>
    this.change([usedBy], () => this.use(userId, ids, usedBy));

  /**
   * What these records have shown before `work` and nothing shows after it is closed. It stays for a day, since its writer may still
   * be writing on the former text on another phone.
   */
  change<T>(records: readonly string[], work: () => T) {
    const former = this.db.all<{id: number}>(
      'UPDATE file SET usedBy = NULL, at = ? WHERE usedBy IN (SELECT value FROM json_each(?)) RETURNING id',
      Date.now(),
      JSON.stringify(records),
    );
    const result = work();
    closeGivenUp(
      this.db,
      former.map(({id}) => id),
    );
    return result;
  }

  /** From now on nobody can open the file by its address. */
  hide = (id: number) => this.db.run('UPDATE file SET business = ? WHERE id = ?', HIDDEN, id);

  /**
   * The file that lies at an address. Browsers ask for pictures without saying who they are: those of private records are kept from
   * others by names that nobody can guess. What nothing shows yet is still being written.
   */
  shownFile(name: string) {
    const sql = `SELECT * FROM file WHERE name = ? AND business <> '${HIDDEN}' AND (usedBy IS NOT NULL OR at > ?) AND ${IS_OPEN}`;
    return this.db.get<FileRow>(sql, name, Date.now() - DAY);
  }

  /** The files that a record shows, in the order in which they came, without those that were removed. */
  usedBy = (usedBy: string) => this.usedByEach([usedBy])(usedBy);

  /** The same for many records. */
  usedByEach = (names: readonly string[]) =>
    this.db.each<FileRow & {usedBy: string}>(
      'usedBy',
      `SELECT * FROM file WHERE usedBy IN (SELECT value FROM json_each(?)) AND ${IS_OPEN} ORDER BY id`,
      names,
    );

  /** The record is gone: its files are closed, and go with the next sweep. */
  release(usedBy: string) {
    closeFiles(this.db, [usedBy]);
    this.db.run('UPDATE file SET usedBy = NULL, at = 0 WHERE usedBy = ?', usedBy);
  }

  /** Bytes that a user may still bring today. Files that were refused have cost as much work as others. */
  restOf(userId: number) {
    const since = Date.now() - DAY;
    const {used} = this.db.get<{used: number}>(
      `SELECT (SELECT coalesce(sum(size), 0) FROM file WHERE userId = ? AND at > ?) +
        (SELECT coalesce(sum(size), 0) FROM refusedFile WHERE userId = ? AND at > ?) AS used`,
      userId,
      since,
      userId,
      since,
    )!;
    return DAILY - used - this.comingFrom(userId);
  }

  private comingFrom = (userId: number) => this.coming.get(userId) ?? 0;

  /**
   * A smaller form of a picture, made when it is first asked for. Many may ask for it at that moment, and whoever has brought huge ones
   * must not hold up the pictures of others.
   */
  async thumbnail(file: Pick<FileRow, 'name' | 'ext' | 'userId'>, side: number) {
    const path = `${this.pathOf(file)}.${side}.webp`;
    const make = async () => {
      if (existsSync(path)) return;
      const unfinished = `${path}.${randomBytes(4).toString('hex')}`;
      const picture = sharp(this.pathOf(file), {animated: false});
      const {width, height} = await picture.metadata();
      // The shorter side has to do for a tile, whatever is cut off. But a screen captured as it scrolls may be twenty times as long.
      const [short, long] = [Math.min(width, height), Math.max(width, height)];
      const room = Math.min(Math.ceil((long * side) / short), LONGEST);
      // Phones write down how they were held instead of turning the picture.
      const small = picture.rotate().resize(room, room, {fit: 'inside', withoutEnlargement: true});
      await small.webp({quality: 80}).toFile(unfinished);
      await rename(unfinished, path);
    };
    if (!existsSync(path)) await this.drawing.take(file.userId, make);
    return path;
  }

  /**
   * Others may still see some of this user's files. Those keep nothing but what can be seen, and all others go with the next
   * sweep.
   */
  forget(userId: number) {
    this.db.run("UPDATE file SET realName = '', md5 = '' WHERE userId = ?", userId);
    this.db.run('UPDATE file SET at = 0 WHERE userId = ? AND usedBy IS NULL', userId);
    this.db.run('DELETE FROM refusedFile WHERE userId = ?', userId);
    this.db.afterwards(() => this.parts.forget(userId));
  }

  remove(file: Pick<FileRow, 'id' | 'name' | 'ext'>) {
    this.db.run('DELETE FROM file WHERE id = ?', file.id);
    this.removeContent(file);
  }

  private removeContent(file: Pick<FileRow, 'name' | 'ext'>) {
    const folder = dirname(this.pathOf(file));
    if (existsSync(folder))
      for (const entry of readdirSync(folder)) if (entry.startsWith(file.name)) rmSync(join(folder, entry));
  }

  /**
   * Removes files that nothing has come to use within a day, and parts of uploads that nobody goes on with. Answers whether some
   * may be left.
   */
  sweep(now = Date.now()) {
    this.parts.sweep(now);
    // Left behind by a service that was killed: no upload is on its way for so long.
    removeOld(join(this.folder, 'incoming'), now - HOUR);
    const unused = this.db.all<FileRow>(`SELECT * FROM file WHERE usedBy IS NULL AND at < ? LIMIT ${SWEPT}`, now - DAY);
    return some(unused, SWEPT, file => this.remove(file));
  }

  close() {
    if (this.isPassing) rmSync(this.folder, {recursive: true, force: true});
  }
}

async function headOf(path: string) {
  const file = await open(path);
  try {
    const {buffer, bytesRead} = await file.read(Buffer.alloc(HEAD), 0, HEAD, 0);
    return buffer.subarray(0, bytesRead);
  } finally {
    await file.close();
  }
}

/** The address of a file. `?size=350` makes a picture smaller. */
export const addressOf = ({name, business, size, ext}: Pick<FileRow, 'name' | 'business' | 'size' | 'ext'>) =>
  `/static/img/generalfiles/real/${business}/md5/${name.slice(0, 2)}/${name.slice(2, 4)}/${name}${size}.${ext}`;
