import {randomBytes} from 'node:crypto';
import {existsSync, rmSync} from 'node:fs';
import {rename, rm} from 'node:fs/promises';
import {join} from 'node:path';
import {type Context, refuse} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import type {FileStore} from '../../ground/files/index.ts';
import {MINUTE} from '../../ground/limits.ts';
import type {Session} from '../../ground/sessions.ts';
import {passTo} from '../../ground/site.ts';
import {copyFilm, type Facts, readFilm} from './readFilm.ts';

export type Film = Facts & {id: number; name: string; kind: string; seeded: string | null; at: number};

export const filmOf = (db: Database, id: number) => db.get<Film>('SELECT * FROM film WHERE id = ?', id)!;
export const filmNamed = (db: Database, name: string) => db.get<Film>('SELECT * FROM film WHERE name = ?', name);

type Rule = {
  /** Without a user: for everybody. */
  preview(db: Database, filmId: number, userId?: number): boolean;
  whole(db: Database, filmId: number, userId: number): boolean;
};
let rules: Readonly<Record<string, Rule>> = {};
/** Whether a film is shown at all, and who may watch all of it, by its kind. It is asked again for each part that is sent. */
export const askWhoWatches = (given: typeof rules) => void (rules = {...rules, ...given});

/** How much of a film everybody may see. */
export const previewOf = (duration: number) => Math.min(MINUTE, Math.floor(duration / 3));

const nameOf = () => randomBytes(16).toString('hex');

/** A film that comes with the service, in `seeded/`. Its length was read when it was drawn. */
export const seedFilm = (db: Database, kind: string, seeded: string, duration: number) =>
  db.insert('film', {name: nameOf(), kind, ext: 'mp4', seeded, duration, width: 960, height: 540, at: Date.now()});

/**
 * Takes a film in, such as an upload or the recording of a live room: refuses what nobody could watch, and keeps a copy that starts
 * quickly. The given file is the caller's to remove.
 */
export async function keepFilm({db, files}: Pick<Context, 'db' | 'files'>, kind: string, path: string) {
  const read = await readFilm(path);
  if ('fault' in read) return refuse(read.fault);
  const film = {...read, kind, name: nameOf(), seeded: null, at: Date.now()};
  await whole(files, pathOf(files, film), unfinished => copyFilm(path, unfinished, film.ext));
  return {...film, id: db.insert('film', film)};
}

/** Its addresses lead nowhere from then on. */
export function removeFilm({db, files}: Pick<Context, 'db' | 'files'>, id: number) {
  const film = filmOf(db, id);
  db.run('DELETE FROM film WHERE id = ?', id);
  // A file can't come back where the transaction fails.
  db.afterwards(() => {
    if (!film.seeded) rmSync(pathOf(files, film), {force: true});
    rmSync(previewPath(files, film), {force: true});
  });
}

type Place = Pick<Film, 'name' | 'ext' | 'seeded'>;

export const pathOf = (files: FileStore, {name, ext, seeded}: Place) =>
  seeded ? join(import.meta.dirname, 'seeded', `${seeded}.mp4`) : join(files.folderOf('films'), `${name}.${ext}`);

const previewPath = (files: FileStore, {name, ext}: Place) => join(files.folderOf('films'), `${name}.preview.${ext}`);

const cutting = new Map<string, Promise<string>>();

/** The preview is a file of its own, so no request can get more than that. It is cut when it is first seen. */
export function previewFile(files: FileStore, film: Film) {
  const path = previewPath(files, film);
  if (existsSync(path)) return path;
  const underWay = cutting.get(path);
  if (underWay) return underWay;
  const cut = (unfinished: string) => copyFilm(pathOf(files, film), unfinished, film.ext, previewOf(film.duration));
  const made = whole(files, path, cut).finally(() => cutting.delete(path));
  cutting.set(path, made);
  return made;
}

/** A file that is there has all of its content. Until then it lies where the remains of a killed service are cleared away. */
async function whole(files: FileStore, path: string, write: (unfinished: string) => Promise<unknown>) {
  const unfinished = join(files.folderOf('incoming'), nameOf());
  try {
    await write(unfinished);
    await rename(unfinished, path);
    return path;
  } finally {
    await rm(unfinished, {force: true});
  }
}

/** The beginning of a film: for everybody while it is shown, and then for those who keep it. */
export const previewAddress = (db: Database, film: Film, session: Session) =>
  isShown(db, film) ? `/film/${film.name}.${film.ext}` : passTo(db, session, `/film/${film.name}/preview.${film.ext}`);

/** The whole film, for this session alone, and only while its user may watch it (`askWhoWatches`). */
export const wholeAddress = (db: Database, {name, ext}: Pick<Film, 'name' | 'ext'>, session: Session) =>
  passTo(db, session, `/film/${name}/whole.${ext}`);

export const isShown = (db: Database, {kind, id}: Film, userId?: number) =>
  rules[kind]?.preview(db, id, userId) ?? false;
export const mayWatch = (db: Database, {kind, id}: Film, userId: number) => rules[kind]?.whole(db, id, userId) ?? false;
