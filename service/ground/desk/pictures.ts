import {createHash} from 'node:crypto';
import {copyFileSync, existsSync, mkdtempSync, readFileSync, rmSync, statSync, writeFileSync} from 'node:fs';
import {join} from 'node:path';
import sharp from 'sharp';
import {refuse} from '../action.ts';
import type {Database} from '../database.ts';
import {type FileStore, isPicture, keepable, kindOf} from '../files/index.ts';

/** Phones load some of them ahead. */
const MOST_BYTES = 1024 * 1024;
/** The widest phone has no more dots. */
const SIDE = 1600;
const BETWEEN = /([｜|])/;

const isFile = (path: string) => existsSync(path) && statSync(path).isFile();

/**
 * Pictures that the operator names by their path go the way of all that people upload: what `settle` and `make` read is upright, small
 * enough, and doesn't tell where it was taken. `forget` ends that.
 */
export async function withOwnPictures(note: string, files: FileStore) {
  const folder = files.folderOf('desk');
  const kept: string[] = [];
  const parts = await Promise.all(
    note.split(BETWEEN).map(async part => {
      const path = part.trim();
      if (!path.includes('/') || !isFile(path)) return part;
      const {ext = ''} = kindOf(readFileSync(path)) ?? {};
      if (!isPicture(ext) && ext !== 'heic') return part;
      const own = mkdtempSync(join(folder, 'picture-'));
      kept.push(own);
      copyFileSync(path, join(own, 'as-it-came'));
      return shrink(await keepable(0, join(own, 'as-it-came'), ext));
    }),
  );
  return {note: parts.join(''), forget: () => kept.forEach(own => rmSync(own, {recursive: true, force: true}))};
}

async function shrink({path, ext}: {path: string; ext: string}) {
  // One that moves stays as it is.
  if (ext === 'gif') return path;
  const small = await sharp(path)
    .resize(SIDE, SIDE, {fit: 'inside', withoutEnlargement: true})
    .webp({quality: 85})
    .toBuffer();
  writeFileSync(`${path}.webp`, small);
  return `${path}.webp`;
}

/** A picture that the operator names by its path on this machine. */
export function readPicture(path: string) {
  const size = statSync(path, {throwIfNoEntry: false})?.size ?? refuse(`没有找到图片 ${path}`);
  if (size > MOST_BYTES) refuse('图片不能超过 1 MB');
  const picture = readFileSync(path);
  const ext = kindOf(picture)?.ext ?? '';
  if (!isPicture(ext)) refuse('这不是图片');
  return {picture, ext, md5: createHash('md5').update(picture).digest('hex')};
}

/** Keeps such a picture. Answers its address. */
export function bringPicture(db: Database, path: string) {
  const {md5, ext, picture} = readPicture(path);
  db.run('INSERT OR IGNORE INTO broughtPicture (md5, ext, picture) VALUES (?, ?, ?)', md5, ext, picture);
  return `/brought/${md5}.${ext}`;
}

export const broughtPicture = (db: Database, md5: string) =>
  db.get<{ext: string; picture: Uint8Array}>('SELECT ext, picture FROM broughtPicture WHERE md5 = ?', md5);
