import type {Database} from '../../ground/database.ts';
import {type MemberName, memberId, seedEach} from '../../ground/account/index.ts';
import {HOUR, MINUTE} from '../../ground/limits.ts';

/** Broadcasts that are over: who, what, in which category, how many hours ago, how many minutes long, and how many watched. */
const past: readonly [MemberName, string, number, number, number, number, number][] = [
  ['沈知微', '寻物三例：先取用神，再看方位', 12502, 20, 72, 9, 3],
  ['顾南乔', '今晚共读《增删卜易》月破一章', 12504, 68, 48, 7, 6],
];

export function seedLive(db: Database) {
  const members = db.all<{id: number}>('SELECT id FROM user ORDER BY id').map(({id}) => id);
  seedEach(db, past, ([name, title, forumId, hours, minutes, viewers, cover]) => {
    const userId = memberId(db, name);
    // Only whose real name is known may broadcast.
    db.update('user', userId, {realNameStatus: 2});
    const about = {userId, title, forumId, price: 0, coverImg: `/course/${cover}.webp`};
    const roomId = db.insert('liveRoom', about);
    const startTime = Date.now() - hours * HOUR;
    const recordId = db.insert('liveRecord', {
      ...about,
      roomId,
      maxViews: viewers - 2,
      startTime,
      stopTime: startTime + minutes * MINUTE,
    });
    for (const viewer of members.filter(id => id !== userId).slice(0, viewers))
      db.insert('liveViewer', {recordId, userId: viewer});
  });
}
