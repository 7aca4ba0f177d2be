import {Readable} from 'node:stream';
import {setImmediate as othersFirst} from 'node:timers/promises';
import type {Database} from '../../ground/database.ts';
import {mayAudit} from '../../ground/desk/index.ts';
import {layout} from '../../ground/html/layout.ts';
import {escape} from '../../ground/html/markdown.ts';
import {withQuotes} from '../../ground/messages/index.ts';
import type {Routes} from '../../ground/site.ts';

const timeOf = (column: string) => `strftime('%Y-%m-%d %H:%M', ${column} / 1000, 'unixepoch', '+8 hours')`;

/** Numbers reach SQLite as 7.0, but the purse is called "user:7". */
const PURSE = "'user:' || CAST(?1 AS INTEGER)";

/** What the service keeps of somebody, in the words in which they read it. Sealed numbers stay in the app. */
const PARTS: Record<string, string> = {
  账号: `SELECT id AS 编号, userName AS 用户名, nickName AS 昵称, phoneNum AS 手机号, email AS 邮箱, birthday AS 生日,
      biography AS 简介, ${timeOf('createdAt')} AS 注册时间 FROM user WHERE id = ?`,
  排盘和占问: `SELECT ${timeOf('saveTime')} AS 保存时间, theTime AS 起盘时间, desc AS 占问, myDescribe AS 补充说明, name AS 姓名,
      profession AS 职业, input AS 起盘数据 FROM chart WHERE userId = ? AND paipanState <> 2 ORDER BY id`,
  回答: `SELECT ${timeOf('at')} AS 时间, content AS 内容, infer AS 推理过程, decrypt AS 隐藏推断 FROM answer
      WHERE userId = ? ORDER BY at`,
  评价和追问: `SELECT ${timeOf('at')} AS 时间, content AS 内容 FROM remark WHERE userId = ? ORDER BY id`,
  易圈: `SELECT ${timeOf('forumPost.at')} AS 时间, subject AS 标题, text AS 内容 FROM forumPost LEFT JOIN forumTopic USING (id)
      WHERE userId = ? ORDER BY forumPost.at`,
  消息: `SELECT ${timeOf('at')} AS 时间, subject AS 标题, text AS 内容 FROM message
      WHERE toUserId = ? AND NOT isDeleted ORDER BY id`,
  订单: `SELECT ${timeOf('createdAt')} AS 时间, name AS 名称, cents / 100.0 AS 金额, state AS 状态 FROM payOrder
      WHERE userId = ? ORDER BY id`,
  账单: `SELECT ${timeOf('at')} AS 时间, iif(toAccount = ${PURSE}, 1, -1) * amount / 10.0 AS 易币, about ->> 'desc' AS 说明
      FROM transfer WHERE fromAccount = ${PURSE} OR toAccount = ${PURSE} ORDER BY id`,
  收货地址: `SELECT addressUserName AS 收货人, addressTel AS 电话, province || city || street AS 地址 FROM address
      WHERE userId = ?`,
  意见反馈: `SELECT ${timeOf('at')} AS 时间, opinion AS 内容, contact AS 联系方式 FROM opinion WHERE userId = ? ORDER BY id`,
};

/** So many rows are read at once. */
const SOME = 500;

type Row = Record<string, string | number | null>;

const written = (row: Row, read: (text: string) => string) =>
  Object.entries(row)
    .filter(([, value]) => value !== null && value !== '')
    .map(([name, value]) => `${name}：${escape(read(String(value)))}`)
    .join('<br>');

async function* copyOf(db: Database, userId: number) {
  const [head, foot] = layout({title: '您的数据副本'}, '<h1>您的数据副本</h1>\0').split('\0');
  yield head;
  for (const [title, sql] of Object.entries(PARTS)) {
    for (let start = 0; ; start += SOME) {
      const rows = db.all<Row>(`${sql} LIMIT ${SOME} OFFSET ?2`, userId, start);
      if (rows.length && !start) yield `<h2>${title}</h2>`;
      const read = withQuotes(
        db,
        rows.flatMap(row => Object.values(row).map(String)),
        userId,
      );
      yield rows.map(row => `<p>${written(row, read)}</p>`).join('\n');
      if (rows.length < SOME) break;
      await othersFirst();
    }
  }
  yield foot;
}

export const copyPath = (userId: number) => `/copy/${userId}`;

/** The owner has come by the address that the operator has sent them. */
export const copyRoutes: Routes = (site, {db}) => {
  site.open.get<{Params: {id: string; pass: string}}>('/copy/:id(^\\d{1,15})/:pass', async ({params}, reply) => {
    const userId = Number(params.id);
    if (!mayAudit(db, copyPath(userId), params.pass)) return reply.callNotFound();
    reply.type('text/html; charset=utf-8').header('Referrer-Policy', 'no-referrer').header('Cache-Control', 'no-store');
    return Readable.from(copyOf(db, userId));
  });
};
