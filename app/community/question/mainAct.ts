import {ReleaseMode, TO_ONE_MASTER} from '../../charts/paipan/index.ts';
import type {ResultPageHandler} from '../../charts/result/index.ts';
import {IdentityVm} from '../../entrance/launch/index.ts';
import {userZyDataStore} from '../../ground/account/index.ts';
import {isDue} from './isDue.ts';
import {offerOf} from './Offer.ts';
import {isPerson} from './talk.ts';
import {threadOf} from './Thread.ts';

/**
 * The main button of a chart's page, for each viewer and moment. With `nothing` the viewer waits or reads why. Everything else that
 * can be done with a chart is a word in the card 更多 (`more.ts`).
 */
const MAIN_ACTS = {
  /** The user who has cast the chart, even as a guest. */
  asker: {
    unsaved: 'save',
    /** The question was against the rules: no master can be asked about it. */
    removed: 'askAnew',
    saved: 'findMaster',
    /** They have bought all readings, and a reward along with them. */
    unlocked: 'publishForNothing',
    undecided: 'choose',
    seatFree: 'invite',
    seatsTaken: 'raise',
    answersDue: 'nothing',
    /** The day that was foretold has yet to come. */
    early: 'pumpAsk',
    /** The same when the master has left. */
    earlyAndAlone: 'nothing',
    /** The same after the reward, when nothing more can be asked for it. */
    earlyAndOver: 'reward',
    due: 'feedback',
    judged: 'askAnew',
    over: 'askAgain',
  },
  /** A user who has passed the exams. */
  master: {seatFree: 'takeSeat', open: 'write', answered: 'addWords', examDue: 'takeExam', closed: 'nothing'},
  reader: {always: 'askToo'},
} as const;

type Acts = typeof MAIN_ACTS;
export type MainAct = {[Who in keyof Acts]: Acts[Who][keyof Acts[Who]]}[keyof Acts];

/** Undefined until it is known. */
export function mainAct(page: ResultPageHandler): MainAct | undefined {
  if (page.isOwner) {
    const moment = askersMoment(page);
    return moment && MAIN_ACTS.asker[moment];
  }
  const {data, viewer} = threadOf(page);
  if (!data) return undefined;
  // Masters who have switched to asking were told that they can't answer meanwhile.
  if (IdentityVm.isNewUser()) return MAIN_ACTS.reader.always;
  // A guest gets the same button as any other reader.
  if (viewer.userId && !data.whyNoAnswer) {
    if (!data.takesPlace) return MAIN_ACTS.master[data.loginPaipanReplys?.length ? 'answered' : 'open'];
    return MAIN_ACTS.master[offerOf(page).isFull ? 'closed' : 'seatFree'];
  }
  if (!userZyDataStore.isPassExam()) return MAIN_ACTS.reader.always;
  return MAIN_ACTS.master[examLeadsHere(page) ? 'examDue' : 'closed'];
}

const NOT_ADMITTED = 0;
const CONDUCT_AGAIN = 3;

/** Whether an exam is all that keeps the viewer from answering. Guests may have passed it. */
export function examLeadsHere(page: ResultPageHandler) {
  const {viewer, isUnLocked, chart, data} = threadOf(page);
  const isOpen = !viewer.isOver && !isUnLocked && !viewer.isDeleted && chart.releaseMode !== ReleaseMode.personal;
  const state = userZyDataStore.userZyData?.isNewEnterState ?? NOT_ADMITTED;
  if (!viewer.userId) return isOpen && !data?.whyNoAnswer;
  return isOpen && (state === NOT_ADMITTED || state === CONDUCT_AGAIN);
}

function askersMoment(page: ResultPageHandler): keyof Acts['asker'] | undefined {
  if (!page.isSave) return 'unsaved';
  if (page.paipan.isRemoved && !page.isPaipanType) return 'removed';
  const {viewer, lock, data, unjudged, nextToJudge} = threadOf(page);
  if (viewer.isOver) {
    if (!data) return undefined;
    if (!nextToJudge) return 'over';
    if (isDue(nextToJudge)) return 'due';
    const isThanked = nextToJudge.rewards?.some(({user}) => isPerson(user.id, viewer.userId));
    return isThanked || nextToJudge.hasLeft ? 'over' : 'earlyAndOver';
  }
  if (!page.isPaipanType) return lock?.freeOffer && !lock.labels.length ? 'unlocked' : 'saved';
  if (page.paipan.paipantype === TO_ONE_MASTER) return 'answersDue';
  const offer = offerOf(page);
  if (!offer.isKnown || !data) return undefined;
  if (offer.isUndecided) return 'undecided';
  if (offer.isAnswered) {
    if (!unjudged) return 'judged';
    if (nextToJudge && isDue(nextToJudge)) return 'due';
    return nextToJudge?.hasLeft ? 'earlyAndAlone' : 'early';
  }
  if (offer.canInvite) return 'seatFree';
  return offer.canRaise ? 'seatsTaken' : 'answersDue';
}
