import type {FileRow} from '../../ground/files/index.ts';
import type {Routes} from '../../ground/site.ts';
import {pagePicture} from '../courses/index.ts';
import {banOf, BanStatus} from './bans.ts';
import {LiveState, type Room} from './rooms.ts';
import {isAdmitted} from './tickets.ts';

type Address = {roomId: string; paperId: string; page: string};

/** Pages come as pictures: sharp on a slow network, where a film of them would not be. */
export const coursewareRoutes: Routes = (site, {db, files}) =>
  site.forMembers<Address>(
    'GET',
    '/live/courseware/:roomId(^\\d{1,9})/:paperId(^\\d{1,15})-:page(^\\d{1,4}).webp',
    async (userId, {params}, reply) => {
      const room = db.get<Room>('SELECT * FROM liveRoom WHERE id = ?', Number(params.roomId));
      const page = Number(params.page);
      const isShown =
        room?.userId === userId ||
        (room?.state === LiveState.STARTED &&
          isAdmitted(db, room, userId) &&
          banOf(db, room.recordId, userId)?.status !== BanStatus.KICK);
      if (!room || !isShown || room.paperId !== Number(params.paperId) || page < 1 || page > room.pages)
        return reply.callNotFound();
      const file = db.get<FileRow>('SELECT * FROM file WHERE id = ?', room.paperId)!;
      reply.type('image/webp').header('Cache-Control', 'private, max-age=86400');
      return Buffer.from(await pagePicture(file.userId, files.pathOf(file), page - 1));
    },
  );
