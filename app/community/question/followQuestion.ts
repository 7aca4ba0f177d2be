import {reaction} from 'mobx';
import {RUNNING} from '../../charts/paipan/index.ts';
import {ask} from '../../ground/network/ask.ts';
import {isInForeground, onForegroundChange} from '../../ground/platform/foreground.ts';
import {now, visit} from '../../ground/shell/clock.ts';
import {emitter, type Events, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {userZyDataStore} from '../../ground/account/index.ts';
import {newsManager} from '../messages/index.ts';
import {ANSWER_SAVED} from './places.ts';
import {type Thread, WRITTEN} from './Thread.ts';

const ADMITTED = 1;

/** Keeps the answers on an open page up to date, for the present reader, until the returned function is called. */
export function followQuestion(thread: Thread, isOnTop = () => true) {
  const {chart, viewer} = thread;
  const witnessed: number[] = [];
  const news = emitter.addListener('newsArrived', item => {
    if (item.paipanId !== chart.id) return;
    if (isOnTop() && isInForeground()) witnessed.push(item.msgId);
    void hear(thread, item);
  });
  // Messages about words that somebody has read here are no news to them afterwards.
  const witness = () => {
    if (!thread.unseen) for (const id of witnessed.splice(0)) newsManager().witness(id);
  };
  // An app that is put aside may end there.
  const leaving = onForegroundChange(() => isInForeground() || witness());
  let {userId} = viewer;
  const paid = emitter.addListener('paidLater', ({busType, paipanId}) => {
    if (paipanId === chart.id && busType === 'ReplyPayBus') void thread.loadReadings().catch(() => {});
  });
  // The reading answers the question as it is written now.
  const told = emitter.addListener('checkPaiPanDataSuccess', ({id, paiPanId = id}) => {
    if (paiPanId === chart.id && thread.data) void thread.loadReadings().catch(() => {});
  });
  const login = emitter.addListener(ListenerManager.NAME.login, () => {
    if (userId === thread.viewer.userId) return;
    // Data that were for one user alone go with them.
    if (userId) thread.store.setPaiPanData(undefined);
    userId = thread.viewer.userId;
    // Another user has other answers of their own, and may read others.
    void thread.list.reload();
  });
  // A user who has been away for the exam comes back to a question that they may answer now.
  const stopFollowing = reaction(
    () => userZyDataStore.userZyData?.isNewEnterState,
    (state, before) => void (state === ADMITTED && before !== undefined && thread.list.reload()),
  );
  const stopTaking = takeWritten(thread);
  // Words between asker and master alone are open to everybody when the reward ends. Without a network that is heard later.
  const stopWaiting = reaction(
    () => thread.chart.offerState === RUNNING && thread.chart.offerStopTime + 1000 < now('second') && visit(),
    hasEnded => void (hasEnded && hearEnd(thread)),
  );
  return () => {
    witness();
    leaving.remove();
    news.remove();
    paid.remove();
    told.remove();
    login.remove();
    stopTaking();
    stopFollowing();
    stopWaiting();
    thread.leave();
  };
}

/** Takes only what the user writes about the chart on other pages. */
export function takeWritten(thread: Thread) {
  const saved = emitter.addListener(ANSWER_SAVED, thread.pen.takeSaved);
  const written = emitter.addListener(WRITTEN, thread.takeElsewhere);
  return () => {
    saved.remove();
    written.remove();
  };
}

async function hearEnd(thread: Thread) {
  ListenerManager.sendListener(ListenerManager.NAME.xuanshang, {paiPanId: thread.chart.id});
  await thread.list.reload();
}

async function hear(thread: Thread, {paipanId, paipanReplyId}: Events['newsArrived']) {
  if (!thread.data || !paipanReplyId) return;
  const asked = {paiPanId: paipanId, shareKey: thread.chart.shareKey, paiPanReplyId: paipanReplyId};
  const answer = await ask('publicPaiPan', 'getPaiPanReplyData', asked).catch(() => undefined);
  if (answer?.paiPanReplyData[0]) thread.receive(answer.paiPanReplyData[0]);
}
