import type {Database} from '../../ground/database.ts';
import {busyOr, FIRST, someone, whole} from './columns.ts';

/** What the whole community has bought, watched, kept and thanked for in three years. */
const WHOLE = {
  thanks: 1_000_000,
  orders: 500_000,
  courses: 20_000,
  watched: 1_000_000,
  kept: 500_000,
  broadcasts: 50_000,
};
const BUSY = {thanks: 40_000, orders: 2000, courses: 500, watched: 2000, kept: 1000, broadcasts: 500};

type Crowd = {
  db: Database;
  part: number;
  users: number;
  rows(table: string, n: number, columns: Record<string, string>, where?: string): void;
  at(rows: number): string;
};

export function fillTrade({db, part, users, rows, at}: Crowd) {
  const next = (table: string) => db.get<{id: number}>(`SELECT coalesce(max(id), 0) + 1 AS id FROM ${table}`)!.id;
  const size = (what: keyof typeof WHOLE) => Math.ceil(WHOLE[what] * part);
  const anybody = (salt: number) => `${FIRST} + ${whole(salt, users)}`;
  const mostly = (what: keyof typeof WHOLE, salt: number) => busyOr(anybody(salt), size(what), BUSY[what]);
  const {forumId, cover} = db.get<{forumId: number; cover: string}>('SELECT forumId, cover FROM course')!;
  const [course, lesson, film, order, record] = ['course', 'lesson', 'film', 'payOrder', 'liveRecord'].map(next);
  const anyCourse = (salt: number) => `${course} + ${whole(salt, size('courses'))}`;

  rows('reward', size('thanks'), {
    target: `'answer ' || (1000 + ${whole(80, size('thanks'))})`,
    fromId: anybody(81),
    toId: busyOr(someone(82, 3000 * part), size('thanks'), BUSY.thanks),
    money: '30',
    giftId: 'i % 3 / 2 * 2',
    giftNum: 'i % 3 / 2',
    at: at(size('thanks')),
    exchangedAt: `iif(i % 50, ${at(size('thanks'))}, NULL)`,
  });

  rows('film', size('courses'), {
    id: `${film} + i`,
    name: `printf('%032x', ${film} + i)`,
    kind: `'course'`,
    ext: `'mp4'`,
    seeded: `'coins'`,
    duration: '600000',
    width: '960',
    height: '540',
    at: at(size('courses')),
  });
  rows('course', size('courses'), {
    id: `${course} + i`,
    userId: busyOr(someone(83, 3000 * part), size('courses'), BUSY.courses),
    forumId: `${forumId}`,
    subject: `'从头学六爻 ' || i`,
    about: `'每天一课'`,
    cover: `'${cover}'`,
    price: 'i % 2 * 60',
    effectivePlays: whole(84, 9000),
    at: at(size('courses')),
  });
  rows('lesson', size('courses'), {
    id: `${lesson} + i`,
    courseId: `${course} + i`,
    place: '0',
    title: `'第一课'`,
    filmId: `${film} + i`,
    duration: '600000',
  });

  rows('payOrder', size('orders'), {
    id: `${order} + i`,
    userId: mostly('orders', 85),
    busType: `'CourseBus'`,
    productType: `''`,
    payType: `'AppAlipay'`,
    name: `'课程'`,
    price: '60',
    cents: '600',
    wanted: `'{"topicId":' || (${anyCourse(86)}) || '}'`,
    about: `'{}'`,
    state: `iif(i % 4, 'paid', 'cancelled')`,
    createdAt: at(size('orders')),
    paidAt: `iif(i % 4, ${at(size('orders'))}, NULL)`,
  });
  rows(
    'courseSale',
    size('orders'),
    {
      orderId: `${order} + i`,
      courseId: anyCourse(86),
      userId: mostly('orders', 85),
      share: '42',
      at: at(size('orders')),
      openedAt: at(size('orders')),
    },
    'WHERE i % 4',
  );
  // Nobody has paid for the same course twice.
  db.run(
    `UPDATE payOrder SET state = 'cancelled', paidAt = NULL WHERE id >= ? AND id NOT IN (SELECT orderId FROM courseSale)`,
    order,
  );

  const watched = {userId: mostly('watched', 87), at: at(size('watched'))};
  rows('courseWatched', size('watched'), {
    ...watched,
    courseId: anyCourse(88),
    lessonId: `${lesson} + ${whole(88, size('courses'))}`,
  });
  rows('courseVote', size('watched'), {...watched, courseId: anyCourse(89)});
  rows('favourite', size('kept'), {userId: mostly('kept', 90), relationId: anyCourse(91), relationType: '4'});

  rows('liveRoom', users, {userId: `${FIRST} + i`, title: `'看卦'`, coverImg: `'${cover}'`});
  rows('liveRecord', size('broadcasts'), {
    id: `${record} + i`,
    roomId: `(SELECT id FROM liveRoom WHERE userId = ${mostly('broadcasts', 92)})`,
    userId: mostly('broadcasts', 92),
    forumId: `${forumId}`,
    title: `'看卦'`,
    coverImg: `'${cover}'`,
    price: '0',
    startTime: at(size('broadcasts')),
    stopTime: `${at(size('broadcasts'))} + 3600000`,
  });
  // A known master's broadcast has thousands of viewers.
  rows('liveViewer', size('watched'), {
    recordId: `${record} + iif(i % 4, ${whole(93, size('broadcasts'))}, 0)`,
    userId: anybody(94),
  });
}
