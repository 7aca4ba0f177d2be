import {ask, type Refused} from '../../ground/network/ask.ts';
import {onConnected} from '../../ground/platform/connection';
import {drafts} from '../../ground/shell/drafts.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import type {LyCast} from './LyCast.ts';

/** They belong to their user, as drafts do. */
const DRAFT = 'castToKeep';

/** Milliseconds between two tries: a phone can be connected all the time, and to nothing. */
const PAUSE = 30_000;
let next: ReturnType<typeof setTimeout> | undefined;

function sendLater() {
  clearTimeout(next);
  next = setTimeout(() => void castsToKeep.send(), PAUSE);
}

let isSending = false;

/** Casts whose chart the service has yet to keep. */
export const castsToKeep = {
  add(cast: LyCast & {castId: string}) {
    drafts.save(DRAFT, cast, cast.castId);
    sendLater();
  },

  /** Sends those that wait. One that the service refuses would be refused again. */
  async send() {
    if (isSending || !currentLogin.isLogged()) return;
    isSending = true;
    try {
      const casts = await drafts.all<LyCast>(DRAFT);
      for (const {id, value} of casts.toSorted((one, other) => one.at - other.at)) {
        const refusal = await ask('lyPaipan', 'savePaipan', value).then(
          () => undefined,
          (failure: Refused) => failure,
        );
        if (refusal?.isUnanswered) return sendLater();
        drafts.clear(DRAFT, id);
      }
      if (casts.length) Toast.show('没有网络时起的卦，已保存到“我的排盘”');
    } finally {
      isSending = false;
    }
  },

  init() {
    onConnected(() => void castsToKeep.send());
    emitter.addListener(ListenerManager.NAME.login, isLogged => isLogged && void castsToKeep.send());
  },
};
