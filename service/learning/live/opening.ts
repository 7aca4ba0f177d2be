import {z} from 'zod';
import {refuse, text, type UserContext, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {addressOf, type FileRow, isPicture} from '../../ground/files/index.ts';
import {forgetWithheld} from '../../ground/desk/index.ts';
import {userOf} from '../../ground/account/index.ts';
import {categoryOf, pagesOf} from '../courses/index.ts';
import {ELSEWHERE, hubOf} from './hub.ts';
import {LiveState, recordOf, type Room, roomOf, tellState} from './rooms.ts';

/** The state of a person whose real name is known. */
const VERIFIED = 2;
const PRICES = [0, 20, 50];
const PDF = 'pdf';

/** What an anchor gives for a broadcast. Cover and courseware are numbers of uploads, or what stands there already. */
export const wishShape = {
  roomId: whole(),
  forumId: whole(-1),
  title: text(60),
  coverImg: text(300),
  attachment: text(300),
  price: whole(-1),
  orientation: whole(0),
  liveType: whole(1),
  userId: whole(0),
};
type Wish = z.output<z.ZodObject<typeof wishShape>>;

const isUpload = (given: string) => /^\d{1,15}$/.test(given);
export const coverOf = (userId: number) => `live ${userId}`;
export const paperOf = (userId: number) => `livePaper ${userId}`;

export const isVerified = (db: Database, userId: number) => userOf(db, userId)!.realNameStatus === VERIFIED;

/** The pages of the courseware if it has just been uploaded. */
export async function countPages({db, files, userId}: UserContext, attachment: string) {
  if (!isUpload(attachment)) return;
  const file = db.get<FileRow>('SELECT * FROM file WHERE id = ? AND userId = ?', Number(attachment), userId);
  if (file?.ext !== PDF) return refuse('请选择 PDF');
  return (await pagesOf(userId, files.pathOf(file))) || refuse('课件打不开，请换一份 PDF');
}

/** Part of a transaction. Answers the number of the broadcast's record. */
export function openBroadcast(context: UserContext, wish: Wish, pages: number | undefined) {
  const {db, userId} = context;
  const room = roomToOpen(context, wish);
  const coverImg = coverFor(context, room, wish.coverImg);
  const open = recordOf(db, room.recordId);
  // People have come in, or paid, at the price of its beginning.
  const price = open?.startTime ? open.price : wish.price;
  const about = {title: wish.title.trim(), forumId: wish.forumId, price, coverImg};
  // They stand in place of those that were removed.
  forgetWithheld(db, coverOf(userId));
  const recordId = open?.id ?? db.insert('liveRecord', {...about, roomId: room.id, userId});
  if (open) db.update('liveRecord', open.id, about);
  db.update('liveRoom', room.id, {
    ...about,
    ...paperFor(context, wish.attachment, pages),
    orientation: wish.orientation === 1 ? 1 : 0,
    liveType: wish.liveType === 0 ? 0 : 1,
    recordId,
  });
  letGoOfCovers(context, room.id);
  if (room.state === LiveState.STARTED) tellState(context, room.id);
  return recordId;
}

function roomToOpen({db, userId, session}: UserContext, {roomId, title, forumId, price}: Wish) {
  const room = roomOf(db, roomId);
  if (room.userId !== userId) refuse('这不是您的直播间');
  if (room.state === LiveState.BANNED) refuse('直播被封禁了！');
  if (hubOf(db).isElsewhere(room, session.id)) refuse(ELSEWHERE);
  if (!title.trim()) refuse('请输入直播间名称');
  if (!categoryOf(forumId)) refuse('请选择直播分类');
  if (!PRICES.includes(price)) refuse('请选择直播间价格');
  if (!isVerified(db, userId)) refuse('请先进行实名认证');
  return room;
}

function coverFor({files, userId}: UserContext, room: Room, given: string) {
  const cover = isUpload(given) ? files.use(userId, [Number(given)], coverOf(userId))[0] : undefined;
  if (cover ? !isPicture(cover.ext) : !room.coverImg) refuse('请先选择封面');
  return cover ? addressOf(cover) : room.coverImg;
}

/** Closes those that no broadcast shows any more, since their anchor has chosen another one. */
function letGoOfCovers({db, files, userId}: UserContext, roomId: number) {
  const record = coverOf(userId);
  const rows = db.all<{coverImg: string}>('SELECT DISTINCT coverImg FROM liveRecord WHERE roomId = ?', roomId);
  const shown = new Set(rows.map(({coverImg}) => coverImg));
  const kept = files.usedBy(record).filter(file => shown.has(addressOf(file)));
  files.show(
    userId,
    kept.map(({id}) => id),
    record,
  );
}

/** What changes about the room's courseware: nothing while the one that stands there is kept. */
function paperFor({files, userId}: UserContext, given: string, pages: number | undefined) {
  if (!pages && given) return {};
  const [paper] = files.show(userId, pages ? [Number(given)] : [], paperOf(userId));
  if (!paper) return {paperId: null, pages: 0, page: 0};
  const {id} = paper;
  files.hide(id);
  return {paperId: id, pages, page: 0};
}
