import {readFile} from 'node:fs/promises';
import {z} from 'zod';
import {action, json, refuse, refuseField, slowUserAction, text, type UserContext} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {type Kinds, whoIs} from '../../ground/desk/index.ts';
import type {Feature} from '../../ground/feature.ts';
import {isPicture} from '../../ground/files/index.ts';
import {HOUR} from '../../ground/limits.ts';
import {notify} from '../../ground/messages/index.ts';
import {checkInApp, userOf} from '../../ground/account/index.ts';
import {isIdCard} from './idCard.ts';
import {photoPath, photoRoutes} from './photoPage.ts';
import {photosOf, type Proof, proofOf} from './proof.ts';

export {isIdCard} from './idCard.ts';

const RealNameStatus = {NO_SUBMIT: 0, EXAMINING: 1, PASS: 2} as const;
const SIDE = 800;

const tables = [
  `CREATE TABLE realName (
    userId INTEGER PRIMARY KEY REFERENCES user,
    certName TEXT NOT NULL,
    certNo TEXT NOT NULL,
    at INTEGER NOT NULL,
    -- Why it was refused.
    reason TEXT NOT NULL DEFAULT ''
  ) STRICT;
  CREATE INDEX realNameByCard ON realName (certNo)`,

  `-- Numbers are sealed. By its digest a card is known again.
  ALTER TABLE realName ADD COLUMN card TEXT NOT NULL DEFAULT '';
  DROP INDEX realNameByCard;
  UPDATE realName SET card = keyedDigest(certNo), certNo = sealed(certNo);
  CREATE INDEX realNameByCard ON realName (card)`,

  // The desk counts what waits every few minutes.
  'CREATE INDEX examinedNames ON user (id) WHERE realNameStatus = 1',
];

const setStatus = (db: Database, userId: number, realNameStatus: number) => db.update('user', userId, {realNameStatus});
const masked = (number: string) => `${number.slice(0, 3)}${'*'.repeat(number.length - 7)}${number.slice(-4)}`;

const person = {certName: text(20), certNo: text(50)};

/** Refuses somebody who can't hand in a proof now, and a name or number that can't be one. */
function checked({certName, certNo: written}: {certName: string; certNo: string}, context: UserContext) {
  checkInApp(context);
  const certNo = written.trim().toUpperCase();
  if (userOf(context.db, context.userId)!.realNameStatus !== RealNameStatus.NO_SUBMIT) refuse('您已经提交过了');
  if (!/^[\u4e00-\u9fa5A-Za-z\d.·]+$/.test(certName)) refuseField('certName', '请填写您的真实姓名');
  if (!isIdCard(certNo)) refuseField('certNo', '身份证号格式不正确');
  return {certName, certNo};
}

export const realNameController = {
  /** Before the photos of the card are sent: nobody's should lie here for a slip of the pen. */
  checkVerify: action(person, (written, context) => {
    checked(written, context);
    return {};
  }),

  queryUserRealNameStatus: action({}, (_, {db, userId}) => {
    const {realNameStatus} = userOf(db, userId)!;
    const {certName = '', certNo = '', reason = ''} = proofOf(db, userId) ?? {};
    return {realNameStatus, certName, certNo: certNo && masked(certNo), reason};
  }),

  /** Both photos come by the numbers of uploaded files. From here on their addresses lead nowhere. */
  saveImgVerifyData: action(
    {
      ...person,
      imgInfo: json(z.object({frontImg: z.coerce.number().int(), reverseImg: z.coerce.number().int()})),
    },
    ({imgInfo: {frontImg, reverseImg}, ...written}, context) => {
      const {certName, certNo} = checked(written, context);
      const {db, userId, files} = context;
      files.release(photosOf(userId));
      for (const {id, ext} of files.use(userId, [frontImg, reverseImg], photosOf(userId))) {
        if (!isPicture(ext)) refuse('请上传 JPG 或 PNG 照片');
        files.hide(id);
      }
      db.run(
        `INSERT OR REPLACE INTO realName (userId, certName, certNo, card, at)
         VALUES (?1, ?2, sealed(?3), keyedDigest(?3), ?4)`,
        userId,
        certName,
        certNo,
        Date.now(),
      );
      setStatus(db, userId, RealNameStatus.EXAMINING);
      return {};
    },
    {most: 10, span: HOUR},
  ),

  /** The caller's own photos, small, while they are being looked at. Nobody else gets them from here. */
  getImgVerifyData: slowUserAction(
    {},
    async (_, context) => {
      checkInApp(context);
      const {userId, files} = context;
      const photos = files.usedBy(photosOf(userId)).map(async file => {
        const picture = await readFile(await files.thumbnail(file, SIDE));
        return `data:image/webp;base64,${picture.toString('base64')}`;
      });
      return {photos: await Promise.all(photos)};
    },
    // A kept reply would outlive the photos.
    {isRepeatable: true},
  ),
};

const LISTED = `SELECT userId AS id, userId, certName, opened(certNo) AS certNo, card, at AS since
  FROM realName JOIN user ON user.id = userId`;

const desk: Kinds = {
  identity: {
    title: '实名认证（用浏览器看照片，密码是数据文件夹里 desk.key 的内容）',
    waiting: `${LISTED} WHERE realNameStatus = ${RealNameStatus.EXAMINING} ORDER BY at`,
    done: `${LISTED} WHERE realNameStatus = ${RealNameStatus.PASS} ORDER BY at DESC`,
    answers: {
      pass: {does: '姓名、号码和照片一致：通过，照片马上删除', undo: 'revoke'},
      reject: {
        does: '不通过，照片马上删除',
        adds: '原因，本人会看到',
        undo: {never: '本人可以重新提交'},
      },
      revoke: {
        does: '其实不该通过',
        adds: '原因，本人会看到',
        when: ({isWaiting}) => !isWaiting,
        undo: {never: '本人要重新提交证件'},
      },
    },
    describe: ({userId, certName, certNo}: Proof, {db}) => `${whoIs(db, userId)}：${certName} ${certNo}`,
    link: ({userId}: Proof, {files}) => (files.usedBy(photosOf(userId)).length ? photoPath(userId) : undefined),
    settle({userId, card}: Proof, answer, note, context) {
      const {db, files} = context;
      const isPassed = answer === 'pass';
      const other = db.get<{userId: number}>(
        'SELECT userId FROM realName JOIN user ON user.id = userId WHERE card = ? AND realNameStatus = ? AND userId <> ?',
        card,
        RealNameStatus.PASS,
        userId,
      );
      if (isPassed && other) refuse(`这个证件已经绑定 people-${other.userId}，只能退回`);
      const reason = note || (answer === 'reject' ? '照片看不清楚，请重新拍摄后提交。' : '请重新提交证件。');
      setStatus(db, userId, isPassed ? RealNameStatus.PASS : RealNameStatus.NO_SUBMIT);
      if (!isPassed) db.run('UPDATE realName SET reason = ? WHERE userId = ?', reason, userId);
      // Nobody needs them any more.
      files.release(photosOf(userId));
      const subject = {pass: '实名认证已通过', reject: '实名认证没有通过', revoke: '实名认证已撤销'}[answer]!;
      const text = isPassed ? '证件照片已经删除。' : reason;
      notify(context, {to: userId, subject, text, target: {page: 'identityVerifyImagePage'}});
    },
  },
};

export const realName: Feature = {
  tables,
  desk,
  soleRoutes: photoRoutes,
  leave({db, files, userId}) {
    files.release(photosOf(userId));
    db.run('DELETE FROM realName WHERE userId = ?', userId);
    setStatus(db, userId, RealNameStatus.NO_SUBMIT);
  },
};
