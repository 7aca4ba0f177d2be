import {createHash, randomBytes} from 'node:crypto';
import {createReadStream, createWriteStream, existsSync, readdirSync, rmSync, statSync} from 'node:fs';
import {mkdir, rename, rm} from 'node:fs/promises';
import {basename, join} from 'node:path';
import {Readable} from 'node:stream';
import {pipeline} from 'node:stream/promises';
import {DAY} from '../limits.ts';
import {Refusal, refuse} from '../refusal.ts';
import {TooBusy} from '../Turns.ts';

/** If there is a checksum, only a file that has it is taken. It may have so many bytes, which are kept free for it. */
export type About = {business: string; realName: string; md5?: string; most?: number};

type Store<File> = {
  take(userId: number, source: NodeJS.ReadableStream, about: About): Promise<File>;
  keepFree(userId: number, bytes: number, already: number): () => void;
};

/** Uploads that one user may have begun and not ended. */
const MOST_BEGUN = 5;

/** Large files come in parts, which stay until all of them are there. */
export class Parts<File> {
  private readonly folder: string;
  private readonly store: Store<File>;
  private readonly merging = new Map<string, Promise<File>>();

  constructor(folder: string, store: Store<File>) {
    this.folder = folder;
    this.store = store;
  }

  private folderOf = (userId: number, uniqueName: string) =>
    join(this.folder, `${userId}-${createHash('sha256').update(uniqueName).digest('hex').slice(0, 32)}`);

  has = (userId: number, uniqueName: string, index: number) =>
    existsSync(join(this.folderOf(userId, uniqueName), String(index)));

  async take(userId: number, uniqueName: string, index: number, source: NodeJS.ReadableStream, size: number) {
    const folder = this.folderOf(userId, uniqueName);
    if (!existsSync(folder)) this.forgetOldest(userId);
    const free = this.store.keepFree(userId, size, this.sizeOf(userId));
    const part = join(folder, String(index));
    const unfinished = `${part}.${randomBytes(4).toString('hex')}`;
    let come = 0;
    async function* noMore(bytes: AsyncIterable<string | Buffer>) {
      for await (const some of bytes) {
        come += some.length;
        if (come > size) refuse('文件太大');
        yield some;
      }
    }
    try {
      await mkdir(folder, {recursive: true});
      await pipeline(source, noMore, createWriteStream(unfinished, {mode: 0o600}));
      const isWhole = come === size;
      if (isWhole) await rename(unfinished, part);
      return isWhole;
    } finally {
      free();
      // A phone on a weak line breaks off again and again.
      await rm(unfinished, {force: true});
    }
  }

  /** Puts the parts together, and believes nobody what they are: the file goes the way of every other. */
  merge(userId: number, uniqueName: string, count: number, about: About) {
    const folder = this.folderOf(userId, uniqueName);
    const underWay = this.merging.get(folder);
    // A long film takes so long that its phone asks again.
    if (underWay) return underWay;
    const parts = Array.from({length: count}, (_, index) => join(folder, String(index + 1)));
    // Whoever goes on after a week finds them gone, and sends them again.
    if (!parts.every(part => existsSync(part))) refuse('分片不完整，请重试');
    const merging = this.putTogether(userId, parts, about)
      .then(
        file => {
          removeFolder(folder);
          return file;
        },
        error => {
          // Where only the service was busy, the phone asks again, and needn't send all of it once more.
          if (error instanceof Refusal && !(error instanceof TooBusy)) removeFolder(folder);
          throw error;
        },
      )
      .finally(() => this.merging.delete(folder));
    this.merging.set(folder, merging);
    return merging;
  }

  private async putTogether(userId: number, parts: readonly string[], about: About) {
    async function* read() {
      for (const part of parts) yield* createReadStream(part);
    }
    return this.store.take(userId, Readable.from(read()), about);
  }

  forget(userId: number) {
    for (const {path} of this.begunBy(userId)) removeFolder(path);
  }

  /** Removes what nobody goes on with. */
  sweep = (now: number) => removeOld(this.folder, now - 7 * DAY);

  /** Makes room for one more: else ever new beginnings would fill the disk. */
  private forgetOldest(userId: number) {
    const oldest = this.begunBy(userId)
      .toSorted((a, b) => b.at - a.at)
      .slice(MOST_BEGUN - 1);
    for (const {path} of oldest) removeFolder(path);
  }

  private begunBy = (userId: number) =>
    foldersIn(this.folder).filter(({path}) => basename(path).startsWith(`${userId}-`));

  /** Of the whole ones: room for those that are still coming is kept free already. */
  private sizeOf(userId: number) {
    const sizes = this.begunBy(userId).flatMap(({path}) =>
      readdirSync(path)
        .filter(part => /^\d+$/.test(part))
        .map(part => statSync(join(path, part), {throwIfNoEntry: false})?.size ?? 0),
    );
    return sizes.reduce((sum, size) => sum + size, 0);
  }
}

const removeFolder = (path: string) => rmSync(path, {recursive: true, force: true});

const foldersIn = (folder: string) =>
  existsSync(folder)
    ? readdirSync(folder).map(name => ({path: join(folder, name), at: statSync(join(folder, name)).mtimeMs}))
    : [];

/** Removes the folders there that nobody has touched since. */
export function removeOld(folder: string, since: number) {
  for (const {path, at} of foldersIn(folder)) if (at < since) removeFolder(path);
}
