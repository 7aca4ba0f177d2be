import {action, list, refuse, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {HOUR} from '../../ground/limits.ts';
import {type Chart, checkNotRemoved, offerStateOf, ownChart} from '../../charts/paipan/index.ts';
import {levelOf} from '../../ground/account/index.ts';
import {RELIABILITY} from '../../people/rankings/index.ts';
import {tell} from '../../ground/messages/index.ts';
import {offerOf, placesOf, ReleaseMode} from '../offers/index.ts';
import {LEAST_HONEST, leastLevel, TAKES_ORDERS} from '../../people/levels/index.ts';

/** For each question: masters who are invited all the time read no invitations. */
const MOST = 5;
/** The least reward of a question to which masters can be called, in 易币. */
const LEAST_REWARD = 20;
const SHOWN = 50;
const EVERYBODY = -1;

type Candidate = {id: number; name: string; headPhotoSource: string; masterLevel: number; accuracyRate: number};

/** The masters who could take a place of this question at once: first those whom its asker follows, then the most reliable. */
const candidates = (db: Database, {id, userId, priceLevel}: Chart, most = SHOWN) =>
  db.all<Candidate>(
    `SELECT user.id, nickName AS name, avatar AS headPhotoSource, masterLevel, accuracyRate
     FROM standing JOIN user ON user.id = standing.userId JOIN appointSwitch ON appointSwitch.userId = user.id
     WHERE ${TAKES_ORDERS} AND isNewEnterState = 1 AND masterLevel >= ? AND honestPoint >= ${LEAST_HONEST} AND user.id <> ?
       AND NOT EXISTS (SELECT 1 FROM blacklist WHERE (userId, blackId) IN (VALUES (user.id, ?), (?, user.id)))
       AND NOT EXISTS (SELECT 1 FROM placeLeft WHERE chartId = ? AND masterId = user.id)
       AND NOT EXISTS (SELECT 1 FROM offerPlace WHERE chartId = ? AND masterId = user.id)
     ORDER BY EXISTS (SELECT 1 FROM attention WHERE userId = ? AND followedId = user.id) DESC, ${RELIABILITY} DESC, user.id
     LIMIT ?`,
    leastLevel(priceLevel),
    userId,
    userId,
    userId,
    id,
    id,
    userId,
    most,
  );

export const canInvite = ({offerAmount}: Chart) => offerAmount >= LEAST_REWARD;

/** Masters whom the asker has invited, who haven't come yet, and still can. */
export const awaitedNames = (db: Database, chartId: number) =>
  db
    .all<{name: string}>(
      `SELECT nickName AS name FROM masterInvite JOIN user ON user.id = masterId
       WHERE chartId = ?1 AND masterId NOT IN (
         SELECT masterId FROM offerPlace WHERE chartId = ?1 UNION ALL SELECT masterId FROM placeLeft WHERE chartId = ?1
       ) ORDER BY at, masterId`,
      chartId,
    )
    .map(({name}) => name);

const invitedTo = (db: Database, chartId: number) =>
  db
    .all<{masterId: number}>('SELECT masterId FROM masterInvite WHERE chartId = ? ORDER BY at', chartId)
    .map(({masterId}) => masterId);

/** A question that everybody may answer, while it has room for more. */
function openQuestion(db: Database, chartId: number, userId: number) {
  const chart = ownChart(db, chartId, userId);
  if (offerStateOf(chart) !== 1) refuse('悬赏已结束');
  checkNotRemoved(db, chartId);
  if (chart.releaseMode !== ReleaseMode.GRAB) refuse('指定了大师的占问不用邀请');
  if (!canInvite(chart)) refuse(`悬赏满 ${LEAST_REWARD} 易币才能邀请大师`);
  if (placesOf(db, chartId).length >= (offerOf(db, chartId)?.places ?? 0)) refuse('席位已满，不用再邀请了');
  return chart;
}

/** Those who were invited and have come. They count, and so they are shown. */
const comers = (db: Database, chartId: number) =>
  db.all<Candidate>(
    `SELECT user.id, nickName AS name, avatar AS headPhotoSource, masterLevel, accuracyRate
     FROM masterInvite JOIN offerPlace USING (chartId, masterId) JOIN user ON user.id = masterId
     JOIN standing ON standing.userId = user.id WHERE chartId = ? ORDER BY masterInvite.at`,
    chartId,
  );

/** Askers needn't wait until somebody finds their question. */
export const inviteMaster = {
  getMasters: action({paipanId: whole()}, ({paipanId}, {db, userId}) => {
    const come = comers(db, paipanId);
    const masters = [...candidates(db, openQuestion(db, paipanId, userId)), ...come];
    return {
      attentionUsers: masters.map(({masterLevel, ...master}) => ({
        ...master,
        levelName: levelOf(masterLevel)?.levelName ?? '',
      })),
      inviteMasterIds: invitedTo(db, paipanId),
      repIds: come.map(({id}) => id),
      masterTotalNum: MOST,
    };
  }),

  invite: action(
    {paipanId: whole(), userIds: list(whole())},
    ({paipanId, userIds}, context) => {
      const {db, userId} = context;
      const chart = openQuestion(db, paipanId, userId);
      const invited = invitedTo(db, paipanId);
      const fresh = [...new Set(userIds)].filter(id => !invited.includes(id));
      if (invited.length + fresh.length > MOST) refuse(`最多邀请 ${MOST} 位大师`);
      // The best fifty may be others by now than when the asker chose.
      const able = candidates(db, chart, EVERYBODY);
      for (const masterId of fresh) {
        if (!able.some(({id}) => id === masterId)) refuse('这位大师现在不能解读，请换一位');
        db.insert('masterInvite', {chartId: paipanId, masterId, at: Date.now()});
        tell(context, 'invited', {from: userId, to: masterId, paipanId});
      }
      return {inviteMasterIds: invitedTo(db, paipanId), succText: '已邀请，大师回答后会通知您'};
    },
    {most: 60, span: HOUR},
  ),
};
