import {action, openAction, refuse, whole, reading} from '../../ground/action.ts';
import {type Feature, forgetRows} from '../../ground/feature.ts';
import {readerOf} from '../../ground/html/reader.ts';
import {pageOf} from '../../ground/paging.ts';
import {levelOf, userOf} from '../../ground/account/index.ts';
import {addressOfCertificate, certificateOf, certificatePage, heldLevel, heldLevels} from './certificates.ts';
import {experienceLog, experienceOf} from './experience.ts';
import {ladder} from './rights.ts';

export {heldLevel, heldLevels} from './certificates.ts';
export {leastLevel, type OfferLevel, offerLevels, readings} from './prices.ts';
export {demote, promote} from './promote.ts';
export {ladder, LEAST_JUROR, rightsOf} from './rights.ts';
export {appointmentsOpen, canBeAppointed, LEAST_HONEST, TAKES_ORDERS} from './takesOrders.ts';

export const levels: Feature = {
  leave: forgetRows('certificate', 'promotionTip'),
  tables: [
    `CREATE TABLE certificate (
      -- Random, so that nobody comes upon the next one by counting.
      number TEXT PRIMARY KEY,
      userId INTEGER NOT NULL REFERENCES user,
      level INTEGER NOT NULL,
      at INTEGER NOT NULL,
      UNIQUE (userId, level)
    ) STRICT, WITHOUT ROWID;

    -- Who has risen, and hasn't looked at it yet.
    CREATE TABLE promotionTip (
      userId INTEGER PRIMARY KEY REFERENCES user,
      at INTEGER NOT NULL
    ) STRICT`,
    `-- Its exam was marked wrongly. The number stays, in case that was the mistake.
    ALTER TABLE certificate ADD COLUMN isWithdrawn INTEGER NOT NULL DEFAULT 0`,
  ],
  routes: (site, {db}) =>
    site.open.get<{Params: {number: string}}>('/certificate/:number(^\\d{8}).html', async (request, reply) =>
      reply.type('text/html; charset=utf-8').send(certificatePage(db, request.params.number, readerOf(request))),
    ),
};

const PAGE = 20;

export const userLevel = {
  /** What the caller has earned by answering, latest first, and how far it is to the next level. */
  getExperienceHistory: action({currentPage: whole(1)}, ({currentPage}, {db, userId}) => {
    const {limit, values} = pageOf({limit: PAGE, pageNum: currentPage});
    const level = heldLevel(db, userId) ?? 0;
    return {
      level,
      levelName: levelOf(level)!.levelName,
      experience: experienceOf(db, userId),
      levelList: ladder(),
      logList: experienceLog(db, userId, {limit, start: values[1]}),
    };
  }),

  getUserHaveLevels: action({}, (_, {db, userId}) => ({haveLevels: heldLevels(db, userId)})),

  /** One's own certificate of a level, or anybody's present one: masters are to be checked. */
  getUserCertificateData: openAction({level: whole(-1), userId: whole(0)}, ({level, userId: of}, {db, userId}) => {
    const holder = of || userId || refuse('请先登录', {code: 403});
    const current = heldLevel(db, holder) ?? refuse('还没有取得证书');
    const certificate = certificateOf(db, holder, level > 0 && holder === userId ? level : current);
    if (!certificate) refuse('还没有取得这一级的证书');
    const {nickName, avatar} = userOf(db, holder)!;
    return {
      user: {name: nickName, avatar},
      masterLevel: {
        ...levelOf(certificate.level)!,
        certificateNumber: certificate.number,
        updateTime: certificate.at,
        QRCodeAddress: addressOfCertificate(certificate.number),
      },
    };
  }),

  promotionTips: reading(
    action({}, (_, {db, userId}) => ({
      tips: {promotionTips: db.get('SELECT 1 FROM promotionTip WHERE userId = ?', userId) !== undefined},
    })),
  ),

  /** The caller has looked at their new level. */
  updateTipsState: action({}, (_, {db, userId}) => {
    db.run('DELETE FROM promotionTip WHERE userId = ?', userId);
    return {};
  }),
};
