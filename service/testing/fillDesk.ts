import {readFileSync, writeFileSync} from 'node:fs';
import {join} from 'node:path';
import {Readable} from 'node:stream';
import sharp from 'sharp';
import {ExamState} from '../learning/exams/sheets.ts';
import {AuditStatus} from '../learning/courses/index.ts';
import {LiveState} from '../learning/live/rooms.ts';
import {book, purseOf} from '../ground/ledger/index.ts';
import type {testService} from './service.ts';

/**
 * Brings the desk of the seeded community what its seeds don't: something to decide on under each name. `folder` holds a picture
 * afterwards.
 */
export async function fillDesk({service, db, as, idOf, desk}: Awaited<ReturnType<typeof testService>>, folder: string) {
  const at = Date.now();
  const [person, master] = [idOf('林小满'), idOf('陆怀舟')];
  const picture = join(folder, 'a.png');
  await sharp({create: {width: 40, height: 20, channels: 3, background: '#246'}}).toFile(picture);
  const app = {
    appName: '八字',
    downloadUrl: 'https://a.example',
    MD5Code: 'a'.repeat(32),
    downloadPageUrl: 'https://a.example',
  };
  writeFileSync(join(folder, 'app.json'), JSON.stringify(app));
  desk(`adverts publish ${picture}｜新课｜排盘页`);
  desk(`apps publish ${join(folder, 'app.json')}`);
  desk(`people-${person} deduct 5 刷好评`);

  for (const who of [person, master])
    book(db, {key: `card ${who}`, from: 'provider:Card', to: purseOf(who), amount: 10_000, kind: {}});
  const account = {
    bankName: '招商银行',
    bankAccountName: '林小满',
    province: '江苏',
    city: '南京',
    regBank: '鼓楼支行',
  };
  await as(person, 'perCenter/saveAccount', {...account, bankAccountId: '6225881234567890', phone: '13800000000'});
  await as(person, 'perCenter/saveRequesPayment', {requestAmount: 100});
  const address = {
    addressUserName: '林小满',
    addressTel: '13800138000',
    province: '江苏',
    city: '南京',
    street: '1 号',
  };
  const {addressId} = (await as(person, 'v2address/update', address)).data;
  const orderProducts = JSON.stringify([{goodsId: 1, count: 1}]);
  for (const reason of ['', '颜色不对']) {
    const wanted = {busType: 'ShopBus', payType: 'AppYBPay', addressId, orderProducts, money: 1};
    const {orderId} = await as(person, 'payManager/createOrder', wanted);
    await as(person, 'payManager/queryOrder', {orderId, payState: 1000});
    if (!reason) continue;
    desk(`parcels-${orderId} sent SF1`);
    await as(person, 'publicPay/applyRefund', {orderId, reason});
  }

  await as(person, 'userFeedback/saveFeedback', {opinion: '铜钱的声音能不能关掉'});
  const {id: topic} = db.get<{id: number}>('SELECT min(topicId) AS id FROM forumPost')!;
  const report = {replyType: 10, replyId: topic, accusationType: '广告', accusationCause: '留了微信号'};
  await as(person, 'accusationDovaroZevAction/putReport', report);
  const told = {
    realName: '林小满',
    weChat: 'lin',
    local: '江苏省-南京市',
    jobAge: '3-6年',
    introduceSelf: '学易五年，多断感情与事业。',
  };
  await as(person, 'applyForEnterAppAction/masterApply', {...told, type1Arr: [1, 3], otherType: ''});
  await as(master, 'masterProfile/saveProfile', {profile: '只断事，不论理，三句话说完。', workYear: 12});
  const bytes = Readable.from([readFileSync(picture)]);
  const {id: attachIds} = await service.files.take(person, bytes, {business: 'topic', realName: ''});
  const article = {
    attachIds,
    title: '用神不现怎么办',
    content: '[b]先看伏神[/b]，再看飞神。[attachment=1]',
    gid: 108,
    forumId: 1084,
  };
  await as(person, 'contribution/saveOrUpdateArticle', article);
  db.run(
    "INSERT INTO realName (userId, certName, certNo, at) VALUES (?, '林小满', sealed('11010519491231002X'), ?)",
    person,
    at,
  );
  db.update('user', person, {realNameStatus: 1});
  const reason = {realName: '林小满', sex: 2, weChat: 'lin', phone: '13800138000', adept: '六爻', workYear: '5'};
  db.insert('boardMember', {gid: 125, userId: person, state: 1, reason: JSON.stringify(reason), at});
  db.run('UPDATE standing SET honestPoint = 50 WHERE userId = ?', master);
  db.run('UPDATE recommendation SET examineStatus = 1 WHERE id = (SELECT min(id) FROM recommendation)');

  const question = {type: 3, content: '父母卦里用神不现，怎么断？', worth: 20, guide: '伏神、飞神、出伏的时间'};
  db.insert('examSheet', {
    userId: master,
    examId: 12,
    questions: JSON.stringify([question]),
    answers: JSON.stringify(['先看伏神旺衰，再看飞神生克。']),
    startedAt: at,
    deadline: at,
    handedInAt: at,
    state: ExamState.IN_REVIEW,
  });
  const [film, album] = db.all<{id: number; userId: number}>('SELECT id, userId FROM course ORDER BY id');
  const sent = {submittedAt: at};
  db.insert('contribution', {...sent, courseId: film.id, userId: film.userId, isOriginal: 1});
  db.insert('album', {...sent, courseId: album.id, userId: album.userId, payType: 0, price: 0, auditStatus: 0});
  for (const {id} of [film, album]) db.update('course', id, {auditStatus: AuditStatus.WAITING});
  const [room, banned] = db.all<{id: number}>('SELECT id FROM liveRoom ORDER BY id');
  db.insert('liveReport', {userId: person, roomId: room.id, reasons: '诈骗', content: '让人私下转账', at});
  db.update('liveRoom', banned.id, {state: LiveState.BANNED});
  return picture;
}
