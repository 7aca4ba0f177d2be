import {action, openAction, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {HOUR} from '../../ground/limits.ts';
import {type Chart, earningsOf, offerStateOf, readableChart, watchChart} from '../../charts/paipan/index.ts';
import {facesOf, levelOf, standingOf} from '../../ground/account/index.ts';
import {mayWriteTo} from '../../people/relations/index.ts';
import {offerOf, type Place, placesOf, ReleaseMode, tellOfSeats} from '../offers/index.ts';
import {appointmentsOpen, LEAST_HONEST, leastLevel} from '../../people/levels/index.ts';
import {awaitedNames, canInvite} from './invitations.ts';
import {answerBy, grabPlace, whyNotAgain} from './places.ts';

const Status = {INVALID: -1, OPEN: 0, FULL: 1} as const;

/** The app leads on from each of them in its own way. */
const Code = {
  TAKEN: 1000,
  HAS_ONE: 1001,
  BLOCKED: 1002,
  LEVEL: 1003,
  NOT_FREE: 1004,
  OTHER_TAKEN: 1005,
  OTHER_APPOINTED: 1006,
  HONEST: 1008,
  ENDED: 1010,
  APPOINTMENTS_CLOSED: 1011,
  OTHER: 1101,
} as const;

type Outcome = {
  code: (typeof Code)[keyof typeof Code];
  msg: string;
  /** Records come as text. */
  data?: string | number;
};

export const paiPanGrab = {
  getPaiPanGrabData: openAction({paiPanId: whole()}, ({paiPanId}, {db, userId, session, push}) => {
    const chart = readableChart(db, paiPanId, userId);
    if (userId && session && offerStateOf(chart) === 1) watchChart({push, session}, paiPanId);
    const offer = chart.releaseMode === ReleaseMode.UNDECIDED ? undefined : offerOf(db, paiPanId);
    const places = offer ? placesOf(db, paiPanId) : [];
    const totalNum = offer?.places ?? 0;
    const isOpen = chart.releaseMode === ReleaseMode.GRAB && places.length < totalNum;
    const status = !offer ? Status.INVALID : isOpen ? Status.OPEN : Status.FULL;
    return {
      data: {
        /** Places go to the masters who come first, or to those whom the asker invites. */
        paiPanGrab: {
          status,
          totalNum,
          isByInvitation: chart.releaseMode === ReleaseMode.PERSONAL,
          earnings: offer ? earningsOf(chart, offer) : 0,
          leastWords: offer?.leastWords ?? 0,
        },
        canInvite: chart.userId === userId && isOpen && canInvite(chart),
        /** For the asker alone. */
        awaited: chart.userId === userId && isOpen ? awaitedNames(db, paiPanId) : [],
        paiPanGrabUsers: grabUsers(db, chart, places, userId),
      },
    };
  }),

  /** Takes one of a question's places. It always succeeds as a call: why there was none stands in its data. */
  grab: action(
    {paiPanId: whole()},
    ({paiPanId}, context): {data: Outcome} => {
      const {db, userId} = context;
      const chart = readableChart(db, paiPanId, userId);
      const data = refusalOf(db, chart, userId) ?? take(db, chart, userId);
      if (data.code === Code.TAKEN) tellOfSeats(context, paiPanId);
      return {data};
    },
    {most: 120, span: HOUR},
  ),
};

function grabUsers(db: Database, chart: Chart, places: Place[], viewer: number | undefined) {
  const faces = facesOf(
    db,
    places.map(({masterId}) => masterId),
  );
  return places.map(place => {
    const {masterId, answeredAt} = place;
    const {avatar, nickName: name, emblem} = faces(masterId);
    return {
      masterId,
      master: {id: masterId, avatar, name, emblem},
      replyState: answeredAt === null ? 0 : 1,
      /** For this master alone. */
      answerBy: masterId === viewer ? answerBy(db, chart, place) : 0,
    };
  });
}

function take(db: Database, chart: Chart, masterId: number): Outcome {
  if (grabPlace(db, chart, masterId)) return {code: Code.TAKEN, msg: ''};
  return {code: Code.NOT_FREE, msg: '名额刚刚被抢完了'};
}

/** The same in words alone; empty for masters who can have one. */
export const whyNoGrab = (db: Database, chart: Chart, userId: number) => refusalOf(db, chart, userId)?.msg ?? '';

/** Why a master can't have a place, or nothing. */
function refusalOf(db: Database, chart: Chart, userId: number): Outcome | undefined {
  if (offerStateOf(chart) !== 1) return {code: Code.ENDED, msg: '悬赏已经结束'};
  if (chart.userId === userId) return {code: Code.NOT_FREE, msg: '这是您自己的占问'};
  if (chart.releaseMode !== ReleaseMode.GRAB) return {code: Code.NOT_FREE, msg: '求测人要自己指定大师'};
  const own = placesOf(db, chart.id).find(({masterId}) => masterId === userId);
  if (own) return {code: Code.HAS_ONE, msg: own.answeredAt === null ? '您已经抢到了，去回答吧' : '您已经回答过了'};
  const msg = whyNotAgain(db, chart.id, userId);
  if (msg) return {code: Code.NOT_FREE, msg};
  if (!mayWriteTo(db, userId, chart.userId)) return {code: Code.BLOCKED, msg: '求测人把您拉黑了'};
  return standingRefusal(db, chart, userId) ?? waitingRefusal(db, userId);
}

function standingRefusal(db: Database, {priceLevel}: Chart, userId: number): Outcome | undefined {
  const {masterLevel, isNewEnterState, honestPoint} = standingOf(db, userId)!;
  if (isNewEnterState !== 1) return {code: Code.OTHER, msg: '通过入门考核后才能回答悬赏'};
  const level = leastLevel(priceLevel);
  if ((masterLevel ?? 0) < level) {
    const levelName = levelOf(level)?.levelName;
    const data = JSON.stringify({type: 'masterLevel', level, levelName});
    return {code: Code.LEVEL, msg: `达到${levelName}后才能回答这个悬赏`, data};
  }
  if (honestPoint < LEAST_HONEST) {
    const msg = `诚信分达到 ${LEAST_HONEST} 分才能回答悬赏，您现在 ${honestPoint} 分`;
    return {code: Code.HONEST, msg, data: LEAST_HONEST};
  }
  if (!appointmentsOpen(db, userId)) return {code: Code.APPOINTMENTS_CLOSED, msg: '您还没有开始接单'};
  return undefined;
}

/** One question at a time, so that nobody sits on places that others could use. */
function waitingRefusal(db: Database, userId: number): Outcome | undefined {
  const waiting = db.get<Chart & Place>(
    `SELECT * FROM offerPlace JOIN chart ON chart.id = chartId
     WHERE masterId = ? AND answeredAt IS NULL AND offerStopTime > ? AND isRemoved = 0
     ORDER BY isAppointed DESC, takenAt`,
    userId,
    Date.now(),
  );
  if (!waiting) return undefined;
  const {id, paiPanTypeId, releaseMode, isAppointed} = waiting;
  return {
    code: isAppointed ? Code.OTHER_APPOINTED : Code.OTHER_TAKEN,
    msg: isAppointed ? '有求测人指定了您，请先回答' : '您抢到的另一个占问还在等您回答',
    data: JSON.stringify({paiPanId: id, paiPanType: paiPanTypeId, releaseMode}),
  };
}
