import {confirm, showCustomConfirm} from '../../ground/kit/Confirm.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {t} from '../../ground/shell/I18n.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {Log} from '../../ground/shell/Log.ts';
import {leadTo} from '../../ground/shell/powers.ts';
import {PaiPanService} from '../../charts/paipan/index.ts';

declare module '../../ground/platform/emitter.ts' {
  interface Events {
    offerPlacesChanged: number | undefined;
  }
}

const GrabResultCode = {
  success: 1000,
  failDidGrab: 1001,
  failLevel: 1003,
  failGrabWait: 1005,
  failAppointWait: 1006,
  failInviteWait: 1007,
  failHonest: 1008,
  failNoAppoint: 1011,
  /** A guest who logs in to answer may not have passed the exam yet. */
  failOther: 1101,
} as const;

type Outcome = Reply<'paiPanGrab', 'grab'>['data'];

/** Sent with the chart's id when its places have changed. */
export const PLACES_CHANGED = 'offerPlacesChanged';

/** Takes a place for the user, who answers then. Answers whether they have one; if not, they have read why, and what helps. */
export async function grabPlace(paiPanId: number) {
  const reply = await ask('paiPanGrab', 'grab', {paiPanId}, {busy: true}).catch(() => undefined);
  if (!reply) return false;
  const {code} = reply.data;
  if (code === GrabResultCode.success) {
    Log.warn(t('bus.grab.success'));
    emitter.emit(PLACES_CHANGED, paiPanId);
  }
  if (code === GrabResultCode.success || code === GrabResultCode.failDidGrab) return true;
  // Others may have been quicker: the page shows who.
  emitter.emit(PLACES_CHANGED, paiPanId);
  await explain(reply.data);
  return false;
}

async function explain({code, msg, data}: Outcome) {
  const title = t('bus.grab.error');
  const way = wayOn(code, data);
  if (!way) {
    showCustomConfirm({title, content: msg, btnSource: [{text: t('bus.grab.ok')}]});
  } else if (await confirm({title, content: msg, action: way.text})) way.go();
}

/** The way out of a refusal: the button, and the page that it leads to. */
const ways: Record<number, [text: string, page: string]> = {
  [GrabResultCode.failLevel]: ['toLevel', 'levelProloguePage'],
  [GrabResultCode.failNoAppoint]: ['toAppoint', 'panAptSwitchPage'],
  [GrabResultCode.failHonest]: ['toHonest', 'honestPointPage'],
  [GrabResultCode.failOther]: ['toExam', 'startExamPage'],
};

function wayOn(code: number, data: Outcome['data']) {
  const way = ways[code];
  if (way) return {text: t(`bus.grab.${way[0]}`), go: () => leadTo(way[1])};
  const {failGrabWait, failAppointWait, failInviteWait} = GrabResultCode;
  if (code !== failGrabWait && code !== failAppointWait && code !== failInviteWait) return undefined;
  const {paiPanId} = JSON.parse(String(data)) as {paiPanId: number};
  return {text: t('bus.grab.toReply'), go: () => void PaiPanService.goPaiPanPage(paiPanId)};
}
