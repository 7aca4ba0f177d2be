import {ask, type Refused} from '../../ground/network/ask.ts';
import {whenFound} from '../../ground/network/whenFound.ts';
import {onConnected} from '../../ground/platform/connection';
import {drafts} from '../../ground/shell/drafts.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {CHART_SAVED} from './chartSaved.ts';
import type {LyCast} from './LyCast.ts';

/** They belong to their user, as drafts do. */
const DRAFT = 'castToKeep';
const REFUSED = -1;
/** The session has ended meanwhile: their owner has yet to log in again. */
const NOBODY = 403;

let sending: Promise<void> = Promise.resolve();

const send = () => void castsToKeep.send();

/** Casts whose chart the service has yet to keep. */
export const castsToKeep = {
  add(cast: LyCast & {castId: string}) {
    drafts.save(DRAFT, cast, cast.castId);
    whenFound(send);
  },

  /** One call after another: the one before knows nothing of a cast that has come meanwhile. */
  send: () => (sending = sending.then(sendAll, sendAll)),

  init() {
    onConnected(send);
    emitter.addListener(ListenerManager.NAME.login, isLogged => isLogged && send());
  },
};

/** One that the service refuses would be refused again; after any other failure it waits on. */
async function sendAll() {
  let kept = 0;
  const owner = await currentLogin.owner();
  const casts = await drafts.all<LyCast>(DRAFT);
  for (const {id, value} of casts.toSorted((one, other) => one.at - other.at)) {
    const refusal = await ask('lyPaipan', 'savePaipan', value).then(
      ({paipan}) => void emitter.emit(CHART_SAVED, paipan),
      (failure: Refused) => failure,
    );
    // They have left meanwhile: the next user's drafts are others, and these wait for their own.
    if ((await currentLogin.owner()) !== owner) return;
    if (refusal?.isUnanswered) {
      whenFound(send);
      break;
    }
    if (refusal?.code === NOBODY) break;
    if (!refusal) kept++;
    if (!refusal || refusal.isSucc === REFUSED) drafts.clear(DRAFT, id);
    if (refusal?.isSucc === REFUSED) Toast.show(`没有网络时起的卦没有保存：${refusal.message}`);
  }
  if (kept) Toast.show('没有网络时起的卦，已保存到“我的排盘”');
}
