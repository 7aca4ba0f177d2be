import {z} from 'zod';
import {refuse, type UserContext} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {addressOf, type FileRow, isPicture} from '../../ground/files/index.ts';
import {DAY, HOUR} from '../../ground/limits.ts';
import {vipInUse} from '../../people/vip/index.ts';
import {categoryOf, coverOf, pricesOf} from '../courses/index.ts';

/** The app offers twelve hours and more, so an author who takes an hour to send it is still in time. */
const SOONEST = 11 * HOUR;
const LATEST = 31 * DAY;

/** What authors write about a film, a course or an album. */
export const aboutShape = {
  title: z.string().default(''),
  desc: z.string().default(''),
  /** The number of a picture that the author has uploaded, or the address that stands there already. */
  cover: z.coerce.string().default(''),
  forumId: z.coerce.number().int().default(0),
};

export const timeShape = {
  timingPublishFlag: z.boolean().default(false),
  /** "YYYY-MM-DD HH:mm" in Beijing. */
  publishTime: z.string().default(''),
};

type About = {title: string; desc: string; forumId: number};
/** Says which field of which film is wrong: the phone shows the words there. */
export type Fault = (field: string, words: string) => never;

export const faultAt =
  (index = 0): Fault =>
  (field, words) =>
    refuse(words, {data: {field, index}});

export function aboutOf({title: given, desc, forumId}: About, fault: Fault) {
  const [subject, about] = [given.trim(), desc.trim()];
  if (!subject) fault('title', '还没有标题');
  if (subject.length > 50) fault('title', '标题最多 50 个字');
  if (!about) fault('desc', '还没有简介');
  if (about.length > 500) fault('desc', '简介最多 500 个字');
  if (!categoryOf(forumId)) fault('forumId', '还没有选分类');
  return {subject, about, forumId};
}

/** In tenths of a coin. The highest price follows from the author's level, whatever their phone offers. */
export function priceOf({db, userId}: {db: Database; userId: number}, yuan: number, fault: Fault) {
  if (!yuan) return 0;
  const {masterLevel = null} =
    db.get<{masterLevel: number | null}>('SELECT masterLevel FROM standing WHERE userId = ?', userId) ?? {};
  const [, least, ...more] = pricesOf(masterLevel);
  const most = more.at(-1) ?? least;
  if (!Number.isInteger(yuan) || yuan < least || yuan > most) fault('price', `价格可定 ¥${least} 到 ¥${most}，或免费`);
  return yuan * 10;
}

type Timed = {timingPublishFlag: boolean; publishTime: string};

/** Nothing where it appears as soon as it has passed. */
export function publishAtOf({db, userId}: {db: Database; userId: number}, given: Timed, fault: Fault) {
  if (!given.timingPublishFlag) return null;
  if (!vipInUse(db, userId)) fault('publishTime', '开通 VIP 后可以定时发布');
  const time = Date.parse(`${given.publishTime.replace(' ', 'T')}:00+08:00`);
  const wait = time - Date.now();
  if (!(wait >= SOONEST && wait <= LATEST)) fault('publishTime', '定时时间不合理，请调整定时发布时间');
  return time;
}

/** Lets a course show a picture of its author's as its cover. One that it shows already stays, unless it was removed. */
export function showCover({db, files, userId}: UserContext, courseId: number, cover: string, fault: Fault) {
  const record = coverOf(courseId);
  const former = db.get<{cover: string}>('SELECT cover FROM course WHERE id = ?', courseId)!.cover;
  const stays = cover !== '' && cover === former;
  const file = stays
    ? db.get<FileRow>('SELECT * FROM file WHERE usedBy = ?', record)
    : db.get<FileRow>('SELECT * FROM file WHERE id = ? AND userId = ?', Number(cover) || 0, userId);
  // One that comes with the service is no upload.
  if (stays && !file) return;
  if (!file || !isPicture(file.ext)) return fault('cover', '还没有封面');
  const [shown] = files.show(userId, [file.id], record);
  db.update('course', courseId, {cover: addressOf(shown)});
}
